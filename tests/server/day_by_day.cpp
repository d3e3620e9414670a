// What the server does by itself as time passes.
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/activity.h"
#include "logic/network/arena.h"
#include "logic/network/battle.h"
#include "logic/network/guild.h"
#include "logic/network/mail.h"
#include "logic/network/partner.h"
#include "logic/network/team_war.h"
#include "tests/kit/online_player.h"

namespace {

// Moves the clock to nTime and logs in again, so that the client holds what the server did
// meanwhile. The difference is taken from now(), so nTime should lie ahead.
void passUntil(onlinePlayer& he, std::int64_t nTime) {
    he.one.host.clock.pass(static_cast<double>(nTime - now()));
    he.loginAgain();
}

// Asks for the mails first and returns the first of the type, or null if there is none. The
// callers read the result before they ask for the mails again.
const mailEntry* findMail(onlinePlayer& he, MailType eType) {
    he.ask(onMailInfo());
    const auto& tMails = data_manager->mailData.getData();
    const auto it = std::ranges::find(tMails, int{eType}, &mailEntry::type);
    return it == tMails.end() ? nullptr : &*it;
}

} // namespace

TEST(DayByDay, guildsHuntEveryEvening) {
    onlinePlayer he;
    he.change([](playerRecord& strong) { strong.info.userLevel = 30; });
    ASSERT_TRUE(he.ask(onJoinGang{2}));
    // The guild's boss isn't there before the evening; the test relies on starting ahead of 19
    // o'clock.
    EXPECT_EQ(he.ask(onBoss())->boss, 0);

    // Kept in a variable because the later times are counted from this evening, while
    // getTodayTimestamp() moves on with the clock.
    const auto nEvening = getTodayTimestamp() + 19 * 3600;
    passUntil(he, nEvening + 600);
    const auto hunt = he.ask(onBoss());
    // He logs in ten minutes late, yet the start has to be 19:00 sharp and not the moment of his
    // login.
    EXPECT_EQ(std::tuple(hunt->boss, hunt->attend, hunt->bossData.openCount, hunt->bossData.startTime), std::tuple(1, 1, 1, nEvening));
    const auto hurts = *he.ask(onBossHurtRank());
    EXPECT_TRUE(std::ranges::is_sorted(hurts, std::greater(), &bossHurtRow::hurt));
    EXPECT_GT(std::ranges::find(hurts, "云中鹤", &bossHurtRow::userName)->hurt, 0);

    // Four hours are enough for this guild: everybody has his share, and the next boss waits.
    passUntil(he, nEvening + 4 * 3600);
    const auto after = he.ask(onBoss());
    // At 23:00 no hunt is running and the second boss is next. It appears at 19:00 the day after,
    // checked to the very second.
    EXPECT_EQ(std::pair(after->boss, after->bossData.bossId), std::pair(0, 2));
    const auto* pMail = findMail(he, MAIL_TYPE_ALLIANCE_BOSS_SUCCESS);
    ASSERT_TRUE(pMail);
    EXPECT_GT(he.ask(onMailReward{pMail->mailId})->conversion, 0);
    passUntil(he, nEvening + nDaySeconds);
    EXPECT_EQ(he.ask(onBoss())->boss, 1);
}

TEST(DayByDay, weeksBeginOnMonday) {
    onlinePlayer he;
    const auto& claims = [] { return data_manager->PlayerAttrData.getClaims(EAF_EVERYDAY_CONSUME); };
    // Sets the day's spending to 500 and claims the reward for it. A failed ASSERT leaves only
    // this lambda, and the test goes on.
    const auto spend = [&] {
        he.change([](playerRecord& spender) { spender.info.dayConsume = 500; });
        ASSERT_TRUE(he.ask(onWeekReward{CONSUME}));
    };
    while (getCurWeek() != 1) passUntil(he, getTodayTimestamp() + nDaySeconds * 3 / 2);
    for (int nDay = 1; nDay <= 6; ++nDay) {
        // The reward for the whole week is refused with none to five days claimed. After the loop
        // it is Sunday, six days are claimed, and it is granted.
        EXPECT_FALSE(he.ask(onWeekReward{CONSUME, true}));
        spend();
        passUntil(he, getTodayTimestamp() + nDaySeconds * 3 / 2);
        EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->dayConsume, 0);
    }
    EXPECT_TRUE(he.ask(onWeekReward{CONSUME, true}));
    // 1 to 6 are the days from Monday to Saturday, and 8 stands for the whole week. Sunday's own 7
    // is missing because he spent nothing that day.
    EXPECT_EQ(claims(), (claimList{1, 2, 3, 4, 5, 6, 8}));
    passUntil(he, getTodayTimestamp() + nDaySeconds * 3 / 2);
    EXPECT_EQ(claims(), claimList{});
}

