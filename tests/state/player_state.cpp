/*
 * Checks the record of the logged-in player: worth, levels, daily counters, skills and the
 * messages about changed properties. Most changes go in as events or as calls on PlayerAttrData,
 * and the tests then read the record back and, where it matters, the events that were sent on.
 * Several tests depend on order, since amounts spent or levels granted before they are paid for
 * are remembered until the payment comes. A new login record replaces what was held, and a logout
 * leaves no record.
 */
#include "logic/data/player/player_exp_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/events/ui.h"
#include "logic/game.h"
#include "tests/state/somebody.h"

// Gold stops at GOLD_MAX and what exceeds it is lost, but a shortfall below zero is remembered.
// Here the 50 above the limit vanish, then spending GOLD_MAX + 1 shows 0 and leaves 1 owed, so the
// next 100 bring 99.
TEST(PlayerState, keepsWorthWithinItsLimits) {
    somebody player({.userGold = GOLD_MAX - 50, .userMoney = 30, .honorVal = 5});
    eventLog<UpdateActivityState, UpdatePlayerAttrData, UpdateRongyuWindow> heard;
    sendEvent(UpdatePlayerGoldChange{100});
    EXPECT_EQ(player.record().userGold, GOLD_MAX);
    sendEvent(UpdatePlayerGoldChange{-GOLD_MAX - 1});
    EXPECT_EQ(player.record().userGold, 0);
    EXPECT_EQ(heard.take(), "UpdatePlayerAttrData UpdatePlayerAttrData");
    sendEvent(UpdatePlayerGoldChange{100});
    EXPECT_EQ(player.record().userGold, 99) << "a fight that is paid later also pays what was spent before";
    heard.take();

    sendEvent(UpdatePlayerMoneyChange{50});
    EXPECT_EQ(heard.take(), "UpdatePlayerAttrData") << "only spending counts for the weekly spending";
    sendEvent(UpdatePlayerMoneyChange{-100});
    EXPECT_EQ(player.record().userMoney, 0);
    // The whole 100 counts as spent, although only 30 + 50 = 80 were there.
    EXPECT_EQ(player.record().dayConsume, 100);
    EXPECT_EQ(heard.take(), "UpdateActivityState UpdatePlayerAttrData");

    auto& attributes = data_manager->PlayerAttrData;
    // The 15 still to be paid are announced before the total arrives. The total of 75 already
    // includes them, so their payment must end at 75 and not at 90.
    attributes.expectMoney(15);
    attributes.raiseTotals({.userMoney = 75});
    sendEvent(UpdatePlayerMoneyChange{15});
    EXPECT_EQ(player.record().userMoney, 75) << "a top-up's total holds what a running fight will bring";
    heard.take();

    sendEvent(UpdatePlayerHonorValChange{-10});
    EXPECT_EQ(player.record().honorVal, 0);
    EXPECT_EQ(heard.take(), "UpdatePlayerAttrData UpdateRongyuWindow");
}

TEST(PlayerState, levelsUpAndThenTellsWhatTheLevelOpens) {
    somebody player;
    const auto need = [](int nLevel) { return data_manager->PlayerExpData.getPlayerExpDataByLevel(nLevel)->maxExp; };
    listener window;
    int nLevelSeen = 0;
    // Reads the record inside the handler, which shows that the new level is already stored when
    // the event is sent.
    window.onEvent<UpdateActivityState>([&](const auto&) { nLevelSeen = player.record().userLevel; });

    // The second number grants levels, each with one career point. Two granted levels use up
    // need(10) and need(11), and the remaining 40 stay as experience.
    sendEvent(UpdatePlayerExpChange{need(10) + need(11) + 40, 2});
    EXPECT_EQ(player.record().userLevel, 12);
    EXPECT_EQ(player.record().userExp, 40);
    EXPECT_EQ(player.record().jobPoint, 2);
    EXPECT_EQ(nLevelSeen, 12);
    EXPECT_EQ(player.one.host.asked.back(), "setRoleLevel 12");

    // Three times the needed experience is not enough when no level is granted with it.
    sendEvent(UpdatePlayerExpChange{need(12) * 3});
    EXPECT_EQ(player.record().userLevel, 12) << "without the server's word no level is gained";
}

