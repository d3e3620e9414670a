// The champion's trials, from the button in the city.
#include "logic/data/chat/mail_data.h"
#include "logic/data/shop/vip.h"
#include "logic/data/trials/champion_data.h"
#include "logic/data/trials/trail_data.h"
#include "logic/events/battle.h"
#include "logic/events/ui.h"
#include "logic/network/mail.h"
#include "logic/network/trials.h"
#include "logic/text/text.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/night_owl.h"
#include "tests/kit/strong_player.h"

#include <algorithm>

namespace {

// Stands before one of the trials.
struct challenger : strongPlayer {
    using strongPlayer::strongPlayer;
    // The overview is opened only when it isn't on screen, so a test can call this again to switch
    // trials or to come back after a fight.
    void enter(std::string_view strTrial) {
        if (!one.sees("ui_guanjun_base")) open("ui_bt_guanjun");
        tap(text("ui_guanjun_base/Button_", strTrial));
    }
    // The event is sent from within a host call, and the answers are awaited so that the next
    // check sees the settled windows.
    void leaveFor(WindowId ePage) {
        gHostCalls->enter([&] { sendEvent(ChangeWindowEvent{ePage}); });
        one.waitForAnswers();
    }
    // What an impatient finger asks with two taps.
    std::string tapTwice(std::string_view strButton, std::string_view strOperations) {
        // Forgets what was asked before, so that only requests caused by the two taps are
        // returned. No wait stands between the taps: the second has to come while the first
        // request may still be unanswered.
        takeAsked("");
        for (int i = 0; i < 2; ++i) one.tap(strButton);
        one.waitForAnswers();
        return takeAsked(strOperations);
    }
    // Lets time pass until the battle loop has asked this.
    std::string waitFor(std::string_view strOperation) {
        std::string strAsked;
        // The clock moves in steps of one second, and after each step the requests are looked
        // through. After 60 steps without a match the result is empty, so a fight that never asks
        // fails the comparison instead of hanging the test.
        for (int nSeconds = 0; strAsked.empty() && nSeconds < 60; ++nSeconds) one.pass(1), strAsked = takeAsked(strOperation);
        return strAsked;
    }
};

const std::string strLeague = "ui_guanjun_baiyinliansai/", strGround = "ui_guanjun_xunlian/", strTraining = "ui_guanjun_xunlian01/", strMirrors = "ui_guanjun_jingxiang/", strTalents = "ui_guanjun_jingxiang_02/";

} // namespace

TEST(Trials, openOneAfterTheOther) {
    // Each letter stands for a trial that opened. At 45 the first two are open, since they need 30
    // and 40, and the third needs 50.
    const struct { int nLevel; const char* strOpen; } tCases[] = {{29, ""}, {30, "L"}, {45, "LG"}, {50, "LGM"}};
    for (const auto& [nLevel, strOpen] : tCases) {
        challenger he([&](gameWorld&, playerRecord& his) { his.info.userLevel = nLevel; });
        std::string strOpened;
        const struct { const char *strTrial, *strWindow, *strNotice, *strMark; } tTrials[] = {
            {"baiyin", "ui_guanjun_baiyinliansai", "等级不够，30级以上开启!", "L"}, {"zhanbei", "ui_guanjun_xunlian", "等级不够，40级以上开启!", "G"}, {"jingxiang", "ui_guanjun_jingxiang", "等级不够，50级以上开启!", "M"}};
        for (const auto& [strTrial, strWindow, strNotice, strMark] : tTrials) {
            he.enter(strTrial);
            // A trial that stays shut must say why. Taking the notice also keeps it from being
            // mistaken for the next trial's.
            if (!he.one.sees(strWindow)) {
                EXPECT_EQ(he.one.takeNotice(), strNotice);
                continue;
            }
            strOpened += strMark;
            // Going to battle and back clears the windows, so each trial is entered from the same
            // starting point.
            he.leaveFor(WI_BATTLE);
            he.leaveFor(WI_CITY);
        }
        EXPECT_EQ(strOpened, strOpen) << nLevel;
    }
}

