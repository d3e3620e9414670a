// The turntable, on a Saturday.
#include "logic/data/activity/zp_data.h"
#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/activity.h"
#include "logic/network/mail.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/city_player.h"
#include "tests/kit/source_folder.h"

#include <algorithm>

namespace {

constexpr std::string_view strWheel = "ui_huodong_zhuanpan/";

// The order matters here: the clock goes on two days, he logs in again, and then he gets his
// money, a large bag and a long name. The page is shown last, so that it opens on the finished
// record.
struct gambler : cityPlayer {
    gambler() : page(gClasses->make<uiWindow>("uiActivityZp")) {
        one.host.clock.pass(2.0 * nDaySeconds);
        loginAgain();                                    // his hero has filled the bag
        change([](playerRecord& his) { his.info.userMoney = 5000, his.info.bagSize = 400, his.info.userName = "八个汉字的长名字"; });
        show();
    }
    void show() {
        gHostCalls->enter([this] { page->setVisible(true); });
        one.waitForAnswers();
    }
    void press(std::string_view strButton) { one.tap(text(strWheel, strButton)); }
    std::int64_t money() const { return data_manager->PlayerAttrData.getMainPlayerData()->userMoney; }
    // Until the popup is there.
    double waitFor(std::string_view strPopup) {
        // It steps by 0.01 s, so the time returned is about that exact. A popup that is already
        // there gives 0. One that never comes gives about 20 instead of a failure, so whoever
        // drops the result must look for the popup himself.
        const double fStart = one.host.clock.now();
        while (!one.sees(strPopup) && one.host.clock.now() < fStart + 20) one.pass(0.01);
        return one.host.clock.now() - fStart;
    }
    owned<uiWindow> page;
};

} // namespace

TEST(Turntable, isOpenAtWeekends) {
    const auto at = [](int nDay, int nHour) { return toInter({2027, 3, nDay, nHour, 0, 0}); };   // 1 March 2027 is a Monday
    player one;
    // It closes on Monday at noon and opens on Friday at noon. Asked at the very moment of a
    // change, it names the next one: Monday 12:00 gives Friday 12:00, and that gives Monday the
    // 8th.
    EXPECT_EQ(getTurntableChange(at(1, 11)), at(1, 12));
    EXPECT_EQ(getTurntableChange(at(1, 12)), at(5, 12));
    EXPECT_EQ(getTurntableChange(at(3, 0)), at(5, 12));
    EXPECT_EQ(getTurntableChange(at(5, 12)), at(8, 12));
}

TEST(Turntable, drawsOnceAtATime) {
    gambler he;
    EXPECT_EQ(he.one.text(text(strWheel, "text_window")), "活动结束倒计时");
    EXPECT_EQ(he.one.host.widgets.at(he.one.host.widgets.findPath(text(strWheel, "text_reward"))).nSize, 18) << "whatever the layout says";
    he.takeAsked("");
    he.press("bt_free");
    he.press("bt_money");                                // before the server has answered
    EXPECT_EQ(he.one.takeNotice(), "正在抽奖中...");
    he.one.waitForAnswers();
    // The answer is there by now, but the wheel is still turning, and that blocks a draw as well.
    he.press("bt_ten");
    EXPECT_EQ(he.one.takeNotice(), "正在抽奖中...");
    // Three presses, one request: the two refused ones never reached the server.
    EXPECT_EQ(he.takeAsked("Turntable"), "Turntable ");
    EXPECT_EQ(he.money(), 5000);
    he.waitFor("ui_choujiang1");
    EXPECT_FALSE(he.one.text("ui_choujiang1/prize_1/text_name").empty());
    he.tap("ui_choujiang1");
    EXPECT_EQ(he.one.text(text(strWheel, "text_self")), "我的排名:8 积分:10");

    he.page = gClasses->make<uiWindow>("uiActivityZp");  // another page knows it from the record
    he.show();
    EXPECT_FALSE(he.one.sees(text(strWheel, "tishi")));
    EXPECT_TRUE(he.one.sees(text(strWheel, "text_free")));
    he.press("bt_ten");
    he.one.waitForAnswers();
    EXPECT_NEAR(he.waitFor("ui_choujiang10"), 2, 0.05);
    // Ten draws cost 2800, the free one before them nothing: 5000 - 2800 = 2200.
    EXPECT_EQ(he.money(), 2200);
    EXPECT_TRUE(he.one.sees("ui_choujiang10/prize_10"));
    he.tap("ui_choujiang10");

    he.one.server.addFault({.eKind = serverFault::status, .nCode = 500});
    he.press("bt_money");
    he.one.waitForAnswers();
    he.one.takeNotice();
    he.press("bt_money");                                // a failed draw blocks no other
    he.one.waitForAnswers();
    // One draw costs 300, and just the second was paid: 2200 - 300 = 1900.
    EXPECT_EQ(he.money(), 1900);
}

