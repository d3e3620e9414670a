/*
 * Finds the next gift of each chain and decides whether the player may have it. getCurTask() steps
 * on from the last gift taken, checkTaskActive() measures the player against that row, and
 * checkGiftHint() joins the two over the chains. nToday has to be a midnight stamp, since
 * getDayNumber() rounds to whole days.
 */
#include "logic/data/activity/task_info_data.h"

#include "logic/data/player/user_info.h"

#include <algorithm>

const taskRow* taskInfoData::getCurTask(ETaskFlag eFlag, const doneTasks& tDone) const {
    static constexpr int firstTaskId[] = {0, 100001, 110001, 120001, 130001, 140001};
    if (eFlag < ETF_UP_LEVEL || eFlag > ETF_RECHARGE) return nullptr;
    // An id without a row, such as that of a chain not yet begun, leads to the chain's first gift.
    const auto* pDone = getTaskData(tDone[eFlag - 1].nId);
    return getTaskData(pDone ? pDone->nextTaskId : firstTaskId[eFlag]);
}

bool checkTaskActive(const taskRow& task, const UserInfo& player, std::int64_t nToday) {
    switch (task.taskType) {
    case ETT_UP_LEVEL: return player.userLevel >= task.taskLimit;
    case ETT_OPEN_SERVER: return getDayNumber(player.openServerTime, nToday) >= task.taskLimit;
    case ETT_SIGN_LOGIN: return player.doneTaskData[ETF_SIGN_LOGIN - 1].nDay != nToday;
    case ETT_FIGHT_BOSS: return player.hangUpData.Max_Map - 1 >= task.taskLimit;
    case ETT_RECHARGE: return player.chargeMoney >= task.taskLimit;
    default: return false;
    }
}

int getDayNumber(std::int64_t nBegin, std::int64_t nToday) {
    // For a start on Monday at 10:00 this is Tuesday's midnight, so Monday and Tuesday both give 1
    // and Wednesday gives 2.
    const auto nFirst = dayStampOf(nBegin) == nBegin ? nBegin : nextDayOf(nBegin);
    return std::max(static_cast<int>((nToday - nFirst + nDaySeconds / 2) / nDaySeconds), 0) + 1;   // the days between may lack an hour
}

bool checkGiftHint(const taskInfoData& tasks, const UserInfo& player, std::int64_t nToday) {
    for (int eFlag = ETF_UP_LEVEL; eFlag <= ETF_RECHARGE; ++eFlag) {
        // Without the lookup first, getCurTask() would offer the first gift of a chain he hasn't
        // begun.
        const auto* pNext = tasks.getTaskData(player.doneTaskData[eFlag - 1].nId) ? tasks.getCurTask(static_cast<ETaskFlag>(eFlag), player.doneTaskData) : nullptr;
        if (pNext && checkTaskActive(*pNext, player, nToday)) return true;
    }
    return false;
}
