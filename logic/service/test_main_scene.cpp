/*
 * Drives the game from one repeating timer: each timeout passes its time to the update, lets the
 * network work, sends the Tick event and then ticks the cut-scenes. It also subscribes to touches
 * and prints where they begin.
 */
#include "logic/events/core.h"
#include "logic/game.h"
#include "logic/module_table.h"
#include "logic/network/network.h"
#include "logic/service/cgmgr.h"
#include "logic/text/text.h"
#include "logic/update/resource_update.h"

// The clock of the game: all that happens by itself happens in this tick.
const hostModule test_main_scene{
    .strName = "test_main_scene",
    .init = [] {
        t0->timeout(":test_main_scene", 0.01, true, "");
        for (const auto* strKind : {"SMT_TOUCH_BEGIN_LISTENER", "SMT_TOUCH_END_LISTENER", "SMT_TOUCH_MOVING_LISTENER"})
            gHost->engine.hostSubscribe(":test_main_scene", ":operation", strKind, "1");
    },
    .shutdown = [] { t0->shut_module(test_main_scene); },
    .timeout = [](double fSeconds) {
        const auto nPassed = seconds(fSeconds);
        G_DOWNLOAD->downloadprocess(nPassed);
        gNetwork->tick();
        // Listeners such as chargeOrderWatch and sceneCamera do their work within this call, after
        // the network's tick.
        sendEvent(Tick{nPassed});
        gCgManager->tick(nPassed);
    },
    .touch_begin = [](int, double x, double y) { print(text("touch ", x, ",", y)); },
};
