// The 3D objects as the logic left them, and where they appear on the screen.
#pragma once
#include "host/host.h"

#include <deque>
#include <map>
#include <set>
#include <vector>

struct object {
    std::string strFile, strAnimation = "stand";
    point3 pos, way;        // way: how it has moved last
    double yaw = 0, scale = 1;
    bool bLoop = true;
    double fSpeed = 1, fPassed = 0;
    double pitch = 0;
    bool bInWidget = false; // a widget shows it, not the stage
    bool bPick = false;     // it answers to a finger
    std::set<std::string, std::less<>> effects, materials;
    std::vector<std::string> units;
    std::deque<int> events;

    double height() const { return 1.5 * scale; }
};

// A point on the screen and how many pixels one world unit takes there; n <= 0 lies behind the camera.
struct spot {
    double x = 0, y = 0, n = 0;
};

class stage {
public:
    stage(double width, double height) : width(width), height(height) {}

    object& at(int id);
    void step(double fSeconds);
    spot project(point3 p) const;

    std::map<int, object> objects;
    std::map<std::string, int, std::less<>> budgets; // effects made ahead
    std::string strScene;
    double fTime = 0;                                // for all that moves by itself
    point3 eye{0, 0, -5}, target;
    int nLast = 0;
    const double width, height;

private:
    object nobody;
};

int pickObject(const stage& scene, double x, double y);   // the nearest under a finger, of those that answer to one; -1 for none
