/*
 * Times how packed replies are read: a long battle into a battleInfo, and a login with a full bag
 * into the game's data. Each reply is encoded once before the loop, which then decodes it and
 * passes it through a replyView to its reader. The login runs with a whole program, because its
 * reader fills shared data that must be cleared before every pass; the battle fills a local record
 * and does without.
 */
#include "host/desktop/desktop_host.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/equip_data.h"
#include "logic/game.h"
#include "logic/network/login.h"
#include "logic/program.h"
#include "logic/text/war_data.h"
#include "tests/kit/source_folder.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <nlohmann/json.hpp>

namespace {

// Five against five for thirty rounds; every action hits two.
std::string longBattle() {
    battleInfo info;
    for (auto& tSide : info.actors) tSide.assign(5, {.nType = 1, .nActorId = 7, .nRaceId = 2, .Name = "战士", .HP = 900'000, .Level = 60, .Equips = std::vector<equipLook>(11, {64'520'025, 12})});
    for (int nRound = 1; nRound <= 30; ++nRound) {
        for (int nActor = 0; nActor < 10; ++nActor) {
            const int nSide = nActor % 2 + 1, nSlot = nActor / 2 + 1;
            // Fighters are numbered side * 10 + slot. nActor 3 is side 2, slot 2, so 22, and hits
            // 12.
            const stepEntry hit{.order = {(3 - nSide) * 10 + nSlot}, .buffers1 = {{12, 101, 350, 1, 2}}, .bTarget = true, .bHit = true, .hutrs = {12'345, 6'789}, .bloods = {12, 6}, .reflects = {0, 0}};
            auto other = hit;
            // The second target is the next slot, and after the fifth comes the first: 22 also
            // hits 13, and 15 hits 25 and 21.
            other.order.nOrder = (3 - nSide) * 10 + nSlot % 5 + 1;
            // One action holds three entries, the attacker and two targets; thirty rounds of ten
            // make 300 actions.
            info.detail.push_back({{.round = nRound, .order = {nSide * 10 + nSlot}, .buffers1 = {{3, 301, 25, 0, 1}}, .skills = {1205, 0, 0}, .buffers2 = {12}}, hit, other});
        }
    }
    return encodePackedReply(packedReply::battle, {{"Code", 0}, {"Win", 1}, {"WarData", writeWarData(info)}});
}

void packedBattleIntoRecord(benchmark::State& state) {
    const auto strBody = longBattle();
    for (auto _ : state) {
        const auto reply = decodePackedReply(packedReply::battle, strBody);
        battleInfo info;
        readWarData(replyView(reply).text("WarData"), info);
        // Keeps the compiler from dropping work whose result nobody reads.
        benchmark::DoNotOptimize(info);
    }
}

// A full bag, each piece with all that a piece can have.
std::string longLogin() {
    const nlohmann::json piece{{"GoodsId", 60'503'031}, {"StrengthenLevel", 12}, {"Quality", 5}, {"GemStoneHole", 4}, {"AttrbuteData", "101:50,205:3,301:7,1:20"}, {"GodlyData", "3:2:40,4:1:0"}, {"GemStoneData", "2101,2102,2103,2104"}};
    nlohmann::json reply{{"Code", 0}, {"_GJS", "session"}, {"UserInfo", {{"UserId", 1}, {"UserName", "云中鹤"}, {"Level", 60}, {"RaceId", 1}}}};
    for (int nId = 1; nId <= 200; ++nId) {
        // The first emplace_back turns the missing value into an array.
        auto& owned = reply["BagEquipment"].emplace_back(piece);
        // Each piece has its own id, too big for 32 bits.
        owned["EquipmentId"] = 70'000'000'000 + nId;
    }
    return encodePackedReply(packedReply::login, reply);
}

void packedLoginWith200Pieces(benchmark::State& state) {
    desktopHost host({.strPackage = sourceFolder(), .strWritable = std::filesystem::temp_directory_path() / ("idle_game_wire_" + std::to_string(getpid())), .nSeed = 1, .eTrace = traceTo::memory});
    const program game(host.host, settingsFor(GPLATFORM_WINDOW));
    const auto strBody = longLogin();
    for (auto _ : state) {
        state.PauseTiming();
        // Otherwise a pass would find the pieces of the one before.
        clearGameData();
        state.ResumeTiming();
        const auto reply = decodePackedReply(packedReply::login, strBody);
        onLogin().read(replyView(reply));
    }
    // Proves that the last pass really filled the bag.
    if (data_manager->EquipData.getBagCount() != 200) state.SkipWithError("the bag isn't full");
    std::filesystem::remove_all(host.settings.strWritable);
}

} // namespace

BENCHMARK(packedBattleIntoRecord)->Unit(benchmark::kMillisecond);
BENCHMARK(packedLoginWith200Pieces)->Unit(benchmark::kMillisecond);
