#pragma once
#include <cstdint>

// The champion's training ground, by the level that an attribute has there.
inline constexpr std::int64_t getTrainNeed(std::int64_t nLevel) { return nLevel * nLevel + 60 * nLevel + 600; }          // training value for the next level
inline constexpr std::int64_t getTrainGold(std::int64_t nLevel) { return nLevel * nLevel + 1000 * nLevel + 50'000; }
inline constexpr std::int64_t getTrainBonus(std::int64_t nLevel) {                                                       // what it adds to the attribute
    const auto nTens = nLevel / 10;
    return 5 * nTens * (nTens - 1) + (nLevel % 10 + 1) * nTens + 10 * nLevel;
}
