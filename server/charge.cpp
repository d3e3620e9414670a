// Top-ups. No money changes hands here.
#include "logic/data/activity/part_activity_award_data.h"
#include "logic/data/shop/charge_info_data.h"
#include "logic/data/shop/vip.h"
#include "server/claims.h"

#include <algorithm>

namespace {

// The first purchase of a product brings three times its diamonds.
void deliver(const gameWorld& world, playerRecord& player, const chargeRow& product) {
    auto& info = player.info;
    // The reference stays bound to the product's own count, so the price is worked out from the
    // old value before it is set to 1. With gainMoney 60 the first purchase gives 180, the next
    // 60.
    auto& nBought = info.chargeData[product.chargeId];
    info.userMoney += product.gainMoney * (nBought == 0 ? 3 : 1);
    nBought = 1;
    if (product.chargeId == MONTH_CARD_CHARGE || product.chargeId == EXTREME_CARD_CHARGE) info.cardData.push_back({world.now(), product.chargeId});
    // Added before the VIP loop below, which compares the total of all payments and may climb
    // several levels on one purchase.
    info.chargeMoney += product.needMoney;
    info.dayPayment += product.needMoney;
    if (const auto* pFestival = world.tables.activities.checkActiveFestival(world.now()); pFestival && pFestival->chargeEnabled) info.festivalPayment += product.needMoney;
    while (info.vipLevel < VIP_MAX_LEVEL && info.chargeMoney >= world.tables.vips.get_data(info.vipLevel)->payRmb) ++info.vipLevel;
}

// Only a waiting order is settled, and its state changes before delivery, so a second report about
// the same order brings nothing more.
void settle(const gameWorld& world, playerRecord& player, playerRecord::chargeOrder& order, bool bPaid) {
    if (order.eState != EOS_WAITING) return;
    order.eState = bPaid ? EOS_PAID : EOS_FAILED;
    if (bPaid) deliver(world, player, *world.tables.products.getChargeData(order.nChargeId));
}

// Notes an order under a new id. Without a platform it is paid at once; otherwise it waits for
// gameWorld::settleOrder.
json placeOrder(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto* pProduct = world.tables.products.getChargeData(static_cast<int>(call.number("StallId")));
    if (!pProduct) throw refusal{CODE_GONE};
    const auto nOrder = world.newId();
    auto& order = player.orders[nOrder] = {pProduct->chargeId};
    if (!world.hasPlatform()) settle(world, player, order, true);
    return {{"PaymentId", nOrder}, {"Times", world.now()}};
}

json checkOrders(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto tResult = json::array();
    for (const auto nOrder : call.numbers("PaymentId", ',')) {
        const auto it = player.orders.find(nOrder);
        // An id that he has no order for is answered as failed, with product 0, rather than
        // refusing the whole list.
        const auto order = it == player.orders.end() ? playerRecord::chargeOrder{0, EOS_FAILED} : it->second;
        const auto* pProduct = world.tables.products.getChargeData(order.nChargeId);
        tResult.push_back({{"PaymentId", nOrder}, {"Status", int{order.eState}}, {"Money", pProduct ? pProduct->needMoney : 0}, {"StallId", order.nChargeId}});
    }
    const auto& info = player.info;
    return {{"Result", tResult}, {"Vip", info.vipLevel}, {"Money", info.userMoney}, {"Amount", info.chargeMoney}, {"DayPayment", info.dayPayment}, {"FestivalPayment", info.festivalPayment}};
}

} // namespace

// The report names no player, so each one's orders are searched. An unknown order changes nothing.
void gameWorld::settleOrder(std::int64_t nOrder, bool bPaid) {
    for (auto& [strAccount, player] : players) {
        // Asked first because the [] below would create an order that is not there.
        if (!player.orders.contains(nOrder)) continue;
        renewPlayer(player);                 // it counts for today
        settle(*this, player, player.orders[nOrder], bPaid);
    }
}

operationTable chargeOperations() {
    static constexpr operation all[] = {{"ZkMain.Paymnet", placeOrder}, {"ZkMain.Chk", checkOrders}};
    return all;
}
