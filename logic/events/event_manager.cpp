/*
 * Keeps a list of listeners for each event type and calls them in turn when an event is sent.
 * Removing a listener only blanks its owner; sweep erases the entry once no delivery is running.
 * Entries hold raw owner pointers, so an owner must be forgotten before it is destroyed.
 */
#include "logic/events/event_manager.h"

#include "logic/events/event_owner.h"
#include "logic/text/text.h"

#include <algorithm>

void eventManager::add(const void* pKey, std::string_view strEvent, eventOwner& owner, anyListener callFun) {
    auto& tList = normalEventTable[pKey];
    tList.strEventName = strEvent;
    if (std::ranges::find(tList.tEntries, &owner, &entry::pOwner) != tList.tEntries.end())
        return print(text("Error:Repeat to add the same event.   eventName:", strEvent, "     ", stackTrace()));
    tList.tEntries.push_back({&owner, owner.getClassName(), strSceneName, std::move(callFun)});
}

void eventManager::remove(const void* pKey, std::string_view strEvent, const eventOwner& owner) {
    auto& tEntries = normalEventTable[pKey].tEntries;
    const auto it = std::ranges::find(tEntries, &owner, &entry::pOwner);
    if (it == tEntries.end()) return print(text("Error:Repeat to remove the same event.   eventName:", strEvent, "     ", stackTrace()));
    // The listener may be removing itself from inside its own callFun, and erasing the entry here
    // would destroy that function while it runs.
    it->pOwner = nullptr;
    bRemoved = true;
    sweep();
}

void eventManager::forget(const eventOwner& owner) {
    for (auto& [pKey, tList] : normalEventTable)
        for (auto& listener : tList.tEntries)
            if (listener.pOwner == &owner) listener.pOwner = nullptr, bRemoved = true;
    sweep();
}

void eventManager::deliver(const void* pKey, const void* pEvent) {
    const auto it = normalEventTable.find(pKey);
    if (it == normalEventTable.end()) return;
    // The destructor lowers the depth even if a listener throws. When a listener sends another
    // event, nDepth goes 1, 2, 1, 0, and entries are erased at 0 only.
    const struct walk {
        eventManager& manager;
        explicit walk(eventManager& manager) : manager(manager) { ++manager.nDepth; }
        ~walk() { --manager.nDepth, manager.sweep(); }
    } walk(*this);
    auto& tEntries = it->second.tEntries;
    // n is taken before the loop, so a listener that joins during the delivery waits for the next
    // event.
    for (std::size_t i = 0, n = tEntries.size(); i < n; ++i)
        if (tEntries[i].pOwner) tEntries[i].callFun(pEvent);
}

void eventManager::sweep() {
    // The depth is tested first, so bRemoved stays set for the sweep that ends the outermost
    // delivery.
    if (nDepth > 0 || !std::exchange(bRemoved, false)) return;
    for (auto& [pKey, tList] : normalEventTable) std::erase_if(tList.tEntries, [](const auto& listener) { return !listener.pOwner; });
}

void eventManager::checkEventListener(std::string_view strScene) const {
    if (strScene.empty()) return;
    for (const auto& [pKey, tList] : normalEventTable)
        for (const auto& listener : tList.tEntries)
            if (listener.pOwner && listener.strSceneName == strScene) print(text("Error: Not release event.  className:", listener.strClassName, " eventName:", tList.strEventName));
}

std::size_t eventManager::count(const eventOwner& owner) const {
    std::size_t n = 0;
    for (const auto& [pKey, tList] : normalEventTable) n += std::ranges::count(tList.tEntries, &owner, &entry::pOwner);
    return n;
}
