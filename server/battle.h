#pragma once
#include "server/fight.h"
#include "server/game_world.h"

class gains;

// The player's side: his hero, with the skills that he has set for this use, and the partners who fight.
std::vector<fighterData> playersSide(gameWorld& world, const playerRecord& player, int skillEntry::* eUse);
fighterData monster(gameWorld& world, int nActorId, int nLevel, double fHealth = 1, double fAttack = 1);

// A reply's "WarData", "Win" and "Type".
json fightJson(const fightResult& result, EBattleType eType);
// What the player's own fights bring on top of that.
json gainsJson(const gameWorld& world, const playerRecord& player, const gains& won);

// Boss challenges are counted by day; more than the day's own stay until they are used up.
void renewChallenges(const gameWorld& world, playerRecord& player);

bool hasSupremeCard(const gameWorld& world, const playerRecord& player);

// What idle fights bring in so many seconds without the client: the reply's record, none when nothing was fought.
std::optional<json> idleJson(gameWorld& world, playerRecord& player, std::int64_t nSeconds);
