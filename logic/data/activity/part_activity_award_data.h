#pragma once
#include "logic/data/tables.h"

class partActivityAwardData {
public:
    explicit partActivityAwardData(xls_file_loader&) {}
};
