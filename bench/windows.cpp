// How long a tap may take that opens a window: on a phone a tick has ten milliseconds, and its processor is several times slower.
#include "host/desktop/desktop_host.h"
#include "logic/config.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/globals.h"
#include "logic/network/login.h"
#include "logic/program.h"
#include "logic/ui/kit/ui_window.h"
#include "server/game_world.h"
#include "tests/kit/source_folder.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace {

// In the city, with much of all that windows list.
class richPlayer {
public:
    // Logs in twice. The first login creates a poor hero; then his record is changed on the
    // server, the client forgets what it knew, and the second login reads the rich record. The
    // server list and the settings are written before the program is built, so that it finds them
    // from its start.
    richPlayer() {
        std::ofstream(host.settings.strWritable + "/servers_list.txt") << server.getServerList();
        std::ofstream(host.settings.strWritable + "/userdata.ini") << "[userData]\nguidesId=2\n";
        auto settings = settingsFor(GPLATFORM_WINDOW);
        settings.bWaitForServer = true, settings.IS_NOTICE_ENABLED = false;
        game = std::make_unique<program>(host.host, settings);
        host.step(0.01);
        ask(onLogin{.nServerId = 1});
        ask(onCreate{"云中鹤", 1});
        server.change([](gameWorld& world, playerRecord& his) {
            world.grant("30000_5001_9000|30000_1101_99|30000_2001_9|30000_3001_9|30000_7001_3|30000_7501_50|30000_5102_40|30000_4501_9|40000_60501051_20|40000_60101050_20|40000_60501061_20|40000_60101060_20|40000_60701010_20");
            his.info.userLevel = 60, his.info.vipLevel = 8, his.info.userGold = 5'000'000, his.info.userMoney = 20'000, his.info.honorVal = 9000, his.info.jobPoint = 39, his.info.bagSize = 200;
        });
        clearGameData();
        ask(onLogin{.nServerId = 1});
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
        waitForAnswers();
    }
    ~richPlayer() {
        // The program ends before its folder is removed, and while the server and the host it
        // talks to still live.
        game.reset();
        std::error_code error;
        std::filesystem::remove_all(host.settings.strWritable, error);
    }
    void waitForAnswers() {
        // The step comes before the test, so at least one is made even if the network is idle
        // already.
        do host.step(0.01); while (!gNetwork->isIdle());
    }

private:
    template <class Request> void ask(Request request) {
        gNetwork->send(std::move(request));
        waitForAnswers();
    }
    desktopHost host{{.strPackage = sourceFolder(), .strWritable = std::filesystem::temp_directory_path() / ("idle_game_windows_" + std::to_string(getpid())), .nSeed = 1, .eTrace = traceTo::memory, .fTime = 1'767'247'200}};
    // The server takes its time from the host's clock, so both agree on one time, which starts at
    // fTime. host is declared first and thus outlives the server that asks it.
    gameServer server{{.strPackage = sourceFolder(), .now = [this] { return host.clock.now(); }}};
    std::unique_ptr<program> game;
};

// Of the game's own thread, whatever else the machine does.
double processorSeconds() {
    timespec used;
    ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &used);
    // 2 seconds and 500,000,000 nanoseconds give 2.5.
    return static_cast<double>(used.tv_sec) + static_cast<double>(used.tv_nsec) * 1e-9;
}

// Makes and shows each window once, and tells the slowest.
std::pair<double, std::string_view> openAll(richPlayer& he) {
    constexpr std::string_view tScenes[] = {"uiLoginSceneWindow", "uiFrameSceneWindow", "uiMainSceneWindow", "uiGlobalWindow"};   // no tap makes them
    std::pair<double, std::string_view> slowest;
    for (const auto strClassName : gClasses->getNames()) {
        if (std::ranges::find(tScenes, strClassName) != std::end(tScenes)) continue;
        owned<uiWindow> window;
        const double fStart = processorSeconds();
        gHostCalls->enter([&] {
            window = gClasses->make<uiWindow>(strClassName);
            if (window) window->setVisible(true);
        });
        // Pairs compare by seconds first, and by name only if those are equal: {0.006, "b"}
        // replaces {0.004, "a"}. The clock is read before the answers are awaited, so handling
        // them isn't counted.
        slowest = std::max(slowest, {processorSeconds() - fStart, strClassName});
        // What the window asked on opening is answered while it still stands, and doesn't fall
        // into the time of the next one.
        he.waitForAnswers();
        gHostCalls->enter([&] { window.reset(); });
    }
    return slowest;
}

// Logic and stand-in together.
void openTheSlowestWindow(benchmark::State& state) {
    richPlayer he;
    openAll(he);                             // the stand-in reads each layout once
    for (auto _ : state) {
        const auto [fSeconds, strClassName] = openAll(he);
        // An iteration counts as long as its slowest window, not as the sum of all.
        state.SetIterationTime(fSeconds);
        state.SetLabel(std::string(strClassName));
    }
}

} // namespace

// Without manual time the whole round through all windows would be reported.
BENCHMARK(openTheSlowestWindow)->UseManualTime()->Unit(benchmark::kMillisecond);
