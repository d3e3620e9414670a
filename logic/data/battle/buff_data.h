#pragma once
#include "logic/data/tables.h"

class buffData {
public:
    explicit buffData(xls_file_loader&) {}
};
