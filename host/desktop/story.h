#pragma once
#include "logic/events/chat.h"
#include "logic/events/event_owner.h"

// What a run without a display tells: the battle log in plain words, and at its end where the player stands.
class story final : public eventOwner {
public:
    story();
    void end();
    static bool isBattleUnderWay();          // one that was asked for and isn't paid yet

private:
    void onLines(const BattleLogLines& told);
    void tellLast();

    std::string strLast;                     // told when it has a successor: until then it may be replaced
    int nWon = 0, nLost = 0;
};
