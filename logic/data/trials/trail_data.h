#pragma once
#include "logic/text/league_text.h"

#include <optional>
#include <string>

// The silver league as the server last told it.
struct leagueData : leagueText {
    int type = 0, level = 0, curField = 0;
    std::int64_t surpluesTimes = 0;              // seconds that the sweep still needs
    std::string firstUser{};                     // who was first up there
};

class trailData {
public:
    void setLeagueData(leagueData league) { current = std::move(league); }
    const leagueData* getLeagueData() const { return current ? &*current : nullptr; }
    void clear() { current.reset(); }

private:
    std::optional<leagueData> current;
};
