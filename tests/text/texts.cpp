/*
 * Feeds the game's text records to their readers and writers and compares the results with records
 * spelled out by hand. Most of the formats go through bothWays, which holds a reader and its
 * writer to one text and one value. Further tests cover what a round trip can't show: damaged or
 * short texts, rounding, and the clamping of numbers that are too large. The war log is compared
 * as records instead, because reading it drops a part that writing can't restore. The tests share
 * no state, so their order doesn't matter.
 */
#include "logic/text/guild_texts.h"
#include "logic/text/league_text.h"
#include "logic/text/partner_texts.h"
#include "logic/text/player_texts.h"
#include "logic/text/reward_text.h"
#include "logic/text/shop_texts.h"
#include "logic/text/war_data.h"

#include <gtest/gtest.h>

namespace {

// What a reader returns, without const or reference. Nothing is deduced from it, so Read comes
// from the function alone and callers may pass the value as a bare braced list.
template <class Read> using readBy = std::decay_t<std::invoke_result_t<Read, std::string_view>>;

// The writer starts from the given value, not from what was just read, so a mistake in one
// direction can't hide one in the other. The text must have the exact form the writer gives it,
// for instance six decimals in "86400.500000".
template <class Read, class Write> void bothWays(Read read, Write write, std::string_view strText, const readBy<Read>& value) {
    EXPECT_EQ(read(strText), value) << strText;
    EXPECT_EQ(write(value), strText);
}

} // namespace

