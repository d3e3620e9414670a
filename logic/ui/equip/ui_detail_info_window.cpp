/*
 * Shows the card of one owned piece and switches between six panels that work on it. setItem
 * stores the id, fills the card and goes to the first tab; choosing a tab shows its panel and
 * hands it the id. The window follows events from outside: it closes when the piece is taken off
 * or gone, and starts afresh on a forced update. The functions at the top are the part shared by
 * the panels, which keep an id and look the piece up when they need it.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/login.h"
#include "logic/network/equip.h"
#include "logic/ui/equip/ui_equip_panels.h"
#include "logic/ui/equip/ui_replace_window.h"
#include "logic/ui/frame/frame_window.h"
#include "logic/ui/kit/ui_tabs.h"

// Looked up at each call, so no pointer outlives a change of the bag. Null means that no piece has
// this id now.
const equipRecord* uiEquipPanel::getPiece() const { return data_manager->EquipData.getDataWithId(id); }

void uiEquipPanel::refresh() {
    const auto* piece = getPiece();
    const auto* row = piece ? data_manager->ItemData.getEquipData(piece->GoodsId) : nullptr;
    // updateView takes references, so it is called only when both the piece and its table row were
    // found; otherwise the panel keeps what it shows.
    if (row) updateView(*piece, *row);
}

std::int64_t uiEquipPanel::getGold() {
    const auto* player = data_manager->PlayerAttrData.getMainPlayerData();
    // Without player data the gold counts as 0.
    return player ? player->userGold : 0;
}

namespace {

// One of the player's own pieces, worn or in the bag: its card, and a tab for each thing that can be done with it.
class uiDetailInfo final : public uiItemDisplay {
public:
    uiDetailInfo() : uiItemDisplay("uiDetailInfo", "ui_zhuangbei_xiangqing.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onClick(btnChange, [this] { if (auto* pList = equipChangeWindow.open()) pList->setCurEquip(equipmentId); });
        onClick(btnUnload, [this] {
            if (const auto* pPiece = data_manager->EquipData.getDataWithId(equipmentId)) send(onUnloadEquip{equipmentId, pPiece->nActorId});   // another partner may be shown meanwhile
            setVisible(false);
        });
        onEvent<GuideClose>([this](const auto&) { setVisible(false); });
        onEvent<UpdateBodyEquip>([this](const auto& changed) {
            // A change closes the card whichever piece it names, an unload only if it names this
            // one.
            if (changed.eOperate == EEOT_CHANGE || (changed.eOperate == EEOT_UNLOAD && changed.id == equipmentId)) setVisible(false);
        });
        onEvent<UpdateBagShow>([this](const auto&) {
            if (isVisible() && !data_manager->EquipData.getDataWithId(equipmentId)) setVisible(false);   // it was sold
        });
        onEvent<UpdateEquipItemInfo>([this](const auto& changed) {
            // showPiece goes back to the first tab, so an update that isn't forced must not lead
            // there, or the player would lose the tab he is working in.
            if (changed.id == equipmentId && changed.bForced) showPiece();
        });
        if (stoneChooseWindow) own(*stoneChooseWindow);
    }

    void setItem(const ShowItemInfo& item) override {
        // Stored before showPiece, because the panel gets its id from here. A missing item id
        // becomes 0.
        itemType = item.eItemType, equipmentId = equipId{item.nItemId.value_or(0)};
        equipItem.setEquipData(equipmentId);
        showPiece();
    }

    void setVisible(bool bShow) override {
        uiItemDisplay::setVisible(bShow);
        // This window is made separately and opened by event, so it has to be hidden along with
        // the card. It may be null.
        if (!bShow && stoneChooseWindow) stoneChooseWindow->setVisible(false);
    }

private:
    // The values are indexes into tTabs, tPanels and the names given to tabs, so all of them must
    // keep this order. For instance swallow is 3, which is "Button_5_2" and the panel on
    // "node_ts".
    enum operation { strengthen, resetAttr, stoneInsert, swallow, inherit, mix };

    void showPiece() {
        tabs.choose(strengthen);
        updateView();
    }

    // Called by tabs. The panel receives the id whenever its tab is chosen, so one that was hidden
    // while the item changed doesn't go on with the old piece.
    void playOperationAni() {
        const int nChosen = tabs.getChosen();
        for (int n = 0; n < int(tPanels.size()); ++n) tPanels[n]->mainWindow.setVisible(n == nChosen);
        tPanels[nChosen]->mainWindow.playAnimation({.bChildren = true});
        tPanels[nChosen]->setEquipData(equipmentId);
    }

    void updateView() {
        // Set before the piece is looked up, so both buttons are right even if it isn't found.
        // They are offered only for a worn piece.
        for (const auto button : {btnChange, btnUnload}) button.setVisible(itemType == EIT_BODY_EQUIP);
        const auto* piece = data_manager->EquipData.getDataWithId(equipmentId);
        if (!piece) return;
        imgChangeHint.setVisible(data_manager->EquipData.hasBetter(piece->Position, piece->nActorId));
        tTabs[resetAttr].setEnabled(!piece->AttrbuteData.empty());
        // Without extra attributes this tab stays in view but is gray and disabled, whereas the
        // last three disappear for a piece that isn't godly.
        tTabs[resetAttr].setGray(piece->AttrbuteData.empty());
        for (const auto nGodly : {swallow, inherit, mix}) tTabs[nGodly].setVisible(piece->IsGodlyEquip());
    }

    int itemType = EIT_NULL;
    equipId equipmentId{};
    widget btnChange = child("bt_change"), btnUnload = child("bt_unload"), imgChangeHint = child("bt_change/node_hongdian");
    widget tTabs[6]{child("Button_5"), child("Button_5_0"), child("Button_5_1"), child("Button_5_2"), child("Button_5_3"), child("Button_5_4")};
    uiEquipItem equipItem{*this, child("card"), true};
    std::array<owned<uiEquipPanel>, 6> tPanels{makeStrengthenItem(*this, child("node_qh")), makeResetAttrItem(*this, child("node_xl")), makeStoneInsertItem(*this, child("node_xq")),
                                               makeSwallowItem(*this, child("node_ts")),    makeInheritItem(*this, child("node_cc")),   makeMixItem(*this, child("node_rh"))};
    // Stands below tPanels, since its callback uses them.
    uiTabs tabs{*this, {"Button_5", "Button_5_0", "Button_5_1", "Button_5_2", "Button_5_3", "Button_5_4"}, [this] { playOperationAni(); }};
    lastingWindow<uiReplace> equipChangeWindow{*this};
    owned<uiWindow> stoneChooseWindow = gClasses->make<uiWindow>("uiStoneChooseWindow");   // opened by event
};

} // namespace

void addDetailInfoWindow(classTable& tClasses) { tClasses.add<uiDetailInfo>(); }
