// What a player gets for growing, for coming back and for staying, from its buttons in the city.
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/gift.h"
#include "logic/text/text.h"
#include "logic/ui/battle/boss_purchase.h"
#include "server/game_world.h"
#include "tests/kit/city_player.h"

#include <algorithm>

namespace {

// Claims with two quick taps, and tells what that asked for.
std::string claimAt(cityPlayer& he, std::string_view strButton) {
    // Earlier requests are taken away first, so the result covers these taps alone. Both taps come
    // before the wait for answers: a result with one entry, such as "OpenTask ", shows that the
    // second tap sent nothing while the first was under way.
    he.takeAsked("");
    for (int i = 0; i < 2; ++i) he.one.tap(strButton);
    he.one.waitForAnswers();
    return he.takeAsked("Zk");
}

} // namespace

// Whoever sits in the city at midnight sees that there is a new one for coming back.
TEST(Gifts, comeBackWithTheDay) {
    cityPlayer he;
    // Claims each kind until the server refuses. A gift left over would light the mark by itself,
    // and the check before midnight would fail. The last refusals leave a notice behind, which is
    // taken below.
    for (const auto eType : {ETT_UP_LEVEL, ETT_OPEN_SERVER, ETT_SIGN_LOGIN})
        while (he.ask(onReceiveGift{eType})) {}
    he.one.takeNotice();                                 // there is nothing more
    he.open("bt_libao");
    he.tap("ui_libao/bt_close");
    EXPECT_FALSE(he.one.sees("ui_zhucheng/tishi"));
    // One second before midnight, so that the three seconds that pass next carry him over it with
    // the city open.
    he.one.host.clock.set(static_cast<double>(getTodayTimestamp() + nDaySeconds - 1));
    he.one.pass(3);
    EXPECT_TRUE(he.one.sees("ui_zhucheng/tishi"));
}

// A claimed gift makes room in its row for the next of its kind: row 2 goes on to two days since
// the opening, row 3 to two days of signing in. Neither can be claimed at once, so the mark in the
// city goes out until the boss is beaten.
TEST(Gifts, followOneAnother) {
    cityPlayer he;
    const auto canClaim = [&](int nRow) { return he.one.sees(text("ui_libao/gift_", nRow, "/bt_get")); };
    EXPECT_FALSE(he.one.sees("ui_zhucheng/tishi")) << "a newcomer has to find them";
    he.open("bt_libao");
    EXPECT_TRUE(he.one.sees("ui_zhucheng/tishi"));
    EXPECT_EQ(he.one.text("ui_libao/gift_1/text_title"), "3级奖励：");
    EXPECT_EQ(he.one.text("ui_libao/gift_1/text_money"), "获得13钻石 获得1500金币 ");
    EXPECT_EQ(he.one.text("ui_libao/gift_1/text_items"), "强化精华*6 ");
    EXPECT_TRUE(!canClaim(1) && canClaim(2) && canClaim(3) && !canClaim(4) && !canClaim(5));

    EXPECT_EQ(claimAt(he, "ui_libao/gift_2/bt_get"), "OpenTask ");
    EXPECT_EQ(claimAt(he, "ui_libao/gift_3/bt_get"), "SignTask ");
    EXPECT_EQ(he.one.text("ui_libao/gift_2/text_title"), "开服2天奖励：");
    EXPECT_EQ(he.one.text("ui_libao/gift_3/text_title"), "签到2天奖励：");
    EXPECT_FALSE(canClaim(2) || canClaim(3) || he.one.sees("ui_zhucheng/tishi"));

    EXPECT_EQ(he.one.text("ui_libao/gift_4/text_title"), "挑战晨露草坡boss奖励：");
    // Reports a won boss fight directly, so that no battle has to be played. The window is open
    // meanwhile and has to follow.
    gHostCalls->enter([] { onClickBossEnd({.Win = 1, .Type = EBT_BOSS}, 1001); });
    EXPECT_TRUE(canClaim(4) && he.one.sees("ui_zhucheng/tishi")) << "he has just beaten him";

    he.tap("ui_libao/bt_close");
    he.one.host.clock.pass(nDaySeconds);
    he.open("bt_libao");
    EXPECT_TRUE(canClaim(3)) << "a new day";
}

