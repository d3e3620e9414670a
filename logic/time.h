#pragma once
#include <chrono>
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

using namespace std::chrono_literals;

// The time between two main ticks, in whole microseconds: ten ticks of 0.1 s are exactly 1 s.
using tickTime = std::chrono::microseconds;

inline tickTime seconds(double f) { return tickTime(std::llround(f * 1e6)); }
inline double seconds(tickTime t) { return static_cast<double>(t.count()) / 1e6; }

// A stretch of time that passes tick by tick and stops at its end.
struct timer {
    tickTime nTotal{};
    tickTime nPassed{};

    bool advance(tickTime dt) {
        nPassed = std::min(nPassed + dt, nTotal);
        return isOver();
    }
    bool isOver() const { return nPassed >= nTotal; }
    double share() const { return nTotal > 0us ? seconds(nPassed) / seconds(nTotal) : 1.0; }
};

// ---- The calendar: local time, seconds since 1970.

struct datetime {
    int nYear = 0, nMonth = 0, nDay = 0, nHour = 0, nMinute = 0, nSecond = 0;
    bool operator==(const datetime&) const = default;
};
struct duration {
    std::int64_t nDay = 0;
    int nHour = 0, nMinute = 0;
    double nSecond = 0;
};

inline constexpr std::int64_t nDaySeconds = 86400;
inline constexpr std::int64_t nClockAhead = 5;             // so many seconds a player's clock may be ahead of the server's

// Which day it is. The calendar is asked only when another one has begun.
class calendarDay {
public:
    std::int64_t of(std::int64_t nTime);                   // the stamp of the day in which this moment lies
    std::int64_t getNext() const { return nNext; }         // and of the one behind it

private:
    std::int64_t nFirst = 0, nNext = 0;
};

// The game's time: the one clock that the host keeps, but no day begins while the answer to a request of the day before is under
// way. So what was asked before midnight is booked here as the server has booked it.
class gameTime {
public:
    std::int64_t now() const;
    std::int64_t getToday() { return day.of(now()); }
    bool isMidnight();                                     // a second on either side, when the server may be in the other day
    void ask();                                            // a request leaves
    void answer();                                         // and its answer has been read
    std::int64_t getAsked() const;                         // when that request left; without one, now

private:
    calendarDay day;
    std::int64_t nAsked = 0, nLatest = 0;                  // of the request under way: when it left, and the last moment of that day
};

std::int64_t now();
std::int64_t getTodayTimestamp();                          // 00:00:00 of today: the stamp of everything that is counted by day
std::int64_t dayStampOf(std::int64_t nTime);               // local midnight, or the first moment of a day that has none
inline std::int64_t nextDayOf(std::int64_t nTime) { return dayStampOf(dayStampOf(nTime) + nDaySeconds * 3 / 2); }   // a day may have 23 hours or 25
int getCurWeek();                                          // 1 Monday to 7 Sunday
int weekDayOf(std::int64_t nTime);
datetime getCurDatetime();
datetime toDatetimeFromInter(std::int64_t nTime);
std::int64_t toInter(const datetime& date);
duration toDatetime(double fSeconds);                      // all zero unless above 0
datetime toDatetimeFromString(std::string_view strTime);   // "year-month-day hour:minute:second"; all zero for another form
std::string toDatetimeInter2String(std::int64_t nTime);    // "2026-3-5 9:7:3"
std::string toClock(std::int64_t nSeconds, std::string_view strBetween = ":");   // "25:01:01": a countdown, its days as hours
std::string toDatetimeInter2String2(double fSeconds);      // "01:02:03" without the days
