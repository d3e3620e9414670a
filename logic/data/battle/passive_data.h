#pragma once
#include "logic/data/tables.h"

class passiveData {
public:
    explicit passiveData(xls_file_loader&) {}
};
