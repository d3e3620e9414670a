/*
 * Plays logins against a scripted server and checks what reaches the request, the session and the
 * player's state. A test sets the form and the canned answer first, then sends the request and
 * lets a little time pass before it looks at the result. The same reply is run as JSON text and as
 * a packed message, and both must leave the same player. Other tests follow a refused or failed
 * login, what the console prints, and the copy kept in login.pb.
 */
#include "logic/network/login.h"

#include "logic/config.h"
#include "logic/game.h"
#include "logic/network/read_player.h"
#include "logic/text/result_codes.h"
#include "tests/kit/online_player.h"
#include "tests/state/somebody.h"

#include <nlohmann/json.hpp>

namespace {

// AllianceId is 2^48 + 7, and the game's short team id is the 7. The goods are spread over the
// login and its Offline part, so a reader that skips either gets wrong sums: coins 100 + 50, goods
// 5001 3 + 2.
const std::string strFullLogin = R"({"Code":0,"_GJS":"k2","UserInfo":{"UserId":70000000001,"UserName":"云中鹤","Level":12,"RaceId":3,"AllianceId":281474976710663,"AccountId":"acc","Coin":100,"HP":3000},
    "BodyEquipment":[{"EquipmentId":1,"GoodsId":60503031,"Position":5}],"BagEquipment":[{"EquipmentId":2,"GoodsId":60103050}],"Prop":[{"GoodsId":5001,"Number":3}],
    "Offline":{"OfflineTimes":3600,"BattleNumber":9,"WinNumber":8,"HangUpData":"1005:0.9:1:0:0:1004","Experience":5,"Coin":50,"Money":0,"Level":0,
               "EquipmentList":[{"EquipmentId":3,"GoodsId":60103050,"Quality":4},{"EquipmentId":4,"GoodsId":60103050,"Quality":4,"Sell":120}],"Prop":[{"GoodsId":5001,"Number":2}]}})";

// The bag holds pieces 2 and 3: piece 1 is worn, and piece 4 has a Sell price of 120, so it only
// appears in the offline report.
void expectFullLogin(const somebody& he) {
    EXPECT_EQ(gGame->nUserId, 70'000'000'001);
    EXPECT_EQ(gGame->strUserName, "云中鹤");
    EXPECT_EQ(gGame->nRaceId, 3);
    EXPECT_EQ(gGame->nTeamId, 7);
    EXPECT_EQ(he.record().userGold, 150) << "with what the idle hours brought";
    EXPECT_EQ(he.held(5001), 5);
    EXPECT_EQ(data_manager->EquipData.getBagCount(), 2) << "the sold piece is only reported";
    // Stops here when there is no report, because the lines below dereference it.
    ASSERT_TRUE(gGame->offlineInfo);
    EXPECT_EQ(gGame->offlineInfo->nMapId, 1004);
    EXPECT_EQ(gGame->offlineInfo->nSale, 120);
    // Rows are counted from WHITE, so quality 4 is found at VIOLET - WHITE. Both offline pieces
    // are in nTotal, the sold one also in nSale.
    const auto& row = gGame->offlineInfo->equips[VIOLET - WHITE];
    EXPECT_EQ(std::tuple(row.sName, row.nQuality, row.nTotal, row.nSale), std::tuple("紫色装备", 4, 2, 1));
}

} // namespace

