/*
 * Checks how single cells and rows of the battle tables are read, and that the tables agree with
 * each other. The first test parses rows of its own; the others use the loaded tables, for which a
 * player has to be set up first. The last one follows the ids from table to table, so a row added
 * to one without its counterpart in another fails here with its id.
 */
#include "logic/data/battle/action_data.h"
#include "logic/data/battle/actor_data.h"
#include "logic/data/battle/buff_data.h"
#include "logic/data/battle/bullet_data.h"
#include "logic/data/battle/pairs_data.h"
#include "logic/data/battle/passive_data.h"
#include "logic/data/battle/skill_action.h"
#include "logic/data/battle/skill_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/data/shop/vip.h"
#include "logic/enum.h"
#include "logic/globals.h"
#include "tests/kit/player.h"

TEST(BattleTables, readMissiles) {
    // A missile needs exactly four parts: where it starts, where it ends, its seconds and its
    // effect. Three or five parts, a 0 or an empty cell mean that nothing flies.
    struct { std::string strCell; bool bFlies; } const cases[] = {{"0", false}, {"", false}, {"3|2|0.4", false}, {"3|2|0.4|5|1", false}, {"1|2|0.35|7", true}};
    for (const auto& [strCell, bFlies] : cases) {
        actionRow row;
        row.read(tableRow({"21", "skill_fire", "0", "0.8", "0", strCell}));
        // Ends the test on a mismatch, because the lines below read the missile without asking
        // again.
        ASSERT_EQ(row.missile.has_value(), bFlies) << strCell;
        EXPECT_EQ(row.nNeedMove, 0);
        if (!bFlies) continue;
        EXPECT_EQ(row.missile->nStartTag, 1);
        EXPECT_EQ(row.missile->nEndTag, 2);
        EXPECT_EQ(row.missile->nLastTime, 350ms);
        EXPECT_EQ(row.missile->nEftId, 7);
    }
}

TEST(BattleTables, findPartnersByCloseness) {
    const player one;
    const auto& BuddyData = data_manager->BuddyData;
    // A level above the table gets the highest row, so 12 finds 10, while -1 finds 1. Level 0 has
    // a row of its own.
    struct { int nLevel, nFound; } const cases[] = {{-1, 1}, {0, 0}, {3, 3}, {12, 10}};
    for (const auto& [nLevel, nFound] : cases) {
        const auto* pRow = BuddyData.getCloseDataWithActorId(2, nLevel);
        ASSERT_TRUE(pRow);
        EXPECT_EQ(pRow->nActorId, 2);
        EXPECT_EQ(pRow->nLevel, nFound);
    }
    EXPECT_FALSE(BuddyData.getCloseDataWithActorId(6, 1));
    EXPECT_EQ(buddyAward("30000_5601_3").nCount, 3);
    // With the third part missing, the count is empty or zero and not taken from another part.
    EXPECT_FALSE(buddyAward("30000_5601").nCount);
}

// What the rows of the tables call for must be there, or a fight would show less than it should.
TEST(BattleTables, fitTogether) {
    const player one;
    const auto& data = *data_manager;
    const auto isAction = [&](int nId) { return data.ActionData.get_data(nId) != nullptr; };
    // Buff 0 means that there is none, so it needs no row.
    const auto isBuff = [&](int nId) { return nId == 0 || data.BuffData.get_data(nId) != nullptr; };

    // Kinds count from 1 and the list from 0, so the last kind must equal the number of columns
    // for nKind - 1 to stay inside the list.
    EXPECT_EQ(data.PairsData.getActionTypeCount(), AAT_NuZhan);
    for (int nWeapon = 0; nWeapon <= 7; ++nWeapon) {
        const auto tActions = data.PairsData.getActionsWithType(nWeapon);
        // A weapon without an action of its own for a kind falls back on the action whose id is
        // the kind itself, so that one must exist too.
        for (int nKind = AAT_STAND; nKind <= AAT_NuZhan; ++nKind) EXPECT_TRUE(isAction(tActions[nKind - 1].value_or(nKind))) << nKind << " with weapon " << nWeapon;
    }
    for (const auto& [nId, row] : data.ActionData.all()) EXPECT_TRUE(!row.missile || data.BulletData.get_data(row.missile->nEftId)) << nId;
    for (const auto& [nId, row] : data.SkillAction.get_list()) {
        // The same fallback for skills: without an action id of its own, the row's action type
        // serves as the id.
        EXPECT_TRUE(isAction(row.nActionId > 0 ? row.nActionId : row.nActionType)) << nId;
        EXPECT_TRUE(isBuff(row.nBuffId)) << nId;
        EXPECT_TRUE(data.SkillData.get_data(nId)) << nId;
    }
    for (const auto& [nId, row] : data.PassiveData.all()) EXPECT_TRUE(data.SkillAction.get_data(nId)) << nId;
    std::set<std::pair<int, int>> tPlaces;
    // Skills of job 0 have no place. For the others, a job and an order from 1 to 8 may occur
    // once: emplace reports false for a pair that is already there.
    for (const auto& [nId, row] : data.SkillData.get_list()) EXPECT_TRUE(row.jobId == 0 || (row.order >= 1 && row.order <= 8 && tPlaces.emplace(row.jobId, row.order).second)) << nId;
    for (int nPartner = 1; nPartner <= 5; ++nPartner) {
        const auto* pRow = data.BuddyData.getBuddyData(nPartner);
        ASSERT_TRUE(pRow);
        EXPECT_TRUE(data.SkillAction.get_data(pRow->nSkillId));
        EXPECT_TRUE(data.ActorData.get_data(nPartner));
        // Each partner has ten levels of a skill under computed ids: partner 2 at level 3 is
        // 700000 + 82 * 1000 + 3 = 782003.
        for (int nLevel = 1; nLevel <= 10; ++nLevel) EXPECT_TRUE(data.SkillData.get_data(700'000 + (80 + nPartner) * 1000 + nLevel));
    }
    for (int nLevel = 0; nLevel <= VIP_MAX_LEVEL; ++nLevel) EXPECT_TRUE(data.Vip.get_data(nLevel)) << nLevel;

    EXPECT_FALSE(data.SkillData.get_data(4711));
    // A miss gives null and also prints the id, so the lookup above has to come first.
    EXPECT_TRUE(one.host.hasPrinted("skillData.get_data error!  nSkillId:4711"));
}
