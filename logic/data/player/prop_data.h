#pragma once
#include "logic/text/gains.h"

#include <map>

// Goods that lie together, at most 9999.
struct propStack {
    int GoodsId = 0;
    std::int64_t Number = 0;
    int LuckyValue = 0;
    int GoodsType = -1;                                          // -1: the goods table doesn't know them
    bool operator==(const propStack&) const = default;
};

// The goods that the player owns. It tells nobody of a change: whoever makes it sends UpdatePropItemInfo.
class prop_data {
public:
    void clear() { tHeld.clear(); }
    void addData(const propEntry& entry);
    void addNewData(int nGoodsId, std::int64_t nCount) { addData({nGoodsId, nCount}); }
    bool removeData(int nGoodsId, std::int64_t nCount);          // all or nothing
    void takeUsed(int nGoodsId, std::int64_t nCount);            // by the server, also of what the running replay is yet to bring
    std::optional<propStack> getProp(int nGoodsId) const;        // all that is held, as one stack

    // Stacks as the bag page lists them: by type, subtype, and the higher id first. Of a kind it lists no more than maxStacks.
    std::vector<propStack> getData() const;
    std::vector<propStack> getDataWithType(int nGoodsType) const;

    static constexpr int maxNumber = 9999, maxStacks = 1000;

private:
    struct held { std::int64_t nTotal = 0; int nLuckyValue = 0; };   // below 0: used before they came
    static propStack stackOf(int nGoodsId, std::int64_t nNumber, int nLuckyValue);
    std::map<int, held> tHeld;
};
