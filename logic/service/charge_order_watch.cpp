/*
 * Counts down on each Tick while there are orders, then sends them all in one question and waits
 * for the answer before counting again. An answer resets the interval, silence doubles it.
 */
#include "logic/service/charge_order_watch.h"

#include "logic/data/data_manager.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/events/core.h"
#include "logic/network/charge.h"

chargeOrderWatch::chargeOrderWatch() : eventOwner("chargeOrderWatch") {
    onEvent<Tick>([this](const auto& event) { tick(event.nPassed); });
}

void chargeOrderWatch::tick(tickTime dt) {
    const auto& tOrders = data_manager->ChargeOrderManager.getOrders();
    if (tOrders.empty() || checkInterval <= 0us) return;
    checkInterval = std::max(checkInterval - dt, tickTime());
    if (checkInterval > 0us) return;
    gNetwork->send(checkChargeOrderReq{tOrders}, whileAlive([this](const auto& orders) { orders ? initCheckInterval() : dealCheckInterval(); }));
}

void chargeOrderWatch::dealCheckInterval() {
    auto& orders = data_manager->ChargeOrderManager;
    if (orders.getOrders().empty()) return initCheckInterval();      // he has logged out: nothing has failed
    // Unanswered questions make the interval 20, 40, 80, 160 and 320 seconds; the sixth in a row
    // drops the front order and starts again at 10.
    if (stepInterval < lastInterval) {
        checkInterval = stepInterval *= 2;
        return;
    }
    orders.removeOrder(orders.getOrders().front());
    initCheckInterval();
}
