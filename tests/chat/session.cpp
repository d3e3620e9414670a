// Players talk, by way of the messaging service.
#include "host/desktop/town_talk.h"
#include "logic/network/guild.h"
#include "server/game_world.h"
#include "tests/chat/talker.h"

#include <algorithm>

TEST(Chat, isHeardByAll) {
    talker he;
    he.service().say(anna, "1", "笨蛋，damn笨蛋");
    // The signs # and & come out in their wide forms and the braces stay as they are. The blanks
    // between the digits are missing from the expected line only because log() erases them.
    he.say("#{&C{1 2 3}C&有}#");
    he.one.pass(0.05);
    EXPECT_EQ(he.log(), "北境客:***，****\n云中鹤:＃{＆C{123}C＆有}＃\n");
    EXPECT_EQ(he.one.text(he.at("Text_input")), "");
    // Sending has emptied the input, so a second tap finds nothing to send and brings the notice.
    he.one.tap(he.at("bt_send"));
    EXPECT_EQ(he.one.takeNotice(), "输入不能为空！");
    he.choose("check_team");
    EXPECT_EQ(he.one.takeNotice(), "您还没有加入公会哦！");
    he.choose("check_private");
    // No addressee has been chosen yet. The line is turned down with a notice and leaves no trace
    // in the private log.
    he.say("在吗");
    EXPECT_EQ(he.one.takeNotice(), "对方不存在！");
    EXPECT_EQ(he.log(), "");

    he.choose("check_world");
    EXPECT_EQ(he.y(), 0);
    // A log that fits lies at y 0. Forty more lines make the text higher than the panel, and it
    // has to move up, to a negative y, to show its end.
    for (int i = 0; i < 40; ++i) he.service().say(anna, "1", "你好");
    EXPECT_LT(he.y(), -400) << "the newest line is in view";
}

// The panel asks for older lines when the text is pulled down.
TEST(Chat, remembersWhatWasSaid) {
    talker he;
    gHostCalls->enter(showLogin);
    // Said while he is at the login, so he can know the lines only from the history. An age of
    // 4000 seconds is one full hour, hence "1小时前".
    for (int i = 1; i <= 40; ++i) he.service().say(anna, "1", text("第", i, "句"), 4000);
    he.enterAgain();
    // A history answer brings 15 lines: of 40 the newest are 26 to 40.
    EXPECT_TRUE(he.log().starts_with("北境客:第26句(1小时前)\n"));
    // The second request is sent while the first is open and must bring nothing extra: one more
    // page, 11 to 25, makes 30 lines in all.
    for (int i = 0; i < 2; ++i) data_manager->ChatData.sendHistoryReq(CDT_WORLD);   // before the first answer
    he.one.pass(0.1);
    EXPECT_TRUE(he.log().starts_with("北境客:第11句"));
    EXPECT_EQ(data_manager->ChatData.getLogList(CDT_WORLD).size(), 30u);
    // The first round brings the 10 lines that are left, and the other two find nothing older. The
    // size stays at 40.
    for (int i = 0; i < 3; ++i) data_manager->ChatData.sendHistoryReq(CDT_WORLD), he.one.pass(0.1);
    EXPECT_EQ(data_manager->ChatData.getLogList(CDT_WORLD).size(), 40u);
}

