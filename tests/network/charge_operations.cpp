/*
 * Follows a charge order from its id through the payment to the answer that settles it, and checks
 * the claims for charge gifts. Accepted ids are kept in ChargeOrderManager, which Tick events
 * drive to ask the server about them until they are settled or given up. The timing tests set the
 * clock forward with ticks and then run the network until it is idle, since an answer arrives only
 * while the network ticks.
 */
#include "logic/config.h"
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/events/core.h"
#include "logic/events/ui.h"
#include "logic/game.h"
#include "logic/network/charge.h"
#include "logic/text/text.h"
#include "tests/state/somebody.h"

#include <algorithm>

TEST(ChargeOperations, orderAndPay) {
    somebody player;
    const auto product = *data_manager->ChargeInfoData.getChargeData(3);
    auto& orders = data_manager->ChargeOrderManager;
    // This id is 2^53 + 1, which a double cannot hold, so it must not pass through one. Ids come
    // as a number or as a text, as "b" does below, and are kept as text.
    EXPECT_EQ(*player.call(onGetOrderId{product}, R"({"Code":0,"PaymentId":9007199254740993,"Times":"5"})"), "9007199254740993");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.Paymnet&StallId=3&_View=Json");
    EXPECT_FALSE(player.call(onGetOrderId{product}, R"({"Code":5})"));
    player.call(onGetOrderId{product}, R"({"Code":0,"PaymentId":"b"})");
    // The refused call in between added no order, and the accepted ones stay in the order they
    // came.
    EXPECT_EQ(orders.getOrders(), (std::vector<std::string>{"9007199254740993", "b"}));

    eventLog<UpdateTaskInfo> heard;
    // The reply lists the orders the other way round, so they must be matched by id. Status 1
    // settles b and removes it, while status 0 keeps the other one waiting.
    const auto told = player.call(checkChargeOrderReq{orders.getOrders()},
                                  R"({"Code":0,"Result":[{"PaymentId":"b","Status":1,"Money":30,"StallId":1},{"PaymentId":"9007199254740993","Status":0}],"Vip":1,"Money":900,"Amount":30})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.Chk&PaymentId=9007199254740993,b&_View=Json");
    EXPECT_EQ(told->size(), 2u);
    EXPECT_EQ(heard.take(), "UpdateTaskInfo") << "there is a gift for it now";
    EXPECT_EQ(orders.getOrders(), std::vector<std::string>{"9007199254740993"});
    EXPECT_EQ(player.record().vipLevel, 1);
    // The reply says 900 and he has 1000, so the higher amount stays.
    EXPECT_EQ(player.record().userMoney, 1000) << "totals only rise";
    EXPECT_EQ(player.record().cardData, (std::vector<cardEntry>{{now(), MONTH_CARD_CHARGE}}));
    EXPECT_TRUE(data_manager->ActivityDataManager.getActivityItemState(EAM_MONTH_CARD, 1)->active);
}

TEST(ChargeOperations, platformPays) {
    somebody player;
    g->IS_CHANNEL_ENABLED = true;
    const auto product = *data_manager->ChargeInfoData.getChargeData(2);
    eventLog<ShowConfirmNoticeWindow> heard;
    player.call(onGetOrderId{product}, R"({"Code":0,"PaymentId":"a"})");
    // The order itself is kept even so: both orders are in the list at the end.
    EXPECT_EQ(heard.take(), "ShowConfirmNoticeWindow") << "he has not come through the platform";
    gGame->bChannelLogin = true;
    player.call(onGetOrderId{product}, R"({"Code":0,"PaymentId":"b"})");
    EXPECT_EQ(heard.take(), "");
    EXPECT_EQ(data_manager->ChargeOrderManager.getOrders().size(), 2u);
}

// Nobody could ever credit what the platform takes for an order without an id.
TEST(ChargeOperations, noOrderNoPayment) {
    somebody player;
    g->IS_CHANNEL_ENABLED = gGame->bChannelLogin = true;
    // Drops what the host was asked before, so that a payment found later comes from these calls.
    player.one.host.asked.clear();
    const auto isPaymentOpened = [&] { return std::ranges::any_of(player.one.host.asked, [](const auto& str) { return str.find("startPayment") != str.npos; }); };
    // The default reply is accepted but brings no PaymentId, and that must open no payment.
    player.call(onGetOrderId{*data_manager->ChargeInfoData.getChargeData(2)});
    EXPECT_FALSE(isPaymentOpened());
    player.call(onGetOrderId{*data_manager->ChargeInfoData.getChargeData(2)}, R"({"Code":0,"PaymentId":"a"})");
    EXPECT_TRUE(isPaymentOpened());
}

