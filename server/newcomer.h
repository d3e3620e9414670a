#pragma once
#include "server/game_world.h"

// A hero on his first day, without a name yet.
playerRecord makeNewcomer(gameWorld& world, int nRaceId);
