#pragma once
#include "logic/data/tables.h"

class actionData {
public:
    explicit actionData(xls_file_loader&) {}
};