TEST(Trials, takeAllAlongWhenTheyClose) {
    challenger he;
    he.enter("zhanbei");
    he.tap(strGround + "Button_5");
    // The training dialog lies over the training ground here. Both have to go, or the dialog would
    // be left standing over the battle; the mirrors and their talent dialog are held to the same
    // below.
    he.leaveFor(WI_BATTLE);
    EXPECT_FALSE(he.one.sees("ui_guanjun_xunlian") || he.one.sees("ui_guanjun_xunlian01"));
    he.leaveFor(WI_CITY);
    he.enter("jingxiang");
    he.tap(strMirrors + "Button_2");
    he.leaveFor(WI_BATTLE);
    EXPECT_FALSE(he.one.sees("ui_guanjun_jingxiang") || he.one.sees("ui_guanjun_jingxiang_02"));
}

TEST(League, isClimbed) {
    challenger he;
    he.enter("baiyin");
    EXPECT_EQ(he.one.text(strLeague + "text_floor"), "第1层");
    EXPECT_EQ(he.one.text(strLeague + "text_boss"), "1层BOSS");
    EXPECT_EQ(he.one.text(strLeague + "text_difficulty"), "普通难度");
    EXPECT_EQ(he.one.text(strLeague + "text_skill"), "冲撞 震地 ");
    EXPECT_EQ(he.one.text(strLeague + "ProjectNode_2/text_level"), "Lv:30");
    // He stands on the highest floor he has reached, so there is nothing below it to sweep, and he
    // gets a notice instead of a sweep.
    he.tap(strLeague + "Button_5_0");
    EXPECT_EQ(he.one.takeNotice(), "已经在到达过的最高层，没有可以扫荡的楼层");

    // Drops the requests made by opening the window, so that waitFor finds only what the battle
    // asks.
    he.takeAsked("");
    he.tap(strLeague + "Button_zhandou");
    EXPECT_FALSE(he.one.sees("ui_guanjun_base"));
    EXPECT_EQ(he.waitFor("League"), "League ");
    he.one.waitForAnswers();
    he.leaveFor(WI_CITY);                                // before the end of the fight
    he.enter("baiyin");
    // The floor counts as won once the server has answered, though he left before the fight had
    // been shown to its end.
    EXPECT_EQ(he.one.text(strLeague + "text_floor"), "第2层");
}

TEST(League, isSweptOnceADay) {
    challenger he([](gameWorld&, playerRecord& his) { his.trials.league.maxId = 1013, his.info.userMoney = 1500; });   // the first hard floor
    // Joins the names of all ticked boxes, so two ticked at once show up as a longer text and none
    // as an empty one.
    const auto ticked = [&] {
        std::string strTicked;
        for (const auto* strBox : {"putong", "kunnan", "emeng", "diyu"})
            if (he.one.host.widgets.at(he.one.host.widgets.findPath(text(strLeague, strBox, "_checkbox"))).bChecked) strTicked += strBox;
        return strTicked;
    };
    he.enter("baiyin");
    EXPECT_EQ(ticked(), "putong");
    // Two taps give one sweep, followed by one reading of the new state.
    EXPECT_EQ(he.tapTwice(strLeague + "Button_5_0", "League"), "LeagueSweep LeagueInfo ");
    EXPECT_EQ(he.one.text(strLeague + "text_saodang"), "扫荡中");
    // A floor takes a minute, and from floor 1 to floor 13 there are 12 to pass.
    EXPECT_EQ(he.one.text(strLeague + "text_saodangtime"), "00:12:00");
    EXPECT_FALSE(he.one.sees(strLeague + "Button_zhandou") || he.one.sees(strLeague + "Button_5_0"));
    he.one.pass(60);
    he.tap(strLeague + "Button_5");
    he.tap("ui_myskill/bt_close");                       // what the hero takes along doesn't change how long it takes
    EXPECT_EQ(he.one.text(strLeague + "text_saodangtime"), "00:11:00");

    he.takeAsked("");
    // The remaining 11 minutes go by in one jump of the clock, and the short pass after it lets
    // the window notice. The 5 seconds further on would bring to light a window that goes on
    // asking after the sweep has ended: exactly one LeagueInfo is expected.
    he.one.host.clock.pass(660);
    he.one.pass(0.05);
    he.one.waitForAnswers();
    he.one.pass(5);
    EXPECT_EQ(he.takeAsked("League"), "LeagueInfo ");
    EXPECT_EQ(he.one.text(strLeague + "text_floor"), "第13层");
    EXPECT_EQ(ticked(), "kunnan");
    // He may fight again, but the day's sweep is used up, so the button for it stays away, and so
    // does the one that ends a sweep.
    EXPECT_TRUE(he.one.sees(strLeague + "Button_zhandou") && !he.one.sees(strLeague + "Button_5_0") && !he.one.sees(strLeague + "Button_wancheng"));
    EXPECT_EQ(he.record().dayConsume, 0);
}

