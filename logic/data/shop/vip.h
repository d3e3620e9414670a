#pragma once
#include "logic/data/tables.h"

// What a VIP level allows. There is a row for every level from 0 to the highest.
struct vipRow {
    int vipLevel = 0;
    int fastBattleCount = 0, bossCount = 0, buySilverCount = 0;   // a day
    int advancedShop = 0;
    std::int64_t payRmb = 0;                                      // yuan in all that reach the next level
    int buyCouponCount = 0;                                       // a day
    int encouraged = 0;                                           // at the guild's boss
    int automaticWar = 0, sweepBOSS = 0, growthPlan = 0;
    int backpackExpansion = 0;                                    // in all
    std::string tip;                                              // rich text
    double trainRatio = 0;                                        // champion training points a second
    int trainExpansion = 0;
    void read(const tableRow& row) {
        row(1, vipLevel)(2, fastBattleCount)(3, bossCount)(4, buySilverCount)(5, advancedShop)(6, payRmb)(7, buyCouponCount)(8, encouraged);
        row(9, automaticWar)(10, sweepBOSS)(11, growthPlan)(12, backpackExpansion)(13, tip)(14, trainRatio)(15, trainExpansion);
        trainRatio /= 10000;
    }
};

class vip : public table<vipRow> {
public:
    explicit vip(xls_file_loader& loader) : table(loader, "data/vip.txt") {}
};
