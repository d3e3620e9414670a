#pragma once
#include "logic/data/tables.h"

class zpRankReward {
public:
    explicit zpRankReward(xls_file_loader&) {}
};