// What no request can carry is left out, or the question about all orders would never leave.
TEST(ChargeOperations, anOddOrderHoldsUpNoOther) {
    somebody player;
    g->bWaitForServer = true;
    // A comma separates the ids in the request, and & and = separate its fields, so ids with these
    // or with a line break are refused when they are added. Only B is left to ask about.
    for (const char* strOrderId : {"x&_GJS=1", "a=b", "a,b", "a\r\nb", "B"}) sendEvent(AddNewChargeOrder{strOrderId});
    EXPECT_EQ(data_manager->ChargeOrderManager.getOrders(), std::vector<std::string>{"B"});
    player.server.takeRequests();
    // One second more than the 10 s before the first question.
    player.one.pass(11);
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.Chk&PaymentId=B&_View=Json");
}

// After 10 s, and while nothing is answered after 20, 40 ... 320 more; then the oldest order is given up.
TEST(ChargeOperations, poll) {
    somebody player;
    g->bWaitForServer = true;
    player.server.setAnswer([](const std::string&) { return R"({"Code":-1})"; });
    sendEvent(AddNewChargeOrder{"a"});
    sendEvent(AddNewChargeOrder{"b"});
    // An order that is known is not added twice; otherwise a second "a" would still be there after
    // the first is given up.
    sendEvent(AddNewChargeOrder{"a"});
    // Lets the given time pass in one tick, runs the network until all is answered, and counts the
    // requests of this step alone.
    const auto polls = [&](double fSeconds) {
        player.server.takeRequests();
        sendEvent(Tick{seconds(fSeconds)});
        while (!gNetwork->isIdle()) gNetwork->tick();
        return player.server.takeRequests().size();
    };
    // Each wait is tried one second short, then completed. The refusals double it from 10 to 320
    // s, 630 s in all, and the sixth one drops "a", the oldest.
    for (const double fWait : {10, 20, 40, 80, 160, 320}) {
        EXPECT_EQ(polls(fWait - 1), 0u) << fWait;
        EXPECT_EQ(polls(1), 1u) << fWait;
    }
    EXPECT_EQ(data_manager->ChargeOrderManager.getOrders(), std::vector<std::string>{"b"});
    player.server.setAnswer([](const std::string&) { return R"({"Code":0,"Result":[{"PaymentId":"b","Status":2}]})"; });
    // Giving up an order also sets the wait back to 10 s. Status 2 removes an order just as status
    // 1 does.
    EXPECT_EQ(polls(10), 1u);
    EXPECT_TRUE(data_manager->ChargeOrderManager.getOrders().empty());
    // With no order left there is nothing to ask, however long it takes.
    EXPECT_EQ(polls(1000), 0u);
}

// He logs out while he waits for an answer about his orders. That is no failure: his next order is asked about after 10 s.
TEST(ChargeOperations, aLogoutIsNoFailedPoll) {
    somebody player;
    g->bWaitForServer = true;
    const auto answerAll = [] { while (!gNetwork->isIdle()) gNetwork->tick(); };
    sendEvent(AddNewChargeOrder{"a"});
    sendEvent(Tick{10s});
    // The question about "a" has left and its answer is not yet read. The logout must come between
    // the tick and answerAll, or the case is not tested.
    clearGameData();
    answerAll();
    player.server.takeRequests();
    sendEvent(AddNewChargeOrder{"b"});
    sendEvent(Tick{10s});
    answerAll();
    // Had the lost answer counted as a failure, the wait would be 20 s and no request would have
    // left by now.
    EXPECT_EQ(player.server.takeRequests().size(), 1u);
}

TEST(ChargeOperations, claims) {
    somebody player({.vipLevel = 2, .userMoney = 1000});
    const auto& claims = data_manager->PlayerAttrData;
    player.call(onGetChargeRepay{4}, R"({"Code":0,"Coin":5})");
    // A repay is claimed by its number, so 4 is noted, whereas the daily gifts below note the day
    // on which they were taken.
    EXPECT_EQ(claims.getClaims(EAF_CHARGE_REPAY), claimList{4});
    player.call(onGetVipBenefit{});
    player.call(onGetMonthCardAward{});
    for (const auto eFlag : {EAF_VIP_BENEFIT, EAF_MONTH_CARD}) EXPECT_EQ(claims.getClaims(eFlag), claimList{getTodayTimestamp()});
    player.call(onBuyVipGrowth{2});
    EXPECT_EQ(player.record().userMoney, 1000 - data_manager->PartActivityAwardData.getActivityAward(EAM_VIP_GROWTH, 2)->price);
    EXPECT_FALSE(player.call(onBuyVipGrowth{1}, R"({"Code":5})"));
    // The refused purchase of 1 is not noted, and the money was checked before it.
    EXPECT_EQ(claims.getClaims(EAF_VIP_GROWTH), claimList{2});
}
