/*
 * Builds the tab that rerolls a piece's extra attributes: the button sends onEquipResetAttr for
 * the shown id, and a success redraws the tab with the gold that is left.
 */
#include "logic/data/item/costs.h"
#include "logic/network/equip.h"
#include "logic/ui/equip/ui_equip_panels.h"
#include "logic/ui/shared/looks.h"

namespace {

// Rolls the extra attributes anew, for gold.
class uiEquipResetAttrItem final : public uiEquipPanel {
public:
    uiEquipResetAttrItem(uiPart& owner, widget node) : uiEquipPanel("ui_equip_reset_attr_item", owner, node) {
        onClick({"bt_reset"}, [this] { work(onEquipResetAttr{id}); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"sophistication"}); });
    }

private:
    // The row alone goes into the price, so the record is left unnamed.
    void updateView(const equipRecord&, const equipRow& row) override { child("text_gold").setRichText(costText(getGold(), getWashCost(row).nGold)); }
};

} // namespace

owned<uiEquipPanel> makeResetAttrItem(uiPart& owner, widget node) { return makeOwned<uiEquipResetAttrItem>(owner, node); }
