// The tavern, from its building in the city.
#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/data/player/prop_data.h"
#include "logic/network/battle.h"
#include "logic/network/guild.h"
#include "logic/network/partner.h"
#include "logic/text/text.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/city_player.h"

namespace {

// Somebody of level 40, to whom all five partners are open, with enough of everything.
struct tavernGuest : cityPlayer {
    // Builds the city player from the defaults and then opens the tavern, so a test body begins
    // with the window already up. Without a change function the defaults stay as they are.
    explicit tavernGuest(std::function<void(playerRecord&)> change = {})
        : cityPlayer([&](playerRecord& his) {
              his.info.userLevel = 40, his.info.vipLevel = 8, his.info.userGold = 1'000'000, his.info.userMoney = 5000;
              his.goods = {{nItemHeartId, 300}, {5001, 300}, {4500, 9}, {4501, 9}, {4502, 9}, {1101, 9}};
              // Runs after the defaults, so a test can override them: the first test lowers the
              // level from 40 to 25 this way.
              if (change) change(his);
          }) {
        open("bt_jiuguan");
    }
    // The tests check the window straight after a press. Where taps have to overtake the answers
    // they use one.tap with the full path instead and call waitForAnswers later.
    void press(std::string_view strButton) { tap(text("ui_jiuguan/", strButton)); }
    std::string read(std::string_view strText) const { return one.text(text("ui_jiuguan/", strText)); }
    // Makes the server refuse the named operation with nCode. The tests add one fault before each
    // request that is to fail, as with the two PartnerShow requests further down.
    void refuse(std::string_view strOperation, int nCode = -1) { one.server.addFault({.eKind = serverFault::refuse, .nCode = nCode, .strOperation = std::string(strOperation)}); }
    std::int64_t getHearts() const { return getItemCount(nItemHeartId); }
};

} // namespace

// Equipment goes to the partner exactly while the tavern is open.
TEST(Tavern, showsOnePartnerAfterTheOther) {
    // Partner 2 is in battle, so the tavern begins with that one instead of partner 1. The level
    // shown is the player's own, 25.
    tavernGuest he([](playerRecord& his) { his.info.userLevel = 25, his.partners[2].bBattle = true; });
    EXPECT_EQ(he.read("text_name"), "夜莺 Lv:25");
    EXPECT_EQ(getActorId(), 2);
    he.press("Button_3");
    // The second press aims at a partner who opens at level 30. At 25 it brings only the notice,
    // and partner 3 stays on show.
    he.press("Button_3");
    EXPECT_EQ(he.one.takeNotice(), "30级开放佣兵莉娅");
    EXPECT_EQ(getActorId(), 3);
    // Dragging to the right by 60 steps back, from partner 3 to partner 2.
    he.one.drag("ui_jiuguan/Panel_2", 60, 0);
    he.one.waitForAnswers();
    EXPECT_EQ(he.read("text_name"), "夜莺 Lv:25");
    he.press("bt_xiangxi");
    // Only the beginning is compared, since the strength that follows isn't fixed here. The "\\n"
    // is a backslash and an n, two characters, and no line break.
    EXPECT_TRUE(he.one.takeNotice().starts_with("LV.25 夜莺\\n#{&C{255 255 0}C&战力："));

    // Closes and opens again without waiting, so the next check sees partner 2 remembered from
    // before while the new list is still on its way.
    he.one.tap("ui_jiuguan/Button_1");
    he.one.tap("ui_zhucheng/bt_jiuguan");
    EXPECT_EQ(getActorId(), 2) << "before the list is there";
    he.one.tap("ui_jiuguan/Button_1");                   // the list comes to a closed door
    he.one.waitForAnswers();
    // The late list must not choose a partner again. With the tavern closed the actor is back to
    // 0, or equipment would go on being given to a partner.
    EXPECT_EQ(getActorId(), 0);

    // Whom the server doesn't tell of is shown as he was, or as the tables know him.
    he.refuse("ZkMain.PartnerShow");
    he.open("bt_jiuguan");
    EXPECT_EQ(he.read("text_name"), "夜莺 Lv:25");
    he.refuse("ZkMain.PartnerShow");
    // Goes back from partner 2 to partner 1, who hasn't been shown yet. With his data refused
    // there is nothing remembered, so level 1 and 0/0 hearts stand in.
    he.press("Button_3_0");
    EXPECT_EQ(he.read("text_name"), "罗恩 Lv:1");
    EXPECT_EQ(he.read("text_heart"), "0/0");
}

