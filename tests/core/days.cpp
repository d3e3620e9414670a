#include "logic/data/activity/task_info_data.h"
#include "logic/data/shop/mall_rules.h"
#include "logic/network/activity.h"
#include "logic/network/arena.h"
#include "logic/network/bag.h"
#include "logic/network/battle.h"
#include "logic/network/charge.h"
#include "logic/network/gift.h"
#include "logic/network/shop.h"
#include "tests/kit/night_owl.h"

#include <cstdlib>

namespace {

class timeZone {
public:
    explicit timeZone(const char* strZone) : strLast(std::getenv("TZ")) { set(strZone); }
    ~timeZone() { set(strLast.c_str()); }

private:
    static void set(const char* strZone) { ::setenv("TZ", strZone, 1), ::tzset(); }
    const std::string strLast;
};

} // namespace

// None of these leaves other counters, claims or prices than a fresh login tells.
TEST(Days, countWhatWasAskedBeforeTheirEnd) {
    nightOwl he;
    he.askOver(nextMidnight(), onHangUpFast{});
    he.askOver(nextMidnight(), onSweep{1001});
    he.askOver(nextMidnight(), onBuyBoss{});
    he.askOver(nextMidnight(), onForgingRefresh{});
    he.askOver(nextMidnight(), onForgingForceRefresh{});
    he.askOver(nextMidnight(), onBuyGold{});
    he.askOver(nextMidnight(), onBuyLottery{});
    he.askOver(nextMidnight(), onBuyRankCompeteNumber{});
    he.askOver(nextMidnight(), onReceiveGift{ETT_SIGN_LOGIN});
    he.askOver(nextMidnight(), onGetVipBenefit{});
    he.askOver(nextMidnight(), onGetMonthCardAward{});
    he.askOver(nextMidnight(), onMarketRefresh{});
    const auto order = he.ask(onGetOrderId{*data_manager->ChargeInfoData.getChargeData(7)});
    ASSERT_TRUE(order);
    he.askOver(nextMidnight(), checkChargeOrderReq{{*order}});
    he.one.server.change([](playerRecord& his) { his.info.dayConsume = 5000; });
    he.loginAgain();
    he.askOver(nextMidnight(), onWeekReward{CONSUME});
    ASSERT_TRUE(he.ask(onJoinGang{2}));
    he.ask(onGetSelfGangData{});
    he.askOver(nextMidnight(), onGangSign{});
    he.askOver(nextMidnight(), onGangDonate{2});
}

// A draw is paid or free as it was when he asked for it.
TEST(Days, bookADrawAsItWasAsked) {
    nightOwl he;
    he.at(toInter({2026, 1, 3, 14}));                    // a Saturday
    he.loginAgain();
    ASSERT_TRUE(he.ask(onTurntable{}));
    he.askOver(data_manager->PlayerAttrData.getClaims(EAF_ROTARY_PLATE).front() + nDaySeconds, onTurntable{});
}

// In the two seconds around midnight nobody knows on which day the server would book it.
TEST(Days, letNothingLeaveAtMidnight) {
    nightOwl he;
    he.at(nextMidnight() - 1);
    he.one.server.takeRequests();
    gNetwork->send(onBuyGold{});
    he.one.pass(1.9);
    EXPECT_TRUE(he.one.server.takeRequests().empty());
    he.one.waitForAnswers();
    EXPECT_EQ(data_manager->PlayerAttrData.getBuyCoinNumber(), 1) << "the new day's first";
}

