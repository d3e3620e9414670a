/*
 * Sends events and touches to small listeners and compares what they wrote down with the expected
 * order. The listeners share one string, so its letters show who heard an event and when, even if
 * a listener removes others, destroys them or sends again meanwhile. Misuse, such as adding or
 * removing twice, is checked by the line it prints and by the listeners still working afterwards.
 */
#include "logic/ui/kit/ui_manager.h"
#include "tests/kit/player.h"

namespace {

struct Ping { int n = 0; };
struct Pong {};

// Writes down that it heard, and then does what the test wants.
struct ear final : eventOwner {
    ear(std::string& strHeard, char c) : eventOwner("ear"), strHeard(strHeard), c(c) { listen(); }
    // Apart from the constructor, so that a test can register an ear again after its removal, or
    // once too often.
    void listen() { onEvent(&ear::onPing); }
    void onPing(const Ping& ping) {
        strHeard += c;
        if (then) then(ping.n);
    }
    std::string& strHeard;
    const char c;
    std::function<void(int)> then;
};

struct anyEar final : eventOwner {
    anyEar() : eventOwner("anyEar") { onAny<Ping, Pong>(&anyEar::look); }
    void look() { ++nLooks; }
    int nLooks = 0;
};

} // namespace

TEST(Events, reachTheirListenersInOrderWhateverTheseDo) {
    player one;
    std::string strHeard;
    ear a(strHeard, 'a'), b(strHeard, 'b'), c(strHeard, 'c');
    // On the heap, so that another listener can destroy it in the middle of an event.
    auto d = std::make_unique<ear>(strHeard, 'd');
    ear e(strHeard, 'e');
    const auto ping = [&] { strHeard.clear(), sendEvent(Ping{}); return strHeard; };
    EXPECT_EQ(ping(), "abcde");

    a.then = [&](int) { gEventManager->removeEventListener<Ping>(a), gEventManager->removeEventListener<Ping>(b); };
    // The condition ends the recursion after the events 0, 1 and 2. In each of them c writes
    // before it sends the next, and e gets its turn only when the inner event has returned: a,
    // then c three times, then e three times.
    c.then = [&](int n) { d.reset(); if (n < 2) sendEvent(Ping{n + 1}); };
    EXPECT_EQ(ping(), "accce" "ee");            // b and d are gone before their turn; each inner event is delivered whole
    c.then = {}, a.then = {};
    a.listen();
    EXPECT_EQ(ping(), "cea");                    // who comes back stands last
    e.release();
    EXPECT_EQ(ping(), "ca");

    anyEar any;
    sendEvent(Ping{}), sendEvent(Pong{});
    EXPECT_EQ(any.nLooks, 2);
}

TEST(Events, reportMisuseAndGoOn) {
    player one;
    std::string strHeard;
    ear a(strHeard, 'a');
    a.listen();
    EXPECT_TRUE(one.host.hasPrinted("Error:Repeat to add the same event.   eventName:Ping     stack traceback:"));
    sendEvent(Ping{});
    // One letter for one event shows that the refused second registration left no double entry.
    EXPECT_EQ(strHeard, "a");
    gEventManager->removeEventListener<Ping>(a);
    // This has to be asked before the second removal, which prints that very line.
    EXPECT_FALSE(one.host.hasPrinted("Error:Repeat to remove"));
    gEventManager->removeEventListener<Ping>(a);
    EXPECT_TRUE(one.host.hasPrinted("Error:Repeat to remove the same event.   eventName:Ping     stack traceback:"));
}

TEST(Events, mayReplaceTheActionThatRuns) {
    std::string strDone;
    action next;
    // The action overwrites itself while it runs and reads strLong afterwards. If the assignment
    // destroyed the running closure, that text would be gone; its 100 characters make it too long
    // for the usual buffer inside a string.
    next = [&strDone, &next, strLong = std::string(100, 'x')] {
        next = [&strDone] { strDone += "second"; };
        strDone += strLong.substr(99);
    };
    next(), next();
    EXPECT_EQ(strDone, "xsecond");
    // An empty action does nothing when called, where an empty std::function would throw.
    action{}();
}

TEST(Touches, haveOneListenerForEachKindAndWidget) {
    player one;
    std::string strHeard;
    ear a(strHeard, 'a');
    const auto hear = [&](char c) { return [&strHeard, c](const touch& at) { strHeard += c + std::to_string(static_cast<int>(at.x)) + ' '; }; };
    const widget button{7777};
    gUiManager->addTouchEventListener(TouchClick, button, hear('c'), &a);
    gUiManager->addTouchEventListener(TouchMove, button, hear('m'), &a);
    gUiManager->addTouchEventListener(TouchMove, button, hear('x'), &a);
    EXPECT_TRUE(one.host.hasPrinted("addTouchMoveListener   stack traceback:"));
    gUiManager->uiTouch(TouchClick, {button, 1});
    gUiManager->uiTouch(TouchMove, {button, 2});
    gUiManager->uiTouch(TouchBegin, {button, 3});
    // The second listener for TouchMove was refused and the first one kept, so there is an m and
    // no x. TouchBegin has no listener and leaves nothing.
    EXPECT_EQ(strHeard, "c1 m2 ");
    gUiManager->removeTouchEventListener(TouchClick, button);
    gUiManager->removeTouchEventListener(TouchClick, button);
    EXPECT_TRUE(one.host.hasPrinted("removeTouchClickListener  stack traceback:"));
    gUiManager->addTouchEventListener(TouchEnd, {}, hear('e'), &a);
    EXPECT_TRUE(one.host.hasPrinted("Error: addTouchEndListener param error"));
    gUiManager->addTouchEventListener(9, button, hear('n'), &a);
    EXPECT_TRUE(one.host.hasPrinted("Error: add not find event type.  touchEventType:9"));
}