TEST(Chat, marksTheLineThatFailed) {
    talker he;
    // Writes a log as one character for each line, "." for sent and "x" for failed, oldest first.
    const auto failed = [&](int eType) {
        std::string str;
        for (const auto& entry : data_manager->ChatData.getLogList(eType)) str += entry.bSend ? '.' : 'x';
        return str;
    };
    he.say("好");
    he.one.pass(0.05);
    // tFailing lets the request through and makes its answer a failure. The line therefore counts
    // as sent until that answer arrives, and only then turns into an x.
    he.service().tFailing = {IM_CHANNEL_SENDMSG_RESP};
    he.say("好");
    EXPECT_EQ(failed(CDT_WORLD), "..");
    he.one.pass(0.05);
    EXPECT_EQ(failed(CDT_WORLD), ".x");
    EXPECT_TRUE(he.log().ends_with("好(发送失败)\n")) << "and shows it at once";
    // tRefused turns down the request itself, so the line is marked without any time passing.
    he.service().tRefused = {IM_CHANNEL_TEXTMSG_REQ};
    he.say("不好");
    EXPECT_EQ(failed(CDT_WORLD), ".xx");

    he.service().whisper(anna, he.me(), "在吗");
    he.service().whisper(bert, he.me(), "在吗");
    he.choose("check_private");
    he.service().tFailing = {IM_CHATT_FRIEND_RESP};
    // He names no addressee, and the line goes to the one who whispered last, 南山老人.
    he.say("在");
    he.one.pass(0.05);
    EXPECT_EQ(he.log(), "北境客对我:在吗\n南山老人对我:在吗\n我对南山老人:在(发送失败)\n");
}

// Whoever is away finds his messages when he comes back, and nobody finds those of another.
TEST(Chat, keepsPrivateMessagesForTheirReader) {
    talker he;
    const auto nMe = he.me();
    he.say("再见");
    gHostCalls->enter(showLogin);
    he.service().whisper(anna, nMe, "一");
    he.service().whisper(bert, nMe, "二");
    he.service().whisper(anna, nMe, "三");
    he.one.pass(0.1);
    // While he is away nothing is delivered to the client, and what he said himself before leaving
    // is forgotten too.
    EXPECT_TRUE(data_manager->ChatData.getLogList(CDT_PRIVATE).empty() && data_manager->ChatData.getLogList(CDT_WORLD).empty());
    he.enterAgain();
    he.choose("check_private");
    // The messages come grouped by sender: both of 北境客, then the one of 南山老人, although that was
    // sent between them.
    EXPECT_EQ(he.log(), "北境客对我:一\n北境客对我:三\n南山老人对我:二\n");
    he.enterAgain();
    he.choose("check_private");
    EXPECT_EQ(he.log(), "") << "he has read them";
}

TEST(Chat, followsThePlayerIntoHisGuild) {
    talker he([](playerRecord& his) { his.info.userLevel = 20, his.info.userMoney = 5000; });
    // The speaker belongs to guild 4 and talks in channel "4", while the world's lines go to
    // channel "1".
    const auto greet = [&] { he.service().say({103, "听雪学徒", 4}, "4", "公会见"); };
    greet();
    // The line is kept by the service, not by a client outside the guild. It comes as history once
    // he has joined.
    EXPECT_TRUE(data_manager->ChatData.getLogList(CDT_TEAM).empty());
    he.ask(onJoinGang{4});
    he.one.pass(0.1);
    EXPECT_EQ(data_manager->ChatData.getLogList(CDT_TEAM).size(), 1u) << "what was said before";
    greet();
    he.choose("check_team");
    he.say("大家好");
    he.one.pass(0.05);
    EXPECT_EQ(he.log(), "听雪学徒:公会见\n听雪学徒:公会见\n云中鹤:大家好\n");
    he.ask(onQuitGang{});
    he.one.pass(0.1);
    greet();
    // The team tab is still open. Leaving the guild empties it, and the greeting sent after that
    // doesn't reach him.
    EXPECT_EQ(he.log(), "");
}

// The old login holds until the service has answered the new one, and for good when it doesn't take that at all.
TEST(Chat, isNotSilencedByAGuild) {
    for (const bool bRefused : {false, true}) {
        // Each way gets a player and a service of its own, so the refusal can't mix with the slow
        // answer.
        talker he([](playerRecord& his) { his.info.userLevel = 20, his.info.userMoney = 5000; });
        if (bRefused) he.service().tRefused = {IM_THIRD_LOGIN_REQ};
        else he.service().fAnswerTime = 0.5;
        he.ask(onJoinGang{4});
        he.say("还在吗");
        EXPECT_FALSE(he.one.sees("ui_tips_small"));
        he.one.pass(2);
        // The two seconds are well over the answer time of 0.5. By now the new login is settled
        // one way or the other, and the line stands there exactly once.
        EXPECT_EQ(he.log(), "云中鹤:还在吗\n");
    }
}

