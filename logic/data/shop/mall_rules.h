#pragma once
#include "logic/time.h"

// The mall, and star tears.

inline constexpr std::int64_t nMallRenewal = nDaySeconds / 2;    // the offers are renewed that often, from midnight on
// For new offers at once, after so many refreshes today.
inline constexpr std::int64_t getMallRefreshPrice(int nRefreshes) { return 30 + 10 * std::int64_t{nRefreshes}; }

inline constexpr int nTributeTears = 3;
inline constexpr std::int64_t nFreeTearWait = 22 * 3600;         // from one free tear to the next
