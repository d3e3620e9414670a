/*
 * Freezes the battle while a skill's name stands over its caster. showSkill() pauses the fighters,
 * spreads the name over the labels and starts the timer; tick() or hiding the window ends the
 * pause. A set timer means that the pause is still to be lifted.
 */
#include "logic/ui/battle/battle_skill_show.h"

#include "logic/ui/battle/battle_logic.h"

namespace {

// The next character, taken off the text.
std::string_view nextCharacter(std::string_view& strRest) {
    // In UTF-8 the bytes after the first of a character have the form 10xxxxxx, so a character of
    // three bytes is taken whole. An empty text gives an empty view.
    std::size_t n = strRest.empty() ? 0 : 1;
    while (n < strRest.size() && (strRest[n] & 0xc0) == 0x80) ++n;
    const auto strCharacter = strRest.substr(0, n);
    strRest.remove_prefix(n);
    return strCharacter;
}

} // namespace

battleSkillShow::battleSkillShow(battleLogic& manager)
    : uiWindow("battleSkillShow", "ui_dazhao.csd"), manager(manager), tLabels{child("Text_1"), child("Text_2"), child("Text_3"), child("Text_4")} {
    manager.own(*this);
    mainWindow.setVisible(false);
}

void battleSkillShow::showSkill(std::string_view strName, actorOrder order) {
    const auto* pCaster = manager.getActorWithOrder(order);
    if (!pCaster) return;
    // Set before pause(), which reads it to leave the caster bright.
    caster = order;
    pause(true);
    const auto at = pCaster->helper.getTagPos(EATT_XueTiao);
    g_uimgr->set_window_center_pos_by3D(mainWindow.nIndex, at.x, at.y, at.z);

    constexpr double nLabelWidth = 48, nLabelTop = 85;
    std::size_t nShown = 0;
    for (const auto label : tLabels) {
        const auto strCharacter = nextCharacter(strName);
        label.setVisible(!strCharacter.empty());
        label.setText(strCharacter);
        nShown += !strCharacter.empty();
    }
    // Centres the labels in use: three in a window 400 wide start at (400 - 144) / 2 = 128.
    const double nLeft = (mainWindow.originalWidth() - static_cast<double>(nShown) * nLabelWidth) / 2;
    for (std::size_t i = 0; i < nShown; ++i) tLabels[i].setPos(nLeft + static_cast<double>(i) * nLabelWidth, nLabelTop);

    setVisible(true);
    if (manager.isUncovered()) {
        mainWindow.setAnimationSpeed(nFramePerSecond / getTimeScale(), true);
        mainWindow.playAnimation({.bChildren = true}, frameRange{0, 60});
    }
    time = timer{scaled(getActionTime("show_skill_name"))};
}

void battleSkillShow::setVisible(bool bShow) {
    // Emptying the timer here lifts a running pause once; if the time has already run out, nothing
    // is lifted.
    if (!bShow && std::exchange(time, {})) pause(false);
    mainWindow.setVisible(bShow);
}

void battleSkillShow::tick(tickTime dt) {
    if (!time || !time->advance(dt)) return;
    time.reset();
    pause(false);
}

void battleSkillShow::pause(bool bPause) {
    constexpr std::string_view strDark = "black";
    g_objmgr->set_materialstate(manager.getSceneObj(), strDark, bPause);
    manager.forEachActor([&](actor& one) {
        // The dead keep their material but are paused like the rest. Lifting the pause clears the
        // dark state for the caster too.
        if (one.helper.getAlive()) g_objmgr->set_materialstate(one.helper.getObject().id(), strDark, bPause && one.order != caster);
        one.pause(bPause);
    });
}
