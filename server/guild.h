#pragma once
#include "logic/data/guild/gang_attr_data.h"

#include <map>
#include <set>

class gameWorld;
struct playerRecord;

// A guild as the server keeps it. The "offlineTime" of its members is the moment when they were last seen, 0 for those whom
// the server plays.
struct ownedGang {
    AllianceInfo info;
    gangBossText boss{};
    bool bHunted = false;                    // its boss is open
    std::int64_t nHuntedUntil = 0;           // up to then the hunters' blows are counted
    struct hunter {
        int nInspired = 0;
        std::int64_t nHurt = 0;
    };
    std::map<userId, hunter> hunters;
    std::int64_t nNextGuest = 0;             // when somebody whom nobody plays may come to a guild that a player founded
    std::set<userId> putOut;                 // these don't
};

// What a player keeps when he leaves.
struct gangStanding {
    extraSelfData own{};
    std::int64_t nLeft = 0;                  // when he left his last guild
};

// His guild, up to date; none when he is in none. His own record follows.
ownedGang* gangOf(gameWorld& world, playerRecord& player);

// Contribution, which the guild's shop takes. What comes to a player without a guild counts in his next one.
void contribute(gameWorld& world, playerRecord& player, std::int64_t n);
