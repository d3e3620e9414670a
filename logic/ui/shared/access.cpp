/*
 * Checks a price in diamonds and describes items, telling the player the result in notices.
 */
#include "logic/ui/shared/access.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/text/text.h"

// Returns at once, while the question may still be open: after false the caller has to stop, as
// charging doesn't resume what he was about to do.
bool checkMoney(std::int64_t nPrice) {
    const bool bEnough = isMoneyEnough(nPrice);
    if (!bEnough) showComfirmWindow({}, "钻石不足，是否进行充值", "", showChargeWindow);
    return bEnough;
}

// Other item types and unknown ids show nothing.
void showItemInfo(int eItemType, int nItemId) {
    const auto& tItems = data_manager->ItemData;
    if (const auto* row = eItemType == EIT_GOODS ? tItems.getGoodsData(nItemId) : nullptr)
        showSimpleNotice(text("道具: ", row->goodsName, strLineBreak, "描述: ", row->goodsTip));
    if (const auto* row = eItemType == EIT_UNGET_EQUIP ? tItems.getEquipData(nItemId) : nullptr)
        showSimpleNotice(text("装备名: ", row->name, strLineBreak, "装备等级: Lv.", row->level, strLineBreak, "装备品质: ", nameAt(QualityText, row->quality), strLineBreak,
                              "装备类型: ", nameAt(EEquipTypeName, row->type), strLineBreak, "出售价格: ", row->sellPrice));
}