// A level of 10^9 is what is left of any larger one in an answer.
TEST(PlayerState, holdsTheCareerPointsOfAnyLevel) {
    somebody player;
    // The sum stops at nMostCount instead of growing or wrapping around with each further grant.
    for (int n = 0; n < 3; ++n) sendEvent(UpdatePlayerExpChange{1, nMostCount});
    EXPECT_EQ(player.record().jobPoint, nMostCount);
}

// The server counts a fight when it is fought, the player is paid after its replay. What he gains meanwhile may bring the level.
TEST(PlayerState, reachesALevelWhenItsExperienceIsPaid) {
    somebody player;
    const auto nNeeded = data_manager->PlayerExpData.getPlayerExpDataByLevel(10)->maxExp;
    // The level is granted but its experience is still missing: the point is credited at once, and
    // the level waits until enough experience has come.
    sendEvent(UpdatePlayerExpChange{5, 1});
    EXPECT_EQ(player.record().userLevel, 10);
    EXPECT_EQ(player.record().jobPoint, 1);
    // 5 + nNeeded pays for level 11 and leaves 5. The point isn't given a second time.
    sendEvent(UpdatePlayerExpChange{nNeeded, 0});
    EXPECT_EQ(player.record().userLevel, 11);
    EXPECT_EQ(player.record().userExp, 5);
    EXPECT_EQ(player.record().jobPoint, 1);

    sendEvent(UpdatePlayerExpChange{5, 1});
    // The new record must drop the level granted just before. It holds enough experience for level
    // 11, so a grant that survived the login would raise the level with the next 5.
    data_manager->PlayerAttrData.addPlayerData({.userLevel = 10, .userExp = nNeeded});
    sendEvent(UpdatePlayerExpChange{5});
    EXPECT_EQ(player.record().userLevel, 10) << "the next login tells of all";
}

TEST(PlayerState, countsBossChallengesByDay) {
    somebody player;
    auto& state = data_manager->PlayerAttrData;
    const auto nToday = getTodayTimestamp(), nYesterday = nToday - nDaySeconds;
    const auto buy = [&] { state.addDekaronBossNumber(playerAttrData::MONETY); };
    const auto useTickets = [&] { state.addDekaronBossNumber(playerAttrData::PROP, 5); };
    const auto fight = [&] { state.removeDekaronBossNumber(); };
    // held is the day, the challenges left and the number bought. On a later day the purchases
    // start at 0 and what is left is raised to at least 3, so {yesterday, 1, 2} reads as 3 and 0.
    // Buying adds one to both numbers, tickets add only to what is left, and a fight with none
    // left stays at 0.
    const struct {
        dekaronCounter held;
        int nLeft, nBought;
        std::function<void()> change;
        int nLeftThen, nBoughtThen;
    } tCases[] = {
        {{}, 3, 0, buy, 4, 1},
        {{nToday, 0, 2}, 0, 2, buy, 1, 3},
        {{nToday, 0, 2}, 0, 2, fight, 0, 2},
        {{nYesterday, 1, 2}, 3, 0, fight, 2, 0},
        {{nYesterday, 5, 2}, 5, 0, fight, 4, 0},       // what was bought is kept until it is used
        {{nYesterday, 1, 2}, 3, 0, useTickets, 8, 0},  // yesterday's purchases don't make today's dearer
    };
    for (const auto& test : tCases) {
        SCOPED_TRACE(joinDekaronData(test.held));
        // Each case replaces the whole record, so nothing carries over from the case before.
        state.addPlayerData({.dekaronData = test.held});
        EXPECT_EQ(state.getDekaronBossNumber(), test.nLeft);
        EXPECT_EQ(state.getBuyDekaronBossNumber(), test.nBought);
        test.change();
        EXPECT_EQ(state.getDekaronBossNumber(), test.nLeftThen);
        EXPECT_EQ(state.getBuyDekaronBossNumber(), test.nBoughtThen);
    }
}

