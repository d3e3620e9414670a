#include "logic/events/ui.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// Tells the player that the game waits for something. Whoever is first to end a wait hides it.
class uiWaitingWindow final : public uiWindow {
public:
    uiWaitingWindow() : uiWindow("uiWaitingWindow", "ui_testloading.csd") {
        mainWindow.setPos(0, 0);
        onEvent(&uiWaitingWindow::onShow);
    }

private:
    void onShow(const ShowWaitingWindow& event) {
        if (event.bShow && !std::exchange(bTurning, true)) {
            const auto turn = [](widget w, frameRange frames) { w.playAnimation({.bLoop = true, .bChildren = true}, frames, frames); };
            turn(mainWindow, {0, 120});
            turn(nodeView, {0, 360});
        }
        setVisible(event.bShow);
    }

    bool bTurning = false;
    widget nodeView = child("ProjectNode_1/Panel_1");
};

} // namespace

void addWaitingWindow(classTable& tClasses) { tClasses.add<uiWaitingWindow>(); }
