#pragma once
#include "logic/data/trials/trail_data.h"
#include "logic/network/reply.h"

// The player's place in the silver league. Without one of today he stands on the first floor.
leagueData parseLeagueInfo(const replyView& reply);
