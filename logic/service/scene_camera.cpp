/*
 * Sets up the view of the 3D camera and places it anew on each Tick. Events only change the state:
 * fixCamera sets the place to stand at, move a way and its step, and onTick does the placing from
 * these.
 */
#include "logic/service/scene_camera.h"

#include <utility>

namespace {

constexpr CameraFixed cityGate{{0, 68.841, -28.825}, {0, 68.841, 139.107}};   // where the flight ends

point3 between(const point3& from, const point3& to, double f) { return {from.x * (1 - f) + to.x * f, from.y * (1 - f) + to.y * f, from.z * (1 - f) + to.z * f}; }
void place(const point3& eye, const point3& target) { g_camera->set_orbit_mode(eye.x, eye.y, eye.z, target.x, target.y, target.z); }

} // namespace

sceneCamera::sceneCamera() : eventOwner("scene_camera") {
    g_camera->set_view_fov(3.1415926 / 2.83);
    g_camera->set_far_plane(1000);
    onEvent(&sceneCamera::fixCamera);
    onEvent<CameraMoving>([this](const auto& event) { move(event, 12); });
    onEvent<StartLogin>([this](const auto& event) {
        move({loginView, cityGate}, 32);
        finishEvent = event.tAtEnd;
    });
    onEvent(&sceneCamera::onTick);
}

void sceneCamera::fixCamera(const CameraFixed& view) {
    bCameraMoving = false;
    way.to = view;
}

void sceneCamera::move(const CameraMoving& newWay, int nTicks) {
    way = newWay;
    movingRatio = 1.0 / nTicks;
    sumRatio = 0;
    bCameraMoving = true;
}

void sceneCamera::onTick(const Tick&) {
    if (!bCameraMoving) return place(way.to.eye, way.to.target);
    // With 32 ticks the step is 1/32: ticks 1 to 32 place the camera from 0 to 31/32 of the way,
    // the 33rd ends the move, and the next one places it at the end.
    if (sumRatio >= 1) {
        bCameraMoving = false;
        // Emptied before the call, so the action runs only once and may itself lead to a new one.
        return std::exchange(finishEvent, {})();
    }
    place(between(way.from.eye, way.to.eye, sumRatio), between(way.from.target, way.to.target, sumRatio));
    sumRatio += movingRatio;
}
