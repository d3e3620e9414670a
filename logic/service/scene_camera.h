#pragma once
#include "logic/events/core.h"
#include "logic/events/login.h"

// Where the login shows the land from, and where the flight into the city starts.
inline constexpr CameraFixed loginView{{0, 18.908, -186.828}, {0, 60.48, -18.896}};

// The camera of the 3D scene: it stands, glides between two places, or flies into the city after a login. A move takes a
// number of ticks, however long they are.
class sceneCamera final : public eventOwner {
public:
    sceneCamera();

private:
    void fixCamera(const CameraFixed& view);
    void move(const CameraMoving& way, int nTicks);
    void onTick(const Tick&);

    bool bCameraMoving = false;
    CameraMoving way;                 // a camera that stands is at its end
    double movingRatio = 0, sumRatio = 0;
    action finishEvent;
};
