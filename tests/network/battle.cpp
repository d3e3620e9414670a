/*
 * Sends battle requests through somebody::call to a test server and checks the request text, what
 * the reply is read into, and what changes in the player's record and the shared data_manager. The
 * second argument of call is the server's reply; the result tests false when that reply is a
 * refusal. Each test makes its own somebody, and steps within a test build on each other, so their
 * order matters. A fight travels as the WarData text and comes back as a log of actors, details
 * and gains.
 */
#include "logic/network/battle.h"

#include "logic/config.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/data/trials/trail_data.h"
#include "logic/events/battle.h"
#include "tests/state/somebody.h"

namespace {

// A piece of a JSON object without its braces, so that the tests can splice it into larger
// replies. The & separates the parts: the second one names Wolf, who is then found in actors[1],
// and the third gives the one entry of detail.
const std::string strFight = R"("WarData":"0,0,1,Hero,3000,12,&2,501,9,Wolf,800,5,&1,11,,,0,0,,,0;21,,,,3,800,0,0,","Win":1)";

} // namespace

TEST(BattleOperations, bringTheFightAndItsGains) {
    somebody he;
    const auto log = *he.call(onHangUpBoss{1004}, "{\"Code\":0,\"Type\":2,\"HangUpData\":\"1005:0.9:1:0:0:1004\",\"Coin\":50,\"Experience\":7,\"Level\":2,\"UserAttrbute\":{\"HP\":3100},"
                                                  "\"Prop\":[{\"GoodsId\":5001,\"Number\":3}],\"EquipmentList\":[{\"EquipmentId\":9}],\"Box\":[{\"BoxId\":4001,\"Flag\":1},7]," + strFight + "}");
    EXPECT_EQ(he.server.takeRequest(), "_Service=ZkMain.HangUpBoss&MapId=1004&_View=Json");
    EXPECT_EQ(log->actors[1][0].Name, "Wolf");
    EXPECT_EQ(log->detail.size(), 1u);
    // HangUpData begins with 1005 and ends with 1004, and the map he is on must not be taken from
    // the first number.
    EXPECT_EQ(log->hangup->Cur_Map, 1004);
    EXPECT_EQ(std::tuple(log->result.Win, log->result.Coin, log->result.Exp, log->result.Level, log->result.Type), std::tuple(1, 50, 7, 2, 2));
    // One prop, one piece and one box make 3. The bare 7 in the Box list is no record and is
    // dropped without spoiling the rest of the reply.
    EXPECT_EQ(log->props->size() + log->equips->size() + log->boxs.size(), 3u);
    // Unlike the gains, the new attributes count at once.
    EXPECT_EQ(data_manager->PlayerInfoManager.getMainPlayerInfo()->maxHP, 3100);
    EXPECT_EQ(he.held(5001), 0) << "gains are paid when the replay is over";
    // The 50 coins of the reply stand in log->result, while the gold he started with is untouched.
    EXPECT_EQ(he.record().userGold, 1'000'000);
}

// Who looks for a fault in a server's battle texts is told of an entry that ends before its damage.
TEST(BattleOperations, tellOfAMissingDamageList) {
    somebody he;
    // Both actor parts are empty here, which the reader must bear. The round has three entries
    // split by semicolons: 21 stops after its fifth field and is told of, while 22 has the damage
    // field, though empty, and is not. Hence a count of 1.
    const auto battle = he.call(onMirrorPk{userId{7}}, R"({"Code":0,"Win":1,"Type":6,"WarData":"&&1,11,,,0,0,,,0;21,,,,3;22,,,,3,,,,"})");
    // The checks run from left to right, so front() is not reached when the call was refused or
    // detail is empty.
    ASSERT_TRUE(battle && (*battle)->detail.size() == 1 && (*battle)->detail.front().size() == 3);
    EXPECT_EQ(std::ranges::count(he.one.host.printed, "...."), 1);
}

// And of each whose hits differ in number from what they did.
TEST(BattleOperations, tellOfEachEntryWithUnequalLists) {
    somebody he;
    // After the damage of 5, entry 21 has a 0 and then an empty list, entry 22 an empty list and
    // then a 0. One list holds one value and the other none in both, which makes two messages.
    he.call(onMirrorPk{userId{7}}, R"({"Code":0,"Win":1,"Type":6,"WarData":"&&1,11,,,0,0,,,0;21,,,,3,5,0,,;22,,,,3,5,,0,"})");
    EXPECT_EQ(std::ranges::count(he.one.host.printed, "error.... not equal... "), 2);
}

TEST(BattleOperations, keepTheLastFightForALook) {
    somebody he;
    // Reads the file again at each call, and gives an empty text when there is none.
    const auto kept = [] { return gHost->files.read_file(g_shell->device_local_path() + "/log.txt").value_or(""); };
    he.call(onHangUpBoss{1001}, "{\"Code\":0," + strFight + "}");
    const auto strKept = kept();
    // An empty text is found in any string, so the check for emptiness is needed to prove that
    // something was written.
    EXPECT_TRUE(strFight.find(strKept) != strFight.npos && !strKept.empty()) << strKept;
    he.call(onHangUpBoss{1001});
    EXPECT_EQ(kept(), strKept) << "a reply without a fight";
}

