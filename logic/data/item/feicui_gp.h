#pragma once
#include "logic/data/tables.h"

class feicuiGp {
public:
    explicit feicuiGp(xls_file_loader&) {}
};
