#pragma once
#include "logic/data/player/player_attribute.h"
#include "logic/text/battle_info.h"
#include "server/server_tables.h"

#include <random>

// Somebody who enters a fight.
struct fighterData {
    battleActor look;                        // its HP are the most that it can have
    player_attribute attributes;
    std::vector<int> skills;                 // one of these places each turn; 0 is a plain attack
    int nMainSkill = 0;                      // comes at least once in five rounds
    bool bInOrder = false;                   // the places come one after the other
    std::vector<int> triggers;               // passive skills that show in fights
};
using fightSides = std::array<std::vector<fighterData>, 2>;

struct fightResult {
    battleInfo log;                          // both sides, the steps, and who won
    std::array<std::vector<std::int64_t>, 2> hp;   // what everybody is left with
    int nRounds = 0;
};

// Works a fight out to its end: one side is dead.
fightResult fight(const serverTables& tables, const fightSides& sides, std::mt19937& random);
