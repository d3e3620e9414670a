/*
 * Runs the partner requests with canned replies and checks the state that each leaves. Most tests
 * first load partner 2 from strPartner, because the later requests change what that stored. One
 * record is spread over several managers: the partner's own data, his attributes, his equipment
 * and the player's closeness to him. Costs and awards are booked on success, and a refused request
 * must change nothing.
 */
#include "logic/data/chat/mail_data.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/network/partner.h"
#include "logic/network/trials.h"
#include "tests/state/somebody.h"

namespace {

// The value of Show in the replies below. Later sums start from its Attrbute 10,20,30,40, its
// Peach 5 and its Strength 100.
const std::string strPartner = R"({"Partner":2,"Battle":0,"Attrbute":"10,20,30,40","UserName":"阿影","Level":12,"Closeness":3,"Peach":5,"Strength":100,"HP":800,)"
                               R"("BodyEquipment":[{"EquipmentId":71,"GoodsId":60103050,"Position":1}]})";

} // namespace

TEST(PartnerOperations, readPartners) {
    somebody player;
    const auto partners = player.call(getPartnerList{}, R"({"Code":0,"PartnerList":[{"Partner":1},{"Partner":"2"}],"Show":)" + strPartner + "}");
    EXPECT_EQ(partners->list, (std::vector<int>{1, 2}));
    // From here on the parts of the one Show record are looked up in the places where they are
    // kept.
    EXPECT_EQ(partners->show->PartnerId, 2);
    EXPECT_EQ(data_manager->PlayerInfoManager.getPlayerInfoByRoleId(2)->maxHP, 800);
    EXPECT_TRUE(data_manager->EquipData.getWorn(ESPT_HAT, 2));
    EXPECT_EQ(player.record().buddyRelations.at(2), 3);
    // An empty Show leaves a valid list without a shown partner, while an empty list gives no
    // result at all.
    EXPECT_FALSE(player.call(getPartnerList{}, R"({"Code":0,"PartnerList":[{"Partner":1}],"Show":{}})")->show);
    EXPECT_FALSE(player.call(getPartnerList{}, R"({"Code":0,"PartnerList":[]})"));
}

TEST(PartnerOperations, changePartners) {
    somebody player;
    player.call(getPartnerData{2}, R"({"Code":0,"Show":)" + strPartner + "}");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.PartnerShow&Partner=2&_View=Json");
    // Looks the partner up anew and returns a copy, so each check sees the present state.
    const auto partner = [] { return *data_manager->BuddyData.getData(2); };
    player.call(getPartnerBattle{2}, R"({"Code":-1})");
    EXPECT_EQ(partner().Battle, 0);
    // The reply doesn't say that he fights now. Battle becomes 1 because the request succeeded,
    // and the attributes of both sides come along.
    player.call(getPartnerBattle{2}, R"({"Code":0,"PartnerAttrbute":{"Partner":2,"Strength":101},"UserAttrbute":{"HP":900}})");
    EXPECT_EQ(partner().Battle, 1);
    EXPECT_EQ(data_manager->PlayerInfoManager.getMainPlayerInfo()->maxHP, 900);
    player.call(getPartnerRest{2});
    EXPECT_EQ(partner().Battle, 0);

    data_manager->PropData.addNewData(nItemHeartId, 20);
    player.call(getPartnerUpgrade{2, 12});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.PartnerUpgrade&Partner=2&Number=12&_View=Json");
    // The 12 hearts are added to the 5 he had, and 20 - 12 = 8 are left.
    EXPECT_EQ(partner().nPeach, 17);
    EXPECT_EQ(player.held(nItemHeartId), 8);
}

