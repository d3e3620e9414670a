/*
 * Turns the server's answers about orders and claims into changes of the player's data, and tells
 * the windows by events. An order id opens the platform's payment and is then announced for
 * watching; a later check takes settled orders off that watch, credits the paid ones and raises
 * the player's totals. The claims read their reward, note the claim and send the activity's new
 * state, in that order, so that listeners find the claim already noted.
 */
#include "logic/network/charge.h"

#include "logic/account.h"
#include "logic/config.h"
#include "logic/data/activity/part_activity_award_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/network/read_reward.h"

#include <algorithm>

namespace {

constexpr int nTimedPlatform = 14;                               // wants to know when the order was made

void openPayment(const chargeRow& product, const std::string& strOrderId, const replyView& times) {
    // The caller isn't told whether a payment was opened: it announces the order as new in either
    // case.
    if (!g->IS_CHANNEL_ENABLED) return;
    if (!gAccount->bChannelLogin) return sendEvent(ShowConfirmNoticeWindow{"重新登录", "平台错误，重新登陆？", later(ReturnToLogin{}), {}});
    // The time has to be set ahead of startPayment, whose arguments don't carry it.
    if (g_shell->get_pid() == nTimedPlatform) g_shell->setSubmitTime(times.text());
    g_shell->startPayment(product.productId, product.needMoney, gNetwork->getServerGroup(), product.name, strOrderId);
}

// A reward that is there once a day.
rewardResult claimToday(const replyView& reply, EActivityFlag eFlag, int eMode) {
    auto won = parseReward(reply);
    data_manager->PlayerAttrData.setClaims(eFlag, {getTodayTimestamp()});
    sendEvent(UpdateActivityState{eMode});
    return won;
}

} // namespace

std::string onGetOrderId::read(const replyView& reply) const {
    const auto strOrderId = reply.text("PaymentId");
    if (strOrderId.empty()) return {};                           // nobody could ever credit what the platform takes
    openPayment(chargeData, strOrderId, reply["Times"]);
    sendEvent(AddNewChargeOrder{strOrderId, chargeData.chargeId});
    sendEvent(UpdateTaskInfo{});
    return strOrderId;
}

std::vector<chargeOrder> checkChargeOrderReq::read(const replyView& reply) const {
    auto& player = data_manager->PlayerAttrData;
    std::vector<chargeOrder> tOrders;
    for (const auto& row : reply["Result"].list()) {
        // The arguments follow the order of chargeOrder's members, so a change of order there must
        // be made here too.
        const auto& order = tOrders.emplace_back(row.text("PaymentId"), row.number<int>("Status"), row.number("Money"), row.number<int>("StallId"));
        // Whatever is no longer waiting leaves the watch, but only a paid order credits its
        // charge.
        if (order.state != EOS_WAITING) data_manager->ChargeOrderManager.removeOrder(order.order);
        if (order.state == EOS_PAID) player.addCharge(order.chargeId);
    }
    player.raiseTotals({reply.number<int>("Vip"), reply.number("Money"), reply.number("Amount"), reply.number("DayPayment"), reply.number("FestivalPayment")});
    // Sent once for the whole answer: three paid orders still make one event.
    if (std::ranges::count(tOrders, int{EOS_PAID}, &chargeOrder::state) > 0) sendEvent(UpdateTaskInfo{});
    return tOrders;
}

// ---- Claims

rewardResult onGetChargeRepay::read(const replyView& reply) const {
    auto won = parseReward(reply);
    data_manager->PlayerAttrData.addClaim(EAF_CHARGE_REPAY, nActivityId);
    sendEvent(UpdateActivityState{EAM_CHARGE_REPAY});
    return won;
}

rewardResult onGetVipBenefit::read(const replyView& reply) const { return claimToday(reply, EAF_VIP_BENEFIT, EAM_VIP_BENEFIT); }
rewardResult onGetMonthCardAward::read(const replyView& reply) const { return claimToday(reply, EAF_MONTH_CARD, EAM_MONTH_CARD); }

rewardResult onBuyVipGrowth::read(const replyView& reply) const {
    auto& player = data_manager->PlayerAttrData;
    // The price comes from the local table, not from the reply. A pack that isn't found there
    // costs nothing here, while its reward is still taken.
    if (const auto* pPack = data_manager->PartActivityAwardData.getActivityAward(EAM_VIP_GROWTH, nActivityId)) pay({.nMoney = pPack->price});
    auto won = parseReward(reply);
    player.addClaim(EAF_VIP_GROWTH, nActivityId);
    sendEvent(UpdateActivityState{EAM_VIP_GROWTH});
    return won;
}
