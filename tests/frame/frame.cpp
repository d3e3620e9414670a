/*
 * Checks which calls the frame window makes on its pages, item displays and scene, and in which
 * order. Logging classes are registered under the names by which the frame makes the real ones,
 * and each appends a line to one shared log. The fixture registers them and then logs in, which
 * builds the frame. Tests send events through during(), which empties the log first and returns
 * what the call has added. The last test works without the fixture, since its page has to fail
 * while the frame is being built.
 */
#include "logic/events/battle.h"
#include "logic/events/login.h"
#include "logic/events/player.h"
#include "logic/game.h"
#include "logic/text/text.h"
#include "logic/ui/frame/frame_window.h"
#include "tests/kit/player.h"

#include <algorithm>

namespace {

// Pages and displays that write down what the frame asks of them, in the place of the real ones.
std::vector<std::string> tFrameLog;

// The window id in front of each line tells the pages apart. As the constructor logs too, a test
// sees when a page is made, and that it isn't made again.
template <int nWindowId> struct loggedPage final : uiPage {
    loggedPage() : uiPage("loggedPage", "parts/bottombar.csd") { log("made"); }
    // Logs each call, even if the page is hidden already, so repeated "1 hidden" lines belong to
    // the expected order.
    void setVisible(bool bShow) override { uiPage::setVisible(bShow), log(bShow ? "shown" : "hidden"); }
    // Counted instead of logged, so that passing time adds nothing to the log.
    void tick(tickTime) override { ++nTicks; }
    void onMelting() override { log("melts"); }
    void log(std::string_view str) { tFrameLog.push_back(text(nWindowId, " ", str)); }
    int nTicks = 0;
};

struct loggedDisplay final : uiItemDisplay {
    loggedDisplay() : uiItemDisplay("loggedDisplay", "ui_hongdian.csd") {}
    // Reads the id without asking whether there is one, so the frame has to hold back an item that
    // has none.
    void setItem(const ShowItemInfo& item) override { tFrameLog.push_back(text("item ", *item.nItemId)); }
};

struct loggedCity final : cityScene {
    loggedCity() : cityScene("loggedCity") {}
    void on_touch_begin(double, double) override {}
    void setSceneType(int nWindowId) override { tFrameLog.push_back(text("scene ", nWindowId)); }
};

// Takes the place of battleLogic in the last test, where the login needs no fights.
struct emptyLoop final : eventOwner {
    emptyLoop() : eventOwner("emptyLoop") {}
};
struct brokenPage final : uiPage {
    brokenPage() : uiPage("brokenPage", "parts/bottombar.csd") { throw std::runtime_error("broken"); }
};

// Notes the events that the frame itself sends after a login, in the same log as the page calls,
// so that their order shows as well.
struct frameEvents : eventOwner {
    frameEvents() : eventOwner("frameEvents") {
        onEvent<BattleSearching>([](const auto&) { tFrameLog.push_back("search"); });
        onEvent<ShowReportWindow>([](const auto& event) { tFrameLog.push_back(event.bShow ? "report" : "no report"); });
    }
};

class FrameWindow : public testing::Test {
protected:
    // The members exist before this body runs, so the login at its end already finds the listeners
    // of frameEvents.
    FrameWindow() {
        *gClasses = {};                      // these stand for the real ones
        // The one real class here, as it is what the tests are about.
        gClasses->add<uiFrameSceneWindow>();
        gClasses->add<loggedPage<WI_CITY>>("uiMajorCityWindow");
        gClasses->add<loggedPage<WI_CAREER>>("uiCareerWindow");
        gClasses->add<loggedPage<WI_BAG>>("uiBagPackWindow");
        gClasses->add<loggedDisplay>("uiDetailInfo");
        gClasses->add<loggedDisplay>("uiCommonNoticeWindow");
        gClasses->add<loggedCity>("sceneManager");
        // Has to come last: the login makes the frame and its first page from the classes
        // registered above.
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    }
    // Runs f as a call from the host and returns a copy of the log, without anything logged
    // before.
    template <class F> std::vector<std::string> during(F f) {
        tFrameLog.clear();
        gHostCalls->enter(f);
        return tFrameLog;
    }
    using steps = std::vector<std::string>;

    player one;
    frameEvents events;
};

} // namespace

TEST_F(FrameWindow, opensOnTheCityAndReportsTheIdleHoursOnce) {
    // The fixture's constructor has already logged this, so there is no during() here.
    EXPECT_EQ(tFrameLog, (steps{"1 made", "1 shown", "scene 1", "search", "report"}));
    gHostCalls->enter(showLogin);
    // A second login makes a new city page, but the report of the idle hours is not asked for
    // again.
    EXPECT_EQ(during([] { sendEvent(LoginFinishEvent{}); }), (steps{"1 made", "1 shown", "scene 1", "search"}));
}

