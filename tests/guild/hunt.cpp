// The hunt for the guild's boss, as its members see it.
#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/events/ui.h"
#include "logic/network/guild.h"
#include "logic/network/mail.h"
#include "logic/text/text.h"
#include "server/game_world.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/night_owl.h"

namespace {

// The window's name ends in a slash, so that see() and timeLeft() can put a widget's path right
// behind it.
constexpr std::string_view strHuntWindow = "ui_gonghui_Boss/", strHuntButton = "ui_gonghui_Boss/bt_open";

// Leads a guild of ten, or is one of them, and looks at the hunting ground at that hour.
struct hunter : cityPlayer {
    hunter(double fHour, int eTitle, int nVipLevel = 0) : cityPlayer([&](gameWorld& world, playerRecord& his) {
        his.info.userLevel = 20, his.info.userMoney = 5000, his.info.vipLevel = nVipLevel;
        auto& info = world.gangs[7].info;
        // Replaces the whole of guild 7. He is its first member, with the title that the test asks
        // for; nine others follow. Its 500 gold pay for one hunt at 300, but not for one at 600.
        info = {.gangId = 7, .gangName = "晨星", .gangLevel = 2, .gangGold = 500, .buildingData = {2, 2, 1, 1, 0, 0}, .memberDatas = {{.memberId = his.info.userId, .memberTitle = eTitle}}};
        for (int i = 2; i <= 10; ++i) info.memberDatas.push_back({.memberId = userId{i}, .memberName = text("成员", i), .fightVal = 100 * i});
    }) {
        // Moves the clock by the distance to the wanted hour, before any of the guild's windows is
        // open. Parts of an hour count: 18.99 is 18:59:24, which is 36 seconds before seven in the
        // evening.
        one.host.clock.pass(static_cast<double>(getTodayTimestamp()) + fHour * 3600 - one.host.clock.now());
        open("bt_gonghui");
        tap("ui_gonghui/bt_boss");
    }
    std::string see(std::string_view strText) const { return one.text(text(strHuntWindow, strText)); }
    // The time is drawn as six pictures, and the last character of each picture's name is its
    // digit: "040000" is four hours. An empty result means that no hunt is shown.
    std::string timeLeft() const {
        if (!one.sees(text(strHuntWindow, "node_war"))) return "";
        std::string strDigits;
        for (int k = 1; k <= 6; ++k) strDigits += one.host.widgets.at(one.host.widgets.findPath(text(strHuntWindow, "panel_time/Image_", k))).strPicture.back();
        return strDigits;
    }
    std::string noticeAfter(std::string_view strTapped) {
        tap(strTapped);
        return one.takeNotice();
    }
    void openHunt() {
        tap(strHuntButton);
        EXPECT_EQ(noticeAfter("ui_teshutishi/Button_1"), "开启Boss成功!");
    }
    // The hunts' mails. Each wants to be claimed.
    std::vector<mailEntry> getPay() {
        // Asks the server for the mails anew, then cuts a copy of them down to the two kinds that
        // a hunt sends, won or lost. The player's own list stays whole.
        ask(onMailInfo());
        auto tMails = data_manager->mailData.getData();
        std::erase_if(tMails, [](const auto& mail) { return mail.type != MAIL_TYPE_ALLIANCE_BOSS_SUCCESS && mail.type != MAIL_TYPE_ALLIANCE_BOSS_FAIL; });
        return tMails;
    }
    // Reads what the client holds. To compare it with the server's count, a test has to ask for
    // onGetSelfGangData first.
    static std::int64_t contribution() { return data_manager->GangAttrData.getExtraSelfData()->donateVal; }
};

} // namespace

