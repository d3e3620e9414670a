#pragma once
#include "server/player_record.h"

#include <nlohmann/json.hpp>

// All that the server remembers. What stands here is kept from one start to the next (see world_memory.cpp), all else ends with
// the process. Sessions do: whoever was in logs in again.
struct worldMemory {
    std::map<std::string, playerRecord, std::less<>> players;   // by account
    std::vector<playerRecord> rivals;                           // whom nobody plays
    std::map<std::int64_t, ownedGang> gangs;                    // by short id
    std::vector<userId> ladder;                                 // of the arena, from the first place on
    std::int64_t nOpenTime = 0;                                 // when the first player came
    std::int64_t nLastId = std::int64_t{1} << 53;               // nobody may keep these in a double
    std::int64_t nLatest = 0;                                   // when the server last did something
};

nlohmann::json toJson(const worldMemory& memory);
worldMemory readMemory(const nlohmann::json& kept);             // throws when it isn't one

// The clock was set back from nLatest to nNow. What was noted as later has been just now, and what is still to come is as far
// off as it was; otherwise a rest of five minutes would last for as long as the clock was wrong.
void setBack(worldMemory& memory, std::int64_t nNow);
