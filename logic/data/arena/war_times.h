#pragma once
#include "logic/time.h"

// The team wars of a day: when they begin, in seconds after midnight, and how long one of them lasts with its five matches.
inline constexpr std::int64_t tWarTimes[] = {14 * 3600, 20 * 3600};
inline constexpr std::int64_t nMatchTime = 5 * 60, warNeedTime = 5 * nMatchTime;
