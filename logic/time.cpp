/*
 * Answers what moment and what day it is, and converts between seconds, calendar fields and text.
 * The fields come from localTime, and dayStampOf finds where a day starts; calendarDay keeps that
 * answer until the time leaves the day. gameTime reads the host's clock and holds it within the
 * day of a request from ask() until answer().
 */
#include "logic/time.h"

#include "logic/globals.h"
#include "logic/text/split_string.h"
#include "logic/text/text.h"

#include <algorithm>
#include <ctime>
#include <ranges>

namespace {

std::tm localTime(std::int64_t nTime) {
    const std::time_t t = nTime;
    std::tm local{};
    localtime_r(&t, &local);
    return local;
}

} // namespace

std::int64_t calendarDay::of(std::int64_t nTime) {
    // Both bounds start at 0, so the first call always computes them; nNext itself already belongs
    // to the next day.
    if (nTime < nFirst || nTime >= nNext) {
        nFirst = dayStampOf(nTime);
        nNext = nextDayOf(nFirst);
    }
    return nFirst;
}

std::int64_t gameTime::now() const {
    const auto nNow = static_cast<std::int64_t>(std::floor(gHost->clock.now()));
    return nAsked == 0 ? nNow : std::min(nNow, nLatest);
}
bool gameTime::isMidnight() {
    const auto nToday = getToday(), nNow = now();
    return nNow == nToday || nNow == day.getNext() - 1;
}
void gameTime::ask() {
    // Brings day up to date, since getNext() below answers for the day last looked up.
    getToday();
    nAsked = now(), nLatest = day.getNext() - 1;
}
void gameTime::answer() { nAsked = 0; }
std::int64_t gameTime::getAsked() const { return nAsked == 0 ? now() : nAsked; }

std::int64_t now() { return gTime->now(); }
std::int64_t getTodayTimestamp() { return gTime->getToday(); }

// Where the clocks change, midnight may come twice or never, and zones differ in which season is their usual time. So the first
// second that has this date is looked for.
std::int64_t dayStampOf(std::int64_t nTime) {
    const auto isEarlier = [nDay = localTime(nTime).tm_mday](std::int64_t n) { return localTime(n).tm_mday != nDay; };
    // Searches by halves the 36 hours up to nTime: more than a day of 25 hours, and too short for
    // the same day of the month to come twice. nTime itself is not earlier, so there is always an
    // element to return.
    return *std::ranges::partition_point(std::views::iota(nTime - nDaySeconds * 3 / 2, nTime + 1), isEarlier);
}

int weekDayOf(std::int64_t nTime) {
    const int nDay = localTime(nTime).tm_wday;
    return nDay == 0 ? 7 : nDay;
}
int getCurWeek() { return weekDayOf(now()); }

datetime toDatetimeFromInter(std::int64_t nTime) {
    const auto local = localTime(nTime);
    return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min, local.tm_sec};
}
datetime getCurDatetime() { return toDatetimeFromInter(now()); }

std::int64_t toInter(const datetime& date) {
    std::tm local{};
    local.tm_year = date.nYear - 1900, local.tm_mon = date.nMonth - 1, local.tm_mday = date.nDay;
    local.tm_hour = date.nHour, local.tm_min = date.nMinute, local.tm_sec = date.nSecond;
    // Lets mktime find out whether summer time holds on that date.
    local.tm_isdst = -1;
    return std::mktime(&local);
}

duration toDatetime(double fSeconds) {
    // Written this way round, it also turns away NaN.
    if (!(fSeconds > 0)) return {};
    const auto nWhole = static_cast<std::int64_t>(fSeconds);
    // 90061.5 becomes 1 day, 1 hour, 1 minute and 1.5 seconds.
    return {nWhole / nDaySeconds, static_cast<int>(nWhole / 3600 % 24), static_cast<int>(nWhole / 60 % 60), std::fmod(fSeconds, 60)};
}

datetime toDatetimeFromString(std::string_view strTime) {
    const auto tParts = splitString(strTime, ' ');
    if (tParts.size() != 2) return {};
    const auto tDate = splitString(tParts[0], '-'), tTime = splitString(tParts[1], ':');
    // A part that is absent or no number counts as 0: "2026-3-5 9:7" has second 0.
    const auto at = [](const auto& t, std::size_t i) { return i < t.size() ? toNumber<int>(t[i]).value_or(0) : 0; };
    return {at(tDate, 0), at(tDate, 1), at(tDate, 2), at(tTime, 0), at(tTime, 1), at(tTime, 2)};
}

std::string toDatetimeInter2String(std::int64_t nTime) {
    const auto t = toDatetimeFromInter(nTime);
    return text(t.nYear, "-", t.nMonth, "-", t.nDay, " ", t.nHour, ":", t.nMinute, ":", t.nSecond);
}

std::string toClock(std::int64_t nSeconds, std::string_view strBetween) {
    const auto two = [](std::int64_t n) { return text(n < 10 ? "0" : "", n); };
    return text(two(nSeconds / 3600), strBetween, two(nSeconds / 60 % 60), strBetween, two(nSeconds % 60));
}

std::string toDatetimeInter2String2(double fSeconds) {
    const auto t = toDatetime(std::floor(fSeconds));
    const auto two = [](int n) { return text(n < 10 ? "0" : "", n); };
    return text(two(t.nHour), ":", two(t.nMinute), ":", two(static_cast<int>(t.nSecond)));
}
