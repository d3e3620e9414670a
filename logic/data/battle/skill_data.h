#pragma once
#include "logic/data/tables.h"

class skillData {
public:
    explicit skillData(xls_file_loader&) {}
};