// He presses "扫荡" twice, since nothing happens. What the answer lays under his finger must cost nothing.
TEST(League, isNotEndedByAnImpatientFinger) {
    challenger he([](gameWorld&, playerRecord& his) { his.trials.league.maxId = 1013, his.info.userMoney = 1500; });
    he.enter("baiyin");
    auto& widgets = he.one.host.widgets;
    // Measured before the first press, because the button disappears with the answer. The presses
    // go to places on the screen and not to a named widget, so they hit whatever lies there by
    // then.
    const auto box = widgets.onScreen(widgets.findPath(strLeague + "Button_5_0"));
    // Near the left edge and near the right one, since a button that takes this place might cover
    // only a part of it.
    for (const double x : {box.x + 20, box.x + box.w - 20}) {
        widgets.press(x, box.y + 20);
        widgets.lift(x, box.y + 20);
        he.one.waitForAnswers();
    }
    // The sweep is still running and can still be ended for diamonds, so neither press has ended
    // it.
    EXPECT_TRUE(he.one.sees(strLeague + "Button_wancheng"));
    EXPECT_EQ(he.record().userMoney, 1500);
}

// Everybody begins anew on the first floor, also who has the window open.
TEST(League, beginsAnewAtMidnight) {
    challenger he([](gameWorld&, playerRecord& his) { his.trials.league.maxId = his.trials.league.id = 1004; });
    he.enter("baiyin");
    EXPECT_EQ(he.one.text(strLeague + "text_floor"), "第4层");
    // One second before midnight; the three seconds that follow carry the open window across it.
    he.one.host.clock.set(static_cast<double>(nextMidnight() - 1));
    he.one.pass(3);
    he.one.waitForAnswers();
    EXPECT_EQ(he.one.text(strLeague + "text_floor"), "第1层");
    // The first reading after midnight is forgotten. If the window didn't remember that it has
    // asked, it would ask again within these 5 seconds.
    he.takeAsked("");
    he.one.pass(5);
    EXPECT_EQ(he.takeAsked("League"), "") << "once a day";
}

TEST(League, endsASweepForDiamonds) {
    challenger he([](gameWorld&, playerRecord& his) { his.trials.league.maxId = 1004; });
    he.enter("baiyin");
    he.tap(strLeague + "Button_5_0");
    he.refuse("ZkMain.LeagueFinsh");
    // The first attempt is refused: the 1000 diamonds and the button stay. The second goes
    // through, costs 999 and takes the button away.
    for (const int nMoney : {1000, 1}) {
        he.tap(strLeague + "Button_wancheng");
        EXPECT_EQ(he.record().userMoney, nMoney);
        EXPECT_EQ(he.one.sees(strLeague + "Button_wancheng"), nMoney == 1000);
        if (nMoney == 1000) he.one.takeNotice();
    }
    EXPECT_EQ(he.one.text(strLeague + "text_floor"), "第4层");

    // A failure to read it moves nobody down.
    he.refuse("ZkMain.LeagueInfo");
    he.tap(strLeague + "bt_close");
    he.enter("baiyin");
    he.one.takeNotice();
    EXPECT_EQ(he.one.text(strLeague + "text_floor"), "第4层");
    he.loginAgain();
    EXPECT_FALSE(data_manager->TrailData.getLeagueData()) << "it is another player's from here on";
}

