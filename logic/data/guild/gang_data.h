#pragma once
#include "logic/data/tables.h"

class gangData {
public:
    explicit gangData(xls_file_loader&) {}
};
