/*
 * Keeps a list of order ids with their products, filled by the AddNewChargeOrder event or by
 * addOrder directly; an order stays until removeOrder or clear takes it out.
 */
#include "logic/data/shop/charge_order_manager.h"

#include "logic/events/activity.h"

#include <algorithm>

chargeOrderManager::chargeOrderManager() : eventOwner("chargeOrderManager") {
    onEvent<AddNewChargeOrder>([this](const auto& event) { addOrder(event.strOrderId, event.nChargeId); });
}

void chargeOrderManager::addOrder(const std::string& strOrderId, int nChargeId) {
    // An id such as "A,1" is turned away, because a separator inside it would blur where it ends.
    const bool bCarried = !strOrderId.empty() && strOrderId.find_first_of("&=,\r\n") == strOrderId.npos;   // one question names all orders
    // An id that is already listed keeps its place and its first product.
    if (bCarried && std::ranges::find(orderList, strOrderId, &placedOrder::strOrderId) == orderList.end()) orderList.push_back({strOrderId, nChargeId});
}
void chargeOrderManager::removeOrder(const std::string& strOrderId) {
    std::erase_if(orderList, [&](const auto& order) { return order.strOrderId == strOrderId; });
}

std::vector<std::string> chargeOrderManager::getOrders() const {
    std::vector<std::string> tIds;
    for (const auto& order : orderList) tIds.push_back(order.strOrderId);
    return tIds;
}
// Several orders may be for one product, so it can still be ordered after one of them is removed.
bool chargeOrderManager::isOrdered(int nChargeId) const { return std::ranges::count(orderList, nChargeId, &placedOrder::nChargeId) > 0; }