TEST(Login, fillsThePlayerInBothForms) {
    for (const bool bPacked : {false, true}) {
        SCOPED_TRACE(bPacked ? "packed" : "JSON");
        somebody he;
        showLogin();
        g->IS_PB_ENABLED = bPacked;
        g->bWaitForServer = true;
        he.server.setAnswer([=](const std::string&) { return bPacked ? encodePackedReply(packedReply::login, nlohmann::json::parse(strFullLogin)) : strFullLogin; });
        // Starts at a value that no reply here carries, so 0 can only come from the handler.
        int nCode = 99;
        gNetwork->send(onLogin{.nServerId = 1, .nChannelId = 3, .nPlatfromId = 1, .strAccountId = "acc"}, [&](const auto& answer) { nCode = answer.nCode; });
        he.one.pass(0.01);
        // Device fields that were not set still go out as empty keys, and there is no _GJS, since
        // the session only comes with the answer.
        EXPECT_EQ(he.server.takeRequest(),
                  "_Service=ZkMain.AutoLogin&GroupId=7&ChannelId=3&PlatformId=1&DeviceId=&DeviceOsver=&DeviceType=&DeviceIdfavalue=&AccountId=acc&Version=1.0.2&_View=Json");
        EXPECT_EQ(nCode, 0);
        EXPECT_EQ(gNetwork->strSession, "k2");
        EXPECT_EQ(gGame->strAccountId, "acc");
        EXPECT_EQ(std::ranges::count(he.one.host.asked, "saveUid acc"), 1);
        expectFullLogin(he);
    }
}

// Both forms of a login give the same state, down to what is missing.
TEST(Login, meansTheSameInBothForms) {
    // The second reply has hardly more than a user id. It shows that fields left out are read
    // alike from JSON and after a trip through the packed form.
    for (const auto& strReply : {strFullLogin, std::string(R"({"Code":0,"_GJS":"k","UserInfo":{"UserId":1}})")}) {
        somebody he;
        const auto reply = nlohmann::json::parse(strReply);
        const auto packed = decodePackedReply(packedReply::login, encodePackedReply(packedReply::login, reply));
        EXPECT_EQ(readUserInfo(replyView(packed)["UserInfo"]), readUserInfo(replyView(reply)["UserInfo"]));
    }
}

TEST(Login, bringsTheSamePlayerFromTheServerInBothForms) {
    std::vector<std::pair<UserInfo, std::vector<dropEquip>>> tPlayers;
    for (const bool bPacked : {false, true}) {
        auto settings = quietSettings();
        settings.IS_PB_ENABLED = bPacked;
        onlinePlayer he(1, settings);
        he.give("10000_1002_500|30000_5001_3|40000_60103050_1");
        // The record is copied, because the next round logs in another player. The references
        // point into tPlayers and hold only until the next emplace_back.
        auto& [user, tPieces] = tPlayers.emplace_back(*data_manager->PlayerAttrData.getMainPlayerData(), std::vector<dropEquip>());
        for (const auto eWhere : {EEAT_BODY, EEAT_BAG})
            for (const auto* pPiece : data_manager->EquipData.getDataArray(eWhere)) tPieces.push_back(*pPiece);
    }
    // Two empty lists would be equal as well, so the comparison below needs at least one piece.
    EXPECT_FALSE(tPlayers[0].second.empty());
    EXPECT_EQ(tPlayers[0], tPlayers[1]);
}

// Code 3003 is no success, yet its session must be kept: the creation that follows is sent with
// it.
TEST(Login, goesOnWithANewRole) {
    somebody he;
    g->IS_PB_ENABLED = false;
    g->bWaitForServer = true;
    he.server.setAnswer([](const std::string&) { return R"({"Code":3003,"_GJS":"k=1"})"; });
    std::vector<int> tCodes;
    const auto note = [&](const auto& answer) { tCodes.push_back(answer.nCode); };
    gNetwork->send(onLogin{}, note);
    he.one.pass(0.03);
    // Empties the record of requests, so that the count below covers only the refused name.
    he.server.takeRequests();
    gNetwork->send(onCreate{.strUserName = "a=b"}, note);
    he.one.pass(0.03);
    EXPECT_EQ(he.server.takeRequests().size(), 0u) << "such a name is never sent";
    he.server.setAnswer([](const std::string&) { return strFullLogin; });
    gNetwork->send(onCreate{.strUserName = "云中鹤", .nRaceId = 3}, note);
    he.one.pass(0.03);
    // The session k=1 holds an equals sign itself and is sent back unchanged, as the last
    // parameter.
    EXPECT_EQ(he.server.takeRequest(), "_Service=ZkMain.AddUser&UserName=云中鹤&RaceId=3&_View=Json&_GJS=k=1");
    // The -1 in the middle was given without the server, and it didn't spoil the creation after
    // it.
    EXPECT_EQ(tCodes, (std::vector{3003, -1, 0}));
    EXPECT_EQ(gNetwork->strSession, "k2");
    expectFullLogin(he);
}

