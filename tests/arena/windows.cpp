// The glory hall and what it opens: the arena with its melee, the team wars, the honour shop.
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/events/battle.h"
#include "logic/events/ui.h"
#include "logic/network/arena.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"
#include "server/game_world.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/night_owl.h"
#include "tests/kit/strong_player.h"

#include <algorithm>

namespace {

// A hero whom few can beat stands in the hall.
struct gladiator : strongPlayer {
    using strongPlayer::strongPlayer;
    // The arena hides the hall when it opens. If the hall is not on show, he first goes through
    // the city's button, so this works from the city and from the hall alike.
    void enter(std::string_view strWay) {
        if (!one.sees("ui_zzxy")) open("bt_srongyu");
        tap(text("ui_zzxy/", strWay, "/Panel_1/Button_1"));
    }
    // 130 seconds are enough for the server to find him a team, and the answers are waited for, so
    // the team is on show when this returns.
    void registerForWar() {
        tap("ui_tuanzhan/bt_regist");
        one.pass(130);
        one.waitForAnswers();
    }
    void foundTeam() {
        tap("ui_tuanzhan/bt_team");
        tap("ui_ty_tishikuang/bt_confirm");
    }
};

// Stands in the arena of a server that knows one opponent.
struct loneRival {
    // This server gives the same answer to whatever is asked, so it begins to serve only once he
    // has been built. The lambda keeps a view of strWorn and reads it again at each request: the
    // characters must outlive the server, as literals do.
    loneRival(int nOwnRank, std::string_view strWorn) {
        server.setAnswer([=](const std::string&) { return text(R"({"Code":0,"User":{"UserId":10001,"UserName":"云中鹤","RaceId":1,"Rank":)", nOwnRank, R"(},"Other":[{"UserId":5,"UserName":"燕归","RaceId":2,"Rank":2,"Equipment":")", strWorn, R"("}]})"); });
        server.serve();
        he.enter("jjc");
    }
    cannedServer server;
    gladiator he;
};

} // namespace

TEST(GloryHall, letsTheStrongIn) {
    gladiator he;
    // One point below each bar, and exactly on it: 999 is turned away where 1000 gets in, and 1499
    // where 1500 does. A case without a notice is one in which he is let in.
    const struct { int nFight; const char *strWay, *strWindow, *strNotice; } tCases[] = {
        {999, "jjc", "ui_jjc", "战力1000开放，敬请期待!"}, {1000, "jjc", "ui_jjc", ""}, {1499, "tz", "ui_tuanzhan", "战力1500开放，敬请期待!"}, {1500, "tz", "ui_tuanzhan", ""}};
    for (const auto& [nFight, strWay, strWindow, strNotice] : tCases) {
        // This goes straight into the client's data. He stays the same through all four cases, so
        // the hall has to look at the value again at each tap.
        data_manager->PlayerInfoManager.addPlayerInfo(0).fightVal = nFight;
        he.enter(strWay);
        EXPECT_EQ(he.one.sees(strWindow), !*strNotice) << nFight;
        if (*strNotice) EXPECT_EQ(he.one.takeNotice(), strNotice);
        else he.tap(text(strWindow, "/bt_close"));
    }
}

TEST(GloryHall, takesAllAlongWhenItCloses) {
    gladiator he;
    he.enter("jjc");
    EXPECT_FALSE(he.one.sees("ui_zzxy"));
    he.tap("ui_jjc/bt_honor");
    EXPECT_TRUE(he.one.sees("ui_rongyushop"));
    // The change to battle must close the arena and also the shop that was opened from it. Back in
    // the city, the hall must come up without them.
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_BATTLE}); });
    EXPECT_FALSE(he.one.sees("ui_jjc") || he.one.sees("ui_rongyushop"));
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_CITY}); });
    he.open("bt_srongyu");
    EXPECT_TRUE(he.one.sees("ui_zzxy") && !he.one.sees("ui_jjc"));
}

