/*
 * Turns an item type, id and number into the texts and picture of one cell, and a tap on the cell
 * into an event. setItemData stores the three values, getLook finds the matching row or record,
 * and show writes the result to the widgets. The stored values are also what a later tap reports,
 * so they have to change together with the picture.
 */
#include "logic/ui/shared/ui_common_item_grid.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/events/equip.h"
#include "logic/text/text.h"

uiCommonItemGrid::uiCommonItemGrid(uiPart& owner, widget node) : uiPart("ui_common_item_grid", owner, node) {
    txtName.setVisible(false);
    onClick(panel, &uiCommonItemGrid::onTap);
}

void uiCommonItemGrid::setItemData(EItemType eType, std::int64_t nId, std::int64_t nNum, std::optional<bool> bClick) {
    itemType = eType, itemId = nId, itemNum = nNum;
    bClickEnable = bClick.value_or(bClickEnable);
    // Money and gold need a positive id too, although their look uses only the number.
    const auto shown = nId > 0 ? getLook() : std::nullopt;
    if (shown) show(*shown);
    else setItemEmpty();
    setVisible(shown.has_value());
}

std::optional<uiCommonItemGrid::look> uiCommonItemGrid::getLook() const {
    const auto& tItems = data_manager->ItemData;
    const auto counted = [this](std::string_view strName, std::string_view strIcon) { return look{std::string(strName), std::to_string(itemNum), {.strIcon = std::string(strIcon)}}; };
    switch (itemType) {
    // The id of an owned piece names its record, and the record's GoodsId names the table row. For
    // EIT_UNGET_EQUIP the id is that of the row itself.
    case EIT_BAG_EQUIP:
    case EIT_BODY_EQUIP:
        if (const auto* record = data_manager->EquipData.getDataWithId(equipId{itemId}))
            if (const auto* row = tItems.getEquipData(record->GoodsId)) return look{text("Lv: ", row->level), {}, lookOf(*record)};
        return {};
    case EIT_UNGET_EQUIP:
        if (const auto* row = tItems.getEquipData(static_cast<int>(itemId))) return look{text("Lv: ", row->level), {}, lookOf(*row)};
        return {};
    case EIT_GOODS:
    case EIT_STONE_CHOOSE:
    case EIT_LUCKY_STONE_CHOOSE:
        if (const auto* row = tItems.getGoodsData(static_cast<int>(itemId))) return counted(row->goodsName, row->goodsIcon);
        return {};
    case EIT_MONEY: return counted("钻石", "ui_chongzhi_012");
    case EIT_GOLD: return counted("金币", "ui_sc_016");
    case EIT_NULL: break;
    }
    return {};
}

void uiCommonItemGrid::show(const look& shown) {
    txtName.showText(shown.strName);
    txtCount.showText(shown.strCount);
    picture.show(shown.picture);
}

void uiCommonItemGrid::setItemEmpty() {
    // An empty look has neither texts nor icon. The id of -1 then makes onTap return early.
    show({});
    itemId = -1;
}

void uiCommonItemGrid::onTap() {
    if (itemId <= 0) return;
    // The two types for choosing a stone answer a tap even when bClickEnable is false.
    if (itemType == EIT_STONE_CHOOSE || itemType == EIT_LUCKY_STONE_CHOOSE) sendEvent(FinishStoneChoose{itemId, itemType});
    else if (bClickEnable) sendEvent(ShowItemInfo{itemType, itemId, itemNum});
}
