/*
 * Checks the operations of the ladder, the melee and the team war, both what they read from an
 * answer and what they charge. Each test feeds a written answer to player.call() and compares the
 * returned structure, the request text and the record. Prices are taken on the game's side once
 * the server accepts, so a refusal must leave the money as it was.
 */
#include "logic/network/arena.h"
#include "logic/network/team_war.h"
#include "logic/text/text.h"
#include "tests/state/somebody.h"

TEST(ArenaOperations, readTheLadder) {
    somebody player;
    // The id needs more than 32 bits, and AttackForce comes as a string. Occupation packs triples
    // and Equipment pairs: "64520025:2" becomes {64520025, 2}.
    const std::string strRival = R"({"UserId":9000000000001,"UserName":"燕归","Level":31,"RaceId":3,"Npc":1,"Occupation":"1:10:10,3:4:20","Rank":7,"AttackForce":"4100","Equipment":"64520025:2,67500025:0"})";
    const rankPlayer rival{userId{9'000'000'000'001}, "燕归", 31, 3, 1, {{1, 10, 10}, {3, 4, 20}}, 7, 4100, {{64520025, 2}, {67500025, 0}}};
    // The second opponent has only a name: his missing fields must give empty lists and not spoil
    // the whole answer.
    const auto arena = player.call(onGetCompeteData{}, R"({"Code":0,"User":)" + strRival + R"(,"Other":[)" + strRival + R"(,{"UserName":"路人"}]})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.RaceInfo&_View=Json");
    ASSERT_EQ(arena->other.size(), 2u);
    EXPECT_EQ(arena->other[0], rival);
    EXPECT_TRUE(arena->other[1].equipsInfo.empty());
    // The answer says Npc 1 for the player as well, but his own entry is always set to 0.
    EXPECT_EQ(arena->self.npc, 0) << "nobody plays the player";

    EXPECT_EQ(player.call(onGetRankData{}, R"({"Code":0,"RaceList":[)" + strRival + "]}")->size(), 1u);
    // An answer without the list gives no result at all, while the empty list below is a result
    // with no players.
    EXPECT_FALSE(player.call(onGetRankData{}));
    EXPECT_EQ(player.call(onScuffleRank{}, R"({"Code":0,"ScuffleList":[]})")->size(), 0u);
}

TEST(ArenaOperations, takeTheirPrice) {
    somebody player({.userMoney = 100, .honorVal = 100'000});
    player.call(onBuyRankCompeteNumber{});
    EXPECT_EQ(data_manager->PlayerAttrData.getRankCompeteNumber(), 6);
    EXPECT_EQ(player.record().userMoney, 80);
    player.call(onBuyRankCompeteNumber{}, R"({"Code":2001})");
    EXPECT_EQ(player.record().userMoney, 80);

    const auto& stock = data_manager->ItemData.getSuitEquipDataByLevel(30);
    // Guards stock[0], which all the lines below use for the id and the price.
    ASSERT_FALSE(stock.empty());
    player.call(onHonor{stock[0]->equipId}, text(R"({"Code":0,"BagEquipment":[{"EquipmentId":5,"GoodsId":)", stock[0]->equipId, "}]}"));
    EXPECT_EQ(player.server.takeRequest(), text("_Service=ZkMain.Honor&GoodsId=", stock[0]->equipId, "&_View=Json"));
    EXPECT_EQ(player.record().honorVal, 100'000 - stock[0]->honorValue);
    EXPECT_EQ(data_manager->EquipData.getBagCount(), 1);
}

TEST(ArenaOperations, readTheMelee) {
    somebody player;
    // The wins are the second number of the first array, and the claimed step is the last number
    // of the second: [4,9] gives 9. An empty array gives 0, so a player who hasn't fought yet
    // reads as 0 and 0.
    const struct { std::string strState; int nWins, nClaimed; } tCases[] = {{"[[1700000000,5],[]]", 5, 0}, {"[[1700000000,9],[4,9]]", 9, 9}, {"[]", 0, 0}};
    for (const auto& [strState, nWins, nClaimed] : tCases) {
        const auto melee = player.call(onScuffle{}, R"({"Code":0,"Rank":12,"AttackForce":900,"ScuffleList":[{"UserId":3,"Win":2}],"ScuffleData":)" + strState + "}");
        EXPECT_EQ(melee->winField, nWins) << strState;
        EXPECT_EQ(melee->rewardField, nClaimed) << strState;
        EXPECT_EQ(melee->scuffleList[0].win, 2);
    }
    const auto nMoney = player.record().userMoney;
    EXPECT_EQ(*player.call(onScuffleReward{4}, R"({"Code":0,"Money":30})")->money, 30);
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.ScuffleReward&Number=4&_View=Json");
    EXPECT_EQ(player.record().userMoney, nMoney + 30);
}

TEST(TeamWarOperations, readTheTeam) {
    somebody player;
    // The flags come as 0 and 1, and may be strings, like Team.
    const auto info = player.call(onWarInfo{}, R"({"Code":0,"WarData":{"JoinWar":1,"Captain":0,"Team":"1"},"Time":1700000000000})");
    EXPECT_TRUE(info->bWarRegistered && !info->bCaptain && info->bTeam);
    EXPECT_EQ(info->time, 1'700'000'000'000);

    // Members are arrays read by position: id, name, race, force, professions, equipment. The
    // second one ends after the race, and still counts as a member.
    const std::string strTeam = R"({"Code":0,"Member":[[7,"燕归",3,4100,"1:10:10","64520025:2"],[8,"短",1]],"Captain":[9,"云中鹤",1,5000,"",""]})";
    const auto team = player.call(onWarTeamShow{}, strTeam);
    ASSERT_EQ(team->memberData.size(), 2u);
    EXPECT_EQ(team->memberData[0], (rankPlayer{.userId = userId{7}, .userName = "燕归", .raceId = 3, .jobDatas = {{1, 10, 10}}, .fightVal = 4100, .equipsInfo = {{64520025, 2}}}));
    EXPECT_EQ(team->captainData->fightVal, 5000);
    EXPECT_FALSE(player.call(onWarTeamShow{}, R"({"Code":0,"Member":[]})")->captainData);
    EXPECT_EQ(player.record().userMoney, 1000) << "a look is free";
}

TEST(TeamWarOperations, takeTheirPrice) {
    somebody player;
    player.call(onWarTeam{}, R"({"Code":2001})");
    player.call(onWarTeamReject{userId{7}}, R"({"Code":2001})");
    EXPECT_EQ(player.record().userMoney, 1000);
    player.call(onWarTeam{});
    // Asking for a team costs 50 and turning somebody down 20, which brings 1000 to 950 and then
    // to 930.
    EXPECT_EQ(player.record().userMoney, 950);
    player.call(onWarTeamReject{userId{9'000'000'000'001}});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkOther.WarTeamReject&WarUserId=9000000000001&_View=Json");
    EXPECT_EQ(player.record().userMoney, 930);
}
