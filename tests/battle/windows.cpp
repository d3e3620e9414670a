/*
 * Drives the battle page and the windows over it (map, idle settings, chat) by tapping widgets and
 * sending events, then compares the texts, the visible nodes and the requests that follow. Some
 * tests play against a scripted fight that the test can swap, others against a real server, where
 * answers have to be waited for. The player record lives in the global data_manager, so a test
 * prepares it before it opens the window that reads it. Time moves on when a test passes it or
 * waits for a condition, which lets taps fall in the middle of a closing window or an open
 * request.
 */
#include "logic/data/chat/chat_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/user/user_data.h"
#include "logic/events/ui.h"
#include "logic/ui/battle/boss_purchase.h"
#include "tests/battle/battle_world.h"
#include "tests/kit/city_player.h"
#include "tests/kit/strong_player.h"

namespace {

// The player on the battle page, in the middle of a long idle battle.
struct battlePage : battleWorld {
    // Fifty steps that take one point each keep the fight running while a test taps around. A
    // fight that ended by itself would set off the next request and disturb what is being checked.
    explicit battlePage(const UserInfo& record = {}) : fight(written({hero()}, {monster()}, std::vector<battleStep>(50, {acts(11), suffers(21, 1)}))) {
        data_manager->PlayerAttrData.addPlayerData(record);
        // Reads the member when a request comes, not now, so a test that assigns page.fight
        // changes the next answer while the running fight goes on. The captured this also means
        // that the page must not be copied or moved.
        answer = [this](auto) { return fight; };
        sendEvent(ChangeWindowEvent{WI_BATTLE});
        // Waits for the first answer to be on stage, so that a test starts with a fight to skip or
        // to interrupt.
        until([this] { return isPlaying(); });
    }
    bool isEnabled(std::string_view strPath) const { return one.host.widgets.at(one.host.widgets.findPath(strPath)).bEnabled; }
    bool isChecked(std::string_view strPath) const { return one.host.widgets.at(one.host.widgets.findPath(strPath)).bChecked; }
    writtenFight fight;
};

// Before the open map, on the real server; up to the fourth he has beaten its bosses.
struct mapVisitor : cityPlayer {
    // The record is filled before the base class starts the player, and more runs last, so a test
    // can override the level and map set here as well as add to them. Max_Map 1005 is the map he
    // has reached and not beaten, which leaves 1001 to 1004 open for a sweep.
    explicit mapVisitor(const std::function<void(playerRecord&)>& more = [](auto&) {}) : cityPlayer([&](playerRecord& his) {
        his.info.vipLevel = 1, his.info.hangUpData.Max_Map = 1005;
        more(his);
    }) {
        gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_BATTLE}); });
        tap("mainscene/ui_zc_Button_7");
        // The empty filter takes out what opening the windows has asked for, so later calls report
        // just the requests that the test causes.
        takeAsked("");
    }
};

// The two maps differ in meaning: nMaxMap is the furthest one open to him, nHangMap the one where
// his idle battles run. Tests that need both to be told apart pass 1005 and 1004.
UserInfo playerWith(int nVip, std::int64_t nDiamonds, int nMaxMap = 1001, int nHangMap = 1001) {
    UserInfo record;
    record.userLevel = 30, record.vipLevel = nVip, record.userMoney = nDiamonds;
    record.hangUpData.Max_Map = nMaxMap, record.hangUpData.Cur_Map = nHangMap;
    return record;
}

} // namespace

