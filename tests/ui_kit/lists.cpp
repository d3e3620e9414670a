/*
 * Checks the scrolling behind lists and the lists that show many items in a few cells. A slide
 * component keeps a first row, counted from 1, and an offset of that row, which is zero or
 * negative at rest; drags move both, and bounces or flings go on for some ticks afterwards. A
 * pooled list sits on top, binds its cells to the items from that row on and hides the cells left
 * over. The drags that take a second are slow enough to cause no fling, so those tests see the
 * bounce alone.
 */
#include "logic/ui/kit/pooled_list.h"
#include "tests/kit/player.h"

namespace {

constexpr std::string_view strLayout = "../tests/ui_kit/list.csd";

// Rows of 90 with gaps of 10 in a view of 500: five are seen whole.
struct scrollerWindow final : uiWindow {
    scrollerWindow() : uiWindow("scrollerWindow", strLayout) {}
    // Five rows are seen, each 90 high with a gap of 10, so the step from row to row is 100.
    uiSlideCom com{*this, child("ScrollView_1"), 5, SLD_VERTICAL, 90, 10};
};

struct numberCell final : uiPart {
    numberCell(uiPart& owner, widget node) : uiPart("numberCell", owner, node) {}
    void showNumber(int n) {
        nShown = n;
        child("Text_1").setText(n);
    }
    int nShown = 0;
};

struct listWindow final : uiWindow {
    listWindow() : uiWindow("listWindow", strLayout) {}
    // Between two rows six can be in view: at an offset of -5 the sixth begins at 495 of 500. The
    // pool needs more cells than are seen whole.
    pooledList<numberCell> rows{*this, {.strScroll = "ScrollView_1", .strFirst = "row01", .nPool = 7, .nShown = 5, .nGap = 10}};
    // Eight cells in lines of two make four lines, one more than the three that are seen.
    pooledList<numberCell> grid{*this, {.strScroll = "grid", .strFirst = "cell1", .nPool = 8, .nShown = 3, .nColumns = 2, .nGap = 5, .layout = SLD_HORIZONTAL}};
};

std::vector<int> numbersTo(int n) {
    std::vector<int> t(n);
    for (int i = 0; i < n; ++i) t[i] = i + 1;
    return t;
}

int ticksUntilRest(player& one, const uiSlideCom& com) {
    int n = 0;
    // Counts steps of a hundredth of a second. The limit of 1000 ends the loop if the component
    // does not come to rest.
    for (; com.isMoving() && n < 1000; ++n) one.host.step(0.01);
    return n;
}

} // namespace

TEST(SlideCom, bouncesBackIntoTheList) {
    player one;
    scrollerWindow window;
    auto& com = window.com;
    com.setMaxNum(12);
    com.setStartIndex(10);
    // Twelve rows take 12 * 100 - 10 = 1190, which leaves 690 to scroll in a view of 500. That is
    // six steps and 90 more, so row 7 comes first at -90 however far the wish goes.
    EXPECT_EQ(com.startIndex(), 7);
    EXPECT_EQ(com.startPos(), -90);
    EXPECT_FALSE(com.isMoving());

    // Rows past the end or before the start return to the limit. The last case stops at -95, where
    // row 3 is out of view and just its gap remains, and settles at -90.
    const struct { int nIndex; double nPos, nRest; int nTicks; } tDrops[] = {{7, -130, -90, 35}, {7, -60, -60, 0}, {1, 40, 0, 35}, {3, -95, -90, 35}};
    for (const auto& [nIndex, nPos, nRest, nTicks] : tDrops) {
        com.setStartIndex(nIndex);
        // From zero, the length of the drag is also the offset at which the finger lets go.
        com.setStartPos(0);
        one.drag("ScrollView_1", 0, nPos, 1);
        EXPECT_EQ(ticksUntilRest(one, com), nTicks) << nIndex << " " << nPos;
        EXPECT_EQ(com.startPos(), nRest) << nIndex << " " << nPos;
    }
}

