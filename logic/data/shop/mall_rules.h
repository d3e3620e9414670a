#pragma once
#include "logic/time.h"

// The mall, and star tears.

// When the offers are next renewed: at midnight, or twelve hours after it.
inline std::int64_t getMallRenewal(std::int64_t nTime) {
    const auto nNoon = dayStampOf(nTime) + nDaySeconds / 2;
    return nTime < nNoon ? nNoon : nextDayOf(nTime);
}
// For new offers at once, after so many refreshes today.
inline constexpr std::int64_t getMallRefreshPrice(int nRefreshes) { return 30 + 10 * std::int64_t{nRefreshes}; }

inline constexpr int nTributeTears = 3;
inline constexpr std::int64_t nFreeTearWait = 22 * 3600;         // from one free tear to the next
