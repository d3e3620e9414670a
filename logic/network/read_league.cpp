/*
 * Reads the league standing from a reply and replaces one of another day with a fresh start.
 */
#include "logic/network/read_league.h"

#include "logic/data/trials/baiyin_data.h"
#include "logic/time.h"

leagueData parseLeagueInfo(const replyView& reply) {
    const auto number = [&](std::string_view strKey) { return reply.number<int>(strKey); };
    auto league = splitLeagueData(reply.text("LeagueData"));
    // Replaced as a whole, so no maxId or sweepTime of an earlier day survives.
    if (dayStampOf(league.time) != getTodayTimestamp()) league = {.time = now(), .maxId = nFirstFloor, .id = nFirstFloor, .sweepTime = 0};
    return {league, number("Type"), number("Level"), number("CurField"), reply.number("SurpluesTimes"), reply.text("FirstUser")};
}
