#pragma once
#include "logic/data/tables.h"

class rankAwardData {
public:
    explicit rankAwardData(xls_file_loader&) {}
};
