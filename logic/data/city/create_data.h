#pragma once
#include "logic/data/tables.h"

class create_data {
public:
    explicit create_data(xls_file_loader&) {}
};
