/*
 * Starts the program and reads from the host's printed lines in which order its modules came up,
 * then calls the platform's entry points while no program exists.
 */
#include "logic/game.h"
#include "tests/kit/player.h"

#include <algorithm>

TEST(Boot, startsInTheLoginScene) {
    player one;
    one.pass(1);
    EXPECT_EQ(gGame->getCurSceneName(), "loginScene");
    // A line that was never printed gets the position printed.size(), so the last check below
    // proves that its line is there.
    const auto at = [&](std::string_view strLine) { return std::ranges::find(one.host.printed, strLine) - one.host.printed.begin(); };
    EXPECT_LT(at("Adding module (net_msg_routing) to system."), at("Starting module (ui_manager_mod)......"));
    EXPECT_LT(at("gotoScene sceneName:loginScene"), at("Starting module (test_main_scene)......"));
    EXPECT_LT(at("Adding module (test_main_scene) to system."), static_cast<std::ptrdiff_t>(one.host.printed.size()));
}

// The platform's services may call before the first program, and between two of them.
TEST(Boot, hearsNothingBetweenTwoPrograms) {
    player one;
    // Only the program ends here. The host lives on and can tell whether a call printed something.
    one.game.reset();
    app_Login(1, 1, "account", "token");
    app_Relogin(true);
    app_ChargeFinish("order", 1);
    app_YVMsgProcess(1, 1, {});
    app_timeout(3, 0.01);
    EXPECT_FALSE(one.host.hasPrinted("app_Login"));
}
