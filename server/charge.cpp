// Top-ups. No money changes hands here: an order is paid as soon as somebody asks how it stands.
#include "server/claims.h"

#include <algorithm>

namespace {

json placeOrder(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto* pProduct = world.tables.products.getChargeData(static_cast<int>(call.number("StallId")));
    if (!pProduct) throw refusal{CODE_GONE};
    const auto nOrder = world.newId();
    player.orders[nOrder] = {pProduct->chargeId, false};
    return {{"PaymentId", nOrder}, {"Times", world.now()}};
}

// The first purchase of a product brings three times its diamonds.
void settle(const gameWorld& world, playerRecord& player, const chargeRow& product) {
    auto& info = player.info;
    auto& nBought = info.chargeData[product.chargeId];
    info.userMoney += product.gainMoney * (nBought == 0 ? 3 : 1);
    nBought = 1;
    if (product.chargeId == MONTH_CARD_CHARGE || product.chargeId == EXTREME_CARD_CHARGE) info.cardData.push_back({world.now(), product.chargeId});
    info.chargeMoney += product.needMoney;
    info.dayPayment += product.needMoney;
    if (const auto* pFestival = world.tables.activities.checkActiveFestival(world.now()); pFestival && pFestival->chargeEnabled) info.festivalPayment += product.needMoney;
    while (info.vipLevel < VIP_MAX_LEVEL && info.chargeMoney >= world.tables.vips.get_data(info.vipLevel)->payRmb) ++info.vipLevel;
}

json checkOrders(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto tResult = json::array();
    for (const auto nOrder : call.numbers("PaymentId", ',')) {
        const auto it = player.orders.find(nOrder);
        if (it == player.orders.end()) {
            tResult.push_back({{"PaymentId", nOrder}, {"Status", 2}, {"Money", 0}, {"StallId", 0}});
            continue;
        }
        const auto& product = *world.tables.products.getChargeData(it->second.nChargeId);
        if (!std::exchange(it->second.bPaid, true)) settle(world, player, product);
        tResult.push_back({{"PaymentId", nOrder}, {"Status", 1}, {"Money", product.needMoney}, {"StallId", product.chargeId}});
    }
    const auto& info = player.info;
    return {{"Result", tResult}, {"Vip", info.vipLevel}, {"Money", info.userMoney}, {"Amount", info.chargeMoney}, {"DayPayment", info.dayPayment}, {"FestivalPayment", info.festivalPayment}};
}

} // namespace

operationTable chargeOperations() {
    static constexpr operation all[] = {{"ZkMain.Paymnet", placeOrder}, {"ZkMain.Chk", checkOrders}};
    return all;
}