// The lists and the detail window of the equipment page work on the partner shown.
TEST(Tavern, equipsThePartner) {
    tavernGuest he;
    // Looks the piece up anew at each call, because putting on and taking off change what the slot
    // of partner 1 holds.
    const auto worn = [] { return data_manager->EquipData.getWorn(ESPT_HAND_MAIN, 1); };
    // The dot marks a slot for which something better is at hand. It has to go out once that piece
    // is worn and light up again when it is taken off.
    EXPECT_TRUE(he.one.sees("ui_jiuguan/zb02/node_hongdian"));
    he.press("zb02");
    he.tap("ui_zhuangbei_zhuangbeixuanze2/ProjectNode_1/bt_puton");
    // Taking the first row of the selection must leave nothing better for the slot, so the best
    // piece has to stand at the top.
    EXPECT_TRUE(worn() && !data_manager->EquipData.hasBetter(ESPT_HAND_MAIN, 1));
    EXPECT_FALSE(he.one.sees("ui_jiuguan/zb02/node_hongdian"));
    // The same slot leads to another window now: empty it opened the selection, filled it opens
    // the details with the button to unload.
    he.press("zb02");
    he.tap("ui_zhuangbei_xiangqing/bt_unload");
    EXPECT_FALSE(worn());
    EXPECT_TRUE(he.one.sees("ui_jiuguan/zb02/node_hongdian"));
}

// Ticks partners 1 to 4 and moves on after each, which leaves the fifth on show. The limit is
// checked there, and then in the line-up of a real fight.
TEST(Tavern, sendsFourToFight) {
    tavernGuest he;
    for (int i = 0; i < 4; ++i) {
        he.press("checkbox_chuzhan");
        he.press("Button_3");
    }
    he.press("checkbox_chuzhan");
    EXPECT_EQ(he.one.takeNotice(), "最多四名佣兵同时出战");
    // The tap on the fifth has to be undone in the box as well, or it would show a partner as sent
    // whom nobody has sent.
    EXPECT_FALSE(he.one.host.widgets.at(he.one.host.widgets.findPath("ui_jiuguan/checkbox_chuzhan")).bChecked);
    // The hero and four partners make five. After the step back to the fourth and the second tap
    // on his box, the next fight has four.
    EXPECT_EQ((*he.ask(onHangUp{1001}))->actors[0].size(), 5u);
    he.press("Button_3_0");
    he.press("checkbox_chuzhan");
    EXPECT_EQ((*he.ask(onHangUp{1001}))->actors[0].size(), 4u);
}

TEST(Tavern, aPartnerIsSentAndTakenBack) {
    tavernGuest he;
    // Finds the widget by its path at every call, so it reads the present state of the box.
    const auto isTicked = [&] { return he.one.host.widgets.at(he.one.host.widgets.findPath("ui_jiuguan/checkbox_chuzhan")).bChecked; };
    // Empties the record of requests, so that the string compared below holds only what is asked
    // from here on.
    he.takeAsked("");
    he.one.tap("ui_jiuguan/checkbox_chuzhan");
    EXPECT_TRUE(isTicked()) << "what he asked for, whenever the answer comes";
    // The second tap comes before the first answer. Both requests must go out in this order, and
    // the answer to the first must not tick the box again.
    he.one.tap("ui_jiuguan/checkbox_chuzhan");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Partner"), "PartnerBattle&Partner=1 PartnerRest&Partner=1 ");
    EXPECT_FALSE(isTicked());
}

