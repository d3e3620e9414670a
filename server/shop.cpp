// The mall, gold for diamonds, and star tears.
#include "logic/data/item/feicui_gp.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/shop/mall_rules.h"
#include "logic/data/shop/vip.h"
#include "server/gains.h"

#include <algorithm>

namespace {

// Offers are drawn by place: while fewer than nEquipOffers are in the list the next one is
// equipment, so the first two are pieces to wear and the other four are goods.
constexpr int nOffers = 6, nEquipOffers = 2;
constexpr std::int64_t nFullLuck = 100;

// ---- The mall

marketOffer newMallOffer(gameWorld& world, const playerRecord& player, bool bEquip) {
    // Each pair is a discount and its weight. The weights sum to 100, so they read as percentages:
    // 10 comes in 60 of 100 draws, 1 in a single one.
    constexpr std::pair<int, int> tDiscounts[] = {{10, 60}, {8, 25}, {5, 10}, {3, 4}, {1, 1}};
    marketOffer offer{.itemNumber = 1, .discount = drawWeighted(world, tDiscounts, [](const auto& one) { return one.second; }).first};
    if (bEquip) {
        // One draw decides the quality: below 0.1 orange, from there to 0.4 violet, otherwise
        // blue, so 10, 30 and 60 percent. It must be drawn once and kept, as a second draw in the
        // chain would shift the odds.
        const double f = world.draw();
        const auto* pRow = chooseEquip(world, player.info.raceId, player.info.userLevel, f < 0.1 ? ORANGE : f < 0.4 ? VIOLET : BLUE);
        offer.itemType = EQUIP_TYPE, offer.itemId = pRow->equipId, offer.priceType = pRow->quality >= VIOLET ? 2 : 1;
        // Diamond prices grow with quality and level: a row one step above BLUE at level 30 costs
        // 1 * (40 + 120) = 160. A BLUE row would come to 0 here, which is why it is sold for gold
        // at 25 times its selling price.
        offer.priceNumber = offer.priceType == 2 ? (pRow->quality - BLUE) * (40 + 4 * pRow->level) : pRow->sellPrice * 25;
        return offer;
    }
    // Goods above the player's level get weight 0 instead of being filtered out, so the table
    // itself is drawn from and its row can be referred to without a copy.
    const auto& goods = drawWeighted(world, world.tables.mall.all(), [&](const auto& one) { return one.second.nLevel <= player.info.userLevel ? one.second.nWeight : 0; }).second;
    offer.itemType = GOODS_TYPE, offer.itemId = goods.nGoodsId, offer.itemNumber = goods.nNumber, offer.priceType = goods.nPriceType, offer.priceNumber = goods.nPrice;
    return offer;
}

// Never the same thing twice: a purchase names its offer by what it says.
void renewMall(gameWorld& world, playerRecord& player) {
    // A candidate whose itemId is already listed is dropped and drawn again, and the list stays as
    // long as it was, so the retry is of the same kind. The loop ends only at six different ids,
    // so the tables must hold at least four different goods open to the player's level.
    auto& offers = player.store.marketData;
    offers.clear();
    while (offers.size() < nOffers)
        if (const auto offer = newMallOffer(world, player, offers.size() < nEquipOffers); std::ranges::count(offers, offer.itemId, &marketOffer::itemId) == 0) offers.push_back(offer);
}

json storeJson(const playerRecord& player) { return {{"StoreData", joinStoreData(player.store)}}; }

json getStore(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& store = player.store;
    // The time stored is the shifted one that was compared, so the next renewal is reckoned on the
    // same clock. The same answer goes out whether or not the offers were renewed.
    if (const auto nNow = world.now() + nClockAhead; getMallRenewal(store.autoRefreshTime) <= nNow) {
        renewMall(world, player);
        store.autoRefreshTime = nNow;
    }
    // The amount belongs to one day: the first look at the store on a new day sets it back to 0.
    if (store.consumeDay != world.today()) store.consumeDay = world.today(), store.consumeMoney = 0;
    store.maxLevel = player.info.userLevel;
    return storeJson(player);
}

// The offers must be copies, not references into marketData, because each one is erased from there
// while the loop is still running.
json buy(gameWorld& world, playerRecord& player, const std::vector<marketOffer>& offers) {
    gains won(world, player);
    for (const auto& offer : offers) {
        // Price type 1 takes gold, everything else diamonds. Only diamonds raise consumeMoney, by
        // a tenth of the price rounded down and up to 100: a price of 160 adds 16, and 95 on top
        // of that stops at 100.
        if (offer.priceType == 1) player.payGold(offer.price());
        else player.payMoney(offer.price()), player.store.consumeMoney = std::min(player.store.consumeMoney + offer.price() / 10, nFullLuck);
        if (offer.itemType == EQUIP_TYPE && player.isBagFull()) throw refusal{CODE_BAG_FULL};
        won.add({offer.itemType, offer.itemId, offer.itemNumber});
        // Removal is by equality, which takes out one entry because renewMall lets no itemId in
        // twice.
        std::erase(player.store.marketData, offer);
    }
    auto reply = storeJson(player);
    if (!won.equips.empty()) reply["BagEquipment"] = equipsJson(world.tables, won.equips);
    if (!won.goods.empty()) reply["Prop"] = propsJson(world.tables, won.goods);
    return reply;
}

json marketBuy(gameWorld& world, playerRecord& player, const serverCall& call) {
    // The client sends back the whole text of an offer, and the same joinOffer builds the text to
    // compare. An offer that has been sold or replaced in the meantime matches nothing and is
    // refused.
    const auto it = std::ranges::find(player.store.marketData, call.text("Item"), joinOffer);
    if (it == player.store.marketData.end()) throw refusal{CODE_GONE};
    return buy(world, player, {*it});
}
json marketBuyAll(gameWorld& world, playerRecord& player, const serverCall&) {
    if (player.store.marketData.empty()) throw refusal{CODE_GONE};
    return buy(world, player, std::vector(player.store.marketData));
}

json marketRefresh(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& store = player.store;
    if (store.refreshTime != world.today()) store.refreshTime = world.today(), store.refreshNumber = 0;
    // The price goes by the refreshes already made today, so it is asked before the count goes up:
    // the first of a day costs getMallRefreshPrice(0).
    player.payMoney(getMallRefreshPrice(store.refreshNumber));
    ++store.refreshNumber;
    renewMall(world, player);
    return storeJson(player);
}

json marketBuyCoin(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& made = player.info.buyCoinData;
    if (made.dayTime != world.today()) made = {world.today(), 0};
    const auto* pVip = world.tables.vips.get_data(player.info.vipLevel);
    // Rows are counted from 1 and the purchases made from 0: after two today, row 3 has the price
    // and yield of the next. No such row, or a VIP level's limit reached, both mean that today's
    // purchases are used up.
    const auto* pPrice = world.tables.items.getVipBuyData(made.number + 1);
    if (!pVip || !pPrice || made.number >= pVip->buySilverCount) throw refusal{CODE_USED_UP};
    player.payMoney(pPrice->needMoney);
    player.gainGold(pPrice->coinNumber);
    ++made.number;
    return {{"BuyCoinData", joinDayCounter(made)}};
}

// ---- Star tears

json lotteryFree(gameWorld& world, playerRecord& player, const serverCall&) {
    // Entry 0 belongs to the free tear and its receiveTamp is a moment in time; entry 1, for the
    // bought ones, keeps a day stamp in the same field. The two must not be mixed up.
    auto& last = player.info.lotteryData.at(0).receiveTamp;
    if (world.now() + nClockAhead - last < nFreeTearWait) throw refusal{CODE_USED_UP};
    last = world.now();
    player.gainGoods(nStarTearId, 1);
    return json::object();
}

json lotteryMoney(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& made = player.info.lotteryData.at(1);
    // A new day starts the count again, before it picks the price row and is held against the VIP
    // limit.
    if (made.receiveTamp != world.today()) made = {world.today(), 0};
    const auto* pVip = world.tables.vips.get_data(player.info.vipLevel);
    const auto* pPrice = world.tables.items.getVipBuyData(made.buyCount + 1);
    if (!pVip || !pPrice || made.buyCount >= pVip->buyCouponCount) throw refusal{CODE_USED_UP};
    player.payMoney(pPrice->buyCouponCost);
    ++made.buyCount;
    player.gainGoods(nStarTearId, 1);
    return json::object();
}

json marketDraw(gameWorld& world, playerRecord& player, const serverCall&) {
    const auto* pRow = world.tables.tributes.getData(player.info.userLevel);
    if (!pRow || pRow->dropEquip.empty()) throw refusal{};
    // Both refusals come before the tears are paid, since any draw may turn out to be equipment
    // and need room in the bag.
    if (player.isBagFull()) throw refusal{CODE_BAG_FULL};
    player.payGoods(nStarTearId, nTributeTears);
    gains won(world, player);
    // Equipment weighs 1 and other prizes 4 each: in a row with one piece and four others the
    // piece comes up once in 17 draws.
    won.add(drawWeighted(world, pRow->dropEquip, [](const auto& prize) { return prize.type == EQUIP_TYPE ? 1 : 4; }));
    if (!won.equips.empty()) return {{"BagEquipment", equipsJson(world.tables, won.equips)}};
    return {{"Prop", propsJson(world.tables, won.goods)}};
}

} // namespace

operationTable shopOperations() {
    // Two names lead to getStore, which decides by itself whether a renewal is due.
    static constexpr operation all[] = {{"ZkMain.GetStore", getStore}, {"ZkMain.MarketAutoRefresh", getStore}, {"ZkMain.MarketBuy", marketBuy}, {"ZkMain.MarketBuyAll", marketBuyAll},
                                        {"ZkMain.MarketRefresh", marketRefresh}, {"ZkMain.MarketBuyCoin", marketBuyCoin}, {"ZkMain.LotteryFree", lotteryFree},
                                        {"ZkMain.LotteryMoney", lotteryMoney}, {"ZkMain.MarketDraw", marketDraw}};
    return all;
}
