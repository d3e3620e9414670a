#pragma once
#include "logic/data/tables.h"

class pairsData {
public:
    explicit pairsData(xls_file_loader&) {}
};
