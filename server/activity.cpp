// Gifts that only have to be taken, and the activity centre.
#include "logic/data/activity/activit_week_reward.h"
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/part_activity_award_data.h"
#include "logic/data/activity/task_info_data.h"
#include "logic/data/activity/zp_data.h"
#include "logic/data/activity/zp_rank_reward.h"
#include "logic/data/item/goods_ids.h"
#include "logic/text/text.h"
#include "server/claims.h"
#include "server/mail.h"

#include <algorithm>

json grantRewards(gameWorld& world, playerRecord& player, const std::vector<rewardEntry>& tRewards) {
    gains won(world, player);
    for (const auto& reward : tRewards) won.add(reward);
    // Only equips are held against the bag: rewards without them pass even when it is overfull. A
    // count equal to bagSize still fits.
    if (!won.equips.empty() && player.getBagCount() > player.info.bagSize) throw refusal{CODE_BAG_FULL};
    return won.rewardJson();
}

// With an id, that one award is judged and the refusal tells why it can't be had. Without one, the
// first active award is taken. The claim isn't noted here; that is left to the caller, which knows
// the list it belongs in.
json grantAward(gameWorld& world, playerRecord& player, int eMode, std::optional<int> nActivityId) {
    for (const auto& [nId, award] : world.tables.activities.getActivityData(eMode)) {
        const auto state = rateAward(eMode, award, player.info, world.now());
        if (nActivityId ? nId != *nActivityId : !state.active) continue;
        // Reached only with an id, as the line before has passed over inactive awards otherwise.
        if (!state.active) throw refusal{state.done ? CODE_USED_UP : CODE_NOT_YET};
        player.payMoney(award.price);
        return grantRewards(world, player, award.awardsInfo);
    }
    // An id that matched no row is gone; without an id, no award was active.
    throw refusal{nActivityId ? CODE_GONE : CODE_NOT_YET};
}

namespace {

constexpr int nDrawPoints = 10;

// The player among rivals who turn it as well.
std::vector<turntablePlace> rankTurntable(gameWorld& world, const playerRecord& player) {
    constexpr std::size_t nRivals = 8;
    // The player stands first, and the stable sort keeps that order among equals, so a tie with a
    // rival goes to the player.
    std::vector<turntablePlace> tPlaces{{0, player.info.userName, player.nTurntablePoints}};
    const auto& tRivals = world.getRivals();
    // Rivals are taken from the end of the list and get 10, 40, 90 and so on up to 640 points.
    // Against all eight, a player with 100 points has five above (160, 250, 360, 490, 640) and
    // comes sixth.
    for (std::size_t i = 1; i <= std::min(nRivals, tRivals.size()); ++i) tPlaces.push_back({0, tRivals[tRivals.size() - i].info.userName, nDrawPoints * static_cast<int>(i * i)});
    std::ranges::stable_sort(tPlaces, std::greater(), &turntablePlace::Number);
    for (std::size_t i = 0; i < tPlaces.size(); ++i) tPlaces[i].Rank = static_cast<int>(i) + 1;
    return tPlaces;
}

// Points last until the turntable closes. Then they bring what their place is worth.
void payTurntablePoints(gameWorld& world, playerRecord& player) {
    // Without points there is no place to reward, so a player who never turned it gets no mail.
    if (player.nTurntablePoints == 0) return;
    // The points still count if the turntable was open at the last visit and hasn't changed since.
    // nLastSeen must therefore still hold that earlier visit when this runs; moved to the present,
    // it would hide that a round has ended.
    if (isTurntableOpen(player.nLastSeen) && world.now() < getTurntableChange(player.nLastSeen)) return;   // it lasts
    const auto tPlaces = rankTurntable(world, player);
    // The search can't come up empty, because rankTurntable puts the player into the list itself.
    const int nRank = std::ranges::find(tPlaces, player.info.userName, &turntablePlace::UserName)->Rank;
    if (const auto* pRow = world.tables.turntableRanks.get_data(nRank))
        sendMail(world, player, MAIL_TYPE_ACTIVITY_REWARD, text("您在幸运转盘的积分排名第", nRank, "，这是您的奖励。"), pRow->reward);
    // Points are cleared even when the place has no row and brings no mail, so they don't carry
    // over into the next round.
    player.nTurntablePoints = 0;
}

} // namespace

