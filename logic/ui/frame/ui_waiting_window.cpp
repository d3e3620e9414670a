#include "logic/events/ui.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// Tells the player that the game waits for something. Whoever is first to end a wait hides it.
class uiWaitingWindow : public uiWindow {
public:
    explicit uiWaitingWindow(std::string_view strClassName = "uiWaitingWindow", std::string_view strLayout = "ui_testloading.csd") : uiWindow(strClassName, strLayout) {
        mainWindow.setPos(0, 0);
        onEvent(&uiWaitingWindow::onWaiting);
    }

private:
    void onWaiting(const ShowWaitingWindow& event) {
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

// The same for the chat.
class uiChatWaitingWindow final : public uiWaitingWindow {
public:
    uiChatWaitingWindow() : uiWaitingWindow("uiChatWaitingWindow", "ui_chat_loading.csd") {}
};

} // namespace

void addWaitingWindow(classTable& tClasses) {
    tClasses.add<uiWaitingWindow>();
    tClasses.add<uiChatWaitingWindow>();
}
