#pragma once
#include "logic/events/core.h"
#include "logic/events/login.h"

// The camera of the 3D scene: it stands, moves between two places, or flies into the city after a login.
class sceneCamera final : public eventOwner {
public:
    sceneCamera() : eventOwner("sceneCamera") {}
};