void renewActivities(gameWorld& world, playerRecord& player) {
    // The counters are renewed once a day, at the first call on a new day, while the points below
    // are looked at on each call.
    if (player.counted.nDay != world.today()) {
        const auto now = getCountedTime(world.tables.activities, world.now());
        // exchange stores the new counts and hands the former ones on, so the other
        // renewActivities sees both sides of the change.
        renewActivities(player.info, std::exchange(player.counted, now), now);
    }
    payTurntablePoints(world, player);
}

namespace {

// ---- Gifts

template <ETaskType eType> json chainTask(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& done = player.info.doneTaskData;
    const auto* pTask = world.tables.giftTasks.getCurTask(flagOf(eType), done);
    if (!pTask) throw refusal{CODE_USED_UP};
    if (!checkTaskActive(*pTask, player.info, world.today())) throw refusal{CODE_NOT_YET};
    // Each chain has one slot, at its flag - 1, which is overwritten with the task now claimed;
    // getCurTask reads the same slots on the next call. Only the sign-in chain notes the day, the
    // others keep 0.
    done[flagOf(eType) - 1] = {pTask->taskId, eType == ETT_SIGN_LOGIN ? world.today() : 0};
    return grantRewards(world, player, pTask->awardData);
}

// Each wait is counted from the claim before, or from the login.
json onlineReward(gameWorld& world, playerRecord& player, const serverCall&) {
    constexpr int nMoney = 5, nGold = 400;
    auto& last = player.info.doneTaskData[ETF_ONLINE - 1];
    // 0 means that no stage is left to claim.
    const int nStage = getNextOnlineStage(getOnlineStage(last, world.now()));
    if (nStage == 0) throw refusal{CODE_USED_UP};
    // A stage is its wait in minutes: stage 10 needs 600 seconds, less nClockAhead, since the
    // later of the last claim and the login. Time before the login thus doesn't count.
    if (world.now() - std::max(last.nDay, player.info.loginTime) < nStage * 60 - nClockAhead) throw refusal{CODE_NOT_YET};
    // For this slot nDay holds the time of the claim in seconds, not a day, as the wait above is
    // measured from it.
    last = {nStage, world.now()};
    // The gifts grow with the stage: stage 10 brings 50 money, 4000 gold and 10 of elitesId.
    return grantRewards(world, player, {{USER_TYPE, REWARD_MONEY, nMoney * nStage}, {USER_TYPE, REWARD_GOLD, nGold * nStage}, {GOODS_TYPE, elitesId, nStage}});
}

json claimFreshmanGift(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nDay = static_cast<int>(call.number("StallId"));
    const auto* pGift = world.tables.activities.getFreshmanGiftAward(nDay);
    const auto state = rateFreshmanGift(nDay, player.info, world.today());
    // A day without a row in the table is answered with CODE_NOT_YET, unless it is already done.
    if (!pGift || !state.active) throw refusal{state.done ? CODE_USED_UP : CODE_NOT_YET};
    player.info.doneActivityData[EAF_FRESHMAN_GIFT].push_back(nDay);
    return grantRewards(world, player, pGift->awardsInfo);
}

json useGiftCode(gameWorld& world, playerRecord& player, const serverCall& call) {
    for (const auto& [nId, code] : world.tables.giftCodes.all()) {
        if (code.strCode != call.text("Sn")) continue;
        // insert tests and notes in one step: second is false when the id was there before. Use is
        // kept per player, so a code used by one still works for another.
        if (!player.usedCodes.insert(nId).second) throw refusal{CODE_KEY_USED};
        return grantRewards(world, player, code.rewards);
    }
    throw refusal{CODE_KEY_UNKNOWN};
}

// ---- The centre

json openActivities(gameWorld& world, playerRecord& player, const serverCall&) {
    json tModes{EAM_ROTARY_PLATE, EAM_CHARGE_REPAY, EAM_GROWTH_PLAN, EAM_VIP_BENEFIT, EAM_EXTREME_CARD, EAM_MONTH_CARD, EAM_VIP_GROWTH, EAM_EVERYDAY_CHARGE, EAM_EVERYDAY_CONSUME};
    // claimOnce applies the same limit, so the centre lists the level race just as long as its
    // rewards can be claimed.
    if (world.now() - player.info.openServerTime < nLevelRaceSeconds) tModes.push_back(EAM_OPEN_SERVER);
    if (player.counted.nFestival != 0) tModes.push_back(EAM_FESTIVAL_SURPRISE);
    return {{"Activity", tModes}};
}

// A reward whose claim is noted by its id.
template <int eMode> json claimOnce(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nId = static_cast<int>(call.number("StallId"));
    if (eMode == EAM_OPEN_SERVER && world.now() - player.info.openServerTime >= nLevelRaceSeconds) throw refusal{CODE_ACTIVITY_EXPIRED};
    // The award is granted before its id is noted, so a refusal leaves the list of claims as it
    // was.
    auto reply = grantAward(world, player, eMode, nId);
    player.info.doneActivityData[*claimsOf(eMode)].push_back(nId);
    return reply;
}
// One a day.
template <int eMode> json claimDaily(gameWorld& world, playerRecord& player, const serverCall&) {
    auto reply = grantAward(world, player, eMode);
    // The list is replaced, not added to: it holds just the day of the last claim and doesn't
    // grow.
    player.info.doneActivityData[*claimsOf(eMode)] = {world.today()};
    return reply;
}

json buyGrowthPlan(gameWorld&, playerRecord& player, const serverCall&) {
    auto& tClaims = player.info.doneActivityData[EAF_GROWTH_PLAN];
    // A leading 1 in the list marks the plan as bought.
    if (!tClaims.empty() && tClaims.front() == 1) throw refusal{CODE_USED_UP};
    if (player.info.vipLevel < nGrowthPlanVip) throw refusal{CODE_NOT_YET};
    player.payMoney(nGrowthPlanMoney);
    tClaims = {1};
    return json::object();
}

json festival(gameWorld& world, playerRecord& player, const serverCall& call) {
    // 0 means that no festival is on. The call must also name the one counted for the player, so a
    // window left open since an earlier festival can't claim from the present one.
    if (player.counted.nFestival == 0 || call.number("Activity") != player.counted.nFestival) throw refusal{CODE_ACTIVITY_EXPIRED};
    for (const auto& [nId, award] : world.tables.activities.getFestivalData(player.counted.nFestival)) {
        // StallId is matched against getFestivalId(), which here tells the single award and not
        // the festival; the festival's own number came in as "Activity".
        if (award.getFestivalId() != call.number("StallId")) continue;
        if (!rateAward(EAM_FESTIVAL_SURPRISE, award, player.info, world.now()).active) throw refusal{CODE_NOT_YET};
        player.info.doneFestivalData.push_back(award.getFestivalId());
        return grantRewards(world, player, award.awardsInfo);
    }
    throw refusal{CODE_GONE};
}

// ---- The weekly recharge and spending

constexpr int nSpendingRewards = 10;      // spending's rewards stand behind those of recharge

json week(gameWorld&, playerRecord&, const serverCall& call) {
    // The braces make this an array that holds 0, not the number 0, which push_back would refuse.
    json tRewards{0};                        // the first says nothing
    // Recharge gets 0, 1, 2 and so on up to nWholeWeek; spending gets 0, 11, 12 and so on, the
    // same rows that weekReward looks up.
    for (int nDay = 1; nDay <= nWholeWeek; ++nDay) tRewards.push_back(nDay + (call.number("nType") == CONSUME ? nSpendingRewards : 0));
    return {{"WeekData", tRewards}};
}

json weekReward(gameWorld& world, playerRecord& player, const serverCall& call) {
    const bool bSpending = call.number("nType") == CONSUME, bFull = call.number("Full") == 1;
    // The reward for the full week is kept like a further day, under the number nWholeWeek, and so
    // shares the list of claims with the single days.
    const int eMode = bSpending ? EAM_EVERYDAY_CONSUME : EAM_EVERYDAY_CHARGE, nDay = bFull ? nWholeWeek : weekDayOf(world.now());
    auto& tClaims = player.info.doneActivityData[*claimsOf(eMode)];
    const auto* pAward = world.tables.activities.getActivityAward(eMode, nDay);
    // Spending on day 3 takes row 13, recharge row 3.
    const auto* pReward = world.tables.weekRewards.get_data(nDay + (bSpending ? nSpendingRewards : 0));
    // A missing row is answered like a claim already made.
    if (!pAward || !pReward || std::ranges::count(tClaims, nDay) > 0) throw refusal{CODE_USED_UP};
    // The full week asks for enough days already claimed in tClaims, a single day for what
    // rateAward says of it.
    if (bFull ? tClaims.size() < nDaysForWeek : !rateAward(eMode, *pAward, player.info, world.now()).active) throw refusal{CODE_NOT_YET};
    tClaims.push_back(nDay);
    return grantRewards(world, player, pReward->rewardInfo);
}

// ---- The turntable

json turntableRanking(gameWorld& world, playerRecord& player, const serverCall&) {
    json reply{{"RankList", json::array()}};
    for (const auto& place : rankTurntable(world, player)) {
        const json row{{"Rank", place.Rank}, {"UserName", place.UserName}, {"Number", place.Number}};
        // Self repeats the player's row. It is found by name, as rankTurntable sorts the player in
        // among the rivals.
        if (place.UserName == player.info.userName) reply["Self"] = row;
        reply["RankList"].push_back(row);
    }
    return reply;
}

json turntable(gameWorld& world, playerRecord& player, const serverCall& call) {
    if (!isTurntableOpen(world.now())) throw refusal{CODE_ACTIVITY_EXPIRED};
    // Whatever "Ten" holds other than 10 counts as a single draw.
    const int nDraws = call.number("Ten") == 10 ? 10 : 1;
    auto& tLast = player.info.doneActivityData[EAF_ROTARY_PLATE];
    // Only a single draw can be free. tLast holds the time of the last free one, with 0 for none
    // yet; a paid draw leaves it alone, so paying doesn't put off the next free draw.
    if (nDraws == 1 && isDrawFree(tLast.empty() ? 0 : tLast.front(), world.now())) tLast = {world.now()};
    else player.payMoney(nDraws == 10 ? zpData::tenFee : zpData::diamFee);
    // Free and paid draws count alike: one brings 10 points, ten bring 100.
    player.nTurntablePoints += nDraws * nDrawPoints;

    std::vector<rewardEntry> tRewards;
    json tSlots = json::array();
    for (int i = 0; i < nDraws; ++i) {
        // Every draw is made from the full table, so ten draws may hit the same slot more than
        // once.
        const auto& [nSlot, prize] = drawWeighted(world, world.tables.turntable.all(), [](const auto& one) { return one.second.weight; });
        tRewards.push_back(prize.reward);
        tSlots.push_back(nSlot);
    }
    // All prizes are granted in one go, so the bag is judged once for the whole lot. StallList
    // then names the slots in the order they were drawn.
    auto reply = grantRewards(world, player, tRewards);
    reply["StallList"] = tSlots;
    return reply;
}

} // namespace

