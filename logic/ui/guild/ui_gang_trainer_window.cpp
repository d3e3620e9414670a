/*
 * Shows the level of the training hall, the guild skills at that level and what the next level
 * brings. Opening and UpdateGangAttrData both run updateView, which takes the level from the
 * guild, the skill ids from the player and the texts from the skill tables. It asks the server for
 * nothing and keeps no copy.
 */
#include "logic/data/battle/skill_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/guild/gang_skill_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/guild.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// A skill that every member has, at the level that the training hall gives it now.
class uiSkillInfoItem final : public uiPart {
public:
    uiSkillInfoItem(uiPart& owner, widget node) : uiPart("uiSkillInfoItem", owner, node) {}
    void setSkillData(int nSkillId, int nTrainerLevel) {
        const auto* pSkill = data_manager->SkillData.get_data(nSkillId);
        const auto* pActive = data_manager->GangSkillData.getActiveGangSkill(nSkillId, nTrainerLevel);
        // Icon, name and kind come from the skill itself, the opening level and the detail from
        // its row for this hall level. Both are looked up before the first write, so a row is
        // never filled by half.
        if (!pSkill || !pActive) return;
        child("Image_1").setImage(pSkill->icon);
        child("text_name").setText(pSkill->name);
        child("text_type").setText(pSkill->skillType == 0 ? "主动" : "被动");
        child("text_limit").setText(text("训练所", pActive->buildLimit, "级开启"));
        child("text_detail").setText(pActive->detail);
    }
};

// What the guild's training hall teaches: the skills of now, and what its next level brings.
class uiGangTrainerWindow final : public uiWindow {
public:
    uiGangTrainerWindow() : uiWindow("uiGangTrainerWindow", "ui_gonghui_xunliansuo.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdateGangAttrData>(&uiGangTrainerWindow::updateView);
    }

private:
    void onShow() override { updateView(); }
    void updateView() {
        const auto* pGang = data_manager->GangAttrData.getGangData();
        if (!pGang) return;
        const int nLevel = pGang->getBuildLevel(ETF_TRAIN);
        child("text_level").setText(text("训练所：Lv", nLevel));
        const auto tSkills = data_manager->PlayerAttrData.getGangSkill();
        // Runs over the two rows, not over the skills: with one skill the second row is hidden,
        // and a third skill would not be shown. The size is tested before tSkills is indexed.
        for (std::size_t k = 0; k < std::size(tItems); ++k) {
            tItems[k].setVisible(k < tSkills.size());
            if (k < tSkills.size()) tItems[k].setSkillData(tSkills[k].SkillId, nLevel);
        }
        const auto* pNext = data_manager->GangSkillData.getNextActiveGangSkill(nLevel);
        // Emptied when no further level has a row, or else the text of the former level would
        // stay.
        child("text_next").setText(pNext ? pNext->detail : "");
    }

    uiSkillInfoItem tItems[2]{{*this, child("ProjectNode_1")}, {*this, child("ProjectNode_2")}};
};

} // namespace

void addGangTrainerWindow(classTable& tClasses) { tClasses.add<uiGangTrainerWindow>(); }
