/*
 * Loses the server's answers on purpose and checks what the player is asked and what he may still
 * do. A fault is set before its request goes out; the server does the work, but the game hears
 * nothing. For a request that changes something the window ui_teshutishi opens, where Button_1
 * leads to a new login and Button_2 goes on without one. A lost read gives only a notice.
 */
#include "logic/data/player/prop_data.h"
#include "logic/events/ui.h"
#include "logic/network/activity.h"
#include "logic/network/arena.h"
#include "logic/network/battle.h"
#include "logic/network/equip.h"
#include "logic/network/gift.h"
#include "logic/network/guild.h"
#include "logic/network/partner.h"
#include "logic/network/shop.h"
#include "logic/network/trials.h"
#include "tests/kit/strong_player.h"

namespace {

// Puts into one text what the requests below can change, so that two states can be compared at
// once. Gold is not in it: a request that changes nothing but gold would look as if it had done
// nothing.
std::string held() {
    const auto& info = *data_manager->PlayerAttrData.getMainPlayerData();
    auto str = text("diamonds ", info.userMoney, " guild ", info.gangId);
    for (const auto& stack : data_manager->PropData.getData()) str += text(" ", stack.GoodsId, "x", stack.Number);
    for (const auto* pPiece : data_manager->EquipData.getDataArray(EEAT_BODY)) str += text(" wears ", static_cast<std::int64_t>(pPiece->EquipmentId), "+", pPiece->StrengthLevel);
    return str;
}

// The fault must be set before the request is sent. It is used up after nTimes answers, so the
// login that follows gets through.
void loseAnswers(player& one, std::string_view strOperation, int nTimes = 1) { one.server.addFault({.eKind = serverFault::lost, .strOperation = std::string(strOperation), .nTimes = nTimes}); }

// Needs the question on the screen, since the first tap goes to its Button_1. The way ends in the
// main city.
void loginAsAsked(player& one) {
    one.tap("ui_teshutishi/Button_1");
    one.pass(0.1);
    one.tap("ui_denglu/Button_2");
    one.pass(1);
    EXPECT_TRUE(one.sees("ui_zhucheng"));
}

} // namespace

// Only a new login can tell what the server has done. He is asked for it once, and the fights go on behind the question.
TEST(LostAnswers, leadToANewLogin) {
    // The stock pays for all the requests below, which one player makes in turn.
    strongPlayer he([](gameWorld& world, playerRecord& his) { his.info.userMoney = 9000, his.info.userGold = 1'000'000, world.grant("30000_5601_500|30000_5001_900"); });
    const auto loseAnswerTo = [&](auto request) {
        SCOPED_TRACE(std::string(request.service));
        const auto strBefore = held();
        loseAnswers(he.one, request.service);
        he.ask(request);
        // An ASSERT in a lambda leaves only the lambda, so the requests after it are still tried.
        ASSERT_TRUE(he.one.sees("ui_teshutishi")) << "he isn't asked";
        EXPECT_EQ(he.one.text("ui_teshutishi/text_content"), "连接超时，重新登陆？");
        EXPECT_FALSE(he.one.sees("ui_tips_small")) << "one of the two is enough";
        EXPECT_FALSE(gGame->bNetTimeout);
        loginAsAsked(he.one);
        // The difference can only be seen after the login, which brings the state that the server
        // already had.
        EXPECT_NE(held(), strBefore) << "it was done";
    };
    // Looked up anew for each request, because the one before may have changed what is worn.
    // Something must be worn, or front has nothing to return.
    const auto worn = [] { return data_manager->EquipData.getDataArray(EEAT_BODY).front()->EquipmentId; };
    loseAnswerTo(onEquipStrengthen{worn()});
    loseAnswerTo(onUnloadEquip{worn()});
    loseAnswerTo(onBuyGold{});
    loseAnswerTo(onJoinGang{4});
    loseAnswerTo(onBuyGrowthPlan{});
    loseAnswerTo(onBuyRankCompeteNumber{});
    loseAnswerTo(onTrainingPromote{});
    loseAnswerTo(getPartnerUpgrade{1, 3});
    loseAnswerTo(onHangUpFast{});
    loseAnswerTo(onReceiveGift{ETT_UP_LEVEL});
    loseAnswerTo(onBuyLottery{});
}

