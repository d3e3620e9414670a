/*
 * Computes prices and success rates from table rows and the state of a piece, without changing
 * either.
 */
#include "logic/data/item/costs.h"

#include "logic/data/item/goods_ids.h"

#include <algorithm>
#include <cmath>

namespace {

// The second entry is the vice attribute. A piece without one counts as level 0, so both mix
// functions then look up the row for level 1.
int viceLevelOf(const std::vector<godlyEntry>& tGodly) { return tGodly.size() > 1 ? tGodly[1].godlyLevel : 0; }

} // namespace

// Both sides round the same product of doubles down: the order of its factors is part of the price.
cost getStrengthenCost(const equipRow& row, int nStrengthLevel) {
    const auto price = [&](double fBase) {
        // A place outside 1 to ESPT_COUNT is never used as an index; its ratio of 0 makes the
        // whole price 0.
        const double fRatio = row.nPos >= 1 && row.nPos <= ESPT_COUNT ? EEquipPosRatio[row.nPos] : 0;
        // For strength level 0, ratio 1, quality 2 and level 12, this gives 4800 gold, and 7.2
        // essence rounded down to 7.
        return static_cast<std::int64_t>(std::floor(fBase * (nStrengthLevel + 1) * fRatio * row.quality * row.level));
    };
    return {price(200), elitesId, price(0.3)};
}

cost getWashCost(const equipRow& row) { return {row.washCoinCost}; }

cost getPunchCost(const equipRow& row, int nHoles) {
    if (nHoles == 0) return {row.punchCost};
    // From the second hole on, the price is one item instead of gold, and its id depends on the
    // holes already there: with 2 holes, one of goods 3002.
    return {0, 3000 + nHoles, 1};
}

cost getInheritCost(const equipRow& target) { return {std::int64_t{1000} * target.quality * target.level}; }

cost getSwallowCost(const equipRow& row, const std::vector<godlyEntry>& tGodly) {
    return {tGodly.empty() ? 0 : std::int64_t{100} * tGodly.front().godlyLevel * row.level};
}

cost getMixCost(const itemData& items, const std::vector<godlyEntry>& tGodly) {
    const auto* pRow = items.getMixGodlyCost(viceLevelOf(tGodly) + 1);
    return pRow ? cost{pRow->costGold, nMixCrystalId, pRow->costCrystal} : cost{};
}

double getMixRate(const itemData& items, const std::vector<godlyEntry>& tGodly, int nLuckyStoneId) {
    const auto* pRow = items.getMixGodlyCost(viceLevelOf(tGodly) + 1);
    const double fLuck = nLuckyStoneId == 7601 ? 0.05 : nLuckyStoneId == 7602 ? 0.10 : nLuckyStoneId == 7603 ? 0.20 : 0;
    // A row's rate of 0.9 with stone 7603 would come to 1.1, hence the limit of 1.
    return std::min((pRow ? pRow->successRate : 0) + fLuck, 1.0);
}

cost getStoneUplevelCost(const stoneRow& stone, int nNumber) {
    // The count is widened before it is multiplied, so that a large order does not overflow an
    // int.
    return {stone.uplevelCostGold * nNumber, stone.uplevelCostStoneId, std::int64_t{stone.uplevelCostCount} * nNumber};
}
