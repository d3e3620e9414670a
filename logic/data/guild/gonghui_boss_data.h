#pragma once
#include "logic/data/tables.h"

class gonghuiBossData {
public:
    explicit gonghuiBossData(xls_file_loader&) {}
};
