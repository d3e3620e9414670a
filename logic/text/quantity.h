#pragma once
#include <algorithm>
#include <concepts>
#include <cstdint>

// The largest sum that the game can hold, and the largest level or count. Thousands of such sums can be added up, but only two such counts.
inline constexpr std::int64_t nMostQuantity = 1'000'000'000'000'000;
inline constexpr int nMostCount = 1'000'000'000;

// What comes from outside may be anything. It is cut to the nearest that the game can hold, never to another number.
template <std::integral T> constexpr T cutQuantity(std::int64_t n) {
    constexpr std::int64_t nMost = sizeof(T) < sizeof n ? nMostCount : nMostQuantity;
    return static_cast<T>(std::clamp(n, -nMost, nMost));
}
