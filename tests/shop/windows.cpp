// Where the player spends diamonds and buys them: the top-up window, the mall and the dream land.
#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/data/shop/mall_rules.h"
#include "logic/events/player.h"
#include "logic/network/shop.h"
#include "logic/text/text.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/night_owl.h"
#include "tests/kit/source_folder.h"

namespace {

// Looks the record up anew at each call and doesn't check the pointer, so there must be a main
// player before it is used.
const UserInfo& hisRecord() { return *data_manager->PlayerAttrData.getMainPlayerData(); }

// Stands in the city with some wealth.
constexpr auto wealthy = [](playerRecord& his) { his.info.userLevel = 30, his.info.userGold = 500'000, his.info.userMoney = 3000; };

// Hands the change of the record on to cityPlayer. The methods build widget paths from a node
// number: product(2, "bt_buy") reads ui_chongzhi/ProjectNode_2/bt_buy.
struct customer : cityPlayer {
    explicit customer(auto change) : cityPlayer(change) {}
    std::string product(int n, std::string_view strWidget) const { return one.text(text("ui_chongzhi/ProjectNode_", n, "/", strWidget)); }
    bool seesProduct(int n, std::string_view strWidget) const { return one.sees(text("ui_chongzhi/ProjectNode_", n, "/", strWidget)); }
    std::string offer(int n, std::string_view strWidget) const { return one.text(text("ui_shop/page_goods/offer_", n, "/", strWidget)); }
    // Offers are counted by the visibility of their six nodes, not by their texts, since the text
    // of a hidden node can still be read.
    int countOffers() const {
        int nShown = 0;
        for (int n = 1; n <= 6; ++n) nShown += one.sees(text("ui_shop/page_goods/offer_", n));
        return nShown;
    }
    // What names its price first.
    void buy(std::string_view strButton) {
        // The first tap only opens the question with the price; the purchase starts with the
        // confirmation. When the player can't pay, the window that follows may be another one.
        tap(strButton);
        tap("ui_ty_tishikuang/kszd/bt_confirm");
    }
    // The clock moves, and the windows notice.
    void waitUntil(std::int64_t nTime) {
        // The clock takes a span, not a moment, so the present time is subtracted. The moment
        // asked for must lie ahead.
        one.host.clock.pass(static_cast<double>(nTime) - one.host.clock.now());
        one.waitForAnswers();
    }
};

} // namespace

TEST(TopUp, bringsDiamondsAndAVipLevel) {
    customer he(wealthy);
    he.tap("ui_zhucheng/ui_bt_chongzhi");
    EXPECT_EQ(he.product(1, "text_detail"), "30天内每天领取100钻石");
    EXPECT_FALSE(he.seesProduct(1, "text_gain") || he.seesProduct(1, "image_first"));
    EXPECT_EQ(he.product(2, "text_gain") + he.product(2, "text_bonus") + he.product(2, "bt_buy"), "立即获得60钻(额外再获得120钻)￥6");
    EXPECT_EQ(he.one.text("ui_chongzhi/text_tip"), "再充值6元，可以提升为VIP1");

    he.takeAsked("");
    // Both taps fall before the answer, yet only one order may go out. What was asked before has
    // been taken away above, so the comparison below sees the requests of these taps alone.
    for (int i = 0; i < 2; ++i) he.one.tap("ui_chongzhi/ProjectNode_2/bt_buy");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Paymnet"), "Paymnet&StallId=2 ");
    // The order alone changes nothing. The diamonds come once the payment has arrived, some
    // seconds later: 3000 + 60 + 120 of the first bonus = 3180.
    EXPECT_EQ(hisRecord().userMoney, 3000);
    he.one.pass(11);
    EXPECT_EQ(hisRecord().userMoney, 3180);
    EXPECT_TRUE(data_manager->ChargeOrderManager.getOrders().empty());
    EXPECT_FALSE(he.seesProduct(2, "text_bonus") || he.seesProduct(2, "image_first"));
    // The 6 yuan just paid reach VIP1, as the tip promised, and count towards the 30 of VIP2, so
    // 24 are missing.
    EXPECT_EQ(he.one.text("ui_chongzhi/text_progress"), "6/30");
    EXPECT_EQ(he.one.text("ui_chongzhi/text_tip"), "再充值24元，可以提升为VIP2");
}

// Fights change the player's record all the time. Nothing moves by that under the finger.
TEST(TopUp, keepsItsPlace) {
    customer he([](playerRecord& his) { his.info.vipLevel = 3, his.info.chargeMoney = 100; });
    he.tap("ui_zhucheng/ui_bt_chongzhi");
    EXPECT_EQ(he.one.text("ui_chongzhi/text_progress"), "100/198");
    he.one.drag("ui_chongzhi/ScrollView_1", 0, -400);
    he.one.pass(1);
    EXPECT_EQ(he.product(6, "bt_buy"), "￥98") << "the supreme card, and nothing behind it";
    // A change of the money refreshes the window. Node 6 must show the same price as before, or
    // the list has jumped back from where it was dragged.
    gHostCalls->enter([] { changeMoney(1); });
    EXPECT_EQ(he.product(6, "bt_buy"), "￥98");

    he.tap("ui_chongzhi/bt_privilege");
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP3级特权");
    // Five taps from VIP3 would lead below zero; the page has to stop at VIP0.
    for (int i = 0; i < 5; ++i) he.tap("ui_chongzhi/privilege/bt_last");
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP0级特权");
    // The change of the record must not turn the page back to his own level. If it did, the next
    // tap would show VIP4 instead of VIP1.
    gHostCalls->enter([] { changeMoney(1); });
    he.tap("ui_chongzhi/privilege/bt_next");
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP1级特权");
    // With true, the window opens on the privileges and starts from his own level again, whatever
    // page was left open.
    gHostCalls->enter([] { sendEvent(OpenChargeWindow{true}); });
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP3级特权");
    he.tap("ui_chongzhi/bt_close");
    // Opened without the flag, it shows the products from their beginning. Neither the old scroll
    // position nor the privilege page survives the closing.
    gHostCalls->enter([] { sendEvent(OpenChargeWindow{}); });
    EXPECT_EQ(he.product(1, "bt_buy"), "￥30");
    EXPECT_FALSE(he.one.sees("ui_chongzhi/privilege"));
}

// The privileges are those of the level that the top-up has brought.
TEST(TopUp, opensThePrivilegesOfTheNewLevel) {
    // He begins below VIP1, and the purchase of 6 yuan is what lifts him. A page chosen from the
    // level before the payment would show the wrong title.
    customer he(wealthy);
    he.tap("ui_zhucheng/ui_bt_chongzhi");
    he.tap("ui_chongzhi/ProjectNode_2/bt_buy");
    he.one.pass(11);
    he.tap("ui_chongzhi/bt_privilege");
    EXPECT_EQ(he.one.text("ui_chongzhi/privilege/text_title"), "VIP1级特权");
}

TEST(TopUp, hasMoreForGoodCustomers) {
    // At the highest level there is no next threshold, so the progress reads MAX and the tip names
    // no sum.
    customer he([](playerRecord& his) { his.info.vipLevel = VIP_MAX_LEVEL, his.info.chargeMoney = 40'000; });
    he.tap("ui_zhucheng/ui_bt_chongzhi");
    EXPECT_EQ(he.one.text("ui_chongzhi/text_progress") + he.one.text("ui_chongzhi/text_tip"), "MAXVIP已满级");
    he.one.drag("ui_chongzhi/ScrollView_1", 0, -700);
    he.one.pass(1);
    EXPECT_EQ(he.product(6, "text_gain"), "立即获得12980钻");
}

TEST(Mall, sellsItsOffers) {
    customer he(wealthy);
    he.open("bt_shangcheng");
    EXPECT_EQ(he.countOffers(), 6);
    EXPECT_EQ(he.offer(1, "text_level"), "Lv.30");
    // The server is asked directly for its list, which the window's texts are then compared with.
    // The copy also outlives the purchases, so the whole price can be reckoned at the end.
    const auto tOffers = he.ask(onGetStore{})->marketData;
    EXPECT_EQ(he.offer(1, "text_price"), text(tOffers[0].price()));

    he.takeAsked("");
    // Three taps before any answer: twice the first offer, then all of them. Just the first may
    // send a request, because what is left and what it costs is open until the answer comes.
    for (int i = 0; i < 2; ++i) he.one.tap("ui_shop/page_goods/offer_1/bt_buy");
    he.one.tap("ui_shop/page_goods/bt_buy_all");             // nobody knows yet what is left
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Market"), text("MarketBuy&Item=", joinOffer(tOffers[0]), " "));
    EXPECT_EQ(he.countOffers(), 5);
    // A bought offer leaves no gap: the second one moves up to node 1.
    EXPECT_EQ(he.offer(1, "text_price"), text(tOffers[1].price()));
    he.tap("ui_shop/page_goods/bt_buy_all");
    EXPECT_EQ(he.countOffers(), 0);
    // The sum covers all six offers, the one bought singly and the five bought together, split
    // into gold and diamonds.
    const auto price = getPrice(tOffers);
    EXPECT_EQ(hisRecord().userGold, 500'000 - price.nGold);
    EXPECT_EQ(hisRecord().userMoney, 3000 - price.nMoney);

    he.buy("ui_shop/page_goods/bt_refresh");
    EXPECT_EQ(he.countOffers(), 6);
    // The question is opened but not confirmed. So it names the second price, 40, while only the
    // first refresh has been paid: 3000 - 30 = 2970, less the offers.
    he.tap("ui_shop/page_goods/bt_refresh");
    EXPECT_EQ(he.one.text("ui_ty_tishikuang/kszd/Text_3"), "刷新将花费40钻石");
    EXPECT_EQ(hisRecord().userMoney, 2970 - price.nMoney);
}

TEST(Mall, knowsWhoCanPay) {
    customer he([](playerRecord& his) {
        // He has 14 gold and 10 diamonds, each one short of an offer. The offers cost 15 * 10 / 10
        // = 15 gold, 15 * 7 / 10 = 10.5, so 11 diamonds, and 15 * 9 / 10 = 13.5, so 14 gold.
        his.info.userGold = 14, his.info.userMoney = 10;
        his.store = {.marketData = {{GOODS_TYPE, 5001, 2, 1, 15, 10}, {GOODS_TYPE, 5601, 1, 2, 15, 7}, {GOODS_TYPE, 6001, 1, 1, 15, 9}}, .autoRefreshTime = his.info.loginTime + nDaySeconds};
    });
    he.open("bt_shangcheng");
    EXPECT_EQ(he.countOffers(), 3);
    EXPECT_EQ(he.offer(2, "text_price") + " " + he.offer(3, "text_price"), "11 14") << "rounded up";
    he.takeAsked("");
    // Buying everything needs 15 + 14 = 29 gold and 11 diamonds. He lacks both, and the gold is
    // named.
    const std::pair<const char*, const char*> cases[] = {{"offer_1/bt_buy", "金币不足"}, {"offer_2/bt_buy", "钻石不足"}, {"bt_buy_all", "金币不足"}};
    for (const auto& [strButton, strWhy] : cases) {
        he.tap(text("ui_shop/page_goods/", strButton));
        EXPECT_EQ(he.one.takeNotice(), strWhy);
    }
    // The refusals are made on the client: no request for the mall has gone out.
    EXPECT_EQ(he.takeAsked("Market"), "");
    // A price equal to what he has is enough: 14 - 14 = 0.
    he.tap("ui_shop/page_goods/offer_3/bt_buy");
    EXPECT_EQ(hisRecord().userGold, 0);
    he.buy("ui_shop/page_goods/bt_refresh");
    EXPECT_TRUE(he.one.sees("ui_chongzhi")) << "he wants more diamonds";
}

// The offers are new at noon and at midnight, whatever page the player looks at.
TEST(Mall, isRenewedTwiceADay) {
    customer he(wealthy);
    he.open("bt_shangcheng");
    EXPECT_EQ(he.one.text("ui_shop/page_goods/text_renewal"), "6小时0分0秒");
    he.tap("ui_shop/tab_gold");
    // The names are kept while the gold page covers the offers, to show later that the hidden page
    // was renewed as well.
    const auto strFirst = he.offer(3, "text_name") + he.offer(4, "text_name") + he.offer(5, "text_name");
    he.takeAsked("");
    const auto nNoon = getMallRenewal(now());
    // Two seconds before the renewal nothing may be asked, so a request that comes early fails
    // here.
    he.waitUntil(nNoon - 2);
    EXPECT_EQ(he.takeAsked("Market"), "");
    he.waitUntil(nNoon + 3);                                 // the device has slept a little
    EXPECT_EQ(he.takeAsked("Market"), "MarketAutoRefresh ");
    EXPECT_NE(he.offer(3, "text_name") + he.offer(4, "text_name") + he.offer(5, "text_name"), strFirst);
    EXPECT_TRUE(he.one.sees("ui_shop/page_gold") && !he.one.sees("ui_shop/page_goods"));
    // Three seconds past noon the next renewal is at midnight: 12 hours less 3 seconds.
    EXPECT_EQ(he.one.text("ui_shop/page_goods/text_renewal"), "11小时59分57秒");
}

// The server's clock is a second behind.
TEST(Mall, isRenewedAtNoonByAnyClock) {
    customer he(wealthy);
    // A second server, whose clock is one second behind the client's. It borrows the customer's
    // clock by reference and is declared after him, so it goes first.
    gameServer server{{.strPackage = sourceFolder(), .now = [&] { return he.one.host.clock.now() - 1; }}};
    serveAt(server.getPort());
    he.ask(onLogin{.nServerId = 1, .strDeviceId = g_shell->getDeviceID()});
    he.ask(onCreate{"云中鹤", 1});
    const auto offers = [&] {
        std::string strAll;
        for (int n = 1; n <= 6; ++n) strAll += text(he.offer(n, "text_name"), he.offer(n, "text_price"), " ");
        return strAll;
    };
    const auto nNoon = getMallRenewal(now());
    // The mall is opened shortly before noon, so that the renewal happens with the window open. At
    // the client's noon this server still has 11:59:59, and the offers must change all the same.
    he.waitUntil(nNoon - 20);
    he.open("bt_shangcheng");
    const auto strMorning = offers();
    he.waitUntil(nNoon);
    EXPECT_NE(offers(), strMorning);
}

// He presses in the last second of a day. It is asked on the next one, whose first refresh is cheap.
TEST(Mall, takesThePriceOfTheDayOnWhichItIsAsked) {
    customer he(wealthy);
    he.open("bt_shangcheng");
    he.buy("ui_shop/page_goods/bt_refresh");
    he.buy("ui_shop/page_goods/bt_refresh");
    EXPECT_EQ(hisRecord().userMoney, 3000 - 30 - 40);
    waitForLastSecond(he.one);
    he.one.tap("ui_shop/page_goods/bt_refresh");
    he.one.tap("ui_ty_tishikuang/kszd/bt_confirm");
    // This carries the clock over midnight before the answer is awaited. The third refresh then
    // costs 30, like the first of a day, although the question was confirmed on the day before.
    he.one.pass(2.5);
    he.one.waitForAnswers();
    EXPECT_EQ(hisRecord().userMoney, 3000 - 30 - 40 - 30);
    he.change([](playerRecord& his) { his.nSlept = 0; });    // no gains of the night
    EXPECT_EQ(hisRecord().userMoney, 3000 - 30 - 40 - 30);
}

TEST(Mall, opensAgainAfterSilence) {
    customer he(wealthy);
    // The first request for the store is refused, so the window opens with no offers. The tap on
    // buying all then has nothing to buy and fetches the list instead.
    he.one.server.addFault({.eKind = serverFault::refuse, .nCode = CODE_FAILED, .strOperation = "ZkMain.GetStore"});
    he.open("bt_shangcheng");
    EXPECT_EQ(he.countOffers(), 0);
    he.tap("ui_shop/page_goods/bt_buy_all");
    EXPECT_EQ(he.countOffers(), 6);
    // The answer to the purchase can't be read, so its outcome is unknown. The offers stay, and
    // the next attempt to buy brings the message up again.
    he.one.server.addFault({.eKind = serverFault::garbage, .strOperation = "ZkMain.MarketBuy"});
    he.tap("ui_shop/page_goods/offer_1/bt_buy");
    EXPECT_EQ(he.countOffers(), 6);
    he.tap("ui_teshutishi/Button_2");                    // nobody knows whether it was bought
    he.tap("ui_shop/page_goods/offer_1/bt_buy");
    EXPECT_TRUE(he.one.sees("ui_teshutishi")) << "nor what else he would buy";
}

TEST(Mall, sellsGoldAFewTimesADay) {
    customer he(wealthy);
    he.open("bt_shangcheng");
    he.tap("ui_shop/tab_gold");
    std::int64_t nGold = 500'000, nMoney = 3000;
    for (int n = 1; n <= 3; ++n) {
        // Row n of the table holds gain and price of the n-th purchase of the day. The number left
        // runs 3, 2, 1, and after the third the button disappears until midnight.
        const auto& row = *data_manager->ItemData.getVipBuyData(n);
        EXPECT_EQ(he.one.text("ui_shop/page_gold/text_gain") + he.one.text("ui_shop/page_gold/text_cost"), text(row.coinNumber, "购买花费", row.needMoney, "钻石"));
        EXPECT_EQ(he.one.text("ui_shop/page_gold/text_left"), text("剩余购买次数：", 4 - n));
        he.tap("ui_shop/page_gold/bt_buy");
        he.one.tap("ui_ty_tishikuang/kszd/bt_confirm");
        he.one.tap("ui_shop/page_gold/bt_buy");              // which price it will have is not known yet
        EXPECT_FALSE(he.one.sees("ui_ty_tishikuang"));
        he.one.waitForAnswers();
        EXPECT_EQ(hisRecord().userGold, nGold += row.coinNumber);
        EXPECT_EQ(hisRecord().userMoney, nMoney -= row.needMoney);
    }
    EXPECT_FALSE(he.one.sees("ui_shop/page_gold/bt_buy"));
    he.waitUntil(getTodayTimestamp() + nDaySeconds);
    EXPECT_TRUE(he.one.sees("ui_shop/page_gold/bt_buy"));
}

TEST(DreamLand, givesTears) {
    customer he(wealthy);
    he.open("bt_mengjing");
    EXPECT_FALSE(he.one.sees("ui_zhucheng"));
    EXPECT_EQ(he.one.text("ui_feicui/text_cost"), "免费");
    he.takeAsked("");
    for (int i = 0; i < 2; ++i) he.one.tap("ui_feicui/bt_tear");
    he.one.waitForAnswers();
    // Two taps, one free request. After it the price is X10, and the next free tear is 22 hours
    // away.
    EXPECT_EQ(he.takeAsked("Lottery"), "LotteryFree ");
    EXPECT_EQ(he.one.text("ui_feicui/text_countdown"), "免费领取倒计时 22 : 00 : 00");
    EXPECT_EQ(he.one.text("ui_feicui/text_cost"), "X10");
    // Five bought tears cost 5 * 10 = 50 diamonds, 3000 - 50 = 2950, and with the free one he has
    // 6. The sixth purchase is refused at VIP0.
    for (int i = 0; i < 5; ++i) he.tap("ui_feicui/bt_tear");
    EXPECT_EQ(he.one.text("ui_feicui/text_tears") + " " + he.one.text("ui_feicui/text_bought") + " " + he.one.text("ui_feicui/text_money"), "6 5/5 2950");
    he.tap("ui_feicui/bt_tear");
    EXPECT_EQ(he.one.takeNotice(), "你当前Vip:0级,可以兑换5次,已兑换5次,剩余0次,升级Vip可以增加兑换次数哦!");

    // Nothing is drawn at midnight, but what counts is the new day.
    he.waitUntil(getTodayTimestamp() + nDaySeconds + 1);
    // The number bought starts again with the new day: 1/5, not a refusal.
    he.tap("ui_feicui/bt_tear");
    EXPECT_EQ(he.one.text("ui_feicui/text_bought"), "1/5");
    he.waitUntil(now() + nFreeTearWait);
    EXPECT_EQ(he.one.text("ui_feicui/text_cost"), "免费");
    EXPECT_FALSE(he.one.sees("ui_feicui/text_countdown"));
    he.tap("ui_feicui/bt_close");
    EXPECT_TRUE(he.one.sees("ui_zhucheng") && !he.one.sees("ui_feicui"));
}

// A record may know no free tear. Buying one doesn't invent it.
TEST(DreamLand, aBoughtTearBringsNoFreeOne) {
    customer he(wealthy);
    he.open("bt_mengjing");
    // Replaces the lottery data on the client alone and announces the change. An empty list means
    // no free tear and no countdown; an entry of zeros means one that was never taken.
    const auto know = [](std::vector<lotteryEntry> tEntries) {
        gHostCalls->enter([&] {
            data_manager->PlayerAttrData.setLotteryData(std::move(tEntries));
            sendEvent(UpdatePlayerAttrData{});
        });
    };
    know({});
    EXPECT_EQ(he.one.text("ui_feicui/text_cost"), "X10");
    he.tap("ui_feicui/bt_tear");
    EXPECT_EQ(he.one.text("ui_feicui/text_bought") + " " + he.one.text("ui_feicui/text_cost"), "1/5 X10");
    EXPECT_FALSE(he.one.sees("ui_feicui/text_countdown"));
    know({{0, 0}});
    EXPECT_EQ(he.one.text("ui_feicui/text_cost"), "免费") << "he has never taken it";
}

TEST(DreamLand, takesThemForAPrize) {
    // Four tears are enough for one draw at 3, but a bag of size 0 blocks it. Once the server has
    // enlarged the bag, 4 - 3 = 1 is left, too few for another.
    customer he([](playerRecord& his) { his.info.userLevel = 30, his.goods[nStarTearId] = 4, his.info.bagSize = 0; });
    he.open("bt_mengjing");
    he.tap("ui_feicui/bt_draw");
    EXPECT_EQ(he.one.takeNotice(), "背包已满");
    EXPECT_FALSE(he.one.sees("ui_feicui/prize"));
    he.one.server.change([](playerRecord& his) { his.info.bagSize = 50; });
    he.tap("ui_feicui/bt_draw");
    EXPECT_TRUE(he.one.sees("ui_feicui/prize/text_name"));
    EXPECT_EQ(he.one.text("ui_feicui/text_tears"), "1");
    he.tap("ui_feicui/bt_draw");
    EXPECT_EQ(he.one.takeNotice(), "物品不足");

    he.tap("ui_feicui/bt_preview");
    he.tap("ui_feicui_gplist/ProjectNode_2/picture");
    EXPECT_EQ(he.one.takeNotice(), "物品名:五级红玉 \\n物品描述:镶嵌后力量+24 \\n");
    // The comma keeps drag and pause together in the loop, so the list comes to rest before the
    // next drag.
    for (int i = 0; i < 3; ++i) he.one.drag("ui_feicui_gplist/ScrollView_1", -300, 0), he.one.pass(1);
    he.tap("ui_feicui_gplist/ProjectNode_8/picture");
    EXPECT_TRUE(he.one.takeNotice().starts_with("装备名:"));
}