TEST(DayByDay, guildsHelpWithPartnersTasks) {
    onlinePlayer he;
    he.change([](playerRecord& strong) { strong.info.userLevel = 30; });
    const auto task = he.ask(getPartnerTask());
    ASSERT_TRUE(task);
    EXPECT_FALSE(he.ask(onTaskHelp{task->tSubTasks[1]})) << "he is in no guild";
    ASSERT_TRUE(he.ask(onJoinGang{2}));
    EXPECT_TRUE(he.ask(onTaskHelp{task->tSubTasks[1]}));
    // The call for help alone does nothing yet. Half an hour later one part has been done, and he
    // sees it without a new login.
    EXPECT_EQ(he.ask(getPartnerTask())->tSubTasks[1].nDone, 0);
    he.one.host.clock.pass(1800);
    EXPECT_EQ(he.ask(getPartnerTask())->tSubTasks[1].nDone, 1);
    EXPECT_TRUE(findMail(he, MAIL_TYPE_ORTHER_REWARD1));
}

// The ladder pays every day, and those below want his place.
TEST(DayByDay, theArenaGoesOnWithoutHim) {
    onlinePlayer he;
    const auto nPlace = he.ask(onGetCompeteData())->self.rank;
    // He begins at place 101. A smaller number is a better place, which the comparison after his
    // victory relies on.
    EXPECT_EQ(nPlace, 101);
    passUntil(he, now() + nDaySeconds);
    const auto* pMail = findMail(he, MAIL_TYPE_RACERANK);
    ASSERT_TRUE(pMail && pMail->reward);
    EXPECT_EQ(pMail->reward->front().id, REWARD_HONOR);

    // At level 60 he should beat the first rival offered, which moves him up and gives others a
    // place to take from him.
    he.change([](playerRecord& strong) { strong.info.userLevel = 60; });
    const auto first = *he.ask(onGetCompeteData());
    ASSERT_TRUE(he.ask(onGetPvpData{first.other.front().userId, first.other.front().rank}));
    EXPECT_LT(he.ask(onGetCompeteData())->self.rank, nPlace);
    for (int nHour = 0; nHour < 20 && !findMail(he, MAIL_TYPE_RACEFAIL); ++nHour) {
        // Made weak before each hour, so that whoever attacks him is likely to win. If nobody has
        // done so after 20 hours, the check below fails.
        he.change([](playerRecord& weak) { weak.info.userLevel = 1, weak.equips.clear(); });
        passUntil(he, now() + 3600);
    }
    const auto* pLost = findMail(he, MAIL_TYPE_RACEFAIL);
    ASSERT_TRUE(pLost);
    EXPECT_FALSE(pLost->reward);
    // A lost defence brings no reward, but the fight can be watched, and it must be told from his
    // side as lost.
    const auto fight = he.ask(onMailWarData{pLost->mailId});
    ASSERT_TRUE(fight && *fight);
    EXPECT_EQ((*fight)->result.Win, 0);
}

TEST(DayByDay, teamWarsAreFoughtTwiceADay) {
    onlinePlayer he;
    he.change([](playerRecord& strong) { strong.info.userLevel = 45; });
    // One o'clock in the afternoon of the next day, whatever the hour at which the test began.
    passUntil(he, getTodayTimestamp() + nDaySeconds + 13 * 3600);
    ASSERT_TRUE(he.ask(onWarRegistered()));
    EXPECT_FALSE(he.ask(onWarRegistered()));
    he.one.host.clock.pass(60);
    EXPECT_TRUE(he.ask(onWarInfo())->bTeam) << "he has been taken into one";
    EXPECT_EQ(he.ask(onWarTeamShow())->memberData.size(), 4u);
    // The date has changed since the line above, so today is now the day of the war. At 14:24 he
    // is still registered, and a minute later it is over.
    passUntil(he, getTodayTimestamp() + 14 * 3600 + 24 * 60);
    EXPECT_TRUE(he.ask(onWarInfo())->bWarRegistered);
    he.one.host.clock.pass(60);
    EXPECT_FALSE(he.ask(onWarInfo())->bWarRegistered);
    // Who wins is left open; either result has to come by mail.
    EXPECT_TRUE(findMail(he, MAIL_TYPE_WAR_SUCCESS) || findMail(he, MAIL_TYPE_WAR_FAIL));
}
