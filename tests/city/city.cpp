// The city page and what stands behind it.
#include "logic/data/chat/chat_data.h"
#include "logic/data/chat/mail_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/user/user_data.h"
#include "logic/events/activity.h"
#include "logic/events/chat.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/city_player.h"

#include <algorithm>

namespace {

void enterCity(UserInfo info = {.userName = "小石头", .userLevel = 20, .raceId = 2, .bagSize = 50}) {
    // An account without a creation time would count as very old, and the welfare button of the
    // first days would be missing.
    if (info.accountCreateTime == 0) info.accountCreateTime = now();
    // Copied here before info is moved away in the next line. The race is kept in two places, and
    // both must agree.
    gGame->nRaceId = info.raceId;
    data_manager->PlayerAttrData.addPlayerData(std::move(info));
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
}

// A class that makes no window, as if its feature were missing.
struct noWindow : eventOwner {
    noWindow() : eventOwner("noWindow") {}
};
// Stands for the windows of other features.
template <int n> struct otherWindow : uiWindow {
    // All these windows are made from the same layout, so the x position n is what tells them
    // apart. isOpen() looks for it.
    otherWindow() : uiWindow("otherWindow", "ui_hongdian.csd") { mainWindow.setPos(n, 0); }
};
bool isOpen(const player& one, int n) {
    const auto& screen = one.host.widgets.family(-1);
    // A window may be hidden and still exist, so being in the tree isn't enough: it has to be
    // shown as well.
    return std::ranges::any_of(screen.children, [&](int w) { return one.host.widgets.at(w).strName == "ui_hongdian" && one.host.widgets.at(w).box.x == n && one.host.widgets.isShown(w); });
}

// A new account in the city, which the guide takes by the hand.
struct newcomer : onlinePlayer {
    newcomer() : onlinePlayer(1, settingsFor(GPLATFORM_WINDOW)) {
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
        one.waitForAnswers();
    }
    // The check for failures ends the loops that run while he is led. After a failed tap the guide
    // would stay where it is, and they would go on forever.
    bool isLed() const { return (one.sees("ui_yingdao02") || one.sees("ui_yingdao01")) && !testing::Test::HasFailure(); }
    void follow(int nSteps) {
        for (; nSteps > 0; --nSteps) {
            // The guide shows either a page of text or a hand over a button, and goes on by a tap
            // on the panel of whichever is there.
            one.tap(one.sees("ui_yingdao02") ? "ui_yingdao02/Panel_2" : "ui_yingdao01/Panel_2");
            one.pass(0.5);                       // what opens is there
        }
    }
};

} // namespace

TEST(City, opensOneBuildingAtATime) {
    player one;
    gClasses->add<otherWindow<1>>("uiBuddyWindow");
    gClasses->add<otherWindow<2>>("uiShopWindow");
    gClasses->add<otherWindow<3>>("uiWonderLandWindow");
    gClasses->add<otherWindow<4>>("uiMailWindow");
    gClasses->add<noWindow>("uiGloryHallWindow");
    enterCity({.userLevel = 14, .raceId = 1, .bagSize = 50});
    one.tap("ui_zhucheng/bt_jiuguan");
    EXPECT_EQ(one.takeNotice(), "15级开放，敬请期待！");
    EXPECT_FALSE(isOpen(one, 1));

    // Adds one level, 14 + 1 = 15, which is just what the inn asks for.
    data_manager->PlayerAttrData.levelChange(1);
    one.tap("ui_zhucheng/bt_jiuguan");
    EXPECT_TRUE(isOpen(one, 1));
    one.tap("ui_zhucheng/bt_shangcheng");
    EXPECT_TRUE(!isOpen(one, 1) && isOpen(one, 2));
    one.tap("ui_zhucheng/bt_srongyu");       // is missing: nothing opens, nothing is hidden
    EXPECT_TRUE(isOpen(one, 2));
    one.tap("ui_zhucheng/bt_youjian");
    // The mails open over the shop and don't take its place, unlike the shop, which closed the
    // inn.
    EXPECT_TRUE(isOpen(one, 2) && isOpen(one, 4));

    one.tap("ui_zhucheng/bt_mengjing");      // takes the whole screen, until it leads back
    EXPECT_TRUE(isOpen(one, 3));
    // The page hides the city together with the windows that were open on it.
    EXPECT_FALSE(one.sees("ui_zhucheng") || isOpen(one, 2) || isOpen(one, 4));
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_CITY}); });
    EXPECT_TRUE(one.sees("ui_zhucheng"));
}

