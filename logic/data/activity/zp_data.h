#pragma once
#include "logic/data/tables.h"

class zpData {
public:
    explicit zpData(xls_file_loader&) {}
};