// What is said while the first history is on its way is part of it.
TEST(Chat, holdsALineOnce) {
    talker he([](playerRecord& his) { his.info.userLevel = 20; });
    const auto count = [](std::string_view strText) { return std::ranges::count(data_manager->ChatData.getLogList(CDT_WORLD), strText, &chatLogEntry::text); };
    app_YVMsgProcess(IM_CHANNEL, IM_CHANNEL_MESSAGE_NOTIFY, {"700500", "刚说的", "某人", "userid:101,teamid:0", "0", "1"});
    he.history(15, 1, [](int n) { return n == 15 || n == 3 ? "刚说的" : text("第", n, "句"); });
    EXPECT_EQ(count("刚说的"), 2) << "he has said it twice, not three times";

    gHostCalls->enter(showLogin);                                // the same with a slow service, and with a line of his own
    for (int i = 1; i <= 3; ++i) he.service().say(anna, "1", text("第", i, "句"), 4000);
    he.service().fAnswerTime = 0.5;
    he.enterAgain();
    he.one.pass(0.5);                                            // he is logged in, and the history is asked for
    he.service().say(bert, "1", "早");
    // From another player this word reads as asterisks, as the first test shows. His own line
    // stays as he typed it, and must still be recognized when the history brings it back.
    he.say("笨蛋");
    he.one.pass(2);
    EXPECT_EQ(he.log(), "北境客:第1句(1小时前)\n北境客:第2句(1小时前)\n北境客:第3句(1小时前)\n南山老人:早\n云中鹤:笨蛋\n");

    he.service().say({103, "听雪学徒", 4}, "4", "公会见");
    he.ask(onJoinGang{4});
    he.choose("check_team");
    he.say("大家好");                                            // before he is in its channel
    he.one.pass(2);
    EXPECT_EQ(he.log(), "听雪学徒:公会见\n云中鹤:大家好\n");
}

// On a new server nobody has spoken before him. His own line is on its way while two others come; then he joins a guild.
TEST(Chat, holdsALineOnceAfterAGuildChange) {
    talker he([](playerRecord& his) { his.info.userLevel = 20; });
    // His own line stands first because it was shown when he sent it. The order that he has seen
    // must hold, whatever comes from the service later.
    constexpr std::string_view strAll = "云中鹤:大家好\n北境客:有人吗\n南山老人:我在\n";
    he.service().fAnswerTime = 0.5;
    he.say("大家好");
    he.service().say(anna, "1", "有人吗");
    he.service().say(bert, "1", "我在");
    he.one.pass(1);
    EXPECT_EQ(he.log(), strAll);
    // A new guild means a new login at the service. The three lines of the world may be neither
    // doubled nor put in another order by it.
    he.ask(onJoinGang{4});
    he.one.pass(2);
    EXPECT_EQ(he.log(), strAll);
}

// He pulls the text down before the first lines have come, and somebody speaks between the two answers.
TEST(Chat, holdsALineOnceThoughItIsAskedForTwice) {
    talker he;
    gHostCalls->enter(showLogin);
    for (int i = 1; i <= 3; ++i) he.service().say(anna, "1", text("第", i, "句"), 4000);
    he.service().fAnswerTime = 0.5;
    he.enterAgain();
    he.one.pass(0.6);                                            // the channels are joined, the history is asked for
    // The first request is still open, so two answers with the same lines may be on their way.
    gHostCalls->enter([] { data_manager->ChatData.sendHistoryReq(CDT_WORLD); });
    // 0.35 is less than the answer time of 0.5, so the second request is still unanswered when the
    // next line is said.
    he.one.pass(0.35);
    he.service().say(bert, "1", "早");
    he.one.pass(2);
    EXPECT_EQ(he.log(), "北境客:第1句(1小时前)\n北境客:第2句(1小时前)\n北境客:第3句(1小时前)\n南山老人:早\n");
}

