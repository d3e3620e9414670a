#pragma once
#include "logic/data/tables.h"

struct playerExpRow {
    std::int64_t maxExp = 0;                                     // from this level to the next
    void read(const tableRow& row) { row(2, maxExp); }
};

// The experience that each level takes. The last level has no row.
class playerExpData {
public:
    explicit playerExpData(xls_file_loader& loader) : rows(loader, "data/playerexp.txt") {}
    const playerExpRow* getPlayerExpDataByLevel(int nLevel) const { return rows.get_data(nLevel); }

private:
    table<playerExpRow> rows;
};
