/*
 * Spells seconds as days, hours, minutes and seconds; zero parts stay, so 60 gives "0天0小时1分0秒".
 */
#pragma once
#include "logic/text/text.h"
#include "logic/time.h"

// "1天1小时1分1秒"
inline std::string timeWords(std::int64_t nSeconds, std::string_view strMinutes = "分") {
    const auto left = toDatetime(static_cast<double>(nSeconds));
    return text(left.nDay, "天", left.nHour, "小时", left.nMinute, strMinutes, static_cast<int>(left.nSecond), "秒");
}