// Cancel goes on, and answers for all that was asked until then.
TEST(LostAnswers, askOnceForAllThatWasUnderWay) {
    strongPlayer he;
    loseAnswers(he.one, onBuyGold::service);
    // The first of the two faults meets the request sent below, the second the one asked after the
    // cancel.
    loseAnswers(he.one, onBuyLottery::service, 2);
    gNetwork->send(onBuyGold{});
    gNetwork->send(onBuyLottery{});
    while (!he.one.sees("ui_teshutishi")) he.one.pass(0.01);
    he.one.tap("ui_teshutishi/Button_2");
    he.one.waitForAnswers();
    // Two answers were lost but one cancel was enough: the other one brings a notice instead of a
    // second question.
    EXPECT_FALSE(he.one.sees("ui_teshutishi"));
    EXPECT_EQ(he.notice(), "网络延迟！nMsgCode:-1");
    he.ask(onBuyLottery{});
    EXPECT_TRUE(he.one.sees("ui_teshutishi")) << "this one was asked later";
}

// He may go on, but what he sees may be out of date: until the next login he pays nothing for it. The fights go on.
TEST(LostAnswers, letNothingElseBePaid) {
    // He has plenty of money, so a purchase that isn't sent was not stopped by its price.
    strongPlayer he([](gameWorld&, playerRecord& his) { his.info.userMoney = 9000, his.info.userGold = 50'000'000; });
    he.open("bt_shangcheng");
    loseAnswers(he.one, onMarketRefresh::service);
    he.tap("ui_shop/page_goods/bt_refresh");
    he.tap("ui_ty_tishikuang/kszd/bt_confirm");
    he.tap("ui_teshutishi/Button_2");
    // Empties the record, so that the next look sees only what bt_buy_all causes.
    he.takeAsked("");
    he.tap("ui_shop/page_goods/bt_buy_all");
    EXPECT_EQ(he.takeAsked("Market"), "") << "these are other offers than he sees";
    // The blocked purchase has opened the question again, and it is cancelled a second time.
    he.tap("ui_teshutishi/Button_2");
    he.one.pass(60);
    EXPECT_NE(he.takeAsked("ZkMain.HangUp"), "");
    // This tap is there to bring the question back, which loginAsAsked needs.
    he.tap("ui_shop/page_goods/bt_buy_all");
    loginAsAsked(he.one);
    he.open("bt_shangcheng");
    he.tap("ui_shop/page_goods/bt_buy_all");
    EXPECT_EQ(he.takeAsked("MarketBuy"), "MarketBuyAll ");
}

// What only reads is asked again by itself.
TEST(LostAnswers, ofWhatChangesNothingAreJustNoticed) {
    strongPlayer he;
    // The same single fault as for a purchase, but here it must not lead to the question.
    loseAnswers(he.one, onGetStore::service);
    he.ask(onGetStore{});
    EXPECT_FALSE(he.one.sees("ui_teshutishi"));
    EXPECT_EQ(he.notice(), "网络延迟！nMsgCode:-1");
}

// The hero was made, and the newcomer never heard of it.
TEST(LostAnswers, ofACreationLeadToTheHero) {
    auto settings = quietSettings();
    settings.bWaitForServer = true;
    player one(settings);
    one.tap("ui_denglu/Button_2");
    one.pass(1);
    // Set only now, after the first login, so that just the creation is hit.
    loseAnswers(one, onCreate::service);
    one.tap("ui_xuanren/bt_create");
    one.waitForAnswers();
    ASSERT_TRUE(one.sees("ui_teshutishi"));
    // The login ends in the main city and not at the choice of a hero, which shows that the server
    // has him.
    loginAsAsked(one);
}
