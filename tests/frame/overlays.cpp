/*
 * Checks the windows that lie over the pages: floating lines of gains, the report of idle hours,
 * help and questions. Most tests send an event straight to a fresh player, let its clock pass, and
 * read texts, positions and transparency from the host's widgets. Only the questions need a strong
 * player and a server, because there the number of requests counts. The report takes its record
 * from the event, or from gGame->offlineInfo if the event brings none.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/game.h"
#include "tests/kit/strong_player.h"

#include <algorithm>

namespace {

// Numbers chosen so that each part of the report has something to say: 93630 seconds, 3 lost
// fights of 40, one quality with a sold piece and one without, and an opened chest.
std::shared_ptr<const offlineRecord> idleHours() {
    offlineRecord record{.nTimes = 86400 + 2 * 3600 + 30, .nMapId = 1001, .nBattleCount = 40, .nWinCount = 37, .nExp = 1200, .nGold = 800, .nSale = 120};
    record.equips[3] = {"紫色装备", VIOLET, 3, 1};
    record.equips[4] = {"橙色装备", ORANGE, 2, 0};
    record.boxs = {{.BoxId = 4002, .Flag = BOX_FLAG_ADD, .Type = BOX_OPEN_GOODS_TYPE_MONEY, .Number = 30}};
    return std::make_shared<offlineRecord>(record);
}

} // namespace

TEST(Overlays, waitForTheirEvent) {
    player one;
    EXPECT_TRUE(one.sees("ui_maozi")) << "without a line yet";
    EXPECT_FALSE(one.sees("ui_maozi/Text_1"));
    for (const auto* strLayout : {"ui_report", "ui_tips_small", "ui_testloading", "ui_teshutishi", "ui_shengji"}) EXPECT_FALSE(one.sees(strLayout)) << strLayout;
    // A lower layer lies further back, so the floating lines must have the smaller number.
    const auto layerOf = [&](std::string_view strLayout) { return one.host.widgets.at(one.host.widgets.findPath(strLayout)).nLayer; };
    EXPECT_LT(layerOf("ui_maozi"), layerOf("ui_report")) << "what is gained doesn't cover the report of it";
}

// Help that was opened in the city doesn't lie over the login.
TEST(Overlays, endWithTheSceneThatOpenedThem) {
    player one;
    data_manager->PlayerAttrData.addPlayerData({.userLevel = 12});
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    sendEvent(ShowHelpInfo{"map"});
    EXPECT_TRUE(one.sees("ui_yingdao03"));
    // The change of scene has to close the help, as nobody taps it away.
    gHostCalls->enter(showLogin);
    EXPECT_FALSE(one.sees("ui_yingdao03"));
}

// Who says yes gets what the question was about, or isn't asked.
TEST(Questions, waitForTheLastAnswer) {
    // He has what each question asks for: riches, a high VIP level, a bag still at its default
    // size and a career with points.
    strongPlayer he([](gameWorld& world, playerRecord& his) { isRich(world, his), his.info.vipLevel = 12, his.info.bagSize = bagDefaultSize, his.info.jobDatas = {{1, 3, 0}}; });
    // Each row gives the taps that lead from a page to the button, and the request that a yes
    // sends. The "&" after WarTeam keeps longer names such as WarTeamShow from matching.
    const struct { std::vector<std::string_view> tWay; int nPage; std::string_view strButton, strOperation; } tCases[] = {
        {{}, WI_BAG, "ui_beibao/ui_bb_kzbb", "EquipExpand"},
        {{}, WI_CAREER, "ui_zhiye/ui_zhiye_bt_xd", "OccupationWash"},
        {{"ui_zhucheng/bt_srongyu", "ui_zzxy/jjc/Panel_1/Button_1"}, WI_CITY, "ui_jjc/bt_buy", "RaceBuy"},
        {{"ui_zhucheng/bt_srongyu", "ui_zzxy/tz/Panel_1/Button_1"}, WI_CITY, "ui_tuanzhan/bt_team", "WarTeam&"},
    };
    for (const auto& [tWay, nPage, strButton, strOperation] : tCases) {
        // Going by way of the battle page makes every row start with a change of page, also when
        // two rows in a row use the city.
        he.goTo(WI_BATTLE), he.goTo(nPage);
        for (const auto strPath : tWay) he.tap(strPath);
        // Takes away the requests made on the way here, so that only those of the button are
        // counted below.
        he.takeAsked("");
        he.one.tap(strButton);
        he.one.tap("ui_ty_tishikuang/kszd/bt_confirm");
        // The answer to the first request is still awaited here. Asking again now could make him
        // pay twice, so no question may appear.
        he.one.tap(strButton);
        EXPECT_FALSE(he.one.sees("ui_ty_tishikuang/kszd")) << strOperation;
        he.one.waitForAnswers();
        // Counts the requests by the spaces in the text: exactly one must have gone out.
        EXPECT_EQ(std::ranges::count(he.takeAsked(strOperation), ' '), 1) << strOperation;
    }
}

TEST(Report, sumsUpTheIdleHours) {
    player one;
    data_manager->PlayerAttrData.addPlayerData({.userLevel = 12});
    sendEvent(ShowReportWindow{true});
    EXPECT_FALSE(one.sees("ui_report")) << "there is nothing to tell";

    // The next event carries no record, so the report has to find this one.
    gGame->offlineInfo = idleHours();
    sendEvent(ShowReportWindow{true});
    EXPECT_EQ(one.text("text_title_0"), "离线收益");
    // 93630 seconds are one day (86400) and two hours (7200); the last 30 seconds are left out.
    EXPECT_EQ(one.text("text_gjtime"), "在#{&C{21 233 35}C&1天2小时}#之内");
    // 40 fights less 37 won.
    EXPECT_EQ(one.text("text_gjlose"), "战败：#{&C{21 233 35}C&3}#");
    EXPECT_EQ(one.text("text_gjlevel"), "当前等级：#{&C{21 233 35}C&12}#");
    // Three violet pieces dropped and one of them was sold; the orange line has no sold part
    // because its count is 0. The sale brought 120 gold, and the chest gave 30 diamonds.
    EXPECT_EQ(one.text("text_gjdrop"), "掉落：#{&C{194 46 200}C&紫色装备*3}# #{&C{194 46 200}C&[卖出：1]\\n}#掉落：#{&C{226 167 31}C&橙色装备*2\\n}#"
                                       "出售获得：#{&C{21 233 35}C&120金币\\n}#发现：#{&C{187 182 175}C&银宝箱}#*1 用：#{&C{187 182 175}C&银钥匙}# 打开获得了 钻石*30\\n");
    // Hiding by event must keep the record, or he would lose a report that he hasn't acknowledged.
    sendEvent(ShowReportWindow{false});
    EXPECT_FALSE(one.sees("ui_report"));
    EXPECT_TRUE(gGame->offlineInfo) << "only the player's own tap takes note of it";

    // A record that comes with the event is titled as a battle log, not as offline gains.
    sendEvent(ShowReportWindow{true, idleHours()});
    EXPECT_EQ(one.text("text_title_0"), "战斗日志");
    EXPECT_EQ(one.text("text_gjtime"), "在#{&C{21 233 35}C&2小时}#之内");
    // His own tap closes the report and drops the record in gGame, even though the report shown
    // came from the event.
    one.tap("ui_report/Button_1");
    EXPECT_FALSE(one.sees("ui_report"));
    EXPECT_FALSE(gGame->offlineInfo);
}

TEST(Report, scrollsAsFarAsItsTextGoes) {
    player one;
    auto record = *idleHours();
    // Thirty chests make the text longer than the view, without which there would be nothing to
    // scroll.
    record.boxs.assign(30, {.BoxId = 4001});
    sendEvent(ShowReportWindow{true, std::make_shared<offlineRecord>(record)});
    const auto y = [&] { return one.host.widgets.at(one.host.widgets.findPath("ui_report/Panel_1")).box.y; };
    one.drag("ui_report/ScrollView_1", 0, -300);
    // Within the text the panel follows the finger one to one.
    EXPECT_EQ(y(), -300);
    // Far beyond the end; the second that follows lets the panel settle at its limit.
    one.drag("ui_report/ScrollView_1", 0, -3000);
    one.pass(1);
    const auto& panel = one.host.widgets.at(one.host.widgets.findPath("ui_report/Panel_1"));
    const auto& view = one.host.widgets.at(one.host.widgets.findPath("ui_report/ScrollView_1"));
    EXPECT_EQ(panel.box.y + panel.box.h, view.box.h) << "its last line at the lower edge";
    // A new report starts at the top, wherever the last one was left.
    sendEvent(ShowReportWindow{true, idleHours()});
    EXPECT_EQ(y(), 0);
}

// What was gained a while ago isn't told again with the next gain.
TEST(FloatingLines, fadeOneByOne) {
    player one;
    // Gold and diamonds make two lines, so Text_2 is in use before the next gain, which has only
    // one line.
    sendEvent(AddMaoziInfoOfReward{{maoziGroupKey::button, 7}, rewardResult{.coin = 500, .money = 20}});
    one.pass(2);
    const auto& second = one.host.widgets.at(one.host.widgets.findPath("ui_maozi/Text_2"));
    EXPECT_GT(one.host.widgets.look(second).alpha, 0.9);
    // 20 seconds after the gain the old lines are long over. The next one reuses Text_1, and
    // showing the window again must not bring Text_2 back with it.
    one.pass(18);
    sendEvent(AddMaoziInfoOfReward{{maoziGroupKey::button, 8}, rewardResult{.coin = 7}});
    one.pass(1);
    EXPECT_EQ(one.text("ui_maozi/Text_1"), "获得金币+7");
    EXPECT_LT(one.host.widgets.look(second).alpha, 0.1);
}

TEST(FloatingLines, comeOneAfterTheOther) {
    player one;
    // The same number but another kind, so these count as two sources.
    const maoziGroupKey first{maoziGroupKey::button, 7}, second{maoziGroupKey::goods, 7};
    // Gold of 0 gives no line. Honour, experience and goods follow in this order; a loss is red, a
    // gain green.
    sendEvent(AddMaoziInfoOfReward{first, rewardResult{.coin = 0, .honor = -100, .exp = 120, .prop = {{5001, 3}}}});
    one.pass(0.01);
    EXPECT_EQ(one.text("ui_maozi/Text_1"), "获得荣誉-100");
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("ui_maozi/Text_1")).ink.r, 255);
    // Lines come 0.2 seconds apart: at 0.20 the second is still missing, at 0.21 it is there.
    one.pass(0.19);
    EXPECT_FALSE(one.sees("ui_maozi/Text_2"));
    one.pass(0.01);
    EXPECT_EQ(one.text("ui_maozi/Text_2"), "获得经验+120");
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("ui_maozi/Text_2")).ink.g, 255);

    // The goods still wait, but a new source speaks at once, from the first line on.
    sendEvent(AddMaoziInfo{second, "力量", 5, std::array{67, 200, 140}});
    sendEvent(AddMaoziInfo{second, "敏捷", 2});
    // The same source as the line before, so this one queues behind it instead of starting again
    // at the first line.
    one.pass(0.01);
    EXPECT_EQ(one.text("ui_maozi/Text_1"), "力量+5");
    one.pass(0.5);
    EXPECT_EQ(one.text("ui_maozi/Text_2"), "敏捷+2");
    // The goods of the first source would stand here; the new source has displaced them.
    EXPECT_FALSE(one.sees("ui_maozi/Text_3"));
    // The last line came about 0.2 seconds after the new source began, so the window ends at about
    // 5.2. This checks at 5.11, and the next at 5.31.
    one.pass(4.6);
    EXPECT_TRUE(one.sees("ui_maozi"));
    one.pass(0.2);
    EXPECT_FALSE(one.sees("ui_maozi")) << "five seconds after its last line";
}
