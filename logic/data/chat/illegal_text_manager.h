#pragma once
#include "logic/data/tables.h"

class illegalTextManager {
public:
    explicit illegalTextManager(xls_file_loader&) {}
};
