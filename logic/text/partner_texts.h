#pragma once
#include "logic/text/joined_text.h"

// What training changes, or has changed: strength, intelligence, dexterity, vitality.
using partnerBonus = std::array<int, 4>;
inline partnerBonus splitPartnerBonus(std::string_view strText) { return readJoined<partnerBonus>(strText, ","); }
inline std::string joinPartnerBonus(const partnerBonus& tBonus) { return writeJoined(tBonus, ","); }

// A group of tasks for the partners: goods to hand in, one sub-task each.
struct partnerSubTask {
    int nGoodId = 0, nCount = 0;
    int nHelp = 0, nDone = 0;                    // 1: the guild was asked for help; it is done
    bool operator==(const partnerSubTask&) const = default;
};
struct partnerTask {
    int nKuId = 0;                               // names the hearts that each sub-task brings
    int nTaskState = 0;
    std::int64_t nOpenTime = 0;
    int nTaskIndex = 0;                          // the day's first or second group
    int nTaskId = 0;                             // names the reward of the whole group
    std::vector<partnerSubTask> tSubTasks;
    bool operator==(const partnerTask&) const = default;
};
partnerTask splitPartnerTask(std::string_view strText);
std::string joinPartnerTask(const partnerTask& task);
