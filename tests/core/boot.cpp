#include "logic/game.h"
#include "tests/kit/player.h"

#include <algorithm>

TEST(Boot, startsInTheLoginScene) {
    player one;
    one.pass(1);
    EXPECT_EQ(gGame->getCurSceneName(), "loginScene");
    const auto at = [&](std::string_view strLine) { return std::ranges::find(one.host.printed, strLine) - one.host.printed.begin(); };
    EXPECT_LT(at("Adding module (net_msg_routing) to system."), at("Starting module (ui_manager_mod)......"));
    EXPECT_LT(at("gotoScene sceneName:loginScene"), at("Starting module (test_main_scene)......"));
    EXPECT_LT(at("Adding module (test_main_scene) to system."), static_cast<std::ptrdiff_t>(one.host.printed.size()));
}
