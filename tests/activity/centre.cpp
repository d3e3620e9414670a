// The activity centre, from its button in the city, and its pages of rewards.
#include "logic/data/activity/activity_cj.h"
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/ui.h"
#include "logic/network/activity.h"
#include "logic/text/text.h"
#include "tests/kit/city_player.h"
#include "tests/kit/source_folder.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace {

// Has logged in on the Thursday of a festival, with what he needs for most of the activities, and opens the centre.
struct centreVisitor : cityPlayer {
    explicit centreVisitor(auto change) : cityPlayer([&](playerRecord& his) {
        // Set before change runs, so that a test can override them. The tests count on these
        // numbers: the growth plan takes 998 of the 5000 and asks for VIP 2.
        his.info.userLevel = 20, his.info.vipLevel = 3, his.info.userMoney = 5000;
        change(his);
    }) {
        one.pass(5);                                     // the city asks what is open
        one.waitForAnswers();
        open("bt_huodong");
    }
    centreVisitor() : centreVisitor([](playerRecord&) {}) {}

    void choose(std::string_view strIcon) { tap(find(strIcon)); }
    // The button of the activity whose name stands there, as a player looks for it.
    std::string find(std::string_view strIcon) {
        // The six rows are places whose content changes as the list scrolls, so a path is good
        // only until the next drag. A row outside 190 to 690 isn't taken even when it is seen; the
        // next drag, always in the same direction, may bring it in.
        for (int nDrag = 0; nDrag < 5; ++nDrag) {
            for (int n = 1; n <= 6; ++n) {
                const auto strRow = text("ui_huodong/activity_", n);
                const auto& tree = one.host.widgets;
                const double y = tree.onScreen(tree.findPath(strRow)).y;
                if (one.sees(strRow) && tree.at(tree.findPath(strRow + "/img_name")).strPicture == strIcon && y >= 190 && y <= 690) return strRow + "/bt_open";
            }
            one.drag("ui_huodong/ScrollView_1", 0, -220);
            one.pass(1);
        }
        ADD_FAILURE() << strIcon << " is not listed";
        return "";
    }
    void claim(std::string_view strRow, std::string_view strCaption = "已领取") {
        const auto strButton = text(strRow, "/bt_get");
        // Drops the earlier requests, so that only those of the two taps are counted.
        takeAsked("");
        // The second tap comes before the answer to the first and must not ask again.
        for (int i = 0; i < 2; ++i) one.tap(strButton);
        one.waitForAnswers();
        const auto tAsked = takeAsked("Zk");
        // Each request ends with a blank, so one blank means one request.
        EXPECT_EQ(std::ranges::count(tAsked, ' '), 1) << strButton << " asked " << tAsked;
        EXPECT_EQ(one.text(strButton), strCaption) << strButton;
    }
    bool isMarked(int nRow) const { return one.sees(text("ui_huodong/activity_", nRow, "/tishi")); }
};

} // namespace

TEST(ActivityCentre, leadsToWhatCanBeClaimed) {
    // Six is enough for one tier of the festival and no more: after a single claim the mark is
    // gone.
    centreVisitor he([](playerRecord& his) { his.info.festivalPayment = 6; });
    EXPECT_TRUE(he.one.sees("ui_zhucheng/tishi_0"));
    EXPECT_TRUE(he.isMarked(1) && he.isMarked(2) && !he.isMarked(3)) << "the festival and the level race, but not the turntable";
    he.choose("ui_hd_018");
    // The text holds a backslash and an n here, not a line break.
    EXPECT_TRUE(he.one.text("ui_huodong_shuangbei/text_festival").starts_with(data_manager->PartActivityAwardData.checkActiveFestival()->activityName + "\\n活动期间: "));
    // Cut after the tens of the seconds, as the constructor alone lets five seconds go by:
    // anything from 50 to 59 fits.
    EXPECT_TRUE(he.one.text("ui_huodong_shuangbei/text_left").starts_with("剩余6天17小时59分5"));
    he.claim("ui_huodong_shuangbei/tier_1");
    EXPECT_FALSE(he.isMarked(1)) << "his only gift";
    he.tap("ui_huodong_shuangbei/bt_close");
    EXPECT_TRUE(he.one.sees("ui_huodong") && !he.one.sees("ui_huodong_shuangbei"));

    // Opened again, so that both the page and the centre are there when the window changes.
    he.choose("ui_hd_018");
    gHostCalls->enter([] { sendEvent(ChangeWindowEvent{WI_BATTLE}); });
    EXPECT_FALSE(he.one.sees("ui_huodong") || he.one.sees("ui_huodong_shuangbei")) << "pages go with the centre";
}

