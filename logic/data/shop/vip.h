#pragma once
#include "logic/data/tables.h"

class vip {
public:
    explicit vip(xls_file_loader&) {}
};
