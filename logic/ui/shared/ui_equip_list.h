#pragma once
#include "logic/ui/kit/ui_window.h"

// What the bag holds for an empty place of the current actor, each piece with a button that puts it on. It closes when one is
// worn.
//     subWindow<uiEquipList> equipSelectWindow{*this, "uiReplaceNone"};
//     if (auto* pList = equipSelectWindow.open()) pList->setEquipPos(ESPT_HAT);
class uiEquipList : public uiWindow {
public:
    using uiWindow::uiWindow;
    virtual void setEquipPos(int nPosition) = 0;
};
