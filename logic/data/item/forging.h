#pragma once

// The forge and its offers.

inline constexpr int refreshDefaultNumber = 5;                           // free refreshes a day
inline constexpr int refreshMoney = 20;                                  // for one more
inline constexpr int tForgeVips[] = {0, 4, 9, 12};                       // the VIP level that opens each place for an offer
inline constexpr int forceRefreshMoney = 200, forceRefreshLevel = 30;    // for offers of suits, from that level on
