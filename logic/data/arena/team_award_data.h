#pragma once
#include "logic/data/tables.h"

class teamAwardData {
public:
    explicit teamAwardData(xls_file_loader&) {}
};