// The boss button follows the success rate that arrives with an idle fight. The rate has to reach
// 0.9, and the button has to go away again when a later rate is lower.
TEST(BattlePage, offersTheBossToWhoWins) {
    battlePage page;
    EXPECT_EQ(page.one.text("mainscene/gkname"), "晨露草坡");
    EXPECT_EQ(page.one.text("mainscene/liaotianbase/Text_2"), "1000/1000");
    // 0.9 itself counts and 0.899 does not. The order matters too: 0.5 comes after two cases that
    // show the button, so one that was never hidden again would be caught.
    struct { const char* strSuccess; bool bBoss; } const cases[] = {{"0.899", false}, {"0.9", true}, {"0.95", true}, {"0.5", false}};
    for (const auto& [strSuccess, bBoss] : cases) {
        // A fight without steps is over as soon as it is played, so the wait below ends at the
        // point where the result is shown.
        page.fight = written({hero()}, {monster()}, {});
        // The rate is the second field between the colons: the first case sends
        // 1001:0.899:0:0:0:1001. It must be set before the skip, since the skip leads to the
        // request that this fight answers.
        page.fight.strMore = text(R"(,"HangUpData":"1001:)", strSuccess, R"(:0:0:0:1001")");
        sendEvent(BattlePlaySkip{});
        page.toNextBattle();
        page.until([&] { return !page.isPlaying(); });
        EXPECT_EQ(page.one.sees("mainscene/Button_2"), bBoss) << strSuccess;
    }
    // This button belongs to replays, as the next test shows, and idle battles must not bring it
    // up.
    EXPECT_FALSE(page.one.sees("mainscene/Button_1"));
}

TEST(BattlePage, leavesAReplay) {
    battlePage page;
    sendEvent(BattlePlaySkip{});
    // The skip has ended the running fight, so this one is next in line. It is announced first,
    // and the announcement is gone by the time it plays.
    sendEvent(BattleNextData{{.nType = BattleType::TEAM, .nMailId = mailId{7}, .bPlayOnce = true}});
    EXPECT_EQ(page.one.text("ui_zctishi/Text_1_0"), "下一场即将进行团战");
    page.until([&] { return page.isPlaying(); });
    EXPECT_FALSE(page.one.sees("ui_zctishi"));
    EXPECT_EQ(page.one.text("mainscene/gkname_0"), "对方");
    // Leaving stops the replay at once, without waiting for its end, and takes the button away
    // with it.
    page.one.tap("mainscene/Button_1");
    EXPECT_FALSE(page.isPlaying());
    EXPECT_FALSE(page.one.sees("mainscene/Button_1"));
}

// Which question the quick battle button asks depends on the diamonds, the card and the battles
// used today. At level 0 one battle a day is allowed and at level 15 sixteen, so nUsed of 1 and 16
// are just used up. At the highest level the text has no line about a next one.
TEST(BattlePage, sellsQuickBattles) {
    const auto nToday = getTodayTimestamp;
    // The texts are beginnings, compared with starts_with, so the first case leaves the price
    // open. The doubled backslash stands for a backslash and an n in the text itself, not for a
    // line break.
    struct { const char* strWhat; int nVip; std::int64_t nDiamonds; int nUsed; bool bCard; std::string strText; } const cases[] = {
        {"the first of the day", 0, 1000, 0, false, "进行快速战斗2小时,将消耗"},
        {"too few diamonds", 0, 0, 0, false, "钻石不足，是否进行充值"},
        {"free with the supreme card", 0, 0, 0, true, "进行快速战斗2小时,将消耗0钻石,确定继续?"},
        {"none left", 0, 1000, 1, false, "快速战斗次数不足\\n你是VIP0,可以快速战斗1次(已用完)\\n下一级VIP1,可快速战斗2次\\n你是否要充值?"},
        {"none left at the highest level", 15, 100000, 16, false, "快速战斗次数不足\\n你是VIP15,可以快速战斗16次(已用完)"},
    };
    for (const auto& [strWhat, nVip, nDiamonds, nUsed, bCard, strText] : cases) {
        SCOPED_TRACE(strWhat);
        battlePage page;
        auto record = playerWith(nVip, nDiamonds);
        // The count goes together with today's stamp, so that the battles count as used today.
        record.hangUpFastData = {nToday(), nUsed};
        if (bCard) record.cardData = {{now(), 8}};
        // Replaces the plain record with which the page was opened. It has to happen before the
        // tap, which decides by the record of that moment.
        data_manager->PlayerAttrData.addPlayerData(record);
        std::string strAsked;
        // Catches the question from its event instead of reading a window. It writes through a
        // reference, so strAsked is declared before it and outlives it.
        struct listener final : eventOwner {
            explicit listener(std::string& str) : eventOwner("testListener") { onEvent<ShowConfirmationWindow>([&str](const auto& question) { str = question.strText; }); }
        } hears(strAsked);
        page.one.tap("mainscene/ui_zc_Button_6");
        EXPECT_TRUE(strAsked.starts_with(strText)) << strAsked;
    }
}

