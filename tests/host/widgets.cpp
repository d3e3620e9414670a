// What the game relies on in the widget layer.
#include "tests/host/stand_in.h"

// The nested Text_1 comes first in the layout, yet the window's direct child wins, so depth counts
// before order. To reach the nested one, the search has to start at its panel.
TEST_F(StandIn, findsTheNearestChildFirst) {
    const int w = open(R"(<node><panel name="Panel_1"><text name="Text_1">far</text></panel><text name="Text_1">near</text></node>)");
    EXPECT_EQ(ui.get_window_text(ui.get_child_window(w, "Text_1")), "near");
    EXPECT_EQ(ui.get_window_text(ui.get_child_window(ui.get_child_window(w, "Panel_1"), "Text_1")), "far");
    EXPECT_GT(w, 1);   // widget 1 is nobody's
}

TEST_F(StandIn, ignoresCallsForNobody) {
    const int w = open("<node><text name=\"Text_1\">a</text></node>");
    ui.del_window(w);
    // The deleted window stands beside indexes such as -1, which a failed create_window_model
    // returns. So the game may pass a failed result on: setters do nothing, and getters answer
    // with an empty text, false or 0.
    for (const int nGone : {-1, 0, w, w + 1}) {
        ui.set_window_text(nGone, "b", false), ui.set_window_visible(nGone, true), ui.set_window_pos(nGone, 5, 5), ui.del_window(nGone);
        EXPECT_EQ(ui.get_window_text(nGone), "");
        EXPECT_FALSE(ui.get_window_visible(nGone));
        EXPECT_EQ(ui.get_window_posx(nGone) + ui.get_window_width(nGone), 0);
        EXPECT_EQ(ui.create_window_model(nGone, "js_tiewei.sklxml", ""), -1);
    }
    EXPECT_GT(open("<node/>"), w + 1);   // indexes are never used again
}

// A button inside a panel, on a window behind which another one lies.
TEST_F(StandIn, touchesReachWhatThePlayerSees) {
    // This window lies behind the next one and shows which touches fall through it. Its second
    // button, at x 200 to 300, is clear of the other window's panel, so a tap at 250 tells whether
    // the front window itself takes touches.
    const int below = open(R"(<node touch="1"><button name="below" x="0" y="0" w="100" h="100"/><button name="beside" x="200" y="0" w="100" h="100"/></node>)");
    const int w = open(R"(<node><panel name="panel" x="0" y="0" w="100" h="100"><button name="button" x="0" y="0" w="100" h="100"/></panel></node>)");
    const int panel = ui.get_child_window(w, "panel"), button = ui.get_child_window(w, "button");
    const std::string strTap = "begin button, end button, click button", strNone, strBelow = "begin below, end below, click below";
    EXPECT_EQ(tap(50, 50), strTap);

    // Each row switches one thing off, and strMeets tells who gets the tap at (50, 50) then.
    // Hiding uncovers what lies behind: without the button its panel is hit, without the panel the
    // window below. Disabling a button or a panel swallows the tap instead.
    struct { void (hostWidgets::*set)(int, bool); int nWidget; bool bOff, bOn; std::string strMeets; } const tCases[] = {
        {&hostWidgets::set_window_visible, button, false, true, "begin panel, end panel, click panel"},
        {&hostWidgets::set_window_visible, panel, false, true, strBelow},
        {&hostWidgets::set_window_enabled, button, false, true, strNone},     // a disabled button still covers what is behind it
        {&hostWidgets::set_window_enabled, panel, false, true, strNone},
        {&hostWidgets::set_window_enabled, w, false, true, strBelow},         // a disabled window lets touches through
        {&hostWidgets::set_window_check_enabled, button, false, true, strNone},
    };
    for (const auto& [set, nWidget, bOff, bOn, strMeets] : tCases) {
        (ui.*set)(nWidget, bOff);
        EXPECT_EQ(tap(50, 50), strMeets);
        (ui.*set)(nWidget, bOn);
        // Proves that switching back on restores everything, so that the next row starts from the
        // same state.
        EXPECT_EQ(tap(50, 50), strTap);
    }

    EXPECT_EQ(tap(250, 50), "begin beside, end beside, click beside");
    ui.set_window_modal(w, true);   // takes every touch while it is shown, but leaves its own buttons theirs
    // The point lies outside the panel, so the modal window itself is hit. It was opened second,
    // hence window2.
    EXPECT_EQ(tap(250, 50), "begin window2, end window2, click window2");
    EXPECT_EQ(tap(50, 50), strTap);
    ui.set_window_visible(w, false);
    // The window is still modal here, but a hidden one blocks nothing.
    EXPECT_EQ(tap(250, 50), "begin beside, end beside, click beside");
    const int row = open(R"(<node><panel name="row" x="0" y="0" w="100" h="100"><check name="check" x="0" y="0" w="100" h="100"/></panel></node>)");
    // The same call that makes a button swallow its taps lets them through on a check: the panel
    // around it is hit, so a tap on the row still counts.
    ui.set_window_check_enabled(ui.get_child_window(row, "check"), false);
    EXPECT_EQ(tap(50, 50), "begin row, end row, click row");
    ui.del_window(row);
    EXPECT_TRUE(ui.get_window_visible(button));   // its own flag, whatever its window shows
    ui.set_window_visible(below, false);
    // Nothing is left to hit: the front window has been hidden since the modal check, the row's
    // window is deleted, and this one is hidden now.
    EXPECT_EQ(tap(250, 50), strNone);
}

