#pragma once
#include "logic/text/joined_text.h"

// How far the player has come in the silver league.
struct leagueText {
    std::int64_t time = 0;                       // the day that the rest belongs to
    int maxId = 0, id = 0;                       // highest and current floor
    int state = 0;                               // 1 while a sweep runs
    std::int64_t startTime = 0;                  // of the sweep
    std::int64_t sweepTime = -1;                 // the day of the last one
    static constexpr auto fields = std::tuple(&leagueText::time, &leagueText::maxId, &leagueText::id, &leagueText::state, &leagueText::startTime, &leagueText::sweepTime);
    bool operator==(const leagueText&) const = default;
};
inline leagueText splitLeagueData(std::string_view strText) { return readJoined<leagueText>(strText, ":"); }
inline std::string joinLeagueData(const leagueText& league) { return writeJoined(league, ":"); }