TEST(PlayerState, startsEveryCounterAnewAtMidnight) {
    somebody player;
    auto& state = data_manager->PlayerAttrData;
    sendEvent(RemoveRankCompeteNumber{});
    EXPECT_EQ(state.getRankCompeteNumber(), 4);
    state.addRankCompeteNumber();
    EXPECT_EQ(state.getRankCompeteNumber(), 5) << "a challenge bought after a fight adds one to what is left";
    state.removeRankCompeteNumber(), state.removeRefreshNumber(), state.addHangUpFastNumber();
    EXPECT_EQ(state.getRefreshNumber(), 4);
    EXPECT_EQ(state.getHangUpFastNumber(), 1);

    // One second past the next midnight. No event or login follows, yet the counters read as new.
    player.one.host.clock.set(static_cast<double>(getTodayTimestamp() + nDaySeconds + 1));
    EXPECT_EQ(state.getRankCompeteNumber(), 5);
    EXPECT_EQ(state.getRefreshNumber(), 5);
    EXPECT_EQ(state.getHangUpFastNumber(), 0);
    // The addition must start from today's 5. Added to yesterday's stored 4, it would give 5
    // instead of 6.
    state.addRankCompeteNumber();
    EXPECT_EQ(state.getRankCompeteNumber(), 6);
}

TEST(PlayerState, raisesTotalsAndNeverLowersThem) {
    somebody player({.vipLevel = 3, .userMoney = 500, .chargeMoney = 60});
    eventLog<UpdateActivityState> heard;
    data_manager->PlayerAttrData.raiseTotals({.vipLevel = 4, .userMoney = 200, .chargeMoney = 60});
    EXPECT_EQ(player.record().vipLevel, 4);
    EXPECT_EQ(player.record().userMoney, 500);
    // Three events are heard although only the VIP level rose.
    EXPECT_EQ(heard.take(), "UpdateActivityState UpdateActivityState UpdateActivityState");
    data_manager->PlayerAttrData.addCharge(MONTH_CARD_CHARGE);
    data_manager->PlayerAttrData.addCharge(3);
    EXPECT_EQ(player.record().chargeData, (std::map<int, int>{{1, 1}, {3, 1}}));
    // Both charges are counted, but only the month card gets a dated entry.
    EXPECT_EQ(player.record().cardData, (std::vector<cardEntry>{{now(), MONTH_CARD_CHARGE}}));
}

TEST(PlayerState, limitsTheBagByTheVipLevel) {
    somebody player({.bagSize = 70});
    auto& state = data_manager->PlayerAttrData;
    // Compared only with itself later, so the test doesn't depend on how many extensions the
    // tables allow. One extension adds 10 places and uses up one of them.
    const int nLeft = state.getCanPaddNumber();
    EXPECT_GT(nLeft, 0);
    EXPECT_EQ(state.addBagSize(), 80);
    EXPECT_EQ(state.getCanPaddNumber(), nLeft - 1);
    state.addPlayerData({.bagSize = 5000});
    // A bag beyond the limit leaves 0 extensions, not a negative number.
    EXPECT_EQ(state.getCanPaddNumber(), 0);
}

TEST(PlayerState, isNobodyBeforeTheLoginAndAfterTheLogout) {
    // A bare player, because somebody would log in at once. The events below must pass without
    // creating a record, and the map falls back to 1001.
    player one;
    auto& state = data_manager->PlayerAttrData;
    sendEvent(UpdatePlayerGoldChange{5});
    sendEvent(KfcjGetAwardStateChange{1});
    EXPECT_EQ(state.getMainPlayerData(), nullptr);
    EXPECT_EQ(state.getHangMapId(), 1001);
    state.addPlayerData({.hangUpData = {.Max_Map = 1005, .Cur_Map = 1004}});
    EXPECT_EQ(state.getHangMapId(), 1004);
    clearGameData();
    EXPECT_EQ(state.getMainPlayerData(), nullptr);
}