TEST(Days, beginAtLocalMidnight) {
    const struct { const char *strZone, *strFirst; datetime noon; } tCases[] = {
        {"Europe/Berlin", "2026-7-2 0:0:0", {2026, 7, 2, 12}},
        {"Europe/Berlin", "2026-10-25 0:0:0", {2026, 10, 25, 12}},                                // has 25 hours
        {"<-03>3<-02>,M10.3.0/0,M2.3.0/0", "2026-10-18 1:0:0", {2026, 10, 18, 12}},               // begins at one o'clock
        {"CST5CDT,M3.2.0/0,M11.1.0/1", "2026-11-1 0:0:0", {2026, 11, 1, 12}},                     // its first hour comes twice
        {"EET-2EEST,M3.5.0/0,M10.5.0/0", "2026-10-24 0:0:0", {2026, 10, 24, 12}},                 // its last one does
        {"EET-2EEST,M3.5.0/0,M10.5.0/0", "2026-10-25 0:0:0", {2026, 10, 25, 12}},
        {"Europe/Dublin", "2026-7-9 0:0:0", {2026, 7, 9, 12}},                                    // calls the summer the usual time
        {"Europe/Dublin", "2026-1-9 0:0:0", {2026, 1, 9, 12}},
        {"Africa/Casablanca", "2026-7-9 0:0:0", {2026, 7, 9, 12}},                                // and this one nearly all the year
        {"Africa/Casablanca", "2026-2-20 0:0:0", {2026, 2, 20, 12}},
    };
    for (const auto& [strZone, strFirst, noon] : tCases) {
        const timeZone zone(strZone);
        const auto nBegin = dayStampOf(toInter(noon));
        EXPECT_EQ(toDatetimeInter2String(nBegin), strFirst) << strZone;
        EXPECT_NE(toDatetimeFromInter(nBegin - 1).nDay, noon.nDay) << strZone;
    }
}

// A day of 23 hours or of 25 is one day, and ends at midnight.
TEST(Days, areCountedByTheCalendar) {
    const timeZone zone("Europe/Berlin");
    const struct { datetime begin, today; int nNumber; } tCases[] = {
        {{2026, 3, 26}, {2026, 3, 30}, 5},         {{2026, 3, 26, 23, 30}, {2026, 3, 30}, 4},   {{2026, 3, 29, 12}, {2026, 3, 29}, 1},
        {{2026, 10, 22, 0, 30}, {2026, 10, 26}, 4}, {{2026, 10, 25}, {2026, 10, 26}, 2},        {{2026, 10, 25, 23, 30}, {2026, 10, 26}, 1},
    };
    for (const auto& [begin, today, nNumber] : tCases) EXPECT_EQ(getDayNumber(toInter(begin), toInter(today)), nNumber) << begin.nMonth << "-" << begin.nDay << " " << begin.nHour;
    for (const auto& evening : {datetime{2026, 3, 29, 23}, datetime{2026, 6, 1, 23}, datetime{2026, 10, 25, 23}}) EXPECT_EQ(getMallRenewal(toInter(evening)) - toInter(evening), 3600) << evening.nMonth;
}

// The offers of the mall, the hunt of the evening and the claims of the week.
TEST(Days, areKeptInSummerTime) {
    const timeZone zone("Europe/Berlin");
    nightOwl he;
    he.at(toInter({2026, 7, 2, 0, 20}));
    EXPECT_EQ(toDatetimeInter2String(getTodayTimestamp()), "2026-7-2 0:0:0");
    const auto tOffers = he.ask(onGetStore())->marketData;
    he.at(now() + 60);
    EXPECT_EQ(tOffers, he.ask(onGetStore())->marketData) << "a refresh costs 30 diamonds";
    ASSERT_TRUE(he.ask(onJoinGang{2}));
    he.at(toInter({2026, 7, 2, 19, 1}));
    EXPECT_EQ(he.ask(onBoss())->boss, 1) << "每晚七点，公会一起狩猎BOSS。";

    UserInfo player;
    player.doneActivityData[EAF_EVERYDAY_CHARGE] = {3};
    const auto onSunday = [](int nMonth, int nDay) { return countedTime{dayStampOf(toInter({2026, nMonth, nDay, 12}))}; };
    renewActivities(player, onSunday(3, 29), onSunday(4, 5));    // the week in between is an hour short
    EXPECT_TRUE(player.doneActivityData[EAF_EVERYDAY_CHARGE].empty());
}
