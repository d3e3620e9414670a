// The pages of the activity centre that list rewards, reached one after the other.
#include "logic/ui/kit/ui_window.h"
#include "tests/kit/city_player.h"

namespace {

// Looks at one page of the centre.
struct tierReader : cityPlayer {
    tierReader(std::string_view strClassName, auto change) : cityPlayer(change), page(gClasses->make<uiWindow>(strClassName)) { show(); }
    void show() { gHostCalls->enter([this] { page->setVisible(true); }); }
    owned<uiWindow> page;
};

} // namespace

TEST(Tiers, stayUntilThePageIsShownAgain) {
    tierReader he("uiChargeRepayWindow", [](playerRecord& his) { his.info.chargeMoney = 100, his.info.doneActivityData[EAF_CHARGE_REPAY] = {1}; });
    EXPECT_EQ(he.one.text("ui_huodong_cz/tier_1/text_title"), "累计充值300钻石开启");
    EXPECT_EQ(he.one.text("ui_huodong_cz/tier_3/bt_get"), "未达成");
    he.takeAsked("");
    for (int i = 0; i < 2; ++i) he.one.tap("ui_huodong_cz/tier_1/bt_get");
    he.one.waitForAnswers();
    EXPECT_EQ(he.takeAsked("CumPayment"), "CumPayment&StallId=2 ") << "once";
    EXPECT_EQ(he.one.text("ui_huodong_cz/tier_1/bt_get"), "已领取");
    EXPECT_FALSE(he.one.sees("ui_huodong_cz/tier_1/tishi"));
    he.show();
    EXPECT_EQ(he.one.text("ui_huodong_cz/tier_1/text_limit"), "980钻石");
}

TEST(Tiers, theLastStandsForAll) {
    tierReader he("uiChargeRepayWindow", [](playerRecord& his) { his.info.doneActivityData[EAF_CHARGE_REPAY] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}; });
    EXPECT_EQ(he.one.text("ui_huodong_cz/tier_1/text_limit"), "100000钻石");
    EXPECT_EQ(he.one.text("ui_huodong_cz/tier_1/bt_get"), "已领取");
    EXPECT_FALSE(he.one.sees("ui_huodong_cz/tier_2"));
}

// Without a VIP level the button is grey, but it still says what it is.
TEST(Tiers, theBenefitButtonHasItsCaption) {
    tierReader he("uiVipBenefitWindow", [](playerRecord&) {});
    EXPECT_EQ(he.one.text("ui_huodng_vipfuli/bt_get"), "领取");
}

// He scrolls on before the answer: the tier is claimed in the cell that shows it then.
TEST(Tiers, areClaimedWhereTheyStand) {
    tierReader he("uiChargeRepayWindow", [](playerRecord& his) { his.info.chargeMoney = 10'000; });
    const auto strSecond = he.one.text("ui_huodong_cz/tier_2/text_limit");
    he.one.tap("ui_huodong_cz/tier_2/bt_get");
    he.one.drag("ui_huodong_cz/ScrollView_1", 0, -200);
    ASSERT_EQ(he.one.text("ui_huodong_cz/tier_1/text_limit"), strSecond);
    he.one.waitForAnswers();
    EXPECT_EQ(he.one.text("ui_huodong_cz/tier_1/bt_get") + he.one.text("ui_huodong_cz/tier_2/bt_get"), "已领取领取");
}
