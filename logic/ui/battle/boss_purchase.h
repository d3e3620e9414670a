#pragma once
#include "logic/text/battle_info.h"

// Boss challenges: a few a day, more for tickets or diamonds. A won one opens the next map.

void onClickBoss(int nMapId);       // fights the map's boss, or offers another challenge
void onBossBuy();
void onBossBuyConfirm();

// Counts a boss fight that has been played to its end. Won: the map on which the idle battles go on.
std::optional<int> onClickBossEnd(const battleResult& result, int nMapId);
