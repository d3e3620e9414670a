#pragma once
#include "logic/data/item/item_data.h"
#include "logic/data/item/stone_data.h"

// What something costs. The windows show it, and client and server take it.
struct cost {
    std::int64_t nGold = 0;
    int nGoodsId = 0;
    std::int64_t nGoodsNum = 0;
    std::int64_t nMoney = 0;                                                 // diamonds
    bool operator==(const cost&) const = default;
};

cost getStrengthenCost(const equipRow& row, int nStrengthLevel);             // from that level to the next
cost getWashCost(const equipRow& row);
cost getPunchCost(const equipRow& row, int nHoles);                          // of the next hole
cost getInheritCost(const equipRow& target);
cost getSwallowCost(const equipRow& row, const std::vector<godlyEntry>& tGodly);
cost getMixCost(const itemData& items, const std::vector<godlyEntry>& tGodly);     // whether it succeeds or not
double getMixRate(const itemData& items, const std::vector<godlyEntry>& tGodly, int nLuckyStoneId = 0);
cost getStoneUplevelCost(const stoneRow& stone, int nNumber);                // for so many gems of the next level

inline constexpr int nMixCrystalId = 7501;
