#pragma once
#include "logic/ui/kit/ui_window.h"

// Holds the overlays that any part of the game may open at any time, from the first scene to the last.
class uiGlobalWindow final : public eventOwner {
public:
    uiGlobalWindow();

private:
    std::vector<owned<eventOwner>> tOverlays;
};
