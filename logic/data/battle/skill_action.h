#pragma once
#include "logic/data/tables.h"

class skillAction {
public:
    explicit skillAction(xls_file_loader&) {}
};
