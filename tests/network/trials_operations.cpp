/*
 * Checks what replies about the league, the training and the mirrors do to the player's data, and
 * compares the formulas for training costs and success rates with fixed values. A request is
 * charged only when its reply is a success, and a refused one leaves both data and money as they
 * were. The league test also walks through the floor tables to see that their references can be
 * resolved.
 */
#include "logic/data/trials/baiyin_data.h"
#include "logic/data/trials/champion_data.h"
#include "logic/data/trials/champion_training.h"
#include "logic/data/trials/trail_baiyin_boss_data.h"
#include "logic/data/trials/trail_data.h"
#include "logic/network/trials.h"
#include "logic/text/text.h"
#include "tests/state/somebody.h"

TEST(TrialsOperations, league) {
    somebody player;
    const auto& trail = data_manager->TrailData;
    const auto leagueOf = [](int nFloor) { return text(R"({"Code":0,"LeagueData":")", getTodayTimestamp(), ":", nFloor, ":", nFloor, ":1:5:6\"}"); };
    player.call(onLeagueInfo{}, leagueOf(1004));
    EXPECT_EQ(trail.getLeagueData()->id, 1004);
    player.call(onLeagueFinsh{}, R"({"Code":5})");
    EXPECT_EQ(trail.getLeagueData()->id, 1004);
    EXPECT_EQ(player.record().userMoney, 1000) << "a refusal costs nothing";
    player.call(onLeagueFinsh{}, leagueOf(1005));
    EXPECT_EQ(trail.getLeagueData()->id, 1005);
    // Finishing costs 999, taken off once the reply is accepted.
    EXPECT_EQ(player.record().userMoney, 1);
    player.call(onLeagueInfo{}, R"({"Code":5})");
    EXPECT_EQ(trail.getLeagueData()->id, 1005) << "it stays where it was";

    for (const auto& [nId, floor] : data_manager->BaiyinData.all()) {
        // Holds for the last floor too, which therefore has to name a floor that exists.
        EXPECT_TRUE(data_manager->BaiyinData.get_data(floor.nextId)) << nId;
        EXPECT_TRUE(data_manager->TrailBaiyinBossData.get_data(floor.bossId)) << nId;
        for (const auto& drop : floor.dropEquips) EXPECT_TRUE(data_manager->ItemData.getEquipData(drop.id)) << nId;
    }
}

