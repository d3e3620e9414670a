/*
 * Loads the bullets' effects and names from a text table; a missile's nEftId refers to one of
 * them.
 */
#pragma once
#include "logic/data/tables.h"

struct bulletRow {
    int nId = 0;
    std::string sEft, sName;
    void read(const tableRow& row) { row(1, nId)(2, sEft)(3, sName); }
};

class bulletData : public table<bulletRow> {
public:
    explicit bulletData(xls_file_loader& loader) : table(loader, "data/bullet.txt") {}
};
