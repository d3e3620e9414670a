/*
 * Sends shop requests to a canned server and checks the body that went out as well as what the
 * reply did to gold, money, goods and the store. Prices are taken off on the player's side once
 * the reply is a success, while goods and extra coins come from the reply; a refusal changes
 * nothing. Sums carry over from one request to the next within a test, so the order of the calls
 * matters.
 */
#include "logic/data/item/goods_ids.h"
#include "logic/network/shop.h"
#include "logic/text/text.h"
#include "tests/state/somebody.h"

namespace {

// The fourth value tells what is paid, 2 for money and 1 for gold, and the fifth how much. The
// last is the tenths of the price that are charged; heart has none and costs the full 1000.
const marketOffer sword{EQUIP_TYPE, nSwordId, 1, 2, 500, 5}, essence{GOODS_TYPE, 5001, 20, 1, 15, 7}, heart{GOODS_TYPE, 5601, 2, 1, 1000};

} // namespace

TEST(MarketOperations, buy) {
    somebody player;
    const auto store = player.call(onMarketBuy{sword}, R"({"Code":0,"StoreData":"86400:60:12,30000_5001_20_1_15_7,86400:2,99","BagEquipment":[{"GoodsId":60503031,"EquipmentId":8}],"Coin":70})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.MarketBuy&Item=40000_60503031_1_2_500_5&_View=Json");
    EXPECT_EQ(store->marketData, (std::vector<marketOffer>{essence}));
    EXPECT_TRUE(data_manager->EquipData.getDataWithId(equipId{8}));
    // The sword costs 5 tenths of 500, so 1000 - 250 leaves 750. The 70 gold are the Coin of the
    // reply.
    EXPECT_EQ(player.record().userMoney, 750);
    EXPECT_EQ(player.record().userGold, 1'000'070);

    player.call(onMarketBuyAll{{sword, essence, heart}}, R"({"Code":0,"StoreData":"","Prop":[{"GoodsId":5001,"Number":20}],"Money":1})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.MarketBuyAll&_View=Json");
    EXPECT_EQ(player.held(5001), 20);
    // 750 - 250 for the sword + 1 from the reply.
    EXPECT_EQ(player.record().userMoney, 501);
    // Essence costs 7 tenths of 15, which is 10.5 and is charged as 11. With 1000 for the heart,
    // 1'000'070 - 1011 leaves 999'059.
    EXPECT_EQ(player.record().userGold, 999'059);

    EXPECT_FALSE(player.call(onMarketBuy{sword}, R"({"Code":2001})"));
    EXPECT_EQ(player.record().userMoney, 501);
}

TEST(MarketOperations, refresh) {
    somebody player;
    const auto nToday = getTodayTimestamp();
    // The four refreshes were yesterday and no longer count, so the price is back at 30.
    EXPECT_EQ(getMarketRefreshCost({.refreshTime = nToday - nDaySeconds, .refreshNumber = 4}), 30);
    EXPECT_EQ(getMarketRefreshCost({.refreshTime = nToday, .refreshNumber = 2}), 50);
    const auto store = player.call(onMarketRefresh{{.refreshTime = nToday, .refreshNumber = 2}}, text(R"({"Code":0,"StoreData":"1:1:1,,)", nToday, R"(:3"})"));
    EXPECT_EQ(store->refreshNumber, 3);
    EXPECT_TRUE(store->marketData.empty());
    EXPECT_EQ(player.record().userMoney, 950);
    EXPECT_FALSE(player.call(onMarketRefresh{}, R"({"Code":2001})"));
    EXPECT_EQ(player.record().userMoney, 950);
}

TEST(MarketOperations, buyGold) {
    somebody player;
    const auto& buys = data_manager->ItemData;
    const auto strReply = [](int nBought) { return text(R"({"Code":0,"BuyCoinData":")", getTodayTimestamp(), ":", nBought, "\"}"); };
    std::int64_t nGold = 1'000'000, nMoney = 1000;
    for (const int nPurchase : {1, 2}) {
        // The reply tells only how often gold was bought today. What it costs and brings is looked
        // up in the row for that purchase.
        const auto& row = *buys.getVipBuyData(nPurchase);
        EXPECT_EQ(*player.call(onBuyGold{}, strReply(nPurchase)), row.coinNumber);
        EXPECT_EQ(player.record().userGold, nGold += row.coinNumber);
        EXPECT_EQ(player.record().userMoney, nMoney -= row.needMoney);
    }
    EXPECT_EQ(data_manager->PlayerAttrData.getBuyCoinNumber(), 2);
}

TEST(MarketOperations, starTears) {
    somebody player;
    player.call(onGetFreeLottery{});
    EXPECT_EQ(player.record().lotteryData[0].receiveTamp, now());
    for (const int nPurchase : {1, 2}) {
        const auto nMoney = player.record().userMoney;
        player.call(onBuyLottery{});
        EXPECT_EQ(player.record().userMoney, nMoney - data_manager->ItemData.getVipBuyData(nPurchase)->buyCouponCost);
        EXPECT_EQ(getStarTearsBought(), nPurchase);
    }
    // One free and two bought. The day that passes below resets the count of purchases but takes
    // no tears away.
    EXPECT_EQ(player.held(nStarTearId), 3);
    player.one.host.clock.pass(nDaySeconds);
    EXPECT_EQ(getStarTearsBought(), 0);

    const auto won = player.call(onExchangeTribute{}, R"({"Code":0,"Prop":[{"GoodsId":1101,"Number":2}]})");
    EXPECT_TRUE(won->equip.empty());
    EXPECT_EQ(won->prop, (std::vector<propEntry>{{1101, 2}}));
    EXPECT_EQ(player.held(nStarTearId), 0);
    player.call(onGetFreeLottery{}, R"({"Code":-1})");
    EXPECT_EQ(player.held(nStarTearId), 0);
}
