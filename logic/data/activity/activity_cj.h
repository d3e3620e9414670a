#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

struct levelRaceRow {
    int id = 0;
    int limit = 0;                           // level
    std::vector<rewardEntry> rewardInfo;
    void read(const tableRow& row) {
        row(1, id)(4, limit);
        rewardInfo = splitRewardList(row[5]);
    }
};

// The level race of a server's first seven days.
class activityCj : public table<levelRaceRow> {
public:
    explicit activityCj(xls_file_loader& loader) : table(loader, "data/activity_cj.txt") {}
};
