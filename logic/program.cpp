/*
 * Builds the game as one struct whose members are made in the order of their declaration and
 * unmade in reverse. Each named member can be reached through a global pointer while it lives, so
 * a constructor may use what stands above it, but nothing below. Once all members exist, the game
 * is started, and last of all the module that gives it its ticks. Printing and stack traces for
 * the rest of the program are here too.
 */
#include "logic/program.h"

#include "logic/data/data_manager.h"
#include "logic/features.h"
#include "logic/game.h"
#include "logic/module_table.h"
#include "logic/network/network.h"
#include "logic/service/cgmgr.h"
#include "logic/service/charge_order_watch.h"
#include "logic/service/scene_camera.h"
#include "logic/socket/network_process.h"
#include "logic/ui/kit/ui_manager.h"
#include "logic/update/resource_update.h"

#include <cstdio>
#include <execinfo.h>

namespace {

// Gives a member its global name for as long as it lives.
template <auto& pGlobal> class named {
public:
    // The pointer is set after the value is built and cleared before it is destroyed, so a value
    // can't reach itself by its global name in its own constructor or destructor.
    template <class... Args> explicit named(Args&&... args) : value(std::forward<Args>(args)...) { pGlobal = &value; }
    ~named() { pGlobal = nullptr; }

private:
    std::remove_pointer_t<std::remove_reference_t<decltype(pGlobal)>> value;
};

classTable allClasses() {
    classTable tClasses;
    addClasses(tClasses);
    return tClasses;
}

// The modules that the app may call before the others exist.
struct earlyModules {
    earlyModules() {
        t0->start_module(net_msg_routing.strName);
        t0->start_module(ui_manager_mod.strName);
    }
};

} // namespace

// In boot order. Managers of the registry register their listeners before the network, the camera and every window.
struct program::members {
    explicit members(const hostServices& services, const configuration& tSettings) : host(services), settings(tSettings), classes(allClasses()) {}

    named<gHost> host;
    named<g> settings;
    named<gTime> time;
    named<gHostCalls> calls;
    named<gClasses> classes;
    named<t0> modules;
    named<network_process> sockets;
    // Stands below the modules, through which it starts its two, and below the host, which their
    // print needs.
    earlyModules early;
    named<gGame> game;
    named<gEventManager> events;
    named<gUiManager> ui;
    named<data_manager> data;
    named<gNetwork> net;
    // Has no global name. Its ticks use data_manager and gNetwork, so it stands below both and
    // goes before them.
    chargeOrderWatch orders;
    named<G_DOWNLOAD> update;
    named<gCgManager> cutscenes;
    named<gSceneCamera> camera;
};

program::program(const hostServices& host, const configuration& settings) {
    // These must be set before the members are made: the constructor of sceneCamera already calls
    // g_camera.
    g_uimgr = &host.uimgr, g_objmgr = &host.objmgr, g_scenemgr = &host.scenemgr, g_camera = &host.camera, g_cgmgr = &host.cgmgr;
    g_soundmgr = &host.soundmgr, g_shell = &host.shell, g_yayaIM = &host.messaging;
    all = std::make_unique<members>(host, settings);
    gHostCalls->enter([] { gGame->start(); });
    // Started last, because its timeout uses the network, the update and the cut-scenes.
    t0->start_module(test_main_scene.strName);
}

program::~program() {
    // The members still live here; they are destroyed only after this body.
    gGame->end();
    gHostCalls->bury();
}

// Needs gHost, so it can be called only while a program's members exist.
void print(std::string_view strLine) { gHost->engine.print(strLine); }

std::string stackTrace() {
    std::string strTrace = "stack traceback:";
    void* tFrames[24];
    const int nFrames = backtrace(tFrames, 24);
    // The names are one block of memory, released by a single free. Without memory for them it is
    // null, and only the heading is returned.
    const std::unique_ptr<char*, void (*)(void*)> tNames(backtrace_symbols(tFrames, nFrames), std::free);
    // Frame 0 is this function itself and is left out, so 24 frames give 23 lines.
    for (int i = 1; tNames && i < nFrames; ++i) strTrace.append("\n\t").append(tNames.get()[i]);
    return strTrace;
}
