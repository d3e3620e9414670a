#pragma once
#include "logic/time.h"

// Plays cut-scenes. None is started in this version.
class cgmgr {
public:
    void tick(tickTime) {}
};
