#pragma once
#include "logic/data/activity/part_activity_award_data.h"
#include "logic/data/player/user_info.h"
#include "logic/events/activity.h"
#include "logic/events/event_owner.h"

// A reward of an activity, as it stands for the player.
struct activityState {
    int activityId = 0;
    bool active = false;                     // he may claim it now
    bool done = false;                       // he has claimed it, or it is behind him
};
// An activity of the centre's list.
struct openState {
    int mode = 0;
    bool hint = false;                       // something can be claimed there
};

// Follows from the player's record alone, so it is right on every day and for every player.
activityState rateAward(int eMode, const activityAward& award, const UserInfo& player, std::int64_t nNow);
// The gift of one of a new player's first days.
activityState rateFreshmanGift(int nDay, const UserInfo& player, std::int64_t nToday);
// When the card that he bought last runs out; 0 without one. Both cards last thirty days.
std::int64_t getCardEnd(const UserInfo& player, int nChargeId);
// The list of claims that belongs to a mode; none for the supreme card and the festivals.
std::optional<EActivityFlag> claimsOf(int eMode);

countedTime getCountedTime(const partActivityAwardData& tables, std::int64_t nNow);
// What a new day, a new week and another festival begin anew.
void renewActivities(UserInfo& player, const countedTime& last, const countedTime& now);

inline constexpr std::int64_t nCardSeconds = 30 * nDaySeconds, nLevelRaceSeconds = 7 * nDaySeconds;
inline constexpr int nFreshmanDays = 8;
inline constexpr int nGrowthPlanMoney = 998, nGrowthPlanVip = 2;

// The weekly recharge and spending: a reward for each day, and one more for six of them.
enum ConsumeType { RECHARGE = 1, CONSUME };
inline constexpr int nWholeWeek = 8;                     // its number behind the seven days
inline constexpr std::size_t nDaysForWeek = 6;

// Which activities are open, and what the player can claim there. A claim itself is an operation.
class activityDataManager final : public eventOwner {
public:
    activityDataManager();
    std::vector<activityState> getActivityStateDatas(int eMode) const;               // by id
    std::optional<activityState> getActivityItemState(int eMode, int nActivityId) const;
    const activityAward* getActivityAward(int eMode, int nActivityId) const;         // of the running festival, for its mode
    std::vector<openState> getActiveActivity() const;                                // in the order in which the centre lists them
    bool isActivityOpen(int eMode) const;                                            // as the server last said
    const festivalInfo* getOpenFestivalData() const;
    // While the supreme card lasts, quick battles and boss challenges cost nothing.
    bool checkExtremeCardStateing(std::int64_t nTime = now()) const;

    int checkAllActivityItemState();                                                 // how much can be claimed; the red dot hears it
    void updateActivityState(int eMode);

    void setOpenActivities(std::vector<int> tModes) { activeActivity = std::move(tModes); }

private:
    const partActivityAwardData::awardRows& getAwards(int eMode) const;
    int countClaimable(int eMode) const;
    std::vector<int> activeActivity;
};
