#pragma once
#include "host/desktop/widget_tree.h"

// Enters the game by itself, for a run without a display: taps what a new player would tap, one thing at a time.
class scriptedPlayer {
public:
    explicit scriptedPlayer(widgetTree& widgets) : widgets(widgets) {}
    void step(double fSeconds);

private:
    widgetTree& widgets;
    double fPause = 0;
};