TEST(Texts, sayTheSameBothWays) {
    bothWays(splitEquipAttrbuteData, joinEquipAttrbuteData, "101:50,205:3", {{101, 50}, {205, 3}});
    bothWays(splitGodlyData, joinGodlyData, "3:2:40", {{3, 2, 40}});
    bothWays(splitGodlyData, joinGodlyData, "", {});       // else a plain piece would be a godly one
    bothWays(splitGemStoneData, joinGemStoneData, "5001,5002", {5001, 5002});
    bothWays(splitEquipsInfo, joinEquipsInfo, "64520025:2,67500025:0", {{64520025, 2}, {67500025, 0}});
    bothWays(splitJobData, joinJobData, "1:10:30,4:0:30", {{1, 10, 30}, {4, 0, 30}});
    bothWays(splitDayCounter, joinDayCounter, "86400:2", {86400, 2});
    bothWays(splitDekaronData, joinDekaronData, "86400:3:1", {86400, 3, 1});
    bothWays(splitRaceAttackData, joinRaceAttackData, "86400.500000:12.250000", {86400.5, 12.25});
    bothWays(splitLotteryData, joinLotteryData, "1500:0,86400:3", {{1500, 0}, {86400, 3}});
    // Seven tasks, with the place in the list as their only key. An untouched one is still written
    // as "0:0", or those after it would move up.
    bothWays(splitTaskData, joinTaskData, "5:0,1:0,3:86400,0:0,0:0,15:86400,0:0", {{{5}, {1}, {3, 86400}, {}, {}, {15, 86400}, {}}});
    // 5000000000 doesn't fit into 32 bits, so that field has to be read and written in 64.
    bothWays(splitBossData, joinBossData, "86400:2:7:5000000000:86500", {86400, 2, 7, 5'000'000'000, 86500});
    bothWays(splitBuildUpgradeData, joinBuildUpgradeData, "86400:3600:2:5", {86400, 3600, 2, 5});
    bothWays(splitBuildingData, joinBuildingData, "1,2,3,4,5,6", {1, 2, 3, 4, 5, 6});
    bothWays(splitDonationData, joinDonationData, "86400,0,172800", {86400, 0, 172800});
    bothWays(splitLeagueData, joinLeagueData, "86400:1005:1004:1:86500:0", {86400, 1005, 1004, 1, 86500, 0});
    bothWays(splitPartnerBonus, joinPartnerBonus, "5,-3,0,12", {5, -3, 0, 12});
    // The second number of the text has no place in the record, and neither has the 30000 before
    // each subtask; the writer has to put both back.
    bothWays(splitPartnerTask, joinPartnerTask, "11:0:1:0:2:3,30000_7_2_0_1:30000_8_1_1_0", {11, 1, 0, 2, 3, {{7, 2, 0, 1}, {8, 1, 1, 0}}});
    bothWays(splitRewardList, joinRewardList, "10000_1002_500|30000_5001_3", {{10000, 1002, 500}, {30000, 5001, 3}});
    bothWays(praseHangup, joinHangup, "1005:0.900000:-3:86400.500000:0.500000:1004", {1005, 0.9, -3, 86400.5, 0.5, 1004});
    bothWays(praseStoreData, joinStoreData, "86400:5:20,30000_5001_2_1_100_8:40000_61000101_1_2_500_5,86400:3,87000",
             {86400, 5, 20, {{30000, 5001, 2, 1, 100, 8}, {40000, 61000101, 1, 2, 500, 5}}, 86400, 3, 87000});
}

TEST(Texts, tellTheWinRateInHundredths) {
    // 0.57 * 100 lies just below 57 in a double, so cutting off the decimals would tell 0.56. And
    // 0.0001 must come back as 0.01, where rounding to the nearest hundredth would give 0.
    for (const auto& [fSuccess, fTold] : {std::pair(0.57, 0.57), {0.999997, 1.0}, {0.0001, 0.01}}) EXPECT_EQ(praseHangup(joinHangup({.Success = fSuccess})).Success, fTold);
}

TEST(Texts, tolerateWhatOthersWrite) {
    // In a plain list, an empty piece or one that is no number is left out and doesn't become a 0.
    EXPECT_EQ(splitGemStoneData("5001,,x,5002"), (std::vector{5001, 5002}));
    EXPECT_EQ(splitDayCounter("86400.000000:2"), (dayCounter{86400, 2}));
    // A number too large for its type stops at nMostQuantity instead of wrapping round. The "x"
    // keeps its place and counts as 0, unlike in a plain list.
    EXPECT_EQ(splitDayCounter("99999999999999999999:x"), (dayCounter{nMostQuantity, 0})) << "never another number";
    // Fields missing at the end take their defaults, and for the last one that is -1, not 0.
    EXPECT_EQ(splitLeagueData("86400:1005:1004"), (leagueText{86400, 1005, 1004, 0, 0, -1}));
    // "30000_8" has nothing after its id and is dropped; "30000_8_1" is enough, and the rest of it
    // stays 0.
    EXPECT_EQ(splitPartnerTask("11:0:1:0:2:3,30000_8:30000_8_1").tSubTasks, (std::vector<partnerSubTask>{{8, 1}}));
    EXPECT_EQ(splitPartnerTask("11:0:1:0:2:3").tSubTasks.size(), 0u);
    for (const auto* strNone : {"", "0", "|"}) EXPECT_TRUE(splitRewardList(strNone).empty()) << strNone;
    // Here the count of fields decides: three or seven instead of six give the default record,
    // with nothing taken over from the text.
    for (const auto* strOther : {"", "1005:0.9:3", "1005:0.9:3:1:1:1004:1"}) EXPECT_EQ(praseHangup(strOther), hangUpRecord()) << strOther;
    // One bad field, like the x, costs the whole offer, and so does a short one. An offer with a
    // guessed price or amount must not come up for sale.
    for (const auto* strNoOffers : {"", "86400:5:20", "86400:5:20,", "86400:5:20,30000_1_1_1_x_8:30000_1"}) EXPECT_TRUE(praseStoreData(strNoOffers).marketData.empty()) << strNoOffers;
}

// The discount is in tenths of the list price, and 10 means the full price. 15 at 7 is 10.5 and
// becomes 11, 99 at 1 is 9.9 and becomes 10, while an exact 80 isn't raised.
TEST(Texts, roundPricesUp) {
    const auto price = [](std::int64_t nList, int nDiscount) { return marketOffer{.priceNumber = nList, .discount = nDiscount}.price(); };
    EXPECT_EQ(price(100, 8), 80);
    EXPECT_EQ(price(15, 7), 11);
    EXPECT_EQ(price(99, 1), 10);
    EXPECT_EQ(price(100, 10), 100);
}

TEST(WarData, tellsAFight) {
    battleInfo info;
    // "&" parts the two sides and the fight, "|" the steps, ";" attacker and target, "," the
    // fields. State 3 sets bMainSkill and bTarget for an attacker, but bTarget and bHit for a
    // target, whose 12 sets bStrike and bBlock. Of "3*4-1" only 3 and 4 are kept, and a skill
    // field of "0" means no skills.
    ASSERT_TRUE(readWarData("0,0,1,Hero,3000,12,1001-3_2001-0&2,501,9,Wolf,800,5,&1,11,,,0,0,,,0;21,,,,3,120,0,0,|1,21,2-101-5-1-2,7-301-4,8-9-10,3,3*4-1,,6;11,,,5,12,40-5,10-0,0-3,", info));
    EXPECT_EQ(info.actors[0], (std::vector<battleActor>{{0, 0, 1, "Hero", 3000, 12, {{1001, 3}, {2001, 0}}}}));
    EXPECT_EQ(info.actors[1], (std::vector<battleActor>{{2, 501, 9, "Wolf", 800, 5, {}}}));
    ASSERT_EQ(info.detail.size(), 2u);
    EXPECT_EQ(info.detail[0], (battleStep{{.round = 1, .order = {11}}, {.order = {21}, .bTarget = true, .bHit = true, .hutrs = {120}, .bloods = {0}, .reflects = {0}}}));
    EXPECT_EQ(info.detail[1],
              (battleStep{{.round = 1, .order = {21}, .buffers1 = {{2, 101, 5, 1, 2}}, .windows1 = {{7, 301, 4}}, .skills = {8, 9, 10}, .bMainSkill = true, .bTarget = true, .buffers2 = {3, 4}, .recover = 6},
                          {.order = {11}, .bStrike = true, .bBlock = true, .buffers2 = {5}, .hutrs = {40, 5}, .bloods = {10, 0}, .reflects = {0, 3}}}));

    battleInfo again;
    ASSERT_TRUE(readWarData(writeWarData(info), again));
    EXPECT_EQ(again.actors, info.actors);
    EXPECT_EQ(again.detail, info.detail);
}

// The writer replaces separators in a name by their full-width forms. Left as it is, the "&" would
// make a fourth part, and readWarData refuses such a text.
TEST(WarData, survivesNamesThatHoldSeparators) {
    battleInfo info, again;
    info.actors[0] = {{.Name = "a&b;c,d", .HP = 500}};
    ASSERT_TRUE(readWarData(writeWarData(info), again));
    EXPECT_EQ(again.actors[0], (std::vector<battleActor>{{.Name = "a＆b；c，d", .HP = 500}}));
}

// What is no number has every flag, as it is; but a negative number has none.
TEST(WarData, readsFlags) {
    const struct { std::string strState; bool bFlags; } tCases[] = {{"0", false}, {"15", true}, {"x", true}, {"-1", false}};
    for (const auto& [strState, bFlags] : tCases) {
        battleInfo log;
        // The same state goes to both sides, as the attacker's sixth field and the target's fifth.
        // The sides without fighters are allowed.
        ASSERT_TRUE(readWarData("&&1,11,,,0," + strState + ",,,0;21,,,," + strState + ",5,0,0,", log));
        const auto &attacker = log.detail.at(0).at(0), &target = log.detail.at(0).at(1);
        for (const bool bFlag : {attacker.bMainSkill, attacker.bTarget, target.bTarget, target.bHit, target.bStrike, target.bBlock}) EXPECT_EQ(bFlag, bFlags) << strState;
    }
}

TEST(WarData, needsThreeParts) {
    battleInfo info;
    // Fewer or more than three parts are refused, but "&&" has three empty ones and is a valid
    // fight without fighters or steps.
    for (const auto* strText : {"", "a&b", "a&b&c&d"}) EXPECT_FALSE(readWarData(strText, info)) << strText;
    EXPECT_TRUE(readWarData("&&", info));
    EXPECT_TRUE(info.actors[0].empty() && info.detail.empty());
}
