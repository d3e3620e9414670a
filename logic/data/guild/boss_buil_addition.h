#pragma once
#include "logic/data/tables.h"

struct bossAdditionRow {
    double addition = 0;                     // 0.05: five percent more
    void read(const tableRow& row) {
        row(2, addition);
        addition /= 10'000;
    }
};

// What each level of the hunting ground adds to the gains there.
class bossBuilAddition : public table<bossAdditionRow> {
public:
    explicit bossBuilAddition(xls_file_loader& loader) : table(loader, "data/boss_build_addition.txt") {}
};