// With 1005 reached and idle battles on 1004, the window opens on the fourth map. ProjectNode_1
// marks where he fights and ProjectNode_2 what he has chosen, so the two can lie on different
// maps.
TEST(HurdleMap, showsWhatIsOpen) {
    battlePage page(playerWith(1, 0, 1005, 1004));
    page.one.tap("mainscene/ui_zc_Button_7");
    EXPECT_EQ(page.one.text("ui_ditu/Text_1"), "金色麦田");
    EXPECT_TRUE(page.one.sees("ui_ditu/guanqia_4/ProjectNode_1"));
    // The third map is beaten and can be swept, the fifth is open with its boss still to beat, and
    // the sixth is closed, which disables both buttons but leaves the map selectable.
    struct { int nMap; bool bOpen, bSweep; } const cases[] = {{3, true, true}, {5, true, false}, {6, false, false}};
    for (const auto& [nMap, bOpen, bSweep] : cases) {
        SCOPED_TRACE(nMap);
        page.one.tap(text("ui_ditu/guanqia_", nMap, "/CheckBox_1"));
        EXPECT_TRUE(page.one.sees(text("ui_ditu/guanqia_", nMap, "/ProjectNode_2")));
        EXPECT_EQ(page.isEnabled("ui_ditu/Button_2_0"), bOpen);
        EXPECT_EQ(page.isEnabled("ui_ditu/Button_2"), bOpen);
        EXPECT_EQ(page.one.sees("ui_ditu/Button_2_1"), bSweep);
        // The sweep button takes the place of the boss button, so exactly one of the two is seen,
        // also on a closed map.
        EXPECT_NE(page.one.sees("ui_ditu/Button_2"), bSweep);
    }
}

// However quickly he taps, each map that he means is swept, and only once.
TEST(HurdleMap, sweepsEachMapOnce) {
    mapVisitor he;
    for (const int nMap : {3, 2}) {
        he.one.tap(text("ui_ditu/guanqia_", nMap, "/CheckBox_1"));
        // These taps do not wait for the server, so the second comes while the first sweep is
        // under way, and the second map is tapped before the third has its answer.
        for (int i = 0; i < 2; ++i) he.one.tap("ui_ditu/Button_2_1");
    }
    he.one.waitForAnswers();
    // Four taps make two requests, in the order of the taps. Two of the three challenges are used,
    // which leaves the 1 read below.
    EXPECT_EQ(he.takeAsked("Sweep"), "Sweep&MapId=1003 Sweep&MapId=1002 ");
    EXPECT_EQ(he.one.text("ui_ditu/Text_cishu"), "1") << "of three challenges";
}

// A bag of size 0 has no room for the spoils. The refusal must come before a challenge is spent,
// so the count stays at 3.
TEST(HurdleMap, sweepsIntoABagWithRoom) {
    mapVisitor he([](playerRecord& his) { his.info.bagSize = 0; });
    he.one.tap("ui_ditu/guanqia_3/CheckBox_1");
    he.tap("ui_ditu/Button_2_1");
    EXPECT_EQ(he.one.takeNotice(), "背包已满");
    EXPECT_EQ(he.one.text("ui_ditu/Text_cishu"), "3");
}

// He isn't asked about the next one while the last is under way: it is dearer.
TEST(HurdleMap, asksForThePriceThatHolds) {
    mapVisitor he([](playerRecord& his) { his.info.vipLevel = 10, his.info.userMoney = 5000; });
    // Buys once for each price given. The tap right after the confirmation must not open a
    // question, because it would still name the old price; after the answer the next round finds
    // the raised one.
    const auto buyTwo = [&](std::string_view strButton, std::initializer_list<std::string_view> tPrices) {
        for (const auto strPrice : tPrices) {
            he.one.tap(strButton);
            const auto strAsked = he.one.text("ui_ty_tishikuang/kszd/Text_3");
            EXPECT_NE(strAsked.find(strPrice), strAsked.npos) << strAsked;
            he.one.tap("ui_ty_tishikuang/kszd/bt_confirm");
            he.one.tap(strButton);
            EXPECT_FALSE(he.one.sees("ui_ty_tishikuang"));
            he.one.waitForAnswers();
            // A purchase may end in a report window, which would lie over the button that the next
            // round taps.
            if (he.one.sees("ui_report")) he.tap("ui_report/Button_1");
        }
    };
    buyTwo("ui_ditu/ui_goumaicishu", {"花费30钻石", "花费40钻石"});
    // The second button is on the battle page beneath, so the map has to be closed first.
    he.tap("ui_ditu/ui_bb_close");
    buyTwo("mainscene/ui_zc_Button_6", {"消耗20钻石", "消耗30钻石"});
}

