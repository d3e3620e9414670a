/*
 * Tries the small parts that windows are built from: panned content, typed text, tick boxes,
 * reward cells and a countdown. The windows here share one layout and hold the parts as members,
 * so a part is bound to its widgets as soon as its window exists. Input and time act through
 * ticks, which is why most checks come after a short pass. Several checks look straight at the
 * widget to see what the part has written there.
 */
#include "logic/enum.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/kit/text_input.h"
#include "logic/ui/kit/ui_touch_com.h"
#include "logic/ui/shared/rewards.h"
#include "tests/kit/player.h"

namespace {

constexpr std::string_view strPartsLayout = "../tests/ui_kit/parts.csd";

struct mapWindow final : uiWindow {
    mapWindow(double x, double y) : uiWindow("mapWindow", strPartsLayout), pan(*this, child("view"), child("content"), x, y) {}
    uiTouchCom pan;
};

struct formWindow final : uiWindow {
    formWindow() : uiWindow("formWindow", strPartsLayout) {
        // Reports changes of the name field alone, so typing into the others must leave the count
        // as it is.
        name.changed = [this] { ++nChanges; };
    }
    // The number is the most characters taken, and true keeps digits alone. The last field is
    // opened by a tap on "box" while its text appears in "label".
    textInput name{*this, "name", 8}, number{*this, "number", 20, true}, boxed{*this, "label", 8, false, "box"};
    int nChanges = 0;
};

struct rewardWindow final : uiWindow {
    rewardWindow() : uiWindow("rewardWindow", strPartsLayout) {}
    rewardCells cells{*this, "cell1", 5};
    // The function turns the seconds left into the text that is shown.
    countdown left{*this, child("left"), [](std::int64_t n) { return "left: " + std::to_string(n); }};
};

} // namespace

TEST(TouchCom, keepsThePannedContentInItsView) {
    player one;
    mapWindow window(-5000, 10);
    const auto& content = one.host.widgets.at(window.child("content").nIndex);   // 1500 x 300 in a view of 300 x 300
    // The start position is taken as given, and the first tick brings it into range. Across, that
    // is 300 - 1500 = -1200 at the least; the height equals that of the view, so y can only be 0.
    EXPECT_EQ(content.box.x, -5000);
    one.pass(0.01);
    EXPECT_EQ(content.box.x, -1200);
    EXPECT_EQ(content.box.y, 0);

    auto& fingers = one.host.widgets;
    const auto box = fingers.onScreen(fingers.findPath("view"));
    // Drops the lines printed so far, so the comparison below sees this gesture alone.
    one.host.printed.clear();
    fingers.press(box.x + 150, box.y + 150);
    // Moves by -100 and 30. While the finger is down the content follows past its limits, to -1300
    // and 30, and the lift brings it back.
    fingers.drag(box.x + 50, box.y + 180);
    one.pass(0.01);
    EXPECT_EQ(content.box.x, -1300);                                             // free under the finger
    EXPECT_EQ(content.box.y, 30);
    fingers.lift(box.x + 50, box.y + 180);
    one.pass(0.01);
    EXPECT_EQ(content.box.x, -1200);
    EXPECT_EQ(content.box.y, 0);
    EXPECT_EQ(one.host.printed, (std::vector<std::string>{"x:-1200  y:0", "mouseDown", "x:-100  y:30", "mouseMove", "mouseUp"}));
}

TEST(TextInput, takesWhatThePlayerHasTyped) {
    player one;
    formWindow window;
    one.tap("name");
    // Nine characters are cut to eight. The limit counts characters, as these eight take 24 bytes.
    one.type("一二三四五六七八九");
    EXPECT_EQ(one.text("name"), "");                                             // read in the next tick
    one.pass(0.01);
    EXPECT_EQ(one.text("name"), "一二三四五六七八");
    EXPECT_EQ(window.name.text(), "一二三四五六七八");
    EXPECT_EQ(window.nChanges, 1);
    one.tap("number");
    one.type("12a3");
    one.pass(0.01);
    // The letter is dropped and the digits after it are kept.
    EXPECT_EQ(window.number.text(), "123");
    EXPECT_EQ(one.text("name"), "一二三四五六七八");                             // the input belongs to who opened it last
    EXPECT_EQ(window.nChanges, 1);
    one.tap("box");                                                              // tapped there, shown here
    one.type("五");
    one.pass(0.01);
    EXPECT_EQ(one.text("box/label"), "五");
}

// An app may keep a box without input until it is told, and after each change of its state.
TEST(TickBox, staysUsable) {
    player one;
    formWindow window;
    auto& element = one.host.widgets.at(window.child("tick").nIndex);
    element.bEnabled = false;
    const tickBox box = window.child("tick");
    EXPECT_TRUE(element.bEnabled);
    element.bEnabled = false;
    box.setCheck(true);
    EXPECT_TRUE(element.bEnabled && element.bChecked);
}

TEST(RewardCells, showWhatTheListHolds) {
    player one;
    rewardWindow window;
    window.cells.show(splitRewardList("10000_1001_50|10000_1011_5|30000_5601_3|40000_61501101_1"));
    // The names stand at the places of their entries in the list. The second entry leaves its cell
    // without a name, and those after it do not move up.
    const std::string strNames[] = {"钻石", "", "桃心", "Lv: 10", ""};
    for (int k = 0; k < 5; ++k) {
        const auto strCell = "cell" + std::to_string(k + 1);
        EXPECT_EQ(one.sees(strCell) ? one.text(strCell + "/Text_1") : "", strNames[k]) << k;   // honour has no cell of its own
    }
    window.cells.show({});
    EXPECT_FALSE(one.sees("cell1"));
}

TEST(Countdown, endsOnce) {
    player one;
    rewardWindow window;
    int nEnds = 0;
    window.left.ended = [&] { ++nEnds; };
    window.left.start(now() + 2);
    EXPECT_EQ(one.text("left"), "left: 2");
    one.pass(1.5);
    // Half a second is left after 1.5 of 2 and still counts as a whole one.
    EXPECT_EQ(one.text("left"), "left: 1");
    // Runs 1.5 seconds past the end. The text stops at 0, and the ticks after the end do not
    // report it again.
    one.pass(2);
    EXPECT_EQ(one.text("left"), "left: 0");
    EXPECT_EQ(nEnds, 1);
    EXPECT_TRUE(window.left.isOver());
}
