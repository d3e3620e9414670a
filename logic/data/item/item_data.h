#pragma once
#include "logic/data/tables.h"

class itemData {
public:
    explicit itemData(xls_file_loader&) {}
};
