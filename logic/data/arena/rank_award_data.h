#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

struct rankAwardRow {
    int minRank = 0;                         // the lowest place that earns it
    std::vector<rewardEntry> awardArr;
    std::string awardTip;                    // the same in words
    void read(const tableRow& row) {
        row(2, minRank)(4, awardTip);
        awardArr = splitRewardList(row[3]);
    }
};

// What a place on the arena's ladder brings every day. The best places come first, from key 1 on; a missing key ends them.
class rankAwardData : public table<rankAwardRow> {
public:
    explicit rankAwardData(xls_file_loader& loader) : table(loader, "data/rankaward.txt") {}
    const rankAwardRow* getAwardDataByRank(int nRank) const {
        const auto* pRow = nRank > 0 ? get_data(1) : nullptr;
        for (int nIndex = 1; pRow && pRow->minRank < nRank;) pRow = get_data(++nIndex);
        return pRow;
    }
};
