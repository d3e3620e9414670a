// From the first start to the city, and back to the login.
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/user/user_data.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/game.h"
#include "logic/text/text.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/online_player.h"

#include <algorithm>
#include <fstream>

namespace {

// Starts with the notice board in front, so a test with these settings has to let it load and tap
// it away before it can reach the login button.
configuration newDevice() {
    auto settings = settingsFor(GPLATFORM_WINDOW);
    settings.bWaitForServer = true;
    return settings;
}
// Starts without the notice board: the tests that use it tap ui_denglu/Button_2 straight away.
configuration quietDevice() {
    auto settings = quietSettings();
    settings.bWaitForServer = true;
    return settings;
}

// Counts the texts that contain strPart, not its occurrences: a text that holds it twice counts
// once. The match is a plain substring, so "AutoLogin" also finds "ZkMain.AutoLogin", and an empty
// part would count every text.
std::ptrdiff_t countOf(const std::vector<std::string>& tTexts, std::string_view strPart) {
    return std::ranges::count_if(tTexts, [&](const auto& str) { return str.find(strPart) != str.npos; });
}

// The way in, for those who begin in the city.
void enterCity(player& one) {
    one.tap("ui_denglu/Button_2");
    one.pass(0.1);
    // The comma keeps both calls under the if. Only an account without a hero stops at role
    // creation; one that has a hero skips this and flies on to the city.
    if (one.sees("ui_xuanren")) one.pass(0.5), one.tap("ui_xuanren/bt_create");
    one.pass(0.5);
    // ASSERT_TRUE in a helper returns from the helper alone. The calling test runs on after a
    // failure here, so its later checks may fail as a consequence.
    ASSERT_TRUE(one.sees("ui_zhucheng"));
}

} // namespace

TEST(Login, takesANewPlayerToTheCityInThreeTapsAndAName) {
    player one(newDevice());
    // Long enough for the notice page: the tests of the notice board still see its loading window
    // after 0.5 seconds and no longer after 1.1.
    one.pass(1.2);
    one.tap("ui_gonggao/Button_1");
    one.tap("ui_denglu/Button_2");
    one.pass(0.5);
    one.tap("ui_xuanren/input_name");
    one.type("小石头");
    one.pass(0.1);
    one.tap("ui_xuanren/bt_create");
    one.pass(0.1);
    EXPECT_EQ(gGame->getCurSceneName(), "frameScene");
    EXPECT_EQ(one.text("ui_zhucheng/ui_bb_upleft/Text_1"), "小石头");
    // No race button was tapped, so this is the race that the screen has chosen by itself. In the
    // table of offersSixRaces, 2 belongs to the sixth button.
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->raceId, 2);
    EXPECT_TRUE(one.sees("ui_yingdao02"));   // the guide takes over
}

TEST(Login, fliesAKnownPlayerIntoTheCityAndOutAgain) {
    player one(quietDevice());
    enterCity(one);
    // Kept for the end of the second login, which must bring back the same user and not make a new
    // one.
    const auto strName = gGame->strUserName;

    one.tap("ui_zhucheng/ui_bb_upleft/Panel_1");
    one.tap("ui_playerinfo/bt_down3");
    EXPECT_TRUE(one.sees("ui_denglu"));
    EXPECT_FALSE(one.sees("ui_zhucheng") || one.sees("ui_playerinfo") || one.sees("ui_gonggao"));
    // Leaving drops the record, so a pointer taken from getMainPlayerData() in the city must not
    // be used after the way back to the login.
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData(), nullptr);
    one.pass(1);

    one.tap("ui_denglu/Button_2");
    // A tick is 0.01 seconds. These 30 ticks end before the 33 of the flight, and the next 10
    // carry it past its end.
    one.pass(0.3);
    EXPECT_FALSE(one.sees("ui_zhucheng"));   // 33 ticks in the air
    one.pass(0.1);
    EXPECT_TRUE(one.sees("ui_zhucheng"));
    EXPECT_EQ(gGame->strUserName, strName);
    // None of these lines may have been printed on the way in, out and in again.
    EXPECT_FALSE(one.host.hasPrinted("Error: Not release event") || one.host.hasPrinted("Error: checkUiListener") || one.host.hasPrinted("error releaseAllWindow"));

    // The platform may throw him out in the middle of the flight; it then leads nowhere.
    gHostCalls->enter(showLogin);
    one.tap("ui_denglu/Button_2");
    // Ten ticks, so app_Relogin comes in the middle of the flight. The full second after it is
    // longer than the rest of the flight, which would show the city if its end still counted.
    one.pass(0.1);
    app_Relogin(true);
    one.pass(1);
    EXPECT_TRUE(one.sees("ui_denglu"));
}

