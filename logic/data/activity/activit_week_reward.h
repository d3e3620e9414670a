#pragma once
#include "logic/data/tables.h"

class activitWeekReward {
public:
    explicit activitWeekReward(xls_file_loader&) {}
};
