/*
 * Gives reply texts directly to the functions that read logins, equipment and rewards, without
 * sending a request. They write into the player's data and announce changes as events, so the
 * tests check the stored values and also which events came, and in what order. The last test goes
 * through the packed form instead.
 */
#include "logic/data/player/player_info_manager.h"
#include "logic/network/decode.h"
#include "logic/network/read_equip.h"
#include "logic/network/read_player.h"
#include "logic/network/read_reward.h"
#include "logic/protobuf/login_pb.pb.h"
#include "tests/state/somebody.h"

#include <nlohmann/json.hpp>

namespace {

// Reads one reply, whatever request brought it.
template <class F> void withReply(std::string_view strReply, F f) {
    // The parsed body ends with this call, so f has to check or copy what it needs before it
    // returns.
    const auto body = nlohmann::json::parse(strReply);
    f(replyView(body));
}

} // namespace

TEST(LoginReply, becomesThePlayer) {
    player one;
    // Listens for both events, so that the check further down can show that the second one did not
    // come.
    eventLog<SavePlayerInfo, UpdatePlayerInfoChange> heard;
    // Numbers and texts are mixed on purpose, as in Level "12", and some lists hold entries that
    // can't be used.
    withReply(R"({"UserInfo":{"UserId":70000000001,"UserName":"云中鹤","Level":"12","Vip":2,"RaceId":3,"AllianceId":281474976710663,"Coin":4000000000,
        "Occupation":"1:10:30,4:0:30","Skill":[{"Id":101,"Type":1,"HangUp":2,"Scuffle":1,"Sort":3},{"Id":104,"Type":2,"Attack":0}],
        "DekaronData":"86400:2:1","HangUpData":"1005:0.9:-3:86400.5:0.5:1004","HangUpFastData":"86400:1","LotteryData":"1500:0,86400:3","RaceData":"86400:4",
        "RaceAttackData":"86500.000000:12.500000","ConfigData":3,"BuyCoinData":"","TaskData":"5:0,0:0,3:86400","PaymentCard":[[100,1],["200","8"]],
        "ActivityData":[["3","4"],[],[],[1,7]],"FestivalData":[2001],"StallList":[[2,0],[3,1],"x"],"PartnerCloseness":{"2":"4"},"HP":3000,"CritRate":"0.25"}})",
              [](const replyView& reply) { parseUserInfo(reply); });
    const auto& user = *data_manager->PlayerAttrData.getMainPlayerData();
    EXPECT_EQ(user.userId, userId{70'000'000'001});
    EXPECT_EQ(user.userLevel, 12);
    // 281474976710663 is 2^48 + 7, and only the 7 is kept.
    EXPECT_EQ(user.gangId, 7) << "the short id";
    // Four billion is more than the purse holds, so it is cut to the limit.
    EXPECT_EQ(user.userGold, GOLD_MAX);
    EXPECT_EQ(user.jobDatas, (std::vector<jobEntry>{{1, 10, 30}, {4, 0, 30}}));
    // Skill 104 names no HangUp and says Attack 0, yet all five of its switches come out as 1.
    // Skill 101 keeps its HangUp 2.
    EXPECT_EQ(user.skills, (std::vector<skillEntry>{{.SkillId = 101, .Type = 1, .HangUp = 2, .Scuffle = 1, .Sort = 3},
                                                    {.SkillId = 104, .Type = 2, .HangUp = 1, .Attack = 1, .Defense = 1, .League = 1, .Scuffle = 1}}));
    EXPECT_EQ(user.dekaronData, (dekaronCounter{86400, 2, 1}));
    // The current map is the last part of HangUpData, not the 1005 at its start.
    EXPECT_EQ(user.hangUpData.Cur_Map, 1004);
    EXPECT_EQ(user.lotteryData, (std::vector<lotteryEntry>{{1500, 0}, {86400, 3}}));
    EXPECT_EQ(user.hangUpSettingData, 3);
    EXPECT_EQ(user.refreshData, (dayCounter{getTodayTimestamp(), 5})) << "a reply without the counter means that the day has just begun";
    // The entries of TaskData are found by their place, and the kinds count from 1, hence the - 1.
    // The third entry is 3:86400.
    EXPECT_EQ(user.doneTaskData[ETF_SIGN_LOGIN - 1], (doneTask{3, 86400}));
    EXPECT_EQ(user.cardData, (std::vector<cardEntry>{{100, 1}, {200, 8}}));
    EXPECT_EQ(user.doneActivityData[EAF_OPEN_SERVER], (claimList{3, 4}));
    // The empty lists in between still count, or the fourth would land under another activity.
    EXPECT_EQ(user.doneActivityData[EAF_GROWTH_PLAN], (claimList{1, 7}));
    // The "x" among the pairs is skipped and doesn't spoil the others.
    EXPECT_EQ(user.chargeData, (std::map<int, int>{{2, 0}, {3, 1}}));
    EXPECT_EQ(user.buddyRelations, (std::map<int, int>{{2, 4}}));
    EXPECT_EQ(data_manager->PlayerInfoManager.getMainPlayerInfo()->maxHP, 3000);
    EXPECT_DOUBLE_EQ(data_manager->PlayerInfoManager.getMainPlayerInfo()->getBaseAttrVal(EPAI_CRIT_RATE), 0.25);
    EXPECT_EQ(heard.take(), "SavePlayerInfo") << "old attributes of another login are nothing to compare with";
    EXPECT_EQ(one.host.asked.back(), "setRoleLevel 12");
    // A reply without UserInfo gives nullptr and leaves the player as he was, which the level
    // below confirms.
    withReply(R"({"Code":0})", [](const replyView& reply) { EXPECT_EQ(parseUserInfo(reply), nullptr); });
    EXPECT_EQ(user.userLevel, 12);
}

TEST(EquipReplies, fillTheBagWithWhatWasNotSold) {
    somebody player;
    eventLog<SortEquipData, EquipDataChg> heard;
    withReply(R"({"EquipmentList":[{"EquipmentId":"1","GoodsId":60503031,"AttrbuteData":"101:50,205:3","GemStoneData":"1101,,1102","GodlyData":""},
                                   {"EquipmentId":2,"GoodsId":60203010,"Sell":120}, 5], "BagEquipment":[]})",
              [&](const replyView& reply) {
                  // Two of the three entries are pieces; the 5 is dropped. Both are returned, but
                  // the one with a Sell price isn't put into the bag. No event comes from this
                  // function itself.
                  EXPECT_EQ(praseEquips(reply["EquipmentList"]).size(), 2u);
                  EXPECT_EQ(heard.take(), "");
                  // An empty list is still a valid answer and is announced. It doesn't clear the
                  // bag: piece 1 is found there afterwards.
                  EXPECT_TRUE(parseBagPackEquip(reply)->empty());
                  EXPECT_EQ(heard.take(), "SortEquipData EquipDataChg");
                  // Here BagEquipment is missing altogether, so there is neither a result nor an
                  // event.
                  EXPECT_FALSE(parseBagPackEquip(reply["EquipmentList"]));
                  EXPECT_EQ(heard.take(), "");
              });
    ASSERT_EQ(data_manager->EquipData.getBagCount(), 1);
    const auto& piece = *data_manager->EquipData.getDataWithId(equipId{1});
    // The gap between the two commas gives no stone, not a stone 0.
    EXPECT_EQ(piece.GemStoneData, (std::vector<int>{1101, 1102}));
    EXPECT_EQ(piece.AttrbuteData.back(), (attrEntry{205, 3}));
    EXPECT_FALSE(piece.IsGodlyEquip()) << "no godly text, no godly piece";
}

