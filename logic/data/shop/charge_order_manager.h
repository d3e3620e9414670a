#pragma once
#include "logic/events/event_owner.h"

// The orders that the player has placed and the platform may have been paid for, the oldest first. chargeOrderWatch asks the
// server about them.
class chargeOrderManager final : public eventOwner {
public:
    chargeOrderManager();
    void clear() { orderList.clear(); }
    void addOrder(const std::string& strOrderId);
    void removeOrder(std::string strOrderId) { std::erase(orderList, strOrderId); }
    const std::vector<std::string>& getOrders() const { return orderList; }

private:
    std::vector<std::string> orderList;
};
