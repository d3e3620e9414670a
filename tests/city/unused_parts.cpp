// Small helpers that no window uses yet.
#include "logic/ui/city/joystick.h"
#include "logic/ui/city/ui_text_pop.h"
#include "logic/ui/frame/frame_window.h"
#include "logic/update/http_zlib.h"
#include "tests/kit/city_player.h"
#include "tests/state/somebody.h"

TEST(Zlib, unpacksWhatItHasPacked) {
    std::string strLong;
    // The largest number is 19999 * 7919 = 158372081, which still fits an int. The text grows
    // beyond 149000 characters.
    for (int i = 0; i < 20000; ++i) strLong += std::to_string(i * 7919);
    // The length 3 must be given, because a plain literal would end at its zero byte and leave
    // only "a".
    for (const auto& str : {std::string(), std::string("a\0b", 3), strLong}) {
        const auto strZipped = http_zlib::zipFile(str);
        EXPECT_EQ(http_zlib::unzipString(strZipped), str);
        // A stream short of its last byte is refused as a whole and gives no partial text.
        EXPECT_EQ(http_zlib::unzipString(strZipped.substr(0, strZipped.size() - 1)), std::nullopt);
    }
    EXPECT_EQ(http_zlib::unzipString("no such stream"), std::nullopt);
}

TEST(Joystick, keepsItsKnobNear) {
    joystick stick(960);
    EXPECT_FALSE(stick.press(501, 600) || stick.press(100, 299));
    EXPECT_TRUE(stick.press(200, 500));
    stick.drag(200, 1000);
    EXPECT_EQ(stick.knobX, 200);
    // The press at 200,500 became the centre. The drag asks for 500 downwards but the knob goes 70
    // at most, so it stops at 500 + 70 = 570.
    EXPECT_NEAR(stick.knobY, 570, 1e-9);
    // This is 30 and 40 away from the centre, a distance of 50, so the knob follows the finger
    // exactly.
    stick.drag(230, 540);
    EXPECT_EQ(stick.knobX, 230);
    stick.lift();
    EXPECT_EQ(stick.knobY, 600);
}

TEST(TextPop, fadesWithinASecond) {
    player one;
    uiTextPop words;
    words.show("一", 100, 200);
    one.pass(0.6);
    words.show("二", point3{0, 0, 0});
    EXPECT_TRUE(one.sees("ui_textpop/text_0") && one.sees("ui_textpop/text_1"));
    // The first text is now 0.6 + 0.5 = 1.1 seconds old and gone, the second only 0.5. It keeps
    // its name text_1 although text_0 has left.
    one.pass(0.5);
    EXPECT_FALSE(one.sees("ui_textpop/text_0"));
    EXPECT_EQ(one.text("ui_textpop/text_1"), "二");
    EXPECT_TRUE(one.sees("ui_textpop/text_1"));
}

// The city page's own buttons lie over the buildings. A finger beside them is told to the game, and opens nothing.
TEST(StageTouches, pickABuilding) {
    cityPlayer he;
    listener ears;
    std::vector<int> tChosen;
    ears.onEvent<MainCityChoice>([&](const auto& choice) { tChosen.push_back(choice.eType); });
    he.one.host.widgets.press(320.5, 470), he.one.host.widgets.lift(320.5, 470);
    EXPECT_TRUE(he.one.host.hasPrinted("touch 320.5,470"));
    EXPECT_TRUE(tChosen.empty());

    // The spots are given in the scene and projected, so they need no screen numbers of their own.
    const auto at = [&](double x, double z) { return he.one.host.scene.project({x, 0.7, z}); };
    const auto tavern = at(-2.5, 4.6), hall = at(2.6, 4.9), lawn = at(0, 4.6);
    // The touch goes straight to the frame window and passes no widget. Three spots give two
    // choices, as the lawn between the buildings adds none.
    for (const auto& spot : {tavern, hall, lawn}) gHostCalls->enter([&] { gFrameWindow->on_touch_begin(spot.x, spot.y); });
    EXPECT_EQ(tChosen, (std::vector<int>{ECOT_DRUNKERY, ECOT_GANG}));
}
