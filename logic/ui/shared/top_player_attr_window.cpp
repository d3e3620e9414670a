/*
 * Shows the main player's data at the top of a page and keeps it current. updateView reads
 * everything anew from the data tables; it runs at construction, whenever the part is shown, and
 * on the events about changed attributes or player info.
 */
#include "logic/ui/shared/top_player_attr_window.h"

#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_exp_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/events/activity.h"
#include "logic/text/text.h"

uiTopPlayerAttrWindow::uiTopPlayerAttrWindow(uiPart& owner, std::string_view strNode) : uiPart("ui_top_player_attr_window", owner, owner.child(strNode)) {
    onAny<UpdatePlayerAttrData>(&uiTopPlayerAttrWindow::updateView);
    // This event can concern other actors, too, so only the player's own id leads to an update.
    onEvent<UpdatePlayerInfoChange>([this](const auto& changed) {
        if (changed.nActorId == getActorId()) updateView();
    });
    onClick({"ui_bb_upleft/Panel_1"}, [this] { playerHeadDetailWindow.open(); });
    // The charge window isn't held here, unlike the head's detail window; the event leaves opening
    // it to whoever listens.
    onClick({"ui_bb_upright/Panel_1_0"}, [] { sendEvent(OpenChargeWindow{}); });
    updateView();
}

// What has no source keeps what it showed.
void uiTopPlayerAttrWindow::updateView() {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    if (!pPlayer) return;
    if (const auto* pRace = data_manager->CreateData.get_data(pPlayer->raceId)) child("ui_bb_upleft/ui_zb_048_1").setImage(pRace->icon);
    child("ui_bb_upleft/Text_1").setText(pPlayer->userName);
    child("ui_bb_upleft/Text_2").setText(text("Lv.", pPlayer->userLevel));
    child("ui_bb_upleft/Text_3").setText(text("VIP", pPlayer->vipLevel));
    child("ui_bb_upright/Text_5").setText(pPlayer->userGold);
    child("ui_bb_upright/Text_6").setText(pPlayer->userMoney);
    if (const auto* pHero = data_manager->PlayerInfoManager.getMainPlayerInfo()) child("ui_bb_upmiddle/Text_4").setText(pHero->fightVal);
    // 250 of 1000 experience fills the bar to 25. A level whose maxExp is 0 or less shows a full
    // bar, which also avoids dividing by zero.
    if (const auto* pLevel = data_manager->PlayerExpData.getPlayerExpDataByLevel(pPlayer->userLevel))
        child("ui_bb_upleft/LoadingBar_1").setPercent(pLevel->maxExp > 0 ? 100.0 * static_cast<double>(pPlayer->userExp) / static_cast<double>(pLevel->maxExp) : 100);
}
