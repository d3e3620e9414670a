#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

struct turntablePrize {
    rewardEntry reward;                      // goods or equipment
    int weight = 0;                          // how often it comes
    bool isSuitEquip = false;
    void read(const tableRow& row) {
        int nSuit = 0;
        row(3, weight)(4, nSuit);
        reward = splitReward(row[2]);
        isSuitEquip = nSuit == 1;
    }
};

// The turntable's twelve prizes, by slot.
class zpData : public table<turntablePrize> {
public:
    explicit zpData(xls_file_loader& loader) : table(loader, "data/zp.txt") {}
    static constexpr std::int64_t diamFee = 300, tenFee = 2800;          // diamonds; one draw a day is free
};

// It turns from Friday noon to Monday noon.
inline bool isTurntableOpen(std::int64_t nNow) {
    constexpr std::int64_t nNoon = nDaySeconds / 2;
    const int nDay = weekDayOf(nNow - nNoon);
    return nDay >= 5;
}
// When it next opens or closes.
inline std::int64_t getTurntableChange(std::int64_t nNow) {
    auto nNoon = dayStampOf(nNow) + nDaySeconds / 2;
    while (nNoon <= nNow || isTurntableOpen(nNoon) == isTurntableOpen(nNow)) nNoon = dayStampOf(nNoon + nDaySeconds) + nDaySeconds / 2;
    return nNoon;
}
// A day after the last free draw the next one is due. A time of more than a day ahead was set by a clock that has gone wrong.
inline bool isFreeDrawDue(std::int64_t nLast, std::int64_t nNow) { return nNow - nLast >= nDaySeconds || nLast - nNow >= nDaySeconds; }
// Whether a single draw that is asked for now is the free one, also where his button was lit a little early.
inline bool isDrawFree(std::int64_t nLast, std::int64_t nNow) { return isFreeDrawDue(nLast, nNow + nClockAhead); }

// A place of the ranking.
struct turntablePlace {
    int Rank = 0;
    std::string UserName;
    std::int64_t Number = 0;                                     // points
};
