#pragma once
#include "logic/text/battle_info.h"
#include "logic/ui/battle/battle_logic.h"
#include "tests/kit/player.h"

// What a fight of one's own making answers; without a fight the server refuses.
struct writtenFight {
    battleInfo log;
    std::string strMore{};                   // further keys of the reply: ","Coin":120"
};

// The main scene of a new player, with a wire of the test's own in place of the game server.
class battleWorld {
public:
    battleWorld();
    void enter();                            // logs in
    void watch(bool bWatch = true) { sendEvent(ChangeWindowEvent{bWatch ? WI_BATTLE : WI_CITY}); }
    // Ticks until it holds, and how many that took; it gives up after so many.
    int until(const std::function<bool()>& holds, tickTime dt = 10ms, int nMost = 100'000);
    bool isPlaying() const { return getBattleLogic()->getViewInfo().has_value(); }
    void toNextBattle() { until([this] { return !isPlaying(); }), until([this] { return isPlaying(); }); }
    void toFirstStep();                      // in quarters of a second, into the tick in which the first step is handed over
    std::int64_t hp(int nOrder) const { return getBattleLogic()->getActorWithOrder({nOrder})->helper.getHP().nHp; }
    bool isAlive(int nOrder) const { return getBattleLogic()->getActorWithOrder({nOrder})->helper.getAlive(); }
    int count(std::string_view strPart) const;             // lines of the log, since its start, that hold it

    player one;
    std::function<std::optional<writtenFight>(std::string_view strService)> answer;
    std::vector<std::string> tRequests;      // without those that the city makes
    int nLatency = 3;                        // ticks

private:
    struct wire;
    std::shared_ptr<wire> pWire;
};

// ---- Fighters and steps, as short as a test needs them

inline battleActor hero(std::int64_t nHP = 1000) { return {0, 0, 1, "Anna", nHP, 12, {}}; }
inline battleActor monster(std::int64_t nHP = 1000) { return {2, 2002, 0, "灰狼", nHP, 8, {}}; }
inline stepEntry acts(int nOrder, int nSkillId = 0) { return {.round = 1, .order = {nOrder}, .skills = {nSkillId, 0, 0}}; }
inline stepEntry suffers(int nOrder, std::int64_t nHurt) { return {.order = {nOrder}, .bTarget = true, .bHit = true, .hutrs = {nHurt}, .bloods = {0}, .reflects = {0}}; }
writtenFight written(std::vector<battleActor> tLeft, std::vector<battleActor> tRight, std::vector<battleStep> tSteps, int nWin = 1);