TEST(PlayerState, addsTheSkillsOfGuildRaceAndPartners) {
    const skillEntry active{.SkillId = 101, .Type = 1, .HangUp = 2}, passive{.SkillId = 104, .Type = 2, .HangUp = 1};
    somebody player({.raceId = 3, .gangId = 7, .trainerLevel = 2, .skills = {active, passive}, .buddyRelations = {{1, 2}, {2, 0}}});
    auto& state = data_manager->PlayerAttrData;
    const auto idsOf = [](const std::vector<skillEntry>& tSkills) {
        std::vector<int> tIds;
        for (const auto& skill : tSkills) tIds.push_back(skill.SkillId);
        return tIds;
    };
    // The learned skills come first, the added ones behind them. Race 3 brings 790003, while the
    // relation {2, 0} brings nothing.
    EXPECT_EQ(idsOf(state.getSkill()), (std::vector<int>{101, 104, 780001, 780002, 790003, 781002}));
    // The edited list still holds the added skills, and setSkill has to sort them out. Stored ones
    // would outlast the guild or race that gave them.
    auto tEdited = state.getSkill();
    tEdited[0].HangUp = 0;
    state.setSkill(tEdited);
    EXPECT_EQ(idsOf(player.record().skills), (std::vector<int>{101, 104})) << "only what was learned is stored";
    EXPECT_EQ(player.record().skills[0].HangUp, 0);
    state.addSkill({{.SkillId = 102, .Type = 1}});
    // The new skill is put between the others, not at the end.
    EXPECT_EQ(idsOf(player.record().skills), (std::vector<int>{101, 102, 104}));
    state.setGangId(0);
    EXPECT_TRUE(state.getGangSkill().empty());
}

TEST(PropertyChanges, areToldLineByLine) {
    somebody player;
    auto& hero = data_manager->PlayerInfoManager.addPlayerInfo(0);
    struct line {
        std::int64_t nBatch;
        std::string strName;
        std::int64_t nAmount;
        bool operator==(const line&) const = default;
    };
    std::vector<line> tLines;
    listener window;
    window.onEvent<AddMaoziInfo>([&](const auto& text) { tLines.push_back({text.key.nNumber, text.strLabel, text.nAmount}); });

    hero.maxHP = 1000;
    sendEvent(UpdatePlayerInfoChange{0});
    EXPECT_TRUE(tLines.empty()) << "there is nothing to compare a login with";
    // Takes the values that later changes are compared with; until then no line is told.
    sendEvent(SavePlayerInfo{0});
    hero.maxHP = 800, hero.attackDown = 10, hero.attackUp = 15, hero.critRate = 0.5, hero.fightVal = 99;
    sendEvent(UpdatePlayerInfoChange{3});
    EXPECT_TRUE(tLines.empty()) << "partners change silently";
    sendEvent(UpdatePlayerInfoChange{0});
    ASSERT_EQ(tLines.size(), 3u);
    const auto nBatch = tLines[0].nBatch;
    // The amounts are differences from the saved values, as 800 - 1000 = -200. critRate and
    // fightVal changed too but get no line. All lines of one change share a batch number, whose
    // value is left open.
    EXPECT_EQ(tLines, (std::vector<line>{{nBatch, "攻击", 10}, {nBatch, "攻击上限", 15}, {nBatch, "生命", -200}}));
    hero.blockVal = 5;
    sendEvent(UpdatePlayerInfoChange{0});
    // Just one line is added, so each telling also becomes the base for the next, without another
    // SavePlayerInfo.
    EXPECT_EQ(tLines.size(), 4u);
    EXPECT_NE(tLines.back().nBatch, nBatch);
}
