/*
 * Builds the tab that hands the godly attributes of the shown piece to another one. A tap on the
 * right slot opens the chooser; its answer comes back as an event, is kept in desEquipmentId, and
 * goes with the shown id into onEquipInherit. updateView draws both slots and the price from these
 * two ids, so it has to run after either of them changes.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/costs.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "logic/ui/equip/ui_equip_panels.h"
#include "logic/ui/shared/equip_words.h"
#include "logic/ui/shared/looks.h"
#include "logic/ui/shared/ui_equip_slot.h"

namespace {

// Moves all godly attributes to another piece for the same place.
class uiEquipInheritItem final : public uiEquipPanel {
public:
    uiEquipInheritItem(uiPart& owner, widget node) : uiEquipPanel("ui_equip_inherit_item", owner, node) {
        onClick(btnInherit, [this] { if (desEquipmentId != equipId::none) work(onEquipInherit{desEquipmentId, id}); });
        onClick(target.mainWindow, [this] { sendEvent(OpenEquipCheckBoxChoose{EECT_INHERIT, id}); });
        onClick(base("ui_zbxq_bt_xlhelp"), [] { sendEvent(ShowHelpInfo{"inherit"}); });
        // The swallow tab listens to the same event, so eChoose tells whose answer this is. An
        // empty choice leaves the former target in place.
        onEvent<FinishEquipCheckBoxChoose>([this](const auto& chosen) {
            if (chosen.eChoose != EECT_INHERIT || chosen.tChosen.empty()) return;
            desEquipmentId = chosen.tChosen.front();
            refresh();
        });
    }

    void setEquipData(equipId shown) override {
        // The target goes first, because the base call redraws at once and would otherwise show
        // the old target beside the new piece.
        desEquipmentId = {};
        uiEquipPanel::setEquipData(shown);
    }

private:
    void updateView(const equipRecord& piece, const equipRow&) override {
        if (piece.IsGodlyEquip()) {
            std::string strResult = "传承属性：";
            for (const auto& godly : piece.GodlyData) strResult += godlyLine(godly.godlyId, godly.godlyLevel);
            base("text_ccsm").setText(strResult);
        }
        btnInherit.setEnabled(piece.IsGodlyEquip());
        source.show(lookOf(piece));
        const auto* heir = data_manager->EquipData.getDataWithId(desEquipmentId);
        const auto* heirRow = heir ? data_manager->ItemData.getEquipData(heir->GoodsId) : nullptr;
        target.show(heirRow ? lookOf(*heir) : itemLook());
        // The price follows the row of the receiving piece, not of the shown one; without a target
        // it is 0.
        base("text_jb_need").setRichText(costText(getGold(), heirRow ? getInheritCost(*heirRow).nGold : 0));
    }

    widget base(std::string_view strName) const { return child(text("ui_zbxq_ccbase/", strName)); }

    equipId desEquipmentId{};
    widget btnInherit = base("ui_zbxq_bt_chuancheng");
    uiEquipSlot source{*this, base("ui_zbxq_bt_zbleft"), {.strIcon = "Image_5", .strStrength = "", .strStones = "", .strHint = ""}};
    uiEquipSlot target{*this, base("ui_zbxq_bt_zbright"), {.strIcon = "Image_5_0", .strFrame = "color_golden_0", .strStrength = "", .strStones = "", .strHint = ""}};
};

} // namespace

owned<uiEquipPanel> makeInheritItem(uiPart& owner, widget node) { return makeOwned<uiEquipInheritItem>(owner, node); }
