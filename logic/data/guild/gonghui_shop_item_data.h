#pragma once
#include "logic/data/tables.h"

class gonghuiShopItemData {
public:
    explicit gonghuiShopItemData(xls_file_loader&) {}
};