TEST(SlideCom, flingsByTheLastMovement) {
    player one;
    scrollerWindow window;
    auto& com = window.com;
    com.setMaxNum(1000);
    // Twice the movement in the same time goes almost four times as far, 242.4 against 939.3. A
    // movement that lasts 0.21 or just 0.005 seconds starts no fling.
    const struct { double nMove, fSeconds; int nTicks; double nWay; } tFlings[] = {{-35, 0.1, 16, 242.4}, {-11, 0.1, 5, 27.34}, {-70, 0.1, 31, 939.3}, {-70, 0.21, 0, 0}, {-70, 0.005, 0, 0}};
    for (const auto& [nMove, fSeconds, nTicks, nWay] : tFlings) {
        com.setStartIndex(1);
        one.drag("ScrollView_1", 0, nMove, fSeconds);
        EXPECT_EQ(ticksUntilRest(one, com), nTicks) << nMove;
        // Index and offset together give the whole way, and adding the negative nMove takes off
        // the part done by the finger. For -35 the list ends 277.4 down, which is row 3 at -77.4:
        // 200 + 77.4 - 35 = 242.4.
        EXPECT_NEAR((com.startIndex() - 1) * com.stride() - com.startPos() + nMove, nWay, 0.01) << nMove;
    }
    com.setMaxNum(8);
    com.setStartIndex(1);
    // Eight rows leave 790 - 500 = 290 to scroll, so the fling is stopped at row 3 with -90.
    one.drag("ScrollView_1", 0, -160, 0.1);
    ticksUntilRest(one, com);
    EXPECT_EQ(com.startIndex(), 3);
    EXPECT_EQ(com.startPos(), -90);   // the last row stands at the lower edge
}

TEST(SlideCom, restsAPanelOfItsOwnHeight) {
    player one;
    scrollerWindow window;
    uiSlideCom com{window, window.child("grid"), 1, SLD_VERTICAL, 10, 0};   // a view of 140
    com.setOnlyOne();
    // The lower limit is view minus height: 140 - 300 = -160. A panel of 100 fits into the view
    // and returns to 0.
    const struct { double nHeight, nMove, nRest; } tDrops[] = {{300, -100, -100}, {300, -200, -160}, {300, 50, 0}, {100, -30, 0}};
    for (const auto& [nHeight, nMove, nRest] : tDrops) {
        com.setItemSize(nHeight);
        com.setStartIndex(1);
        one.drag("grid", 0, nMove, 1);
        ticksUntilRest(one, com);
        EXPECT_EQ(com.startPos(), nRest) << nHeight << " " << nMove;
    }
}

// Its last row may come first, and it bounces for half a second without a new first row.
TEST(SlideCom, hasAVariantForScrollViews) {
    player one;
    scrollerWindow window;
    uiSlideComForScrollView com{window, window.child("grid"), 5, SLD_VERTICAL, 90, 10};   // a view of 140
    com.setMaxNum(12);
    com.setStartIndex(12);
    // The first row may be 12 - 5 + 1 = 8 here, at offset 0, where the plain component stops at
    // row 7 with -90.
    EXPECT_EQ(com.startIndex(), 8);
    EXPECT_EQ(com.startPos(), 0);
    com.setStartIndex(1);
    one.drag("grid", 0, -11, 0.1);                                  // the weakest fling
    // The plain component comes to rest after 5 ticks with the same movement.
    EXPECT_EQ(ticksUntilRest(one, com), 16);
    com.setStartIndex(1);
    one.drag("grid", 0, 60, 1);
    EXPECT_EQ(ticksUntilRest(one, com), 50);
    EXPECT_EQ(com.startPos(), 0);
}