TEST_F(FrameWindow, showsOnePageAtATime) {
    // The cases run one after the other on the same frame, so each list depends on the pages made
    // before it. Every page made so far is hidden first, then the wanted one is made if need be
    // and shown. For 77 no page is registered: nothing is shown, yet the scene still changes.
    const struct { int nWindowId; steps expected; } tCases[] = {
        {WI_CAREER, {"1 hidden", "2 made", "2 shown", "scene 2"}},
        {WI_CAREER, {"1 hidden", "2 hidden", "2 shown", "scene 2"}},   // the page that is shown is shown anew
        {77, {"1 hidden", "2 hidden", "scene 77"}},
        {WI_CITY, {"1 hidden", "2 hidden", "1 shown", "scene 1"}},
    };
    for (const auto& [nWindowId, expected] : tCases) {
        EXPECT_EQ(during([&] { sendEvent(ChangeWindowEvent{nWindowId}); }), expected) << nWindowId;
        EXPECT_EQ(gFrameWindow->getWindowType(), nWindowId);
    }
    // The cast to a reference throws if the frame holds another class under this id.
    const auto& career = dynamic_cast<loggedPage<WI_CAREER>&>(*gFrameWindow->getPage(WI_CAREER));
    one.pass(0.05);
    // The last case left the career page hidden. 0.05 seconds in steps of 0.01 make 5 ticks, and
    // the events before it took no time.
    EXPECT_EQ(career.nTicks, 5) << "hidden pages go on";
}

TEST_F(FrameWindow, meltingOpensOnABagPageThatWasNeverShown) {
    // The page must be made and shown before it is told to melt.
    EXPECT_EQ(during([] { sendEvent(JumpToMeltingWindow{}); }), (steps{"1 hidden", "5 made", "5 shown", "scene 5", "5 melts"}));
}

TEST_F(FrameWindow, itemDetailsStayUntilThePageChanges) {
    // Of the four items only the goods and the worn piece open a display. Money doesn't, nor do
    // goods without an id.
    EXPECT_EQ(during([] {
        sendEvent(ShowItemInfo{EIT_GOODS, 5001, 3});
        sendEvent(ShowItemInfo{EIT_BODY_EQUIP, 17});
        sendEvent(ShowItemInfo{EIT_MONEY, 9});
        sendEvent(ShowItemInfo{EIT_GOODS});
    }), (steps{"item 5001", "item 17"}));
    // Counts the roots by the layout that loggedDisplay loads, since both displays share one name.
    const auto shown = [&] { return std::ranges::count_if(one.host.widgets.family(-1).children, [&](int w) { return one.host.widgets.at(w).strName == "ui_hongdian" && one.host.widgets.isShown(w); }); };
    EXPECT_EQ(shown(), 2);
    // The city is the current page already, and the change clears the displays all the same.
    during([] { sendEvent(ChangeWindowEvent{WI_CITY}); });
    EXPECT_EQ(shown(), 0);
}

// Each waits for its time at the head of the queue; one that stays open holds up those behind it.
TEST_F(FrameWindow, closedSubWindowsGoOneAfterTheOther) {
    subWindow<> first(*gFrameWindow, "uiDetailInfo"), second(*gFrameWindow, "uiDetailInfo");
    first.open(), second.open();
    // The second is closed first, but its time doesn't run while the first is open at the head of
    // the queue.
    second.close();
    one.pass(1);
    EXPECT_TRUE(first && second);
    first.close();
    one.pass(0.3);
    // Opening again stops the count but keeps the 0.3 seconds. With 0.19 and 0.01 more after the
    // next close it reaches 0.5.
    first.open();
    one.pass(1);
    first.close();
    one.pass(0.19);
    EXPECT_TRUE(first);
    one.pass(0.01);
    EXPECT_FALSE(first) << "half a second hidden, in all";
    // Only now does the second one's own half second run: 0.49 and 0.01.
    one.pass(0.49);
    EXPECT_TRUE(second);
    one.pass(0.01);
    EXPECT_FALSE(second);
}

TEST_F(FrameWindow, overlaysOutliveTheScenes) {
    EXPECT_TRUE(one.host.hasPrinted("changeScene lastSceneName:loginScene"));
    EXPECT_FALSE(one.host.hasPrinted("className:ui")) << "a window is reported as left behind";
    during([] { sendEvent(UpdatePlayerExpChange{100}); });
    EXPECT_FALSE(one.sees("ui_shengji"));
    // The second number makes the difference: 100 alone leaves the window closed, 100 with 2 opens
    // it.
    during([] { sendEvent(UpdatePlayerExpChange{100, 2}); });
    EXPECT_TRUE(one.sees("ui_shengji"));
    one.pass(0.5);
    one.pass(5);
    EXPECT_FALSE(one.sees("ui_shengji"));
}

// An error ends the call, not the program.
TEST(Frame, aPageThatFailsLeavesNoFrame) {
    player one;
    gClasses->add<emptyLoop>("battleLogic");
    gClasses->add<brokenPage>("uiMajorCityWindow");
    gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    // The text of the exception that the page's constructor threw, caught at the edge of the host
    // call.
    EXPECT_TRUE(one.host.hasPrinted("Error: broken"));
    EXPECT_EQ(gFrameWindow, nullptr);
}
