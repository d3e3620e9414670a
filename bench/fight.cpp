#include "host/desktop/desktop_host.h"
#include "host/desktop/scripted_player.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/module_table.h"
#include "logic/program.h"
#include "logic/ui/battle/battle_logic.h"
#include "server/game_server.h"
#include "tests/battle/fight_wire.h"
#include "tests/kit/source_folder.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <malloc.h>
#include <unistd.h>

namespace {

constexpr double fMorning = 1'767'247'200;

desktopSettings quietDevice() {
    const auto folder = std::filesystem::temp_directory_path() / ("idle_game_fight_" + std::to_string(getpid()));
    return {.strPackage = sourceFolder(), .strWritable = folder.string(), .nSeed = 1, .eTrace = traceTo::memory, .fTime = fMorning};
}

// Five fight five, every one of them in turn, with skills, missiles and buffs.
writtenFight longFight() {
    std::vector<battleStep> tSteps;
    for (int i = 0; i < 400; ++i) {
        const int nAttacker = (i % 2 ? 20 : 10) + i / 2 % 5 + 1, nTarget = (i % 2 ? 10 : 20) + i / 3 % 5 + 1;
        tSteps.push_back({acts(nAttacker, i % 4 ? 102 + i % 3 * 100 : 801), suffers(nTarget, 3)});
        tSteps.back().back().buffers2 = {1 + i % 8};
    }
    return written(std::vector(5, hero(9000)), std::vector(5, monster(9000)), std::move(tSteps));
}

// One main tick, as the app's timer calls it, in the main scene with all pages made. What the stand-in does in a step is not
// counted; what the game asks of it is.
void oneTickOfFiveAgainstFive(benchmark::State& state) {
    desktopHost host(quietDevice());
    {
        program game(host.host, settingsFor(GPLATFORM_WINDOW));
        fightWire wire;
        wire.answer = [](auto) { return longFight(); };
        host.step(0.01);
        int nModule = 1;
        while (nModule < 10 && t0->get_module(nModule) != &test_main_scene) ++nModule;
        UserInfo record;
        record.userLevel = 12, record.raceId = 1;
        data_manager->PlayerAttrData.addPlayerData(record);
        sendEvent(LoginFinishEvent{});
        for (int nPage = WI_CITY; nPage <= WI_BAG; ++nPage) sendEvent(ChangeWindowEvent{nPage});
        sendEvent(ChangeWindowEvent{static_cast<int>(state.range(0))});

        using clock = std::chrono::steady_clock;
        std::vector<double> tTimes;
        for (auto _ : state) {
            while (!getBattleLogic()->isPlaying()) host.step(0.01);
            host.widgets.step(0.01), host.scene.step(0.01);
            const auto start = clock::now();
            app_timeout(nModule, 0.01);
            tTimes.push_back(std::chrono::duration<double>(clock::now() - start).count());
            state.SetIterationTime(tTimes.back());
        }
        std::ranges::nth_element(tTimes, tTimes.begin() + static_cast<std::ptrdiff_t>(tTimes.size() / 2));
        state.counters["median"] = benchmark::Counter(tTimes[tTimes.size() / 2], benchmark::Counter::kDefaults);
        state.counters["most"] = benchmark::Counter(*std::ranges::max_element(tTimes), benchmark::Counter::kDefaults);
    }
    std::error_code error;
    std::filesystem::remove_all(host.settings.strWritable, error);
}

// What the game holds (the heap of its thread), and what the process takes with the server's threads.
void noteMemory(benchmark::State& state, const std::string& strWhen) {
    std::size_t nPages = 0, nResident = 0;
    std::ifstream("/proc/self/statm") >> nPages >> nResident;
    state.counters["heap_" + strWhen] = static_cast<double>(mallinfo2().uordblks);
    state.counters["resident_" + strWhen] = static_cast<double>(nResident) * static_cast<double>(sysconf(_SC_PAGESIZE));
}

// A day of idle battles against the game server, played by itself as fast as the machine allows. The memory after the first
// hour and at the end must be the same.
void aDayOfIdleBattles(benchmark::State& state) {
    for (auto _ : state) {
        std::atomic<double> fNow = fMorning;
        gameServer server({.strPackage = sourceFolder(), .now = [&] { return fNow.load(); }});
        desktopHost host(quietDevice());
        std::ofstream(host.settings.strWritable + "/servers_list.txt") << server.getServerList();
        auto settings = settingsFor(GPLATFORM_WINDOW);
        settings.bWaitForServer = true;
        std::size_t nBattles = 0;
        {
            program game(host.host, settings);
            scriptedPlayer player(host.widgets);
            const auto playUntil = [&](double fSeconds) {
                for (; host.clock.processorSeconds() < fSeconds; fNow = host.clock.now()) {
                    host.step(0.01);
                    player.step(0.01);
                    if (host.printed.size() < 1000) continue;
                    host.printed.clear();    // the stand-in remembers it for tests
                    for (const auto& strRequest : server.takeRequests()) nBattles += strRequest.find("ZkMain.HangUp&") != strRequest.npos;
                }
            };
            playUntil(3600);
            noteMemory(state, "first_hour");
            playUntil(24 * 3600);
            state.counters["battles"] = static_cast<double>(nBattles);
            noteMemory(state, "whole_day");
        }
        std::error_code error;
        std::filesystem::remove_all(host.settings.strWritable, error);
    }
}

BENCHMARK(aDayOfIdleBattles)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(oneTickOfFiveAgainstFive)->ArgName("page")->Arg(WI_CITY)->Arg(WI_BATTLE)->UseManualTime()->Unit(benchmark::kMicrosecond);

} // namespace
