#pragma once
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/zp_data.h"
#include "logic/events/activity.h"
#include "logic/network/network.h"
#include "logic/text/gains.h"

// The activity centre. A claim is credited and noted in the player's record when the answer comes; "UpdateActivityState" then
// has ActivityDataManager look at the activity again.

// Of each reward, one claim at a time.
enum class awardId : std::int64_t {};
constexpr awardId awardOf(EActivityMode eMode, std::int64_t nActivityId = 0) { return awardId{nActivityId * 100 + eMode}; }

// Which activities are open: ActivityDataManager keeps the list.
struct onGetActiveActivity {
    static constexpr std::string_view service = "ZkMain.Activity";
    void read(const replyView& reply) const;
    void refused(int nCode) const;
};

// A reward of the level race. CODE_ACTIVITY_EXPIRED: it came too late.
struct onActivityUp {
    static constexpr std::string_view service = "ZkMain.ActivityUp";
    int nActivityId = 0;
    awardId once() const { return awardOf(EAM_OPEN_SERVER, nActivityId); }
    void write(requestText& text) const { text.add("StallId", nActivityId); }
    rewardResult read(const replyView& reply) const;
};

struct onBuyGrowthPlan {
    static constexpr std::string_view service = "ZkMain.ActivityBuy";
    awardId once() const { return awardOf(EAM_GROWTH_PLAN); }
    void read(const replyView& reply) const;
};
struct onGetGrowthPlan {
    static constexpr std::string_view service = "ZkMain.GrowUP";
    int nActivityId = 0;
    awardId once() const { return awardOf(EAM_GROWTH_PLAN, nActivityId); }
    void write(requestText& text) const { text.add("StallId", nActivityId); }
    rewardResult read(const replyView& reply) const;
};

struct onGetFestivalGift {
    static constexpr std::string_view service = "ZkMain.Festival";
    int nActivityType = 0, nActivityId = 0;                      // the festival, and the award's getFestivalId()
    awardId once() const { return awardOf(EAM_FESTIVAL_SURPRISE, nActivityId); }
    void write(requestText& text) const { text.add("Activity", nActivityType), text.add("StallId", nActivityId); }
    rewardResult read(const replyView& reply) const;
};

// ---- The weekly recharge and spending

struct onWeek {
    static constexpr std::string_view service = "ZkMain.Week";
    int nType = RECHARGE;
    void write(requestText& text) const { text.add("nType", nType); }
    std::array<int, 8> read(const replyView& reply) const;       // rows of ActivitWeekReward: for seven days, and for the whole week
};
// Today's reward, or that of the whole week.
struct onWeekReward {
    static constexpr std::string_view service = "ZkMain.WeekReward";
    int nType = RECHARGE;
    bool bFull = false;
    awardId once() const { return awardOf(nType == CONSUME ? EAM_EVERYDAY_CONSUME : EAM_EVERYDAY_CHARGE, bFull); }
    void write(requestText& text) const;
    rewardResult read(const replyView& reply) const;
};

// ---- The turntable

struct turntableResult : rewardResult {
    std::vector<int> stallList{};                                // the slots that were drawn, the first of them for the pointer
    std::optional<std::vector<turntablePlace>> rankList{};
};
// One draw, free when it is due; or ten.
struct onTurntable {
    static constexpr std::string_view service = "ZkMain.Turntable";
    int nTen = 0;                                                // 10 for ten draws
    awardId once() const { return awardOf(EAM_ROTARY_PLATE); }
    void write(requestText& text) const;
    turntableResult read(const replyView& reply) const;
};

struct turntableRank {
    std::optional<std::vector<turntablePlace>> rankList{};
    turntablePlace self{};
};
struct onTurntableRank {
    static constexpr std::string_view service = "ZkMain.TurntableRank";
    turntableRank read(const replyView& reply) const;
};
