#pragma once
#include "logic/network/reply.h"
#include "logic/text/battle_info.h"

// Fights, and what idle hours have brought.

// A fight alone: who fought, and its steps. Without a readable "WarData" both are empty.
std::shared_ptr<battleInfo> parseWarInfo(const replyView& reply);
// With the gains of the player's own battle, which are paid out when its replay is over.
std::shared_ptr<battleInfo> parseBattleInfo(const replyView& reply);

// Idle fighting that nobody watched. Its gains are the player's as soon as they are read.
std::shared_ptr<const offlineRecord> parseOfflineInfo(const replyView& reply);    // of a login, none if there was none
offlineRecord parseHangUpFastBattleInfo(const replyView& reply);