// What the floors hold that a sweep has passed; at midnight it is over.
TEST(League, paysASweepByMail) {
    // Start in seconds from midnight, then the seconds until the mail is read. With floor 4 as the
    // highest, a whole sweep passes 3 floors in 180 seconds; after 179 it isn't over and pays
    // nothing yet. Begun 150 seconds before midnight it is cut off after 2 floors, since 150 / 60
    // is 2.5, and reading the mail days later adds nothing. 30 seconds aren't enough for one
    // floor, so no mail comes at all.
    const struct { int nStart, nPassed, nFloors; std::int64_t nGold; } tCases[] = {{0, 180, 3, 3000}, {0, 179, 0, 0}, {-150, 150, 2, 1800}, {-150, 2 * nDaySeconds, 2, 1800}, {-30, 3600, 0, 0}};
    for (const auto& [nStart, nPassed, nFloors, nGold] : tCases) {
        SCOPED_TRACE(text(nStart, " ", nPassed));
        challenger he;
        // Counted from a midnight two days ahead, so the cases don't depend on the time of day at
        // which the test runs, and even a start before that midnight lies in the future.
        he.one.host.clock.set(static_cast<double>(getTodayTimestamp() + 2 * nDaySeconds + nStart));
        he.change([](playerRecord& his) { his.trials.league.maxId = 1004, his.mails.clear(); });
        ASSERT_TRUE(he.ask(onLeagueSweep{}));
        he.one.host.clock.pass(nPassed);
        std::vector<ownedMail> tMails;
        he.ask(onMailInfo{});
        he.one.server.change([&](playerRecord& his) { tMails = his.mails; });
        // Other mail may come in as the days pass; only the kind that carries the sweep's reward
        // is counted.
        std::erase_if(tMails, [](const auto& mail) { return mail.eType != MAIL_TYPE_ORTHER_REWARD1; });
        ASSERT_EQ(tMails.size(), nFloors > 0 ? 1u : 0u);
        if (nFloors == 0) continue;
        EXPECT_EQ(tMails[0].strText, text("白银联赛扫荡结束，共通过", nFloors, "层。"));
        // Goods grow evenly with the floors, two of 5001 and one of 5601 for each. The gold
        // doesn't: the first two floors give 1800 together, the third 1200.
        EXPECT_EQ(tMails[0].tReward, (std::vector<rewardEntry>{{USER_TYPE, REWARD_GOLD, nGold}, {GOODS_TYPE, 5001, 2 * nFloors}, {GOODS_TYPE, 5601, nFloors}}));
    }
}

// Between two answers the pool fills here as it does at the server.
TEST(Training, fillsItsPool) {
    challenger he([](gameWorld& world, playerRecord& his) {
        // Three points below the limit, with the filling counted from this moment, so that the
        // steps below reach the limit and then try to go past it.
        his.info.championTrainingData = {.nMax = 103, .nCurrent = 100};
        his.trials.nTrainTime = world.now();
    });
    he.enter("zhanbei");
    he.tap(strGround + "Button_5");
    const double fRate = data_manager->Vip.get_data(3)->trainRatio;
    for (const int nMore : {1, 2, 3}) {
        // The time for one more point at the VIP rate, with a tenth of a second on top so that
        // rounding can't leave the point just short.
        he.one.pass(1 / fRate + 0.1);
        EXPECT_EQ(he.one.text(strGround + "text_pool"), text(100 + nMore, "/103"));
        // The dialog shows the same pool as the window behind it, and both have to follow without
        // a new answer.
        EXPECT_EQ(he.one.text(strTraining + "text_value"), text("600/", 100 + nMore));
    }
    // A fourth point would make 104; the pool stops at its limit.
    he.one.pass(1 / fRate + 0.1);
    EXPECT_EQ(he.one.text(strGround + "text_pool"), "103/103");
    he.ask(onTraining{});
    EXPECT_EQ(he.one.text(strGround + "text_pool"), "103/103") << "the server counts the same";
}

