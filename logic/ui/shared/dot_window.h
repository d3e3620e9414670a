#pragma once
#include "logic/ui/kit/ui_window.h"

// A red dot on a widget: something new waits behind it. Hidden until its page shows it.
class uiDotWindow final : public uiWindow {
public:
    explicit uiDotWindow(widget parent) : uiWindow("uiDotWindow", "ui_hongdian.csd", parent) { setVisible(false); }
    void setPos(double x, double y) { mainWindow.setPos(x, y); }
};
