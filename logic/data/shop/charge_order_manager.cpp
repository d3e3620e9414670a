#include "logic/data/shop/charge_order_manager.h"

#include "logic/events/activity.h"
#include "logic/events/core.h"
#include "logic/network/charge.h"

#include <algorithm>

chargeOrderManager::chargeOrderManager() : eventOwner("chargeOrderManager") {
    onEvent<Tick>([this](const auto& event) { tick(event.nPassed); });
    onEvent<AddNewChargeOrder>([this](const auto& event) { addOrder(event.strOrderId); });
}

void chargeOrderManager::addOrder(const std::string& strOrderId) {
    if (!strOrderId.empty() && std::ranges::find(orderList, strOrderId) == orderList.end()) orderList.push_back(strOrderId);
}
void chargeOrderManager::removeOrder(const std::string& strOrderId) { std::erase(orderList, strOrderId); }

void chargeOrderManager::tick(tickTime dt) {
    if (orderList.empty() || checkInterval <= 0us) return;
    checkInterval = std::max(checkInterval - dt, tickTime());
    if (checkInterval > 0us) return;
    gNetwork->send(checkChargeOrderReq{orderList}, whileAlive([this](const auto& orders) { orders ? initCheckInterval() : dealCheckInterval(); }));
}

void chargeOrderManager::dealCheckInterval() {
    if (stepInterval < lastInterval) {
        checkInterval = stepInterval *= 2;
        return;
    }
    if (!orderList.empty()) orderList.erase(orderList.begin());
    initCheckInterval();
}
