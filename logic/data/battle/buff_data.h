/*
 * Loads the buffs from a text table: field 1 is the id, field 2 the effect and field 3 the name.
 */
#pragma once
#include "logic/data/tables.h"

enum EBuffId { BUFF_DIZZY_ID = 9 };          // who has it loses the turn

struct buffRow {
    int nBuffId = 0;
    std::string sEft, sBuffName;
    void read(const tableRow& row) { row(1, nBuffId)(2, sEft)(3, sBuffName); }
};

class buffData : public table<buffRow> {
public:
    explicit buffData(xls_file_loader& loader) : table(loader, "data/buff.txt") {}
};
