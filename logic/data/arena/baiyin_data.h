/*
 * An empty holder: the constructor takes the loader but reads nothing.
 */
#pragma once
#include "logic/data/tables.h"

class baiyinData {
public:
    explicit baiyinData(xls_file_loader&) {}
};