TEST(RewardReplies, creditWhatTheyName) {
    somebody player;
    eventLog<UpdatePlayerGoldChange, UpdatePlayerMoneyChange, SortEquipData, EquipDataChg, UpdatePropItemInfo> heard;
    const auto nGold = player.record().userGold;
    withReply(R"({"Coin":0,"Honor":"7","Conversion":40,"AllianceDedicate":40,"EquipmentList":[{"EquipmentId":1,"GoodsId":60503031,"Sell":9}]})", [&](const replyView& reply) {
        const auto won = parseReward(reply);
        // Coin 0 was named, so it is a value and is announced. Money was not named, so it stays
        // empty and silent.
        EXPECT_EQ(*won.coin, 0);
        EXPECT_EQ(*won.conversion, 40);
        EXPECT_FALSE(won.money);
        EXPECT_EQ(heard.take(), "UpdatePlayerGoldChange SortEquipData EquipDataChg");
        EXPECT_EQ(data_manager->EquipData.getBagCount(), 1) << "a reward is kept, whatever it would sell for";
    });
    withReply(R"({"Coin":5,"Prop":[],"EquipmentList":[{"EquipmentId":2,"GoodsId":60503031,"Sell":9}]})", [&](const replyView& reply) {
        // Unlike parseReward, parseGift only returns the piece: the bag count stays at 1 and no
        // bag event comes. The empty Prop list is announced all the same, before the gold.
        EXPECT_EQ(parseGift(reply).equip.size(), 1u);
        EXPECT_EQ(heard.take(), "UpdatePropItemInfo UpdatePlayerGoldChange");
    });
    EXPECT_EQ(data_manager->EquipData.getBagCount(), 1);
    // The two replies add 0 and 5.
    EXPECT_EQ(player.record().userGold, nGold + 5);
    EXPECT_EQ(player.record().honorVal, 7);
}

TEST(LoginReply, aPartnerWithoutHisNumberEndsNoLogin) {
    Login login;
    login.set_code(0), login.set__gjs("k");
    login.mutable_userinfo()->set_userid(5);
    // Only the level is set, so the entry doesn't say which partner it belongs to.
    login.mutable_userinfo()->add_partnercloseness()->set_level(3);
    // The default -1 would show if the decoding had given up on the whole message because of that
    // one entry.
    EXPECT_EQ(decodePackedReply(packedReply::login, login.SerializeAsString()).value("Code", -1), 0);
}
