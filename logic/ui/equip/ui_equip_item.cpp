/*
 * Draws the card of one piece and sends the request that puts it on. setEquipData stores the
 * piece, the worn one it would replace and that one's score; updateView then looks the record up
 * afresh and fills the card, or hides it when the record or its row is not found. onPutOnEquip
 * works from the same stored ids.
 */
#include "logic/ui/equip/ui_equip_item.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/item/stone_data.h"
#include "logic/data/player/checks.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "logic/ui/shared/looks.h"

uiEquipItem::uiEquipItem(uiPart& owner, widget node, bool bPutonHide) : uiPart("ui_equip_item", owner, node), bPutonHide(bPutonHide) {
    for (int i = 0; i < 4; ++i) tAttrs[i] = {child(text("text_attr_", i + 1)), child(text("text_gems_", i + 1))};
    onClick(btnPuton, &uiEquipItem::onPutOnEquip);
    onClick(btnSuit, [this] {
        if (const auto* piece = data_manager->EquipData.getDataWithId(id)) showSuitInfo(piece->SuitId);
    });
    onEvent<UpdateEquipItemInfo>([this](const auto& changed) {
        if (changed.id == id && isVisible()) updateView();
    });
}

void uiEquipItem::setEquipData(equipId shown, equipId idOld, std::optional<std::int64_t> nOldScore) {
    id = shown, oldEquipmentId = idOld, oldEquipScore = nOldScore;
    updateView();
}

void uiEquipItem::updateView() {
    const auto* piece = data_manager->EquipData.getDataWithId(id);
    const auto* row = piece ? data_manager->ItemData.getEquipData(piece->GoodsId) : nullptr;
    setVisible(row);
    if (!row) return;
    imgBack.setImage(getQualityBackRes(row->quality));
    slot.show(lookOf(*piece));
    words.show(*row, *piece, piece->GodlyData, "　　　　　");   // as wide as their title
    txtPlace.setText(piece->nType == EEAT_BAG ? "背包装备" : "当前装备");
    // Needs a known score and a strictly higher one: 1200 against 1200 shows no mark, and neither
    // does a missing score.
    imgBetter.setVisible(oldEquipScore && piece->equipScore > *oldEquipScore);
    btnPuton.setVisible(!bPutonHide);
    btnSuit.setVisible(piece->SuitId > 0);

    // nAttrId - 1 is the place in these arrays, which needs EPAI_STRENGTH to EPAI_VITALITY to be 1
    // to 4. An empty optional keeps an absent attribute apart from a value of 0.
    std::array<std::optional<std::int64_t>, 4> tValues, tGems;
    const auto isShown = [](int nAttrId) { return nAttrId >= EPAI_STRENGTH && nAttrId <= EPAI_VITALITY; };
    for (const auto& [nAttrId, nValue] : piece->AttrbuteData)
        if (isShown(nAttrId)) tValues[nAttrId - 1] = nValue;
    // Gems for the same attribute add up: 30 and 20 are shown as ( + 50 ).
    for (const int nGem : piece->GemStoneData)
        if (const auto* gem = data_manager->StoneData.getStoneDataById(nGem); gem && isShown(gem->attrId)) tGems[gem->attrId - 1] = tGems[gem->attrId - 1].value_or(0) + gem->attrVal;
    for (std::size_t i = 0; i < tAttrs.size(); ++i) {
        tAttrs[i].txtValue.showText(tValues[i] ? std::optional(text(*tValues[i])) : std::nullopt);
        tAttrs[i].txtGems.showText(tGems[i] ? std::optional(text("( + ", *tGems[i], " )")) : std::nullopt);
    }
}

// The exchange takes its actor from the old piece's record, so an old piece that is named but has
// no record sends nothing.
void uiEquipItem::onPutOnEquip() {
    if (id == equipId::none) return;
    const auto* pOld = data_manager->EquipData.getDataWithId(oldEquipmentId);
    if (oldEquipmentId == equipId::none) send(onWearEquip{id, getActorId()});
    else if (pOld) send(onEquipChange{oldEquipmentId, id, pOld->nActorId});
}