TEST(HurdleMap, movesTheIdleBattles) {
    battlePage page(playerWith(0, 0, 1005, 1004));
    page.one.tap("mainscene/ui_zc_Button_7");
    page.one.tap("ui_ditu/guanqia_2/CheckBox_1");
    // Puts a boss fight of the old map in line before he moves, to see that the move takes
    // precedence over it.
    sendEvent(BattleNextData{{.nType = BattleType::BOSS, .nMapId = 1004, .bPlayOnce = true}});
    page.one.tap("ui_ditu/Button_2_0");
    EXPECT_FALSE(page.one.sees("ui_ditu"));
    EXPECT_EQ(data_manager->PlayerAttrData.getHangMapId(), 1002);
    sendEvent(BattlePlaySkip{});
    page.until([&] { return page.isPlaying(); });
    // The fight that plays after the skip was asked for with the new map 1002, not with 1004,
    // where the waiting boss was.
    EXPECT_EQ(page.tRequests.back(), "_Service=ZkMain.HangUp&MapId=1002");

    page.one.pass(1);                                            // the closed window is gone; a new one opens where he fights now
    page.one.tap("mainscene/ui_zc_Button_7");
    EXPECT_TRUE(page.one.sees("ui_ditu/guanqia_2/ProjectNode_2"));
    page.one.tap("ui_ditu/Button_2");                            // its boss
    EXPECT_FALSE(page.one.sees("ui_ditu"));
    EXPECT_EQ(page.one.text("ui_zctishi/Text_1_0"), "下一场即将进行BOSS挑战");
}

// He looks at the second map while the boss of the third is beaten once more. The idle fights stay on the fourth.
TEST(HurdleMap, goesOnShowingWhatHeChose) {
    strongPlayer he([](gameWorld&, playerRecord& his) { his.info.vipLevel = 0, his.info.hangUpData.Max_Map = 1005, his.info.hangUpData.Cur_Map = 1004; });
    he.goTo(WI_BATTLE);
    he.tap("mainscene/ui_zc_Button_7");
    he.one.tap("ui_ditu/guanqia_2/CheckBox_1");
    // 1003 lies below the 1005 he has reached, so this win opens nothing and his choice of the
    // second map must stay.
    gHostCalls->enter([] { onClickBossEnd({.Win = 1, .Type = EBT_BOSS}, 1003); });
    EXPECT_TRUE(he.one.sees("ui_ditu/guanqia_2/ProjectNode_2"));
    // A win on the furthest map opens 1006. Now the window does change its choice, from the second
    // map to the sixth.
    gHostCalls->enter([] { onClickBossEnd({.Win = 1, .Type = EBT_BOSS}, 1005); });
    EXPECT_TRUE(he.one.sees("ui_ditu/guanqia_6/ProjectNode_2")) << "they have moved on";
}

TEST(HangUpSettings, closeWithATapBesideThem) {
    battlePage page;
    auto& widgets = page.one.host.widgets;
    // Presses bare screen coordinates, since a tap by path could not hit the space beside a
    // window.
    const auto tapAt = [&](double x, double y) { widgets.press(x, y), widgets.lift(x, y); };
    page.one.tap("mainscene/ui_zc_Button_7");
    page.one.tap("ui_ditu/bt_zdshezhi");
    tapAt(320, 560);                                             // on the panel, between its boxes and its buttons
    EXPECT_TRUE(page.one.sees("ui_guajishezhi"));
    tapAt(320, 800);
    EXPECT_FALSE(page.one.sees("ui_guajishezhi"));
}

