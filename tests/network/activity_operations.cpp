/*
 * Plays the claims of gifts and activities against a server whose answer each test writes itself.
 * player.call() sends an operation and has its answer applied to the record, after which the tests
 * compare the request text, the player's goods and money, and the noted claims. The later tests
 * send little or nothing: they rate awards from a record and a time alone, or read the activity
 * tables. The order of the calls matters within a test, since each one builds on the record left
 * by the one before.
 */
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/task_info_data.h"
#include "logic/data/activity/zp_data.h"
#include "logic/network/activity.h"
#include "logic/network/gift.h"
#include "logic/text/result_codes.h"
#include "logic/text/text.h"
#include "tests/state/somebody.h"

namespace {

// Only the day of March 2027 and the time vary, so day 1 is a Monday, day 3 a Wednesday and day 5
// a Friday.
std::int64_t timeOf(int nDay, int nHour, int nMinute = 0, int nSecond = 0) { return toInter({2027, 3, nDay, nHour, nMinute, nSecond}); }   // 1 March 2027 is a Monday

// Dereferences the award it looks up, so the mode and id must exist in the tables.
bool isActive(int eMode, int nActivityId, const UserInfo& record, std::int64_t nTime) {
    return rateAward(eMode, *data_manager->PartActivityAwardData.getActivityAward(eMode, nActivityId), record, nTime).active;
}

} // namespace

TEST(GiftOperations, chainsGoOn) {
    somebody player;
    const auto& tasks = data_manager->TaskInfoData;
    // The task that follows the last one done in a chain, or null behind its end. It reads the
    // record anew each time, so it sees what the calls below have changed.
    const auto next = [&](ETaskFlag eFlag) { return tasks.getCurTask(eFlag, player.record().doneTaskData); };
    for (const auto eType : {ETT_UP_LEVEL, ETT_OPEN_SERVER, ETT_SIGN_LOGIN, ETT_FIGHT_BOSS, ETT_RECHARGE}) {
        const auto* pFirst = next(flagOf(eType));
        ASSERT_TRUE(pFirst);
        EXPECT_EQ(pFirst->taskType, eType);
        player.call(onReceiveGift{eType}, R"({"Code":0,"Coin":5})");
        EXPECT_EQ(next(flagOf(eType))->taskId, pFirst->nextTaskId);
        // A refused claim must leave the chain where the accepted one has put it.
        player.call(onReceiveGift{eType}, R"({"Code":5})");
        EXPECT_EQ(next(flagOf(eType))->taskId, pFirst->nextTaskId);
    }
    std::string strAsked;
    for (const auto& strRequest : player.server.takeRequests()) strAsked += strRequest + " ";
    EXPECT_TRUE(strAsked.starts_with("_Service=ZkMain.UpgradeTask&_View=Json _Service=ZkMain.UpgradeTask&_View=Json _Service=ZkMain.OpenTask&_View=Json")) << strAsked;
    // Five accepted claims of 5 coins each on top of 1,000,000; the refused ones pay nothing.
    EXPECT_EQ(player.record().userGold, 1'000'025);

    const auto nToday = getTodayTimestamp();
    // The next sign-in gift exists at once but opens only on the following day.
    EXPECT_FALSE(checkTaskActive(*next(ETF_SIGN_LOGIN), player.record(), nToday));
    EXPECT_TRUE(checkTaskActive(*next(ETF_SIGN_LOGIN), player.record(), nToday + nDaySeconds));
    doneTasks tDone{};
    // The done tasks are indexed by flag minus one. This id ends the recharge chain, so nothing
    // follows it.
    tDone[ETF_RECHARGE - 1].nId = 140008;
    EXPECT_FALSE(tasks.getCurTask(ETF_RECHARGE, tDone)) << "behind the last";
    EXPECT_FALSE(tasks.getCurTask(ETF_ONLINE, tDone));
}

TEST(GiftOperations, onlineThreeTimesADay) {
    somebody player;
    const auto& done = player.record().doneTaskData[ETF_ONLINE - 1];
    for (const int nStage : {1, 5, 15}) {
        player.call(onlineTask{}, R"({"Code":0,"Money":1})");
        EXPECT_EQ(done.nId, nStage);
        EXPECT_EQ(getOnlineStage(done, now()), nStage);
    }
    EXPECT_EQ(getNextOnlineStage(15), 0);
    // The stage counts for the day of its claim only: a day later the same entry reads as 0, and
    // the three stages begin again.
    EXPECT_EQ(getOnlineStage(done, now() + nDaySeconds), 0);
    // An id that is none of 1, 5 and 15 is still turned into a stage: 20 reads as 5.
    EXPECT_EQ(getOnlineStage({20, now()}, now()), 5);
}

