#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

struct weekRewardRow {
    std::vector<rewardEntry> rewardInfo;
    void read(const tableRow& row) { rewardInfo = splitRewardList(row[2]); }
};

// The rewards of the weekly recharge and spending. The server says which of them each day brings.
class activitWeekReward : public table<weekRewardRow> {
public:
    explicit activitWeekReward(xls_file_loader& loader) : table(loader, "data/activity_week_reward.txt") {}
};
