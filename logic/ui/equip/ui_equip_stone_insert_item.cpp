/*
 * Builds the tab for a piece's gem holes. StoneHoleNum, read from the record at each use, decides
 * what a hole is: those below it are open, the one at it can be punched next, and those beyond it
 * do nothing. updateView draws this state and onHole acts on it, while a chosen gem returns by
 * FinishStoneChoose and is sent from there.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/costs.h"
#include "logic/data/player/checks.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "logic/ui/equip/ui_equip_panels.h"

namespace {

// The four holes for gems. They open one after the other; an open one leads to the gem chooser.
class uiEquipStoneInsertItem final : public uiEquipPanel {
public:
    uiEquipStoneInsertItem(uiPart& owner, widget node) : uiEquipPanel("ui_equip_stone_insert_item", owner, node) {
        // Holes count from 0 here and from 1 in the widget names: k = 0 is gemslot1.
        for (int k = 0; k < nGemHoles; ++k) {
            const auto hole = child(text("ui_zbxq_xqbase/ui_zbxq_xq_be_gemslot", k + 1));
            tIcons[k] = child(text("ui_zbxq_xqbase/ui_zbxq_xq_be_gemslot", k + 1, "/gem1"));
            onClick(hole, [this, k] { onHole(k); });
        }
        onClick(btnUnMountAll, [this] { work(onEquipUnMountAll{id}); });
        onClick({"ui_zbxq_xqbase/ui_zbxq_bt_help"}, [] { sendEvent(ShowHelpInfo{"inlay"}); });
        onEvent<FinishStoneChoose>([this](const auto& chosen) {
            // The request names the gem but no hole, so which hole was tapped plays no part here.
            if (chosen.eItemType == EIT_STONE_CHOOSE && chosen.nItemId > 0 && getPiece()) work(onEquipStoneInsert{id, static_cast<int>(chosen.nItemId)});
        });
    }

private:
    void updateView(const equipRecord& piece, const equipRow&) override {
        btnUnMountAll.setEnabled(piece.StoneHoleNum > 0);
        btnUnMountAll.setGray(piece.StoneHoleNum == 0);
        // With two open holes and one gem, icon 0 shows the gem, icon 1 is hidden, and icons 2 and
        // 3 show the closed picture.
        for (int k = 0; k < nGemHoles; ++k) {
            const auto* gem = k < std::ssize(piece.GemStoneData) ? data_manager->ItemData.getGoodsData(piece.GemStoneData[k]) : nullptr;
            tIcons[k].setVisible(k >= piece.StoneHoleNum || gem);
            if (k >= piece.StoneHoleNum) tIcons[k].setImage("ui_qianghua_026");
            else if (gem) tIcons[k].setImage(gem->goodsIcon);
        }
    }

    void onHole(int k) {
        const auto* piece = getPiece();
        const auto* row = piece ? data_manager->ItemData.getEquipData(piece->GoodsId) : nullptr;
        // With two holes open, k = 3 is ignored, k = 0 or 1 opens the chooser, and k = 2 goes on
        // to the punch price.
        if (!row || k > piece->StoneHoleNum) return;
        if (k < piece->StoneHoleNum) return sendEvent(OpenStoneChooseWindow{EIT_STONE_CHOOSE});
        const auto price = getPunchCost(*row, k);
        const auto strPrice = price.nGoodsId == 0 ? text(price.nGold, "金币") : text("一个", getGoodName(price.nGoodsId));
        confirm(text("是否需要消耗", strPrice, "，给装备打孔？"), onEquipPunching{id}, [this](const auto& done) { if (done) refresh(); });
    }

    std::array<widget, nGemHoles> tIcons;
    widget btnUnMountAll = child("ui_zbxq_xqbase/ui_zbxq_bt_qbxx");
};

} // namespace

owned<uiEquipPanel> makeStoneInsertItem(uiPart& owner, widget node) { return makeOwned<uiEquipStoneInsertItem>(owner, node); }
