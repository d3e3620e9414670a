#pragma once
#include "logic/ids.h"
#include "logic/network/reply.h"
#include "logic/text/equip_texts.h"
#include "logic/text/player_texts.h"

// A fighter of a ladder or of a team. A team's fighters have neither level nor rank.
struct rankPlayer {
    ::userId userId{};
    std::string userName{};
    int userLevel = 0, raceId = 0;
    int npc = 0;                                                 // 1: the server plays him
    std::vector<jobEntry> jobDatas{};
    int rank = 0;
    std::int64_t fightVal = 0;
    std::vector<equipLook> equipsInfo{};
    bool operator==(const rankPlayer&) const = default;
};

rankPlayer readRankPlayer(const replyView& row);
std::optional<std::vector<rankPlayer>> parseRankData(const replyView& list);   // none without the list