// On a quiet server all the lines are his own, and say the same day after day.
TEST(Chat, holdsEachOfManyEqualLines) {
    talker he;
    const messagingService::person himself{he.me(), "云中鹤"};
    gHostCalls->enter(showLogin);
    for (int i = 0; i < 20; ++i) he.service().say(himself, "1", "有人吗", 4000);
    he.enterAgain();
    he.say("有人吗");
    he.one.pass(0.1);
    data_manager->ChatData.sendHistoryReq(CDT_WORLD);
    he.one.pass(0.1);
    // 15 from the first page, his new one, and the 5 that were left: 15 + 1 + 5 = 21. All have the
    // same sender and words, so comparing only these would swallow lines.
    EXPECT_EQ(data_manager->ChatData.getLogList(CDT_WORLD).size(), 21u);
}

// The players behind the lines.
TEST(Chat, leadsToWhoWrote) {
    talker he;
    he.one.tap(he.at("gundong"));
    EXPECT_FALSE(he.one.sees("ui_liaotian_player")) << "nobody wrote";
    // 18 players speak twice each. The list of speakers must hold each of them once, not 36
    // entries.
    for (int i = 0; i < 2; ++i)
        for (int n = 101; n <= 118; ++n) he.service().say({n, text("客", n)}, "1", "你好");
    he.say("你好");
    he.tap(he.at("gundong"));
    const auto cell = [&](int n) { return text("ui_liaotian_player/ProjectNode_", n, "/"); };
    // The service was told the name "客101". The name and level shown here are those that the game
    // server has for player 101.
    EXPECT_EQ(he.one.text(cell(1) + "Text_13") + he.one.text(cell(1) + "Text_13_0"), "北境客lv60");
    he.one.drag("ui_liaotian_player/ScrollView_1", 0, -200);
    he.one.pass(2);
    EXPECT_EQ(he.one.text(cell(1) + "Text_13"), "追星行者");
    // The player now in cell 1 stands in cell 5 when the list is at its top, as the tap below
    // shows. Four are thus scrolled out and 18 - 4 = 14 cells are filled. Were he listed himself,
    // cell 15 would be in use.
    EXPECT_FALSE(he.one.sees(cell(15) + "Panel_1"));
    he.tap("ui_liaotian_player/checkbox_person");
    EXPECT_FALSE(he.one.sees(cell(1) + "Panel_1")) << "nobody wrote to him alone";
    he.tap("ui_liaotian_player/checkbox_world");
    he.tap(cell(5) + "Button4");
    EXPECT_EQ(he.one.text("ui_liaotian_playerinfo/player_infonode/Text_13"), "追星行者");
    he.tap("ui_liaotian_playerinfo/Button_2");
    he.say("你好吗");
    EXPECT_EQ(he.log(), "我对追星行者:你好吗\n");
}

// An id at the service keeps the first player that it named.
TEST(Chat, believesNoSecondName) {
    talker he;
    const auto line = [](const char* strId, const char* strUser) { app_YVMsgProcess(IM_CHANNEL, IM_CHANNEL_MESSAGE_NOTIFY, {strId, "你好", "某人", text("userid:", strUser, ",teamid:0"), "0", "1"}); };
    // Id 71 stays with player 101, and the line in which it claims to be 102 adds no sender. Id 0
    // is tied to nobody, so both 103 and 104 are listed with it. All five lines stay in the log.
    line("71", "101"), line("71", "102"), line("72", "102"), line("0", "103"), line("0", "104");
    std::string strSenders;
    for (const auto& entry : data_manager->ChatData.getSenders(CDT_WORLD)) strSenders += text(static_cast<std::int64_t>(entry.userid), "/", *entry.nYayaId, " ");
    EXPECT_EQ(strSenders, "101/71 102/72 103/0 104/0 ");
    EXPECT_EQ(data_manager->ChatData.getLogList(CDT_WORLD).size(), 5u);
}

