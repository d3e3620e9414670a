/*
 * Loads the rewards of the turntable's ranking from a text table, each row a list split from field
 * 2, and hands them out as one map ordered by key.
 */
#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

struct turntableRankRow {
    std::vector<rewardEntry> reward;
    void read(const tableRow& row) { reward = splitRewardList(row[2]); }
};

// What the turntable's points bring, by place.
class zpRankReward : public table<turntableRankRow> {
public:
    explicit zpRankReward(xls_file_loader& loader) : table(loader, "data/zp_rank_reward.txt") {}
    const std::map<int, turntableRankRow>& get_all_data() const { return all(); }
};
