#pragma once
#include "logic/data/tables.h"

class taskInfoData {
public:
    explicit taskInfoData(xls_file_loader&) {}
};
