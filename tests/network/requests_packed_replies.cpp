/*
 * Checks that login and battle replies packed as protobuf messages decode to the JSON the rest of
 * the program reads. One test encodes JSON and decodes it again, another fills messages by hand to
 * pin down what unset fields turn into. The remaining two deal with bodies that are cut off or no
 * message at all: these must come out without a Code, so that they cannot pass for a success.
 */
#include "logic/network/decode.h"

#include "logic/network/network.h"
#include "logic/protobuf/hangup_pb.pb.h"
#include "logic/protobuf/login_pb.pb.h"
#include "logic/text/war_data.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

using nlohmann::json;

TEST(PackedReply, saysWhatTheJsonReplySays) {
    // Several values do not fit in 32 bits, such as 281474976710663, so a narrow field would
    // change them. The empty lists inside ActivityData matter too, since dropping one would shift
    // those after it.
    const auto login = json::parse(R"({
        "Code": 0, "_GJS": "a=b", "UserInfo": {
            "UserId": 20000000005, "UserName": "名;字", "Level": 12, "AllianceId": 281474976710663, "HP": 5000000000, "CritRate": 0.25, "AttackForce": 777,
            "Occupation": "3:5:40,7:1:0", "DekaronData": "86400:2:1", "HangUpData": "1005:0.500000:-3:86400.500000:12.250000:1004", "HangUpFastData": "86400:1",
            "LotteryData": "11:0,86400:2", "RaceData": "86400:4", "RaceAttackData": "86400.500000:3.000000", "BuyCoinData": "86400:3", "RefreshData": "86400:0", "OnlineData": "86400:9",
            "TaskData": "5:0,1:0,3:86400,2:0,0:0,15:86400,0:0", "ConfigData": 5, "AccountId": "acc", "FestivalData": [1001, 2002],
            "PaymentCard": [[86400, 1], [86500, 8]], "StallList": [[2, 0], [3, 1]], "PartnerCloseness": {"1": 3, "12": 5},
            "ActivityData": [[1, 2], [86400], [], [1, 7, 8], [], [], [], [86400, 3], [], [9]],
            "Skill": [{"Id": 101, "Type": 1, "Attack": 2, "HangUp": 1, "Sort": 3}]},
        "BodyEquipment": [{"EquipmentId": 20000000006, "GoodsId": 61000101, "Position": 5, "AttrbuteData": "101:50,205:3", "GodlyData": "3:2:40", "GemStoneData": "5001,5002"}],
        "BagEquipment": [], "Prop": [{"GoodsId": 5001, "Number": 7}],
        "Offline": {"OfflineTimes": 3600, "BattleNumber": 4, "Level": 1, "EquipmentList": [], "Prop": [], "Box": [{"BoxId": 4001, "Flag": 0}], "UserAttrbute": {"Strength": 5}}})");
    EXPECT_EQ(decodePackedReply(packedReply::login, encodePackedReply(packedReply::login, login)), login);

    // WarData leaves some fields empty and writes 0 in others. The text is compared as a whole, so
    // neither may turn into the other.
    const auto battle = json::parse(R"({
        "Code": 0, "Win": 1, "Type": 1, "Coin": 120, "HangUpData": "1005:0.500000:3:86400.500000:12.250000:1004", "Prop": [], "EquipmentList": [], "Box": [],
        "WarData": "0,0,1,Hero,3000,12,1001-3_2001-0;1,7,2,友,900,5,&2,501,9,Wolf,800,5,&1,11,,,0-0-0,0,,,0;21,,,,3,120,0,0,|1,21,2-101-5-1-2*3-0-0-0-1,7-301-4,8-9-10,3,3*4,,6;11,,,5,12,40-5,10-0,0-3,;12,,,,1,,,,|2,12,,,0-0-0,0,,,0"})");
    EXPECT_EQ(decodePackedReply(packedReply::battle, encodePackedReply(packedReply::battle, battle)), battle);
}

TEST(PackedReply, writesWhatIsAbsentAsTheReadersExpect) {
    HangUp battle;
    // The name holds the characters that separate the fields of WarData. They come out as their
    // full-width forms, or the text would be split in the wrong places.
    battle.mutable_wardata()->add_leftuser()->set_username("a&b;c,d");
    auto& step = *battle.mutable_wardata()->add_war();
    step.mutable_attack()->set_position(11);
    step.add_target()->set_position(21);
    const auto reply = decodePackedReply(packedReply::battle, battle.SerializeAsString());
    EXPECT_EQ(reply["WarData"], "0,0,0,a＆b；c，d,0,0,&&0,11,,,,0,,,0;21,,,,0,,,,");
    EXPECT_EQ(reply["Code"], 0);
    EXPECT_FALSE(reply.contains("HangUpData"));

    Login login;
    login.set_code(3003);
    // The coins do not appear in the decoded refusal, while the three lists do, though they are
    // empty.
    login.mutable_offline()->set_coin(500);
    EXPECT_EQ(decodePackedReply(packedReply::login, login.SerializeAsString()), json::parse(R"({"Code":3003,"BagEquipment":[],"BodyEquipment":[],"Prop":[]})"));
}

// The line went dead between two pieces of equipment: the message can be read, but half the bag is missing.
TEST(PackedReply, isNoLoginWithoutItsSession) {
    auto login = json::parse(R"({"Code":0,"UserInfo":{"UserId":5,"Level":3},"BagEquipment":[{"EquipmentId":1,"GoodsId":61000101}]})");
    // Only a success needs the session: the 3003 above has none either and keeps its Code.
    EXPECT_FALSE(decodePackedReply(packedReply::login, encodePackedReply(packedReply::login, login)).contains("Code"));
    login["_GJS"] = "key";
    EXPECT_EQ(decodePackedReply(packedReply::login, encodePackedReply(packedReply::login, login))["Code"], 0);
}

TEST(PackedReply, isNoSuccessWhenItSaysNothing) {
    // An empty body is a valid protobuf message with every field at its default, so it would read
    // as Code 0. The last body is a field's tag without its value.
    for (const std::string strBody : {"", "{\"Code\":0}", "<html>", "\x08"})
        EXPECT_FALSE(decodePackedReply(packedReply::login, strBody).contains("Code")) << strBody;
}
