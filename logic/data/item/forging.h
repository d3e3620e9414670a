#pragma once

// The forge and its offers.

inline constexpr int refreshDefaultNumber = 5;                           // free refreshes a day
inline constexpr int refreshMoney = 20;                                  // for one more
inline constexpr int forceRefreshMoney = 200, forceRefreshLevel = 30;    // for offers of suits, from that level on