// He has chosen a place of the fourth partner when the list comes and names the first.
TEST(Tavern, lateListTakesNoPieceToAnother) {
    tavernGuest he;
    // The three parts are kind, id and number: one piece of equipment with the id 61504101. It
    // gives the selection window something to offer.
    he.give("40000_61504101_1");
    // Three steps lead from partner 1 to partner 4. Nobody is in battle, so the list that comes
    // after the reopening names partner 1 again.
    for (int i = 0; i < 3; ++i) he.press("Button_3");
    he.one.tap("ui_jiuguan/Button_1");
    he.one.tap("ui_zhucheng/bt_jiuguan");
    // Opened while partner 4 is still the one remembered. If the window stayed open after the
    // change, the piece chosen in it would go to partner 1.
    he.one.tap("ui_jiuguan/zb02");
    EXPECT_TRUE(he.one.sees("ui_zhuangbei_zhuangbeixuanze2"));
    he.one.waitForAnswers();
    EXPECT_EQ(getActorId(), 1);
    EXPECT_FALSE(he.one.sees("ui_zhuangbei_zhuangbeixuanze2")) << "it was meant for the fourth";
}

// A list that names nobody to begin with, or somebody whom no table knows.
TEST(Tavern, strangersAreNoPartners) {
    // Declared before the guest and therefore destroyed after him, as locals go in reverse order.
    cannedServer server;
    tavernGuest he;
    he.press("Button_1");
    // Taken with the tavern closed, as the measure for the hero's own record. An unknown partner's
    // data must not be written into it.
    const auto nHealth = data_manager->PlayerInfoManager.getMainPlayerInfo()->maxHP;
    for (const int nId : {0, 99, -3}) {
        SCOPED_TRACE(nId);
        server.setAnswer([=](const std::string& strAsked) -> cannedReply {
            // The "&" after the name picks out the list alone: a request for ZkMain.PartnerShow
            // doesn't contain "ZkMain.Partner&" and gets an empty Show.
            if (strAsked.find("ZkMain.Partner&") == strAsked.npos) return R"({"Code":0,"Show":{}})";
            // For 99 this gives a list with partner 1 and a Show that names partner 99. The two
            // closing braces end Show and the whole answer.
            return text(R"({"Code":0,"PartnerList":[{"Partner":1}],"Show":{"Partner":)", nId, "}}");
        });
        server.serve();
        he.open("bt_jiuguan");
        // Which of the five is shown instead is left open; it only has to be a real one.
        EXPECT_TRUE(getActorId() >= 1 && getActorId() <= 5) << getActorId();
        EXPECT_EQ(data_manager->PlayerInfoManager.getMainPlayerInfo()->maxHP, nHealth) << "the hero's own";
        // Closes the tavern, so that the next round opens it anew and asks for the list again.
        he.press("Button_1");
    }
}

TEST(Tavern, takesHearts) {
    // Partner 2 is at the highest closeness from the start, for the refusal at the end of the
    // test. Partner 1 begins at 0 of 10 hearts.
    tavernGuest he([](playerRecord& his) { his.info.buddyRelations[2] = 10; });
    he.press("bt_songheart");
    EXPECT_EQ(he.one.text("ui_jiuguan_zengsong/Text_5"), "点击输入赠送桃心的数量");
    // Types a number into the dialog and confirms it. The hint has to vanish at the tap, before
    // anything is typed.
    const auto give = [&](std::string_view strCount) {
        he.one.tap("ui_jiuguan_zengsong/Image_2");
        EXPECT_EQ(he.one.text("ui_jiuguan_zengsong/Text_5").find("点击"), std::string::npos) << "the hint makes room";
        he.one.type(strCount);
        he.one.pass(0.01);
        he.tap("ui_jiuguan_zengsong/Button_2_0");
    };
    // 301 is one more than the 300 he holds. The last number doesn't fit into 64 bits and must
    // still count as too many, neither wrapping round nor passing for no number.
    const struct { const char *strCount, *strNotice; } wrong[] = {{"0", "别闹，只能输入正整数！"}, {"301", "桃心不足！"}, {"99999999999999999999", "桃心不足！"}};
    for (const auto& [strCount, strNotice] : wrong) {
        give(strCount);
        EXPECT_EQ(he.one.takeNotice(), strNotice) << strCount;
    }
    he.takeAsked("");
    // Leading zeros are dropped, so 007 is sent as 7. Of the 10 hearts for the first closeness 3
    // are then missing, which the dialog names below.
    give("007");
    EXPECT_EQ(he.takeAsked("PartnerUpgrade"), "PartnerUpgrade&Partner=1&Number=7 ");
    EXPECT_FALSE(he.one.sees("ui_jiuguan_zengsong"));
    EXPECT_EQ(he.read("text_heart"), "7/10");

    he.press("bt_songheart");
    EXPECT_EQ(he.one.text("ui_jiuguan_zengsong/Text_2_0_0"), "3");
    // Button_2 gives what is missing. Three taps before the answer may send it once: 300 - 7 - 3
    // leaves 290, where three gifts would leave 284.
    for (int i = 0; i < 3; ++i) he.one.tap("ui_jiuguan_zengsong/Button_2");
    he.one.waitForAnswers();
    EXPECT_EQ(he.getHearts(), 290) << "three, once";
    EXPECT_EQ(he.read("text_qinmi") + " " + he.read("text_heart"), "亲密度Lv1 0/20");

    he.press("Button_3");
    he.press("bt_songheart");
    he.tap("ui_jiuguan_zengsong/Button_2");
    EXPECT_EQ(he.one.takeNotice(), "已经达到最高等级");
    EXPECT_EQ(he.getHearts(), 290);
}