TEST(Training, raisesAnAttribute) {
    challenger he([](gameWorld&, playerRecord& his) { his.info.userGold = 1'000'000; });
    he.enter("zhanbei");
    he.tap(strGround + "Button_7");
    EXPECT_EQ(he.picture(strTraining + "image_title"), "ui_guanjun_028");
    EXPECT_EQ(he.one.text(strTraining + "text_value"), "600/2000");
    EXPECT_EQ(he.one.text(strTraining + "text_gold"), "50000/1000000");
    EXPECT_EQ(he.one.text(strTraining + "node_next/text_bonus"), "+10");
    // Button_7 stands for attribute 2: the numbers of the buttons don't follow those of the
    // attributes. The second tap must not train a second time.
    EXPECT_EQ(he.tapTwice(strTraining + "bt_train", "Upgrade"), "TrainingUpgrade&AttrbuteId=2 ");
    EXPECT_EQ(he.one.text(strTraining + "text_level"), "Lv.1");
    // The 50000 gold are gone from the million, and the next price is shown beside the rest.
    // Likewise 600 of the pool's 2000 are spent, which leaves 1400, and the bonus announced before
    // now stands on the button.
    EXPECT_EQ(he.one.text(strTraining + "text_gold"), "51001/950000");
    EXPECT_EQ(he.one.text(strGround + "Button_7/text_leixing"), "+10");
    EXPECT_EQ(he.one.text(strGround + "text_pool"), "1400/2000");
    // Trains on for as long as the pool allows. What is left doesn't pay for another training, so
    // the next tap brings only the notice.
    he.tap(strTraining + "bt_onekey");
    EXPECT_EQ(he.one.text(strTraining + "text_exp"), "15/789");
    he.tap(strTraining + "bt_train");
    EXPECT_EQ(he.one.takeNotice(), "训练值不足");

    // An attribute at level 999 has no next level, so the part that announces one must be hidden.
    he.one.server.change([](playerRecord& his) { his.info.championTrainingData->trainings[ETT_INTELLIGENCE] = {999, 0}; });
    he.ask(onTraining{});
    EXPECT_EQ(he.one.text(strTraining + "text_bonus"), "+59490");
    EXPECT_FALSE(he.one.sees(strTraining + "node_next"));
    // The dialog is used for all attributes. What was hidden for the finished one has to come back
    // for one that can still grow.
    he.tap(strTraining + "bt_close");
    he.tap(strGround + "Button_5");
    EXPECT_TRUE(he.one.sees(strTraining + "node_next"));
}

// Another attribute is another request, however fast it comes.
TEST(Training, raisesEachAttributeThatIsMeant) {
    challenger he([](gameWorld&, playerRecord& his) { his.info.userGold = 1'000'000; });
    he.enter("zhanbei");
    he.takeAsked("");
    // Nothing is awaited in the loop. The second tap on each attribute is swallowed, but the first
    // request, still open, must not hold back the one for the other attribute. Buttons 5 and 6
    // stand for attributes 1 and 3.
    for (const int n : {5, 6}) {
        he.one.tap(text(strGround, "Button_", n));
        for (int i = 0; i < 2; ++i) he.one.tap(strTraining + "bt_train");
        he.one.tap(strTraining + "bt_close");
    }
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Upgrade"), "TrainingUpgrade&AttrbuteId=1 TrainingUpgrade&AttrbuteId=3 ");
}

TEST(Training, isEnlargedForAKnownPrice) {
    challenger he;
    // With the first reading refused, neither size nor price is known, and nothing may be bought.
    // Opening the window again asks once more and brings the price.
    he.refuse("ZkMain.Training");
    he.enter("zhanbei");
    he.one.takeNotice();
    EXPECT_FALSE(he.isEnabled(strGround + "bt_expand") || he.one.sees(strGround + "text_cost")) << "nobody has told it yet";
    he.tap(strGround + "bt_close");
    he.enter("zhanbei");
    he.tap(strGround + "bt_expand");
    EXPECT_EQ(he.one.text("ui_teshutishi/text_content"), "是否花费50钻石扩建训练场？");
    he.one.tap("ui_teshutishi/Button_1");
    // Tapped before the purchase is answered. The dialog would still name 50 diamonds, while the
    // next enlargement costs 100.
    he.one.tap(strGround + "bt_expand");
    EXPECT_FALSE(he.one.sees("ui_teshutishi")) << "the next place has another price";
    he.one.waitForAnswers();
    // Only the limit grows, by 1000; what is in the pool stays. The 50 diamonds are taken from
    // 1000.
    EXPECT_EQ(he.one.text(strGround + "text_pool"), "2000/3000");
    EXPECT_EQ(he.one.text(strGround + "text_cost"), "100");
    EXPECT_EQ(he.record().userMoney, 950);
    // With so many enlargements there is no further one to sell, so the button is disabled and no
    // price is shown.
    he.one.server.change([](playerRecord& his) { his.info.championTrainingData->nExpansions = 999; });
    he.ask(onTraining{});
    EXPECT_FALSE(he.isEnabled(strGround + "bt_expand") || he.one.sees(strGround + "text_cost"));
}

