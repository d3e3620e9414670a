#pragma once
#include "logic/events/event_owner.h"
#include "logic/time.h"

// Asks the server about the player's orders, all at once, until each is settled; while it doesn't answer, ever more rarely,
// and at last the oldest is given up.
class chargeOrderWatch final : public eventOwner {
public:
    chargeOrderWatch();

private:
    static constexpr tickTime firstInterval = 10s, lastInterval = 320s;
    void tick(tickTime dt);
    void initCheckInterval() { checkInterval = stepInterval = firstInterval; }
    void dealCheckInterval();                // after an unanswered question

    tickTime checkInterval = firstInterval;  // until the next question; 0 while one is on its way
    tickTime stepInterval = firstInterval;
};