// One hunt from its opening to its pay: he opens it, joins, spends his two inspirations, watches
// the boss lose blood, and claims the mail when the four hours are over.
TEST(Hunt, isOpenedJoinedAndPaid) {
    hunter he(9, EMT_LEADER);
    EXPECT_EQ(he.see("text_hp"), "血量：500000/500000");
    he.openHunt();
    EXPECT_EQ(he.timeLeft(), "040000");
    EXPECT_EQ(he.see("bt_open"), "参加Boss");
    EXPECT_EQ(he.noticeAfter(strHuntButton), "参加Boss成功!");
    EXPECT_FALSE(he.one.sees(strHuntButton));

    for (int i = 1; i <= 2; ++i) {
        he.tap("ui_gonghui_Boss/bt_inspire");
        EXPECT_EQ(he.noticeAfter("ui_ty_tishikuang/bt_confirm"), "鼓舞成功!");
    }
    // Without VIP there are two inspirations. The third tap brings a refusal in place of the
    // question.
    EXPECT_EQ(he.noticeAfter("ui_gonghui_Boss/bt_inspire"), "鼓舞次数不足，升级vip可增加鼓舞次数哦");
    EXPECT_EQ(he.see("node_war/text_inspire"), "当前VIP等级0可鼓舞:#{&C{0 255 0}C&2/2}#次");
    EXPECT_EQ(he.see("node_war/text_attack"), "攻击力加成#{&C{0 255 0}C&+60%}#");

    he.one.host.clock.pass(600);
    he.one.pass(1);
    he.one.waitForAnswers();
    // The texts are compared character by character. The full "500000/500000" is longer than this
    // bound and so not less than it, while a number such as 499000 is less at its first digit.
    EXPECT_LT(he.see("text_hp"), "血量：500000") << "it is looked up every two minutes";
    he.tap("ui_gonghui_Boss/bt_rank");
    const std::string strRow = "ui_gonghui_shanghailiebiao/ProjectNode_";
    // What follows the label is his place, which is also the number of his row in the list.
    const auto nPlace = he.one.text("ui_gonghui_shanghailiebiao/text_rank_own").substr(std::string_view("当前排名:").size());
    // Kept as text, to be held against his contribution once the mail is claimed.
    const auto strShown = he.one.text(text(strRow, nPlace, "/text_contribution"));
    EXPECT_EQ(he.one.text(text(strRow, nPlace, "/text_name")), "云中鹤");
    he.tap("ui_gonghui_shanghailiebiao/bt_close");

    // Ten minutes of the hunt are gone already, so four more hours reach past its end.
    he.one.host.clock.pass(4 * 3600);
    he.one.pass(1);
    EXPECT_EQ(he.timeLeft(), "");
    EXPECT_EQ(he.see("bt_open"), "开启Boss");
    he.ask(onGetSelfGangData());
    EXPECT_EQ(he.contribution(), 0) << "the hunt pays by mail";
    for (const auto& mail : he.getPay()) he.ask(onMailReward{mail.mailId});
    EXPECT_EQ(std::to_string(he.contribution()), strShown);
    // Asked of the server once more: the client added the pay by itself, and both have to hold the
    // same.
    he.ask(onGetSelfGangData());
    EXPECT_EQ(std::to_string(he.contribution()), strShown);
    he.tap(strHuntButton);
    // The first hunt of a day is free, and each further one costs 300 for every hunt opened before
    // it. One was opened, so this is 300.
    EXPECT_EQ(he.one.text("ui_teshutishi/text_content"), "开启Boss需要花费公会金币300你确定要开启吗？");
}

TEST(Hunt, goesOnAfterMidnight) {
    hunter he(22, EMT_LEADER);
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[7].bHunted = false; });   // they have won the one of the evening
    // The window was opened before the server's world was changed, so he has to come in again to
    // see that a hunt can be opened.
    he.tap("ui_gonghui_Boss/bt_close");
    he.tap("ui_gonghui/bt_boss");
    he.openHunt();
    he.one.host.clock.pass(3 * 3600);
    he.one.pass(1);
    // Opened at 22:00, the hunt lasts until 02:00. Three hours and a moment later a little less
    // than one hour is left. Coming in again shows the same, now from the server's answer.
    EXPECT_EQ(he.timeLeft().substr(0, 4), "0059");
    he.tap("ui_gonghui_Boss/bt_close");
    he.tap("ui_gonghui/bt_boss");
    EXPECT_EQ(he.timeLeft().substr(0, 4), "0059");
    he.one.host.clock.pass(3600);
    he.one.pass(1);
    EXPECT_EQ(he.timeLeft(), "");
}

