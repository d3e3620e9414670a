#pragma once
#include "logic/data/tables.h"

struct gangBossRow {
    std::string name;
    std::int64_t contribution = 0;           // what it is worth; everybody's share depends on his place
    int level = 0;
    std::int64_t hp = 0;
    void read(const tableRow& row) { row(2, name)(3, contribution)(4, level)(10, hp); }
};

// The bosses that a guild hunts, one after the other.
class gonghuiBossData : public table<gangBossRow> {
public:
    explicit gonghuiBossData(xls_file_loader& loader) : table(loader, "data/gonghui_boss.txt") {}
    static constexpr int nFirstBossId = 1;
};
