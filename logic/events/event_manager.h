#pragma once
#include "logic/globals.h"

#include <concepts>
#include <deque>
#include <functional>
#include <map>
#include <utility>

class eventOwner;

// The name of a struct or class, as the code spells it, without its namespaces.
template <class Type> constexpr std::string_view nameOf() {
    std::string_view strName = __PRETTY_FUNCTION__;
    strName = strName.substr(0, strName.find_first_of(";]", strName.find(" = ")));
    return strName.substr(strName.find_last_of(" :") + 1);
}

// Something to do later. It may be absent, and may replace itself while it runs.
class action {
public:
    action() = default;
    template <class F> requires std::invocable<F&> action(F f) : f(std::move(f)) {}
    explicit operator bool() const { return static_cast<bool>(f); }
    void operator()() const {
        if (const auto fCopy = f) fCopy();
    }

private:
    std::function<void()> f;
};

// Delivers each event at once to all its listeners, in the order of registration. An event is a struct; whoever listens
// is an eventOwner and registers with its onEvent. Listeners may come, go and send during a delivery.
class eventManager {
public:
    template <class Event> void sendEvent(const Event& event) { deliver(&tKey<Event>, &event); }
    template <class Event> void addEventListener(eventOwner& owner, std::function<void(const Event&)> callFun) {
        add(&tKey<Event>, nameOf<Event>(), owner, [callFun = std::move(callFun)](const void* pEvent) { callFun(*static_cast<const Event*>(pEvent)); });
    }
    template <class Event> void removeEventListener(const eventOwner& owner) { remove(&tKey<Event>, nameOf<Event>(), owner); }
    void forget(const eventOwner& owner);

    // Whatever registers belongs to the scene of that moment.
    void setSceneName(std::string_view strName) { strSceneName = strName; }
    std::string_view getSceneName() const { return strSceneName; }
    // Reports what a scene has left behind.
    void checkEventListener(std::string_view strScene) const;
    std::size_t count(const eventOwner& owner) const;

private:
    template <class Event> static constexpr char tKey = 0;   // its address names the event
    using anyListener = std::function<void(const void*)>;
    struct entry {
        const eventOwner* pOwner;   // none once it was removed; the entry goes when no delivery walks the list
        std::string_view strClassName, strSceneName;
        anyListener callFun;
    };
    struct listenerList {
        std::string_view strEventName;
        std::deque<entry> tEntries;   // stay where they are when others come
    };

    void add(const void* pKey, std::string_view strEvent, eventOwner& owner, anyListener callFun);
    void remove(const void* pKey, std::string_view strEvent, const eventOwner& owner);
    void deliver(const void* pKey, const void* pEvent);
    void sweep();

    std::map<const void*, listenerList> normalEventTable;
    std::string_view strSceneName;
    int nDepth = 0;
    bool bRemoved = false;
};

template <class Event> void sendEvent(const Event& event) { gEventManager->sendEvent(event); }

// An event that is kept, to be sent later.
template <class Event> action later(Event event) {
    return [event = std::move(event)] { sendEvent(event); };
}
