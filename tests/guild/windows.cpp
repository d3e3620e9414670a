// The guild's windows, from the building in the city.
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/ui.h"
#include "logic/network/battle.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "server/game_world.h"
#include "tests/kit/strong_player.h"
#include "tests/kit/two_players.h"

namespace {

// Has what a guild asks of whoever joins or founds it.
constexpr auto ready = [](playerRecord& his) { his.info.userLevel = 20, his.info.userMoney = 5000; };

// The leader of fourteen looks at their list.
struct leader : cityPlayer {
    // Fills guild 7 before he logs in. The times tell who is there: 0 is online, 90,000 seconds
    // are 25 hours and so one day away, and 50 seconds are less than a minute. isRunByItsLeader
    // reads both captions.
    leader() : cityPlayer([](gameWorld& world, playerRecord& his) {
        ready(his);
        auto& info = world.gangs[7].info;
        info = {.gangId = 7, .gangName = "晨星", .gangLevel = 2, .buildingData = {2, 1, 1, 3, 0, 0}, .memberDatas = {{.memberId = his.info.userId, .memberTitle = EMT_LEADER}}};
        for (int i = 2; i <= 14; ++i) info.memberDatas.push_back({.memberId = userId{i}, .memberName = text("成员", i), .offlineTime = i == 3 ? world.now() - 90'000 : i == 4 ? world.now() - 50 : 0});
    }) {
        open("bt_gonghui");
        tap("ui_gonghui/bt_members");
    }
    std::string row(int n, std::string_view strText) const { return one.text(text("ui_gonghui_chengyuan/ProjectNode_", n, "/", strText)); }
    // Answers the question if there is one: Button_1 agrees, Button_2 declines. When nobody is
    // selected no question comes, and the notice is left for the test to take.
    void choose(std::string_view strButton, std::string_view strAnswer = "Button_1") {
        tap(text("ui_gonghui_chengyuan/", strButton));
        if (one.sees("ui_teshutishi")) tap(text("ui_teshutishi/", strAnswer));
    }
};

} // namespace

TEST(Guild, isJoinedAndLeft) {
    cityPlayer he(ready);
    he.open("bt_gonghui");
    EXPECT_EQ(he.one.text("ui_gonghui_jiaru/ProjectNode6/text_name"), "沉月旅团");
    // Empties the record, so that it holds the two taps alone. They come before any wait, and one
    // request may follow from them.
    he.takeAsked("");
    for (int i = 0; i < 2; ++i) he.one.tap("ui_gonghui_jiaru/ProjectNode6/bt_join");
    he.one.waitForAnswers();
    EXPECT_TRUE(he.takeAsked("Alliance").starts_with("Join&")) << "once";
    EXPECT_TRUE(he.one.sees("ui_gonghui") && !he.one.sees("ui_gonghui_jiaru"));
    EXPECT_EQ(he.one.text("ui_gonghui/text_number"), "人数: 6/22");

    he.tap("ui_gonghui/bt_sign");
    EXPECT_EQ(he.one.text("ui_gonghui/bt_sign"), "已签");
    he.tap("ui_gonghui/bt_members");
    // Leaving from the list of members has to close that list and the guild's window too, and to
    // bring back the guilds that he could join.
    he.tap("ui_gonghui_chengyuan/bt_quit");
    he.tap("ui_teshutishi/Button_1");
    EXPECT_TRUE(he.one.sees("ui_gonghui_jiaru") && !he.one.sees("ui_gonghui") && !he.one.sees("ui_gonghui_chengyuan"));
}

TEST(Guild, raisesABuildingOnce) {
    cityPlayer he(ready);
    he.ask(onCreateGang{"晨风"});
    // A new guild has no money for a building, as tellsWhyNot shows. The donation pays for it.
    he.ask(onGangDonate{3});
    he.open("bt_gonghui");
    he.tap("ui_gonghui/bt_hall");
    const std::string strHall = "ui_gonghui_dating/ProjectNode_1/", strShop = "ui_gonghui_dating/ProjectNode_3/";
    he.tap(strHall + "bt_uplevel");
    EXPECT_EQ(he.one.text(strHall + "bt_uplevel"), "加速");
    EXPECT_EQ(he.one.text(strHall + "text_left"), "升级倒计时\\n 00 : 30 : 00");
    EXPECT_EQ(he.one.text("ui_gonghui_dating/text_gold"), "公会资金：800");
    he.tap("ui_gonghui_dating/bt_close");
    he.tap("ui_gonghui/bt_close");
    // One second more than the half hour on the label. All the guild's windows are closed, so the
    // level has to be right when he comes back, without a window that counted down.
    he.one.pass(1801);                                   // while nobody looks
    he.open("bt_gonghui");
    he.tap("ui_gonghui/bt_hall");
    EXPECT_EQ(he.one.text(strHall + "text_name"), "公会大厅 lv.2");

    he.ask(onGangDonate{3});
    // The first tap begins the building, which turns the button into the one for a speed-up; the
    // second tap brings the question. One speed-up takes an hour off, and that is enough to finish
    // the shop at once.
    he.tap(strShop + "bt_uplevel");
    he.tap(strShop + "bt_uplevel");
    he.tap("ui_ty_tishikuang/bt_confirm");
    EXPECT_EQ(he.one.text(strShop + "text_name"), "公会商店 lv.2");
    EXPECT_EQ(he.one.text(strShop + "bt_uplevel"), "升级");
    // The level above is what the client worked out when the speed-up was through. Now the
    // server's own data replace it.
    he.ask(onGetSelfGangData());
    EXPECT_EQ(data_manager->GangAttrData.getGangData()->getBuildLevel(ETF_SHOP), 2) << "the server counts the same";
}

// Nobody says yes to a speed-up while another is under way: it would do nothing.
TEST(Guild, asksAboutOneSpeedUpAtATime) {
    // With that much gold the guild can pay for raising the hall, so a missing question can't come
    // from a lack of money.
    strongPlayer he([](gameWorld& world, playerRecord& his) { leads(world, his), world.gangs[7].info.gangGold = 1'000'000; });
    constexpr std::string_view strRaise = "ui_gonghui_dating/ProjectNode_1/bt_uplevel";
    he.open("bt_gonghui");
    he.tap("ui_gonghui/bt_hall");
    he.tap(strRaise);
    he.one.tap(strRaise);
    EXPECT_EQ(he.one.text("ui_ty_tishikuang/kszd/Text_3"), "加速需要钻石100,可以减少１小时升级时间，你确定要加速升级吗?");
    // Neither this tap nor the next waits for an answer, so the second falls into the time in
    // which the speed-up is under way.
    he.one.tap("ui_ty_tishikuang/bt_confirm");
    he.one.tap(strRaise);
    EXPECT_FALSE(he.one.sees("ui_ty_tishikuang"));
}

// The leader's buttons act on the selected row. He names a deputy, declines and then agrees to put
// that member out, and hands the guild over, which costs him his own buttons.
TEST(Guild, isRunByItsLeader) {
    leader he;
    EXPECT_EQ(he.row(3, "text_state"), "离线1天");
    EXPECT_EQ(he.row(4, "text_state"), "离线小于1分钟");
    // Nobody is selected yet, so there is a notice and no question.
    he.choose("bt_manager");
    EXPECT_EQ(he.one.takeNotice(), "你没有选择成员!");
    he.tap("ui_gonghui_chengyuan/ProjectNode_3");
    he.choose("bt_manager");
    EXPECT_EQ(he.one.takeNotice(), "设置成功!");
    EXPECT_EQ(he.row(3, "text_title"), "副会长");
    he.choose("bt_reject", "Button_2");
    EXPECT_EQ(he.row(3, "text_name"), "成员3");
    // Member 3 is gone and member 4 moves up into row 3; fourteen members become thirteen.
    he.choose("bt_reject");
    EXPECT_EQ(he.row(3, "text_name"), "成员4");
    EXPECT_EQ(he.one.text("ui_gonghui_chengyuan/text_number"), "公会人数：13/22");
    // The row now holds member 4, so he is the one who becomes the leader.
    he.choose("bt_transfer");                            // the row is still selected
    EXPECT_EQ(he.row(3, "text_title"), "会长");
    EXPECT_EQ(he.row(1, "text_title"), "普通会员");
    EXPECT_FALSE(he.one.sees("ui_gonghui_chengyuan/bt_reject"));
}

// The first tap on a row selects it, and the second on the same row opens the player's window.
TEST(Guild, showsAMemberAtTheSecondTap) {
    leader he;
    for (int i = 0; i < 2; ++i) he.tap("ui_gonghui_chengyuan/ProjectNode_3");
    EXPECT_TRUE(he.one.sees("ui_liaotian_playerinfo"));
}

// Another member, or another of the shop's goods, is another request, however fast it comes.
TEST(Guild, hearsWhomAndWhatHeMeans) {
    strongPlayer he(leads);
    // Makes both requests before it waits for any answer. Each entry in the record ends in a
    // space, so two spaces are two requests; one would mean that the second was taken for a
    // repeated tap on the first.
    const auto tapBoth = [&](std::string_view strOperation, const std::function<void(int)>& ask) {
        he.takeAsked("");
        for (const int n : {1, 2}) ask(n);
        he.one.waitForAnswers();
        const auto strAsked = he.takeAsked(strOperation);
        EXPECT_EQ(std::ranges::count(strAsked, ' '), 2) << strAsked;
    };
    he.open("bt_gonghui");
    he.tap("ui_gonghui/bt_shop");
    tapBoth("StoreBuy", [&](int n) { he.one.tap(text("ui_gonghui_shop/ProjectNode_", n, "/bt_buy")); });
    he.tap("ui_gonghui_shop/bt_close");
    he.tap("ui_gonghui/bt_members");
    tapBoth("Reject", [&](int n) {
        // The two rounds choose rows 3 and 5, each with its own question to agree to.
        he.one.tap(text("ui_gonghui_chengyuan/ProjectNode_", 1 + 2 * n));
        he.one.tap("ui_gonghui_chengyuan/bt_reject");
        he.one.tap("ui_teshutishi/Button_1");
    });
}

// A late answer moves no list under a finger.
TEST(Guild, listKeepsItsPlace) {
    leader he;
    he.tap("ui_gonghui_chengyuan/bt_close");
    // Opened without waiting: the list shows what the client has, and the fresh answer is still to
    // come.
    he.one.tap("ui_gonghui/bt_members");
    auto& widgets = he.one.host.widgets;
    // Looks the row up by its path each time, so that the check also holds if the answer has built
    // the rows anew.
    const auto y = [&] { return widgets.at(widgets.findPath("ui_gonghui_chengyuan/ProjectNode_2")).box.y; };
    const double nRest = y();
    // The finger goes down at 500 and moves to 480, which takes the row 20 up. It stays down while
    // the answer comes in, and is lifted only after the last check.
    widgets.press(320, 500);
    widgets.drag(320, 480);
    EXPECT_EQ(y(), nRest - 20);
    he.one.waitForAnswers();
    EXPECT_EQ(y(), nRest - 20);
    widgets.lift(320, 480);
}

TEST(Guild, mayPutHimOut) {
    cityPlayer he(ready);
    he.ask(onJoinGang{4});
    he.open("bt_gonghui");
    he.tap("ui_gonghui/bt_donate");
    // He joined last, so the last member is he. The client knows nothing of it until the server
    // refuses his donation.
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[4].info.memberDatas.pop_back(); });
    he.tap("ui_gonghui_juanxian/bt_min_money");
    EXPECT_EQ(he.one.takeNotice(), "您已经不在公会中");
    EXPECT_TRUE(he.one.sees("ui_gonghui_jiaru") && !he.one.sees("ui_gonghui") && !he.one.sees("ui_gonghui_juanxian"));
    // The refused donation has cost him nothing.
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->userMoney, 5000);
}

