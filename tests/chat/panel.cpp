// The panel in which a chat lies.
#include "tests/chat/talker.h"

namespace {

std::string good(int) { return "好"; }

} // namespace

TEST(ChatPanel, laysAShortLogAtItsTop) {
    talker he;
    he.history(15, 1, [](int n) { return text("第", n, "句"); });
    ASSERT_LE(he.height(), 470);
    EXPECT_EQ(he.y(), 0) << "all lines lie above the panel";
}

// The lines on the screen stay where they are, also when older ones come just after the finger has gone.
TEST(ChatPanel, staysWhereItIsWhenOlderLinesCome) {
    talker he;
    he.history(80, 51, good);
    he.hold(400, 0.01), he.one.pass(0.5);                        // to the top
    ASSERT_EQ(he.y(), 0);
    he.hold(60, 0.15);
    he.one.pass(0.03);                                           // on its way back
    const auto nOld = he.height();
    he.history(50, 36, good);
    he.one.pass(0.5);
    EXPECT_NEAR(he.y(), nOld - he.height(), 1);
}

TEST(ChatPanel, isCoveredByNoButton) {
    talker he;
    const auto& tree = he.one.host.widgets;
    he.service().say(anna, "1", "今天在晨露草坡打到了一把橙色长剑，属性特别好，有没有人想要换的，价格可以商量");
    const auto button = tree.onScreen(tree.findPath(he.at("checkother"))), lines = tree.onScreen(tree.findPath(he.at("Text_4")));
    EXPECT_LE(lines.x + lines.w, button.x);
    he.one.tap(he.at("checkother"));
    EXPECT_TRUE(he.one.sees("ui_liaotian_player"));
}
