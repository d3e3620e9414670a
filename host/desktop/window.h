#pragma once
#include "host/desktop/stage.h"
#include "host/desktop/widget_tree.h"

#include <functional>

bool hasDisplay();   // without one there can be no window

// Shows the game in a window. tick is called a hundred times a second; it ends when tick says so or the player closes it.
void showWindow(const stage& scene, widgetTree& widgets, const std::function<bool(double fSeconds)>& tick);