TEST(PartnerOperations, train) {
    somebody player;
    player.call(getPartnerData{2}, R"({"Code":0,"Show":)" + strPartner + "}");
    const partnerBonus roll{3, 0, -2, 5};
    EXPECT_EQ(*player.call(getPartnerFoster{2, 1}, R"({"Code":0,"Attrbute":"3,0,-2,5"})"), roll);
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.PartnerFoster&Partner=2&Type=1&_View=Json");
    // Type 1 is paid in gold: 20,000 of the million he starts with. Type 4 below takes userMoney
    // instead.
    EXPECT_EQ(player.record().userGold, 980'000);
    player.call(getPartnerFoster{2, 4}, R"({"Code":0,"Attrbute":"1,1,1,1"})");
    EXPECT_EQ(player.record().userMoney, 800);
    // Without a roll in the answer there is no result, and neither this call nor the refused one
    // may take money.
    EXPECT_FALSE(player.call(getPartnerFoster{2, 4}));
    EXPECT_FALSE(player.call(getPartnerFoster{2, 4}, R"({"Code":2001})"));
    EXPECT_EQ(player.record().userMoney, 800) << "a roll that never came costs nothing";

    // Rolling alone changes no attribute; only the save below applies the roll.
    EXPECT_EQ(data_manager->PlayerInfoManager.getPlayerInfoByRoleId(2)->strength, 100);
    player.call(getPartnerSave{2, roll});
    EXPECT_EQ(data_manager->PlayerInfoManager.getPlayerInfoByRoleId(2)->strength, 103);
    // The roll is added part by part: 10 + 3, 20 + 0, 30 - 2, 40 + 5. The strength above goes from
    // 100 to 103 by its first part.
    EXPECT_EQ(data_manager->BuddyData.getData(2)->Attrbute, (partnerBonus{13, 20, 28, 45}));
}

TEST(PartnerOperations, tasksBringHearts) {
    somebody player;
    const auto task = player.call(getPartnerTask{}, R"({"Code":0,"Task":"1:0:1:0:2:1,30000_5001_2_0_0:30000_1101_1"})");
    // Stops before the subtasks are used by index.
    ASSERT_EQ(task->tSubTasks.size(), 2u);
    EXPECT_EQ(player.call(getPartnerTask{}, R"({"Code":-1})").nCode, -1);
    data_manager->PropData.addNewData(5001, 3);

    // Asking for help names the same goods as handing them in, but takes none: of 3 pieces one is
    // left after the submit alone.
    player.call(onTaskHelp{task->tSubTasks[0]});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.PartnerAsk&Item=30000_5001_2&_View=Json");
    player.call(getPartnerSubmit{task->tSubTasks[0], task->nKuId});
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.PartnerSubmit&Item=30000_5001_2&_View=Json");
    EXPECT_EQ(player.held(5001), 1);
    // The expected hearts are read from the game's tables, by nKuId for the one subtask and by
    // nTaskId for the whole task, so the test follows a change of the awards.
    const auto nEach = *data_manager->BuddyData.getTaskItemData(task->nKuId)->award.nCount, nAll = *data_manager->BuddyData.getTaskData(task->nTaskId)->award.nCount;
    EXPECT_EQ(player.held(nItemHeartId), nEach);
    player.call(getPartnerComplete{task->nTaskId});
    EXPECT_EQ(player.held(nItemHeartId), nEach + nAll);
}

// The mail names what the helper gets, and the goods that he gives.
TEST(PartnerOperations, helpAGuildMember) {
    somebody player;
    // Puts the mail straight into the store, without a reply from the server.
    const auto write = [](int nId) { data_manager->mailData.addData({.mailId = mailId{nId}, .type = MAIL_TYPE_TASK_HELP, .reward = {{{USER_TYPE, REWARD_GOLD, 500}, {GOODS_TYPE, 5001, 2}}}}); };
    data_manager->PropData.addNewData(5001, 3);
    write(7);
    const auto won = player.call(onMailHelp{mailId{7}}, R"({"Code":0,"Coin":999,"Prop":[{"GoodsId":1101,"Number":1}]})");
    EXPECT_EQ(player.server.takeRequest(), "_Service=ZkMain.PartnerHelp&MailId=7&_View=Json");
    // The reply says 999, but the gold is taken from the mail, which promised 500. The goods 1101
    // do come from the reply.
    EXPECT_EQ(*won->coin, 500);
    EXPECT_EQ(player.record().userGold, 1'000'500);
    // He had 3 and gave the 2 that the mail names.
    EXPECT_EQ(player.held(5001), 1);
    EXPECT_EQ(player.held(1101), 1);
    EXPECT_FALSE(data_manager->mailData.getDataByMailId(mailId{7}));

    write(8);
    EXPECT_EQ(player.call(onMailHelp{mailId{8}}, R"({"Code":2001})").nCode, 2001);
    // Leaves time for a late removal, which would show in the next check.
    player.one.pass(0.1);
    EXPECT_TRUE(data_manager->mailData.getDataByMailId(mailId{8}));
}

TEST(PartnerOperations, aRecordOfNobodyChangesNobody) {
    somebody he;
    // Sets a known value first; the two replies after it must not touch it.
    he.call(onTrainingUpgrade{}, R"({"Code":0,"UserAttrbute":{"HP":500}})");
    he.call(getPartnerData{2}, R"({"Code":0,"Show":{"Battle":1}})");
    // An empty list stands where a record is expected, and partner 0 is nobody.
    he.call(onTrainingUpgrade{}, R"({"Code":0,"UserAttrbute":[],"PartnerAttrbute":{"Partner":0}})");
    EXPECT_EQ(data_manager->PlayerInfoManager.getMainPlayerInfo()->maxHP, 500);
}