TEST(City, welcomesNewAccountsForEightDays) {
    // The last day with welfare and the first without it stand side by side. Depending on the hour
    // at which the test runs, the account of 8 days ago is between 7 days 14 hours and 8 days 14
    // hours old, and the result must be the same.
    const struct { int nDaysAgo; bool bWelfare; } tCases[] = {{0, true}, {8, true}, {9, false}};   // created at ten in the morning
    for (const auto& [nDaysAgo, bWelfare] : tCases) {
        player one;
        enterCity({.userLevel = 1, .raceId = 1, .bagSize = 50, .accountCreateTime = getTodayTimestamp() + 10 * 3600 - nDaysAgo * nDaySeconds});
        EXPECT_EQ(one.sees("ui_zhucheng/bt_fuli"), bWelfare) << nDaysAgo;
        // The button next to it moves to x 350 when the welfare is gone, and must not stand there
        // before.
        EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("ui_zhucheng/bt_libao_0")).box.x == 350, !bWelfare) << nDaysAgo;
    }
}

// From the ninth day on the online reward stands where the welfare was, and its dot reaches into the top bar.
TEST(City, showsItsDotsBeforeTheTopBar) {
    player one;
    enterCity({.userLevel = 1, .raceId = 1, .bagSize = 50, .accountCreateTime = getTodayTimestamp() - 20 * nDaySeconds});
    const auto& tree = one.host.widgets;
    const auto& tBackToFront = tree.at(tree.findPath("ui_zhucheng")).children;
    const auto placeOf = [&](std::string_view strName) { return std::ranges::find(tBackToFront, tree.findPath(text("ui_zhucheng/", strName))); };
    // Children are drawn in their order, so the one found later lies in front.
    EXPECT_LT(placeOf("ProjectNode_4"), placeOf("tishi_0_0_0"));
}

TEST(City, hasAChat) {
    player one;
    enterCity();
    // Added before the chat is open: opening it has to show the lines that are already in the log.
    data_manager->ChatData.addWorldLog({.cmdid = IM_CHANNEL_MESSAGE_NOTIFY, .name = "石敢当", .text = "有人吗"});
    one.tap("ui_zhucheng/ui_bt_liaotian");
    EXPECT_NE(one.text("ui_zhucheng/Panel_2/Text_4").find("有人吗"), std::string::npos);
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_CITY}); });
    EXPECT_FALSE(one.sees("ui_zhucheng/Panel_2"));
}

TEST(City, asksForMailsWhileItIsShown) {
    cannedServer server;
    auto settings = quietSettings();
    settings.bWaitForServer = true;
    player one(settings);
    server.serve();
    int nMails = 0;
    // Every request gets this answer. nMails is held by reference, so changing it later changes
    // the next answer.
    server.setAnswer([&](const std::string&) { return "{\"Code\":0,\"Number\":" + std::to_string(nMails) + "}"; });
    enterCity();
    // Takes the requests out as it counts them. Each call tells only what was asked since the one
    // before.
    const auto asked = [&] { return std::ranges::count_if(server.takeRequests(), [](const auto& str) { return str.find("MailNumber") != str.npos; }); };
    one.pass(4.9);
    // The two checks at 4.9 and 5.1 seconds enclose the first request, due at five.
    EXPECT_EQ(asked(), 0);
    one.pass(0.2);
    EXPECT_EQ(asked(), 1);
    EXPECT_FALSE(one.sees("ui_zhucheng/tishi_0_0"));
    nMails = 2;
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_EQUIP}); });
    one.pass(600);
    // Ten minutes on another page cause no request at all. The timer rests while the city is
    // hidden.
    EXPECT_EQ(asked(), 0);
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_CITY}); });
    one.pass(0.1);
    // Coming back asks at once, without another wait of five seconds, and the two mails light the
    // dot.
    EXPECT_EQ(asked(), 1);
    EXPECT_TRUE(one.sees("ui_zhucheng/tishi_0_0"));
    sendEvent(UpdateMailHint{false});
    EXPECT_FALSE(one.sees("ui_zhucheng/tishi_0_0"));
}