TEST(Arena, isClimbed) {
    gladiator he;
    he.enter("jjc");
    EXPECT_EQ(he.one.text("ui_jjc/text_rank"), "排名：101");
    // The three ranks run together into one string, so a single changed card is enough to tell two
    // offers apart.
    const auto offered = [&] { return text(he.one.text("ui_jjc/jjnode1/text_rank"), he.one.text("ui_jjc/jjnode2/text_rank"), he.one.text("ui_jjc/jjnode3/text_rank")); };
    const auto strFirstOffer = offered();
    he.tap("ui_jjc/bt_refresh");
    EXPECT_NE(offered(), strFirstOffer);
    // Kept before the fight, because the winner takes the place of the loser: this must be his own
    // rank afterwards. The card writes 名 behind the number and the label does not, hence the
    // suffix in the comparison.
    const auto strRival = he.one.text("ui_jjc/jjnode1/text_rank");
    he.tap("ui_jjc/jjnode1/bt_tiaozhan");
    EXPECT_FALSE(he.one.sees("ui_jjc"));
    // The time of the last challenge is 0 until one has counted, so it tells him when he may
    // leave. The limit of 60 seconds keeps a fight that never gets there from hanging the test.
    for (int nSeconds = 0; he.record().raceTimeData.time == 0 && nSeconds < 60; ++nSeconds) he.one.pass(1);
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_CITY}); });    // before the end of the fight
    he.enter("jjc");
    EXPECT_EQ(he.one.text("ui_jjc/text_rank") + "名", "排名：" + strRival);
    EXPECT_TRUE(he.one.text("ui_jjc/text_time").starts_with("今日剩余挑战次数：5\\n下次挑战: 0"));
    he.tap("ui_jjc/jjnode1/bt_tiaozhan");
    EXPECT_EQ(he.one.takeNotice(), "冷却时间未到！");
    he.one.pass(300);
    // Only now does the used challenge show. As long as he had to wait, the label still said 5.
    EXPECT_EQ(he.one.text("ui_jjc/text_time"), "今日剩余挑战次数：4");

    he.tap("ui_jjc/bt_buy");
    he.tap("ui_ty_tishikuang/bt_confirm");
    EXPECT_EQ(he.one.text("ui_jjc/text_time"), "今日剩余挑战次数：5");
    // One more challenge costs 20 of the 1000 he starts with.
    EXPECT_EQ(he.record().userMoney, 980);
}