TEST(Login, sendsOneRequestATap) {
    player one(quietSettings());
    // Taking the requests also empties the list, so the count below starts with the taps.
    one.server.takeRequests();
    for (int i = 0; i < 3; ++i) one.tap("ui_denglu/Button_2");
    one.game.reset();
    // The bound is one and not exactly one: nothing here waits for the server, and the game may be
    // gone before a request has arrived.
    EXPECT_LE(countOf(one.server.takeRequests(), "AutoLogin"), 1);
}

TEST(Login, staysOutWithAnOldVersion) {
    player one(quietDevice());
    // One fault serves two taps. The first tap asks for the version and is refused; the second
    // must show the same text without asking again. That makes one version request in all, and the
    // login itself is never sent.
    one.server.addFault({.eKind = serverFault::refuse, .nCode = 2004, .strOperation = "ZkMain.Version"});
    for (int i = 0; i < 2; ++i) {
        one.tap("ui_denglu/Button_2");
        one.pass(0.1);
        EXPECT_EQ(one.text("ui_tips_small/text_1"), "客户端版本过低，请更新后再登录");
        one.tap("ui_tips_small");
    }
    const auto tRequests = one.server.takeRequests();
    EXPECT_EQ(countOf(tRequests, "ZkMain.Version"), 1);
    EXPECT_EQ(countOf(tRequests, "AutoLogin"), 0);
}

TEST(Login, worksAgainAfterAFailure) {
    player one(quietDevice());
    // The fault spoils one answer only. The tap in enterCity sends a new login, which gets a
    // proper answer; a button still locked by the failure would keep the player out.
    one.server.addFault({.eKind = serverFault::garbage, .strOperation = "ZkMain.AutoLogin"});
    one.tap("ui_denglu/Button_2");
    one.pass(0.1);
    EXPECT_EQ(one.takeNotice(), "操作失败");
    enterCity(one);
}

TEST(Login, noLoginWithoutAPlayer) {
    // Declared before the player, so it is destroyed after him and outlives the game that talks to
    // it.
    cannedServer server;
    auto settings = quietSettings();
    settings.IS_PB_ENABLED = false;
    player one(settings);
    server.serve();
    // The code reports success, but the answer holds no player. The login has to look for the
    // record itself and not rely on the code.
    server.setAnswer([](const std::string&) { return R"({"Code":0,"_GJS":"0123"})"; });
    one.tap("ui_denglu/Button_2");
    one.waitForAnswers();
    // Far more than the 33 ticks of a flight, so a login begun by mistake would have left the
    // scene by now.
    one.pass(10);
    EXPECT_EQ(gGame->getCurSceneName(), game::loginSceneName);
    EXPECT_EQ(one.takeNotice(), "操作失败");
    EXPECT_TRUE(one.sees("ui_denglu"));
}

TEST(Login, asksThePlatformForTheAccount) {
    auto settings = quietDevice();
    settings.IS_CHANNEL_ENABLED = true;
    player one(settings);
    // The platform is asked once at the start, without a tap. The tap below asks a second time,
    // because no account has come yet, and sends no login.
    EXPECT_EQ(countOf(one.host.asked, "setPlatformInfo 1"), 1);
    one.tap("ui_denglu/Button_2");
    EXPECT_EQ(countOf(one.host.asked, "setPlatformInfo 1"), 2);
    EXPECT_EQ(countOf(one.server.takeRequests(), "AutoLogin"), 0);
    // The platform's answer. It only fills in the account: the login goes out with the next tap
    // and carries this token.
    app_Login(14, 3, std::nullopt, "token");
    EXPECT_EQ(one.text("ui_denglu/TextField_2"), "登陆成功");
    one.tap("ui_denglu/Button_2");
    one.pass(0.1);
    EXPECT_EQ(countOf(one.server.takeRequests(), "&Token=token"), 1);

    // The platform wants a new login: its dialog waits for the button.
    const auto nDialogs = countOf(one.host.asked, "setPlatformInfo 1");
    app_Relogin(true);
    EXPECT_EQ(countOf(one.host.asked, "setPlatformInfo 1"), nDialogs);
    one.tap("ui_denglu/Button_2");
    EXPECT_EQ(countOf(one.host.asked, "setPlatformInfo 1"), nDialogs + 1);
}