operationTable activityOperations() {
    // Static, so the array outlives the call and the returned table may refer to it. One template
    // serves several names: chainTask five, claimOnce four and claimDaily two, each with its own
    // type or mode.
    static constexpr operation all[] = {
        {"ZkMain.UpgradeTask", chainTask<ETT_UP_LEVEL>}, {"ZkMain.OpenTask", chainTask<ETT_OPEN_SERVER>}, {"ZkMain.SignTask", chainTask<ETT_SIGN_LOGIN>},
        {"ZkMain.BossTask", chainTask<ETT_FIGHT_BOSS>}, {"ZkMain.PaymentTask", chainTask<ETT_RECHARGE>}, {"ZkMain.OnlineTask", onlineReward},
        {"ZkMain.ActivityNew", claimFreshmanGift}, {"ZkMain.Key", useGiftCode}, {"ZkMain.Activity", openActivities}, {"ZkMain.ActivityUp", claimOnce<EAM_OPEN_SERVER>},
        {"ZkMain.ActivityBuy", buyGrowthPlan}, {"ZkMain.GrowUP", claimOnce<EAM_GROWTH_PLAN>}, {"ZkMain.CumPayment", claimOnce<EAM_CHARGE_REPAY>},
        {"ZkMain.VipGrowUP", claimOnce<EAM_VIP_GROWTH>}, {"ZkMain.Felfare", claimDaily<EAM_VIP_BENEFIT>}, {"ZkMain.MonthCard", claimDaily<EAM_MONTH_CARD>},
        {"ZkMain.Festival", festival}, {"ZkMain.Week", week}, {"ZkMain.WeekReward", weekReward}, {"ZkMain.Turntable", turntable}, {"ZkMain.TurntableRank", turntableRanking}};
    return all;
}
