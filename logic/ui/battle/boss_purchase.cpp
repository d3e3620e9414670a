/*
 * Decides what a click on a map's boss leads to: the fight, a look at the tickets, or a purchase
 * for diamonds. A challenge that is left is used first. Otherwise bossOffer takes a snapshot of
 * price, VIP level and purchases left, made anew at each step because these can change while a
 * question is open. After a won fight, onClickBossEnd moves the player on to the next map.
 */
#include "logic/ui/battle/boss_purchase.h"

#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/vip.h"
#include "logic/network/battle.h"
#include "logic/text/text.h"
#include "logic/ui/shared/access.h"

namespace {

constexpr int nBossTicketId = 8001;

int getBossCount(int nVipLevel) {
    const auto* row = data_manager->Vip.get_data(nVipLevel);
    return row ? row->bossCount : 0;
}

// The next challenge that the player may buy today.
struct bossOffer {
    int nNumber = data_manager->PlayerAttrData.getBuyDekaronBossNumber() + 1;
    int nVipLevel = 0;
    int nLeft = 0;                // purchases that his VIP level still allows
    bool bFree = data_manager->ActivityDataManager.checkExtremeCardStateing();
    std::int64_t nPrice = getBossCost();

    bossOffer() {
        const auto* player = data_manager->PlayerAttrData.getMainPlayerData();
        if (player) nVipLevel = player->vipLevel;
        // With 3 purchases allowed and 1 made, nNumber is 2 and 3 - 2 + 1 = 2 are left. Without a
        // player or a row for that number none are left, and the result can't go below 0.
        if (player && data_manager->ItemData.getVipBuyData(nNumber)) nLeft = std::max(getBossCount(nVipLevel) - nNumber + 1, 0);
    }
};

std::string usedUp(int nVipLevel) {
    const auto strNow = text("你是VIP", nVipLevel, ",可以购买", getBossCount(nVipLevel), "次(已用完)");
    if (nVipLevel >= VIP_MAX_LEVEL) return strNow;
    return text(strNow, strLineBreak, "下一级VIP", nVipLevel + 1, ",可以购买", getBossCount(nVipLevel + 1), "次", strLineBreak, "你是否要充值提升VIP等级?");
}

} // namespace

void onClickBoss(int nMapId) {
    if (data_manager->PlayerAttrData.getDekaronBossNumber() > 0) {
        sendEvent(BattleNextData{{.nType = BattleType::BOSS, .nMapId = nMapId, .bPlayOnce = true}});
        return sendEvent(MapWindowVisibleEvent{false});
    }
    const bossOffer offer;
    const auto nTickets = getItemCount(nBossTicketId);
    // Tickets come before diamonds, unless the card makes the purchase free and one is left.
    if (nTickets > 0 && !(offer.bFree && offer.nLeft > 0)) return sendEvent(ShowItemInfo{EIT_GOODS, nBossTicketId, nTickets});
    onBossBuy();
}

void onBossBuy() {
    if (gNetwork->isUnderWay(onBuyBoss{})) return;               // the next one has another price
    const bossOffer offer;
    if (offer.nLeft == 0) return showComfirmWindow({}, usedUp(offer.nVipLevel), "", showChargeWindow);
    if (!checkMoney(offer.nPrice)) return;
    showComfirmWindow({}, text("今天第", offer.nNumber, "次购买挑战次数将花费", offer.nPrice, "钻石，确定继续？(您是VIP", offer.nVipLevel, "，今天还可以购买", offer.nLeft, "次)"), "", [nTold = offer.nPrice] {
        // A price above the one that was told leads to a new question instead of a purchase.
        getBossCost() > nTold ? onBossBuy() : onBossBuyConfirm();    // the supreme card may have run out meanwhile
    });
}

void onBossBuyConfirm() { gNetwork->send(onBuyBoss{}); }

std::optional<int> onClickBossEnd(const battleResult& result, int nMapId) {
    // A lost fight, or one of another type, leaves the challenges and the maps as they are.
    if (result.Win != 1 || result.Type != EBT_BOSS) {
        print("dekaronFail");
        return {};
    }
    auto& player = data_manager->PlayerAttrData;
    player.removeDekaronBossNumber();
    const auto* map = data_manager->ItemData.getMapData(nMapId);
    if (!map) return {};
    player.setHangMapId(map->nextMapId);
    // Beating an old boss again moves the idle battles but doesn't lower the highest map.
    if (map->nextMapId > player.getMaxMapId()) player.setMaxMapId(map->nextMapId);
    sendEvent(UpdateTaskInfo{});             // the victory opens a gift
    return map->nextMapId;
}
