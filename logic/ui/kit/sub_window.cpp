/*
 * Makes a slot's window when it is first shown, hides lasting windows with their owner, and
 * destroys the closed windows of other slots from a ticked queue.
 */
#include "logic/ui/kit/sub_window.h"

void uiWindow::setVisible(bool bShow) {
    bVisible = bShow;
    nShown += bShow;
    uiPart::setVisible(bShow);
    if (bShow) return;
    for (auto* pSlot : tLasting) pSlot->close();
}

action uiWindow::closing() {
    // Each showing raises nShown, so a number kept from an earlier visit no longer matches and the
    // call does nothing.
    return whileAlive([this, nVisit = nShown] { if (nVisit == nShown) setVisible(false); });
}

uiWindow* subWindowSlot::show() {
    if (pHidesWith && !pHidesWith->isVisible()) return nullptr;
    if (!window) {
        window = make();
        if (!window) return nullptr;
        owner.own(*window);
        if (gDelWindows && !pHidesWith) gDelWindows->addDelWindow(*this);
    }
    window->setVisible(true);
    return window.get();
}

void delWindowQueue::addDelWindow(subWindowSlot& slot, tickTime nDelay) { delWindows.push_back({&slot, slot.window->life(), {nDelay}}); }

void delWindowQueue::tick(tickTime dt) {
    if (delWindows.empty()) return;
    auto& head = delWindows.front();
    // An expired window may have taken its slot with it, so pSlot is followed only while pAlive
    // holds.
    if (!head.pAlive.expired()) {
        if (head.pSlot->window->isVisible() || !head.hidden.advance(dt)) return;
        head.pSlot->window.reset();
    }
    delWindows.pop_front();
}
