#pragma once
#include "logic/data/tables.h"
#include "logic/text/player_texts.h"
#include "logic/text/reward_text.h"

struct UserInfo;

// The gift chains: each gives its next gift when the player has come far enough.
enum ETaskType { ETT_UP_LEVEL = 1001, ETT_OPEN_SERVER, ETT_SIGN_LOGIN, ETT_FIGHT_BOSS, ETT_RECHARGE };
inline constexpr ETaskFlag flagOf(ETaskType eType) { return static_cast<ETaskFlag>(eType - ETT_UP_LEVEL + ETF_UP_LEVEL); }

struct taskRow {
    int taskId = 0, taskType = 0;
    std::int64_t taskLimit = 0;              // a level, a day of the server, sign-ins, a map or yuan, by the chain
    int foreTaskId = 0, nextTaskId = 0;
    std::vector<rewardEntry> awardData;
    void read(const tableRow& row) {
        row(1, taskId)(2, taskType)(3, taskLimit)(4, foreTaskId)(5, nextTaskId);
        awardData = splitRewardList(row[6]);
    }
};

class taskInfoData {
public:
    explicit taskInfoData(xls_file_loader& loader) : tasks(loader, "data/taskinfo.txt") {}
    const taskRow* getTaskData(int nTaskId) const { return tasks.get_data(nTaskId); }
    const taskRow* getCurTask(ETaskFlag eFlag, const doneTasks& tDone) const;   // what comes next in the chain; none behind its end

private:
    table<taskRow> tasks;
};

// The online reward comes three times a day. Its stage is the last wait that was paid today, in minutes.
inline int getOnlineStage(const doneTask& last, std::int64_t nNow) { return last.nId < 1 || dayStampOf(last.nDay) != dayStampOf(nNow) ? 0 : (last.nId - 1) % 15 + 1; }
inline constexpr int getNextOnlineStage(int nStage) { return nStage == 0 ? 1 : nStage == 1 ? 5 : nStage == 5 ? 15 : 0; }   // 0: none is left for today

// Whether the player may have it now.
bool checkTaskActive(const taskRow& task, const UserInfo& player, std::int64_t nToday);
// Whether a chain that he has begun has a gift for him. One that he hasn't begun waits until he looks for it.
bool checkGiftHint(const taskInfoData& tasks, const UserInfo& player, std::int64_t nToday);
// The day of something that began then: 1 is the first. What began during a day is counted from the next midnight.
int getDayNumber(std::int64_t nBegin, std::int64_t nToday);
