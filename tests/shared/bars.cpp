/*
 * Puts the menu bar, the top bar and the dot on bare pages and checks them from outside, through
 * taps, texts, pictures and visible widgets. The tests change the shared data_manager or send an
 * event and then compare what the bars show. In the other direction, a listener notes the events
 * that the bars send when a button is tapped.
 */
#include "logic/data/data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/ui/shared/bottom_menu_bar.h"
#include "logic/ui/shared/dot_window.h"
#include "logic/ui/shared/looks.h"
#include "logic/ui/shared/top_player_attr_window.h"
#include "tests/kit/player.h"

namespace {

// Hears what the bars tell the rest of the game.
struct barListener : eventOwner {
    barListener() : eventOwner("barListener") {
        onEvent<ChangeWindowEvent>([this](const auto& event) { tPages.push_back(event.nWindowId); });
        onEvent<OpenChargeWindow>([this](const auto& event) { tPrivilege.push_back(event.bPrivilege); });
    }
    std::vector<int> tPages;
    // An empty optional means that the sender left the choice open, which is not the same as
    // false.
    std::vector<std::optional<bool>> tPrivilege;
};

} // namespace

TEST(BottomMenuBar, asksForThePageOfEachButton) {
    player one;
    const barListener heard;
    uiWindow page("barPage", "parts/bottombar.csd");
    uiBottomMenuBar bar(page, "");
    for (const auto* strButton : {"_0_1", "_0_1_0", "_0_0", "_0", ""}) one.tap(std::string("ui_zhuangbei0001_Button_1") + strButton);
    EXPECT_EQ(heard.tPages, (std::vector<int>{WI_CITY, WI_CAREER, WI_BATTLE, WI_EQUIP, WI_BAG}));
}

TEST(BottomMenuBar, hintsFollowThePlayer) {
    player one;
    uiWindow page("barPage", "parts/bottombar.csd");
    uiBottomMenuBar bar(page, "");
    // Lets a moment pass first, so that the bar can bring its dots up to date, then lists the
    // visible ones in the fixed order bag, equip, career.
    const auto hints = [&] {
        one.pass(0.01);
        return std::string(one.sees("ui_zhuangbei0001_Button_1/node_bagfull") ? "bag " : "") + (one.sees("ui_zhuangbei0001_Button_1_0/node_hongdian") ? "equip " : "") +
               (one.sees("ui_zhuangbei0001_Button_1_0_1_0/node_hongdian") ? "career " : "");
    };
    EXPECT_EQ(hints(), "");
    data_manager->PlayerAttrData.addPlayerData({.userLevel = 19, .bagSize = 1, .jobPoint = 1});
    EXPECT_EQ(hints(), "career ");
    // A bag of size 1 is full with this one item. The equip dot stays off at level 19 and comes on
    // at level 20, ten below the sword's 30.
    data_manager->EquipData.addData(dropEquip{.EquipmentId = equipId{1}, .GoodsId = 60'503'031});
    EXPECT_EQ(hints(), "bag career ") << "a sword of level 30";
    data_manager->PlayerAttrData.levelChange(1);
    EXPECT_EQ(hints(), "bag equip career ") << "soon he may wear it";
    // The tap puts the dot out at once, but the next update finds the bag still full and lights it
    // again.
    one.tap("ui_zhuangbei0001_Button_1");
    EXPECT_FALSE(one.sees("ui_zhuangbei0001_Button_1/node_bagfull"));
    EXPECT_EQ(hints(), "bag equip career ") << "the bag is still full";

    bar.setVisible(false);
    data_manager->PlayerAttrData.removeJobPoint();
    data_manager->EquipData.removeData(equipId{1});
    // No time passes between showing the bar and looking at it, so setVisible itself has to
    // refresh the dots that went stale while it was hidden.
    bar.setVisible(true);
    EXPECT_FALSE(one.sees("ui_zhuangbei0001_Button_1_0_1_0/node_hongdian")) << "up to date as soon as it is shown";
    EXPECT_EQ(hints(), "");
}

TEST(TopBar, showsThePlayer) {
    player one;
    uiWindow page("barPage", "parts/topbar.csd");
    uiTopPlayerAttrWindow bar(page, "");
    EXPECT_EQ(one.text("ui_bb_upright/Text_5"), "0");
    auto& record = data_manager->PlayerAttrData;
    record.addPlayerData({.userName = "云中鹤", .userLevel = 1, .vipLevel = 3, .raceId = 2, .userGold = 100, .userMoney = 20});
    record.goldChange(-1);
    EXPECT_EQ(one.text("ui_bb_upleft/Text_1") + one.text("ui_bb_upleft/Text_2") + one.text("ui_bb_upleft/Text_3"), "云中鹤Lv.1VIP3");
    EXPECT_EQ(one.text("ui_bb_upright/Text_5") + " " + one.text("ui_bb_upright/Text_6"), "99 20");

    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("ui_bb_upleft/ui_zb_048_1")).strPicture, getRaceIcon(2));
    const auto percent = [&] { return one.host.widgets.at(one.host.widgets.findPath("ui_bb_upleft/LoadingBar_1")).nPercent; };
    EXPECT_EQ(percent(), 0);
    // This is far more than level 1 needs, and the percentage is held at 100.
    record.expChange(1'000'000);
    EXPECT_EQ(percent(), 100);

    // Attributes count when they are those of the actor that the equipment pages show.
    data_manager->PlayerInfoManager.addPlayerInfo(0).fightVal = 777;
    setActorId(2);
    // The number in the event is compared with the actor set above: 0 leaves the text alone
    // although 777 is already stored, while 2 matches and brings it.
    sendEvent(UpdatePlayerInfoChange{0});
    EXPECT_EQ(one.text("ui_bb_upmiddle/Text_4"), "0");
    sendEvent(UpdatePlayerInfoChange{2});
    EXPECT_EQ(one.text("ui_bb_upmiddle/Text_4"), "777");

    // A record with an unknown race still updates the name, but the former picture stays.
    record.addPlayerData({.userName = "某人", .raceId = 99});
    record.goldChange(1);
    EXPECT_EQ(one.text("ui_bb_upleft/Text_1"), "某人");
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("ui_bb_upleft/ui_zb_048_1")).strPicture, getRaceIcon(2)) << "nobody knows the new race";
}

TEST(TopBar, opensTheTopUpWindow) {
    player one;
    const barListener heard;
    uiWindow page("barPage", "parts/topbar.csd");
    uiTopPlayerAttrWindow bar(page, "");
    one.tap("ui_bb_upright/Panel_1_0");
    ASSERT_EQ(heard.tPrivilege.size(), 1u);
    EXPECT_FALSE(heard.tPrivilege[0].has_value());
}

TEST(DotWindow, isHiddenUntilItsPageShowsIt) {
    player one;
    uiWindow page("barPage", "parts/bottombar.csd");
    // The dot starts hidden as a child of the button, and its page has to turn it on.
    uiDotWindow dot(page.child("ui_zhuangbei0001_Button_1"));
    EXPECT_FALSE(one.sees("ui_zhuangbei0001_Button_1/ui_hongdian"));
    dot.setVisible(true);
    EXPECT_TRUE(one.sees("ui_zhuangbei0001_Button_1/ui_hongdian"));
}
