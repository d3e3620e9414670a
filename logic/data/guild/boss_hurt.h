#pragma once
#include "logic/data/tables.h"

class bossHurt {
public:
    explicit bossHurt(xls_file_loader&) {}
};
