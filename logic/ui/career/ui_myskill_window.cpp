/*
 * Lets the player pick, for each of five kinds of fight, which active skills go along and which
 * one is the main one. The chosen tab gives the kind of fight; its number selects the texts and
 * the entry of skillLoadouts, whose member pointers tell which state and order to read in a
 * skillEntry. A tap changes nothing on the page itself: it sends a request, and the answer redraws
 * from PlayerAttrData, which list and slots read afresh at each drawing.
 */
#include "logic/data/battle/skill_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/career.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/kit/ui_tabs.h"

#include <algorithm>

namespace {

// The kinds of fight, by ESkillUse, and how the server chooses a skill in them.
constexpr std::string_view strByChance = "每个技能平均概率发动，空位视为普攻！点击技能图标设置主技能，5轮必发动一次！", strByOrder = "技能释放按照装备技能顺序释放，空位视为普攻！无主技能设置！";
// Indexed by getUse(), which gives 1 to 5 for tabs 0 to 4, so the empty first entry only keeps the
// numbers in step. The order here must follow the order of the tabs.
constexpr struct { std::string_view strInfo, strSkill; } tUses[] = {
    {},
    {"该技能组仅用于挂机打小怪使用", strByChance},
    {"该技能组用于挑战关卡boss、竞技场发起挑战、团战、公会战使用", strByChance},
    {"该技能组仅用于竞技场被挑战时使用", strByChance},
    {"该技能组仅用于白银联赛挑战时使用", strByOrder},
    {"该技能组仅用于乱斗竞技场挑战时使用", strByOrder}};

// A skill of the hero, with a box to tick when it is an active one.
class uiSkillItem final : public uiPart {
public:
    uiSkillItem(uiPart& owner, widget node) : uiPart("uiSkillItem", owner, node) { check.setEnabled(false); }   // the whole row takes the tap
    void setSkill(const skillEntry& skill, bool bChosen) {
        nSkillId = skill.SkillId;
        const auto* pRow = data_manager->SkillData.get_data(nSkillId);
        setVisible(pRow);
        if (!pRow) return;
        const bool bActive = pRow->type == 1;
        child("Panel_1/Image_2").setImage(pRow->icon);
        child("Panel_1/Text_1_0").setText(pRow->name);
        child("Panel_1/Text_1_0_0").setText(bActive ? "主动" : "被动");
        child("Panel_1/Text_1_0_0_0").setText(text(pRow->jobName, " ", pRow->jobLevel, "级开启"));
        // A text that comes with the hero's own skill goes before the general one of the table.
        child("Panel_1/Text_1_0_0_0_0").setText(skill.Info.empty() ? pRow->detail : skill.Info);
        check.setVisible(bActive);
        check.setCheck(bChosen);
    }
    int getSkillId() const { return nSkillId; }

private:
    int nSkillId = 0;
    widget check = child("Panel_1/ProjectNode_1/CheckBox_1");
};

// What the hero takes into each kind of fight: up to five active skills, and one of them may be the main one.
class uiMySkillWindow final : public uiWindow {
public:
    uiMySkillWindow() : uiWindow("uiMySkillWindow", "ui_myskill.csd") {
        // The rest of the game hears of changes once, at closing, and not after each tap; the
        // event goes out even when nothing was changed.
        onClick({"bt_close", ""}, [this] {
            setVisible(false);
            sendEvent(SkillChange{});
        });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"myskill"}); });
        // The handlers hold references, so rows and slots must keep their place in memory. The id
        // is read at the tap and not here, because a row or slot gets another skill with each
        // redrawing.
        for (const auto& row : skills.tCells) onClick(row.child("Panel_1"), [this, &row] { onSkill(row.getSkillId()); });
        for (const auto& slot : tSlots) onClick(slot.button, [this, &slot] { onCheckedSkill(slot.nSkillId); });
    }