TEST(BattleOperations, writeTheirRequests) {
    somebody he;
    const auto sent = [&](const auto& request) {
        he.call(request, "{\"Code\":0," + strFight + "}");
        return he.server.takeRequest();
    };
    EXPECT_EQ(sent(onHangUp{1001}), "_Service=ZkMain.HangUp&MapId=1001&_View=Json");
    EXPECT_EQ(sent(onMailWarData{mailId{5}}), "_Service=ZkOther.MailWarData&MailId=5&_View=Json");
    // This user id does not fit into 32 bits and must reach the request whole.
    EXPECT_EQ(sent(onGetPvpData{userId{70'000'000'001}, 4}), "_Service=ZkMain.RacePk&UserId=70000000001&Rank=4&_View=Json");
    EXPECT_EQ(sent(onMirrorPk{userId{3}}), "_Service=ZkMain.MirrorAttack&OtherId=3&_View=Json");
    EXPECT_EQ(sent(onScufflePk{userId{3}}), "_Service=ZkMain.ScufflePk&UserId=3&_View=Json");
    EXPECT_EQ(sent(onScuffleSkip{userId{3}}), "_Service=ZkMain.ScufflePk&UserId=3&Skip=1&_View=Json");
    EXPECT_EQ(sent(onBattleSetting{5}), "_Service=ZkMain.UserConfig&ConfigData=_5&_View=Json");
    // An accepted setting is also written to his record, so it holds without another login.
    EXPECT_EQ(he.record().hangUpSettingData, 5);
}

TEST(BattleOperations, tellTheArena) {
    somebody he;
    eventLog<RackPkStart> heard;
    EXPECT_FALSE(he.call(onGetPvpData{}, R"({"Code":-1})"));
    EXPECT_EQ(he.record().raceTimeData.time, 0);
    EXPECT_TRUE(he.call(onGetPvpData{}));
    // The log was listening during the refused call too; one name here means that the refusal sent
    // no event.
    EXPECT_EQ(heard.take(), "RackPkStart");
    EXPECT_EQ(he.record().raceTimeData.time, now()) << "the next one has to wait";
}

TEST(BattleOperations, keepTheLeague) {
    somebody he;
    const auto strToday = std::to_string(getTodayTimestamp());
    he.call(onLeague{}, R"({"Code":0,"SurpluesTimes":60,"LeagueData":")" + strToday + ":1009:1007\"}");
    // The text starts with the day it belongs to. It is today's, so its last number, 1007, becomes
    // the id; it ends before a sweep time, which then reads -1.
    EXPECT_EQ(data_manager->TrailData.getLeagueData()->id, 1007);
    EXPECT_EQ(data_manager->TrailData.getLeagueData()->sweepTime, -1);
    he.call(onLeague{}, R"({"Code":0,"SurpluesTimes":60,"LeagueData":"86400:1009:1007:1:5:6"})");
    const auto& league = *data_manager->TrailData.getLeagueData();
    // The stamp 86400 is not today's, so 1009, 1007 and the numbers after them are dropped for the
    // first league, 1001. The 60 has its own field in the reply and does not depend on that stamp.
    EXPECT_EQ(std::tuple(league.id, league.maxId, league.state, league.sweepTime, league.surpluesTimes), std::tuple(1001, 1001, 0, 0, 60)) << "a text of another day says nothing";
}

TEST(BattleOperations, takeTheirPrice) {
    somebody he;
    const auto* pFirst = data_manager->ItemData.getVipBuyData(1);
    // With a price of 0 the subtractions below would hold even if nothing were ever taken.
    ASSERT_TRUE(pFirst && pFirst->fastBattleCost > 0 && pFirst->buyBossCost > 0);

    const auto won = he.call(onHangUpFast{}, R"({"Code":0,"Time":7200,"BattleNumber":100,"WinNumber":90,"Experience":0,"Coin":500,"Money":0,"Level":0,"HangUpData":"1:2:3"})");
    EXPECT_EQ(std::tuple(won->nTimes, won->nMapId, won->nWinCount), std::tuple(7200, 0, 90));
    EXPECT_EQ(he.record().userMoney, 1000 - pFirst->fastBattleCost);
    EXPECT_EQ(he.record().userGold, 1'000'500);
    EXPECT_EQ(data_manager->PlayerAttrData.getHangUpFastNumber(), 1);

    // Read again because the fast battle has already been paid from the same purse.
    const auto nMoney = he.record().userMoney;
    EXPECT_TRUE(he.call(onBuyBoss{}));
    EXPECT_EQ(he.record().userMoney, nMoney - pFirst->buyBossCost);
    // The purchase leaves 4 tries. The accepted sweep takes one and leaves 3, and the refused one
    // takes none.
    EXPECT_EQ(data_manager->PlayerAttrData.getDekaronBossNumber(), 4);
    EXPECT_EQ(he.call(onSweep{1001}, R"({"Code":0,"Coin":70})")->coin, 70);
    EXPECT_EQ(data_manager->PlayerAttrData.getDekaronBossNumber(), 3);
    EXPECT_FALSE(he.call(onSweep{1001}, R"({"Code":-1})"));
    EXPECT_EQ(data_manager->PlayerAttrData.getDekaronBossNumber(), 3);
}
