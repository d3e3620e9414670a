#pragma once
#include "logic/data/tables.h"

class actor_data {
public:
    explicit actor_data(xls_file_loader&) {}
};
