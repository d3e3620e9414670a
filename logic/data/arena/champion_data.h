/*
 * Keeps no rows; the loader is accepted and left unused.
 */
#pragma once
#include "logic/data/tables.h"

class championData {
public:
    explicit championData(xls_file_loader&) {}
};