// A challenge of yesterday takes none of today's, however late its replay ends.
TEST(Arena, challengesStartAnewAtMidnight) {
    gladiator he;
    he.enter("jjc");
    he.takeAsked("");
    he.tap("ui_jjc/jjnode3/bt_tiaozhan");
    // The request goes out somewhere in the course of the fight, so he steps on until it turns up,
    // for 60 seconds at most.
    for (int n = 0; he.takeAsked("RacePk").empty() && n < 600; ++n) he.one.pass(0.1);
    he.one.waitForAnswers();
    const auto nMidnight = nextMidnight();
    // The challenge has been answered and belongs to the old day, while its replay is still
    // running.
    he.one.host.clock.set(static_cast<double>(nMidnight - 1));
    for (int n = 0; getBattleLogic()->isBattleUnderWay() && n < 60'000; ++n) he.one.pass(0.1);
    // Had the replay ended before midnight, the check below would say nothing about the new day.
    ASSERT_EQ(getTodayTimestamp(), nMidnight) << "the replay was to end after midnight";
    EXPECT_EQ(data_manager->PlayerAttrData.getRankCompeteNumber(), 5);
}

TEST(Arena, coolsDownBetweenChallenges) {
    gladiator he;
    // The label shows ten seconds more than are left, but never more than five minutes. After 100
    // seconds 200 are left, and it says 03 : 30; with 1 left it says 00 : 11. With 296 left it
    // would be 05 : 06, and it stays at 05 : 00.
    const struct { int nPassed; std::string strText; } tCases[] = {{4, "\\n下次挑战: 05 : 00"}, {100, "\\n下次挑战: 03 : 30"}, {299, "\\n下次挑战: 00 : 11"}, {300, ""}};
    for (const auto& [nPassed, strText] : tCases) {
        // A copy is changed and put back into the client's data. So he has to wait without having
        // fought, and the count stays at 5.
        auto record = he.record();
        record.raceTimeData.time = static_cast<double>(now() - nPassed);
        data_manager->PlayerAttrData.addPlayerData(record);
        he.enter("jjc");
        EXPECT_EQ(he.one.text("ui_jjc/text_time"), "今日剩余挑战次数：5" + strText);
        he.tap("ui_jjc/bt_close");
    }
}

// Each view shows its own rows, whatever comes late or not at all.
TEST(Arena, keepsItsViewsApart) {
    gladiator he;
    he.enter("jjc");
    he.takeAsked("");
    he.tap("ui_jjc/bt_rank");
    EXPECT_EQ(he.picture("ui_jjc/phnode1/Image_rank"), "ui_jjc_018");
    const auto strFirst = he.one.text("ui_jjc/phnode1/text_name");
    EXPECT_FALSE(he.one.sees("ui_jjc/jjnode1"));
    he.refuse("ZkMain.RaceRank");
    he.tap("ui_jjc/bt_refresh");
    he.one.takeNotice();
    // One request came from opening the view, the other from the refresh that was refused. The
    // refusal must leave the old rows standing.
    EXPECT_EQ(he.takeAsked("ZkMain.Race"), "RaceRank RaceRank ");
    EXPECT_TRUE(he.one.sees("ui_jjc/phnode1"));
    EXPECT_EQ(he.one.text("ui_jjc/phnode1/text_name"), strFirst);

    // This answer arrives when he is already back among the cards, and it must not bring the rows
    // up again.
    he.one.tap("ui_jjc/bt_refresh");
    he.tap("ui_jjc/bt_jjc");                             // before the answer
    EXPECT_TRUE(he.one.sees("ui_jjc/jjnode1") && !he.one.sees("ui_jjc/phnode1"));
    EXPECT_TRUE(he.one.sees("ui_jjc/bt_refresh"));
    he.tap("ui_jjc/bt_luandou");
    EXPECT_FALSE(he.one.sees("ui_jjc/bt_refresh")) << "the server deals new opponents when it is time";
    he.tap("ui_jjc/bt_rank");
    EXPECT_TRUE(he.one.sees("ui_jjc/phnode1") && !he.one.sees("ui_jjc/text_award"));
    // RaceRank is the late refresh from above, ScuffleRank the tap just made: the button asks for
    // the ranking that belongs to the view he comes from.
    EXPECT_EQ(he.takeAsked("Rank"), "RaceRank ScuffleRank ");
}

TEST(Arena, honoursTheFirst) {
    gladiator he([](gameWorld& world, playerRecord& his) { world.getLadder().insert(world.getLadder().begin(), his.info.userId); });
    he.enter("jjc");
    EXPECT_EQ(he.one.text("ui_jjc/jjnode2/text_name"), "云中鹤");
    // His own card has no button, as he cannot challenge himself. The card beside it keeps its
    // button.
    EXPECT_TRUE(he.one.sees("ui_jjc/text_first") && he.one.sees("ui_jjc/jjnode1/bt_tiaozhan") && !he.one.sees("ui_jjc/jjnode2/bt_tiaozhan"));
    he.tap("ui_jjc/bt_rank");
    EXPECT_FALSE(he.one.sees("ui_jjc/text_first"));
}

// The first of all stands on the second card, however few are below him.
TEST(Arena, theFirstSeesHimselfBesideOneOpponent) {
    // He has rank 1, and the answer holds a single opponent, who takes the first card. The second
    // must be filled with himself, although there is no second opponent to call for it.
    loneRival arena(1, "");
    EXPECT_EQ(arena.he.one.text("ui_jjc/jjnode1/text_name"), "燕归");
    ASSERT_TRUE(arena.he.one.sees("ui_jjc/jjnode2"));
    EXPECT_EQ(arena.he.one.text("ui_jjc/jjnode2/text_name"), "云中鹤");
}

// It is given the units of what it wears, and no others.
TEST(Arena, aCardDressesItsFigureInWhatIsWorn) {
    for (const auto& [strWorn, nUnits] : {std::pair("", 0u), {"60601011:2", 1u}}) {
        loneRival arena(50, strWorn);
        const auto& tree = arena.he.one.host.widgets;
        // The widget just holds the number of its model; the units have to be counted on that
        // model in the scene.
        EXPECT_EQ(arena.he.one.host.scene.at(tree.at(tree.findPath("ui_jjc/jjnode1/image_black")).nModel).units.size(), nUnits);
    }
}

// Also when it was scrolled before.
TEST(Melee, beginsAtItsTop) {
    gladiator he;
    he.enter("jjc");
    he.tap("ui_jjc/bt_luandou");
    const auto first = [&] { return he.one.text("ui_jjc/ProjectNode_1/Panel_1/Text_3"); };
    const auto strFirst = first();
    // The rows are used again as the list moves, so afterwards ProjectNode_1 shows someone from
    // further down. The two seconds let the list come to rest.
    he.one.drag("ui_jjc/ProjectNode_3", 0, -140);
    he.one.pass(2);
    // Shows that the list has really moved, without which the last check would prove nothing.
    EXPECT_NE(first(), strFirst);
    he.tap("ui_jjc/bt_jjc");
    he.tap("ui_jjc/bt_luandou");
    EXPECT_EQ(first(), strFirst);
}

TEST(Melee, isFoughtOrSkipped) {
    gladiator he;
    he.enter("jjc");
    he.tap("ui_jjc/bt_luandou");
    he.tap("ui_jjc/ProjectNode_1/Panel_1/Button_2");
    he.tap("ui_teshutishi/Button_1");
    // The 17 characters end with the equals sign. The number behind it depends on whom the server
    // has dealt.
    EXPECT_EQ(he.takeAsked("ScufflePk").substr(0, 17), "ScufflePk&UserId=");
    EXPECT_FALSE(he.one.sees("ui_jjc/ProjectNode_1/Panel_1/Button_2"));
    EXPECT_TRUE(he.one.sees("ui_jjc/ProjectNode_1/Panel_1/tiaozhan")) << "how it went";
    he.tap("ui_jjc/ProjectNode_2/Panel_1/Button_2");
    he.tap("ui_teshutishi/Button_2");                    // he wants to see this one
    EXPECT_FALSE(he.one.sees("ui_jjc"));
    std::string strAsked;
    for (int nSeconds = 0; strAsked.empty() && nSeconds < 60; ++nSeconds) he.one.pass(1), strAsked = he.takeAsked("ScufflePk");
    // An empty string has no Skip in it either, so the check after this one is needed to show that
    // the fight was asked for at all.
    EXPECT_EQ(strAsked.find("Skip"), strAsked.npos);
    EXPECT_FALSE(strAsked.empty());
}

// He has scrolled down and skips two fights. The answer to the first brings the list back to its top, while he thinks about the second.
TEST(Melee, skipsWhomHeWasAskedAbout) {
    gladiator he;
    he.enter("jjc");
    he.tap("ui_jjc/bt_luandou");
    he.one.drag("ui_jjc/ProjectNode_3", 0, -140);
    he.one.pass(2);
    const auto read = [&](int nRow, std::string_view strPart) { return he.one.text(text("ui_jjc/ProjectNode_", nRow, "/Panel_1/", strPart)); };
    const auto strSecond = read(3, "Text_3");
    he.one.tap("ui_jjc/ProjectNode_2/Panel_1/Button_2");
    he.one.tap("ui_teshutishi/Button_1");
    he.one.tap("ui_jjc/ProjectNode_3/Panel_1/Button_2");
    he.one.waitForAnswers();
    // The list must have moved under the open question. Otherwise row and opponent would still
    // agree, and a mix-up between them could not show.
    EXPECT_NE(read(3, "Text_3"), strSecond);
    he.tap("ui_teshutishi/Button_1");
    // He is looked up by his name, since his row is no longer the third.
    int nRow = 1;
    while (nRow < 6 && read(nRow, "Text_3") != strSecond) ++nRow;
    EXPECT_TRUE(he.one.sees(text("ui_jjc/ProjectNode_", nRow, "/Panel_1/tiaozhan"))) << strSecond;
}

TEST(Melee, rewardsFourAndNineWins) {
    gladiator he;
    he.enter("jjc");
    const auto look = [&](int nWins, std::vector<int> tClaimed) {
        // The server has to deal its opponents first, because the change below writes into nine
        // places of that list.
        he.ask(onScuffle{});
        he.one.server.change([&](playerRecord& his) {
            for (int i = 0; i < 9; ++i) his.melee.opponents[static_cast<std::size_t>(i)].eWin = i < nWins ? 1 : 2;
            his.melee.claimed = tClaimed;
        });
        he.tap("ui_jjc/bt_luandou");
        // All there is to see goes into one string. Five wins give "4 open ui_jjc_004"; once the 4
        // is claimed, both the sign and the open button are gone and the picture is another.
        return text(he.one.sees("ui_jjc/Image_5") ? "4 " : "", he.one.sees("ui_jjc/Image_5_0") ? "9 " : "", he.isEnabled("ui_jjc/bt_rewardclaim") ? "open " : "", he.picture("ui_jjc/bt_rewardclaim/Image_7"));
    };
    EXPECT_EQ(look(3, {}), "ui_jjc_004");
    EXPECT_EQ(look(5, {}), "4 open ui_jjc_004");
    EXPECT_EQ(look(5, {4}), "ui_jjc_036");
    EXPECT_EQ(look(9, {}), "4 9 open ui_jjc_004");
    // Nine wins earn both rewards, and the smaller one is paid first. The third tap finds nothing
    // left.
    for (const auto* strNotice : {"领取4胜奖励成功！", "领取9胜奖励成功！", "已没有可以领取的奖励了"}) {
        he.tap("ui_jjc/bt_rewardclaim");
        EXPECT_EQ(he.one.takeNotice(), strNotice);
    }
}

// The next tap may come before the list has been read again.
TEST(Melee, paysTheSecondRewardAfterTheFirst) {
    gladiator he;
    he.enter("jjc");
    he.ask(onScuffle{});
    he.one.server.change([](playerRecord& his) { for (auto& one : his.melee.opponents) one.eWin = 1; });
    he.tap("ui_jjc/bt_luandou");
    he.takeAsked("");
    he.one.tap("ui_jjc/bt_rewardclaim");
    he.one.pass(0.01);
    he.one.takeNotice();
    // The list on show is still the one from before the first claim. The window must remember that
    // claim by itself, or this tap would ask for the 4 again.
    he.one.tap("ui_jjc/bt_rewardclaim");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("ScuffleReward"), "ScuffleReward&Number=4 ScuffleReward&Number=9 ");
}