TEST(GiftOperations, codesAsTyped) {
    somebody player;
    player.call(onCDkeyChange{"晨曦 2027"}, R"({"Code":0,"Money":50})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.Key&Sn=晨曦 2027&_View=Json");
    EXPECT_TRUE(player.one.host.hasPrinted("ZkMain.Key") && !player.one.host.hasPrinted("2027")) << "a code is nobody else's business";
    EXPECT_EQ(player.record().userMoney, 1050);
    // The "&" would end the code and begin another field of the request, so the call fails before
    // anything is sent.
    EXPECT_FALSE(player.call(onCDkeyChange{"1&Vip=15"}));
    EXPECT_TRUE(player.server.takeRequests().empty());
}

TEST(ActivityOperations, claimsAreNoted) {
    somebody player;
    eventLog<UpdateActivityState> heard;
    const auto& player1 = data_manager->PlayerAttrData;
    player.call(onActivityUp{2}, R"({"Code":0,"Coin":5})");
    EXPECT_EQ(player1.getClaims(EAF_OPEN_SERVER), claimList{2});
    EXPECT_EQ(player.call(onActivityUp{3}, R"({"Code":18002})").nCode, CODE_ACTIVITY_EXPIRED);
    EXPECT_EQ(player1.getClaims(EAF_OPEN_SERVER), claimList{2});

    player.call(onBuyGrowthPlan{});
    // The player starts with 1000, so the plan costs 998.
    EXPECT_EQ(player.record().userMoney, 2);
    player.call(onGetGrowthPlan{1}, R"({"Code":0,"Money":100})");
    // The leading 1 notes that the plan is bought, the second is the award claimed. A list of just
    // {1} therefore means bought, with nothing claimed yet.
    EXPECT_EQ(player1.getClaims(EAF_GROWTH_PLAN), (claimList{1, 1}));
    player.call(onGetFreshmanGift{4});
    EXPECT_EQ(player1.getClaims(EAF_FRESHMAN_GIFT), claimList{4});
    player.call(onGetFestivalGift{3, 3002});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.Festival&Activity=3&StallId=3002&_View=Json");
    EXPECT_EQ(player.record().doneFestivalData, std::vector<int>{3002});

    // The first of the nine numbers is not a reward and is left out, the other eight are returned
    // in order. A number may also come as a string, like "12".
    const auto rewards = player.call(onWeek{CONSUME}, R"({"Code":0,"WeekData":[1,11,"12",13,14,15,16,17,18]})");
    EXPECT_EQ(*rewards, (std::array<int, 8>{11, 12, 13, 14, 15, 16, 17, 18}));
    EXPECT_EQ((*player.call(onWeek{}))[7], 1);
    player.call(onWeekReward{CONSUME});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.WeekReward&nType=2&_View=Json");
    player.call(onWeekReward{CONSUME, true});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.WeekReward&nType=2&Full=1&_View=Json");
    // The week stands first, so a claim can be told from one of an earlier week; the 8 behind it
    // is what the full reward notes.
    EXPECT_EQ(player1.getClaims(EAF_EVERYDAY_CONSUME), (claimList{getCurWeek(), 8}));
}

TEST(ActivityOperations, turntable) {
    somebody player({.userMoney = 5000});
    const auto drawn = player.call(onTurntable{}, R"({"Code":0,"Prop":[{"GoodsId":5001,"Number":10}],"StallList":["7"]})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.Turntable&_View=Json");
    EXPECT_EQ(drawn->stallList, std::vector<int>{7});
    EXPECT_EQ(player.held(5001), 10);
    EXPECT_EQ(player.record().userMoney, 5000) << "one a day is free";
    player.call(onTurntable{});
    // The second draw of the day costs 300. The ten below cost 2800, from 4700 to 1900, which is
    // 200 less than ten single ones.
    EXPECT_EQ(player.record().userMoney, 4700);
    player.call(onTurntable{10});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.Turntable&Ten=10&_View=Json");
    EXPECT_EQ(player.record().userMoney, 1900);
    player.one.host.clock.pass(nDaySeconds);
    player.call(onTurntable{});
    EXPECT_EQ(player.record().userMoney, 1900);

    const auto ranks = player.call(onTurntableRank{}, R"({"Code":0,"Self":{"Rank":3}})");
    // A list that the answer lacks stays unset, which differs from an empty one. Missing fields of
    // a player become 0 or an empty name.
    EXPECT_FALSE(ranks->rankList);
    EXPECT_EQ(std::tuple(ranks->self.Rank, ranks->self.Number, ranks->self.UserName), std::tuple(3, 0, ""));

    // The cases stand on both sides of each limit: the turntable closes on Monday at 12:00 sharp
    // and opens again on Friday at 12:00 sharp.
    const struct {
        std::int64_t nTime;
        bool bOpen;
    } tCases[] = {{timeOf(1, 11, 59, 59), true}, {timeOf(1, 12), false}, {timeOf(3, 0), false}, {timeOf(5, 11, 59, 59), false}, {timeOf(5, 12), true}, {timeOf(7, 23), true}};
    for (const auto& [nTime, bOpen] : tCases) EXPECT_EQ(isTurntableOpen(nTime), bOpen) << toDatetimeInter2String(nTime);
}

