/*
 * Feeds canned replies about mails and other players to the game and checks what is stored,
 * announced and returned. Mails go from the list into mailData, where claiming or removing takes
 * them out again. Profiles are handed to the caller and leave the player's own data alone.
 */
#include "logic/data/chat/mail_data.h"
#include "logic/events/chat.h"
#include "logic/network/mail.h"
#include "logic/network/profile.h"
#include "tests/state/somebody.h"

TEST(Mails, areReadAndClaimed) {
    somebody player;
    auto& mails = data_manager->mailData;
    // Of seven entries five are mails: the last two have no MailId. Numbers may also come as text,
    // as in the second reward.
    const std::string strMails = R"({"Code":0,"MailList":[
        {"MailId":20000000001,"Type":6,"Info":["你赢了",[[10000,1002,500],["30000","5001","2"]]],"AddTime":100},
        {"MailId":2,"Type":17,"Info":["求助",[[10000,1011,5],[30000,5001,3]],[30000,5001,3]]},
        {"MailId":3,"Type":16,"Info":["通知",[[10000,1001,9]]]},
        {"MailId":4,"Type":11,"Info":["活动","神秘礼物"]},
        {"MailId":5,"Type":19,"Info":"?"}, {"Type":1,"Info":["谁也领不到",[[10000,1002,5]]]}, 7]})";
    player.call(onMailInfo{}, strMails);
    // The same list again must not double anything.
    player.call(onMailInfo{}, strMails);
    ASSERT_EQ(mails.getData().size(), 4u) << "each is held once, and what has no id is no mail";
    ASSERT_EQ(mails.getData(false).size(), 1u);
    EXPECT_EQ(*mails.getData()[0].reward, (std::vector<rewardEntry>{{10000, 1002, 500}, {30000, 5001, 2}}));
    // Its Info does hold a reward list, but for type 16 that is not read as a reward.
    EXPECT_FALSE(mails.getData()[1].reward) << "this kind only tells something";
    EXPECT_EQ(mails.getData()[2].rewardText, "神秘礼物");
    // What is asked for is the third part of Info, not an entry of the list before it.
    EXPECT_EQ(*mails.getData(false)[0].help, (rewardEntry{30000, 5001, 3}));

    eventLog<SocietyMailRemove> heard;
    const auto nGold = player.record().userGold;
    // A refused claim keeps the mail, so nothing is announced.
    EXPECT_FALSE(player.call(onMailReward{mailId{20'000'000'001}}, R"({"Code":2001})"));
    EXPECT_EQ(heard.take(), "");
    const auto won = player.call(onMailReward{mailId{20'000'000'001}}, R"({"Code":0,"Coin":500,"Prop":[{"GoodsId":5001,"Number":2}]})");
    EXPECT_EQ(*won->coin, 500);
    // What the reply doesn't name stays empty, which is different from a 0.
    EXPECT_FALSE(won->money);
    EXPECT_EQ(player.record().userGold, nGold + 500);
    EXPECT_EQ(player.held(5001), 2);
    EXPECT_EQ(heard.take(), "SocietyMailRemove");
    player.call(onMailRemove{mailId{2}});
    EXPECT_TRUE(mails.getData(false).empty());
    EXPECT_EQ(*player.call(onMailNumber{}, R"({"Code":0,"Number":7})"), 7);
}

TEST(Profiles, nameWhoWrote) {
    somebody player;
    // Each writer is paired with a number that comes back as nYayaId. User 12 is asked twice and
    // keeps the later 72. User 34 is missing from the reply, so he is missing here, and 99, whom
    // nobody asked for, has no number.
    const auto briefs = player.call(onGetUserBrief{{{userId{12}, 70}, {userId{34}, 71}, {userId{12}, 72}}},
                                    R"({"Code":0,"UserList":[{"UserId":12,"UserName":"沈孤舟","Level":9,"RaceId":2},{"UserId":"99","UserName":"谁"}]})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.ChatUser&UserId=12_34_12&_View=Json");
    ASSERT_EQ(briefs->size(), 2u);
    EXPECT_EQ(briefs->at(0).nYayaId, 72);
    EXPECT_FALSE(briefs->at(1).nYayaId);
}

TEST(Profiles, showOthersAndChangeNothing) {
    somebody player;
    const auto other = player.call(onGetUserInfo{userId{12}}, R"({"Code":0,"UserInfo":{"UserId":12,"UserName":"沈孤舟","Level":"33","HP":5000},"Equipment":[{"GoodsId":60503031,"EquipmentId":8,"Position":5,"StrengthenLevel":3}]})");
    EXPECT_EQ(other->user.userLevel, 33);
    EXPECT_EQ(other->info.maxHP, 5000);
    EXPECT_EQ(other->equips.at(0).StrengthLevel, 3);
    EXPECT_EQ(player.record().userName, "云中鹤");
    // The other player's piece has a Position, yet it must not be put on here.
    EXPECT_TRUE(data_manager->EquipData.getDataArray(EEAT_BODY).empty());
}
