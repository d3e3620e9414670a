/*
 * Holds the main player's record and books each change to it, whether it comes as an event
 * registered in the constructor or as a direct call. addPlayerData has to come first: until then
 * changes are dropped and the getters fall back to a default. Gold and diamonds owed and levels to
 * come are kept beside the record, because the server's count may run ahead of a replay that is
 * still being shown. Many changes end with an event, so that windows read the new state.
 */
#include "logic/data/player/player_attr_data.h"

#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/task_info_data.h"
#include "logic/data/arena/arena_rules.h"
#include "logic/data/battle/map_rules.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/forging.h"
#include "logic/data/player/player_exp_data.h"
#include "logic/data/shop/vip.h"
#include "logic/enum.h"
#include "logic/events/activity.h"
#include "logic/events/core.h"
#include "logic/events/guild.h"
#include "logic/text/quantity.h"

#include <algorithm>

namespace {

// A counter is good only for the day it is stamped with, so nothing has to be reset at midnight:
// yesterday's 2 remaining arena challenges simply read as rankCompeteDefaultNumber today.
int numberOf(const dayCounter& counter, int nOtherDay) { return counter.dayTime == getTodayTimestamp() ? counter.number : nOtherDay; }

} // namespace

playerAttrData::playerAttrData() : eventOwner("player_attr_data") {
    // Runs on every Tick; startDay returns at once while the day is the same.
    onAny<Tick>(&playerAttrData::startDay);
    onEvent<UpdatePlayerGoldChange>([this](const auto& event) { goldChange(event.nGold); });
    onEvent<UpdatePlayerMoneyChange>([this](const auto& event) { moneyChange(event.nMoney); });
    onEvent<UpdatePlayerExpChange>([this](const auto& event) { if (event.nExp) expChange(*event.nExp, event.nLevels.value_or(0)); });
    onEvent<UpdatePlayerLevelChange>([this](const auto& event) { levelChange(event.nLevels); });
    onEvent<UpdatePlayerHonorValChange>([this](const auto& event) { honorValChange(event.nHonor); });
    onEvent<RemoveRankCompeteNumber>([this](const auto&) { removeRankCompeteNumber(); });
    onEvent<MzxfGetAwardStateChange>([this](const auto& event) { addWeekClaim(EAF_EVERYDAY_CONSUME, event.nDay); });
    onEvent<MzczGetAwardStateChange>([this](const auto& event) { addWeekClaim(EAF_EVERYDAY_CHARGE, event.nDay); });
    onEvent<KfcjGetAwardStateChange>([this](const auto& event) { addClaim(EAF_OPEN_SERVER, event.nId); });
}

void playerAttrData::addPlayerData(UserInfo record) {
    playerData = std::move(record);
    // Levels and debts belong to the old record. Carried over, they would be charged against fresh
    // numbers from the server.
    nLevelsToCome = 0;
    nGoldOwed = nMoneyOwed = nMoneyToCome = 0;
    // Marks the day of the login as begun, so that startDay waits for the next one.
    counted = getCountedTime(data_manager->PartActivityAwardData, now());
}

// Who stays over midnight begins the day like somebody who logs in, and sees it in whatever window is open.
void playerAttrData::startDay() {
    if (!playerData || getTodayTimestamp() == counted.nDay) return;
    const auto today = getCountedTime(data_manager->PartActivityAwardData, now());
    // exchange passes the old time on and puts the new one in place before any event goes out, so
    // a Tick that arrives meanwhile doesn't begin the day twice.
    renewActivities(*playerData, std::exchange(counted, today), today);
    sendEvent(UpdatePlayerAttrData{});
    sendEvent(UpdateGangAttrData{});
    sendEvent(UpdateGiftHint{checkGiftHint(data_manager->TaskInfoData, *playerData, today.nDay)});
    sendEvent(UpdateTaskInfo{});
    sendEvent(UpdateFreshmanGiftInfo{});
    data_manager->ActivityDataManager.checkAllActivityItemState();
}

// The server may have spent what a running fight will only bring here at its end.
void playerAttrData::change(std::int64_t& nHeld, std::int64_t& nOwed, std::int64_t n) {
    // With 100 held, a change of -150 leaves 0 held and 50 owed. A later 80 pays the debt first
    // and leaves 30 held and nothing owed.
    const auto nLeft = nHeld + n - nOwed;
    nHeld = std::max<std::int64_t>(nLeft, 0);
    nOwed = nHeld - nLeft;
}

