#pragma once
#include "host/desktop/stage.h"
#include "host/desktop/widget_tree.h"

#include <functional>

// Shows the game in a window until the player closes it; tick runs a hundred times a second.
void showWindow(widgetTree& widgets, stage& scene, const std::function<void(double fSeconds)>& tick);
