#pragma once
#include "server/game_server.h"
#include "server/replies.h"
#include "server/server_call.h"
#include "server/world_memory.h"

#include <random>
#include <set>
#include <span>

// What lies behind the wire: the players, and what the operations do to them. One request at a time.
class gameWorld : private worldMemory {
public:
    explicit gameWorld(const serverSettings& settings, worldMemory kept = {});
    const worldMemory& getMemory() const { return *this; }
    std::string answer(const serverCall& call, bool bLoopback);
    std::string refuse(const serverCall& call, int nCode) const;   // the same answer that carries nothing out
    std::string getNotice() const;
    playerRecord& getLastPlayer();                           // who logged in last
    void grant(std::string_view strRewards);                 // to him
    void settleOrder(std::int64_t nOrder, bool bPaid);       // as the platform says

    // ---- For the operations
    const serverTables& tables;
    std::mt19937 random;
    using worldMemory::gangs;
    playerRecord* findPlayer(userId id);                     // also somebody whom nobody plays
    const std::vector<playerRecord>& getRivals();
    std::vector<userId>& getLadder();                        // of the arena, from the first place on
    bool hasPlatform() const { return settings.bPlatform; }
    std::int64_t now() const;
    std::int64_t today() const { return day.of(now()); }
    std::int64_t newId() { return ++nLastId; }
    int draw(int nFrom, int nTo) { return std::uniform_int_distribution(nFrom, nTo)(random); }   // both included
    double draw() { return std::uniform_real_distribution(0.0, 1.0)(random); }

private:
    std::string write(const serverCall& call, json reply) const;
    json serve(const serverCall& call, bool bLoopback);
    json login(const serverCall& call, bool bLoopback);
    json createRole(const std::string& strAccount, const serverCall& call);
    json enter(const std::string& strAccount);               // the whole player, and what he won while he was away
    void renewPlayer(playerRecord& player);
    void openSession(const std::string& strAccount);
    const std::string& accountOf(std::string_view strSession) const;

    const serverSettings settings;
    mutable calendarDay day;
    std::string strLastAccount;
    std::map<std::string, std::string> sessions;             // by account
    std::set<std::string, std::less<>> replaced;             // sessions that ended when the account logged in elsewhere
};

// Whether a player or a guild may be called so.
bool isName(std::string_view strName);

// What one request does: it gives the reply, without its code, or throws a refusal.
struct operation {
    std::string_view strName;
    json (*run)(gameWorld& world, playerRecord& player, const serverCall& call);
};
using operationTable = std::span<const operation>;

// One table a feature.
operationTable battleOperations();
operationTable equipOperations();
operationTable bagOperations();
operationTable careerOperations();
operationTable partnerOperations();
operationTable shopOperations();
operationTable activityOperations();
operationTable chargeOperations();
operationTable guildOperations();
operationTable trialsOperations();
operationTable arenaOperations();
operationTable teamWarOperations();
operationTable mailOperations();
operationTable profileOperations();
