/*
 * Has no table behind it: constructing it loads nothing.
 */
#pragma once
#include "logic/data/tables.h"

class trailBaiyinBossData {
public:
    explicit trailBaiyinBossData(xls_file_loader&) {}
};
