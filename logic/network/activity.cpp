/*
 * Carries the server's answers about activities over into the player's data and tells the windows.
 * A read() with a reward parses it first, and where it also records a claim, it does so before it
 * sends its event, so that a listener finds the new state. Prices are not taken from the reply:
 * the purchase and the turntable deduct them here with pay().
 */
#include "logic/network/activity.h"

#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/zp_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/read_reward.h"

namespace {

turntablePlace readTurntablePlace(const replyView& row) { return {row.number<int>("Rank"), row.text("UserName"), row.number("Number")}; }

std::optional<std::vector<turntablePlace>> readTurntableRank(const replyView& list) {
    // A missing list gives an empty optional, while a list without records gives an empty vector,
    // so the caller can tell "no ranking sent" from "nobody ranked".
    if (!list) return {};
    std::vector<turntablePlace> tPlaces;
    for (const auto& row : list.list())
        if (row.isRecord()) tPlaces.push_back(readTurntablePlace(row));
    return tPlaces;
}

} // namespace

void onGetActiveActivity::read(const replyView& reply) const {
    std::vector<int> tModes;
    // An entry that is no number is kept as 0 and not skipped.
    for (const auto& mode : reply["Activity"].list()) tModes.push_back(mode.number<int>().value_or(0));
    data_manager->ActivityDataManager.setOpenActivities(std::move(tModes));
}
void onGetActiveActivity::refused(int) const { data_manager->ActivityDataManager.setOpenActivities({}); }   // what nobody answers changes nothing

rewardResult onActivityUp::read(const replyView& reply) const {
    auto won = parseReward(reply);
    sendEvent(KfcjGetAwardStateChange{nActivityId});
    sendEvent(UpdateActivityState{EAM_OPEN_SERVER});
    return won;
}

void onBuyGrowthPlan::read(const replyView&) const {
    auto& player = data_manager->PlayerAttrData;
    pay({.nMoney = nGrowthPlanMoney});
    // Buying sets the claims under this key to 1; onGetGrowthPlan later adds the ids of the
    // fetched rewards under the same key.
    player.setClaims(EAF_GROWTH_PLAN, {1});
    sendEvent(UpdateActivityState{EAM_GROWTH_PLAN});
}

rewardResult onGetGrowthPlan::read(const replyView& reply) const {
    auto won = parseReward(reply);
    data_manager->PlayerAttrData.addClaim(EAF_GROWTH_PLAN, nActivityId);
    sendEvent(UpdateActivityState{EAM_GROWTH_PLAN});
    return won;
}

rewardResult onGetFestivalGift::read(const replyView& reply) const {
    auto won = parseReward(reply);
    data_manager->PlayerAttrData.addFestivalClaim(nActivityId);
    sendEvent(UpdateActivityState{EAM_FESTIVAL_SURPRISE});
    return won;
}

// ---- The weekly recharge and spending

std::array<int, 8> onWeek::read(const replyView& reply) const {
    std::array<int, 8> tRewards;
    // Places that the reply doesn't reach stay 1, while an entry that is there but is no number
    // becomes 0.
    tRewards.fill(1);
    const auto tData = reply["WeekData"].list();                 // its first element says nothing
    // Reads one element ahead to pass over the first. A list of 9, 2, 0 gives 2, 0 and then six
    // times 1. Writing i + 1 < size() instead of i < size() - 1 matters for an empty list, where
    // the unsigned subtraction would wrap around.
    for (std::size_t i = 0; i < tRewards.size() && i + 1 < tData.size(); ++i) tRewards[i] = tData[i + 1].number<int>().value_or(0);
    return tRewards;
}

void onWeekReward::write(requestText& text) const {
    text.add("nType", nType);
    if (bFull) text.add("Full", 1);
}
rewardResult onWeekReward::read(const replyView& reply) const {
    auto won = parseReward(reply);
    const int nDay = bFull ? nWholeWeek : getCurWeek();
    if (nType == CONSUME) sendEvent(MzxfGetAwardStateChange{nDay});
    else sendEvent(MzczGetAwardStateChange{nDay});
    sendEvent(UpdateActivityState{nType == CONSUME ? EAM_EVERYDAY_CONSUME : EAM_EVERYDAY_CHARGE});
    // Counted after the two events, so a claim that a listener records while handling them is
    // included.
    if (data_manager->PlayerAttrData.getClaims(nType == CONSUME ? EAF_EVERYDAY_CONSUME : EAF_EVERYDAY_CHARGE).size() >= nDaysForWeek) sendEvent(WeekRewardCanGet{});
    return won;
}

// ---- The turntable

void onTurntable::write(requestText& text) const {
    if (nTen > 0) text.add("Ten", nTen);
}
turntableResult onTurntable::read(const replyView& reply) const {
    turntableResult drawn{parseReward(reply)};
    for (const auto& slot : reply["StallList"].list()) drawn.stallList.push_back(slot.number<int>().value_or(0));
    drawn.rankList = readTurntableRank(reply["RankList"]);

    auto& player = data_manager->PlayerAttrData;
    const auto& tDraws = player.getClaims(EAF_ROTARY_PLATE);
    // Only a single draw can be free. The first claim under this key is the time of the last free
    // draw, or 0 if there was none, and it is compared with getAsked(), not with the present time.
    const bool bFree = nTen == 0 && isDrawFree(tDraws.empty() ? 0 : tDraws.front(), gTime->getAsked());
    if (bFree) player.setClaims(EAF_ROTARY_PLATE, {now()});
    else pay({.nMoney = nTen > 0 ? zpData::tenFee : zpData::diamFee});
    return drawn;
}

turntableRank onTurntableRank::read(const replyView& reply) const { return {readTurntableRank(reply["RankList"]), readTurntablePlace(reply["Self"])}; }
