#pragma once
#include "logic/events/event_owner.h"
#include "logic/time.h"

// The orders that the player has placed and the platform may have been paid for. The server is asked about them, all at
// once, until each is settled; while it doesn't answer, ever more rarely, and at last the oldest is given up.
class chargeOrderManager final : public eventOwner {
public:
    chargeOrderManager();
    void clear() { orderList.clear(); }
    void addOrder(const std::string& strOrderId);
    void removeOrder(const std::string& strOrderId);
    const std::vector<std::string>& getOrders() const { return orderList; }

private:
    static constexpr tickTime firstInterval = 10s, lastInterval = 320s;
    void tick(tickTime dt);
    void initCheckInterval() { checkInterval = stepInterval = firstInterval; }
    void dealCheckInterval();                // after an unanswered question

    std::vector<std::string> orderList;      // the oldest first
    tickTime checkInterval = firstInterval;  // until the next question; 0 while one is on its way
    tickTime stepInterval = firstInterval;
};