TEST(Guild, takesOneDonationADay) {
    // Too little gold for the one button and too few diamonds for the dearest, but enough for two
    // of the cheaper kind at 100 each.
    cityPlayer he([](playerRecord& his) { his.info.userLevel = 20, his.info.userGold = 99'999, his.info.userMoney = 300; });
    he.ask(onJoinGang{4});
    he.open("bt_gonghui");
    he.tap("ui_gonghui/bt_donate");
    he.tap("ui_gonghui_juanxian/bt_gold");
    EXPECT_EQ(he.one.takeNotice(), "金币不足");
    he.tap("ui_gonghui_juanxian/bt_max_money");
    EXPECT_EQ(he.one.takeNotice(), "钻石不足");
    // Both refusals came from the client: no request was sent for them.
    EXPECT_EQ(he.takeAsked("Donation"), "");
    for (int i = 0; i < 2; ++i) he.one.tap("ui_gonghui_juanxian/bt_min_money");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("Donation"), "Donation&TypeId=2 ");
    // 300 less 100. Two quick taps have paid once.
    EXPECT_EQ(he.one.text("ui_gonghui_juanxian/text_money"), "200");
    EXPECT_EQ(he.one.text("ui_gonghui_juanxian/text_fund"), "4500");
    EXPECT_EQ(he.one.text("ui_gonghui_juanxian/text_donate"), "500");
    EXPECT_EQ(he.one.text("ui_gonghui/bt_donate"), "已捐");
    // The guild's windows are closed and opened again on the next day, when the button offers a
    // donation once more and a second 100 can be paid.
    he.one.host.clock.pass(nDaySeconds);
    he.tap("ui_gonghui_juanxian/bt_close");
    he.tap("ui_gonghui/bt_close");
    he.open("bt_gonghui");
    EXPECT_EQ(he.one.text("ui_gonghui/bt_donate"), "捐献");
    he.tap("ui_gonghui/bt_donate");
    he.tap("ui_gonghui_juanxian/bt_min_money");
    EXPECT_EQ(he.one.text("ui_gonghui_juanxian/text_money"), "100");
}

// The guild's data didn't come. What signing in brings depends on them.
TEST(Guild, paysWhoSignsInWithoutItsData) {
    cityPlayer he(ready);
    he.ask(onJoinGang{2});
    // The request for the guild's data fails, and the window opens without them. Signing in has to
    // work all the same.
    he.one.server.addFault({.eKind = serverFault::status, .nCode = 500, .strOperation = "ZkAlliance.Info"});
    he.open("bt_gonghui");
    he.one.takeNotice();
    he.tap("ui_gonghui/bt_sign");
    EXPECT_EQ(he.one.text("ui_gonghui/bt_sign"), "已签");
    const auto gold = [] { return data_manager->PlayerAttrData.getMainPlayerData()->userGold; };
    // What the client holds after signing in. Logging in again replaces it with the server's
    // count, and a reward worked out wrongly from the missing data would show as a difference.
    const auto nGold = gold();
    he.loginAgain();
    EXPECT_EQ(nGold, gold());
}

// Whoever has the guild open at midnight may sign in and donate again. The second day in a row brings its own reward.
TEST(Guild, beginsANewDay) {
    cityPlayer he(ready);
    he.ask(onJoinGang{4});
    he.open("bt_gonghui");
    // Two days with the window open throughout. On the second the captions have to be back without
    // his doing, and signing in pays for two days in a row.
    for (int n = 0; n < 2; ++n) {
        EXPECT_EQ(he.one.text("ui_gonghui/bt_sign"), "签到");
        EXPECT_EQ(he.one.text("ui_gonghui/bt_donate"), "捐献");
        he.tap("ui_gonghui/bt_sign");
        he.ask(onGangDonate{2});
        EXPECT_EQ(he.one.text("ui_gonghui/bt_sign"), "已签");
        // What signing in and donating change for him: his contribution and his gold. Both are
        // compared before and after a new login and a fresh look at the guild.
        const auto held = [] { return std::pair(data_manager->GangAttrData.getExtraSelfData()->donateVal, data_manager->PlayerAttrData.getMainPlayerData()->userGold); };
        const auto before = held();
        he.one.server.change([](playerRecord& his) { his.nSlept = 0; });   // the hours that pass below would be paid, too
        he.loginAgain();
        he.ask(onGetSelfGangData());
        EXPECT_EQ(held(), before) << "as the server counts";
        // To one second before midnight. The three seconds after it cross into the next day with
        // the window open, and the answers to what that sets off are awaited.
        he.one.host.clock.pass(static_cast<double>(getTodayTimestamp() + nDaySeconds - 1 - now()));
        he.one.pass(3);
        he.one.waitForAnswers();
    }
}

// "暂无排名" is an answer of the server's, not the time before it, nor a failure.
TEST(Guild, tellsNoRankBeforeItKnows) {
    strongPlayer he(leads);
    const auto rank = [&] { return he.one.text("ui_gonghui_paiming/text_rank_own"); };
    he.open("bt_gonghui");
    // The first look at the ranking fails. The label stands alone both before the answer and after
    // the failure.
    he.one.server.addFault({.eKind = serverFault::status, .nCode = 500, .strOperation = "ZkAlliance.Rank"});
    he.one.tap("ui_gonghui/bt_rank");
    EXPECT_EQ(rank(), "当前排名：");
    he.one.waitForAnswers();
    he.one.takeNotice();
    EXPECT_EQ(rank(), "当前排名：");
    // Opening the window again asks again, since the failure has left nothing to show. Whatever
    // the answer says, it adds something to the label.
    he.tap("ui_gonghui_paiming/bt_close");
    he.tap("ui_gonghui/bt_rank");
    EXPECT_GT(rank().size(), std::string_view("当前排名：").size());
}

// The rows of another guild's time are no use, even if the new one bears the old number.
TEST(Guild, ranksTheOneThatHeIsIn) {
    cityPlayer he(ready);
    he.open("bt_gonghui");
    for (const auto* strName : {"晨风", "暮雨"}) {
        he.ask(onCreateGang{strName});
        he.one.waitForAnswers();
        he.takeAsked("");
        // The first look at the ranking asks the server, and the second shows the rows that are
        // there. In the second guild the first look has to ask again, though he never left the
        // guild's windows in between.
        for (const auto* strAsked : {"Rank ", ""}) {
            he.tap("ui_gonghui/bt_rank");
            EXPECT_EQ(he.takeAsked("Rank"), strAsked) << "once a visit";
            EXPECT_EQ(he.one.text("ui_gonghui_paiming/text_gang"), text("我的公会：", strName));
            he.tap("ui_gonghui_paiming/bt_close");
        }
        he.ask(onQuitGang());
        he.one.waitForAnswers();
    }
}

// The levels go to life and attack in turn: level 1 gives 1% life, level 2 adds 1% attack, and
// level 3 would bring life to 2%. At level 20 both stand at 10% and there is no next one. An
// effect that is still at nothing has no row.
TEST(Guild, trainsItsMembers) {
    leader he;
    he.tap("ui_gonghui_chengyuan/bt_close");
    he.tap("ui_gonghui/bt_train");
    const struct { int nLevel; bool bFirst, bSecond; const char* strNext; } cases[] = {
        {0, false, false, "全体成员的生命提高1%"}, {1, true, false, "全体成员的攻击提高1%"}, {2, true, true, "全体成员的生命提高2%"}, {20, true, true, ""}};
    for (const auto& [nLevel, bFirst, bSecond, strNext] : cases) {
        SCOPED_TRACE(nLevel);
        // Buildings count from 1 and the array from 0. The window stays open through all four
        // cases and follows the guild's data when they come.
        he.one.server.change([&](gameWorld& world, playerRecord&) { world.gangs[7].info.buildingData[ETF_TRAIN - 1] = nLevel; });
        he.ask(onGetSelfGangData());
        EXPECT_EQ(he.one.text("ui_gonghui_xunliansuo/text_level"), text("训练所：Lv", nLevel));
        EXPECT_EQ(he.one.sees("ui_gonghui_xunliansuo/ProjectNode_1"), bFirst);
        EXPECT_EQ(he.one.sees("ui_gonghui_xunliansuo/ProjectNode_2"), bSecond);
        EXPECT_EQ(he.one.text("ui_gonghui_xunliansuo/text_next"), strNext);
    }
    EXPECT_EQ(he.one.text("ui_gonghui_xunliansuo/ProjectNode_2/text_detail"), "全体成员的攻击提高10%");
}

// Ten goods: two rows of three, then column by column.
TEST(Guild, sellsForContribution) {
    leader he;
    he.one.server.change([](gameWorld& world, playerRecord&) {
        auto& info = world.gangs[7].info;
        // Member 0 is the leader himself. His 79 are too few for the sixth of the goods, while the
        // third costs 20: bought twice, it leaves 39.
        info.buildingData[ETF_SHOP - 1] = 5, info.memberDatas[0].donateVal = 79;
    });
    he.ask(onGetSelfGangData());
    he.tap("ui_gonghui_chengyuan/bt_close");
    he.tap("ui_gonghui/bt_shop");
    const auto goods = [&](int nCell) { return he.one.text(text("ui_gonghui_shop/ProjectNode_", nCell, "/text_name")); };
    EXPECT_EQ(goods(3), "铜钥匙");
    EXPECT_EQ(goods(4), "初级经验药水");
    he.tap("ui_gonghui_shop/ProjectNode_6/bt_buy");
    EXPECT_EQ(he.one.takeNotice(), "你的贡献值不够！");
    const auto nKeys = getItemCount(4500);
    for (int i = 0; i < 2; ++i) he.tap("ui_gonghui_shop/ProjectNode_3/bt_buy");
    EXPECT_EQ(he.one.text("ui_gonghui_shop/text_conversion"), "贡献值:39");
    EXPECT_EQ(getItemCount(4500), nKeys + 2);
    he.tap("ui_gonghui_shop/ProjectNode_1/Panel_1");
    EXPECT_EQ(he.one.takeNotice(), "道具: 强化精华\\n描述: 强化装备所需的材料");
    // After each drag a second passes, so that the list comes to rest before it is dragged
    // further.
    for (int i = 0; i < 4; ++i) he.one.drag("ui_gonghui_shop/ScrollView_1", -250, 0), he.one.pass(1);
    EXPECT_EQ(goods(8), "星辰之泪");
}

// Who founds a guild isn't left alone in it.
TEST(Guild, findsMembers) {
    cityPlayer he(ready);
    he.ask(onCreateGang{"晨风"});
    // Lets the time pass and asks for the guild, as new members are seen only in the server's
    // answer. The result is a copy, which keeps the earlier state for comparison.
    const auto members = [&](double fSeconds) {
        he.one.host.clock.pass(fSeconds);
        he.ask(onGetSelfGangData());
        return data_manager->GangAttrData.getGangData()->memberDatas;
    };
    EXPECT_EQ(members(0).size(), 1u);
    EXPECT_EQ(members(600).size(), 4u);
    he.ask(setGangFightValLimit{1'000'000});
    const auto few = members(3600);
    EXPECT_EQ(few.size(), 4u) << "nobody is strong enough";
    // Puts out the first of those who came by themselves. He may not be among those who come
    // later, although there is room again and the limit is down to 0.
    he.ask(onGonghuiReject{few[1].memberId});
    he.ask(setGangFightValLimit{0});
    const auto many = members(nDaySeconds);
    EXPECT_EQ(many.size(), 20u) << "full";
    EXPECT_EQ(std::ranges::count(many, few[1].memberId, &gangMember::memberId), 0);
    EXPECT_TRUE(std::ranges::any_of(many, [](const auto& member) { return member.offlineTime > 0; }));
}

TEST(Guild, tellsWhyNot) {
    cityPlayer he(ready);
    // Sends a request that has to fail and returns the notice about it. A request that went
    // through would fail the test here.
    const auto why = [&](const auto& request) {
        EXPECT_FALSE(he.ask(request));
        return he.one.takeNotice();
    };
    EXPECT_EQ(why(onCreateGang{"晨 风"}), "公会名称不能有空格和特殊符号");
    EXPECT_EQ(why(onCreateGang{"雾语同盟"}), "公会名称已被使用");
    EXPECT_EQ(why(onJoinGang{6}), "战力未达到公会要求");
    // Twenty members fill a guild without a raised hall. Those that are added to reach the number
    // are blank, as only the count matters.
    he.one.server.change([](gameWorld& world, playerRecord&) { world.gangs[12].info.memberDatas.resize(20); });
    EXPECT_EQ(why(onJoinGang{12}), "公会人数已满");

    he.ask(onCreateGang{"晨风"});
    // Ten minutes bring in the first members, as findsMembers shows. The checks on deputies below
    // need two of them.
    he.one.host.clock.pass(600);
    he.ask(onGetSelfGangData());
    EXPECT_EQ(why(onUpgradeGangBuilding{EBF_HALL}), "公会资金不足");
    he.ask(onGangDonate{3});
    // Begins raising the hall, which takes half an hour. Until it is done the shop has to wait.
    he.ask(onUpgradeGangBuilding{EBF_HALL});
    EXPECT_EQ(why(onUpgradeGangBuilding{ETF_SHOP}), "已有建筑正在升级");
    // The hall is still being raised, yet the answer is that the shop is at its highest level:
    // that is checked before the building under way.
    he.one.server.change([](gameWorld& world, playerRecord& his) { world.gangs[his.info.gangId].info.buildingData[ETF_SHOP - 1] = 20; });
    EXPECT_EQ(why(onUpgradeGangBuilding{ETF_SHOP}), "已经达到最高等级");
    // A copy, so that the choice of members doesn't depend on what later answers do to the
    // client's list.
    const auto tMembers = data_manager->GangAttrData.getGangData()->memberDatas;
    // The one deputy that this guild may have. The next check relies on his being named.
    ASSERT_TRUE(he.ask(onSetManager{tMembers[1].memberId}));
    EXPECT_EQ(why(onSetManager{tMembers[2].memberId}), "副会长人数已满");
    he.ask(onQuitGang());
    EXPECT_EQ(why(onJoinGang{2}), "退出公会24小时后才能再次加入");
}

// The input starts from what was typed last, so the line alone still tells an officer what holds.
TEST(Guild, showsItsNoticeUntilAnotherWasTyped) {
    strongPlayer he([](gameWorld& world, playerRecord& his) { leads(world, his), world.gangs[7].info.gangNotice = "旧"; });
    he.open("bt_gonghui");
    he.tap("ui_gonghui/bt_hall");
    he.tap("ui_gonghui_dating/bt_notice");
    // Tapped but not yet typed into: the field has to show the notice that holds.
    he.one.tap("ui_gonghui_gonggao/input_notice");
    EXPECT_EQ(he.one.text("ui_gonghui_gonggao/input_notice"), "旧");
    he.one.type("新");
    he.one.pass(0.05);
    EXPECT_EQ(he.one.text("ui_gonghui_gonggao/input_notice"), "新");
}

// Who looks for a guild by its name, or by a number that none has, hears that there is none, and may try another.
TEST(Guild, isFoundByItsNumber) {
    cityPlayer he(ready);
    he.open("bt_gonghui");
    he.tap("ui_gonghui_jiaru/bt_search");
    // Types into the field and gives the game a moment before the button is tapped.
    const auto look = [&](std::string_view strTyped) {
        he.tap("ui_gonghui_shousuo/input_id");
        he.one.type(strTyped);
        he.one.pass(0.1);
        he.tap("ui_gonghui_shousuo/bt_search");
    };
    for (const auto* str : {"沉月旅团", "999"}) {
        look(str);
        EXPECT_EQ(he.one.takeNotice(), "没有这个ID的公会") << str;
        EXPECT_TRUE(he.one.sees("ui_gonghui_shousuo"));
    }
    // Guild 4 is the one that isJoinedAndLeft finds in the sixth row. After the search it stands
    // in the first.
    look("4");
    EXPECT_FALSE(he.one.sees("ui_gonghui_shousuo"));
    EXPECT_EQ(he.one.text("ui_gonghui_jiaru/ProjectNode1/text_name"), "沉月旅团");
}

// The field for a new name takes eight characters. The test's player says whose text has no room.
TEST(Guild, hasRoomForTheLongestName) {
    // A new player for each button, so that each list is opened from the guild's main window.
    for (const auto* strButton : {"ui_gonghui/bt_members", "ui_gonghui/bt_rank", "ui_gonghui/bt_boss"}) {
        strongPlayer he([](gameWorld& world, playerRecord& his) {
            his.info.userName = "八个汉字的长名字";
            // Comes before the two lines that follow, as they write into guild 7 and its first
            // member, who have to be there by then.
            leads(world, his);
            world.gangs[7].info.gangName = his.info.userName;
            world.gangs[7].info.memberDatas[0].memberName = his.info.userName;
        });
        // Eight in the evening, when the guild's hunt is on. Its ranking, opened below, is one
        // more list with names.
        he.one.host.clock.pass(static_cast<double>(getTodayTimestamp() + 20 * 3600 - now()));
        he.open("bt_gonghui");
        he.tap(strButton);
        if (he.one.sees("ui_gonghui_Boss")) he.tap("ui_gonghui_Boss/bt_rank");
    }
}

// More digits than a number can have are one all the same: the largest.
TEST(Guild, twentyDigitsAreANumber) {
    leader he;
    he.tap("ui_gonghui_chengyuan/bt_close");
    he.tap("ui_gonghui/bt_hall");
    he.tap("ui_gonghui_dating/bt_limit");
    he.one.tap("ui_gonghui_zhanlishezhi/input_limit");
    // More than a signed number of 64 bits can hold. The limit becomes the largest quantity that
    // the game knows, without a notice, and the window closes as it does for any accepted number.
    he.one.type("12345678901234567890");
    he.one.pass(0.1);
    he.tap("ui_gonghui_zhanlishezhi/bt_confirm");
    EXPECT_FALSE(he.one.sees("ui_tips_small") || he.one.sees("ui_gonghui_zhanlishezhi"));
    EXPECT_EQ(data_manager->GangAttrData.getGangData()->fightValLimit, nMostQuantity);
}

// Whoever leaves in the middle finds nothing of the guild elsewhere, and his guild when he comes back.
TEST(Guild, opensNothingBehindHisBack) {
    // Two ways to go while the request to join is under way: one sends him to the battle page, the
    // other closes the list of guilds.
    const struct { const char* strWhat; std::function<void(cityPlayer&)> leave; } cases[] = {
        {"for another page", [](auto&) { gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_BATTLE}); }); }},
        {"by the cross", [](auto& he) { he.one.tap("ui_gonghui_jiaru/bt_close"); }}};
    for (const auto& [strWhat, leave] : cases) {
        SCOPED_TRACE(strWhat);
        cityPlayer he(ready);
        he.open("bt_gonghui");
        he.one.tap("ui_gonghui_jiaru/ProjectNode6/bt_join");
        leave(he);
        he.one.waitForAnswers();
        // The request went through although he had left: the sixth row is guild 4. Only the
        // windows have to stay closed.
        EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->gangId, 4);
        EXPECT_FALSE(he.one.sees("ui_gonghui") || he.one.sees("ui_gonghui_jiaru"));
        // Back in the city, the building leads straight to his guild and not to the list of those
        // he could join.
        gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_CITY}); });
        he.open("bt_gonghui");
        EXPECT_TRUE(he.one.sees("ui_gonghui"));
    }
}

TEST(Guild, whoFightsIsOnline) {
    twoPlayers they;
    const auto isAble = [](gameWorld&, playerRecord& his) { his.info.userLevel = 20; };
    // Gives the first player's number, by which the second finds him among the members below.
    const auto nFirst = they.as("甲一", isAble);
    ASSERT_TRUE(they.ask(onJoinGang{2}));
    they.one.pass(300);
    // Choosing where to fight is the last thing that the first player does, five minutes after
    // joining. The second looks after 35 seconds more and has to find him online, which is an
    // offlineTime of 0.
    ASSERT_TRUE(they.ask(onHangUp{{data_manager->PlayerAttrData.getMainPlayerData()->hangUpData.Cur_Map}}));
    they.one.pass(35);
    they.as("乙二", isAble);
    ASSERT_TRUE(they.ask(onJoinGang{2}));
    they.ask(onGetSelfGangData{});
    EXPECT_EQ(data_manager->GangAttrData.getMember(nFirst)->offlineTime, 0);
}