// His record starts with one gift left, the one for thirty days of signing in. Once it is claimed
// there is no row to follow it, and the mark goes out.
TEST(Gifts, end) {
    cityPlayer he([](playerRecord& his) { his.info.doneTaskData = {{{100014}, {110014}, {120029}, {130029}, {140008}}}; });
    EXPECT_TRUE(he.one.sees("ui_zhucheng/tishi"));
    he.open("bt_libao");
    EXPECT_EQ(he.one.text("ui_libao/gift_1/text_title"), "签到30天奖励：");
    he.tap("ui_libao/gift_1/bt_get");
    EXPECT_FALSE(he.one.sees("ui_libao/gift_1") || he.one.sees("ui_zhucheng/tishi"));
}

TEST(GiftCode, thatTheNoticeBoardNames) {
    cityPlayer he;
    std::string strCode;
    // The code is looked up in the server's tables, not written down here. If the notice named
    // none of them, strCode would stay empty and the check of the money below would fail.
    he.one.server.change([&](gameWorld& world, playerRecord&) {
        for (const auto& [nId, code] : world.tables.giftCodes.all())
            if (world.getNotice().find(code.strCode) != std::string::npos) strCode = code.strCode;
    });
    he.open("bt_libao");
    he.tap("ui_libao/bt_cdkey");
    const auto enter = [&](std::string_view strTyped) {
        he.tap("ui_libao_cdkey/input_code");
        he.one.type(strTyped);
        he.one.pass(0.1);
        return claimAt(he, "ui_libao_cdkey/bt_exchange");
    };
    // An empty field asks the server nothing. A wrong code is sent once and stays in the field,
    // while a right one closes the window and leaves the field empty for the next visit.
    EXPECT_EQ(enter(""), "");
    EXPECT_EQ(enter("HAPPY"), "Key&Sn=HAPPY ");
    EXPECT_EQ(he.one.takeNotice(), "礼包码不正确，请检查后重新输入");
    EXPECT_EQ(he.one.text("ui_libao_cdkey/input_code"), "HAPPY") << "to be mended";
    const auto nMoney = data_manager->PlayerAttrData.getMainPlayerData()->userMoney;
    enter(strCode);
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->userMoney, nMoney + 100);
    EXPECT_FALSE(he.one.sees("ui_libao_cdkey"));
    he.tap("ui_libao/bt_cdkey");
    EXPECT_EQ(he.one.text("ui_libao_cdkey/input_code"), "");
    enter(strCode);
    EXPECT_EQ(he.one.takeNotice(), "您已经使用过这个礼包码");
}

