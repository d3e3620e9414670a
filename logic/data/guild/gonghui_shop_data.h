#pragma once
#include "logic/data/tables.h"
#include "logic/text/joined_text.h"

struct gangShopRow {
    std::vector<int> items;                  // ids of gonghuiShopItemData
    void read(const tableRow& row) { readJoined(row[2], "|", items); }
};

// What the guild's shop sells at each of its levels.
class gonghuiShopData : public table<gangShopRow> {
public:
    explicit gonghuiShopData(xls_file_loader& loader) : table(loader, "data/gonghuishop.txt") {}
    int getCountByLevel(int nLevel) const { return get_data(nLevel) ? static_cast<int>(get_data(nLevel)->items.size()) : 0; }
};
