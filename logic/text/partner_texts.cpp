/*
 * Turns a partnerTask into its compact text and back, so both functions must keep the same order
 * of fields.
 */
#include "logic/text/partner_texts.h"

#include "logic/enum.h"
#include "logic/text/text.h"

#include <algorithm>

// "kuId:0:state:openTime:index:taskId,30000_goods_count_asked_done:..."
partnerTask splitPartnerTask(std::string_view strText) {
    partnerTask task;
    int nUnused = 0;
    textPieces parts(strText, ',');
    readJoined(parts.next(), ":", std::tie(task.nKuId, nUnused, task.nTaskState, task.nOpenTime, task.nTaskIndex, task.nTaskId));
    for (const auto strSubTask : splitString(parts.next(), ':')) {
        // An empty second part still gives one empty piece; it is dropped here, so a task without
        // sub-tasks reads back with an empty list.
        if (std::ranges::count(strSubTask, '_') < 2) continue;
        auto& [nGoodId, nCount, nHelp, nDone] = task.tSubTasks.emplace_back();
        // The leading kind is only stepped over, since joinPartnerTask writes GOODS_TYPE there
        // again.
        readJoined(strSubTask, "_", std::tie(nUnused, nGoodId, nCount, nHelp, nDone));
    }
    return task;
}

std::string joinPartnerTask(const partnerTask& task) {
    std::string strText = writeJoined(std::tuple(task.nKuId, 0, task.nTaskState, task.nOpenTime, task.nTaskIndex, task.nTaskId), ":");
    char cBefore = ',';
    for (const auto& [nGoodId, nCount, nHelp, nDone] : task.tSubTasks) {
        // The first sub-task follows a comma, later ones a colon.
        strText += std::exchange(cBefore, ':') + writeJoined(std::tuple(int{GOODS_TYPE}, nGoodId, nCount, nHelp, nDone), "_");
    }
    return strText;
}