// He gives to the next one, and trains him, before the first is answered.
TEST(Tavern, eachOfTwoPartnersGetsHisShare) {
    tavernGuest he;
    he.press("Button_3");                                // he has seen both
    he.press("Button_3_0");
    he.takeAsked("");
    // Nothing in this loop waits, so the requests for partner 1 are still open when those for
    // partner 2 are made. The guard against sending twice must tell the partners apart.
    for (int i = 0; i < 2; ++i) {
        he.one.tap("ui_jiuguan/bt_songheart");
        he.one.tap("ui_jiuguan_zengsong/Button_2");
        he.one.tap("ui_jiuguan_zengsong/Button_1");
        he.one.tap("ui_jiuguan/bt_py");
        he.one.tap("ui_jiuguan_ybpy/Button_1");
        he.one.tap("ui_jiuguan_ybpy/bt_close");
        he.one.tap("ui_jiuguan/Button_3");
    }
    he.one.waitForAnswers();
    const auto strAsked = he.takeAsked("Partner");
    // Looks for parts of the string, so neither the order nor other requests about partners
    // matter.
    for (const char* strWanted : {"Upgrade&Partner=1", "Foster&Partner=1", "Upgrade&Partner=2", "Foster&Partner=2"}) EXPECT_NE(strAsked.find(strWanted), strAsked.npos) << strWanted;
}

// He gives all that the next closeness takes, and opens the dialog again before the answer: it then tells what the one after
// that takes.
TEST(Tavern, heartsAreCountedAnewWithThePartner) {
    tavernGuest he;
    // Joins both numbers into one string, so that a mix of old and new ones shows at a glance when
    // the check fails.
    const auto numbers = [&] { return text(he.one.text("ui_jiuguan_zengsong/Text_2_1"), " held, ", he.one.text("ui_jiuguan_zengsong/Text_2_0_0"), " needed"); };
    he.one.tap("ui_jiuguan/bt_songheart");
    he.one.tap("ui_jiuguan_zengsong/Button_2");
    he.one.tap("ui_jiuguan_zengsong/Button_1");
    // At this moment the answer is still out and the old numbers are 300 and 10. The open dialog
    // has to follow when 10 hearts are gone and the next step takes 20.
    he.one.tap("ui_jiuguan/bt_songheart");
    he.one.waitForAnswers();
    EXPECT_EQ(numbers(), "290 held, 20 needed");
}

// Ten levels take 550 hearts.
TEST(Tavern, takesNoMoreHeartsThanTheHighestClosenessNeeds) {
    // With 5 hearts given already, 545 of the 550 are left to give. 546 is refused as a whole, 545
    // is taken, and 900 - 545 leaves 355.
    tavernGuest he([](playerRecord& his) { his.goods[nItemHeartId] = 900, his.partners[1].nHearts = 5; });
    EXPECT_EQ(he.ask(getPartnerUpgrade{1, 546}).nCode, CODE_TOO_MANY_HEARTS);
    EXPECT_EQ(he.one.takeNotice(), "桃心超出了升到最高亲密度所需的数量");
    EXPECT_TRUE(he.ask(getPartnerUpgrade{1, 545}));
    EXPECT_EQ(he.ask(getPartnerData{1})->nRelationLev, 10);
    EXPECT_EQ(he.getHearts(), 355);
}

