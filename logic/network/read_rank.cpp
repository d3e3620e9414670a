/*
 * Turns rows of a ranking into rankPlayer records without storing them.
 */
#include "logic/network/read_rank.h"

rankPlayer readRankPlayer(const replyView& row) {
    return {.userId = row.id<userId>("UserId"),
            .userName = row.text("UserName"),
            .userLevel = row.number<int>("Level"),
            .raceId = row.number<int>("RaceId"),
            .npc = row.number<int>("Npc"),
            .jobDatas = splitJobData(row.text("Occupation")),
            .rank = row.number<int>("Rank"),
            .fightVal = row.number("AttackForce"),
            .equipsInfo = splitEquipsInfo(row.text("Equipment"))};
}

std::optional<std::vector<rankPlayer>> parseRankData(const replyView& list) {
    if (!list) return {};
    std::vector<rankPlayer> tRows;
    // Rows are not tested with isRecord(): one that is no record still yields a fighter with
    // default values, so the positions match those of the list.
    for (const auto& row : list.list()) tRows.push_back(readRankPlayer(row));
    return tRows;
}