void playerAttrData::goldChange(std::int64_t nGold) {
    if (!playerData) return;
    change(playerData->userGold, nGoldOwed, nGold);
    // The cap comes after the debt is worked out, so gold above GOLD_MAX is lost and not booked as
    // owed.
    playerData->userGold = std::min<std::int64_t>(playerData->userGold, GOLD_MAX);
    sendEvent(UpdatePlayerAttrData{});
}

void playerAttrData::moneyChange(std::int64_t nMoney) {
    if (!playerData) return;
    change(playerData->userMoney, nMoneyOwed, nMoney);
    // Spending counts for the day: -30 raises dayConsume by 30. A change of 0 adds nothing but
    // still sends the activity event.
    if (nMoney <= 0) {
        playerData->dayConsume -= nMoney;
        sendEvent(UpdateActivityState{EAM_EVERYDAY_CONSUME});
    }
    sendEvent(UpdatePlayerAttrData{});
}

void playerAttrData::honorValChange(std::int64_t nHonor) {
    if (!playerData) return;
    // Honour keeps no debt: 20 less 50 is 0, and 40 more is then 40, where gold would come to 10.
    playerData->honorVal = std::max<std::int64_t>(playerData->honorVal + nHonor, 0);
    sendEvent(UpdatePlayerAttrData{});
    sendEvent(UpdateRongyuWindow{});
}

// The server says how many levels were gained; without one, experience only piles up. It counts a fight at once, and the player
// is paid at the end of the replay: what he gains meanwhile may bring a level that he can't reach before. What a level opens
// is checked with the new level in place.
void playerAttrData::expChange(std::int64_t nExp, int nLevels) {
    if (!playerData) return;
    playerData->userExp += nExp;
    // The points for all levels gained are given at once, even if the level itself still has to
    // wait for experience.
    addJobPoint(nLevels);
    // Adds to levels still waiting from earlier calls. The sum is made in 64 bits and cut to an
    // int, and a negative nLevels counts as 0.
    nLevelsToCome = cutQuantity<int>(std::int64_t{nLevelsToCome} + std::max(nLevels, 0));
    if (nLevelsToCome > 0) {
        // The shell is told the level that the server already counts, waiting levels included.
        g_shell->setRoleLevel(playerData->userLevel + nLevelsToCome);
        // Stops when no level is waiting, the table has no row or the experience falls short; the
        // rest waits for the next call. Say level 10 needs 500: with 450 held, 30 more and one
        // level gained give 480, and the player stays at 10. The next 100 make 580, so he reaches
        // 11 with 80 left.
        for (const playerExpRow* pRow; nLevelsToCome > 0 && (pRow = data_manager->PlayerExpData.getPlayerExpDataByLevel(playerData->userLevel)) && playerData->userExp >= pRow->maxExp; --nLevelsToCome) {
            playerData->userExp -= pRow->maxExp;
            ++playerData->userLevel;
        }
        sendEvent(UpdateActivityState{EAM_OPEN_SERVER});
        sendEvent(UpdateActivityState{EAM_GROWTH_PLAN});
    }
    sendEvent(UpdatePlayerAttrData{});
}

// Moves the level alone: experience, job points and waiting levels stay as they are.
void playerAttrData::levelChange(int nLevels) {
    if (!playerData) return;
    playerData->userLevel = std::max(playerData->userLevel + nLevels, 0);
    sendEvent(UpdatePlayerAttrData{});
}

// Unlike goldChange, this neither settles a debt nor applies the cap, and sends no event.
// removeMoney is as quiet, and leaves dayConsume alone.
void playerAttrData::addGold(std::int64_t nGold) {
    if (playerData && nGold > 0) playerData->userGold += nGold;
}
void playerAttrData::removeMoney(std::int64_t nMoney) {
    if (playerData && nMoney > 0) playerData->userMoney -= nMoney;
}

int playerAttrData::getBagSize() const { return playerData ? playerData->bagSize : 0; }
int playerAttrData::addBagSize() { return playerData ? playerData->bagSize += bagPaddDefaultNumber : 0; }
int playerAttrData::getCanPaddNumber() const {
    const auto* pVip = playerData ? data_manager->Vip.get_data(playerData->vipLevel) : nullptr;
    // The steps already bought are read from the size. If the default were 50 and a step 5, a bag
    // of 65 would have had 3, and a VIP row that allows 10 would leave 7.
    return pVip ? std::max(pVip->backpackExpansion - (playerData->bagSize - bagDefaultSize) / bagPaddDefaultNumber, 0) : 0;
}
void playerAttrData::addJobPoint(int nPoints) {
    if (playerData && nPoints > 0) playerData->jobPoint = cutQuantity<int>(std::int64_t{playerData->jobPoint} + nPoints);
}
void playerAttrData::removeJobPoint() {
    if (playerData) --playerData->jobPoint;
}
void playerAttrData::setJob(std::vector<jobEntry> tJobs) {
    // An empty list is ignored here; clearing the jobs takes emptyJob.
    if (playerData && !tJobs.empty()) playerData->jobDatas = std::move(tJobs);
}
void playerAttrData::emptyJob() {
    if (playerData) playerData->jobDatas.clear();
}

