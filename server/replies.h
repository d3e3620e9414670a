#pragma once
#include "server/player_record.h"
#include "server/server_tables.h"

#include <nlohmann/json.hpp>

using json = nlohmann::json;

inline constexpr int nServerGroup = 1;       // as the server list has it; guild ids carry it

// How replies tell things. What they grant is left out where nothing is granted: the client takes an empty list for news.

json attributesJson(const player_attribute& attributes);
json equipJson(const serverTables& tables, const dropEquip& piece);
template <class Pieces> json equipsJson(const serverTables& tables, const Pieces& pieces) {
    auto list = json::array();
    for (const auto& piece : pieces) list.push_back(equipJson(tables, piece));
    return list;
}
json propsJson(const serverTables& tables, const std::map<int, std::int64_t>& goods);
json boxesJson(const std::vector<battleBox>& boxes);
json userJson(const serverTables& tables, const playerRecord& player);   // "UserInfo"

// Adds what the hero fights with now; of a partner, too, when it is above 0.
json withAttributes(const serverTables& tables, const playerRecord& player, int nPartnerId = 0, json reply = json::object());
