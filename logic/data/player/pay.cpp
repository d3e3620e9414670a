/*
 * Books what the server has settled into the player's stores. pay and payKeys change the stores
 * directly, while credit sends events, and the player's record takes gold and diamonds from those.
 */
#include "logic/data/player/pay.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/guild.h"

void pay(const cost& price) {
    if (price.nGoodsNum > 0 && data_manager->PropData.removeData(price.nGoodsId, price.nGoodsNum)) sendEvent(UpdatePropItemInfo{});
    if (price.nGold > 0) data_manager->PlayerAttrData.goldChange(-price.nGold);
    if (price.nMoney > 0) data_manager->PlayerAttrData.moneyChange(-price.nMoney);
}

void credit(const rewardResult& won) {
    // A value that is set sends its event even when it is 0; only an unset one is skipped.
    if (won.coin) sendEvent(UpdatePlayerGoldChange{*won.coin});
    if (won.money) sendEvent(UpdatePlayerMoneyChange{*won.money});
    if (won.honor) sendEvent(UpdatePlayerHonorValChange{*won.honor});
    if (won.conversion) sendEvent(SocietyConversionChange{*won.conversion});
}

void payKeys(const std::vector<battleBox>& tBoxes) {
    for (const auto& box : tBoxes) {
        if (box.Flag != BOX_FLAG_ADD) continue;
        const int nKeyId = getKeyId(box.BoxId);
        // Asked before the key is taken, since the last one may be gone afterwards and the windows
        // would miss the change.
        const bool bHeld = data_manager->PropData.getProp(nKeyId).has_value();
        data_manager->PropData.takeUsed(nKeyId, 1);
        if (bHeld) sendEvent(UpdatePropItemInfo{});
    }
}
