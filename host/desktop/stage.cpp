/*
 * Moves the clock of each object's animation forward, queues launch and hit events as it passes
 * fixed moments, and projects world points onto the screen through a camera given by eye and
 * target. The queues are only filled here; whoever reads the events must take them out.
 */
#include "host/desktop/stage.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr double fViewAngle = 3.1415926 / 2.83;
constexpr int nHitEvent = 1, nLaunchEvent = 2;
constexpr double fLaunchAt = 0.3, fHitAt = 0.4;
constexpr std::string_view tQuiet[] = {"stand", "hit", "dead", "jump", "buff"};   // nothing is struck in them
constexpr std::string_view tLaunching[] = {"bow", "staff", "light", "throw", "fire", "frost", "thunder", "knife", "arrow", "poison", "breath"};   // something flies off

point3 operator-(point3 a, point3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
double dot(point3 a, point3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

} // namespace

object& stage::at(int id) {
    const auto found = objects.find(id);
    // An unknown id gets a shared blank object, reset at each such call, so what is written to it
    // is lost.
    return found == objects.end() ? nobody = {} : found->second;
}

// All that launches or hits does so at the same moments.
void stage::step(double fSeconds) {
    fTime += fSeconds;
    for (auto& [id, o] : objects) {
        const double fBefore = std::exchange(o.fPassed, o.fPassed + fSeconds * o.fSpeed);
        // The clock has already moved on for these too. Quiet names count by their beginning,
        // launching ones by any part.
        if (o.bLoop || std::ranges::any_of(tQuiet, [&](auto strName) { return o.strAnimation.starts_with(strName); })) continue;
        const bool bLaunches = std::ranges::any_of(tLaunching, [&](auto strName) { return o.strAnimation.find(strName) != o.strAnimation.npos; });
        // Only the step that crosses the moment counts: from 0.25 to 0.35 launches, the next one
        // doesn't. A long step may cross both, and then the launch is queued first.
        if (bLaunches && fBefore < fLaunchAt && o.fPassed >= fLaunchAt) o.events.push_back(nLaunchEvent);
        if (fBefore < fHitAt && o.fPassed >= fHitAt) o.events.push_back(nHitEvent);
    }
}

spot stage::project(point3 p) const {
    const auto ahead = target - eye, way = p - eye;
    const double nFlat = std::hypot(ahead.x, ahead.z), nLength = std::hypot(nFlat, ahead.y);
    // Looking straight up or down leaves no direction for "right", and the division below would
    // fail.
    if (nFlat == 0) return {};
    const point3 forward{ahead.x / nLength, ahead.y / nLength, ahead.z / nLength}, right{ahead.z / nFlat, 0, -ahead.x / nFlat};
    const point3 up{-forward.y * ahead.x / nFlat, nFlat / nLength, -forward.y * ahead.z / nFlat};
    // Pixels for one unit shrink with depth: at twice the distance, half as many.
    const double nDepth = dot(way, forward), n = height / 2 / std::tan(fViewAngle / 2) / nDepth;
    return {width / 2 + dot(way, right) * n, height / 2 - dot(way, up) * n, nDepth > 0.1 ? n : 0};
}