private:
    void onShow() override { types.choose(0); }
    void onType() {
        child("jinengzutext").setText(tUses[getUse()].strInfo);
        child("gkname").setText(tUses[getUse()].strSkill);
        skills.show(getSkillIds(), showRow);
        viewCheckSkill();
    }
    // After a change; the list stays where it is.
    void updateView() {
        skills.update(getSkillIds(), showRow);
        viewCheckSkill();
    }

    int getUse() const { return types.getChosen() + 1; }
    // The same ids for each kind of fight, passive skills included; a change of tab only alters
    // the ticks.
    static std::vector<int> getSkillIds() { return idsOf(data_manager->PlayerAttrData.getSkill(), &skillEntry::SkillId); }

    // What he takes along, slot by slot.
    std::vector<skillEntry> getChecked() const {
        const auto& use = skillLoadouts[getUse()];
        auto tSkills = data_manager->PlayerAttrData.getSkill();
        // State 0 is not taken along, above 0 is taken, and 2 is the main skill; the ticks and
        // onSkill rely on the same values.
        std::erase_if(tSkills, [&](const skillEntry& skill) { return skill.Type != 1 || skill.*use.pState == 0; });
        // Only some kinds of fight have an order; there the place in the result is the slot.
        // Without one the skills stay as PlayerAttrData lists them.
        if (use.pOrder) std::ranges::stable_sort(tSkills, {}, use.pOrder);
        return tSkills;
    }
    void viewCheckSkill() {
        const auto tChecked = getChecked();
        for (std::size_t i = 0; i < tSlots.size(); ++i) {
            auto& slot = tSlots[i];
            const auto* pSkill = i < tChecked.size() ? &tChecked[i] : nullptr;
            const auto* pRow = pSkill ? data_manager->SkillData.get_data(pSkill->SkillId) : nullptr;
            const bool bMain = pSkill && pSkill->*skillLoadouts[getUse()].pState == 2;
            // A slot without a skill goes back to 0, so that a tap on it cannot reach the skill
            // that stood there before. A skill unknown to the table keeps its slot and id, but
            // shows neither icon nor name.
            slot.nSkillId = pSkill ? pSkill->SkillId : 0;
            slot.button.setButtonImage(bMain ? "ui_jn_002" : "ui_jn_001");
            slot.imgMain.setVisible(bMain);
            slot.imgIcon.showImage(pRow ? std::optional(pRow->icon) : std::nullopt);
            slot.txtName.setText(pRow ? pRow->name : "");
        }
    }

    // Each tap counts; only the same skill waits for its answer. One on its way in has taken its place, one on its way out has left it.
    void onSkill(int nSkillId) {
        const auto* pRow = data_manager->SkillData.get_data(nSkillId);
        const int eUse = getUse();
        const auto isOnItsWay = [&](int nId) { return gNetwork->isUnderWay(onLoadSkill{nId, eUse}); };
        if (!pRow || pRow->type != 1 || isOnItsWay(nSkillId)) return;
        const auto isChecked = [&](const skillEntry& skill) { return skill.Type == 1 && skill.*skillLoadouts[eUse].pState > 0; };
        const auto tSkills = data_manager->PlayerAttrData.getSkill();
        // A skill counts when exactly one of the two is true: ticked, or under way. With four
        // ticked and a fifth just requested this gives 5, so a tap on a sixth sends nothing
        // although only four ticks are visible.
        const auto nTaken = std::ranges::count_if(tSkills, [&](const skillEntry& skill) { return isChecked(skill) != isOnItsWay(skill.SkillId); });
        // The answer is not looked at: a refused request simply shows the unchanged data again. It
        // redraws the tab chosen by then, while the request keeps the kind of fight of the tap.
        const auto answer = [this](const auto&) { updateView(); };
        if (std::ranges::any_of(tSkills, [&](const skillEntry& skill) { return skill.SkillId == nSkillId && isChecked(skill); })) send(onUnLoadSkill{nSkillId, eUse}, answer);
        else if (nTaken < std::ssize(tSlots)) send(onLoadSkill{nSkillId, eUse}, answer);
    }

    void onCheckedSkill(int nSkillId) {
        const auto& use = skillLoadouts[getUse()];
        const auto tChecked = getChecked();
        const auto it = std::ranges::find(tChecked, nSkillId, &skillEntry::SkillId);
        // Nothing is sent for an empty slot, for the skill that is main already, or in a fight
        // that goes by order and so has no main skill.
        if (it == tChecked.end() || (*it).*use.pState == 2 || use.pOrder) return;
        // The slots are enough here, since a main skill is ticked in the list just like any other
        // taken one.
        send(onSetMainSkill{nSkillId, getUse()}, [this](const auto&) { viewCheckSkill(); });
    }

    struct skillSlot {
        // Counts from 1, as the page does: 3 finds bt_zhiye03, its two pictures, and zhiyename3.
        skillSlot(const uiPart& window, int n)
            : button(window.child(text("bt_zhiye0", n))), imgIcon(window.child(text("bt_zhiye0", n, "/zhiye_tb"))), imgMain(window.child(text("bt_zhiye0", n, "/zhiye_tb_0"))), txtName(window.child(text("zhiyename", n))) {}
        widget button, imgIcon, imgMain, txtName;
        int nSkillId = 0;
    };

    const std::function<void(uiSkillItem&, int)> showRow = [this](uiSkillItem& row, int nSkillId) {
        const auto tSkills = data_manager->PlayerAttrData.getSkill();
        const auto it = std::ranges::find(tSkills, nSkillId, &skillEntry::SkillId);
        if (it != tSkills.end()) row.setSkill(*it, (*it).*skillLoadouts[getUse()].pState > 0);
    };
    std::array<skillSlot, nLoadoutPlaces> tSlots{{{*this, 1}, {*this, 2}, {*this, 3}, {*this, 4}, {*this, 5}}};
    uiTabs types{*this, {"gj_checkbox", "gjl_checkbox", "fy_checkbox", "sl_checkbox", "ld_checkbox"}, [this] { onType(); }};
    pooledList<uiSkillItem> skills{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 5, .nShown = 4, .nGap = 15}};
};

} // namespace

void addMySkillWindow(classTable& tClasses) { tClasses.add<uiMySkillWindow>(); }
