#pragma once
#include "logic/ui/kit/ui_window.h"

// A line of text that crosses the battlefield: 1 from left to right, 2 from right to left. It lingers in the middle.
class battlePopText final : public uiWindow {
public:
    battlePopText() : uiWindow("battlePopText", "ui1_1_xiaotianbian2.csd") { stop(); }
    void popText(std::string_view strText, int nDirection);
    void tick(tickTime dt);
    void stop() {
        way.reset();
        mainWindow.setVisible(false);
    }

private:
    std::optional<timer> way;
    double nSign = 1;
};
