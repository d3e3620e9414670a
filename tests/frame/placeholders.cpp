/*
 * Checks the simple windows that show little more than a caption or a waiting sign. They are made
 * by class name, either by makeCaptionWindow, which also takes the window to return to, or
 * straight from gClasses.
 */
#include "logic/ui/frame/placeholders.h"
#include "tests/kit/player.h"

TEST(Placeholders, showTheirCaptionAndLeadBack) {
    player one;
    uiWindow opener("opener", "ui_report.csd");
    // Hidden first, so that its return below can only come from the tap.
    opener.setVisible(false);
    // Drops what the player and the opener have printed, as the whole list is compared next.
    one.host.printed.clear();
    const auto window = makeCaptionWindow("uiClean", opener);
    EXPECT_EQ(one.host.printed, (std::vector<std::string>{"uiClean:new begin", "uiClean:initClean begin", "uiClean:initClean end", "uiClean:new end"}));
    EXPECT_EQ(window->getClassName(), "uiClean");
    EXPECT_EQ(one.text("ui1_1_city"), "职业界面-清洗技能点");
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("ui1_1_city/Button_1")).box.x, 450);
    one.tap("ui1_1_city/Button_1");
    EXPECT_FALSE(window->isVisible());
    EXPECT_TRUE(opener.isVisible());
    // A name without a caption gives null, not an empty window.
    EXPECT_FALSE(makeCaptionWindow("uiNobody", opener));
}

// One event turns both; each of them hides with it.
TEST(Placeholders, theChatWaitsLikeTheGame) {
    player one;
    // Only the chat's window is made here; the game's own one comes with the player.
    const auto window = gClasses->make<uiWindow>("uiChatWaitingWindow");
    sendEvent(ShowWaitingWindow{true});
    EXPECT_TRUE(one.sees("ui_chat_loading/Panel_1"));
    EXPECT_TRUE(one.sees("ui_testloading/Panel_1"));
    sendEvent(ShowWaitingWindow{false});
    EXPECT_FALSE(one.sees("ui_chat_loading"));
}

TEST(Placeholders, bareScenesOpenByName) {
    player one;
    for (const auto* strClass : {"uiMainSceneWindow", "uiSocaityWindow"}) EXPECT_TRUE(gClasses->make<uiWindow>(strClass)) << strClass;
}
