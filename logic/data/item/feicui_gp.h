#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

struct feicuiRow {
    std::vector<rewardEntry> dropEquip;
};

// What the jade tribute can bring, by player level.
class feicuiGp {
public:
    explicit feicuiGp(xls_file_loader& loader);
    const feicuiRow* getData(int nLevel) const;                  // of the nearest level at or below it

private:
    std::map<int, feicuiRow> rows;
};
