#include "logic/events/login.h"
#include "logic/globals.h"
#include "logic/service/cgmgr.h"
#include "tests/kit/player.h"

// A move lasts a number of ticks. Its last tick doesn't place the camera, it tells that the move is over.
TEST(Camera, fliesAndGlidesTickByTick) {
    player one;
    const auto eyeAt = [&](int nTicks) {
        one.pass(nTicks * 0.01);
        return one.host.scene.eye;
    };
    const auto near = [](const point3& a, const point3& b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) + std::abs(a.z - b.z) < 1e-9; };
    int nEnded = 0;
    const auto ended = [&] { ++nEnded; };

    sendEvent(StartLogin{ended});
    EXPECT_TRUE(near(eyeAt(1), {0, 18.908, -186.828}));
    EXPECT_TRUE(near(eyeAt(16), {0, (18.908 + 68.841) / 2, (-186.828 - 28.825) / 2}));
    eyeAt(15);
    EXPECT_EQ(nEnded, 0);
    eyeAt(1);
    EXPECT_EQ(nEnded, 1);
    EXPECT_TRUE(near(eyeAt(1), {0, 68.841, -28.825}));

    // A glide replaces the flight, and takes over its end; a fixed view ends a glide at once.
    const CameraFixed here{{0, 0, 0}, {0, 0, 1}}, there{{12, 24, 36}, {0, 0, 1}};
    sendEvent(StartLogin{ended});
    eyeAt(5);
    sendEvent(CameraMoving{here, there});
    EXPECT_TRUE(near(eyeAt(4), {3, 6, 9}));
    eyeAt(8);
    EXPECT_EQ(nEnded, 1);
    eyeAt(1);
    EXPECT_EQ(nEnded, 2);
    sendEvent(CameraMoving{there, here});
    eyeAt(3);
    sendEvent(there);
    EXPECT_EQ(eyeAt(1), there.eye);
    eyeAt(20);
    EXPECT_EQ(nEnded, 2);
    EXPECT_FALSE(gCgManager->play_cg(1, false));
}