// Also for who looks elsewhere: the window counts on.
TEST(Hunt, beginsByItselfInTheEvening) {
    hunter he(18.99, EMT_MEMBER);
    EXPECT_EQ(he.noticeAfter(strHuntButton), "只有会长、副会长才能开启boss!");
    he.tap("ui_gonghui_Boss/bt_close");
    // Over the 36 seconds that were left until seven, while the window is closed.
    he.one.host.clock.pass(36);
    he.one.pass(1);
    he.one.waitForAnswers();
    // This tap doesn't wait for an answer, so the time that is checked next is what the client has
    // counted by itself.
    he.one.tap("ui_gonghui/bt_boss");
    EXPECT_EQ(he.timeLeft().substr(0, 4), "0359");
    EXPECT_TRUE(he.one.sees("ui_gonghui_Boss/bt_inspire")) << "everybody takes part";
}

// Who stays at the hunting ground to the end holds what the server does.
TEST(Hunt, countsNothingBeforeItIsClaimed) {
    hunter he(18.99, EMT_MEMBER);
    // Thirty steps of nine minutes are four and a half hours, from 18:59 to about half past
    // eleven; the hunt ends at eleven. The answers are awaited at each step, so that what the
    // window looks up on the way really arrives.
    for (int i = 0; i < 30; ++i) he.one.host.clock.pass(540), he.one.pass(2), he.one.waitForAnswers();
    EXPECT_EQ(he.timeLeft(), "");
    EXPECT_EQ(he.contribution(), 0);
    he.ask(onGetSelfGangData());
    EXPECT_EQ(he.contribution(), 0);

    // He leaves before he looks into his mail. What he has earned comes along to the next guild.
    he.ask(onQuitGang());
    const auto tPay = he.getPay();
    // Both checks have to stop the test when they fail, as the lines after them use the mail and
    // the answer.
    ASSERT_EQ(tPay.size(), 1u);
    const auto won = he.ask(onMailReward{tPay[0].mailId});
    ASSERT_GT(won->conversion, 0);
    // He founds a guild because joining one would be refused for 24 hours after leaving.
    he.ask(onCreateGang{"晨风"});
    he.ask(onGetSelfGangData());
    EXPECT_EQ(he.contribution(), won->conversion);
}

// The guild hunts every evening, also those that none of its players sees.
TEST(Hunt, needsNoOnlookers) {
    hunter he(22, EMT_LEADER);
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[7].bHunted = false; });   // they have won the one of the evening
    he.ask(onOpenBoss{{.time = getTodayTimestamp(), .openCount = 1}});
    he.ask(onAttend{});
    // The midnight that comes two hours from now. The ends of the hunts are counted in whole hours
    // from it.
    const auto nMidnight = getTodayTimestamp() + nDaySeconds;
    he.one.host.clock.pass(3 * nDaySeconds);
    he.loginAgain();
    const auto hours = [&](const auto& mail) { return (mail.time - nMidnight) / 3600; };
    std::vector<std::int64_t> tEnds;
    for (const auto& mail : he.getPay()) tEnds.push_back(hours(mail));
    std::ranges::sort(tEnds);
    // The hunt opened at 22:00 ends at 2. Those of the next two evenings run from 19 to 23, which
    // gives 23 and 23 + 24 = 47. On the third evening it is 22:00 again, and that hunt is still
    // going on.
    EXPECT_EQ(tEnds, (std::vector<std::int64_t>{2, 23, 47}));

    he.ask(onQuitGang());
    // Guild 4 now has days of hunts to catch up on. The day that passes next also ends the wait
    // that is asked of whoever has left a guild.
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[4].boss.time = world.today() - 5 * nDaySeconds; });
    he.one.host.clock.pass(nDaySeconds);
    ASSERT_TRUE(he.ask(onJoinGang{4}));
    EXPECT_EQ(he.getPay().size(), tEnds.size()) << "he has no part in what was before him";
}

