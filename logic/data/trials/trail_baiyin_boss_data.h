/*
 * Loads the tower's bosses from a text table, each with name, icon and a fixed number of skill
 * slots.
 */
#pragma once
#include "logic/data/tables.h"

#include <array>

struct baiyinBossRow {
    int bossId = 0;                          // an actor
    std::string bossName, bossIcon;
    std::array<int, 5> bossSkill{};          // 0 for none
    void read(const tableRow& row) {
        row(1, bossId)(2, bossName)(3, bossIcon);
        // The five skills stand in columns 23 to 27.
        for (std::size_t i = 0; i < bossSkill.size(); ++i) row(23 + i, bossSkill[i]);
    }
};

class trailBaiyinBossData : public table<baiyinBossRow> {
public:
    explicit trailBaiyinBossData(xls_file_loader& loader) : table(loader, "data/baiyin_boss_data.txt") {}
};
