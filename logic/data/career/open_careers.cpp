/*
 * Works out where career points may go from the careers he has. It first enters each with its
 * level and fills in what led to it, then adds at level 0 what may be begun. The order of tJobs
 * matters: the last entry decides where the line goes on. Two finished lines open nothing more.
 */
#include "logic/data/career/open_careers.h"

#include "logic/data/item/item_data.h"

openCareers getOpenCareers(const itemData& careers, const std::vector<jobEntry>& tJobs) {
    const auto isLearned = [&](int nJobId, int nLevel) {
        const auto* pRow = careers.getJobData(nJobId);
        return pRow && nLevel >= pRow->upgradeNextLevel;
    };
    openCareers open;
    auto& tLevels = open.tLevels;
    if (tJobs.empty()) tLevels[nFirstJob] = 0;
    std::size_t nLearned = 0;
    for (const auto& job : tJobs) {
        open.nLast = job.curJobType;
        tLevels[open.nLast] = job.curJobLevel;
        // Career 11 brings in 5, 2 and 1. The walk stops at one already entered, whose own parents
        // are there too, and keeps its level.
        for (int nId = getParentJob(open.nLast); nId != 0 && tLevels.try_emplace(nId, 10).second;) nId = getParentJob(nId);
        if (!isLearned(open.nLast, job.curJobLevel)) continue;
        ++nLearned;
        open.nFinished += open.nLast >= nFirstLastStageJob;
    }
    if (open.nFinished >= 2) return open;

    // Each range used here lies within one stage, so a career just added never serves as a parent
    // in the same pass.
    const auto openBehind = [&](int nFrom, int nTo) {
        for (int nId = nFirstJob + 1; nId <= nLastJob; ++nId)
            if (const int nParent = getParentJob(nId); nParent >= nFrom && nParent <= nTo && tLevels.contains(nParent)) tLevels.try_emplace(nId, 0);
    };
    // Behind a last-stage career nothing follows, so the next line starts at the root's fork.
    const int nFork = open.nLast >= nFirstLastStageJob ? nFirstJob : open.nLast;
    if (isLearned(open.nLast, tLevels[open.nLast])) openBehind(nFork, nFork);
    if (nLearned != tJobs.size()) return open;
    const auto nOpen = tLevels.size();
    // With 11 and 3 learned the map holds 1, 2, 3, 5 and 11 and the newly opened 7 and 8, seven in
    // all; now 6 opens behind 2 as well.
    if (nLearned == 2 && nOpen == 7) openBehind(2, 4);
    else if ((nLearned == 2 || nLearned == 3) && nOpen == 8) openBehind(5, 10);
    return open;
}
