/*
 * Raises the short notice, the question with two buttons and the waiting overlay, then reads the
 * widgets back by path to see what stands on the screen. Every test builds its player first and
 * drives it by taps, events and passing time. Questions share one dialog, so the tests turn on
 * which action it still holds after a second question, an empty action or the end of its asker.
 */
#include "logic/game.h"
#include "logic/ui/kit/ui_window.h"
#include "logic/ui/shared/access.h"
#include "tests/kit/player.h"

namespace {

const std::string strOk = "ui_teshutishi/Button_1", strCancel = "ui_teshutishi/Button_2";

// A window that asks.
struct askingWindow final : uiWindow {
    askingWindow() : uiWindow("askingWindow", "ui_hongdian.csd") {}
    // The action keeps a reference to the counter, so the counter has to outlive the question.
    void askFor(int& nAnswers) { ask("title", "content", [&nAnswers] { ++nAnswers; }); }
};

} // namespace

TEST(SimpleNotice, fitsItsTextAndGoesWithATap) {
    player one;
    // Returns a copy of the box. The second notice resizes the same widget, and a reference would
    // make both sizes equal.
    const auto boxOf = [&](std::string_view strPath) { return one.host.widgets.at(one.host.widgets.findPath(strPath)).box; };
    showSimpleNotice("短");
    const auto small = boxOf("ui_tips_small/Image_1");
    showSimpleNotice("一段很长的文字，它比一行能放下的文字还要长得多，所以要折成好几行，#{&C{200 0 0}C&红色的字#}也在里面");
    const auto big = boxOf("ui_tips_small/Image_1"), text = boxOf("ui_tips_small/Image_1/text_1");
    EXPECT_EQ(small.w, big.w);
    EXPECT_GT(big.h, small.h + 50);
    // The box grows in both directions around the fixed centre at 480, whatever its height.
    for (const auto& box : {small, big}) EXPECT_DOUBLE_EQ(box.y + box.h / 2, 480);
    EXPECT_DOUBLE_EQ(text.y + text.h / 2, big.h / 2);
    EXPECT_LE(text.w, 296);

    sendEvent(ShowSimpleNoticeWindow{});
    // Six bytes are two Chinese characters in UTF-8. The event carries no text, so the notice
    // comes back with the one it had.
    EXPECT_EQ(one.text("ui_tips_small/Image_1/text_1").substr(0, 6), "一段");
    one.tap("ui_tips_small");
    EXPECT_FALSE(one.sees("ui_tips_small"));
}

TEST(ConfirmNotice, runsTheActionOfTheLastQuestionOnly) {
    player one;
    std::string strDone;
    const auto add = [&](char c) { return [&strDone, c] { strDone += c; }; };
    showOkCancelWindow("title", "one", add('a'), add('b'));
    // Replaces the first question together with both its actions, so neither a nor b can reach
    // strDone.
    showOkCancelWindow("title", "two", add('c'));
    EXPECT_EQ(one.text("ui_teshutishi/text_content"), "two");
    one.tap(strOk);
    EXPECT_FALSE(one.sees("ui_teshutishi"));
    showOkCancelWindow("title", "three", {}, add('d'));
    one.tap(strOk);
    EXPECT_TRUE(one.sees("ui_teshutishi"));   // nothing to do on OK
    one.tap(strCancel);
    EXPECT_FALSE(one.sees("ui_teshutishi"));
    EXPECT_EQ(strDone, "cd");
}

TEST(ConfirmNotice, staysWhenItsActionAsksAgain) {
    player one;
    int nAnswers = 0;
    // The second question is asked while the action of the first is running. Closing the dialog
    // after that action would take the new question away.
    showOkCancelWindow("one", "", [&] { showOkCancelWindow("two", "", [&] { ++nAnswers; }); });
    one.tap(strOk);
    EXPECT_EQ(one.text("ui_teshutishi/text"), "two");
    one.tap(strOk);
    EXPECT_FALSE(one.sees("ui_teshutishi"));
    EXPECT_EQ(nAnswers, 1);
}

TEST(ConfirmNotice, outlivesItsAskerAndItsScene) {
    player one;
    int nAnswers = 0;
    auto asker = makeOwned<askingWindow>();
    asker->askFor(nAnswers);
    // The action goes with its asker while the question stays: OK still closes it, but nothing is
    // counted.
    asker.reset();
    gHostCalls->enter([] { showLogin(); });
    EXPECT_TRUE(one.sees("ui_teshutishi"));
    one.tap(strOk);
    EXPECT_FALSE(one.sees("ui_teshutishi"));
    EXPECT_EQ(nAnswers, 0);
}

TEST(WaitingOverlay, isHiddenByTheFirstThatEnds) {
    player one;
    EXPECT_FALSE(one.sees("ui_testloading"));
    sendEvent(ShowWaitingWindow{true});
    one.pass(0.5);
    const auto& spinner = one.host.widgets.at(one.host.widgets.findPath("ui_testloading/ProjectNode_1/Panel_1"));
    const double fFrame = spinner.fFrame;
    EXPECT_GT(fFrame, 0);
    // A second request must not start the animation again, so the frame is compared with the one
    // reached after half a second.
    sendEvent(ShowWaitingWindow{true});
    EXPECT_EQ(spinner.fFrame, fFrame);        // turns on
    gHostCalls->enter([] { showLogin(); });   // the login window is ready, and ends every wait
    EXPECT_FALSE(one.sees("ui_testloading"));
}
