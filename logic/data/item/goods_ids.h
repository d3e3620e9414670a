#pragma once

// Goods that rules know by their ids.

inline constexpr int elitesId = 5001;                            // strengthening essence
inline constexpr int nItemHeartId = 5601;                        // raises a partner's closeness
inline constexpr int washWaterId = 7001, washWaterNumber = 1;    // gives back a career's points
inline constexpr int nStarTearId = 2001;
inline constexpr int nFirstBoxId = 4001, nFirstKeyId = 4500;     // copper, silver and gold, in the same order
inline constexpr int getKeyId(int nBoxId) { return nFirstKeyId + nBoxId - nFirstBoxId; }
