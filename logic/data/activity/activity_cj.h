#pragma once
#include "logic/data/tables.h"

class activityCj {
public:
    explicit activityCj(xls_file_loader&) {}
};
