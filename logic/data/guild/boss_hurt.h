#pragma once
#include "logic/data/tables.h"

// What a place in the damage ranking brings.
struct bossHurtBand {
    double contribution = 0, coin = 0;       // shares of the boss's
    double essence = 0;                      // for each level of the boss
    int fragment = 0;                        // luck
    void read(const tableRow& row) {
        row(2, contribution)(3, coin)(4, essence)(5, fragment);
        for (auto* pShare : {&contribution, &coin, &essence}) *pShare /= 10'000;
    }
};

class bossHurt {
public:
    explicit bossHurt(xls_file_loader& loader) : bands(loader, "data/boss_hurt_data.txt") {}
    // Each row stands for the places up to its own; the last one also for those behind it.
    const bossHurtBand* getData(int nRank) const {
        const auto& rows = bands.all();
        const auto it = rows.lower_bound(nRank);
        return rows.empty() ? nullptr : it == rows.end() ? &rows.rbegin()->second : &it->second;
    }

private:
    table<bossHurtBand> bands;
};
