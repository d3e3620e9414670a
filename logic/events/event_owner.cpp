/*
 * Ends listeners as a tree. release() clears the life token, runs the hook, releases the parts
 * from the last added to the first and then leaves its owner's list. endLater releases at once but
 * hands the memory to hostCalls, which keeps it until bury().
 */
#include "logic/events/event_owner.h"

#include "logic/text/text.h"

eventOwner::eventOwner(std::string_view strClassName, eventOwner* pOwner) : strClassName(strClassName) {
    if (pOwner) pOwner->own(*this);
}

void eventOwner::own(eventOwner& part) {
    part.pOwner = this;
    tParts.push_back(&part);
}

void eventOwner::release() {
    // The destructor comes here again after endLater; the cleared token makes that second call
    // return at once.
    if (!std::exchange(pLife, nullptr)) return;
    onRelease();
    while (!tParts.empty()) {
        auto* pPart = tParts.back();
        tParts.pop_back();
        pPart->pOwner = nullptr;
        pPart->release();
    }
    giveBack();
    if (pOwner) std::erase(pOwner->tParts, this);
}

void eventOwner::giveBack() {
    if (gEventManager) gEventManager->forget(*this);   // the game shell is older than the event manager
}

void endLater::operator()(eventOwner* pEnded) const {
    pEnded->release();
    gHostCalls->retire(std::unique_ptr<eventOwner>(pEnded));
}

void hostCalls::atEnd(action tAction) {
    if (nDepth == 0) return tAction();
    tAtEnd.push_back(std::move(tAction));
}

void hostCalls::finish() {
    // Each batch is moved out before it is walked, so an action may queue further ones; the loop
    // runs those too.
    while (!tAtEnd.empty())
        for (const auto& tAction : std::exchange(tAtEnd, {})) guard(tAction);
}

// An object that is destroyed may let go of further ones.
void hostCalls::bury() {
    while (!tReleased.empty()) std::exchange(tReleased, {}).clear();
}

void hostCalls::report(const std::exception& error) { print(text("Error: ", error.what())); }
