#pragma once
#include "logic/ui/kit/ui_window.h"

#include <cmath>

// A finger that pushes a page aside, to the next or to the one before. Its reports are a few pixels each, so those of one
// period add up, and far enough they turn the page, once a period.
//     uiSwipe swipe{*this, mainWindow, 500ms, &uiCareerWindow::onRight, &uiCareerWindow::onLeft};
class uiSwipe final : public uiPart {
public:
    template <class Window> uiSwipe(Window& owner, widget page, tickTime nPeriod, void (Window::*toRight)(), void (Window::*toLeft)())
        : uiPart("uiSwipe", owner, page), turn([&owner, toRight, toLeft](bool bRight) { (owner.*(bRight ? toRight : toLeft))(); }), period{nPeriod, nPeriod} {
        onTouch(TouchMove, page, &uiSwipe::onMove);
        onEvent<Tick>([this](const Tick& tick) { period.advance(tick.nPassed); });
    }

private:
    void onMove(const touch& moved) {
        constexpr double nFarEnough = 50;
        if (period.isOver()) period.nPassed = {}, fWay = 0, bTurned = false;
        fWay += moved.x;
        if (bTurned || std::abs(fWay) <= nFarEnough) return;
        bTurned = true;
        turn(fWay > 0);
    }

    const std::function<void(bool bRight)> turn;
    timer period;                            // begins with its first report
    double fWay = 0;
    bool bTurned = false;
};
