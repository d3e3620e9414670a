#pragma once
#include "logic/data/tables.h"

class bossBuilAddition {
public:
    explicit bossBuilAddition(xls_file_loader&) {}
};
