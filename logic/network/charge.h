#pragma once
#include "logic/data/shop/charge_info_data.h"
#include "logic/network/activity.h"
#include "logic/text/gains.h"

// Buying diamonds and cards, and what topping up brings. The platform takes the money; the diamonds come when the server
// has heard of it.

// Opens the platform's payment for a product, one at a time. ChargeOrderManager watches the order from then on.
enum class chargeDeed { order };
struct onGetOrderId {
    static constexpr std::string_view service = "ZkMain.Paymnet";
    chargeRow chargeData{};
    chargeDeed once() const { return chargeDeed::order; }
    void write(requestText& text) const { text.add("StallId", chargeData.chargeId); }
    std::string read(const replyView& reply) const;              // the order
};

struct chargeOrder {
    std::string order;
    int state = EOS_WAITING;
    std::int64_t money = 0;
    int chargeId = 0;
};
// How the player's orders stand, and with them his totals. Settled ones are no longer watched. "UpdateTaskInfo" tells of a
// paid one: there is a gift for topping up.
struct checkChargeOrderReq {
    static constexpr std::string_view service = "ZkMain.Chk";
    std::vector<std::string> orderList{};
    void write(requestText& text) const { text.add("PaymentId", writeJoined(orderList, ",")); }
    std::vector<chargeOrder> read(const replyView& reply) const;
};

// ---- Claims

// For what was topped up in all.
struct onGetChargeRepay {
    static constexpr std::string_view service = "ZkMain.CumPayment";
    int nActivityId = 0;
    awardId once() const { return awardOf(EAM_CHARGE_REPAY, nActivityId); }
    void write(requestText& text) const { text.add("StallId", nActivityId); }
    rewardResult read(const replyView& reply) const;
};

// Once a day, by the VIP level.
struct onGetVipBenefit {
    static constexpr std::string_view service = "ZkMain.Felfare";
    awardId once() const { return awardOf(EAM_VIP_BENEFIT); }
    rewardResult read(const replyView& reply) const;
};

// Once a day while the month card lasts.
struct onGetMonthCardAward {
    static constexpr std::string_view service = "ZkMain.MonthCard";
    awardId once() const { return awardOf(EAM_MONTH_CARD); }
    rewardResult read(const replyView& reply) const;
};

// A pack for diamonds, once for each VIP level.
struct onBuyVipGrowth {
    static constexpr std::string_view service = "ZkMain.VipGrowUP";
    int nActivityId = 0;
    awardId once() const { return awardOf(EAM_VIP_GROWTH, nActivityId); }
    void write(requestText& text) const { text.add("StallId", nActivityId); }
    rewardResult read(const replyView& reply) const;
};
