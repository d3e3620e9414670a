/*
 * Keeps layouts and touch listeners under their owner and the scene they were registered in, and
 * hands a host touch to the listener that its widget has for that kind. Layouts without a parent
 * go into windowsTable, listeners into one map per kind. An owner that ends drops both through
 * forget(), while releaseAllWindow() and checkUiListener() report and drop what a finished scene
 * still holds.
 */
#include "logic/ui/kit/ui_manager.h"

#include "logic/text/text.h"

#include <algorithm>

widget uiManager::createWindowFactory(const eventOwner& owner, std::string_view strLayout, widget parent) {
    const widget root{g_uimgr->create_window(strLayout, parent.nIndex)};
    root.setVisible(true);
    // A layout made under a parent gets no record, so the releases by owner and by scene pass it
    // over and count() leaves it out.
    if (!parent) windowsTable.push_back({&owner, owner.getClassName(), gEventManager->getSceneName(), root});
    return root;
}

void uiManager::releaseWindowFactory(const eventOwner& owner) {
    std::erase_if(windowsTable, [&](const auto& record) {
        if (record.pOwner == &owner) g_uimgr->del_window(record.root.nIndex);
        return record.pOwner == &owner;
    });
}

void uiManager::releaseWindowFactory(widget root) {
    g_uimgr->del_window(root.nIndex);
    // A root that was made under a parent isn't in the table. Its widget is deleted all the same,
    // and finding no record is no error.
    const auto it = std::ranges::find(windowsTable, root, &windowRecord::root);
    if (it != windowsTable.end()) windowsTable.erase(it);
}

void uiManager::releaseAllWindow(std::string_view strLastScene) {
    std::erase_if(windowsTable, [&](const auto& record) {
        // What was registered while the scene name was empty belongs to no scene and outlives this
        // call.
        if (record.strSceneName.empty() || record.strSceneName != strLastScene) return false;
        print(text("error releaseAllWindow   nObjIndex:", record.root.nIndex, "    className:", record.strClassName));
        g_uimgr->del_window(record.root.nIndex);
        return true;
    });
}

namespace {

// The words of the reports, by kind; their blanks are part of them.
struct touchWords { std::string_view strLabel, strName, strAddAgain, strRemoveNone; };
// The kind is used as the index, so the rows must keep the order of touchEventType.
constexpr touchWords tWords[touchKinds] = {
    {"begin", "addTouchBeginListener", "addTouchBeginListener   ", "removeTouchBeginListener   "},
    {"end", "addTouchEndListener", "addTouchEndListener  ", "removeTouchEndListener   "},
    {"move", "addTouchMoveListener", "addTouchMoveListener   ", "removeTouchMoveListener   "},
    {"enter", "addTouchEnterListener", "addTouchEnterListener   ", "removeTouchEnterListener   "},
    {"leave", "addTouchLeaveListener", "addTouchLeaveListener   ", "removeTouchLeaveListener   "},
    {"click", "addTouchClickListener", "", "removeTouchClickListener  "},
};

} // namespace

void uiManager::addTouchEventListener(int eKind, widget target, touchListener callFun, const eventOwner* pOwner) {
    if (eKind < 0 || eKind >= touchKinds) return print(text("Error: add not find event type.  touchEventType:", eKind));
    auto& tTable = touchEventTables[eKind];
    // The first listener stays and the new one is dropped. To replace a listener, remove the old
    // one first.
    if (tTable.contains(target)) return print(text(tWords[eKind].strAddAgain, stackTrace()));
    if (!target || !callFun || !pOwner) return print(text("Error: ", tWords[eKind].strName, " param error"));
    tTable.emplace(target, touchRecord{pOwner, pOwner->getClassName(), gEventManager->getSceneName(), std::move(callFun)});
    // Reached only by a listener that was accepted, so the hook hears nothing of refused ones.
    if (onListen) onListen(eKind, target);
}

void uiManager::removeTouchEventListener(int eKind, widget target) {
    if (eKind < 0 || eKind >= touchKinds) return print(text("Error: remove not find event type.  touchEventType:", eKind));
    if (!touchEventTables[eKind].erase(target)) print(text(tWords[eKind].strRemoveNone, stackTrace()));
}

void uiManager::uiTouch(touchEventType eKind, const touch& at) {
    const auto it = touchEventTables[eKind].find(at.target);
    // A touch on a widget without a listener for this kind is dropped silently. It isn't passed on
    // to a parent.
    if (it == touchEventTables[eKind].end()) return;
    const auto callFun = it->second.callFun;   // a copy: the listener may remove itself
    callFun(at);
}

void uiManager::checkUiListener(std::string_view strScene) {
    for (int eKind = 0; eKind < touchKinds; ++eKind)
        std::erase_if(touchEventTables[eKind], [&](const auto& item) {
            const auto& [target, record] = item;
            // The scene compared is the one noted when the listener was added, not the one that
            // runs now.
            if (record.strSceneName.empty() || record.strSceneName != strScene) return false;
            print(text("Error: checkUiListener ", tWords[eKind].strLabel, "  className:", record.strClassName, "   nObjIndex:", target.nIndex));
            return true;
        });
}

void uiManager::forget(const eventOwner& owner) {
    // One owner may listen on many widgets and for several kinds, so all the maps are searched by
    // owner, not by widget.
    for (auto& tTable : touchEventTables) std::erase_if(tTable, [&](const auto& item) { return item.second.pOwner == &owner; });
    releaseWindowFactory(owner);
}

std::size_t uiManager::count(const eventOwner& owner) const {
    std::size_t n = std::ranges::count(windowsTable, &owner, &windowRecord::pOwner);
    for (const auto& tTable : touchEventTables) n += std::ranges::count_if(tTable, [&](const auto& item) { return item.second.pOwner == &owner; });
    return n;
}
