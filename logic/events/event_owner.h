#pragma once
#include "logic/events/event_manager.h"

#include <memory>
#include <vector>

// Whoever listens: a manager, a window, a part of a window. A part belongs to its owner and ends with it.
//
// release() takes effect at once: from then on no event, touch or answer reaches the object or its parts. The memory goes
// when the outermost host call has returned (see owned), so a tap or a tick may end its own window, page or whole scene.
class eventOwner {
public:
    explicit eventOwner(std::string_view strClassName, eventOwner* pOwner = nullptr);
    virtual ~eventOwner() { release(); }
    eventOwner(const eventOwner&) = delete;
    eventOwner& operator=(const eventOwner&) = delete;

    std::string_view getClassName() const { return strClassName; }
    void release();
    bool isReleased() const { return !pLife; }
    void own(eventOwner& part);                 // for parts that are no members, such as sub-windows

    // Wraps an answer that may come later than the end of this object; it is dropped then.
    template <class F> auto whileAlive(F f) const {
        return [pAlive = life(), f = std::move(f)]<class... A>(A&&... a) {
            if (!pAlive.expired()) f(std::forward<A>(a)...);
        };
    }
    std::weak_ptr<const void> life() const { return pLife; }

protected:
    // onEvent(&uiBagWindow::onTick), or onEvent<Tick>([this](const Tick& tick) { ... })
    template <class Self, class Event> void onEvent(void (Self::*handler)(const Event&)) {
        onEvent<Event>([self = static_cast<Self*>(this), handler](const Event& event) { (self->*handler)(event); });
    }
    template <class Event, class F> void onEvent(F f) {
        if (!isReleased()) gEventManager->addEventListener<Event>(*this, std::move(f));
    }
    // Several events that all mean "look again": onAny<EquipDataChg, UpdateBagShow>(&uiBagWindow::updateView)
    template <class... Events, class Self> void onAny(void (Self::*handler)()) {
        (onEvent<Events>([self = static_cast<Self*>(this), handler](const Events&) { (self->*handler)(); }), ...);
    }

    virtual void onRelease() {}                 // gives back what this object has changed in the host as a whole
    virtual void giveBack();

private:
    std::string_view strClassName;
    eventOwner* pOwner = nullptr;
    std::vector<eventOwner*> tParts;
    std::shared_ptr<const void> pLife = std::make_shared<char>();
};

// Every call of the host goes through enter(); what was let go inside is destroyed at its end. An error ends the call, not
// the program.
class hostCalls {
public:
    template <class F> void enter(F&& f) {
        ++nDepth;
        guard(f);
        if (nDepth == 1) finish();
        if (--nDepth == 0) bury();
    }
    // Runs when the outermost call is done with its work, or at once outside of any.
    void atEnd(action tAction);
    void retire(std::unique_ptr<eventOwner> pObject) { tReleased.push_back(std::move(pObject)); }
    void bury();
    ~hostCalls() { bury(); }

private:
    template <class F> static void guard(F&& f) {
        try {
            f();
        } catch (const std::exception& error) {
            report(error);
        }
    }
    static void report(const std::exception& error);
    void finish();

    int nDepth = 0;
    std::vector<action> tAtEnd;
    std::vector<std::unique_ptr<eventOwner>> tReleased;
};

// Holds a window or another owner of its own. Letting go of it ends it at once.
struct endLater { void operator()(eventOwner* pEnded) const; };
template <class T> using owned = std::unique_ptr<T, endLater>;
template <class T, class... A> owned<T> makeOwned(A&&... a) { return owned<T>(new T(std::forward<A>(a)...)); }

// The classes that other features make by name: pages, overlays, the windows behind the buttons of the city. Each feature
// adds its own at start; what is missing simply doesn't open.
class classTable {
public:
    template <class T> void add(std::string_view strClassName = nameOf<T>()) {
        tMakers[strClassName] = []() -> std::unique_ptr<eventOwner> { return std::make_unique<T>(); };
    }
    bool contains(std::string_view strClassName) const { return tMakers.contains(strClassName); }
    std::vector<std::string_view> getNames() const {
        std::vector<std::string_view> tNames;
        for (const auto& known : tMakers) tNames.push_back(known.first);
        return tNames;
    }
    template <class T = eventOwner> owned<T> make(std::string_view strClassName) const {
        const auto it = tMakers.find(strClassName);
        if (it == tMakers.end()) return nullptr;
        auto pMade = it->second();
        auto* pRight = dynamic_cast<T*>(pMade.get());
        if (pRight) pMade.release();
        return owned<T>(pRight);
    }

private:
    std::map<std::string_view, std::unique_ptr<eventOwner> (*)()> tMakers;
};
