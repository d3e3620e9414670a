#include "logic/data/shop/charge_order_manager.h"

#include "logic/events/activity.h"

#include <algorithm>

chargeOrderManager::chargeOrderManager() : eventOwner("chargeOrderManager") {
    onEvent<AddNewChargeOrder>([this](const auto& event) { addOrder(event.strOrderId); });
}

void chargeOrderManager::addOrder(const std::string& strOrderId) {
    const bool bCarried = !strOrderId.empty() && strOrderId.find_first_of("&=,\r\n") == strOrderId.npos;   // one question names all orders
    if (bCarried && std::ranges::find(orderList, strOrderId) == orderList.end()) orderList.push_back(strOrderId);
}
