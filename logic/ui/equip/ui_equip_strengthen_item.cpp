/*
 * Builds the tab that raises a piece's strengthening level. The button and the Guidestrengthen
 * event both end in onStrengthen, which sends the request through work(); a success redraws the
 * effect and the price for the level reached.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/costs.h"
#include "logic/data/player/checks.h"
#include "logic/events/login.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "logic/ui/equip/ui_equip_panels.h"
#include "logic/ui/shared/looks.h"

namespace {

// Raises the main attribute, a level a press, for essence and gold.
class uiEquipStrengthenItem final : public uiEquipPanel {
public:
    uiEquipStrengthenItem(uiPart& owner, widget node) : uiEquipPanel("ui_equip_strengthen_item", owner, node) {
        onClick(btnStrengthen, &uiEquipStrengthenItem::onStrengthen);
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"streng"}); });
        onAny<Guidestrengthen>(&uiEquipStrengthenItem::onStrengthen);
    }

private:
    void updateView(const equipRecord& piece, const equipRow& row) override {
        const bool bTop = piece.StrengthLevel >= STRENGTHEN_MAX_LEVEL;
        btnStrengthen.setEnabled(!bTop);
        btnStrengthen.setGray(bTop);
        // Shows the level to come: at level 4 the row of level 5 is read, and a ratioAdd of 0.5
        // reads as +50%. Without such a row the text stays as it was.
        if (const auto* next = data_manager->ItemData.getStrengthRatioData(piece.StrengthLevel + 1)) child("text_effect").setText(text("强化效果: 主属性+", next->ratioAdd * 100, "%"));
        const auto price = getStrengthenCost(row, piece.StrengthLevel);
        child("text_essence").setRichText(costText(getItemCount(price.nGoodsId), price.nGoodsNum));
        child("text_gold").setRichText(costText(getGold(), price.nGold));
    }

    void onStrengthen() {
        // The event does not depend on a piece being shown, hence the check.
        if (getPiece()) work(onEquipStrengthen{id});
    }

    widget btnStrengthen = child("bt_strengthen");
};

} // namespace

owned<uiEquipPanel> makeStrengthenItem(uiPart& owner, widget node) { return makeOwned<uiEquipStrengthenItem>(owner, node); }