// A server that deals no new list is asked again, but not without end.
TEST(Melee, asksForItsNextListNowAndThen) {
    gladiator he;
    he.enter("jjc");
    he.tap("ui_jjc/bt_luandou");
    EXPECT_EQ(he.one.text("ui_jjc/text_time"), "02:00:00");
    // A list lasts two hours, that is 7200 seconds. After 7199 one is left, and the short step
    // lets the label catch up.
    he.one.host.clock.pass(7199);
    he.one.pass(0.05);
    EXPECT_EQ(he.one.text("ui_jjc/text_time"), "00:00:01");
    he.takeAsked("");
    he.refuse("ZkMain.Scuffle", 3);
    for (int nSeconds = 0; nSeconds < 35; ++nSeconds) he.one.pass(1), he.one.waitForAnswers();
    // Three requests are refused and the fourth brings a list, after which the asking stops. The
    // countdown has begun again from two hours, so the label is at 01:59.
    EXPECT_EQ(he.takeAsked("ZkMain.Scuffle"), "Scuffle Scuffle Scuffle Scuffle ");
    EXPECT_TRUE(he.one.text("ui_jjc/text_time").starts_with("01:59:"));
    he.one.takeNotice();
    he.tap("ui_jjc/bt_close");
    // Another two hours go by with the window closed, and a list that nobody looks at is not asked
    // for.
    he.one.host.clock.pass(7200);
    he.one.pass(1);
    EXPECT_EQ(he.takeAsked("ZkMain.Scuffle"), "");
}

