#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

struct teamAwardRow {
    std::vector<rewardEntry> awardInfo;
    void read(const tableRow& row) { awardInfo = splitRewardList(row[2]); }
};

// What a team war brings to a member and to the captain, by how many of its five matches were won.
class teamAwardData : table<teamAwardRow> {
public:
    static constexpr int nMatches = 5;
    explicit teamAwardData(xls_file_loader& loader) : table(loader, "data/team_award_data.txt") {}
    const teamAwardRow* get_data(bool bCaptain, int nWon) const { return nWon < 1 || nWon > nMatches ? nullptr : table::get_data((bCaptain ? nMatches : 0) + nWon); }
};
