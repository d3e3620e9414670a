/*
 * Builds the tab that feeds chosen pieces to the shown one. The chooser's answer fills
 * swallowEquipData, updateView lays it out slot by slot, and onSwallow sends the whole list. After
 * a success the list is thinned by asking EquipData which pieces still exist, so it may by then
 * hold a newer choice than the one sent. setEquipData empties it for the next piece.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/costs.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "logic/ui/equip/ui_equip_panels.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/looks.h"
#include "logic/ui/shared/ui_equip_slot.h"

#include <deque>

namespace {

// Feeds up to six godly pieces to the one that is shown: its first godly attribute grows.
class uiEquipSwallowItem final : public uiEquipPanel {
public:
    uiEquipSwallowItem(uiPart& owner, widget node) : uiEquipPanel("ui_equip_swallow_item", owner, node) {
        // The widgets are numbered from 1. A deque does not move its elements when it grows at the
        // end, so a slot keeps its address once made.
        for (int k = 1; k <= int{nMostFed}; ++k) {
            const auto& slot = tSlots.emplace_back(*this, base(text("ui_zbxq_bt_zbslot", k)), slotParts{.strIcon = "Image_7_0", .strStrength = "", .strStones = "", .strHint = ""});
            onClick(slot.mainWindow, &uiEquipSwallowItem::onSlot);
        }
        onClick(btnSwallow, &uiEquipSwallowItem::onSwallow);
        onClick(btnAuto, [this] { sendEvent(AutoChooseEquipCheckData{EECT_SWALLOW, id}); });
        onClick(base("ui_zbxq_ts_bt_help"), [] { sendEvent(ShowHelpInfo{"swallow"}); });
        onEvent<FinishEquipCheckBoxChoose>([this](const auto& chosen) {
            if (chosen.eChoose != EECT_SWALLOW || chosen.tChosen.empty()) return;
            swallowEquipData = chosen.tChosen;
            refresh();
        });
    }

    void setEquipData(equipId shown) override {
        // Cleared before the base call, which redraws at once and would put the old choice into
        // the slots.
        swallowEquipData.clear();
        uiEquipPanel::setEquipData(shown);
    }

private:
    // front() needs an entry, so IsGodlyEquip() is asked first and must imply that GodlyData is
    // not empty.
    static bool isFull(const equipRecord& piece) { return piece.IsGodlyEquip() && piece.GodlyData.front().godlyLevel >= SWALLOW_MAX_LEVEL; }

    void updateView(const equipRecord& piece, const equipRow& row) override {
        const bool bFull = isFull(piece);
        for (const auto button : {btnSwallow, btnAuto}) button.setEnabled(!bFull), button.setGray(bFull);
        if (piece.IsGodlyEquip()) {
            const auto& main = piece.GodlyData.front();
            base("text_sqdj").setText(text("神器等级：lv.", main.godlyLevel));
            if (const auto* godly = data_manager->ItemData.getGodlyData(main.godlyId, main.godlyLevel)) {
                // 30 of 120 gives 25. The check on upExp keeps a zero out of the division, and a
                // full piece has an empty bar beside its MAX.
                base("loadingbar1").setPercent(bFull || godly->upExp <= 0 ? 0 : 100.0 * static_cast<double>(main.godlyExp) / static_cast<double>(godly->upExp));
                base("text_god_exp").setText(bFull ? "MAX" : text(main.godlyExp, "/", godly->upExp));
            }
        }
        base("text_jb_need").setRichText(costText(getGold(), getSwallowCost(row, piece.GodlyData).nGold));
        // Two chosen pieces fill slots 0 and 1 and the rest are drawn blank. A chosen piece
        // without a record leaves its slot blank too; the later ones do not move up here.
        for (std::size_t k = 0; k < tSlots.size(); ++k) {
            const auto* fed = k < swallowEquipData.size() ? data_manager->EquipData.getDataWithId(swallowEquipData[k]) : nullptr;
            tSlots[k].show(fed ? lookOf(*fed) : itemLook());
        }
    }

    void onSlot() {
        const auto* piece = getPiece();
        if (!piece) return;
        if (isFull(*piece)) return showSimpleNotice("神器等级达到上限");
        // The slot that was tapped is not passed on: the chooser's answer replaces the whole list.
        sendEvent(OpenEquipCheckBoxChoose{EECT_SWALLOW, id});
    }

    void onSwallow() {
        const auto* piece = getPiece();
        if (!piece || !piece->IsGodlyEquip() || swallowEquipData.empty()) return;
        send(onEquipSwallow{id, swallowEquipData}, [this](const auto& done) {
            if (!done) return;
            // Sent 11 and 12, chosen 12 and 13 since: once 12 has left EquipData, 13 remains. This
            // needs EquipData to be up to date before the reply is handled.
            std::erase_if(swallowEquipData, [](equipId fed) { return !data_manager->EquipData.getDataWithId(fed); });   // what he has chosen since stays
            refresh();
        });
    }

    widget base(std::string_view strName) const { return child(text("ui_zbxq_tsbase/", strName)); }

    std::vector<equipId> swallowEquipData;                   // in the order of the slots
    std::deque<uiEquipSlot> tSlots;
    widget btnSwallow = base("ui_zbxq_bt_tunshi"), btnAuto = base("ui_zbxq_bt_shaixuan");
};

} // namespace

owned<uiEquipPanel> makeSwallowItem(uiPart& owner, widget node) { return makeOwned<uiEquipSwallowItem>(owner, node); }