// The server's clock is two seconds behind. He taps as the countdown ends.
TEST(Turntable, isFreeAsSoonAsItSaysSo) {
    gambler he;
    // The server reads his clock through a reference, so he is declared first and outlives it. He
    // has no hero on this server yet, hence the login and the new hero below.
    gameServer server{{.strPackage = sourceFolder(), .now = [&] { return he.one.host.clock.now() - 2; }}};
    serveAt(server.getPort());
    he.ask(onLogin{.nServerId = 1, .strDeviceId = g_shell->getDeviceID()});
    he.ask(onCreate{"云中鹤", 1});
    const auto nLast = now() - 2;
    server.change([&](playerRecord& his) { his.info.doneActivityData[EAF_ROTARY_PLATE] = {nLast}, his.info.userMoney = 1000, his.info.bagSize = 400; });
    he.loginAgain();
    he.show();
    // One second is missing to a full day. After the 1.05 s his clock is 0.05 s past it, while the
    // server's is still 1.95 s short. The draw must be free on both sides all the same.
    he.one.host.clock.set(static_cast<double>(nLast + nDaySeconds - 1));
    he.one.pass(1.05);
    he.press("bt_free");
    he.one.waitForAnswers();
    EXPECT_EQ(he.money(), 1000);
    server.change([](playerRecord& his) { EXPECT_EQ(his.info.userMoney, 1000); });
}

// What the server has drawn, and how long the pointer takes until it stands there.
TEST(Turntable, stopsWhereTheServerSays) {
    // A slot may come as a number or as a string. The last two cases bring no prize, and then the
    // popup is there at once. They follow cases with a prize, so that anything left over from
    // those would show.
    const struct { std::string_view strSlots, strName, strCount; double fSeconds; } tCases[] = {
        {"[1]", "强化精华", "10", 1.22}, {"[\"12\"]", "星辰之泪", "3", 6.82}, {"[13]", "", "", 0}, {"[]", "", "", 0}};
    cannedServer server;
    gambler he;
    server.serve();
    for (const auto& [strSlots, strName, strCount, fSeconds] : tCases) {
        SCOPED_TRACE(strSlots);
        const auto strProp = strName.empty() ? "" : strName == "星辰之泪" ? R"("Prop":[{"GoodsId":2001,"Number":3}],)" : R"("Prop":[{"GoodsId":5001,"Number":10}],)";
        // A paid draw has parameters behind its name, so the ampersand finds it. The answer is put
        // together once for each case and kept in the lambda.
        server.setAnswer([strDrawn = text(R"({"Code":0,)", strProp, R"("StallList":)", strSlots, "}")](const std::string& strAsked) { return strAsked.find("Turntable&") != strAsked.npos ? strDrawn : ""; });
        he.press("bt_money");
        he.one.waitForAnswers();
        EXPECT_NEAR(he.waitFor("ui_choujiang1"), fSeconds, 0.05);
        EXPECT_EQ(he.one.sees("ui_choujiang1/prize_1"), !strName.empty()) << "nothing of an earlier draw";
        const auto read = [&](std::string_view strText) { return he.one.text(text("ui_choujiang1/prize_1/", strText)); };
        EXPECT_TRUE(strName.empty() || (read("text_name") == strName && read("text_count") == strCount));
        // Closes the popup. Otherwise the next case would find it still open and measure 0
        // seconds.
        he.tap("ui_choujiang1");
    }
}

TEST(Turntable, paysItsPointsOnMonday) {
    gambler he;
    ASSERT_TRUE(he.ask(onTurntable{10}));
    // Today is Saturday, so two days and an hour later it is Monday, 01:00.
    he.one.host.clock.set(static_cast<double>(getTodayTimestamp() + 2 * nDaySeconds + 3600));   // Monday night: it still turns
    EXPECT_EQ(he.ask(onTurntableRank())->self.Number, 100);
    // Now it is 13:00, an hour after the wheel has closed. The 100 points of his ten draws are
    // gone, and the reward has gone out by mail.
    he.one.host.clock.pass(12.0 * 3600);
    EXPECT_EQ(he.ask(onTurntableRank())->self.Number, 0);
    he.ask(onMailInfo());
    const auto tMails = data_manager->mailData.getData();
    const auto mail = std::ranges::find(tMails, MAIL_TYPE_ACTIVITY_REWARD, &mailEntry::type);
    ASSERT_NE(mail, tMails.end());
    EXPECT_EQ(mail->text, "您在幸运转盘的积分排名第6，这是您的奖励。");
    EXPECT_TRUE(he.ask(onMailReward{mail->mailId}));
}

// A finger touches the bars above and below the wheel while ten draws are shown.
TEST(Turntable, aTouchBesideTheWheelEndsNothing) {
    gambler he;
    // The page he brought along goes away, since this test needs the one that the city's own
    // window opens.
    he.page.reset();
    he.one.pass(5.1);                                    // the city asks what is open
    he.one.waitForAnswers();
    he.open("bt_huodong");
    auto& tree = he.one.host.widgets;
    // The place of an activity in the list is not fixed, so it is known by its picture. The search
    // ends as soon as the wheel is on show.
    for (int n = 1; n <= 5 && !he.one.sees("ui_huodong_zhuanpan"); ++n)
        if (tree.at(tree.findPath(text("ui_huodong/activity_", n, "/img_name"))).strPicture == "ui_hd_009") he.tap(text("ui_huodong/activity_", n, "/bt_open"));
    he.press("bt_ten");
    he.one.waitForAnswers();
    for (const double y : {50, 900}) tree.press(320, y), tree.lift(320, y);
    he.waitFor("ui_choujiang10");
    EXPECT_TRUE(he.one.sees("ui_choujiang10") && he.one.sees("ui_huodong"));
}
