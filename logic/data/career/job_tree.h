#pragma once

// The careers: 1 at the root, three behind it, and two behind each of the others. 11 to 22 are the last.
inline constexpr int nFirstJob = 1, nFirstLastStageJob = 11, nLastJob = 22;

// The career that leads to this one, 0 for the first.
constexpr int getParentJob(int nJobId) {
    if (nJobId >= 11) return (nJobId - 11) / 2 + 5;
    if (nJobId >= 5) return (nJobId - 5) / 2 + 2;
    return nJobId >= 2 ? nFirstJob : 0;
}

inline constexpr int washPointNeedMoney = 2000;                  // gives all points back, where no potion does
