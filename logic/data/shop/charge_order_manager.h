#pragma once
#include "logic/events/event_owner.h"

// The orders that the player has placed and the platform may have been paid for, the oldest first. chargeOrderWatch asks the
// server about them.
class chargeOrderManager final : public eventOwner {
public:
    chargeOrderManager();
    void clear() { orderList.clear(); }
    void addOrder(const std::string& strOrderId, int nChargeId);
    void removeOrder(const std::string& strOrderId);
    std::vector<std::string> getOrders() const;
    bool isOrdered(int nChargeId) const;         // whether one of them is for this product

private:
    struct placedOrder {
        std::string strOrderId;
        int nChargeId;
    };
    std::vector<placedOrder> orderList;
};
