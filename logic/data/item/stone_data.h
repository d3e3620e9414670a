#pragma once
#include "logic/data/tables.h"

struct stoneRow {
    int stoneLevel = 0;
    int attrId = 0;                                              // what it adds to the piece that holds it
    std::int64_t attrVal = 0;
    std::int64_t uplevelCostGold = 0;                            // for one gem of the next level
    int uplevelCostStoneId = 0, uplevelCostCount = 0;
    void read(const tableRow& row) { row(2, stoneLevel)(3, attrId)(4, attrVal)(5, uplevelCostGold)(6, uplevelCostStoneId)(7, uplevelCostCount); }
};

// The gems, by goods id.
class stoneData {
public:
    explicit stoneData(xls_file_loader& loader) : stones(loader, "data/stone.txt") {}
    const stoneRow* getStoneDataById(int nGoodsId) const { return stones.get_data(nGoodsId); }
    const std::map<int, stoneRow>& all() const { return stones.all(); }

private:
    table<stoneRow> stones;
};