TEST(TeamWar, isLedByItsFounder) {
    gladiator he;
    he.enter("tz");
    he.refuse("ZkOther.WarTeam");
    for (const int nMoney : {1000, 950}) {               // refused, then founded
        he.tap("ui_tuanzhan/bt_team");
        he.tap("ui_ty_tishikuang/bt_confirm");
        EXPECT_EQ(he.record().userMoney, nMoney);
        // Founding costs 50. The refused attempt must leave him his 1000 and the button to
        // register, which goes away once the team stands.
        EXPECT_EQ(he.one.sees("ui_tuanzhan/bt_regist"), nMoney == 1000);
        if (nMoney == 1000) he.one.takeNotice();
    }
    EXPECT_EQ(he.one.text("ui_tuanzhan/text_notice"), "你是队长，请管理你的队员");
    he.tap("ui_tuanzhan/bt_team");
    EXPECT_EQ(he.one.text("ui_tuanzhan/Text_7").substr(he.one.text("ui_tuanzhan/Text_7").find('n') + 1), "1/5");
    he.tap("ui_tuanzhan/Button_6");
    // Row node1_3 is his own, so node1_2 holds the last of the others. When the first is put out,
    // this name must stand one row higher.
    const auto strLast = he.one.text("ui_tuanzhan/node1_2/text_name");
    he.tap("ui_tuanzhan/node1_3/bt_kickout");
    EXPECT_EQ(he.one.takeNotice(), "你是队长");

    he.refuse("ZkOther.WarTeamReject");
    // A refused dismissal costs nothing, a real one costs 20: 950 stays, then becomes 930.
    for (const bool bDone : {false, true}) {
        he.tap("ui_tuanzhan/node1/bt_kickout");
        he.tap("ui_ty_tishikuang/bt_confirm");
        EXPECT_EQ(he.one.sees("ui_tuanzhan/node1_2"), !bDone);
        EXPECT_EQ(he.record().userMoney, bDone ? 930 : 950);
        if (!bDone) he.one.takeNotice();
    }
    EXPECT_EQ(he.one.text("ui_tuanzhan/node1_1/text_name"), strLast) << "the others move up";
    he.tap("ui_tuanzhan/bt_close");
    EXPECT_TRUE(he.one.sees("ui_tuanzhan/bt_team"));
}

