/*
 * Reads the offers of the guild's shop, which gangShopRow refers to by id, each with its goods,
 * price and count.
 */
#pragma once
#include "logic/data/tables.h"

struct gangShopItemRow {
    int itemId = 0;                          // goods
    std::int64_t conversion = 0;             // price in guild contribution
    int count = 0;                           // shown beside it
    // The goods id is a column of its own, so an offer's id must not be used as one.
    void read(const tableRow& row) { row(2, itemId)(3, conversion)(4, count); }
};

class gonghuiShopItemData : public table<gangShopItemRow> {
public:
    explicit gonghuiShopItemData(xls_file_loader& loader) : table(loader, "data/gonghui_shop_item.txt") {}
};
