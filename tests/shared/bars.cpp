#include "logic/events/activity.h"
#include "logic/ui/shared/bottom_menu_bar.h"
#include "logic/ui/shared/dot_window.h"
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
    std::vector<std::optional<bool>> tPrivilege;
};

struct barPage : uiWindow {
    using uiWindow::uiWindow;
};

} // namespace

TEST(BottomMenuBar, asksForThePageOfEachButton) {
    player one;
    const barListener heard;
    barPage page("barPage", "parts/bottombar.csd");
    uiBottomMenuBar bar(page, "");
    for (const auto* strButton : {"_0_1", "_0_1_0", "_0_0", "_0", ""}) one.tap(std::string("ui_zhuangbei0001_Button_1") + strButton);
    EXPECT_EQ(heard.tPages, (std::vector<int>{WI_CITY, WI_CAREER, WI_BATTLE, WI_EQUIP, WI_BAG}));
}

TEST(TopBar, opensTheTopUpWindow) {
    player one;
    const barListener heard;
    barPage page("barPage", "parts/topbar.csd");
    uiTopPlayerAttrWindow bar(page, "");
    one.tap("ui_bb_upright/Panel_1_0");
    ASSERT_EQ(heard.tPrivilege.size(), 1u);
    EXPECT_FALSE(heard.tPrivilege[0].has_value());
}

TEST(DotWindow, isHiddenUntilItsPageShowsIt) {
    player one;
    barPage page("barPage", "parts/bottombar.csd");
    uiDotWindow dot(page.child("ui_zhuangbei0001_Button_1"));
    EXPECT_FALSE(one.sees("ui_zhuangbei0001_Button_1/ui_hongdian"));
    dot.setVisible(true);
    EXPECT_TRUE(one.sees("ui_zhuangbei0001_Button_1/ui_hongdian"));
}
