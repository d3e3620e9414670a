#pragma once
#include "logic/data/tables.h"

// Names for players who don't want to think of one.
struct nameRow {
    std::string sName;
    void read(const tableRow& row) { row(2, sName); }
};

class name_data : public table<nameRow> {
public:
    explicit name_data(xls_file_loader& loader) : table(loader, "data/names.txt") {}
};