TEST(Hunt, beginsANewDay) {
    hunter he(12, EMT_LEADER);
    // Nine hunts make the next one cost 2700, more than the guild's 500.
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[7].boss.openCount = 9; });
    he.tap("ui_gonghui_Boss/bt_close");
    he.tap("ui_gonghui/bt_boss");
    EXPECT_EQ(he.noticeAfter(strHuntButton), "公会金币不够，不能够开启Boss!");
    // From noon to ten seconds before midnight; the fifteen seconds after that cross it with the
    // window open. The new day begins with a count of none, so the price is 0.
    he.one.host.clock.pass(12 * 3600 - 10);
    he.one.pass(15);
    he.one.waitForAnswers();
    he.tap(strHuntButton);
    EXPECT_EQ(he.one.text("ui_teshutishi/text_content"), "开启Boss需要花费公会金币0你确定要开启吗？");
}

// He agrees in the last second of a day. It leaves with the new one, whose first hunt is free.
TEST(Hunt, takesThePriceOfTheDayOnWhichItLeaves) {
    hunter he(22, EMT_LEADER);
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[7].bHunted = false; });   // they have won the one of the evening
    he.tap("ui_gonghui_Boss/bt_close");
    he.tap("ui_gonghui/bt_boss");
    he.tap(strHuntButton);
    EXPECT_EQ(he.one.text("ui_teshutishi/text_content"), "开启Boss需要花费公会金币300你确定要开启吗？");
    // The question still names the old day's 300. The tap falls into the last second, and the time
    // that passes behind it lets the request leave after midnight.
    waitForLastSecond(he.one);
    he.one.tap("ui_teshutishi/Button_1");
    he.one.pass(2.5);
    he.one.waitForAnswers();
    EXPECT_NE(he.timeLeft(), "");
    // What the client has taken off must be the new day's price. The guild's gold, asked of the
    // server again, may not differ from it.
    const auto nHere = data_manager->GangAttrData.getGangData()->gangGold;
    he.ask(onGetSelfGangData{});
    EXPECT_EQ(nHere, data_manager->GangAttrData.getGangData()->gangGold);
}

// Another officer has opened it twice since he was here, and he taps before the window has heard of that.
TEST(Hunt, costsWhatItSays) {
    hunter he(9, EMT_LEADER);
    he.tap("ui_gonghui_Boss/bt_close");
    // The count is changed while the window is closed. With two hunts opened the price is 600, so
    // a question with an older count would name too little.
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[7].info.gangGold = 5000, world.gangs[7].boss.openCount = 2; });
    he.ask(onGetSelfGangData{});
    he.one.tap("ui_gonghui/bt_boss");
    he.tap(strHuntButton);
    EXPECT_EQ(he.one.text("ui_teshutishi/text_content"), "开启Boss需要花费公会金币600你确定要开启吗？");
}

// The server may say any count.
TEST(Hunt, hasAPriceHoweverOftenItWasOpened) { EXPECT_EQ(getOpenBossCost(nMostCount), std::int64_t{300} * nMostCount); }

// Whatever he answers.
TEST(Hunt, asksAnImpatientFingerOnce) {
    hunter he(9, EMT_LEADER, 5);
    he.openHunt();
    he.noticeAfter(strHuntButton);
    for (const auto* strAnswer : {"ui_ty_tishikuang/bt_all_close", "ui_ty_tishikuang/bt_confirm"}) {
        // The test now has to wait for the question itself: the loop below lets a little of the
        // game's time pass and sleeps a real millisecond, until the window is there.
        g->bWaitForServer = false;
        for (int i = 0; i < 2; ++i) he.one.tap("ui_gonghui_Boss/bt_inspire");
        while (!he.one.sees("ui_ty_tishikuang")) he.one.pass(0.01), std::this_thread::sleep_for(1ms);
        he.one.tap(strAnswer);
        he.one.waitForAnswers();
        g->bWaitForServer = true;
        if (he.one.sees("ui_tips_small")) he.one.takeNotice();       // "鼓舞成功!"
        // A second question left over from the second tap would show itself now, whether the first
        // was declined or agreed to.
        EXPECT_FALSE(he.one.sees("ui_ty_tishikuang")) << he.one.text("ui_ty_tishikuang/kszd/Text_3");
    }
    // One inspiration counted, the one he agreed to. Two give +60%, as isOpenedJoinedAndPaid
    // shows.
    EXPECT_EQ(he.see("node_war/text_attack"), "攻击力加成#{&C{0 255 0}C&+40%}#");
}