// What can be claimed follows from the record alone.
TEST(Activities, rate) {
    somebody player;
    const auto nNow = timeOf(3, 10);                                     // a Wednesday
    // The server has been open for one second less than the limit. One second later the limit is
    // reached exactly, and that already counts as over.
    UserInfo record{.userLevel = 20, .vipLevel = 3, .openServerTime = nNow - nLevelRaceSeconds + 1};
    EXPECT_TRUE(isActive(EAM_OPEN_SERVER, 3, record, nNow));
    EXPECT_FALSE(isActive(EAM_OPEN_SERVER, 3, record, nNow + 1)) << "seven days are over";
    EXPECT_FALSE(isActive(EAM_OPEN_SERVER, 4, record, nNow)) << "his level is too low";

    EXPECT_FALSE(isActive(EAM_GROWTH_PLAN, 1, record, nNow));
    // Bought, and award 2 claimed. Award 1 is still open although the list contains a 1, because
    // the first entry is the purchase.
    record.doneActivityData[EAF_GROWTH_PLAN] = {1, 2};
    EXPECT_TRUE(isActive(EAM_GROWTH_PLAN, 1, record, nNow));
    EXPECT_FALSE(isActive(EAM_GROWTH_PLAN, 2, record, nNow));

    // The benefit belongs to exactly one VIP level: with level 3, neither 2 nor 4 can be claimed.
    for (const int nVip : {2, 3, 4}) EXPECT_EQ(isActive(EAM_VIP_BENEFIT, nVip, record, nNow), nVip == 3);
    // Here the claim is noted as a day and not as an award id, which is why it lapses by itself
    // the next day.
    record.doneActivityData[EAF_VIP_BENEFIT] = {dayStampOf(nNow)};
    EXPECT_FALSE(isActive(EAM_VIP_BENEFIT, 3, record, nNow));
    EXPECT_TRUE(isActive(EAM_VIP_BENEFIT, 3, record, nNow + nDaySeconds)) << "tomorrow there is another";

    // The first month card has run out and the second has one second left. The newer card is of
    // another kind and must not prolong it, so the award ends at nNow + 1.
    record.cardData = {{nNow - 2 * nCardSeconds, MONTH_CARD_CHARGE}, {nNow - nCardSeconds + 1, MONTH_CARD_CHARGE}, {nNow, EXTREME_CARD_CHARGE}};
    EXPECT_TRUE(isActive(EAM_MONTH_CARD, 1, record, nNow)) << "the last card counts";
    EXPECT_FALSE(isActive(EAM_MONTH_CARD, 1, record, nNow + 1));

    record.dayPayment = 6;
    EXPECT_TRUE(isActive(EAM_EVERYDAY_CHARGE, 3, record, nNow));
    record.doneActivityData[EAF_EVERYDAY_CHARGE] = {3};
    EXPECT_FALSE(isActive(EAM_EVERYDAY_CHARGE, 1, record, nNow)) << "one a day";
    // With the first seven all claimed, award 8 opens for the same payment.
    record.doneActivityData[EAF_EVERYDAY_CHARGE] = {1, 2, 3, 4, 5, 6, 7};
    EXPECT_TRUE(isActive(EAM_EVERYDAY_CHARGE, 8, record, nNow));
}

TEST(Activities, openOnes) {
    somebody player;
    auto& activities = data_manager->ActivityDataManager;
    const auto modes = [&] {
        std::vector<int> tModes;
        for (const auto& open : activities.getActiveActivity())
            if (open.mode != EAM_FESTIVAL_SURPRISE) tModes.push_back(open.mode);
        return tModes;
    };
    EXPECT_EQ(modes(), std::vector<int>{EAM_EXTREME_CARD});
    player.call(onGetActiveActivity{}, R"({"Code":0,"Activity":["8",1,5]})");
    // The three numbers of the answer open three modes beside the extreme card, which is open
    // without being named.
    EXPECT_EQ(modes(), (std::vector<int>{EAM_OPEN_SERVER, EAM_EXTREME_CARD, EAM_VIP_BENEFIT, EAM_VIP_GROWTH}));
    player.call(onGetActiveActivity{}, "nothing");
    EXPECT_EQ(modes().size(), 4u) << "no answer changes nothing";
    player.call(onGetActiveActivity{}, R"({"Code":5})");
    // A readable refusal empties the server's list, while the unreadable answer above left it
    // alone.
    EXPECT_EQ(modes(), std::vector<int>{EAM_EXTREME_CARD});

    const auto& tables = data_manager->PartActivityAwardData;
    const auto* pFestival = tables.checkActiveFestival(toInter({2027, 2, 3}));
    ASSERT_TRUE(pFestival);
    EXPECT_EQ(tables.checkActiveFestival(pFestival->endTime - 1), pFestival);
    // The end is exclusive: the festival still runs one second before endTime and no longer at it.
    EXPECT_FALSE(tables.checkActiveFestival(pFestival->endTime));
    // A festival award's id is its festival times 1000 plus its number: 3002 is award 2 of
    // festival 3.
    EXPECT_EQ(tables.getFestivalAward(pFestival->activityType, 2)->getFestivalId(), pFestival->activityType * 1000 + 2);
}
