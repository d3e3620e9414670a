#pragma once

// The maps where he idles, and their bosses.

inline constexpr int nFirstMapId = 1001;
inline constexpr int nSweepVip = 1;                              // who may sweep a map whose boss he has beaten
inline constexpr int dekaronDefaultNumber = 3;                   // boss challenges a day