TEST(TeamWar, findsATeamForWhoeverRegisters) {
    gladiator he;
    // Tomorrow at 13:00, which leaves him an hour before the war begins at 14:00.
    he.one.host.clock.set(static_cast<double>(getTodayTimestamp() + nDaySeconds + 13 * 3600));
    he.enter("tz");
    he.tap("ui_tuanzhan/bt_regist");
    EXPECT_EQ(he.one.text("ui_tuanzhan/text_notice"), "正在为您搜索队伍，请稍后...");
    EXPECT_EQ(he.picture("ui_tuanzhan/bt_team"), "ui_jjc_031");
    he.one.pass(130);
    he.one.waitForAnswers();
    EXPECT_TRUE(he.one.sees("ui_tuanzhan/node1") && !he.one.sees("ui_tuanzhan/text_notice") && !he.one.sees("ui_tuanzhan/bt_kickout"));
    he.tap("ui_tuanzhan/bt_close");
    he.one.pass(70);
    he.one.waitForAnswers();
    EXPECT_FALSE(he.one.sees("ui_tuanzhan/node1")) << "he has closed it";

    // The war comes and goes.
    he.one.host.clock.set(static_cast<double>(getTodayTimestamp() + 14 * 3600 + 5 * 60));
    // At 14:05 the second match begins, since each lasts 300 seconds.
    he.one.pass(0.05);
    EXPECT_EQ(he.one.text("ui_tuanzhan/text_match"), "正在进行第2场比赛");
    // At 14:25 the five matches are over. The clock already stands on the day of the war, so no
    // further day is added.
    he.one.host.clock.set(static_cast<double>(getTodayTimestamp() + 14 * 3600 + 25 * 60));
    he.one.pass(1.05);
    he.one.waitForAnswers();
    EXPECT_TRUE(he.one.sees("ui_tuanzhan/bt_regist") && he.one.sees("ui_tuanzhan/node_time") && !he.one.sees("ui_tuanzhan/text_match"));

    he.tap("ui_tuanzhan/bt_regist");
    he.tap("ui_tuanzhan/bt_team");                       // takes it back
    EXPECT_TRUE(he.one.sees("ui_tuanzhan/bt_regist"));
}