TEST(City, standsBehindThreePages) {
    player one;
    enterCity();
    const auto show = [&](int nPage) {
        gHostCalls->enter([=] { sendEvent(ChangeWindowEvent{nPage}); });
        one.pass(0.01);
    };
    // Finds the figure by its model file and gives null when the scene has none. The pointer leads
    // into the scene's objects, so it is fetched anew after each change of page.
    const auto hero = [&]() -> const object* {
        const auto it = std::ranges::find_if(one.host.scene.objects, [](const auto& item) { return item.second.strFile == "js_yingwu.sklxml"; });
        return it == one.host.scene.objects.end() ? nullptr : &it->second;
    };
    one.pass(0.01);
    EXPECT_EQ(one.host.scene.strScene, "zhucheng");
    EXPECT_EQ(one.host.scene.eye, (point3{0, 7.825, -5.472}));
    ASSERT_NE(hero(), nullptr);
    EXPECT_EQ(hero()->pitch, -5500);
    EXPECT_FALSE(hero()->units.empty());

    show(WI_EQUIP);                          // a glide of twelve ticks
    // The figure is turned at once, while the eye is still at its old place after a hundredth of a
    // second. It has arrived 0.13 seconds later.
    EXPECT_EQ(hero()->pitch, -4000);
    EXPECT_EQ(one.host.scene.eye, (point3{0, 7.825, -5.472}));
    one.pass(0.13);
    EXPECT_EQ(one.host.scene.eye, (point3{0, 5.116, -5.501}));

    show(WI_CAREER);
    // The career page has a scene of its own, without the hero. Leaving it for the bag must load
    // the city's scene again and put the hero back.
    EXPECT_EQ(one.host.scene.strScene, "ui_zhiye");
    EXPECT_EQ(one.host.scene.eye, (point3{0, 0, -5}));
    EXPECT_EQ(hero(), nullptr);
    show(WI_BAG);
    EXPECT_EQ(one.host.scene.eye, (point3{0, 7.825, -5.472}));
    EXPECT_NE(hero(), nullptr);
}

TEST(Profile, switchesMusicForTheWholeDevice) {
    player one;
    enterCity();
    const auto isGray = [&] { return one.host.widgets.at(one.host.widgets.findPath("ui_zhucheng/ui_bt_shengyin")).bGray; };
    one.tap("ui_zhucheng/ui_bb_upleft/Panel_1");
    EXPECT_EQ(one.text("ui_playerinfo/text_name"), "昵称：小石头");
    one.tap("ui_playerinfo/bt_down2");
    // The label names what the next tap will do. With the music now off it offers to turn it on.
    EXPECT_EQ(one.text("ui_playerinfo/bt_down2/Text_4"), "开启音乐");
    EXPECT_EQ(one.host.asked.back(), "mute_music 1");
    EXPECT_TRUE(isGray());
    one.tap("ui_playerinfo/bt_rename");
    EXPECT_EQ(one.text("ui_playerinfo/bt_rename/Text_1"), "开启推送");
    EXPECT_FALSE(data_manager->UserData.getPushOn());
    one.tap("ui_playerinfo/bt_all_close");
    // The city's button works on the same setting as the profile: one tap here undoes what was
    // switched off there.
    one.tap("ui_zhucheng/ui_bt_shengyin");
    EXPECT_FALSE(isGray());
}