// Whatever the server opens. The turntable has prizes of its own.
TEST(ActivityCentre, listsNothingWithoutRewards) {
    const auto folder = std::filesystem::temp_directory_path() / text("idle_game_no_rewards_", getpid());
    std::filesystem::create_directories(folder / "data");
    std::ifstream all(std::string(sourceFolder()) + "/data/activityrewards.txt");
    std::ofstream some(folder / "data/activityrewards.txt");
    for (std::string str; std::getline(all, str);)
        if (str.find("\t3\t1\t") == str.npos) some << str << "\n";                   // the charge rebate's
    // Closed here so that the whole table is on disk before the player starts and reads it.
    some.close();

    cityPlayer he([](playerRecord&) {}, {.strWritable = folder.string()});
    he.ask(onGetActiveActivity{});
    const auto isListed = [tOpen = data_manager->ActivityDataManager.getActiveActivity()](int eMode) { return std::ranges::count(tOpen, eMode, &openState::mode) > 0; };
    EXPECT_FALSE(isListed(EAM_CHARGE_REPAY));
    EXPECT_TRUE(isListed(EAM_GROWTH_PLAN) && isListed(EAM_ROTARY_PLATE));
}

TEST(ActivityCentre, levelRace) {
    centreVisitor he;
    he.choose("ui_hd_005");
    EXPECT_EQ(he.one.text("ui_huodong_cj/day_1/text_notice"), "玩家达到10级即可领取");
    EXPECT_EQ(he.one.text("ui_huodong_cj/day_1/prize_2/text_count"), "5000");
    EXPECT_EQ(he.one.text("ui_huodong_cj/day_4/bt_get"), "未达成");
    he.claim("ui_huodong_cj/day_1");

    // Setting the clock forward draws nothing; the short pass after it lets the page notice that
    // the seven days are over.
    he.one.host.clock.pass(7.0 * nDaySeconds);
    he.one.pass(0.1);
    EXPECT_EQ(he.one.text("ui_huodong_cj/text_left"), "奖励已过期");
    he.tap("ui_huodong_cj/day_2/bt_get");                // his page hasn't noticed yet
    EXPECT_EQ(he.one.takeNotice(), "活动已过期");
    EXPECT_EQ(he.one.text("ui_huodong_cj/day_2/text_title"), "20级") << "the server has struck out the second";
    EXPECT_EQ(he.one.text("ui_huodong_cj/day_1/bt_get"), "已过期");

    // The page is drawn from ActivityCj and the prizes are paid from PartActivityAwardData, so the
    // two tables must agree in limit and prize for every row.
    for (const auto& [nId, row] : data_manager->ActivityCj.all()) {
        const auto* pAward = data_manager->PartActivityAwardData.getActivityAward(EAM_OPEN_SERVER, nId);
        EXPECT_TRUE(pAward && pAward->activityLimit == row.limit && pAward->awardsInfo == row.rewardInfo) << "the page shows what isn't paid: " << nId;
    }
}

TEST(ActivityCentre, growthPlan) {
    centreVisitor he;
    he.choose("ui_hd_010");
    EXPECT_EQ(he.one.text("ui_huodong_growplan/tier_1/bt_get"), "未达成");
    he.tap("ui_huodong_growplan/bt_buy");
    he.tap("ui_ty_tishikuang/bt_confirm");
    EXPECT_EQ(he.one.text("ui_huodong_growplan/bt_buy"), "已购买");
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->userMoney, 4002);
    he.claim("ui_huodong_growplan/tier_2");
    // The purchase takes an entry in this list as well, so a single claim makes two.
    EXPECT_EQ(data_manager->PlayerAttrData.getClaims(EAF_GROWTH_PLAN), (claimList{1, 2}));

    // With the claims emptied the plan counts as not bought, and VIP 1 is just below the level it
    // needs. The page is opened again to be drawn from the changed record.
    he.change([](playerRecord& his) { his.info.vipLevel = 1, his.info.doneActivityData[EAF_GROWTH_PLAN].clear(); });
    he.tap("ui_huodong_growplan/bt_close");
    he.choose("ui_hd_010");
    he.tap("ui_huodong_growplan/bt_buy");
    EXPECT_EQ(he.one.takeNotice(), "需要VIP2级方可购买！");
}

TEST(ActivityCentre, vipPages) {
    centreVisitor he;
    he.choose("ui_hd_015");
    EXPECT_TRUE(he.one.sees("ui_huodng_vipfuli/tier_1/tishi") && !he.one.sees("ui_huodng_vipfuli/tier_2/tishi"));
    he.claim("ui_huodng_vipfuli");
    EXPECT_FALSE(he.one.sees("ui_huodng_vipfuli/tier_1/tishi")) << "the list goes on with the next level";
    he.one.host.clock.pass(nDaySeconds);
    he.tap("ui_huodng_vipfuli/bt_close");
    he.choose("ui_hd_015");
    EXPECT_EQ(he.one.text("ui_huodng_vipfuli/bt_get"), "领取") << "the next day";
    he.tap("ui_huodng_vipfuli/bt_close");

    he.choose("ui_hd_014");
    EXPECT_EQ(he.one.text("ui_huodong_viplibao/tier_2/text_price"), "花费100钻石");
    he.claim("ui_huodong_viplibao/tier_2", "已购买");
    // Only the gift costs something: 5000 less 100. The daily benefit took nothing.
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->userMoney, 4900);
}

