/*
 * Applies the answers of the shop to the player's data. Each read books the goods, takes the price
 * computed on this side and returns what the window needs. Prices that depend on a count, as for
 * gold and star tears, are looked up by the number of the purchase within the day, so the count
 * has to be taken before the answer changes it.
 */
#include "logic/network/shop.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/data/shop/mall_rules.h"
#include "logic/network/read_equip.h"
#include "logic/network/read_player.h"
#include "logic/network/read_reward.h"

namespace {

// The goods come with the reply; gold and diamonds among them only as amounts.
storeData buyOffers(const std::vector<marketOffer>& tOffers, const replyView& reply) {
    parseBagPackEquip(reply);
    parseBagProp(reply);
    const auto [nGold, nMoney] = getPrice(tOffers);
    auto& player = data_manager->PlayerAttrData;
    // One change for both directions: a "Coin" of 500 with a price of 300 adds 200.
    player.goldChange(reply.number("Coin") - nGold);
    if (nMoney > 0) player.moneyChange(-nMoney);
    if (const auto nWon = reply.number("Money"); nWon > 0) player.moneyChange(nWon);
    return praseStoreData(reply.text("StoreData"));
}

// The first entry knows the last free tear, the second the day's purchases. One that the server hasn't told has no time.
constexpr lotteryEntry untoldLottery{.receiveTamp = -1};
template <class F> void changeLottery(std::size_t nEntry, F change) {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    if (!pPlayer) return;
    auto tEntries = pPlayer->lotteryData;
    // Buying before any free tear creates entry 0 as well. Filled with untoldLottery, it is
    // recognised by getFreeTearTime as unknown, where a plain 0 would pass for a real time.
    tEntries.resize(std::max(tEntries.size(), nEntry + 1), untoldLottery);
    change(tEntries[nEntry]);
    data_manager->PlayerAttrData.setLotteryData(std::move(tEntries));
}

void addStarTear() {
    data_manager->PropData.addNewData(nStarTearId, 1);
    sendEvent(UpdatePropItemInfo{});
}

} // namespace

storeData onGetStore::read(const replyView& reply) const { return praseStoreData(reply.text("StoreData")); }
storeData onMarketAutoRefresh::read(const replyView& reply) const { return praseStoreData(reply.text("StoreData")); }
storeData onMarketBuy::read(const replyView& reply) const { return buyOffers({offer}, reply); }
storeData onMarketBuyAll::read(const replyView& reply) const { return buyOffers(tOffers, reply); }

// A count from another day is worth 0, so the first refresh of a day gets the first price.
std::int64_t getMarketRefreshCost(const storeData& store) { return getMallRefreshPrice(store.refreshTime == getTodayTimestamp() ? store.refreshNumber : 0); }
storeData onMarketRefresh::read(const replyView& reply) const {
    // Priced by the store from before the refresh, not by the one in this answer.
    pay({.nMoney = getMarketRefreshCost(store)});
    return praseStoreData(reply.text("StoreData"));
}

std::int64_t onBuyGold::read(const replyView& reply) const {
    auto& player = data_manager->PlayerAttrData;
    // Looked up before setBuyCoinData changes the count: after 2 purchases this must be row 3, not
    // row 4.
    const auto* pRow = data_manager->ItemData.getVipBuyData(player.getBuyCoinNumber() + 1);
    player.setBuyCoinData(praseBuyCoinData(reply.text("BuyCoinData")));
    // Without a row the counter is still updated, but no gold is booked and nothing is paid.
    if (!pRow) return 0;
    player.goldChange(pRow->coinNumber);
    pay({.nMoney = pRow->needMoney});
    return pRow->coinNumber;
}

std::optional<std::int64_t> getFreeTearTime() {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    if (!pPlayer || pPlayer->lotteryData.empty() || pPlayer->lotteryData[0] == untoldLottery) return {};
    return pPlayer->lotteryData[0].receiveTamp + nFreeTearWait;
}

int getStarTearsBought() {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    return pPlayer && pPlayer->lotteryData.size() > 1 && pPlayer->lotteryData[1].receiveTamp == getTodayTimestamp() ? pPlayer->lotteryData[1].buyCount : 0;
}

void onGetFreeLottery::read(const replyView&) const {
    changeLottery(0, [](lotteryEntry& last) { last.receiveTamp = now(); });
    addStarTear();
}

void onBuyLottery::read(const replyView&) const {
    // Counted before changeLottery overwrites the entry. 2 bought today make this the third; an
    // entry of another day makes it the first. The same number then selects the price.
    const int nBought = getStarTearsBought() + 1;
    changeLottery(1, [&](lotteryEntry& bought) { bought = {getTodayTimestamp(), nBought}; });
    addStarTear();
    if (const auto* pRow = data_manager->ItemData.getVipBuyData(nBought)) pay({.nMoney = pRow->buyCouponCost});
}

rewardResult onExchangeTribute::read(const replyView& reply) const {
    rewardResult won{.equip = parseBagPackEquip(reply).value_or(std::vector<dropEquip>()), .prop = parseBagProp(reply).value_or(std::vector<propEntry>())};
    data_manager->PropData.removeData(nStarTearId, nTributeTears);
    // parseBagProp may have sent this already, but before the tears were removed.
    sendEvent(UpdatePropItemInfo{});
    return won;
}