// Another member is another request, however fast it comes.
TEST(TeamWar, putsOutEachWhoIsMeant) {
    gladiator he;
    he.enter("tz");
    he.foundTeam();
    he.tap("ui_tuanzhan/bt_team");
    he.tap("ui_tuanzhan/Button_6");
    he.takeAsked("");
    for (const auto* strMember : {"node1", "node1_1"}) {
        he.one.tap(text("ui_tuanzhan/", strMember, "/bt_kickout"));
        he.one.tap("ui_ty_tishikuang/bt_confirm");
        // No answer has been waited for, so his dismissal is still under way. A second tap on him
        // must open no question, while the next member can be put out all the same.
        he.one.tap(text("ui_tuanzhan/", strMember, "/bt_kickout"));
        EXPECT_FALSE(he.one.sees("ui_ty_tishikuang/kszd")) << "he is on his way out";
    }
    he.one.waitForAnswers();
    // A space follows each request in the list, so counting the spaces counts the requests.
    EXPECT_EQ(std::ranges::count(he.takeAsked("WarTeamReject"), ' '), 2);
    // Two of four members are gone and the others move up: node1 and node1_0 are filled, node1_1
    // is empty.
    EXPECT_TRUE(he.one.sees("ui_tuanzhan/node1_0") && !he.one.sees("ui_tuanzhan/node1_1"));
}

// A founder leads his own team, not the one that he has left.
TEST(TeamWar, showsAFounderHisOwnTeam) {
    gladiator he;
    he.enter("tz");
    he.registerForWar();
    // For a member this button leaves the team; for a founder it fills the empty rows.
    he.tap("ui_tuanzhan/Button_6");
    he.foundTeam();
    he.one.tap("ui_tuanzhan/bt_team");                   // before the server has answered
    EXPECT_EQ(he.one.text("ui_tuanzhan/node1_3/text_name"), "云中鹤");
    EXPECT_FALSE(he.one.sees("ui_tuanzhan/node1"));
    he.one.waitForAnswers();
}

TEST(TeamWar, showsTheSecondTeamToo) {
    gladiator he;
    he.enter("tz");
    he.registerForWar();
    he.tap("ui_tuanzhan/Button_6");
    // He has left the first team and may register again. That must not keep the second from being
    // shown.
    EXPECT_TRUE(he.one.sees("ui_tuanzhan/bt_regist"));
    he.registerForWar();
    EXPECT_TRUE(he.one.sees("ui_tuanzhan/node1"));
}

// He takes his registration back in the moment in which a team is found.
TEST(TeamWar, showsNoTeamToWhoeverHasLeft) {
    gladiator he;
    he.enter("tz");
    he.tap("ui_tuanzhan/bt_regist");
    he.tap("ui_tuanzhan/bt_close");
    he.one.host.clock.pass(100);
    he.open("bt_srongyu");
    he.one.tap("ui_zzxy/tz/Panel_1/Button_1");
    // He withdraws while the answers to his entering are still on their way. If one of them brings
    // a team, it must be dropped.
    he.one.tap("ui_tuanzhan/bt_team");
    he.one.waitForAnswers();
    EXPECT_TRUE(he.one.sees("ui_tuanzhan/bt_regist"));
    EXPECT_FALSE(he.one.sees("ui_tips_small")) << "nobody has asked for that team";
}