TEST(ActivityCentre, cards) {
    // A card lasts 30 days. The one bought 40 days ago is over; yesterday's has 29 left, less the
    // seconds since the login, hence 28 days, 23 hours and 59 minutes.
    centreVisitor he([](playerRecord& his) { his.info.cardData = {{now() - 40 * nDaySeconds, MONTH_CARD_CHARGE}, {now() - nDaySeconds, MONTH_CARD_CHARGE}}; });
    he.choose("ui_hd_016");
    EXPECT_EQ(he.one.text("ui_huodong_yueka/bt_buy"), "已购买") << "the last card counts";
    EXPECT_TRUE(he.one.text("ui_huodong_yueka/text_left").starts_with("28天23小时59分钟"));
    he.claim("ui_huodong_yueka");
    he.one.host.clock.pass(29.0 * nDaySeconds);
    he.one.pass(0.1);
    EXPECT_FALSE(he.one.sees("ui_huodong_yueka/text_left") || he.one.sees("ui_huodong_yueka/text_left_title"));
    he.tap("ui_huodong_yueka/bt_close");
    he.choose("ui_hd_017");
    EXPECT_EQ(he.one.text("ui_huodong_zhizun/bt_buy"), "购买至尊卡");
}

// On a Thursday, in both weeks.
TEST(ActivityCentre, weeks) {
    centreVisitor he([](playerRecord& his) {
        his.info.dayPayment = 5, his.info.dayConsume = 100;
        // The numbers are weekdays, with Monday as 1. In the charge list Tuesday was missed and
        // Thursday is still open; in the other, Thursday is the only gap before Sunday.
        his.info.doneActivityData[EAF_EVERYDAY_CHARGE] = {1, 3}, his.info.doneActivityData[EAF_EVERYDAY_CONSUME] = {1, 2, 3, 5, 6};
    });
    he.choose("ui_hd_008");
    const auto row = [&](int n, std::string_view strText) { return he.one.text(text("ui_huodong_mzcz/day_", n, "/", strText)); };
    EXPECT_EQ(he.one.text("ui_huodong_mzcz/text_amount"), "当前已充值 \\n#{&C{0 200 0}C& 5}#元");
    // A day asks for 6 yuan. Nothing counts for Tuesday, so all 6 are missing; 5 are paid on
    // Thursday, which leaves 1; a claimed day says 0.
    const struct { std::string_view strDay, strButton, strNotice; } tDays[] = {{"周一", "已领取", "还需充值0元"}, {"周二", "已过期", "还需充值6元"}, {"周三", "已领取", "还需充值0元"}, {"周四", "未完成", "还需充值1元"}};
    for (int n = 1; n <= 4; ++n) EXPECT_EQ(std::tuple(row(n, "text_title"), row(n, "bt_get"), row(n, "text_notice")), std::tuple(tDays[n - 1].strDay, tDays[n - 1].strButton, tDays[n - 1].strNotice));
    EXPECT_FALSE(he.one.sees("ui_huodong_mzcz/day_all/bt_get"));
    he.one.drag("ui_huodong_mzcz/ScrollView_1", 0, -800);
    he.one.pass(2);
    // Four rows show seven days, so at the end of the list they hold Thursday to Sunday, and the
    // fourth is Sunday.
    EXPECT_EQ(row(4, "text_title") + row(4, "bt_get"), "周日未到期") << "all seven can be seen";
    he.tap("ui_huodong_mzcz/bt_close");

    he.choose("ui_hd_007");
    he.one.drag("ui_huodong_mzxf/ScrollView_1", 0, -160);
    he.one.pass(2);
    // After the drag it isn't certain which row holds Thursday, so it is looked up by its title.
    for (int n = 1; n <= 4; ++n)
        if (const auto strRow = text("ui_huodong_mzxf/day_", n); he.one.text(strRow + "/text_title") == "周四") he.claim(strRow);
    he.claim("ui_huodong_mzxf/day_all");
    // New claims are appended: 4 for Thursday, then 8 for the whole week, for which six claimed
    // days are enough.
    EXPECT_EQ(data_manager->PlayerAttrData.getClaims(EAF_EVERYDAY_CONSUME), (claimList{1, 2, 3, 5, 6, 4, 8}));
}

// He scrolls on before the answer has come.
TEST(ActivityCentre, weeksStayUnderTheFinger) {
    centreVisitor he;
    he.choose("ui_hd_008");
    const auto first = [&] { return he.one.text("ui_huodong_mzcz/day_1/text_title"); };
    const auto scroll = [&] { he.one.drag("ui_huodong_mzcz/ScrollView_1", 0, -400); };
    // Scrolled before it is closed, as otherwise opening at the top would prove nothing.
    scroll();
    he.tap("ui_huodong_mzcz/bt_close");
    // Tapped without waiting, so the answer is still due while the list is scrolled;
    // waitForAnswers lets it in afterwards.
    he.one.tap(he.find("ui_hd_008"));
    EXPECT_EQ(first(), "周一") << "it opens at the top";
    scroll();
    he.one.waitForAnswers();
    // The answer may fill the rows again, but must not take the list back to the top.
    EXPECT_NE(first(), "周一");
}
