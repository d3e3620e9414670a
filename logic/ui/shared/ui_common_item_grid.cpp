#include "logic/ui/shared/ui_common_item_grid.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/events/equip.h"
#include "logic/text/text.h"
#include "logic/ui/shared/looks.h"

uiCommonItemGrid::uiCommonItemGrid(uiPart& owner, widget node) : uiPart("ui_common_item_grid", owner, node) {
    txtName.setVisible(false);
    onClick(panel, &uiCommonItemGrid::onTap);
}

void uiCommonItemGrid::setItemData(EItemType eType, std::int64_t nId, std::int64_t nNum, std::optional<bool> bClick) {
    itemType = eType, itemId = nId, itemNum = nNum;
    bClickEnable = bClick.value_or(bClickEnable);
    const auto shown = nId > 0 ? lookOf() : std::nullopt;
    if (shown) show(*shown);
    else setItemEmpty();
    setVisible(shown.has_value());
}

std::optional<uiCommonItemGrid::look> uiCommonItemGrid::lookOf() const {
    const auto& tItems = data_manager->ItemData;
    const auto equipment = [](const equipRow& row, int nStrength, bool bGodly) {
        return look{.strName = text("Lv: ", row.level), .strIcon = row.icon, .strStrength = text("+", nStrength), .nQuality = row.quality, .bSuit = row.isSuit > 0, .bGodly = bGodly};
    };
    const auto counted = [this](std::string_view strName, std::string_view strIcon) {
        return look{.strName = std::string(strName), .strIcon = std::string(strIcon), .strCount = std::to_string(itemNum)};
    };
    switch (itemType) {
    case EIT_BAG_EQUIP:
    case EIT_BODY_EQUIP:
        if (const auto* record = data_manager->EquipData.getDataWithId(equipId{itemId}))
            if (const auto* row = tItems.getEquipData(record->GoodsId)) {
                auto shown = equipment(*row, record->StrengthLevel, record->IsGodlyEquip());
                shown.nHoles = record->StoneHoleNum, shown.tGems = record->GemStoneData;
                return shown;
            }
        return {};
    case EIT_UNGET_EQUIP:
        if (const auto* row = tItems.getEquipData(static_cast<int>(itemId))) return equipment(*row, 0, row->isGodly());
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
    txtStrength.showText(shown.strStrength);
    txtCount.showText(shown.strCount);
    imgIcon.showImage(shown.strIcon);
    imgQuality.setVisible(shown.nQuality > 0);
    if (const auto strFrame = getQualityIconRes(shown.nQuality); !strFrame.empty()) imgQuality.setImage(strFrame);
    aniSuit.showLoop(shown.bSuit);
    aniGodly.showLoop(shown.bGodly);
    stones.setStoneData(shown.nHoles, shown.tGems);
}

void uiCommonItemGrid::setItemEmpty() {
    show({});
    itemId = -1;
}

void uiCommonItemGrid::onTap() {
    if (itemId <= 0) return;
    if (itemType == EIT_STONE_CHOOSE || itemType == EIT_LUCKY_STONE_CHOOSE) sendEvent(FinishStoneChoose{itemId, itemType});
    else if (bClickEnable) sendEvent(ShowItemInfo{itemType, itemId, itemNum});
}
