#pragma once
#include "logic/data/trials/champion_data.h"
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

// His place in the silver league belongs to today, and a sweep may be over: a mail brings what it has won.
void renewLeague(gameWorld& world, playerRecord& player);
