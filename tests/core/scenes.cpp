/*
 * Replaces the pages of the main scene with small test pages and ends the scene at awkward
 * moments. Pages and popup share one counter of live objects, so a test can tell whether leaving
 * the scene destroyed them, even when a click handler or a tick of theirs is still running. The
 * fixture registers the pages first, enters the scene through the host, and counts once more after
 * the game is gone. The remaining tests look at the reports about a window that outlives the
 * scene, at the push settings sent to the device, and at how modules are found by name.
 */
#include "logic/events/battle.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/module_table.h"
#include "logic/ui/frame/frame_window.h"
#include "logic/ui/kit/sub_window.h"
#include "tests/kit/player.h"

#include <algorithm>

namespace {

constexpr std::string_view strPageLayout = "../tests/core/page.csd";

int nAlive = 0;   // objects of the classes below
struct counted {
    counted() { ++nAlive; }
    ~counted() { --nAlive; }
};

struct emptyPage final : uiPage, counted {
    emptyPage() : uiPage("emptyPage", strPageLayout) {}
};

struct popup final : uiWindow, counted {
    popup() : uiWindow("popup", "../tests/core/popup.csd") {
        onClick(child("close"), [this] { setVisible(false); });
        onClick(child("logout"), &popup::onLogout);
    }
    // Ends the whole scene, this window and the handler that runs, and goes on.
    void onLogout() {
        showLogin();
        // From here on the scene has ended, yet widgets, a member string and two new handlers are
        // still used. The object must therefore outlive its running handler, and what is
        // registered now must not be reported as left behind.
        child("close").setText("still here");
        strLong += getClassName();
        onClick(child("more"), &popup::onLogout);
        onEvent<Tick>([this](const Tick&) { strLong += 'x'; });
    }
    // A hundred characters don't fit into the string object itself in the common libraries, so a
    // use after destruction touches freed heap memory instead of passing unnoticed.
    std::string strLong = std::string(100, 'a');
};

// A page with a window of its own. It can end the scene in the middle of a tick.
struct busyPage final : uiPage, counted {
    busyPage() : uiPage("busyPage", strPageLayout) {
        onClick(child("first"), [this] { inner.open(); });
    }
    void tick(tickTime) override {
        // The flag is cleared before the scene ends, so one request leaves once. The append in the
        // next line then works on a page whose scene is already gone.
        if (std::exchange(bLeave, false)) showLogin();
        strLong += 'x';
    }
    subWindow<popup> inner{*this};
    std::string strLong = std::string(100, 'a');
    bool bLeave = false;
};

struct quietLoop final : eventOwner {
    quietLoop() : eventOwner("quietLoop") {}
};

// The main scene with pages of this test. Nobody fights in it.
class MainScene : public testing::Test {
protected:
    void SetUp() override {
        // The classes have to be registered before enter(), because the scene creates its pages by
        // these names.
        for (const auto* strPage : {"uiCareerWindow", "uiBattleWindow", "uiEquipWindow", "uiBagPackWindow"}) gClasses->add<emptyPage>(strPage);
        gClasses->add<busyPage>("uiMajorCityWindow");
        gClasses->add<quietLoop>("battleLogic");
        enter();
    }
    void TearDown() override {
        // The game is destroyed here and not with the fixture, so that the count below includes
        // what only the end of the game releases.
        one.reset();
        EXPECT_EQ(nAlive, 0);
    }
    void enter() {
        // A failed ASSERT leaves only this function; the calling test goes on.
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
        ASSERT_EQ(gGame->getCurSceneName(), "frameScene");
    }
    // The cast to a reference throws std::bad_cast if the page is of another class.
    busyPage& city() { return dynamic_cast<busyPage&>(*gFrameWindow->getPage(WI_CITY)); }
    // Without its first letter the word matches both "Error" and "error"; the reports use both
    // spellings.
    bool hasErrors() const { return one->host.hasPrinted("rror"); }

    std::unique_ptr<player> one = std::make_unique<player>();
};

} // namespace

