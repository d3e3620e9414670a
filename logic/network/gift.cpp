/*
 * Takes the answers to the gift requests. Each read first parses what was won; all but the gift
 * code then turn to the player's record, and two of them announce the change with an event.
 */
#include "logic/network/gift.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/read_reward.h"

rewardResult onReceiveGift::read(const replyView& reply) const {
    auto won = parseGift(reply);
    auto& player = data_manager->PlayerAttrData;
    const auto* pPlayer = player.getMainPlayerData();
    const auto eFlag = flagOf(eTaskType);
    // The task is looked up from the progress held before this claim is noted, so the lookup has
    // to come before setDoneTask. Only the sign-in chain stores today's stamp; the others store 0.
    if (const auto* pTask = pPlayer ? data_manager->TaskInfoData.getCurTask(eFlag, pPlayer->doneTaskData) : nullptr)
        player.setDoneTask(eFlag, {pTask->taskId, eTaskType == ETT_SIGN_LOGIN ? getTodayTimestamp() : 0});
    sendEvent(UpdateTaskInfo{});
    return won;
}

rewardResult onlineTask::read(const replyView& reply) const {
    auto won = parseReward(reply);
    auto& player = data_manager->PlayerAttrData;
    // The entry for ETF_ONLINE sits at index ETF_ONLINE - 1. getOnlineStage weighs the old entry
    // against now() before the next stage is taken.
    if (const auto* pPlayer = player.getMainPlayerData()) player.setDoneTask(ETF_ONLINE, {getNextOnlineStage(getOnlineStage(pPlayer->doneTaskData[ETF_ONLINE - 1], now())), now()});
    return won;
}

rewardResult onGetFreshmanGift::read(const replyView& reply) const {
    auto won = parseReward(reply);
    data_manager->PlayerAttrData.addClaim(EAF_FRESHMAN_GIFT, nActivityId);
    sendEvent(UpdateFreshmanGiftInfo{});
    return won;
}

rewardResult onCDkeyChange::read(const replyView& reply) const { return parseReward(reply); }
