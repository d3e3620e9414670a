// What the server does by itself as time passes.
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/activity.h"
#include "logic/network/guild.h"
#include "tests/server/online.h"

namespace {

void passUntil(onlinePlayer& he, std::int64_t nTime) {
    he.one.host.clock.pass(static_cast<double>(nTime - now()));
    he.loginAgain();
}

} // namespace

TEST(DayByDay, guildsHuntEveryEvening) {
    onlinePlayer he;
    he.change([](playerRecord& strong) { strong.info.userLevel = 30; });
    ASSERT_TRUE(he.ask(onJoinGang{2}));
    EXPECT_EQ(he.ask(onBoss())->boss, 0);

    const auto nEvening = getTodayTimestamp() + 19 * 3600;
    passUntil(he, nEvening + 600);
    const auto hunt = he.ask(onBoss());
    EXPECT_EQ(std::tuple(hunt->boss, hunt->attend, hunt->bossData.openCount, hunt->bossData.startTime), std::tuple(1, 1, 1, nEvening));
    const auto hurts = *he.ask(onBossHurtRank());
    EXPECT_TRUE(std::ranges::is_sorted(hurts, std::greater(), &bossHurtRow::hurt));
    EXPECT_GT(std::ranges::find(hurts, "云中鹤", &bossHurtRow::userName)->hurt, 0);

    // Four hours are enough for this guild: everybody has his share, and the next boss waits.
    passUntil(he, nEvening + 4 * 3600);
    const auto after = he.ask(onBoss());
    EXPECT_EQ(std::pair(after->boss, after->bossData.bossId), std::pair(0, 2));
    he.ask(onGetSelfGangData());
    EXPECT_GT(data_manager->GangAttrData.getExtraSelfData()->donateVal, 0);
    passUntil(he, nEvening + nDaySeconds);
    EXPECT_EQ(he.ask(onBoss())->boss, 1);
}

TEST(DayByDay, weeksBeginOnMonday) {
    onlinePlayer he;
    const auto& claims = [] { return data_manager->PlayerAttrData.getClaims(EAF_EVERYDAY_CONSUME); };
    const auto spend = [&] {
        he.change([](playerRecord& spender) { spender.info.dayConsume = 500; });
        ASSERT_TRUE(he.ask(onWeekReward{CONSUME}));
    };
    while (getCurWeek() != 1) passUntil(he, getTodayTimestamp() + nDaySeconds * 3 / 2);
    for (int nDay = 1; nDay <= 6; ++nDay) {
        EXPECT_FALSE(he.ask(onWeekReward{CONSUME, true}));
        spend();
        passUntil(he, getTodayTimestamp() + nDaySeconds * 3 / 2);
        EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->dayConsume, 0);
    }
    EXPECT_TRUE(he.ask(onWeekReward{CONSUME, true}));
    EXPECT_EQ(claims(), (claimList{1, 2, 3, 4, 5, 6, 8}));
    passUntil(he, getTodayTimestamp() + nDaySeconds * 3 / 2);
    EXPECT_EQ(claims(), claimList{});
}
