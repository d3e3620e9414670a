/*
 * Works out what the player can claim from his record, the award tables and the time, and reports
 * the number for the red dot. rateAward judges one award; getActivityStateDatas applies it to a
 * mode's list, and the counts and hints build on that. No result is stored, so a claim shows at
 * the next call. The amounts of the day and of the festival are taken as they stand in the record,
 * so renewActivities has to run before them when the day or the festival changes.
 */
#include "logic/data/activity/activity_data_manager.h"

#include "logic/data/activity/task_info_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"

#include <algorithm>

namespace {

// The order of the centre's list.
constexpr int EActivityOrde[] = {EAM_FESTIVAL_SURPRISE, EAM_OPEN_SERVER, EAM_ROTARY_PLATE, EAM_EVERYDAY_CHARGE, EAM_EVERYDAY_CONSUME, EAM_CHARGE_REPAY,
                                 EAM_GROWTH_PLAN, EAM_MONTH_CARD, EAM_EXTREME_CARD, EAM_VIP_BENEFIT, EAM_VIP_GROWTH};

bool isClaimed(const claimList& tClaims, std::int64_t nId) { return std::ranges::find(tClaims, nId) != tClaims.end(); }
// For lists whose first entry is no award id but a mark: the purchase of the growth plan, or the
// day stamp of the last claim.
bool isFirst(const claimList& tClaims, std::int64_t n) { return !tClaims.empty() && tClaims.front() == n; }

// Seven days and the whole week. One day is claimed a day. The whole week lights the centre's red dot only with all seven, though
// six are enough to claim it: that is how it is meant.
bool isWeekActive(const activityAward& award, const claimList& tClaims, std::int64_t nAmount, std::int64_t nNow) {
    // The whole week looks only at the number of claims, not at the amount. For a single day,
    // today's weekday in the list blocks every further day, however high the amount.
    return award.activityId == nWholeWeek ? tClaims.size() >= 7 : award.activityLimit <= nAmount && !isClaimed(tClaims, weekDayOf(nNow));
}

} // namespace

std::optional<EActivityFlag> claimsOf(int eMode) {
    // The mode itself is the index, so the entries must keep the order of the modes' values. A 0
    // marks a mode without a list.
    constexpr int tFlags[] = {0, EAF_OPEN_SERVER, EAF_ROTARY_PLATE, EAF_CHARGE_REPAY, EAF_GROWTH_PLAN, EAF_VIP_BENEFIT, 0, EAF_MONTH_CARD, EAF_VIP_GROWTH, EAF_EVERYDAY_CHARGE, EAF_EVERYDAY_CONSUME};
    if (eMode < 0 || eMode >= static_cast<int>(std::size(tFlags)) || tFlags[eMode] == 0) return {};
    return static_cast<EActivityFlag>(tFlags[eMode]);
}

std::int64_t getCardEnd(const UserInfo& player, int nChargeId) {
    std::int64_t nEnd = 0;
    // A later entry replaces an earlier one, so the order of cardData decides. Two purchases of
    // the same card don't add up their days.
    for (const auto& card : player.cardData)
        if (card.nChargeId == nChargeId) nEnd = card.nTime + nCardSeconds;
    return nEnd;
}

countedTime getCountedTime(const partActivityAwardData& tables, std::int64_t nNow) {
    const auto* pFestival = tables.checkActiveFestival(nNow);
    return {dayStampOf(nNow), pFestival ? pFestival->activityType : 0};
}

void renewActivities(UserInfo& player, const countedTime& last, const countedTime& now) {
    // Stands before the return for an unchanged day, since a festival can begin or end in the
    // middle of one.
    if (last.nFestival != now.nFestival) player.festivalPayment = 0;
    if (last.nDay == now.nDay) return;
    player.dayPayment = player.dayConsume = 0;
    // The week is the same if the weekday hasn't fallen and less than six and a half days have
    // passed. From weekday 3 to 5 the claims stay, from 5 to 2 they go. From 3 to the next 3 the
    // weekday is equal, but the seven days, or an hour less, exceed the limit.
    if (now.nDay - last.nDay < nDaySeconds * 13 / 2 && weekDayOf(now.nDay) >= weekDayOf(last.nDay)) return;   // a week may be an hour short
    for (const auto eFlag : {EAF_EVERYDAY_CHARGE, EAF_EVERYDAY_CONSUME}) player.doneActivityData[eFlag].clear();
}

