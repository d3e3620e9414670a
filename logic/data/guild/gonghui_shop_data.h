#pragma once
#include "logic/data/tables.h"

class gonghuiShopData {
public:
    explicit gonghuiShopData(xls_file_loader&) {}
};