TEST(TeamWar, countsDownToTheNext) {
    gladiator he;
    he.enter("tz");
    const auto nDay = getTodayTimestamp() + nDaySeconds;
    // Six digits are the time until the next war, a single one is the number of the match. The
    // wars begin just after 14:00 and 20:00, with five matches of 300 seconds: second 299 is in
    // match 1, second 300 in match 2. At second 1500 it is 14:25, and 5 hours 35 minutes are left
    // until 20:00.
    const struct { int nTime; std::string strClock; } tCases[] = {{0, "140000"}, {14 * 3600, "000000"}, {14 * 3600 + 1, "1"}, {14 * 3600 + 299, "1"}, {14 * 3600 + 300, "2"}, {14 * 3600 + 1499, "5"},
                                                                  {14 * 3600 + 1500, "053500"}, {20 * 3600, "000000"}, {20 * 3600 + 1, "1"}, {21 * 3600, "170000"}};
    for (const auto& [nTime, strClock] : tCases) {
        he.one.host.clock.set(static_cast<double>(nDay + nTime));
        he.one.pass(0.01);
        std::string strShown;
        // The number is the one character behind 正在进行第. The clock is made of six pictures, and the
        // name of each ends in its digit.
        if (he.one.sees("ui_tuanzhan/text_match")) strShown = he.one.text("ui_tuanzhan/text_match").substr(std::string("正在进行第").size(), 1);
        else for (int i = 1; i <= 6; ++i) strShown += he.picture(text("ui_tuanzhan/image_time", i)).back();
        EXPECT_EQ(strShown, strClock) << nTime;
    }
}

TEST(HonorShop, sellsSuits) {
    gladiator he([](gameWorld&, playerRecord& his) { his.info.userLevel = 60, his.info.honorVal = 2000; });    // there is nothing beyond his level
    he.enter("tz");
    he.tap("ui_tuanzhan/bt_honor");
    const auto& tSold = data_manager->ItemData.getSuitEquipDataByLevel(60);
    ASSERT_EQ(tSold.size(), 24u);
    // The rows keep the order of the data, so row 2 shows tSold[1].
    EXPECT_EQ(he.one.text("ui_rongyushop/ProjectNode_2/text_name"), tSold[1]->name);
    EXPECT_EQ(he.one.text("ui_rongyushop/ProjectNode_1/text_price"), "1170");
    he.tap("ui_rongyushop/ProjectNode_1/Button_1");
    // 2000 - 1170 = 830, which is too little for the same piece once more.
    EXPECT_EQ(he.one.text("ui_rongyushop/text_honor"), "荣誉值:830");
    // What he buys goes to the end of the bag.
    EXPECT_EQ(data_manager->EquipData.getDataArray(EEAT_BAG).back()->GoodsId, tSold[0]->equipId);
    he.tap("ui_rongyushop/ProjectNode_1/Button_1");
    EXPECT_EQ(he.one.takeNotice(), "荣誉值不够不能兑换");
}

// Another piece is another request, however fast it comes.
TEST(HonorShop, sellsEachPieceThatIsMeant) {
    gladiator he(isRich);
    he.enter("tz");
    he.tap("ui_tuanzhan/bt_honor");
    he.takeAsked("");
    // The second tap on piece 1 comes before the first is answered and must send nothing, while
    // piece 2 goes through: three taps, two requests.
    for (const int n : {1, 1, 2}) he.one.tap(text("ui_rongyushop/ProjectNode_", n, "/Button_1"));
    he.one.waitForAnswers();
    EXPECT_EQ(std::ranges::count(he.takeAsked("Honor"), ' '), 2);
}