activityState rateAward(int eMode, const activityAward& award, const UserInfo& player, std::int64_t nNow) {
    // Static, so that the reference to the claims stays valid and no list is copied.
    static const claimList none;
    const auto eFlag = claimsOf(eMode);
    const auto& tClaims = eFlag ? player.doneActivityData[*eFlag] : none;
    const auto nLimit = award.activityLimit;
    // The plain case: done when the id is in the claims. Modes whose list begins with a mark, and
    // the festivals, replace this below; a mode without a case stays inactive.
    activityState state{award.activityId, false, isClaimed(tClaims, award.activityId)};
    switch (eMode) {
    case EAM_OPEN_SERVER: state.active = nNow - player.openServerTime < nLevelRaceSeconds && nLimit <= player.userLevel; break;
    case EAM_CHARGE_REPAY: state.active = nLimit <= player.chargeMoney; break;
    case EAM_GROWTH_PLAN:                    // its list begins with whether it was bought
        state.active = isFirst(tClaims, 1) && nLimit <= player.userLevel;
        // The search starts behind the first entry, or the mark 1 of a bought plan would pass for
        // a claim of award 1.
        state.done = !tClaims.empty() && std::find(tClaims.begin() + 1, tClaims.end(), award.activityId) != tClaims.end();
        break;
    case EAM_VIP_BENEFIT:                    // that of his own level, once a day
        // At VIP level 3, the award of level 2 counts as done, that of level 3 is open until
        // today's stamp heads the list, and that of level 4 is neither.
        state.active = nLimit == player.vipLevel;
        state.done = nLimit < player.vipLevel || (state.active && isFirst(tClaims, dayStampOf(nNow)));
        break;
    case EAM_MONTH_CARD:
        state.active = nNow < getCardEnd(player, MONTH_CARD_CHARGE);
        // One stamp serves the whole mode: a claim today closes all its awards until the day stamp
        // changes.
        state.done = isFirst(tClaims, dayStampOf(nNow));
        break;
    case EAM_VIP_GROWTH: state.active = nLimit <= player.vipLevel; break;
    case EAM_EVERYDAY_CHARGE: state.active = isWeekActive(award, tClaims, player.dayPayment, nNow); break;
    case EAM_EVERYDAY_CONSUME: state.active = isWeekActive(award, tClaims, player.dayConsume, nNow); break;
    case EAM_FESTIVAL_SURPRISE:
        state.active = nLimit <= player.festivalPayment;
        // Festival claims are kept under getFestivalId, because activityId alone repeats from one
        // festival to the next.
        state.done = std::ranges::find(player.doneFestivalData, award.getFestivalId()) != player.doneFestivalData.end();
        break;
    }
    // The cases above set active without regard to earlier claims; here a claimed award loses it.
    state.active = state.active && !state.done;
    return state;
}

activityState rateFreshmanGift(int nDay, const UserInfo& player, std::int64_t nToday) {
    // A missed day isn't lost: the gift of day 3 can still be claimed on day 5.
    const bool bDone = isClaimed(player.doneActivityData[EAF_FRESHMAN_GIFT], nDay);
    return {nDay, !bDone && nDay <= getDayNumber(player.accountCreateTime, nToday), bDone};
}

activityDataManager::activityDataManager() : eventOwner("activityDataManager") {
    onEvent<UpdateActivityState>([this](const auto& event) { updateActivityState(event.eMode); });
}

const partActivityAwardData::awardRows& activityDataManager::getAwards(int eMode) const {
    const auto& tables = data_manager->PartActivityAwardData;
    // Festival awards are filed by the festival's type, all others by mode. The same activityId
    // can thus mean another award once a different festival runs.
    const auto* pFestival = eMode == EAM_FESTIVAL_SURPRISE ? getOpenFestivalData() : nullptr;
    return pFestival ? tables.getFestivalData(pFestival->activityType) : tables.getActivityData(eMode);
}

std::vector<activityState> activityDataManager::getActivityStateDatas(int eMode) const {
    std::vector<activityState> tStates;
    // Without a main player the list is empty, so nothing counts as claimable.
    if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData())
        for (const auto& [nId, award] : getAwards(eMode)) tStates.push_back(rateAward(eMode, award, *pPlayer, now()));
    return tStates;
}

std::optional<activityState> activityDataManager::getActivityItemState(int eMode, int nActivityId) const {
    const auto tStates = getActivityStateDatas(eMode);
    const auto it = std::ranges::find(tStates, nActivityId, &activityState::activityId);
    return it == tStates.end() ? std::nullopt : std::optional(*it);
}
const activityAward* activityDataManager::getActivityAward(int eMode, int nActivityId) const {
    const auto& tAwards = getAwards(eMode);
    const auto it = tAwards.find(nActivityId);
    // Points into the loaded tables, which keep ownership; null for an unknown id. Unlike the
    // states, it needs no player.
    return it == tAwards.end() ? nullptr : &it->second;
}

// The supreme card is always on sale, a festival follows its dates, and the turntable has prizes of its own. Everything else needs
// rewards in the tables, whatever the server has opened.
std::vector<openState> activityDataManager::getActiveActivity() const {
    const auto isListed = [this](int eMode) {
        switch (eMode) {
        case EAM_EXTREME_CARD: return true;
        case EAM_FESTIVAL_SURPRISE: return getOpenFestivalData() != nullptr;
        case EAM_ROTARY_PLATE: return isActivityOpen(eMode);
        default: return isActivityOpen(eMode) && !getAwards(eMode).empty();
        }
    };
    std::vector<openState> tOpen;
    for (const int eMode : EActivityOrde)
        if (isListed(eMode)) tOpen.push_back({eMode, countClaimable(eMode) > 0});
    return tOpen;
}

bool activityDataManager::isActivityOpen(int eMode) const { return std::ranges::find(activeActivity, eMode) != activeActivity.end(); }
const festivalInfo* activityDataManager::getOpenFestivalData() const { return data_manager->PartActivityAwardData.checkActiveFestival(); }

bool activityDataManager::checkExtremeCardStateing(std::int64_t nTime) const {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    // At the very second of the end the card has already run out.
    return pPlayer && nTime < getCardEnd(*pPlayer, EXTREME_CARD_CHARGE);
}

int activityDataManager::countClaimable(int eMode) const { return static_cast<int>(std::ranges::count(getActivityStateDatas(eMode), true, &activityState::active)); }

int activityDataManager::checkAllActivityItemState() {
    int nCount = 0;
    for (const int eMode : EActivityOrde) nCount += countClaimable(eMode);
    // Sent for a total of 0 as well, which updateActivityState never does.
    sendEvent(UpdateActivityHint{nCount});
    return nCount;
}

// A last claim leaves the red dot until everything is looked at again.
void activityDataManager::updateActivityState(int eMode) {
    // The number sent is that of this mode alone, not the total.
    if (const int nCount = countClaimable(eMode); nCount > 0) sendEvent(UpdateActivityHint{nCount});
}