TEST(Chat, isAllThatABadServiceCosts) {
    const struct { const char* strWhat; std::function<void(messagingService&)> spoil; const char* strNotice; } cases[] = {
        {"doesn't start", [](auto& service) { service.bStarts = false; }, "聊天服务器登陆失败！"},
        {"refuses", [](auto& service) { service.tRefused = {IM_THIRD_LOGIN_REQ}; }, "聊天服务器登陆失败！"},
        {"is silent", [](auto& service) { service.bSilent = true; }, "聊天服务器登陆失败！"},
        {"knows nobody", [](auto& service) { service.tFailing = {IM_THIRD_LOGIN_RESP}; }, "聊天服务器登陆失败！"},
        {"has no channels", [](auto& service) { service.tFailing = {IM_CHANNEL_LOGIN_RESP}; }, "频道登陆失败！"}};
    for (const auto& [strWhat, spoil, strNotice] : cases) {
        SCOPED_TRACE(strWhat);
        talker he;
        gHostCalls->enter(showLogin);
        // Spoiled between the two logins: the service worked when the player was set up, and only
        // the login that follows meets the fault.
        spoil(he.service());
        he.enterAgain();
        he.say("有人吗");
        EXPECT_EQ(he.one.takeNotice(), strNotice);
        EXPECT_EQ(he.log(), "");
        // The game server must still answer an ordinary request, whatever state the chat is in.
        EXPECT_TRUE(he.ask(onGetRecommendGangData{}));
    }
    talker he;
    // 10 channels, 4 groups of 32 commands and 4 parameter lists make 5120 messages. Among the
    // lists are an empty one, a number too large for 64 bits, an invalid byte and the two ends of
    // the 64-bit range. No particular result is expected, only that the city is still there.
    for (int nChannel = -1; nChannel < 9; ++nChannel)
        for (const int nGroup : {0x11000, 0x14000, 0x15000, 0x16000})
            for (int nCommand = nGroup; nCommand < nGroup + 0x20; ++nCommand)
                for (const auto& tParams : {std::vector<std::string>{}, {"x", "-1", "99999999999999999999", "", "\xff", "1", "1", "1", "1"}, {"1", "1", "1", "1", "1", "1", "1", "1"}, {"9223372036854775807", "-9223372036854775808", "0", "-1", "", "9223372036854775807", "", "1"}}) app_YVMsgProcess(nChannel, nCommand, tParams);
    he.one.pass(0.1);
    EXPECT_TRUE(he.one.sees("ui_zhucheng"));
}

// The players of the built-in server, as ./play has them.
TEST(TownTalk, answersThePlayer) {
    talker he;
    gHostCalls->enter(showLogin);
    // Created before he enters again, so that its lines are already there for the first history.
    townTalk town(he.one.host);
    const auto pass = [&](double fSeconds) {
        // Host and town advance in turn by a hundredth of a second. One long pass of the host
        // would leave the town standing still meanwhile.
        for (double f = 0; f < fSeconds; f += 0.01) he.one.pass(0.01), town.step(0.01);
    };
    he.enterAgain();
    const auto count = [](int eType) { return data_manager->ChatData.getLogList(eType).size(); };
    EXPECT_EQ(count(CDT_WORLD), 15u);
    data_manager->ChatData.sendHistoryReq(CDT_WORLD);
    pass(0.1);
    // The service holds 24 lines from the town: a page of 15 and the remaining 9.
    EXPECT_EQ(count(CDT_WORLD), 24u);
    pass(200);
    EXPECT_GE(count(CDT_WORLD), 26u);

    // A copy, because the log changes with every later login while the name is compared at the
    // very end. The line must carry an nYayaId, which is dereferenced below.
    const auto last = data_manager->ChatData.getLogList(CDT_WORLD).back();
    data_manager->ChatData.dstData = {*last.nYayaId, last.name};
    he.choose("check_private");
    he.say("在吗");
    pass(10);
    EXPECT_EQ(count(CDT_PRIVATE), 2u);
    he.say("再见");
    pass(0.1);
    gHostCalls->enter(showLogin);
    pass(10);
    he.enterAgain();
    // Only the answer is delivered after the login. His own "再见" belonged to the log that was
    // dropped when he left.
    EXPECT_EQ(count(CDT_PRIVATE), 1u) << "the answer has waited for him";
    EXPECT_EQ(data_manager->ChatData.getLogList(CDT_PRIVATE)[0].name, last.name);
}