// The server's answer to "鼓舞" comes when he has gone.
TEST(Hunt, asksNothingBehindHisBack) {
    hunter he(9, EMT_LEADER);
    he.openHunt();
    he.noticeAfter(strHuntButton);
    // None of these taps waits, so the answer finds both windows closed.
    he.one.tap("ui_gonghui_Boss/bt_inspire");
    he.one.tap("ui_gonghui_Boss/bt_close");
    he.one.tap("ui_gonghui/bt_close");
    he.one.waitForAnswers();
    EXPECT_FALSE(he.one.sees("ui_ty_tishikuang"));
}

TEST(Hunt, takesImportantGuestsAlong) {
    hunter he(9, EMT_MEMBER, 10);
    // Sets a hunt going directly in the server's world. Coming back to the window is then enough
    // for a player of VIP 10: it asks for "Attend" on its own, without a tap.
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[7].bHunted = true, world.gangs[7].nHuntedUntil = world.gangs[7].boss.startTime = world.now(); });
    he.tap("ui_gonghui_Boss/bt_close");
    he.tap("ui_gonghui/bt_boss");
    EXPECT_TRUE(he.one.sees("ui_gonghui_Boss/bt_inspire"));
    EXPECT_EQ(he.takeAsked("Attend"), "Attend ");
}

// Also who opens it, without a request, and if the server says nothing about it.
TEST(Hunt, takesItsImportantOpenerAlong) {
    // Declared before the player, so that it is still there when he goes. It takes over with
    // serve(), after he has logged in and come to the hunting ground.
    cannedServer server;
    hunter he(9, EMT_LEADER, 10);
    // The answer remembers whether "Open" was asked and tells so from then on, but says 0 for
    // "Attend" throughout. The window has to conclude by itself that he takes part.
    server.setAnswer([nDay = getTodayTimestamp(), nNow = now(), nOpen = 0](const std::string& strAsked) mutable -> cannedReply {
        if (strAsked.find("ZkAlliance.Open") != strAsked.npos) nOpen = 1;
        if (strAsked.find("ZkAlliance.Boss") == strAsked.npos) return R"({"Code":0})";
        return text(R"({"Code":0,"Boss":)", nOpen, R"(,"Attend":0,"Inspire":0,"BossData":")", nDay, ":1:1:500000:", nNow, "\"}");
    });
    server.serve();
    he.openHunt();
    EXPECT_TRUE(he.one.sees("ui_gonghui_Boss/bt_inspire") && !he.one.sees(strHuntButton));
    for (const auto& strAsked : server.takeRequests()) EXPECT_EQ(strAsked.find("Attend"), strAsked.npos);
}

// Who can't reach the server, or hears nonsense, keeps what he sees; who is refused hears why.
TEST(Hunt, bearsFailures) {
    hunter he(9, EMT_LEADER);
    // Each fault is meant for the request that looks up the boss, which coming back to the window
    // sends. The window stays open and still offers to open a hunt.
    for (const auto eKind : {serverFault::garbage, serverFault::refuse}) {
        he.one.server.addFault({.eKind = eKind, .strOperation = "ZkAlliance.Boss"});
        he.tap("ui_gonghui_Boss/bt_close");
        he.tap("ui_gonghui/bt_boss");
        if (eKind == serverFault::garbage) he.one.takeNotice();
        EXPECT_EQ(he.see("bt_open"), "开启Boss");
        EXPECT_TRUE(he.one.sees("ui_gonghui_Boss"));
    }
    he.tap(strHuntButton);
    // The question is already open, for a free hunt, when the count goes up to 9. The server then
    // refuses, as 2700 is more than the guild has; the next tap is turned down by the window,
    // without a question.
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[7].boss.openCount = 9; });
    EXPECT_EQ(he.noticeAfter("ui_teshutishi/Button_1"), "公会资金不足");
    EXPECT_EQ(he.noticeAfter(strHuntButton), "公会金币不够，不能够开启Boss!") << "it has looked again";
}
