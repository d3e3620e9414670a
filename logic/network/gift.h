#pragma once
#include "logic/data/activity/task_info_data.h"
#include "logic/network/network.h"
#include "logic/text/gains.h"

// Gifts that the player only has to take. He has them, and his record notes the claim, when the answer comes.
enum class giftDeed { online, code };
enum class freshmanDay {};

// The next gift of a chain. "UpdateTaskInfo" follows.
struct onReceiveGift {
    static constexpr std::string_view services[] = {"ZkMain.UpgradeTask", "ZkMain.OpenTask", "ZkMain.SignTask", "ZkMain.BossTask", "ZkMain.PaymentTask"};
    ETaskType eTaskType = ETT_UP_LEVEL;
    std::string_view service = services[eTaskType - ETT_UP_LEVEL];
    ETaskType once() const { return eTaskType; }
    rewardResult read(const replyView& reply) const;
};

// For the time that he has been online today.
struct onlineTask {
    static constexpr std::string_view service = "ZkMain.OnlineTask";
    giftDeed once() const { return giftDeed::online; }
    rewardResult read(const replyView& reply) const;
};

// A new player's gift of one of his first eight days.
struct onGetFreshmanGift {
    static constexpr std::string_view service = "ZkMain.ActivityNew";
    int nActivityId = 1;                                         // the day
    freshmanDay once() const { return freshmanDay{nActivityId}; }
    void write(requestText& text) const { text.add("StallId", nActivityId); }
    rewardResult read(const replyView& reply) const;
};

// What a gift code is good for.
struct onCDkeyChange {
    static constexpr std::string_view service = "ZkMain.Key";
    std::string cdkey{};                                         // as it was typed
    giftDeed once() const { return giftDeed::code; }
    void write(requestText& text) const { text.addTyped("Sn", cdkey); }
    rewardResult read(const replyView& reply) const;
};