TEST(Login, thatFailsForgetsTheSession) {
    somebody he;
    g->bWaitForServer = true;
    g->IS_PB_ENABLED = false;
    // One answer fails as HTTP, the other arrives but has no Code. Its session "new" must not be
    // taken over either.
    for (const auto& reply : {cannedReply::status(500), cannedReply(R"({"_GJS":"new"})")}) {
        gNetwork->strSession = "old";
        he.server.setAnswer([=](const std::string&) { return reply; });
        // Starts as success, so that the -1 must have been delivered.
        int nCode = 0;
        gNetwork->send(onLogin{}, [&](const auto& answer) { nCode = answer.nCode; });
        he.one.pass(0.03);
        EXPECT_EQ(nCode, -1);
        EXPECT_EQ(gNetwork->strSession, "");
        EXPECT_TRUE(he.one.host.hasPrinted("onLogin error!! nCode:-1")) << "the console names the operation as the program does";
    }
}

TEST(VersionCheck, choosesTheServerAndLetsAllButOldClientsPass) {
    somebody he;
    he.server.setAnswer([](const std::string&) { return R"({"Code":2004})"; });
    // Here call hands back the answer itself, so no time has to be passed by hand. The server
    // number is not part of the request.
    EXPECT_EQ(gNetwork->call(onCheckVersion{.nServerId = 1, .sVersion = "1.0.2"}).nCode, CODE_OLD_VERSION);
    EXPECT_EQ(he.server.takeRequest(), "_Service=ZkMain.Version&Version=1.0.2&_View=Json");
}

TEST(Login, leavesNothingInTheTraceThatLogsSomebodyIn) {
    somebody he;
    gNetwork->send(onLogin{.nServerId = 1, .strAccountId = "account-7", .strDeviceId = "device-8"});
    he.one.pass(0.02);
    // Proves that the request was traced at all; without it the next check would also hold for an
    // empty console.
    EXPECT_TRUE(he.one.host.hasPrinted("ZkMain.AutoLogin"));
    EXPECT_FALSE(he.one.host.hasPrinted("account-7") || he.one.host.hasPrinted("device-8"));
}

TEST(Login, isKeptForALookWithoutItsSession) {
    somebody he;
    g->bWaitForServer = true;
    // Logs in once with the given reply and returns what login.pb holds afterwards, or an empty
    // text when there is no such file.
    const auto keptAfter = [&](const std::string& strReply) {
        he.server.setAnswer([=](const std::string&) { return strReply; });
        gNetwork->send(onLogin{.nServerId = 1});
        he.one.pass(0.02);
        return gHost->files.read_file(g_shell->device_local_path() + "/login.pb").value_or("");
    };
    auto reply = nlohmann::json::parse(strFullLogin);
    const auto strKept = keptAfter(encodePackedReply(packedReply::login, reply));
    EXPECT_EQ(gNetwork->strSession, "k2");
    // The expected copy is the same reply without its session, though the running game has just
    // taken k2 from it.
    reply.erase("_GJS");
    // Both sides are decoded first, so the fields are compared and not the bytes.
    EXPECT_EQ(decodePackedReply(packedReply::login, strKept), decodePackedReply(packedReply::login, encodePackedReply(packedReply::login, reply)));
    // Neither text is a packed login, not even the second with its Code 0. The file from the first
    // login must survive both.
    for (const std::string strNone : {"<html>", R"({"Code":0,"_GJS":"k3"})"}) EXPECT_EQ(keptAfter(strNone), strKept) << "not written: " << strNone;
}
