/*
 * Times four costs of the client's interface: a main tick, an event with a hundred listeners, a
 * window made and dropped, and a drag over a long list. Each benchmark first builds an idleGame, a
 * whole program on a desktop host in the same process, and then drives it through the program's
 * globals. That setup stands before the loop over state and so isn't timed.
 */
#include "host/desktop/desktop_host.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/core.h"
#include "logic/events/login.h"
#include "logic/module_table.h"
#include "logic/network/network.h"
#include "logic/program.h"
#include "logic/ui/kit/pooled_list.h"
#include "tests/kit/source_folder.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

// The game in its login scene, without a server.
struct idleGame {
    // With a hero of his own, to whom nobody answers: no fight begins.
    static void enterCity() {
        gNetwork->release();
        data_manager->PlayerAttrData.addPlayerData({.userName = "云中鹤", .userLevel = 12, .raceId = 1, .bagSize = 50});
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    }
    // The host starts a launched module only in its next step, so one step has to pass before the
    // game is used.
    idleGame() { host.step(0.01); }
    ~idleGame() {
        // With an error code remove_all reports a failure instead of throwing out of the
        // destructor.
        std::error_code error;
        std::filesystem::remove_all(host.settings.strWritable, error);
    }
    desktopHost host{{.strPackage = sourceFolder(), .strWritable = std::filesystem::temp_directory_path() / ("idle_game_bench_" + std::to_string(getpid())), .nSeed = 1, .eTrace = traceTo::memory}};
    // Stands after host, because it is built on it and has to be destroyed before it.
    program game{host.host, settingsFor(GPLATFORM_WINDOW)};
};

struct benchEvent {};
template <class Event> struct benchListener final : eventOwner {
    // The handler keeps a reference to the caller's counter, which must therefore outlive the
    // listener.
    explicit benchListener(int& nHeard) : eventOwner("benchListener") { onEvent<Event>([&nHeard](const Event&) { ++nHeard; }); }
};

// As the app's timer calls it; what the stand-in does in a step is not counted.
void oneIdleTick(benchmark::State& state) {
    idleGame game;
    game.enterCity();
    int nModule = 1, nTicks = 0;
    while (nModule < 10 && t0->get_module(nModule) != &test_main_scene) ++nModule;
    benchListener<Tick> listener(nTicks);
    for (auto _ : state) app_timeout(nModule, 0.01);
    // Each iteration must bring exactly one Tick; otherwise the time of a call that did nothing
    // would be reported.
    if (nTicks != state.iterations()) state.SkipWithError("the game doesn't tick");
}

void oneEventToHundredListeners(benchmark::State& state) {
    idleGame game;
    int nHeard = 0;
    // A deque builds listeners in place and doesn't move them as it grows.
    std::deque<benchListener<benchEvent>> tListeners;
    for (int i = 0; i < 100; ++i) tListeners.emplace_back(nHeard);
    for (auto _ : state) sendEvent(benchEvent{});
    benchmark::DoNotOptimize(nHeard);
}

struct benchRow final : uiPart {
    benchRow(uiPart& owner, widget node) : uiPart("benchRow", owner, node) {
        onClick({"take", "drop"}, [] {});
    }
    void showItem(int n) {
        txtName.setText(n);
        txtLevel.setText(n);
        txtCount.setText(n);
        imgIcon.setImage("剑");
    }
    widget imgIcon = child("icon"), txtName = child("name"), txtLevel = child("level"), txtCount = child("count");
};

struct benchWindow final : uiWindow {
    benchWindow() : uiWindow("benchWindow", "../bench/list.csd") { rows.show(std::vector<int>(1000, 7), &benchRow::showItem); }
    pooledList<benchRow> rows{*this, {.strScroll = "", .strFirst = "row1", .nPool = 7, .nShown = 5, .nGap = 10}};
};

void openAndCloseWindowOf50Widgets(benchmark::State& state) {
    idleGame game;
    // Nobody keeps the window, so it goes at the end of the statement, and its destruction is
    // timed too.
    for (auto _ : state) gHostCalls->enter([] { makeOwned<benchWindow>(); });
}

// Every third step binds the rows anew.
void oneDragStepOfPooledList(benchmark::State& state) {
    idleGame game;
    benchWindow window;
    gUiManager->uiTouch(TouchBegin, {window.mainWindow});
    double nStep = -35;
    for (auto _ : state) {
        // Turning back at the top asks for a positive step, since the drag starts there with -35
        // and would otherwise turn at once.
        if (window.rows.firstLine() > 900 || (nStep > 0 && window.rows.firstLine() < 5)) nStep = -nStep;
        gUiManager->uiTouch(TouchMove, {window.mainWindow, 0, nStep});
    }
}

} // namespace

BENCHMARK(oneIdleTick);
BENCHMARK(oneEventToHundredListeners);
BENCHMARK(openAndCloseWindowOf50Widgets);
BENCHMARK(oneDragStepOfPooledList);