TEST_F(StandIn, dragsMoveTheListAndTapsPressTheRow) {
    // The nine rows are 60 high, so y = 100 falls into the second, row02. Together they are 540
    // high in a list of 300, which leaves rows beyond its lower edge.
    open(R"(<node><scroll name="list" x="0" y="0" w="300" h="300"><column><button name="row##" h="60" count="9"/></column></scroll></node>)");
    auto& finger = host.widgets;
    // Four pixels are too few for a drag: no move is reported, and the click still comes. Row and
    // list both get begin and end, but the click goes to the row alone.
    finger.press(50, 100), finger.drag(50, 104), finger.lift(50, 104);   // a finger that trembles
    EXPECT_EQ(touches(), "begin row02, begin list, end row02, end list, click row02");
    finger.press(50, 100), finger.drag(52, 70), finger.drag(52, 40), finger.lift(52, 40);
    // Moves carry the distance from the last point, not a position: from (50, 100) to (52, 70) is
    // 2 -30, and on to (52, 40) is 0 -30. Once the finger has dragged, no click follows, so
    // scrolling doesn't press a row.
    EXPECT_EQ(touches(), "begin row02, begin list, move row02 2 -30, move list 2 -30, move row02 0 -30, move list 0 -30, end row02, end list");
    finger.roll(50, 100, 0, -60);                                        // the mouse wheel
    EXPECT_EQ(touches(), "begin row02, begin list, move row02 0 -60, move list 0 -60, end row02, end list");
    // y = 320 would lie in the sixth row, which spans 300 to 360, but the list ends at 300.
    finger.press(50, 320), finger.lift(50, 320);                         // rows past the list's edge are cut off
    EXPECT_EQ(touches(), "");
}

TEST_F(StandIn, hidesAtTheEndOfAnAnimation) {
    const int w = open(R"(<node><text name="Text_1"><at frame="0"/><at frame="90" dy="-40" alpha="0"/></text></node>)");
    const auto play = [&](std::optional<frameRange> frames, animationState state) {
        // An earlier run may have hidden the window, so it is shown again before each play.
        ui.set_window_visible(w, true);
        ui.play_animation(w, true, frames, {});
        ui.set_animatioin_state(w, state);
    };
    play({}, {.bHideAtEnd = true, .bChildren = true});   // 90 frames, 60 a second
    // 90 frames at 60 a second take 1.5 seconds: at 1.49 the window still shows, at 1.51 it is
    // gone.
    host.step(1.49);
    EXPECT_TRUE(ui.get_window_visible(w));
    host.step(0.02);
    EXPECT_FALSE(ui.get_window_visible(w));
    // Only the window's own flag is cleared at the end. The child keeps its own, although the
    // animation ran on the children too.
    EXPECT_TRUE(ui.get_window_visible(ui.get_child_window(w, "Text_1")));

    // The speed is in frames a second and holds for the plays that follow: frames 0 to 60 now take
    // half a second.
    ui.set_window_animation_speed(w, 120, true);
    play(frameRange{0, 60}, {.bHideAtEnd = true, .bChildren = true});
    host.step(0.51);
    EXPECT_FALSE(ui.get_window_visible(w));
    // A loop has no end to hide at. The 60 seconds below are 120 rounds, and the window still
    // shows.
    play(frameRange{0, 60}, {.bLoop = true, .bHideAtEnd = true, .bChildren = true});
    host.step(60);
    EXPECT_TRUE(ui.get_window_visible(w));
}

TEST_F(StandIn, measuresTexts) {
    const int label = ui.get_child_window(open(R"(<node><text name="Text_1" w="100" h="28" size="20"/></node>)"), "Text_1");
    struct { std::string_view strText; bool bParse; double w, h; } const tCases[] = {
        {"", false, 0, 0},
        {"abc", false, 36, 28},
        {"战斗", false, 40, 28},
        {"战斗战斗战", false, 100, 28},
        {"战斗战斗战斗", false, 100, 56},                       // wrapped at the label's width
        {"战斗战斗战，", false, 80, 56},                        // no line begins with a closing mark ...
        {"#{&C{255 0 0}C&战斗战斗战}#！”", true, 80, 56},        // ... of another colour either
        {"战斗战斗10", false, 80, 56},                           // a number stays whole ...
        {"#{&C{255 0 0}C&战斗战1}#,050%", true, 72, 56},         // ... whatever its colours and signs
        {"战斗abcdefgh", false, 96, 56},                         // a word, too, but not one that no line holds
        {"战斗abcdefghi", false, 100, 56},
        {"战斗\\n胜利", false, 40, 56},                          // the two characters
        {"#{&C{255 0 0}C&战斗}#", true, 40, 28},                 // markup has no width ...
        {"#{&S{40}S&战}#", true, 40, 56},                        // ... but a size
        {"#{abc}#", false, 84, 28},                              // and is text when nobody asked to read it
    };
    for (const auto& [strText, bParse, w, h] : tCases) {
        ui.set_window_text(label, strText, bParse);
        EXPECT_EQ(ui.get_text_render_width(label), w) << strText;
        EXPECT_EQ(ui.get_text_render_height(label), h) << strText;
        EXPECT_EQ(ui.get_window_text(label), strText);
    }
    // Six characters need 120, so they wrap at 100 but fit one line once the label is 200 wide.
    ui.set_window_text(label, "战斗战斗战斗", false);
    ui.set_window_size(label, 200, 28);
    EXPECT_EQ(ui.get_text_render_height(label), 28);
    ui.set_window_font_size(label, 40);
    // At size 40 they need 240 of 200 and wrap again, into two lines of 56.
    EXPECT_EQ(ui.get_text_render_height(label), 112);
}

TEST_F(StandIn, placesWidgetsWhereTheGameSays) {
    const int w = open(R"(<node x="100" y="50" w="200" h="100"><panel name="box" x="10" y="20" w="60" h="40"/></node>)"), box = ui.get_child_window(w, "box");
    EXPECT_EQ(ui.get_window_posy(box), 20);
    ui.set_window_center_pos_by2D(box, 320, 480);                // a pixel of the screen, wherever its parent stands
    // The box is 60 by 40, so its corner lies 30 left of and 20 above the centre: 320 - 30 and 480
    // - 20.
    EXPECT_EQ(host.widgets.onScreen(box).x, 290);
    EXPECT_EQ(host.widgets.onScreen(box).y, 460);
    ui.set_window_edit_pos(box, 10, 90);                         // counted up from the lower edge
    // The parent is 100 high, so 90 up from its lower edge is 10 down from its upper one.
    EXPECT_EQ(ui.get_window_posy(box), 10);
    ui.set_window_scale(box, 0.5, 2);
    EXPECT_EQ(ui.get_window_width(box), 30);
    EXPECT_EQ(ui.get_window_original_width(box), 60);
}

TEST_F(StandIn, takesTypedText) {
    // With both flags off, letters and digits are taken alike; with one on, only that kind. The
    // limit of 8 cuts ten typed characters, and a line break is dropped while the text around it
    // stays.
    struct { std::string_view strBefore; int nMaxLength; bool bLetters, bDigits; std::string_view strTyped, strResult; } const tCases[] = {
        {"", 8, false, false, "无名侠客一二三四五六", "无名侠客一二三四"},   // characters, not bytes
        {"ab", 20, false, false, "c\nd", "abcd"},
        {"", 20, false, true, "1a2", "12"},
        {"", 20, true, false, "1a2", "a"},
    };
    for (const auto& [strBefore, nMaxLength, bLetters, bDigits, strTyped, strResult] : tCases) {
        // The field opens with strBefore in it, and what is typed is added behind.
        ui.showInputField(strBefore, nMaxLength, false, bLetters, bDigits);
        EXPECT_TRUE(ui.isInputFieldVisible() && !ui.isEndInput());
        host.widgets.input.type(strTyped);
        host.widgets.input.end();
        EXPECT_TRUE(!ui.isInputFieldVisible() && ui.isEndInput());
        EXPECT_EQ(ui.getEditBoxString(), strResult);
    }
    ui.showInputField("侠客", 8, false, false, false);
    // Takes away one whole character, not a byte of it, and the text can be read while the field
    // is still open.
    host.widgets.input.erase();
    EXPECT_EQ(ui.getEditBoxString(), "侠");
}

// A window without a layout goes on, and what it looked up becomes the draft of one.
TEST_F(StandIn, draftsTheLayoutOfAWindowThatHasNone) {
    // Lookups in this window give usable widgets though no layout names them. What is then done
    // with a widget decides its tag in the draft: a text set makes a text, a listener for taps a
    // button, a percentage a bar.
    const int w = ui.create_window("ui_mail.csd", -1);
    // Three rows with the same parts and consecutive numbers become a single node with a count of
    // 3, its digits replaced by ###.
    for (const char* strRow : {"row001", "row002", "row003"}) {
        const int row = ui.get_child_window(w, strRow);
        ui.set_window_text(ui.get_child_window(row, "Text_1"), "a", false);
        host.widgets.expectTouch(ui.get_child_window(row, "Button_1"), false);
    }
    ui.set_window_percent(ui.get_child_window(w, "LoadingBar_1"), 50);
    ui.del_window(w);
    // A window without any layout counts as one fault, not one for each widget it looked up.
    ASSERT_EQ(host.widgets.faults().size(), 1u);
    EXPECT_NE(host.widgets.faults()[0].find("there is no layout ui_mail.xml"), std::string::npos);
    std::stringstream draft;
    draft << std::ifstream(folder / "drafts/ui_mail.xml").rdbuf();
    EXPECT_EQ(draft.str(), R"(<node>
  <column>
    <node name="row###" count="3">
      <column>
        <text name="Text_1" />
        <button name="Button_1" />
      </column>
    </node>
    <bar name="LoadingBar_1" />
  </column>
</node>
)");
}

// Here the layout exists, so each lack is a fault of its own, told in the order of the calls and
// with the path from the window down. The flag of expectTouch tells a drag from a tap, and so
// which advice is given.
TEST_F(StandIn, reportsWhatALayoutLacks) {
    const int w = open(R"(<node><panel name="Panel_1"/><text name="Text_1"/><panel name="Panel_2"/></node>)");
    ui.set_window_text(ui.get_child_window(ui.get_child_window(w, "Panel_1"), "Text_9"), "a", false);
    host.widgets.expectTouch(ui.get_child_window(w, "Text_1"), false);
    host.widgets.expectTouch(ui.get_child_window(w, "Panel_2"), true);
    ui.del_window(w);
    const std::vector<std::string> tExpected{R"(window1/Panel_1 lacks <text name="Text_9"/>)", "window1/Text_1 is listened to, but takes no touches: give it touch=\"1\"",
                                             "window1/Panel_2 is dragged: make it a <scroll>, so that drags that start on its parts reach it"};
    EXPECT_EQ(host.widgets.faults(), tExpected);
}