TEST(Mirrors, areBeatenOneByOne) {
    // The second mirror is beaten already, so its card is disabled while the others can still be
    // fought.
    challenger he([](gameWorld&, playerRecord& his) { his.trials.mirrors = {false, true, false}; });
    he.enter("jingxiang");
    EXPECT_TRUE(he.isEnabled(strMirrors + "ProjectNode_1/Panel_1/Button_1") && !he.isEnabled(strMirrors + "ProjectNode_2/Panel_1/Button_1"));
    he.tap(strMirrors + "ProjectNode_3/Panel_1/Button_1");
    EXPECT_FALSE(he.one.sees("ui_guanjun_base"));
    // The number of the card is the mirror's own and isn't shifted by the one already beaten.
    EXPECT_EQ(he.waitFor("MirrorAttack"), "MirrorAttack&OtherId=3 ");
}

// An empty list of mirrors is a list: no card starts a fight any more.
TEST(Mirrors, areGoneWithAnEmptyList) {
    cannedServer server;
    challenger he;
    he.enter("jingxiang");
    he.tap(strMirrors + "Button_1");
    // The first visit has filled the cards with real mirrors. Only now does the canned server
    // answer, so the empty list has something to remove.
    server.setAnswer([](const std::string&) { return R"({"Code":0,"MirrorList":[],"TalentData":[]})"; });
    server.serve();
    he.enter("jingxiang");
    he.tap(strMirrors + "ProjectNode_1/Panel_1/Button_1");
    // Starting a fight would have closed the window, so its staying open shows that the tap did
    // nothing.
    EXPECT_TRUE(he.one.sees("ui_guanjun_jingxiang"));
}

// The mirrors' answer may come when the dialog is open already. What he has chosen in it stays chosen; the rest follows.
TEST(Talents, keepHisChoiceWhenAnAnswerIsLate) {
    // One button opens the dialog for strengthening, which sends the chosen talent alone. The
    // other opens it for activating, which sends one talent of each type: 2 comes from the late
    // answer, and his own 7 takes the place of 8, which is of the same type.
    const struct { const char *strButton, *strAsked; } tCases[] = {{"Button_2_0", "MirrorStrengthen&TalentId=7 "}, {"Button_2", "MirrorActive&TalentId=2,7 "}};
    for (const auto& [strButton, strAsked] : tCases) {
        challenger he;
        he.enter("jingxiang");
        he.tap(strMirrors + "Button_1");
        // Changes only the server's record. The window still shows the old state until the request
        // below is answered.
        he.one.server.change([](playerRecord& his) { his.trials.mirrors.fill(true), his.trials.talents = {{2, {2, 3, true}}, {8, {8, 1, true}}}; });
        he.one.tap("ui_guanjun_base/Button_jingxiang");  // asks anew
        he.one.tap(strMirrors + strButton);
        he.one.tap(strTalents + "tianfu_fy2/Image_tianfu");
        he.one.waitForAnswers();
        // One mark shows that his choice has survived, the other that the late answer has arrived
        // after all.
        EXPECT_TRUE(he.one.sees(strTalents + "tianfu_fy2/ui_tf_xuanzhong") && he.one.sees(strTalents + "tianfu_gj2/ui_tf_zhuangbei"));
        he.takeAsked("");
        he.tap(strTalents + "Button_3");
        EXPECT_EQ(he.takeAsked("Mirror"), strAsked);
    }
}

// The same choice is sent once, another one by itself.
TEST(Talents, areActivatedOnce) {
    challenger he;
    he.enter("jingxiang");
    he.tap(strMirrors + "Button_2");
    he.takeAsked("");
    // Nothing was picked, so the dialog's first choice, talent 1, is sent. The second tap repeats
    // it and is dropped; talent 4 is a different choice and goes out although the first may still
    // be unanswered.
    for (int i = 0; i < 2; ++i) he.one.tap(strTalents + "Button_3");
    he.one.tap(strTalents + "tianfu_gj4/Image_tianfu");
    he.one.tap(strTalents + "Button_3");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Mirror"), "MirrorActive&TalentId=1 MirrorActive&TalentId=4 ");
}

