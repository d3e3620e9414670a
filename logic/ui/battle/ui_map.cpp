/*
 * Shows all maps and lets the player pick one to act on. Two ids steer the view, the map of the
 * idle battles and the selected one, and both start out equal. Clicks and events change an id or
 * the player's data, and updateView then draws marks, texts and buttons anew. A locked map can be
 * selected too, but the buttons that act on it are disabled or hidden. Boss fights go through
 * onClickBoss, which also handles having no challenge left.
 */
#include "logic/data/battle/actor_data.h"
#include "logic/data/battle/map_rules.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/battle.h"
#include "logic/events/login.h"
#include "logic/events/player.h"
#include "logic/network/battle.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"
#include "logic/ui/battle/boss_purchase.h"
#include "logic/ui/battle/ui_battle_setting_window.h"
#include "logic/ui/kit/ui_touch_com.h"

namespace {

// The map of all battlefields. Here the player chooses where his character fights on its own, challenges the boss that opens
// the next map, and sweeps those whose boss he has beaten.
class uiMap final : public uiWindow {
public:
    uiMap() : uiWindow("uiMap", "ui_ditu.csd") {
        own(battleSettingWindow);
        for (const auto close : {child("ui_bb_close"), mainWindow}) onClick(close, [this] { setVisible(false); });
        onClick(child("ui_goumaicishu"), onBossBuy);
        onClick(btnHangUp, &uiMap::onHangUp);
        onClick(btnBoss, &uiMap::onDekaron);
        onClick(btnSweep, &uiMap::onSweepMap);
        onClick(child("bt_zdshezhi"), [this] { battleSettingWindow.setVisible(true); });
        onClick(child("ui_bb_help"), [] { sendEvent(ShowHelpInfo{"map"}); });
        for (const auto& [nMapId, row] : data_manager->ItemData.getMapList()) {
            // The nodes are named by the last three digits: map 1012 belongs to guanqia_12.
            const auto& shown = viewList.emplace_back(*this, nMapId, text("guanqia_", nMapId % 1000));
            shown.strLevel.setText(text("Lv.", row.mapLevel));
            // The click keeps the id and no reference to the cell, because viewList may move its
            // cells as it grows.
            onClick(shown.check, [this, nMapId = nMapId] { onSelMap(nMapId); });
        }
        onAny<DekaronBossStart>(&uiMap::onDekaron);
        onEvent<MapWindowVisibleEvent>([this](const auto& event) { setVisible(event.bShow); });
        onEvent<setHangMapIdEvent>([this](const auto& event) {
            // Stores the new id and compares the old one in one step, so only a real change moves
            // the selection.
            if (std::exchange(nHangMapId, event.nMapId) != event.nMapId) onSelMap(event.nMapId);   // else he goes on looking where he is
        });
        onAny<setMaxMapIdEvent, UpdatePlayerAttrData>(&uiMap::updateView);
        updateView();
    }

private:
    void onShow() override { updateView(); }
    void onSelMap(int nMapId) {
        nSelMapId = nMapId;
        updateView();
    }

    void updateView() {
        const auto& player = data_manager->PlayerAttrData;
        const int nMaxMapId = player.getMaxMapId();
        for (const auto& shown : viewList) {
            shown.hangMark.showLoop(shown.nMapId == nHangMapId);
            shown.selMark.showLoop(shown.nMapId == nSelMapId);
            shown.check.setCheck(shown.nMapId == nSelMapId);
            shown.check.setGray(shown.nMapId > nMaxMapId);
        }
        // Without a row for the map, the former name and text stay.
        if (const auto* pMap = data_manager->ItemData.getMapData(nSelMapId)) {
            const auto* pBoss = data_manager->ActorData.get_data(pMap->bossId);
            strName.setText(pMap->name);
            strDetail.setText(pBoss ? text(pMap->detail, strLineBreak, "BOSS:", pBoss->remark) : pMap->detail);
        }
        for (const auto button : {btnHangUp, btnBoss}) {
            button.setEnabled(nSelMapId <= nMaxMapId);
            button.setGray(nSelMapId > nMaxMapId);
        }
        // Only maps below the highest open one can be swept: with 1005 open, 1004 shows the sweep
        // button if the VIP level is enough, while 1005 shows the boss button. The two are never
        // shown together.
        const bool bSweep = nSelMapId < nMaxMapId && isVipEnough(nSweepVip);
        btnSweep.setVisible(bSweep);
        btnBoss.setVisible(!bSweep);
        strLeft.setText(player.getDekaronBossNumber());
    }

    // The next idle battle is fought there, also instead of a boss that was chosen before.
    void onHangUp() {
        // The map is set before the event goes out, so that whoever starts the next battle finds
        // it.
        getBattleLogic()->setNextMapId(nSelMapId);
        sendEvent(BattleNextData{});
        data_manager->PlayerAttrData.setHangMapId(nSelMapId);
        setVisible(false);
    }

    void onDekaron() { onClickBoss(nSelMapId); }

    // A boss that was beaten before gives what it has without a fight.
    void onSweepMap() {
        if (data_manager->PlayerAttrData.getDekaronBossNumber() <= 0) return onClickBoss(nSelMapId);   // offers another challenge
        claim(btnSweep, onSweep{nSelMapId});
    }

    struct mapCell {
        mapCell(const uiMap& window, int nMapId, std::string_view strNode)
            : nMapId(nMapId), strLevel(window.child(text(strNode, "/Image_1/Text_1"))), check(window.child(text(strNode, "/CheckBox_1"))),
              hangMark(window.child(text(strNode, "/ProjectNode_1"))), selMark(window.child(text(strNode, "/ProjectNode_2"))) {}
        int nMapId;
        widget strLevel;
        tickBox check;
        widget hangMark, selMark;
    };

    // The members are set up in this order: nSelMapId needs nHangMapId, pHangMap needs nSelMapId,
    // and touchCom needs pHangMap. Moving one up would make it read a value that isn't set yet.
    int nHangMapId = data_manager->PlayerAttrData.getHangMapId(), nSelMapId = nHangMapId;
    std::vector<mapCell> viewList;
    uiBattleSettingWindow battleSettingWindow;
    widget strLeft = child("Text_cishu"), strName = child("Text_1"), strDetail = child("Text_1_0");
    widget btnHangUp = child("Button_2_0"), btnBoss = child("Button_2"), btnSweep = child("Button_2_1");
    const mapRow* pHangMap = data_manager->ItemData.getMapData(nSelMapId);
    uiTouchCom touchCom{*this, child("ui_dituzhezhao"), child("ui_dituzhezhao/ui_ditu_map/Panel_1"), pHangMap ? pHangMap->posX : 0, pHangMap ? pHangMap->posY : 0};
};

} // namespace

// Nothing outside can name the class, so it's reached through the table; the battle page opens it
// as "uiMap".
void addMap(classTable& tClasses) { tClasses.add<uiMap>(); }
