#pragma once
#include "logic/data/tables.h"

class name_data {
public:
    explicit name_data(xls_file_loader&) {}
};
