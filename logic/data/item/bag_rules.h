#pragma once
#include <cstddef>

// The bag, and what is done with the equipment in it.

inline constexpr int bagDefaultSize = 50, bagPaddDefaultNumber = 10, bagPaddNeedMoney = 100;   // places: at first, and so many more for so many diamonds
inline constexpr int nLevelsAhead = 10;                          // a piece may be that much above its wearer's level
inline constexpr int nGemHoles = 4;                              // that a piece may have
inline constexpr std::size_t nMostMelted = 6, nMostFed = 6;      // pieces that go at once into the furnace, or to a godly piece