TEST(ServerList, showsTwoARowAndRemembersTheChoice) {
    player one(quietDevice());
    std::ofstream list(one.host.settings.strWritable + "/servers_list.txt");
    list << "id\tname\taddress\tport\tgroup\tstate\tchat\n";
    // The ids are the even numbers from 2 to 50, so an id never equals its place in the list. Id 6
    // is the third server and has to read "6区 大陆3"; mixing up id and place would show another
    // name.
    for (int i = 1; i <= 25; ++i) list << i * 2 << "\t大陆" << i << "\t127.0.0.1\t" << one.server.getPort() << "\t1\t" << i % 3 + 1 << "\t\n";
    list.close();
    data_manager->UserData.setLastServersId(6);
    gHostCalls->enter(showLogin);
    EXPECT_EQ(one.text("ui_denglu/Button_1"), "6区 大陆3");
    one.tap("ui_denglu/Button_1");
    one.pass(0.7);
    EXPECT_EQ(one.text("ui_denglu/ProjectNode_3/Button_1"), "6区 大陆3");
    // The cells count from 0 and stand two in a row, so cell 1 is the second server, with id 4.
    EXPECT_EQ(one.text("ui_denglu/ScrollView_1/ProjectNode_1/Button_1"), "4区 大陆2");
    one.drag("ui_denglu/ScrollView_1/ProjectNode_4", 0, -100);
    EXPECT_EQ(one.text("ui_denglu/ScrollView_1/ProjectNode_0/Button_1"), "6区 大陆3");   // the second row comes first
    // After the drag, cell 0 shows the third server. Cell 4 is four places further, the seventh
    // server, whose id is 14.
    one.tap("ui_denglu/ScrollView_1/ProjectNode_4/Button_1");
    EXPECT_EQ(one.text("ui_denglu/Button_1"), "14区 大陆7");
    EXPECT_FALSE(one.sees("ui_denglu/ProjectNode_1"));
    // A server that is no longer listed gives way to the first.
    sendEvent(ChooseServerUpdate{99});
    EXPECT_EQ(one.text("ui_denglu/Button_1"), "2区 大陆1");
}

// While the login is on its way, the player looks at another server. His hero is made where he has logged in.
TEST(Login, remembersTheServerThatItAsked) {
    player one(quietDevice());
    std::ofstream(one.host.settings.strWritable + "/servers_list.txt")
        << text("id\tname\taddress\tport\tgroup\tstate\tchat\n1\t一\t127.0.0.1\t", one.server.getPort(), "\t1\t1\t\n2\t二\t127.0.0.1\t", one.server.getPort(), "\t2\t1\t\n");
    gHostCalls->enter(showLogin);
    one.tap("ui_denglu/Button_2");
    // The login has already gone to server 1 when the choice changes to server 2. The id to
    // remember is that of the server asked, not that of the choice at the time the answer is used.
    one.tap("ui_denglu/Button_1");
    sendEvent(ChooseServerUpdate{2});
    one.pass(0.1);
    ASSERT_TRUE(one.sees("ui_xuanren"));
    EXPECT_EQ(data_manager->UserData.getLastServersId(), 1);
}

// Texts about what idle hours have changed would lie over the login screen.
TEST(Login, raisesNoTexts) {
    struct reader final : eventOwner {
        reader() : eventOwner("reader") { onEvent<AddMaoziInfo>([this](const auto&) { ++nLines; }); }
        int nLines = 0;
    };
    onlinePlayer he;
    // Made after the first login is complete, so it hears only what the idle hours and the second
    // login raise.
    const reader heard;
    he.one.host.clock.pass(3 * 3600);
    he.loginAgain();
    // Gives the silence below a meaning: with a hero still at level 1, hearing nothing would prove
    // little.
    ASSERT_GT(data_manager->PlayerAttrData.getMainPlayerData()->userLevel, 1);
    EXPECT_EQ(heard.nLines, 0);
}

TEST(RoleCreation, offersSixRaces) {
    player one(quietDevice());
    one.tap("ui_denglu/Button_2");
    one.pass(0.5);
    // Drops the requests of the login, so that the first round finds only its own.
    one.server.takeRequests();
    const auto strRandom = one.text("ui_xuanren/input_name");
    EXPECT_FALSE(strRandom.empty());
    // The races in the order of the buttons: button n sends tRaces[n - 1], so button 2 asks for
    // race 3.
    const int tRaces[] = {1, 3, 5, 6, 4, 2};
    for (int n = 1; n <= 6; ++n) {
        one.tap("ui_xuanren/left/Button" + std::to_string(n));
        EXPECT_TRUE(one.sees("ui_xuanren/left/Button" + std::to_string(n) + "/Image1"));
        // The refusal keeps the player on this screen for the next race. A fault is used up by one
        // request, so each round adds its own.
        one.server.addFault({.eKind = serverFault::refuse, .nCode = -1, .strOperation = "ZkMain.AddUser"});
        one.tap("ui_xuanren/bt_create");
        one.tap("ui_xuanren/bt_create");     // waits for the answer
        one.pass(0.1);
        EXPECT_EQ(one.text("ui_tips_small/text_1"), "创建失败，请检查名字或稍后重试！");
        one.tap("ui_tips_small");
        const auto tRequests = one.server.takeRequests();
        // Two taps must have sent one request. The ASSERT also guards the access to tRequests[0].
        ASSERT_EQ(tRequests.size(), 1);
        EXPECT_NE(tRequests[0].find("&RaceId=" + std::to_string(tRaces[n - 1])), std::string::npos);
    }
    one.tap("ui_xuanren/input_name");
    // An empty name gets the same text as one that is too long, and is turned down before anything
    // is sent.
    one.type("");
    one.pass(0.1);
    one.tap("ui_xuanren/bt_create");
    EXPECT_EQ(one.text("ui_tips_small/text_1"), "名字最多6个字！");
    EXPECT_TRUE(one.server.takeRequests().empty());
}