// The account was made two days before today, so this is its third day. The first gift is marked
// as claimed; that leaves the second and third to claim and the fourth still out of reach, which
// is what the four captions spell out in a row.
TEST(Welfare, aGiftForEachOfEightDays) {
    cityPlayer he([](playerRecord& his) { his.info.accountCreateTime = getTodayTimestamp() - 2 * nDaySeconds, his.info.doneActivityData[EAF_FRESHMAN_GIFT] = {1}; });
    const auto caption = [&](int nRow) { return he.one.text(text("ui_huodong_xsfl/tier_", nRow, "/bt_get")); };
    EXPECT_TRUE(he.one.sees("ui_zhucheng/tishi_1"));
    he.open("bt_fuli");
    EXPECT_EQ(he.one.text("ui_huodong_xsfl/tier_2/text_title"), "2天开启");
    EXPECT_EQ(caption(1) + caption(2) + caption(3) + caption(4), "已领取领取领取未达成");
    EXPECT_EQ(claimAt(he, "ui_huodong_xsfl/tier_2/bt_get"), "ActivityNew&StallId=2 ");
    EXPECT_EQ(caption(2), "已领取");
    EXPECT_TRUE(he.one.sees("ui_zhucheng/tishi_1"));
    // The rows are numbered by their place on the screen, not by their day: after this drag tier_2
    // shows the gift of the third day.
    he.one.drag("ui_huodong_xsfl/ScrollView_1", 0, -200);
    he.one.pass(1);
    EXPECT_EQ(he.one.text("ui_huodong_xsfl/tier_2/text_title"), "3天开启");
    he.tap("ui_huodong_xsfl/tier_2/bt_get");
    EXPECT_FALSE(he.one.sees("ui_zhucheng/tishi_1"));
    EXPECT_EQ(he.one.text("ui_huodong_xsfl/tier_2/text_title"), "3天开启") << "the list stays where it is";

    he.tap("ui_huodong_xsfl/bt_close");
    // The third day and six more make the ninth, one past the last of the eight gifts.
    he.one.host.clock.pass(6.0 * nDaySeconds);
    he.open("bt_fuli");
    EXPECT_FALSE(he.one.sees("ui_huodong_xsfl")) << "the ninth day";
}

TEST(OnlineReward, threeTimesADay) {
    cityPlayer he;
    const std::string strButton = "ui_zhucheng/bt_libao_0", strLabel = strButton + "/Text_2_0";
    const auto isReady = [&] { return he.one.sees("ui_zhucheng/tishi_0_0_0") && !he.one.sees(strLabel); };
    const auto wait = [&](int nSeconds) {
        he.one.host.clock.pass(nSeconds);
        he.one.pass(0.02);
    };
    EXPECT_TRUE(he.one.text(strLabel).starts_with("00:5")) << he.one.text(strLabel);
    he.tap(strButton);
    EXPECT_EQ(he.one.takeNotice(), "时间未到，请耐心等待");
    // Each pair holds the seconds to wait and the label after the claim. After 60 seconds the next
    // wait is 300, shown as 04:59; after that it is 900, shown as 14:59; after the third there is
    // nothing to wait for and the button goes.
    for (const auto& [nWait, strNext] : {std::pair(60, "04:59"), {300, "14:59"}, {900, "00:00"}}) {
        EXPECT_FALSE(isReady());
        wait(nWait);
        EXPECT_TRUE(isReady()) << nWait;
        // A claim that fails on its way must not use up the reward: the button stays ready, and
        // the next tap asks again.
        he.one.server.addFault({.eKind = serverFault::status, .nCode = 500});
        he.tap(strButton);
        EXPECT_TRUE(isReady()) << "nothing has come";
        he.one.takeNotice();
        EXPECT_EQ(claimAt(he, strButton), "OnlineTask ");
        EXPECT_EQ(he.one.text(strLabel), strNext);
    }
    EXPECT_FALSE(he.one.sees(strButton) || he.one.sees("ui_zhucheng/tishi_0_0_0"));
}

// Whoever stays over midnight begins the day with the shortest wait, as the server counts it.
TEST(OnlineReward, beginsAnewEachDay) {
    // Kinds of tasks count from 1 and the array from 0. This record puts him into the third wait,
    // the one of 900 seconds. A day later his claim leads to 04:59, the second wait, so what he
    // claimed was the first.
    cityPlayer he([](playerRecord& his) { his.info.doneTaskData[ETF_ONLINE - 1] = {5, getTodayTimestamp()}; });
    EXPECT_TRUE(he.one.text("ui_zhucheng/bt_libao_0/Text_2_0").starts_with("14:5"));
    he.one.host.clock.pass(nDaySeconds);
    he.one.pass(0.02);
    he.tap("ui_zhucheng/bt_libao_0");
    EXPECT_EQ(he.one.text("ui_zhucheng/bt_libao_0/Text_2_0"), "04:59");
}
