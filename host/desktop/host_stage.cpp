/*
 * Keeps the figures of the 3D scene as records in the shared stage; nothing is drawn here.
 * create_obj gives out the id under which the other calls then find the figure. Ids come from the
 * stage's own counter, which desktopWidgets also uses for the figures inside widgets, so one id
 * means one figure in both.
 */
#include "host/desktop/host_stage.h"

#include <algorithm>

int desktopStage::create_obj(std::string_view strFile, double x, double y, double z, double fYaw, double fScale) {
    if (strFile.empty()) return -1;
    auto& o = scene.objects[++scene.nLast];
    o.strFile = strFile, o.pos = {x, y, z}, o.yaw = fYaw, o.scale = fScale;
    return scene.nLast;
}

void desktopStage::set_pos(int nId, double x, double y, double z) {
    auto& o = scene.at(nId);
    // The step is measured from the old position, so it has to be worked out before pos is
    // overwritten: from x 2 to x 5 gives way.x 3.
    o.way = {x - o.pos.x, y - o.pos.y, z - o.pos.z}, o.pos = {x, y, z};
}

void desktopStage::play_anim(int nId, std::string_view strAnimation, bool bLoop, double fSpeed) {
    auto& o = scene.at(nId);
    o.strAnimation = strAnimation, o.bLoop = bLoop, o.fSpeed = fSpeed, o.fPassed = 0;
    o.events.clear();
}

int desktopStage::get_next_event(int nId) {
    auto& events = scene.at(nId).events;
    if (events.empty()) return 0;
    const int nEvent = events.front();
    events.pop_front();
    return nEvent;
}

// "js_ntr1_head_3_0": a figure wears one unit of each kind.
void desktopStage::replaceAvatarUnit(int nId, std::string_view strUnit) {
    constexpr std::string_view tKinds[] = {"sword", "shield", "hone", "chest", "leg", "head", "shoulder", "arm", "foot"};
    // A unit whose name holds no kind gets the end of the table, so such units replace one
    // another.
    const auto kindOf = [&](std::string_view str) { return std::ranges::find_if(tKinds, [&](auto strKind) { return str.find(strKind) != str.npos; }); };
    auto& units = scene.at(nId).units;
    std::erase_if(units, [&](const auto& strWorn) { return kindOf(strWorn) == kindOf(strUnit); });
    units.emplace_back(strUnit);
}

void desktopStage::set_materialstate(int nId, std::string_view strState, bool bOn) {
    auto& materials = scene.at(nId).materials;
    if (bOn) materials.emplace(strState);
    else materials.erase(std::string(strState));
}

void desktopStage::remove_effect_budget(std::string_view strEffect) {
    const auto it = scene.budgets.find(strEffect);
    // The entry goes with its last budget, and an unknown effect is ignored, so no count falls
    // below 0.
    if (it != scene.budgets.end() && --it->second == 0) scene.budgets.erase(it);
}
