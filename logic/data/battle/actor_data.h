#pragma once
#include "logic/data/tables.h"

// A model that stands for a fighter: a monster, a partner, or a player by race.
struct actorRow {
    int actor_id = 0;
    std::string actor_file;
    double scale = 1;
    std::string head_icon, remark;
    void read(const tableRow& row) { row(1, actor_id)(3, actor_file)(4, scale)(6, head_icon)(7, remark); }
};

class actor_data : public table<actorRow> {
public:
    explicit actor_data(xls_file_loader& loader) : table(loader, "data/actors.txt") {}
};