// More challenges than a day brings are kept for the next days.
int playerAttrData::getDekaronBossNumber() const {
    if (!playerData) return 0;
    const auto& counter = playerData->dekaronData;
    // If the default were 3, yesterday's 5 would stay 5 and yesterday's 1 would become 3, while
    // today's 1 stays 1.
    return counter.dayTime == getTodayTimestamp() || counter.number > dekaronDefaultNumber ? counter.number : dekaronDefaultNumber;
}
int playerAttrData::getBuyDekaronBossNumber() const {
    return playerData && playerData->dekaronData.dayTime == getTodayTimestamp() ? playerData->dekaronData.buy : 0;
}
void playerAttrData::removeDekaronBossNumber() { changeDekaron(-1, 0); }
// Only purchases of type MONETY count towards the day's bought number; others just add challenges.
void playerAttrData::addDekaronBossNumber(buyBossType eType, int nCount) { changeDekaron(nCount, eType == MONETY ? nCount : 0); }
void playerAttrData::changeDekaron(int nLeft, int nBought) {
    if (!playerData) return;
    // Both getters run before the assignment and still see the old stamp, so the first change of a
    // day starts from that day's numbers.
    playerData->dekaronData = {getTodayTimestamp(), std::max(getDekaronBossNumber() + nLeft, 0), getBuyDekaronBossNumber() + nBought};
    sendEvent(UpdatePlayerAttrData{});
}

int playerAttrData::getRankCompeteNumber() const { return playerData ? numberOf(playerData->raceData, rankCompeteDefaultNumber) : 0; }
void playerAttrData::addRankCompeteNumber() { changeRankCompete(1); }
// A replay may end on the day after its challenge, which takes none of the new ones.
void playerAttrData::removeRankCompeteNumber() {
    // A time of 0 means that no start was noted by startRankCompete; the challenge is then taken
    // from today's.
    const auto nFought = playerData ? static_cast<std::int64_t>(playerData->raceTimeData.time) : 0;
    if (nFought == 0 || dayStampOf(nFought) == getTodayTimestamp()) changeRankCompete(-1);
}
void playerAttrData::startRankCompete() {
    if (playerData) playerData->raceTimeData = {static_cast<double>(now()), 0};
}
void playerAttrData::changeRankCompete(int nChange) {
    if (!playerData) return;
    playerData->raceData = {getTodayTimestamp(), std::max(getRankCompeteNumber() + nChange, 0)};
    sendEvent(UpdatePlayerAttrData{});
}

int playerAttrData::getHangUpFastNumber() const { return playerData ? numberOf(playerData->hangUpFastData, 0) : 0; }
void playerAttrData::addHangUpFastNumber() {
    if (playerData) playerData->hangUpFastData = {getTodayTimestamp(), getHangUpFastNumber() + 1};
}
int playerAttrData::getBuyCoinNumber() const { return playerData ? numberOf(playerData->buyCoinData, 0) : 0; }
void playerAttrData::setBuyCoinData(const dayCounter& made) {
    if (playerData) playerData->buyCoinData = made;
}
int playerAttrData::getRefreshNumber() const { return playerData ? numberOf(playerData->refreshData, refreshDefaultNumber) : 0; }
void playerAttrData::removeRefreshNumber() {
    // This counter runs down from refreshDefaultNumber and stops at 0, while fast hang-ups and
    // bought coins count up from 0.
    if (playerData) playerData->refreshData = {getTodayTimestamp(), std::max(getRefreshNumber() - 1, 0)};
}
void playerAttrData::setLotteryData(std::vector<lotteryEntry> tEntries) {
    if (playerData) playerData->lotteryData = std::move(tEntries);
}