// Two tasks are two deeds; only the same one may not be handed in twice.
TEST(Tavern, twoTasksOneAfterTheOther) {
    tavernGuest he;
    he.press("bt_rw");
    he.takeAsked("");
    // Row one twice and row two once, all before an answer. Both rows want goods 5001, so the
    // guard must compare the whole entry, 5 pieces against 10, and not the goods alone.
    for (const auto* strRow : {"ProjectNode_3", "ProjectNode_3", "ProjectNode_3_0"}) he.one.tap(text("ui_jiuguan/renwu_main/", strRow, "/bt_tijiao"));
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("PartnerSubmit"), "PartnerSubmit&Item=30000_5001_5 PartnerSubmit&Item=30000_5001_10 ");
}

TEST(Tavern, yesterdaysTasksTakeNoneOfToday) {
    tavernGuest he([](playerRecord& his) { his.goods[5001] = 9999; });
    const auto task = he.ask(getPartnerTask());
    ASSERT_TRUE(task);
    for (const auto& part : task->tSubTasks) ASSERT_TRUE(he.ask(getPartnerSubmit{part, task->nKuId}));
    // All parts are handed in before the day changes, and the group is completed after it. It must
    // count for the day it belongs to, so today still begins with the first group.
    he.one.host.clock.pass(nDaySeconds);
    ASSERT_TRUE(he.ask(getPartnerComplete{task->nTaskId}));
    EXPECT_EQ(he.ask(getPartnerTask())->nTaskIndex, 1);
}

TEST(Tavern, hasTasks) {
    tavernGuest he;
    // Asking for help takes a guild; the button in the last row is tested further down.
    he.ask(onJoinGang{2});
    const std::string strTasks = "ui_jiuguan/renwu_main/", tRows[] = {"ProjectNode_3/", "ProjectNode_3_0/", "ProjectNode_3_1/", "ProjectNode_3_2/"};
    he.press("bt_rw");
    EXPECT_EQ(he.one.text(strTasks + tRows[0] + "Text_1_0"), "300/5");
    he.tap(strTasks + tRows[3] + "bt_qiuzhu");
    EXPECT_EQ(he.one.takeNotice(), "需要先完成两个任务，才可以求助哦！");

    // Whoever is too fast keeps his rows, but what he has handed in is gone. The next task brings the new list.
    const auto nHearts = he.getHearts(), nEach = toNumber<std::int64_t>(he.one.text(strTasks + tRows[0] + "Text_1_0_0").substr(1)).value();
    // The hand-in itself succeeds and only the new list that follows is refused. The window then
    // has to mark the row as done by its own knowledge.
    he.refuse("ZkMain.PartnerTask");
    he.takeAsked("");
    for (int i = 0; i < 2; ++i) he.one.tap(strTasks + tRows[0] + "bt_tijiao");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Partner"), "PartnerSubmit&Item=30000_5001_5 PartnerTask ");
    EXPECT_EQ(he.one.takeNotice(), "你操作太快了，我都反应不过来啦~~");
    // One payment and one price despite two taps: 300 - 5 leaves 295 of goods 5001.
    EXPECT_EQ(std::pair(he.getHearts() - nHearts, getItemCount(5001)), std::pair(nEach, std::int64_t{295}));
    EXPECT_TRUE(he.one.sees(strTasks + tRows[0] + "Image_3") && !he.one.sees(strTasks + tRows[0] + "bt_tijiao"));
    he.tap(strTasks + tRows[1] + "bt_tijiao");
    // Two rows are done now, so the request refused at the beginning goes through, and its button
    // disappears.
    he.tap(strTasks + tRows[3] + "bt_qiuzhu");
    EXPECT_EQ(he.one.takeNotice(), "求助成功，求助邮件已发送给公会成员!");
    EXPECT_FALSE(he.one.sees(strTasks + tRows[3] + "bt_qiuzhu"));

    for (const int i : {2, 3}) he.tap(strTasks + tRows[i] + "bt_tijiao");
    const auto nAll = toNumber<std::int64_t>(he.one.text(strTasks + "text_ewaitaoxin").substr(1)).value();
    // Two quick taps on the reward for the group. The sum below allows for it once, besides the
    // equal pay of four rows.
    for (int i = 0; i < 2; ++i) he.one.tap(strTasks + "Button_5");
    he.one.waitForAnswers();
    EXPECT_EQ(he.getHearts() - nHearts, 4 * nEach + nAll);
    EXPECT_EQ(he.one.text(strTasks + "Text_2"), "任务组数:2/2");
    EXPECT_TRUE(he.one.sees(strTasks + tRows[0] + "bt_tijiao"));
}

