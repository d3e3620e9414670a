/*
 * Opens windows that belong to another window and checks how long they live. One kind is built
 * once and kept until its owner goes; the other lies on a node of its owner and is dropped some
 * time after it was hidden. Both tests put a local queue into the global pointer, advance it by
 * hand and count the windows made.
 */
#include "logic/ui/kit/sub_window.h"
#include "tests/kit/player.h"

namespace {

constexpr std::string_view strInnerLayout = "../tests/ui_kit/list.csd";

// Shared by both window types and by the tests, so each test sets it back to zero.
int nMade = 0;
struct innerWindow final : uiWindow {
    innerWindow() : uiWindow("innerWindow", strInnerLayout) { ++nMade; }
};
struct nodeWindow final : uiWindow {
    explicit nodeWindow(widget node) : uiWindow("nodeWindow", node) {
        ++nMade;
        onClick({"Button_1"}, [this] { setVisible(false); });
    }
};
// Has no layout of its own.
struct holder final : uiWindow {
    holder() : uiWindow("holder") {}
    lastingWindow<innerWindow> lasting{*this};
};
struct page final : uiWindow {
    page() : uiWindow("page", strInnerLayout) {}
    subWindow<nodeWindow> onNode{*this, child("ScrollView_1/row07")};
};

} // namespace

TEST(SubWindow, lastsWithItsOwner) {
    player one;
    delWindowQueue queue;
    // The queue is a local of the test, so the pointer has to be cleared again before it ends.
    gDelWindows = &queue;
    nMade = 0;
    auto outer = makeOwned<holder>();
    EXPECT_FALSE(outer->lasting.open()) << "a late answer opens nothing in a hidden window";
    for (int i = 0; i < 2; ++i) {
        outer->setVisible(true);
        EXPECT_TRUE(outer->lasting.open()->isVisible());
        outer->setVisible(false);
        EXPECT_FALSE(outer->lasting->isVisible());
        // Ten seconds hidden do not remove the kept window, and the second round shows the same
        // one.
        queue.tick(10s);
    }
    EXPECT_EQ(nMade, 1);
    outer.reset();
    // A negative result means not found: the inner layout has gone with the owner.
    EXPECT_LT(one.host.widgets.findPath("../tests/ui_kit/list"), 0);
    gDelWindows = nullptr;
}

TEST(SubWindow, liesOnANodeOfItsOwner) {
    player one;
    delWindowQueue queue;
    gDelWindows = &queue;
    nMade = 0;
    page outer;
    const std::string strNode = "ScrollView_1/row07";
    EXPECT_FALSE(one.sees(strNode));
    for (int i = 1; i <= 2; ++i) {
        outer.onNode.open();
        EXPECT_TRUE(one.sees(strNode));
        one.tap(strNode + "/Button_1");
        EXPECT_FALSE(one.sees(strNode));
        queue.tick(1s);
        // After a second in hiding the window is gone and its holder is empty, so the next open
        // builds another and the count equals the round.
        EXPECT_FALSE(outer.onNode);
        EXPECT_EQ(nMade, i);
    }
    gDelWindows = nullptr;
}