TEST(HangUpSettings, keepsTheBitsThatItDoesNotShow) {
    battlePage page;
    auto record = playerWith(0, 0);
    // 21 is 16 + 4 + 1. The four colours read back show two of these bits as white and blue; the
    // third must survive a change although none of them shows it.
    record.hangUpSettingData = 21;
    data_manager->PlayerAttrData.addPlayerData(record);
    page.one.tap("mainscene/ui_zc_Button_7");
    const auto open = [&] { page.one.tap("ui_ditu/bt_zdshezhi"); };
    const auto tick = [&](std::string_view strBox) { page.one.tap(text("ui_guajishezhi/", strBox, "/CheckBox_1")); };
    const auto ticked = [&] {
        std::string strTicked;
        for (const char* strBox : {"white", "green", "blue", "purple"})
            if (page.isChecked(text("ui_guajishezhi/check_", strBox, "/CheckBox_1"))) strTicked += text(strBox, " ");
        return strTicked;
    };
    open();
    EXPECT_EQ(ticked(), "white blue ");
    // Cancelling has to drop this: after reopening, white is ticked again because the boxes are
    // filled from the record.
    tick("check_white");
    page.one.tap("ui_guajishezhi/bt_cancel");
    open();
    EXPECT_EQ(ticked(), "white blue ");
    // Two boxes change, but just 2 is added to the 21, giving 23. The other box ends up in the
    // battle setting of UserData, checked last.
    tick("check_green"), tick("check_purple_0");
    page.one.tap("ui_guajishezhi/bt_confirm");
    tick("check_purple");                                        // too late for this one
    page.one.pass(0.1);
    EXPECT_EQ(page.tRequests.back(), "_Service=ZkMain.UserConfig&ConfigData=_23");
    EXPECT_FALSE(page.one.sees("ui_guajishezhi"));
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->hangUpSettingData, 23);
    EXPECT_EQ(data_manager->UserData.getBattleSettingData(), 1);
}

// Follows the text of the chat log by its y: 0 is the top, and the further it is scrolled the more
// negative it gets. New lines pull the view along when it stands at the end, not when it stands at
// the top.
TEST(ChatPanel, followsAndIsDragged) {
    battlePage page;
    auto& ChatData = data_manager->ChatData;
    const std::string strText = "mainscene/liaotianbase/gundong/Text_4";
    const auto y = [&] { return page.one.host.widgets.at(page.one.host.widgets.findPath(strText)).box.y; };
    // Name and text contain pieces of the markup with which the log itself is written. The colour
    // code from the name must not turn up in the finished text.
    ChatData.addWorldLog({.cmdid = IM_CHANNEL_MESSAGE_NOTIFY, .name = "坏人#{&C{255 0 0}C&", .text = "你好}#"});
    EXPECT_TRUE(page.one.sees("mainscene/ui_zc_Button_1/ui_hongdian"));
    page.one.tap("mainscene/ui_zc_Button_1");
    page.one.pass(0.5);
    EXPECT_FALSE(page.one.sees("mainscene/ui_zc_Button_1/ui_hongdian"));
    EXPECT_FALSE(getBattleVisible());
    EXPECT_EQ(page.one.text(strText).find("&C{255 0 0}"), std::string::npos);

    // A minute or less has no age, and 61 seconds make one minute. Times come as seconds or as a
    // written date: 30 days less an hour are 29 full days. Anything older stops at 30, and an
    // empty or unreadable time adds nothing.
    struct { std::string strTime, strAge; } const ages[] = {
        {std::to_string(now() - 60), ""}, {std::to_string(now() - 61), "(1分钟前)"}, {std::to_string(now() - 3600), "(1小时前)"}, {toDatetimeInter2String(now() - 30 * nDaySeconds + 3600), "(29天前)"},
        {std::to_string(now() - 45 * nDaySeconds), "(30天前)"}, {"", ""}, {"soon", ""},
    };
    for (const auto& [strTime, strAge] : ages) {
        ChatData.addWorldLog({.cmdid = IM_CHANNEL_HISTORY_MSG_RESP, .name = "A", .text = "x", .sendtime = strTime});
        EXPECT_TRUE(page.one.text(strText).ends_with(strAge.empty() ? "x}##{ \\n}#" : strAge + "}##{ \\n}#")) << strTime;
    }

    EXPECT_EQ(y(), 0);                                           // few lines lie at the top
    // Pulled 40 down with nothing above it, the text has to slide back once it is let go.
    page.one.drag("mainscene/liaotianbase/gundong", 0, 40);
    page.one.pass(0.2);
    EXPECT_EQ(y(), 0);
    for (int i = 0; i < 40; ++i) ChatData.addWorldLog({.cmdid = IM_CHANNEL_MESSAGE_NOTIFY, .name = "A", .text = "y"});
    EXPECT_EQ(y(), 0);                                           // and are not followed
    page.one.drag("mainscene/liaotianbase/gundong", 0, -5000);
    page.one.pass(0.2);
    const double nEnd = y();
    EXPECT_LT(nEnd, -100);                                       // the last lines, however far it was carried out
    // There and back over the whole length must end at the same nEnd, or the limits would depend
    // on where a drag began.
    page.one.drag("mainscene/liaotianbase/gundong", 0, 5000);
    page.one.pass(0.2);
    EXPECT_EQ(y(), 0);
    page.one.drag("mainscene/liaotianbase/gundong", 0, -5000);
    page.one.pass(0.2);
    EXPECT_EQ(y(), nEnd);
    // He stands at the end now, so the view moves up by the new line, unlike the forty added while
    // he stood at the top.
    ChatData.addWorldLog({.cmdid = IM_CHANNEL_MESSAGE_NOTIFY, .name = "A", .text = "z"});
    EXPECT_LT(y(), nEnd);
    page.one.tap("mainscene/ui_zc_Button_1");
    page.one.pass(0.5);
    EXPECT_TRUE(getBattleVisible());
}

