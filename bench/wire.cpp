#include "logic/network/decode.h"
#include "logic/network/reply.h"
#include "logic/text/war_data.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

namespace {

// Five against five for thirty rounds; every action hits two.
std::string longBattle() {
    battleInfo info;
    for (auto& tSide : info.actors) tSide.assign(5, {.nType = 1, .nActorId = 7, .nRaceId = 2, .Name = "战士", .HP = 900'000, .Level = 60, .Equips = std::vector<equipLook>(11, {64'520'025, 12})});
    for (int nRound = 1; nRound <= 30; ++nRound) {
        for (int nActor = 0; nActor < 10; ++nActor) {
            const int nSide = nActor % 2 + 1, nSlot = nActor / 2 + 1;
            const stepEntry hit{.order = {(3 - nSide) * 10 + nSlot}, .buffers1 = {{12, 101, 350, 1, 2}}, .bTarget = true, .bHit = true, .hutrs = {12'345, 6'789}, .bloods = {12, 6}, .reflects = {0, 0}};
            auto other = hit;
            other.order.nOrder = (3 - nSide) * 10 + nSlot % 5 + 1;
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
        benchmark::DoNotOptimize(info);
    }
}

} // namespace

BENCHMARK(packedBattleIntoRecord)->Unit(benchmark::kMillisecond);
