#pragma once
#include <algorithm>
#include <cmath>

// Steers with one finger: the knob follows it, but no further than its rim. No page shows one in this version.
class joystick {
public:
    explicit joystick(double nScreenHeight) : nScreenHeight(nScreenHeight) {}

    bool press(double x, double y) {                            // false: not in its corner of the screen
        bHeld = x <= 500 && y >= 300 && y <= nScreenHeight;
        if (bHeld) centreX = knobX = x, centreY = knobY = y;
        return bHeld;
    }
    void drag(double x, double y) {
        const double dx = x - centreX, dy = y - centreY, fShare = std::min(1.0, fRim / std::max(std::hypot(dx, dy), 1e-9));
        if (bHeld) knobX = centreX + dx * fShare, knobY = centreY + dy * fShare;
    }
    void lift() { *this = joystick(nScreenHeight); }

    double knobX = 180, knobY = 600;                            // where it rests

private:
    static constexpr double fRim = 70;
    double nScreenHeight, centreX = knobX, centreY = knobY;
    bool bHeld = false;
};