const claimList& playerAttrData::getClaims(EActivityFlag eFlag) const {
    // The result is a reference, so the empty list must outlive the call.
    static const claimList tNone;
    return playerData ? playerData->doneActivityData[eFlag] : tNone;
}
void playerAttrData::addClaim(EActivityFlag eFlag, std::int64_t nId) {
    if (playerData) playerData->doneActivityData[eFlag].push_back(nId);
}
void playerAttrData::setClaims(EActivityFlag eFlag, claimList tClaims) {
    if (playerData) playerData->doneActivityData[eFlag] = std::move(tClaims);
}
// Day 0 begins a new week by emptying the list; any other day is added to it.
void playerAttrData::addWeekClaim(EActivityFlag eFlag, int nDay) { nDay == 0 ? setClaims(eFlag, {}) : addClaim(eFlag, nDay); }
void playerAttrData::addFestivalClaim(int nId) {
    if (playerData) playerData->doneFestivalData.push_back(nId);
}
void playerAttrData::setDoneTask(ETaskFlag eFlag, const doneTask& done) {
    // The flags count from 1 and the array from 0, so eFlag must be at least 1.
    if (playerData) playerData->doneTaskData[eFlag - 1] = done;
}

void playerAttrData::addCharge(int nChargeId) {
    if (!playerData) return;
    playerData->chargeData[nChargeId] = 1;
    // Other charges end here; the two cards also get an entry with the time of purchase, one for
    // each purchase.
    if (nChargeId != MONTH_CARD_CHARGE && nChargeId != EXTREME_CARD_CHARGE) return;
    playerData->cardData.push_back({now(), nChargeId});
    sendEvent(UpdateActivityState{nChargeId == MONTH_CARD_CHARGE ? EAM_MONTH_CARD : EAM_EXTREME_CARD});
}

void playerAttrData::raiseTotals(const chargeTotals& totals) {
    const auto raise = [this](auto UserInfo::* pTotal, auto nValue, std::initializer_list<int> tModes) {
        // Totals only ever rise here: an equal or lower one, such as a repeated message, changes
        // nothing and sends nothing.
        if (!playerData || nValue <= (*playerData).*pTotal) return;
        (*playerData).*pTotal = nValue;
        sendEvent(UpdatePlayerAttrData{});
        for (const int eMode : tModes) sendEvent(UpdateActivityState{eMode});
    };
    raise(&UserInfo::vipLevel, totals.vipLevel, {EAM_VIP_BENEFIT, EAM_MONTH_CARD, EAM_VIP_GROWTH});
    // The server's total already holds the diamonds that a replay has yet to bring. With 100 held,
    // 20 to come and a total of 170, 170 are held and 20 owed, so the later 20 only pay the debt.
    // This has to stand before the raise, after which the comparison would no longer hold.
    if (playerData && totals.userMoney > playerData->userMoney) nMoneyOwed = nMoneyToCome;   // so it comes only once
    raise(&UserInfo::userMoney, totals.userMoney, {});
    raise(&UserInfo::chargeMoney, totals.chargeMoney, {EAM_CHARGE_REPAY});
    raise(&UserInfo::dayPayment, totals.dayPayment, {EAM_EVERYDAY_CHARGE});
    raise(&UserInfo::festivalPayment, totals.festivalPayment, {EAM_FESTIVAL_SURPRISE});
}

// A stored map id of 0 stands for none yet, and the first map is given instead.
int playerAttrData::getHangMapId() const { return playerData && playerData->hangUpData.Cur_Map != 0 ? playerData->hangUpData.Cur_Map : nFirstMapId; }
int playerAttrData::getMaxMapId() const { return playerData && playerData->hangUpData.Max_Map != 0 ? playerData->hangUpData.Max_Map : nFirstMapId; }
void playerAttrData::setHangMapId(int nMapId) {
    if (!playerData) return;
    playerData->hangUpData.Cur_Map = nMapId;
    sendEvent(setHangMapIdEvent{nMapId});
}
void playerAttrData::setMaxMapId(int nMapId) {
    if (!playerData) return;
    playerData->hangUpData.Max_Map = nMapId;
    sendEvent(setMaxMapIdEvent{nMapId});
}

void playerAttrData::BattleSettingChange(int nSetting) {
    if (!playerData) return;
    playerData->hangUpSettingData = nSetting;
    sendEvent(UpdatePlayerAttrData{});
}
void playerAttrData::setGangId(std::int64_t nShortId) {
    if (playerData) playerData->gangId = nShortId;
}
void playerAttrData::setBuddyRelation(int nPartnerId, int nLevel) {
    if (playerData) playerData->buddyRelations[nPartnerId] = nLevel;
}
void playerAttrData::setChampionTrainingData(const trainingRecord& training) {
    if (!playerData) return;
    playerData->championTrainingData = training;
    sendEvent(UpdateChampionTrainingInit{});
}