TEST(TrialsOperations, training) {
    somebody player;
    // The first entry holds the maximum and the current value, which may come as a string; the
    // entries after it are the single trainings, with the level in front.
    player.call(onTraining{}, R"({"Code":0,"TrainingData":[[5000,"120",0,1],[3,40],[0,0],[0,0],[7,1]]})");
    const auto& training = *player.record().championTrainingData;
    EXPECT_EQ(std::pair(training.nMax, training.nCurrent), std::pair(std::int64_t{5000}, std::int64_t{120}));
    EXPECT_EQ(training.trainings[ETT_VITALITY].nLevel, 7);

    player.call(onTrainingPromote{}, R"({"Code":0,"TrainingData":[[6000,120,2,1]]})");
    // Charged by row 2, which matches the third number in this reply. The reply before had 0
    // there, so counting on from it would give row 1.
    EXPECT_EQ(player.record().userMoney, 1000 - data_manager->ItemData.getVipBuyData(2)->trainCost);
    // Coin is what the upgrade cost here and is taken off: 1'000'000 - 50'000. In a market reply
    // the same key adds gold.
    player.call(onTrainingUpgrade{ETT_DEXTERITY, true}, R"({"Code":0,"Coin":50000,"TrainingData":[[6000,0,2,1]]})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.TrainingUpgrade&AttrbuteId=3&One=1&_View=Json");
    EXPECT_EQ(player.record().userGold, 950'000);
    player.call(onTrainingUpgrade{ETT_DEXTERITY});
    // One is left out of the body when it is not wanted, and is not sent as 0.
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.TrainingUpgrade&AttrbuteId=3&_View=Json");
    EXPECT_EQ(player.record().userGold, 950'000);

    // Need fits 600 + 60n + n², and gold 50'000 + 1000n + n². Level 25 gives 600 + 1500 + 625 =
    // 2725 and 50'000 + 25'000 + 625 = 75'625.
    const struct {
        std::int64_t nLevel, nNeed, nGold, nBonus;
    } tCases[] = {{0, 600, 50'000, 0}, {10, 1300, 60'100, 101}, {25, 2725, 75'625, 272}, {999, 1'058'541, 2'047'001, 59'490}};
    for (const auto& [nLevel, nNeed, nGold, nBonus] : tCases) EXPECT_EQ(std::tuple(getTrainNeed(nLevel), getTrainGold(nLevel), getTrainBonus(nLevel)), std::tuple(nNeed, nGold, nBonus)) << nLevel;
}

TEST(TrialsOperations, mirrorsAndTalents) {
    somebody player;
    const auto& champion = data_manager->ChampionData;
    EXPECT_FALSE(champion.countSuccessRate(1)) << "nobody has told the fight value yet";
    const auto mirrors = player.call(onGetMirrorInfo{}, R"({"Code":0,"MirrorList":[{"UserId":5,"Occupation":"11:3:3","Equipment":[[60503031,4],["60103050","2"]],"Status":1,"AttackForce":90},{"UserId":6,"Status":0,"AttackForce":1500}],
        "TalentData":[[2,"6",1],[3,4,1],[7,1,"1"],[999,5,1]]})");
    EXPECT_EQ((*mirrors)[0].equipsInfo, (std::vector<equipLook>{{60503031, 4}, {60103050, 2}}));
    EXPECT_EQ((*mirrors)[0].jobDatas.size(), 1u);
    EXPECT_TRUE((*mirrors)[0].status && !(*mirrors)[1].status);
    EXPECT_EQ(champion.getTalentInfo(2)->level, 6);
    // Talents 2, 3 and 7 are all marked active but belong to two types, so 2 gives way to a later
    // one. The unknown 999 does not show up.
    EXPECT_EQ(champion.getActiveTalentDatas(), (std::map<int, int>{{1, 3}, {2, 7}})) << "the later one of a type";
    EXPECT_EQ(champion.countSuccessRate(2), champion.getSuccessRate(6, 1500)) << "the last mirror's fight value counts";

    // Base levels: 1 from 0, 2 from 500, 3 from 1000; rates: 0.9 from 0 levels above, 0.7 from 2, 0.5 from 4 ... 0.05 from 16.
    const struct {
        int nLevel;
        std::int64_t nFightVal;
        double fRate;
    } tCases[] = {{1, 0, 0.9}, {1, 500, 1}, {2, 500, 0.9}, {4, 999, 0.7}, {7, 1000, 0.5}, {99, 0, 0.05}};
    // Level 4 at 999 has base level 2, so it is 2 above and gets 0.7. Level 1 at 500 is below its
    // base and is certain to succeed.
    for (const auto& [nLevel, nFightVal, fRate] : tCases) EXPECT_DOUBLE_EQ(champion.getSuccessRate(nLevel, nFightVal), fRate) << nLevel;

    // The request is answered although the attempt failed, so success has to be looked at
    // separately. The list in the reply replaces the old one: 3 and 7 are no longer active either.
    const auto tried = player.call(onMirrorStrength{2}, R"({"Code":0,"Success":0,"TalentData":[[2,6,0]]})");
    EXPECT_FALSE(tried->success);
    EXPECT_TRUE(champion.getActiveTalentDatas().empty());
    player.call(onMirrorActive{{2, 7, 11}});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.MirrorActive&TalentId=2,7,11&_View=Json");
    EXPECT_FALSE(player.call(onMirrorStrength{2}, R"({"Code":5})"));
}
