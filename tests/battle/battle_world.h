#pragma once
#include "logic/ui/battle/battle_logic.h"
#include "tests/battle/fight_wire.h"
#include "tests/kit/player.h"

// A player in the main scene, who fights what the test has written.
class battleWorld {
public:
    battleWorld();
    void enter();                            // logs in
    void watch(bool bWatch = true) { sendEvent(ChangeWindowEvent{bWatch ? WI_BATTLE : WI_CITY}); }

    // Ticks until it holds, and how many that took; it gives up after so many.
    int until(const std::function<bool()>& holds, tickTime dt = 10ms, int nMost = 100'000);
    void toNextBattle() { until([this] { return !isPlaying(); }), until([this] { return isPlaying(); }); }
    void toFirstStep();                      // in quarters of a second, into the tick in which the first step is handed over

    bool isPlaying() const { return getBattleLogic()->isPlaying(); }
    std::int64_t hp(int nOrder) const { return getBattleLogic()->getActorWithOrder({nOrder})->helper.getHP().nHp; }
    bool isAlive(int nOrder) const { return getBattleLogic()->getActorWithOrder({nOrder})->helper.getAlive(); }
    int count(std::string_view strPart) const;             // lines of the log, since its start, that hold it

    player one;
    fightWire wire;
    std::function<std::optional<writtenFight>(std::string_view strService)>& answer = wire.answer;
    std::vector<std::string>& tRequests = wire.tRequests;

private:
    struct logReader;
    std::shared_ptr<logReader> pReader;
};