// Pulling the log past its top asks for history, shown by the loading node. The finger stays down
// from the press to the last line, so the older lines arrive in the middle of a drag.
TEST(ChatPanel, bringsOlderLinesWhenItIsPulled) {
    battlePage page;
    auto& ChatData = data_manager->ChatData;
    auto& widgets = page.one.host.widgets;
    const std::string strMask = "mainscene/liaotianbase/gundong";
    for (int i = 0; i < 40; ++i) ChatData.addWorldLog({.cmdid = IM_CHANNEL_MESSAGE_NOTIFY, .name = "A", .text = "y"});
    page.one.tap("mainscene/ui_zc_Button_1");
    page.one.pass(0.5);
    const auto y = [&] { return widgets.at(widgets.findPath(strMask + "/Text_4")).box.y; };
    const auto box = widgets.onScreen(widgets.findPath(strMask));
    // The panel has opened at its end, so y is negative and nTop is how far the text must come
    // down to reach its top. Adding it to a drag makes the remainder the distance pulled beyond
    // the top.
    const double x = box.x + 40, yStart = box.y + 10, nTop = -y();
    widgets.press(x, yStart);
    // 51 beyond the top is too little, however long it is held: 0.3 seconds pass without a sign of
    // loading.
    widgets.drag(x, yStart + nTop + 51);
    page.one.pass(0.3);
    EXPECT_FALSE(page.one.sees(strMask + "/loading"));
    // 53 is far enough but must be held for a moment: nothing after 0.05 seconds, loading after
    // 0.15.
    widgets.drag(x, yStart + nTop + 53);
    page.one.pass(0.05);
    EXPECT_FALSE(page.one.sees(strMask + "/loading"));
    page.one.pass(0.1);
    EXPECT_TRUE(page.one.sees(strMask + "/loading"));

    const double nBefore = y();
    // The true marks lines that go in above the rest. Their arrival also ends the loading.
    for (int i = 0; i < 3; ++i) ChatData.addWorldLog({.cmdid = IM_CHANNEL_HISTORY_MSG_RESP, .name = "B", .text = "old"}, true);
    EXPECT_FALSE(page.one.sees(strMask + "/loading"));
    // Three lines above push the text down by their height, so y has to fall by as much to keep
    // the same lines under the finger.
    EXPECT_LT(y(), nBefore - 60);                                // what was in view stays there
    // An older line of the team's log must not undo that shift.
    ChatData.addTeamLog({.cmdid = IM_CHANNEL_HISTORY_MSG_RESP, .name = "C", .text = "old"}, true);
    EXPECT_LT(y(), nBefore - 60);
    widgets.lift(x, yStart);
}