TEST(Tavern, saysThatTheTasksAreOver) {
    tavernGuest he([](playerRecord& his) { for (auto& [nId, n] : his.goods) n = 9999; });
    // Opens the task page, notes whether it says that all is over, and closes it, so that each
    // call starts from the same window.
    const auto isOver = [&] {
        he.press("bt_rw");
        const bool bOver = he.one.sees("ui_jiuguan/renwu_main/text_over");
        he.press("renwu_main/rl_close");
        return bOver;
    };
    for (int nGroup = 1; nGroup <= 2; ++nGroup) {
        EXPECT_FALSE(isOver()) << nGroup;
        // The tasks are done by direct requests, past the window. The page therefore has to learn
        // of them when it is opened again.
        const auto group = he.ask(getPartnerTask());
        for (const auto& task : group->tSubTasks) ASSERT_TRUE(he.ask(getPartnerSubmit{task, group->nKuId}));
        ASSERT_TRUE(he.ask(getPartnerComplete{group->nTaskId}));
    }
    EXPECT_TRUE(isOver());
}

TEST(Tavern, trains) {
    // At level 40 the limit of the simplest training is 40 * 20 = 800. The first value is 5 short
    // of it, the second is far beyond, and the other two are at 0.
    tavernGuest he([](playerRecord& his) { his.partners[1].trained = {795, 3000, 0, 0}; });
    const std::string strWindow = "ui_jiuguan_ybpy/";
    he.press("bt_py");
    const auto total = [&] { return he.one.text(strWindow + "text_old1"); };
    const auto strBefore = total();

    // The simplest training leads to 20 points a level, and takes nothing that a better one has brought further.
    for (int i = 0; i < 19; ++i) {
        const auto roll = *he.ask(getPartnerFoster{1, 1});
        // The first can gain at most 5, the second can't gain, and the third can't fall below 0.
        EXPECT_TRUE(roll[0] <= 5 && roll[1] <= 0 && roll[2] >= 0) << joinPartnerBonus(roll);
    }
    he.tap(strWindow + "Button_1");
    EXPECT_EQ(he.one.text(strWindow + "text_new2"), "白金MAX");
    // Nineteen direct rolls and one by the button make 20. They cost 400,000 of the million,
    // 20,000 each.
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->userGold, 600'000);

    // A roll belongs to the partner for whom it was made.
    he.tap(strWindow + "bt_close");
    he.press("Button_3");
    he.press("bt_py");
    // Button_5 saves a roll. It must be missing for partner 2 and come back with partner 1, whose
    // total is unchanged as long as nothing is saved.
    EXPECT_FALSE(he.one.sees(strWindow + "Button_5"));
    he.tap(strWindow + "bt_close");
    he.press("Button_3_0");
    he.press("bt_py");
    EXPECT_TRUE(he.one.sees(strWindow + "Button_5"));
    EXPECT_EQ(total(), strBefore);

    // It isn't saved while the next one is under way.
    he.takeAsked("");
    he.one.tap(strWindow + "Button_4");
    // A tap on save while the new roll is on its way must send nothing, as it could save a roll
    // that he hasn't seen.
    he.one.tap(strWindow + "Button_5");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Partner"), "PartnerFoster&Partner=1&Type=4 ");
    const auto nFight = he.read("text_fight");
    he.tap(strWindow + "Button_5");
    EXPECT_FALSE(he.one.sees(strWindow + "Button_5"));
    EXPECT_NE(he.read("text_fight"), nFight) << "the tavern shows what he has become";
    // Read before the request below, which brings the server's figures. The window has worked this
    // one out by itself.
    const auto strSaved = total();
    he.ask(getPartnerData{1});
    EXPECT_EQ(strSaved, text(data_manager->PlayerInfoManager.getPlayerInfoByRoleId(1)->strength)) << "the server counts the same";
}