TEST(Talents, areActivatedOneOfEachType) {
    challenger he;
    he.one.server.change([](playerRecord& his) { his.trials.talents = {{2, {2, 3, true}}, {8, {8, 1, true}}}; });
    he.enter("jingxiang");
    // Talent 2 is active and named in the first place; the third type has no active talent, so its
    // place stays without a name.
    EXPECT_EQ(he.one.text(strMirrors + "ui_jn_001_4_1/Text_10"), "鹰眼");
    EXPECT_FALSE(he.one.sees(strMirrors + "ui_jn_001_4_3/Text_10"));
    const auto active = [&] {
        he.takeAsked("");
        he.tap(strTalents + "Button_3");
        return he.takeAsked("MirrorActive");
    };
    he.tap(strMirrors + "Button_2");
    // The dialog opens with the active talent of the first type selected, and also marks the
    // active one of another type.
    EXPECT_TRUE(he.one.sees(strTalents + "tianfu_gj2/ui_tf_xuanzhong") && he.one.sees(strTalents + "tianfu_fy3/ui_tf_zhuangbei"));
    EXPECT_EQ(he.one.text(strTalents + "Text_7"), "天赋等级：Lv.3");
    EXPECT_EQ(he.one.text(strTalents + "Text_7_0"), "天赋属性：命中加成+1.5%");
    // The chance of success belongs to strengthening and has no place when activating.
    EXPECT_FALSE(he.one.sees(strTalents + "Text_7_0_0"));
    he.tap(strTalents + "tianfu_gj4/Image_tianfu");
    // Within a type a new choice replaces the old one, so the mark has to move and not be added.
    EXPECT_TRUE(he.one.sees(strTalents + "tianfu_gj4/ui_tf_xuanzhong") && !he.one.sees(strTalents + "tianfu_gj2/ui_tf_xuanzhong"));
    he.tap(strTalents + "tianfu_sc1/Image_tianfu");
    he.tap(strTalents + "Button_2");                     // he thinks better of it
    he.tap(strMirrors + "Button_2");
    EXPECT_EQ(active(), "MirrorActive&TalentId=2,8 ") << "each opening starts from what is active";
    EXPECT_FALSE(he.one.sees("ui_guanjun_jingxiang_02"));

    he.tap(strMirrors + "Button_2");
    he.tap(strTalents + "tianfu_gj4/Image_tianfu");
    // Only the first attempt is refused. The second sends the same pair again, which shows that
    // the refusal neither lost the choice nor left it blocked as already sent.
    he.refuse("ZkMain.MirrorActive");
    EXPECT_EQ(active(), "MirrorActive&TalentId=4,8 ");
    he.one.takeNotice();
    EXPECT_EQ(active(), "MirrorActive&TalentId=4,8 ") << "a refusal leaves the dialog as it is";
    EXPECT_EQ(he.one.text(strMirrors + "ui_jn_001_4_1/Text_10"), "碎甲");
}

TEST(Talents, areStrengthenedForAllMirrors) {
    challenger he([](gameWorld&, playerRecord& his) { his.trials.mirrors = {true, true, false}; });
    he.enter("jingxiang");
    he.tap(strMirrors + "Button_2_0");
    EXPECT_EQ(he.one.text(strTalents + "Text_7_0_0"), "强化成功率：100%");
    he.tap(strTalents + "tianfu_fy1/Image_tianfu");
    he.tap(strTalents + "Button_3");
    EXPECT_EQ(he.one.takeNotice(), "击败全部三个镜像后才能强化天赋");
    // Only the server learns that the third mirror is beaten, and the dialog is still open. The
    // same choice must now go through without being made again.
    he.one.server.change([](playerRecord& his) { his.trials.mirrors.fill(true); });
    EXPECT_EQ(he.tapTwice(strTalents + "Button_3", "Mirror"), "MirrorStrengthen&TalentId=6 ");
    EXPECT_EQ(he.one.takeNotice(), "天赋强化成功！");
    EXPECT_FALSE(he.one.sees("ui_guanjun_jingxiang_02"));
    EXPECT_TRUE(he.isEnabled(strMirrors + "ProjectNode_1/Panel_1/Button_1")) << "others have come";
    EXPECT_EQ(data_manager->ChampionData.getTalentInfo(6)->level, 2);
    he.loginAgain();
    // Talent levels are kept outside the windows, so a login has to clear them. Until the new
    // player's own are read, a talent counts as level 1 and has no chance of success to tell.
    EXPECT_EQ(data_manager->ChampionData.getTalentInfo(6)->level, 1) << "it is another player's from here on";
    EXPECT_FALSE(data_manager->ChampionData.countSuccessRate(6));
}
