/*
 * Keeps one signed total for each kind of goods and cuts it into stacks only when a list is asked
 * for. takeUsed may push a total below 0, and a later addData pays off that debt first. A total
 * that reaches exactly 0 is erased, so no entry stays at 0. Debts are hidden from getProp and from
 * the lists.
 */
#include "logic/data/player/prop_data.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/quick_sort_range.h"
#include "logic/globals.h"

#include <algorithm>
#include <tuple>

void prop_data::addData(const propEntry& entry) {
    if (entry.Number <= 0) return;
    // An entry that exists keeps its lucky value; the new one counts only for goods not held yet.
    auto& [nTotal, nLuckyValue] = tHeld.try_emplace(entry.GoodsId, held{0, entry.LuckyValue.value_or(0)}).first->second;
    nTotal += entry.Number;
    // Happens when the goods just cover a debt: -3 and 3 more.
    if (nTotal == 0) tHeld.erase(entry.GoodsId);
}

void prop_data::takeUsed(int nGoodsId, std::int64_t nCount) {
    // For goods not held, the index makes an entry at 0, which then falls to -nCount.
    if ((tHeld[nGoodsId].nTotal -= nCount) == 0) tHeld.erase(nGoodsId);
}

bool prop_data::removeData(int nGoodsId, std::int64_t nCount) {
    const auto it = tHeld.find(nGoodsId);
    // A negative count would add goods, so it is refused; a debt fails the last test for any count
    // from 0 up.
    if (it == tHeld.end() || nCount < 0 || it->second.nTotal < nCount) return false;
    it->second.nTotal -= nCount;
    if (it->second.nTotal == 0) tHeld.erase(it);
    return true;
}

propStack prop_data::stackOf(int nGoodsId, std::int64_t nNumber, int nLuckyValue) {
    const auto* pRow = data_manager->ItemData.getGoodsData(nGoodsId);
    return {nGoodsId, nNumber, nLuckyValue, pRow ? pRow->goodsType : -1};
}

std::optional<propStack> prop_data::getProp(int nGoodsId) const {
    const auto it = tHeld.find(nGoodsId);
    if (it == tHeld.end() || it->second.nTotal < 0) return {};
    return stackOf(nGoodsId, it->second.nTotal, it->second.nLuckyValue);
}

std::vector<propStack> prop_data::getData() const {
    std::vector<propStack> tGoods, tStacks;
    for (const auto& [nGoodsId, goods] : tHeld) tGoods.push_back(stackOf(nGoodsId, goods.nTotal, goods.nLuckyValue));
    // Greater tuples go behind. The id is negated to put higher ones first: -20 is less than -10,
    // so 20 precedes 10.
    quickSortRange(tGoods, [](const propStack& stack, const propStack& pivot) {
        const auto *pRow = data_manager->ItemData.getGoodsData(stack.GoodsId), *pPivotRow = data_manager->ItemData.getGoodsData(pivot.GoodsId);
        if (!pRow || !pPivotRow) return true;
        return std::tuple(pRow->goodsType, pRow->goodsChildType, -pRow->goodsId) > std::tuple(pPivotRow->goodsType, pPivotRow->goodsChildType, -pPivotRow->goodsId);
    });
    for (auto& goods : tGoods) {
        // 25000 become stacks of 9999, 9999 and 5002. A debt starts below 0 and yields no stack.
        for (auto nLeft = std::min<std::int64_t>(goods.Number, maxNumber * maxStacks); nLeft > 0; nLeft -= maxNumber) {
            goods.Number = std::min<std::int64_t>(nLeft, maxNumber);
            tStacks.push_back(goods);
        }
    }
    return tStacks;
}

std::vector<propStack> prop_data::getDataWithType(int nGoodsType) const {
    auto tStacks = getData();
    std::erase_if(tStacks, [&](const propStack& stack) { return stack.GoodsType != nGoodsType; });
    return tStacks;
}