TEST_F(MainScene, mayEndInATapOfItsWindow) {
    one->tap("first");
    EXPECT_TRUE(city().inner);
    one->tap("logout");
    EXPECT_EQ(gGame->getCurSceneName(), "loginScene");
    EXPECT_EQ(nAlive, 0);
    EXPECT_FALSE(hasErrors());
    one->pass(0.1);
    enter();
    // One object: five pages are registered, but neither the others nor the popup exist before
    // they are needed.
    EXPECT_EQ(nAlive, 1);
}

TEST_F(MainScene, mayEndInATickOfItsPage) {
    sendEvent(ChangeWindowEvent{WI_CAREER});
    city().inner.open();
    city().bLeave = true;
    one->pass(0.01);
    EXPECT_EQ(gGame->getCurSceneName(), "loginScene");
    EXPECT_EQ(nAlive, 0);
    EXPECT_FALSE(hasErrors());
    one->pass(1);                                // the queue has forgotten the popup
}

TEST_F(MainScene, reportsWhatItLeavesBehind) {
    // The window belongs to the test and not to the scene, so the change of scene can't destroy it
    // and has to report it.
    struct leftWindow final : uiWindow {
        leftWindow() : uiWindow("leftWindow", strPageLayout) {
            onClick(child("first"), [] {});
            onEvent<BattlePlayStart>([this](const auto&) { ++nHeard; });
        }
        int nHeard = 0;
    } left;
    gHostCalls->enter([] { showLogin(); });
    EXPECT_TRUE(one->host.hasPrinted("changeScene lastSceneName:frameScene"));
    EXPECT_TRUE(one->host.hasPrinted("Error: Not release event.  className:leftWindow eventName:BattlePlayStart"));
    EXPECT_TRUE(one->host.hasPrinted("Error: checkUiListener click  className:leftWindow   nObjIndex:"));
    EXPECT_TRUE(one->host.hasPrinted("error releaseAllWindow   nObjIndex:"));
    EXPECT_FALSE(left.isVisible());              // its layout is gone, but it still hears
    sendEvent(BattlePlayStart{});
    EXPECT_EQ(left.nHeard, 1);
    sendEvent(ShowSimpleNoticeWindow{"the overlays are still there"});
    EXPECT_TRUE(one->sees("ui_tips_small"));
}

TEST_F(MainScene, tellsTheDeviceWhenToCallThePlayerBack) {
    const auto pushes = [this] { return std::ranges::count_if(one->host.asked, [](const auto& str) { return str.starts_with("set_push_onoff"); }); };
    // The list of calls is not cleared between the entries, so the counts add up: 3 so far, then
    // 7, which means that the second entry made 4.
    EXPECT_EQ(pushes(), 3);
    gGame->nTeamId = 5;
    enter();
    EXPECT_EQ(pushes(), 7);
    EXPECT_EQ(std::ranges::count(one->host.asked, "set_push_onoff 19thchook 1 19:00:00"), 1);
}

TEST(Modules, areFoundByNameAndCalledByIndex) {
    player one;
    static constexpr hostModule first{.strName = "first"}, second{.strName = "second"};
    constexpr moduleCode tCode[] = {{"b/mod", &second}, {"a/mod", &first}, {"b/other", &second}};
    // The name ends at the blank, the empty pattern between the semicolons is skipped, and "?"
    // stands for the name. The order of the patterns decides and not that of the table: "a/mod"
    // wins although "b/mod" stands first.
    EXPECT_EQ(service_loader(" mod  argument", tCode, "a/?;;b/?"), &first);
    EXPECT_EQ(service_loader("other", tCode, "a/?;b/?"), &second);
    // The name is put in as it is. Were "a/../mod" resolved like a path, this might end up at
    // another entry.
    EXPECT_EQ(service_loader("../mod", tCode, "a/?;b/?"), nullptr);
    EXPECT_TRUE(one.host.hasPrinted("(../mod) main function not exist"));
    EXPECT_TRUE(one.host.hasPrinted("no module a/../mod\nno module b/../mod"));

    t0->start_module("nothing");
    EXPECT_FALSE(one.host.hasPrinted("Adding module (nothing)"));
    app_close_connect(1), app_timeout(99, 0.01);   // no handler, no module
    t0->shut_module(test_main_scene);
    EXPECT_TRUE(one.host.hasPrinted("remove module "));
}
