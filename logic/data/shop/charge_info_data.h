#pragma once
#include "logic/data/tables.h"

class chargeInfoData {
public:
    explicit chargeInfoData(xls_file_loader&) {}
};
