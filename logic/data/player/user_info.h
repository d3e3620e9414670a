#pragma once
#include "logic/ids.h"
#include "logic/text/battle_info.h"
#include "logic/text/player_texts.h"

#include <map>

// A skill and where it is used: 0 off, 1 equipped, 2 main skill.
struct skillEntry {
    int SkillId = 0, Type = 0;                                   // 1 active, 2 and above passive
    int HangUp = 0, Attack = 0, Defense = 0, League = 0, Scuffle = 0;
    int Sort = 0, ScuffleSort = 0;                               // its place in the league's and the melee's order
    std::string Info{};                                          // guild skills only
    bool operator==(const skillEntry&) const = default;
};

// Claimed rewards, a list for each activity. They are ids of its rows, except that
// - the growth plan's list begins with 1 once it was bought, with 0 before,
// - the daily ones (VIP benefit, month card) hold the day stamp of the last claim,
// - the turntable holds the time of its last free draw,
// - the weekly ones hold week days, and 8 for the whole week.
enum EActivityFlag {
    EAF_OPEN_SERVER = 1, EAF_ROTARY_PLATE, EAF_CHARGE_REPAY, EAF_GROWTH_PLAN, EAF_VIP_BENEFIT, EAF_MONTH_CARD, EAF_VIP_GROWTH, EAF_EVERYDAY_CHARGE,
    EAF_EVERYDAY_CONSUME, EAF_FRESHMAN_GIFT, EAF_COUNT = EAF_FRESHMAN_GIFT
};
using claimList = std::vector<std::int64_t>;

// A month card or a supreme card.
struct cardEntry {
    std::int64_t nTime = 0;                                      // when it was bought
    int nChargeId = 0;
    bool operator==(const cardEntry&) const = default;
};

// The champion's training ground: a pool that fills by itself, and four attributes to raise.
enum ETrainingType { ETT_STRENGTH = 1, ETT_INTELLIGENCE, ETT_DEXTERITY, ETT_VITALITY, ETT_COUNT = ETT_VITALITY };
struct trainingRecord {
    std::int64_t nMax = 0, nCurrent = 0;
    int nExpansions = 0;
    struct training {
        int nLevel = 0;
        std::int64_t nExp = 0;
        bool operator==(const training&) const = default;
    };
    std::array<training, ETT_COUNT + 1> trainings;               // by ETrainingType
    bool operator==(const trainingRecord&) const = default;
};

// The player, as the server tells him at login and as playerAttrData keeps him from then on.
struct UserInfo {
    ::userId userId{};
    std::string userName, AccountId;
    int userLevel = 0, vipLevel = 0, raceId = 0;
    std::int64_t gangId = 0;                                     // short id, 0 in no guild
    int trainerLevel = 0;                                        // of the guild's training hall
    std::int64_t userExp = 0, userGold = 0, userMoney = 0, honorVal = 0;   // userMoney: diamonds
    int bagSize = 0;

    int jobPoint = 0;                                            // career points to spend
    std::vector<jobEntry> jobDatas;
    std::vector<skillEntry> skills;                              // those that were learned

    hangUpRecord hangUpData;
    std::optional<int> hangUpSettingData;                        // finds to sell at once, a bit for each quality
    dayCounter hangUpFastData;                                   // quick battles made
    dekaronCounter dekaronData;                                  // boss challenges
    dayCounter raceData;                                         // arena challenges left
    raceAttack raceTimeData;                                     // the last one
    dayCounter buyCoinData;                                      // gold purchases made
    dayCounter refreshData;                                      // free forging refreshes left
    std::vector<lotteryEntry> lotteryData;
    dayCounter onlineData;                                       // logins in a row

    std::int64_t chargeMoney = 0, dayPayment = 0, festivalPayment = 0, dayConsume = 0;
    std::map<int, int> chargeData;                               // by charge id: 1 once its first purchase is used up
    std::vector<cardEntry> cardData;
    doneTasks doneTaskData;
    std::array<claimList, EAF_COUNT + 1> doneActivityData;       // by EActivityFlag
    std::vector<int> doneFestivalData;                           // activity type * 1000 + row id
    std::int64_t openServerTime = 0, accountCreateTime = 0, loginTime = 0;

    std::map<int, int> buddyRelations;                           // closeness level by partner id
    std::optional<trainingRecord> championTrainingData;
    bool operator==(const UserInfo&) const = default;
};

// The day and the festival that a record's counts belong to.
struct countedTime {
    std::int64_t nDay = 0;
    int nFestival = 0;                       // 0 for none
    bool operator==(const countedTime&) const = default;
};
