#pragma once
#include "logic/data/tables.h"

class bulletData {
public:
    explicit bulletData(xls_file_loader&) {}
};