TEST(RoleCreation, offersAnotherNameForATakenOne) {
    player one(quietDevice());
    one.tap("ui_denglu/Button_2");
    one.pass(0.5);
    // Has one creation refused and returns what the name field holds afterwards. A name that the
    // game offered must have been replaced by then, one that the player typed must still be there.
    const auto create = [&] {
        one.server.addFault({.eKind = serverFault::refuse, .nCode = -1, .strOperation = "ZkMain.AddUser"});
        one.tap("ui_xuanren/bt_create");
        one.pass(0.1);
        one.takeNotice();
        return one.text("ui_xuanren/input_name");
    };
    const auto strOffered = one.text("ui_xuanren/input_name");
    EXPECT_NE(create(), strOffered);
    one.tap("ui_xuanren/input_name");
    one.type("小石头");
    one.pass(0.1);
    EXPECT_EQ(create(), "小石头") << "his own is his to change";
}

TEST(RoleCreation, tellsWhatIsWrongWithAName) {
    player one(quietDevice());
    one.tap("ui_denglu/Button_2");
    one.pass(0.5);
    const struct { const char *strName, *strNotice; } tCases[] = {{"小 石头", "名字不能有空格和特殊符号"}, {"听雪学徒", "名字已被使用"}};
    for (const auto& [strName, strNotice] : tCases) {
        one.tap("ui_xuanren/input_name");
        one.type(strName);
        one.pass(0.1);
        one.tap("ui_xuanren/bt_create");
        one.pass(0.1);
        EXPECT_EQ(one.takeNotice(), strNotice);
        // What is wrong with the name itself comes as a passing notice. The window ui_tips_small
        // belongs to the general failure, as in offersSixRaces.
        EXPECT_FALSE(one.sees("ui_tips_small"));
    }
}

// The session is lost while a hero is made: the player must be able to read what he is asked.
TEST(RoleCreation, leavesAQuestionInSight) {
    auto settings = quietDevice();
    settings.IS_PB_ENABLED = false;
    player one(settings);
    one.tap("ui_denglu/Button_2");
    one.pass(0.5);
    one.server.addFault({.eKind = serverFault::refuse, .nCode = CODE_LOGIN_AGAIN, .strOperation = "ZkMain.AddUser"});
    one.tap("ui_xuanren/bt_create");
    one.pass(0.1);
    // The general failure window must stay away, or it would lie over the question about the new
    // login.
    EXPECT_FALSE(one.sees("ui_tips_small"));
    sendEvent(ShowSimpleNoticeWindow{"一条消息"});
    one.tap("ui_teshutishi/Button_2");       // dialogs lie above notices
    EXPECT_EQ(one.takeNotice(), "一条消息");
}

// A cell that comes to show another server keeps nothing of the one before.
TEST(Login, aServerOfAnUnknownStateHasNoLight) {
    player one;
    std::ofstream list(one.host.settings.strWritable + "/servers_list.txt");
    list << "id\tname\taddress\tport\tgroup\tstate\tchat\n";
    // The comparison prints 1 for the first two servers and 0 for the others, and 0 is the state
    // without a light.
    for (int i = 1; i <= 25; ++i) list << i << "\t大陆" << i << "\t127.0.0.1\t80\t1\t" << (i <= 2) << "\t\n";
    list.close();
    gHostCalls->enter(showLogin);
    one.tap("ui_denglu/Button_1");
    one.pass(0.8);
    one.drag("ui_denglu/ScrollView_1/ProjectNode_4", 0, -67);
    ASSERT_EQ(one.text("ui_denglu/ScrollView_1/ProjectNode_0/Button_1"), "3区 大陆3");
    // Cell 0 showed server 1 with its light before the drag. It now shows server 3, so the picture
    // must have been cleared and not just left unset.
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("ui_denglu/ScrollView_1/ProjectNode_0/Image_1")).strPicture, "");
}
