#pragma once
#include "logic/data/arena/champion_data.h"
#include "logic/text/league_text.h"

#include <array>

class gameWorld;
struct playerRecord;
struct serverTables;

// A player's trials, as far as his login doesn't tell them.
struct trialsRecord {
    leagueText league{};
    std::int64_t nTrainTime = 0;             // until then the pool has filled
    std::map<int, talentState> talents;      // those that he has changed
    std::array<bool, 3> mirrors{};           // beaten
};

// Where he stands in the silver league: of today, and with a sweep brought up to the present.
leagueText& leagueOf(const gameWorld& world, playerRecord& player);
