#include "logic/network/read_rank.h"

rankPlayer readRankPlayer(const replyView& row) {
    return {.userId = userId{row.number("UserId")},
            .userName = row.text("UserName"),
            .userLevel = static_cast<int>(row.number("Level")),
            .raceId = static_cast<int>(row.number("RaceId")),
            .npc = static_cast<int>(row.number("Npc")),
            .jobDatas = splitJobData(row.text("Occupation")),
            .rank = static_cast<int>(row.number("Rank")),
            .fightVal = row.number("AttackForce"),
            .equipsInfo = splitEquipsInfo(row.text("Equipment"))};
}

std::optional<std::vector<rankPlayer>> parseRankData(const replyView& list) {
    if (!list) return {};
    std::vector<rankPlayer> tRows;
    for (const auto& row : list.list()) tRows.push_back(readRankPlayer(row));
    return tRows;
}
