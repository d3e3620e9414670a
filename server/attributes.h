#pragma once
#include "server/player_record.h"
#include "server/server_tables.h"

// What somebody fights with, from all that he is and has. The client only shows it.
player_attribute heroAttributes(const serverTables& tables, const playerRecord& player);
player_attribute partnerAttributes(const serverTables& tables, const playerRecord& player, int nPartnerId);
player_attribute monsterAttributes(const serverTables& tables, int nActorId, int nLevel);
