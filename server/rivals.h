#pragma once
#include "server/game_world.h"

// A hundred players of many levels whom nobody plays: rivals in the arena, members of guilds, fighters of team wars.
std::vector<playerRecord> makeRivals(gameWorld& world);

// A row of a ranking, or of a list of opponents.
json rankRow(const gameWorld& world, const playerRecord& player, std::size_t nRank);

// The arena while the player was away: a new day rewards him for his place, and the next below him may have challenged him.
void fightForPlaces(gameWorld& world, playerRecord& player, bool bNewDay);

// Fights the team war that has ended since the player registered, if there was one.
void settleWars(gameWorld& world, playerRecord& player);
