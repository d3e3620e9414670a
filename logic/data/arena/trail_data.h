/*
 * Holds no state, so clear() has nothing to reset.
 */
#pragma once

class trailData {
public:
    void clear() {}
};
