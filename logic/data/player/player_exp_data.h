#pragma once
#include "logic/data/tables.h"

class playerExpData {
public:
    explicit playerExpData(xls_file_loader&) {}
};
