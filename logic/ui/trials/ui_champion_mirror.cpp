/*
 * Shows up to three mirrors of the player, starts the battle against one, and shows the active
 * talent of each of three types. On opening, the talents are drawn from held data while the
 * mirrors wait for the server's answer. The talent window is opened from here in one of two modes,
 * and after a strengthening it can hand back a new list of mirrors through its callback. Both ways
 * end in updateMirrorInfo, which deals the list out to the items.
 */
#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/trials/champion_data.h"
#include "logic/events/battle.h"
#include "logic/game.h"
#include "logic/text/text.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/ui_figure.h"
#include "logic/ui/shared/ui_job_item.h"
#include "logic/ui/trials/ui_champion_talent.h"

namespace {

// A likeness of the player, until it is beaten.
class uiChampionMirrorItem final : public uiPart {
public:
    uiChampionMirrorItem(uiPart& owner, widget node) : uiPart("uiChampionMirrorItem", owner, node) {
        // Nothing to show until setPlayerData brings a mirror.
        setVisible(false);
        onClick(btnFight, &uiChampionMirrorItem::onFight);
    }
    void setPlayerData(const mirrorPlayer& row) {
        id = row.mirrorId;
        setVisible(true);
        child("Panel_1/Text_4").setText(jobNames(row.jobDatas, "/"));
        // The body is that of the player's own race, taken from gGame; only the equipment comes
        // from the row.
        if (const auto* pRace = data_manager->CreateData.get_data(gGame->nRaceId)) figure.show(pRace->actor_file, pRace->battleScale).dress(gGame->nRaceId, row.equipsInfo, outfit::listed);
        // A mirror with its status set stays in view, but grey and without a fight.
        btnFight.setEnabled(!row.status);
        btnFight.setGray(row.status);
    }
    // Only the id goes. What is drawn stays, and onFight does nothing while the id is empty.
    void forget() { id = {}; }

private:
    void onFight() {
        if (id == userId{}) return;
        sendEvent(ChangeWindowEvent{WI_BATTLE});
        sendEvent(BattleNextData{{.nType = BattleType::MIRROR, .nUserId = id, .bPlayOnce = true}});
    }

    userId id{};
    widget btnFight = child("Panel_1/Button_1");
    uiFigure figure{child("Panel_1/ui_denglu_012_2"), -0.5};
};

// Three mirrors to fight, and the talents that are strengthened by beating them.
class uiChampionMirror final : public uiWindow {
public:
    uiChampionMirror() : uiWindow("uiChampionMirror", "ui_guanjun_jingxiang.csd") {
        onClick({"Button_2"}, [this] { openTalents(EOT_PICK); });
        onClick({"Button_2_0"}, [this] { openTalents(EOT_STRENGTHEN); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"mirror"}); });
        onClick({"Button_1", ""}, [this] { setVisible(false); });
        onAny<UpdateChampionTalentInfo>(&uiChampionMirror::updateActiveTalent);
    }

private:
    void onShow() override {
        updateActiveTalent();
        send(onGetMirrorInfo{}, [this](const auto& answer) { if (answer) updateMirrorInfo(*answer); });
    }
    void updateMirrorInfo(const std::vector<mirrorPlayer>& tMirrors) {
        // With two mirrors, items 0 and 1 are filled and item 2 forgets its own; mirrors after the
        // third are left out.
        for (std::size_t k = 0; k < std::size(childItem); ++k) {
            if (k < tMirrors.size()) childItem[k].setPlayerData(tMirrors[k]);
            else childItem[k].forget();
        }
    }
    void updateActiveTalent() {
        const auto& tActive = data_manager->ChampionData.getActiveTalentDatas();
        for (int eType = 1; eType <= 3; ++eType) {
            // The map leads from type to talent id. A type without an entry gives null, which
            // clears icon and name.
            const auto it = tActive.find(eType);
            const auto* pTalent = it == tActive.end() ? nullptr : data_manager->ChampionData.getTalentInfo(it->second);
            // For type 2 and "/Text_10" the path is "ui_jn_001_4_2/Text_10".
            const auto slot = [&](std::string_view strName) { return child(text("ui_jn_001_4_", eType, strName)); };
            slot("/Image_tianfu").showImage(pTalent ? std::optional(pTalent->talentIcon) : std::nullopt);
            slot("/Text_10").showText(pTalent ? std::optional(pTalent->talentName) : std::nullopt);
        }
    }
    void openTalents(EOperationType eOperation) {
        auto* pWindow = talentWindow.open();
        if (!pWindow) return;
        // Set before the player can confirm anything, as the talent window calls it without a
        // test.
        pWindow->tried = [this](const auto& tMirrors) { updateMirrorInfo(tMirrors); };
        pWindow->setTalentOperation(eOperation);
    }

    uiChampionMirrorItem childItem[3]{{*this, child("ProjectNode_1")}, {*this, child("ProjectNode_2")}, {*this, child("ProjectNode_3")}};
    lastingWindow<uiChampionTalent> talentWindow{*this};
};

} // namespace

void addChampionMirror(classTable& tClasses) { tClasses.add<uiChampionMirror>(); }
