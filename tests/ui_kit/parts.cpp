#include "logic/ui/kit/text_input.h"
#include "logic/ui/kit/ui_touch_com.h"
#include "tests/kit/player.h"

namespace {

constexpr std::string_view strPartsLayout = "../tests/ui_kit/parts.csd";

struct mapWindow final : uiWindow {
    mapWindow(double x, double y) : uiWindow("mapWindow", strPartsLayout), pan(*this, child("view"), child("content"), x, y) {}
    uiTouchCom pan;
};

struct formWindow final : uiWindow {
    formWindow() : uiWindow("formWindow", strPartsLayout) {
        name.changed = [this] { ++nChanges; };
    }
    textInput name{*this, "name", 8}, number{*this, "number", 20, true};
    int nChanges = 0;
};

} // namespace

TEST(TouchCom, keepsThePannedContentInItsView) {
    player one;
    mapWindow window(-5000, 10);
    const auto& content = one.host.widgets.at(window.child("content").nIndex);   // 1500 x 300 in a view of 300 x 300
    EXPECT_EQ(content.box.x, -5000);
    one.pass(0.01);
    EXPECT_EQ(content.box.x, -1200);
    EXPECT_EQ(content.box.y, 0);

    auto& fingers = one.host.widgets;
    const auto box = fingers.onScreen(fingers.findPath("view"));
    fingers.press(box.x + 150, box.y + 150);
    fingers.drag(box.x + 50, box.y + 180);
    one.pass(0.01);
    EXPECT_EQ(content.box.x, -1300);                                             // free under the finger
    EXPECT_EQ(content.box.y, 30);
    fingers.lift(box.x + 50, box.y + 180);
    one.pass(0.01);
    EXPECT_EQ(content.box.x, -1200);
    EXPECT_EQ(content.box.y, 0);
}

TEST(TextInput, takesWhatThePlayerHasTyped) {
    player one;
    formWindow window;
    one.tap("name");
    one.type("一二三四五六七八九");
    EXPECT_EQ(one.text("name"), "");                                             // read in the next tick
    one.pass(0.01);
    EXPECT_EQ(one.text("name"), "一二三四五六七八");
    EXPECT_EQ(window.name.text(), "一二三四五六七八");
    EXPECT_EQ(window.nChanges, 1);
    one.tap("number");
    one.type("12a3");
    one.pass(0.01);
    EXPECT_EQ(window.number.text(), "123");
    EXPECT_EQ(one.text("name"), "一二三四五六七八");                             // the input belongs to who opened it last
    EXPECT_EQ(window.nChanges, 1);
}
