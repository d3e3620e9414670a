/*
 * Sends job and skill requests to the test server and checks job points, skills and their places
 * in the loadouts. The tests start from the record that beginner() makes, and mix refused replies
 * with accepted ones to show that a refusal leaves the record as it was.
 */
#include "logic/data/item/goods_ids.h"
#include "logic/network/career.h"
#include "tests/state/somebody.h"

#include <algorithm>

namespace {

enum { nStrikeId = 101, nDoubleId = 102 };

// The 2 free points and the levels 10 and 4 matter to the sums below. One skill is already placed
// in both loadouts, the other in neither.
UserInfo beginner() {
    return {.userMoney = 5000,
            .jobPoint = 2,
            .jobDatas = {{1, 10, 10}, {3, 4, 4}},
            .skills = {{.SkillId = nStrikeId, .Type = 1, .HangUp = 2, .League = 1, .Sort = 4}, {.SkillId = nDoubleId, .Type = 1}}};
}

// Gives a copy, so ask again after each call. The result of find is not checked: the skill must be
// in the record.
skillEntry skillOf(const somebody& player, int nSkillId) { return *std::ranges::find(player.record().skills, nSkillId, &skillEntry::SkillId); }

} // namespace

TEST(CareerOperations, upgrade) {
    somebody player(beginner());
    const auto learned = player.call(onJobUpgrade{3, 5}, R"({"Code":0,"Occupation":"1:10:10,3:5:5","Skill":[201],"UserAttrbute":{"HP":900}})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.OccupationUpgrade&OccupationId=3&Level=5&_View=Json");
    ASSERT_EQ(learned->size(), 1u);
    // One level costs one point: 2 become 1 here and 0 after level 6. The refused level 7 takes
    // nothing.
    EXPECT_EQ(player.record().jobPoint, 1);
    EXPECT_EQ(player.record().jobDatas[1].curJobLevel, 5);
    EXPECT_EQ(skillOf(player, 201).HangUp, 0) << "an active skill waits to be chosen";
    EXPECT_TRUE(player.call(onJobUpgrade{3, 6}, R"({"Code":0,"Occupation":"1:10:10,3:6:6"})")->empty());
    player.call(onJobUpgrade{3, 7}, R"({"Code":2001})");
    EXPECT_EQ(player.record().jobPoint, 0);
}

TEST(CareerOperations, washUsesThePotionFirst) {
    for (const bool bPotion : {true, false}) {
        somebody player(beginner());
        if (bPotion) data_manager->PropData.addNewData(washWaterId, 1);
        player.call(onWash{}, R"({"Code":2001})");
        EXPECT_EQ(player.record().jobPoint, 2);
        player.call(onWash{});
        // The points of all levels come back: 2 + 10 + 4 = 16. The refused wash before it gave
        // none.
        EXPECT_EQ(player.record().jobPoint, 16);
        EXPECT_TRUE(player.record().jobDatas.empty() && player.record().skills.empty());
        // With the water his money stays at 5000; without it the wash costs 2000.
        EXPECT_EQ(player.record().userMoney, bPotion ? 5000 : 3000);
        EXPECT_EQ(player.held(washWaterId), 0);
    }
}

TEST(CareerOperations, loadouts) {
    somebody player(beginner());
    player.call(onLoadSkill{nDoubleId, ESU_LEAGUE});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.LoadSkill&SkillId=102&Type=4&_View=Json");
    EXPECT_EQ(skillOf(player, nDoubleId).League, 1);
    // The other league skill has Sort 4, so the new one gets 5.
    EXPECT_EQ(skillOf(player, nDoubleId).Sort, 5) << "after those that are in the league already";

    player.call(onLoadSkill{nDoubleId, ESU_HANGUP});
    player.call(onSetMainSkill{nDoubleId, ESU_HANGUP}, R"({"Code":2001})");
    EXPECT_EQ(skillOf(player, nStrikeId).HangUp, 2);
    player.call(onSetMainSkill{nDoubleId, ESU_HANGUP});
    // In a loadout 2 marks the main skill, 1 a loaded one and 0 one that is left out. Choosing a
    // new main skill turns the old one back to 1, so there are never two here.
    EXPECT_EQ(skillOf(player, nStrikeId).HangUp, 1);
    EXPECT_EQ(skillOf(player, nDoubleId).HangUp, 2);
    player.call(onUnLoadSkill{nDoubleId, ESU_HANGUP});
    EXPECT_EQ(skillOf(player, nDoubleId).HangUp, 0);
}
