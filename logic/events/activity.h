#pragma once
#include "logic/events/event_manager.h"

enum EActivityMode {
    EAM_OPEN_SERVER = 1, EAM_ROTARY_PLATE, EAM_CHARGE_REPAY, EAM_GROWTH_PLAN, EAM_VIP_BENEFIT, EAM_EXTREME_CARD, EAM_MONTH_CARD, EAM_VIP_GROWTH,
    EAM_EVERYDAY_CHARGE, EAM_EVERYDAY_CONSUME, EAM_FESTIVAL_SURPRISE
};
struct UpdateActivityState { int eMode = 0; };                            // something that counts for it has changed
struct UpdateActivityHint { int nCount = 0; };

// A claimed reward joins the player's list.
struct KfcjGetAwardStateChange { int nId = 0; };
struct MzczGetAwardStateChange { int nDay = 0; };                         // 0 empties the list
struct MzxfGetAwardStateChange { int nDay = 0; };
struct WeekRewardCanGet {};

struct UpdateTaskInfo {};
struct UpdateTaskState {};
struct UpdateGiftHint { bool bShow = false; };
struct UpdateFreshmanGiftInfo {};
struct UpdateFreshmanGiftHint { bool bShow = false; };
struct UpdateOnlineRewardHint { bool bShow = false; };
struct GetAllOnlineReward {};                                             // nothing is left for today

// ---- Premium currency

struct OpenChargeWindow { std::optional<bool> bPrivilege{}; };
struct AddNewChargeOrder { std::string strOrderId{}; int nChargeId = 0; };
