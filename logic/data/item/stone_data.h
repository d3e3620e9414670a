#pragma once
#include "logic/data/tables.h"

class stoneData {
public:
    explicit stoneData(xls_file_loader&) {}
};