TEST(PooledList, showsAnyNumberOfItemsInFewCells) {
    player one;
    listWindow window;
    window.rows.show(numbersTo(40), &numberCell::showNumber);
    window.grid.show(numbersTo(40), &numberCell::showNumber, 3);
    EXPECT_EQ(one.text("row01/Text_1"), "1");
    EXPECT_EQ(one.text("cell1/Text_1"), "5");                       // a line holds two
    // The third cell opens the second line, one cell width and a gap of 5 to the right.
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("cell3")).box.x, 125);
    // One step of 100 makes item 2 the first row, and the remaining 5 become its offset.
    one.drag("ScrollView_1", 0, -105, 1);
    EXPECT_EQ(one.text("row01/Text_1"), "2");
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("row01")).box.y, -5);
    EXPECT_EQ(one.text("cell1/Text_1"), "5");                       // the other list stays

    window.rows.show(numbersTo(3), &numberCell::showNumber);
    EXPECT_TRUE(one.sees("row03"));
    EXPECT_FALSE(one.sees("row04"));
    // With this set, a cell past the last item is handed over and shown instead of being hidden.
    window.rows.pastEnd = [](numberCell& cell) { cell.child("Text_1").setText("-"); };
    window.rows.refresh();
    EXPECT_EQ(one.text("row04/Text_1"), "-");
    EXPECT_TRUE(one.sees("row04"));
}

TEST(PooledList, showsItsFirstLineWhenAllFitAgain) {
    player one;
    listWindow window;
    const auto y = [&] { return one.host.widgets.at(one.host.widgets.findPath("row01")).box.y; };
    window.rows.show(numbersTo(6), &numberCell::showNumber);
    // Six rows take 590, so the list can rest no further than 500 - 590 = -90.
    one.drag("ScrollView_1", 0, -300, 1);
    one.pass(1);
    EXPECT_EQ(y(), -90);
    // Five rows take 490 and fit. The old offset would leave the first row cut off for good, so it
    // has to go back to 0.
    window.rows.update(numbersTo(5), &numberCell::showNumber);
    EXPECT_EQ(y(), 0);
}

TEST(PooledList, showsItsLastLineWhole) {
    player one;
    listWindow window;
    pooledList<numberCell> rows{window, {.strScroll = "ScrollView_1", .strFirst = "row01", .nPool = 7, .nShown = 5, .nGap = 10, .nLead = 8}};
    rows.show(numbersTo(12), &numberCell::showNumber, 12);
    EXPECT_EQ(one.text("row06/Text_1"), "12");
    // Item 7 comes first at -90, which puts item 12 into the sixth cell at 5 * 100 - 90 = 410,
    // flush with the lower edge.
    EXPECT_EQ(one.host.widgets.at(one.host.widgets.findPath("row06")).box.y, 500 - 90);
}

TEST(PooledList, countsOnInAnotherName) {
    player one;
    listWindow window;
    // The first three cells are named on from row01, and the fourth takes its name from strThen.
    pooledList<numberCell> rows{window, {.strScroll = "ScrollView_1", .strFirst = "row01", .nPool = 5, .nShown = 4, .nGap = 10, .nNamed = 3, .strThen = "row06"}};
    rows.show(numbersTo(4), &numberCell::showNumber);
    EXPECT_EQ(one.text("row03/Text_1"), "3");
    EXPECT_EQ(one.text("row06/Text_1"), "4");
}

// A cell may show another list in its own list while it is being bound, or end its window.
TEST(PooledList, mayChangeWhileItBinds) {
    player one;
    auto window = makeOwned<listWindow>();
    int nBinds = 0;
    // The first cell is bound to a text, and its binding shows a list of two numbers: 1 + 2 = 3
    // bindings. The outer loop has to stop there, yet the text it passed must stay readable until
    // the binding returns.
    window->rows.show(std::vector<std::string>(20, "a text that fits into no small buffer"), [&](numberCell& cell, const std::string& str) {
        ++nBinds;
        window->rows.show(numbersTo(2), [&](numberCell& inner, int n) { ++nBinds, inner.showNumber(n); });
        EXPECT_GT(str.size(), 20u);
        EXPECT_EQ(cell.nShown, 1);
    });
    EXPECT_EQ(nBinds, 3);
    EXPECT_FALSE(one.sees("row03"));
    gHostCalls->enter([&] {
        // The binding ends the window that owns the list, the cells and the binding itself. The
        // list must touch none of them afterwards, so one more binding is counted and not twenty.
        window->rows.show(numbersTo(20), [&](numberCell&, int) { ++nBinds, window.reset(); });
    });
    EXPECT_EQ(nBinds, 4);
}