TEST(Profile, tellsHowFarItIsToTheNextLevel) {
    // Level 60 is the last one, so there is no next level whose experience could be shown, and the
    // 5 points are left out.
    const struct { int nLevel; const char* strExperience; } tCases[] = {{59, "经验：5/273460"}, {60, "经验：已满级"}};
    for (const auto& [nLevel, strExperience] : tCases) {
        cityPlayer he([&](playerRecord& his) { his.info.userLevel = nLevel, his.info.userExp = 5; });
        he.open("ui_bb_upleft/Panel_1");
        EXPECT_EQ(he.one.text("ui_playerinfo/text_exp"), strExperience);
    }
}

TEST(Help, fitsItsText) {
    player one;
    sendEvent(ShowHelpInfo{"map"});
    // A reference, so the height read after the second help text is the new one, while h keeps the
    // first.
    const auto& box = one.host.widgets.at(one.host.widgets.findPath("ui_yingdao03/Image_2"));
    const double h = box.box.h - 10;
    // The text lies in the middle of a screen 960 high: the space left over is split evenly above
    // and below.
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("ui_yingdao03/combin")).box.y, (960 - h) / 2);
    sendEvent(ShowHelpInfo{"nothing of the kind"});
    EXPECT_EQ(one.text("ui_yingdao03/Text_13"), "还未配置帮助信息");
    EXPECT_LT(box.box.h, h);
    one.tap("ui_yingdao03/Image_2");
    EXPECT_FALSE(one.sees("ui_yingdao03"));
}

// Every step by a tap; the hand's are answered by the window that it points at, not by the button beneath.
TEST(Guide, leadsOnceThroughTheGame) {
    newcomer he;
    struct listener : eventOwner {
        listener() : eventOwner("listener") {
            // Each handler adds a word to one string, so the comparison below checks the order of
            // the events as well as their number.
            onEvent<ChangeWindowEvent>([this](const auto& event) { strHeard += "page" + std::to_string(event.nWindowId) + " "; });
            onEvent<GuideHandMain>([this](const auto&) { strHeard += "slot "; });
            onEvent<GuideputOnButton>([this](const auto&) { strHeard += "on "; });
            onEvent<Guidestrengthen>([this](const auto&) { strHeard += "+ "; });
            onEvent<GuideClose>([this](const auto&) { strHeard += "close "; });
            onEvent<GuideOpenMap>([this](const auto&) { strHeard += "map "; });
            onEvent<DekaronBossStart>([this](const auto&) { strHeard += "boss "; });
            onEvent<GuideonMelting>([this](const auto&) { strHeard += "melt "; });
            onEvent<GuideonForging>([this](const auto&) { strHeard += "forging "; });
            onEvent<GuideonForg>([this](const auto&) { strHeard += "forge "; });
        }
        std::string strHeard;
    } heard;
    std::string strPointed;
    const auto follow = [&] {
        int nTaps = 0;
        for (; he.isLed(); ++nTaps) {
            if (he.one.sees("ui_yingdao01")) strPointed += he.one.pointedAt() + " ";
            he.follow(1);
        }
        return nTaps;
    };
    // The first guide is already running, so this one must be ignored and nothing noted as done.
    sendEvent(GuideStepId{2});               // one guide at a time
    EXPECT_EQ(data_manager->UserData.getLastGuidesId(), 0);
    EXPECT_EQ(follow(), 28);
    // Thirteen words, one for each widget that the next test lists for this guide. The five + are
    // the five times that the sword is strengthened.
    EXPECT_EQ(heard.strHeard, "page4 slot on slot + + + + + close page3 map boss ");
    EXPECT_TRUE(strPointed.starts_with("ui_zhuangbei0001_Button_1_0 ") && strPointed.ends_with("ui_zc_Button_7 Button_2 ")) << strPointed;
    EXPECT_EQ(data_manager->UserData.getLastGuidesId(), 1);

    heard.strHeard.clear();
    // Guide 1 is noted as finished and may not start a second time.
    sendEvent(GuideStepId{1});
    EXPECT_FALSE(he.one.sees("ui_yingdao02"));
    strPointed.clear();
    // The second guide starts from this event, not from a step number.
    sendEvent(JumpToMeltingWindow{});
    EXPECT_EQ(follow(), 9);
    EXPECT_EQ(heard.strHeard, "melt forging forge ");
    EXPECT_EQ(strPointed, "rl_bt_main rl_bt_zbdz dz_bt_main ");
    EXPECT_EQ(data_manager->UserData.getLastGuidesId(), 2);
}

