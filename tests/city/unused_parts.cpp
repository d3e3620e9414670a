// Three small helpers that no window uses yet.
#include "logic/service/http_zlib.h"
#include "logic/ui/city/joystick.h"
#include "logic/ui/city/ui_text_pop.h"
#include "tests/kit/player.h"

TEST(Zlib, unpacksWhatItHasPacked) {
    std::string strLong;
    for (int i = 0; i < 20000; ++i) strLong += std::to_string(i * 7919);
    for (const auto& str : {std::string(), std::string("a\0b", 3), strLong}) {
        const auto strZipped = http_zlib::zipFile(str);
        EXPECT_EQ(http_zlib::unzipString(strZipped), str);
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
    EXPECT_NEAR(stick.knobY, 570, 1e-9);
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
    one.pass(0.5);
    EXPECT_FALSE(one.sees("ui_textpop/text_0"));
    EXPECT_EQ(one.text("ui_textpop/text_1"), "二");
    EXPECT_TRUE(one.sees("ui_textpop/text_1"));
}
