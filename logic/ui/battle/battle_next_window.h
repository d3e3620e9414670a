#pragma once
#include "logic/events/battle.h"
#include "logic/ui/kit/ui_window.h"

// Announces, over the battlefield, a fight that the player has chosen, until it is asked for.
class battleNextWindow final : public uiWindow {
public:
    battleNextWindow() : uiWindow("battleNextWindow", "ui_zctishi.csd") {
        mainWindow.setPos(175, 490);
        setVisible(false);
        onEvent(&battleNextWindow::onShowNext);
    }
    void setVisible(bool bShow) override {
        bField = bShow;
        mainWindow.setVisible(bField && bForcedState);
    }

private:
    void onShowNext(const BattleShowNext& next) {
        bForcedState = next.bShow;
        strText.setText(next.strText);
        if (next.bShow) mainWindow.playAnimation({.bLoop = true, .bChildren = true}, frameRange{0, 60}, frameRange{0, 60});
        setVisible(bField);
    }

    bool bField = false, bForcedState = false;                   // the battlefield is shown; there is something to announce
    widget strText = child("Text_1_0");
};
