#pragma once
#include <cstdint>

// The arena, its melee and the team wars.

inline constexpr int rankCompeteDefaultNumber = 5;               // challenges a day
inline constexpr int nRankCompeteMoney = 20;                     // for one more
inline constexpr std::int64_t refreshInterval = 300;             // seconds between two of them, on the player's clock
inline constexpr int nFewWins = 4, nManyWins = 9;                // that the melee rewards
inline constexpr std::int64_t nMeleeSeconds = 7200;              // until the melee has new opponents

inline constexpr int createTeamWarMoney = 50, costKickout = 20;  // to found a team, and to put somebody out of it
