#pragma once
#include "logic/data/tables.h"

class buddyData {
public:
    explicit buddyData(xls_file_loader&) {}
};