// Who taps the button itself, not the hand over it, goes on, too.
TEST(Guide, guideHearsATapOnWhatItsHandMeans) {
    newcomer he;
    const auto& tree = he.one.host.widgets;
    const auto follow = [&](std::initializer_list<const char*> tMeant) {
        for (const auto* strMeant : tMeant) {
            while (he.isLed() && he.one.sees("ui_yingdao02")) he.follow(1);
            const auto box = tree.onScreen(tree.findPath(strMeant));
            // hit() gives the frontmost widget at a point. The hand's panel must cover the middle
            // of the meant widget, or the guide would be pointing beside it.
            EXPECT_EQ(tree.path(tree.hit(box.x + box.w / 2, box.y + box.h / 2)), "ui_yingdao01/Panel_2") << strMeant;
            he.follow(1);
        }
    };
    constexpr auto strSlot = "ui_zhuangbei/ui_zhuangbei001_006/ui_zhuangbei0001_001/Image_3", strMore = "ui_zhuangbei_xiangqing/bt_strengthen";
    follow({"ui_zhucheng/ui_zhucheng_xia/ui_zhuangbei0001_Button_1_0", strSlot, "ui_zhuangbei_zhuangbeixuanze2/ProjectNode_1/bt_puton", strSlot, strMore, strMore, strMore, strMore, strMore,
            "ui_zhuangbei_xiangqing/bt_close", "ui_zhuangbei/ui_zhuangbei001_002/ui_zhuangbei0001_Button_1_0_0", "mainscene/ui_zc_Button_7", "ui_ditu/Button_2"});
    while (he.isLed()) he.follow(1);
    gHostCalls->enter([] { sendEvent(JumpToMeltingWindow{}); });
    // Gives the window time to open before the place of its button is asked for.
    he.one.pass(0.5);
    follow({"ui_beibao/rl_bt_main", "ui_beibao/rl_bt_zbdz", "ui_beibao/dz_bt_main"});
}

// On a slow line the hand would strengthen nothing, as the sword is still in the bag.
TEST(Guide, guideWaitsUntilTheSwordIsWorn) {
    newcomer he;
    he.follow(6);                                            // the list is open, the hand over its button
    // Must be set before the tap that puts the sword on, which is one of the next three.
    he.one.server.addFault({.eKind = serverFault::late, .strOperation = "ZkMain.Equip"});
    // Time has to go on without the answer. While the host waits for the server, the late answer
    // would be there before the next tap.
    g->bWaitForServer = false;
    he.follow(3);                                            // before the answer
    he.one.waitForAnswers();
    g->bWaitForServer = true;
    const auto isThrough = [&] { return he.one.sees("ui_yingdao02") && he.one.text("ui_yingdao02/Panel_2/Image_2/Text_13").starts_with("强化过"); };
    // Looks for the page that says the strengthening is over. The limit of 15 steps ends the loop
    // if the guide gets stuck.
    for (int i = 0; i < 15 && !isThrough(); ++i) he.follow(1);
    const auto* sword = data_manager->EquipData.getWorn(ESPT_HAND_MAIN);
    ASSERT_TRUE(sword);
    // All five taps of the guide must have reached the sword. One that came before it was worn
    // would leave the level below 5.
    EXPECT_EQ(sword->StrengthLevel, 5);
}

// It would lie over the login.
TEST(Guide, theGuideEndsWithItsScene) {
    newcomer he;
    he.follow(3);
    // He leaves in the middle of the guide, with its hand or text still on the screen.
    gHostCalls->enter(showLogin);
    EXPECT_FALSE(he.isLed());
    he.loginAgain();
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    // The guide was not finished, so it starts again at its welcome and not at the step where he
    // left.
    EXPECT_TRUE(he.one.text("ui_yingdao02/Panel_2/Image_2/Text_13").starts_with("欢迎"));
    EXPECT_EQ(data_manager->UserData.getLastGuidesId(), 0);
}
