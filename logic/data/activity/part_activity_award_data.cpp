/*
 * Reads the award and festival tables once, at construction, into maps that lookups then share by
 * reference or pointer. Awards are filed by mode or festival type and then by id; where an id
 * comes twice, the later row wins. checkActiveFestival picks the festival whose type leads to its
 * awards.
 */
#include "logic/data/activity/part_activity_award_data.h"

#include <algorithm>
#include <utility>

// A time that can't be read is no time at all: such a festival never runs.
void festivalInfo::read(const tableRow& row) {
    row(1, activityType)(2, activityName);
    const auto start = toDatetimeFromString(row[3]), end = toDatetimeFromString(row[4]);
    // Both times are set or neither, so one readable time can't leave a half-open festival.
    if (start != datetime() && end != datetime()) startTime = toInter(start), endTime = toInter(end);
    if (row[5] != "0") readJoined(row[5], "|_", awardsInfo);
    chargeEnabled = row[6] == "1";
}

double festivalInfo::getRatio(int eAward) const {
    const auto it = std::ranges::find(awardsInfo, eAward, &bonus::awardType);
    // 1 leaves a multiplied amount unchanged when the festival has no bonus for this award.
    return it == awardsInfo.end() ? 1 : it->awardRatio;
}

partActivityAwardData::partActivityAwardData(xls_file_loader& loader) {
    loader.forEachRow("data/activityrewards.txt", [&](const tableRow& cells) {
        activityAward row;
        int eMode = 0;
        cells(2, row.activityId)(3, eMode)(5, row.activityLimit)(7, row.price);
        row.awardsInfo = splitRewardList(cells[6]);
        dataList[eMode].insert_or_assign(row.activityId, std::move(row));
    });
    loader.forEachRow("data/festivalrewards.txt", [&](const tableRow& cells) {
        activityAward row;
        cells(1, row.activityId)(2, row.activityType)(3, row.activityLimit);
        // The table numbers awards across all festivals; taking off type * nIdsOfFestival leaves
        // the number within one. For type 2, the number 2 * nIdsOfFestival + 1 becomes 1. The
        // 64-bit product can't overflow, and the check below keeps the later cast exact.
        const auto nFirst = std::int64_t{row.activityType} * activityAward::nIdsOfFestival, nId = row.activityId - nFirst;
        if (!std::in_range<int>(nFirst) || !std::in_range<int>(nId)) return;     // no festival has such numbers
        row.activityId = static_cast<int>(nId);
        row.awardsInfo = splitRewardList(cells[4]);
        festivalData[row.activityType].insert_or_assign(row.activityId, std::move(row));
    });
    festivals = {loader, "data/festivalinfo.txt"};
    freshmanGifts = {loader, "data/freshmangift.txt"};
}

const partActivityAwardData::awardRows& partActivityAwardData::find(const std::map<int, awardRows>& lists, int nKey) {
    // Static, because the caller gets a reference that must outlive the call.
    static const awardRows none;
    const auto it = lists.find(nKey);
    return it == lists.end() ? none : it->second;
}
const activityAward* partActivityAwardData::find(const awardRows& rows, int nKey) {
    const auto it = rows.find(nKey);
    return it == rows.end() ? nullptr : &it->second;
}

const festivalInfo* partActivityAwardData::checkActiveFestival(std::int64_t nNow) const {
    // The start belongs to the festival, the end doesn't, so two that follow each other directly
    // never overlap. If several run, the first in the table's order counts.
    const auto it = std::ranges::find_if(festivals.all(), [&](const auto& one) { return one.second.startTime <= nNow && nNow < one.second.endTime; });
    return it == festivals.all().end() ? nullptr : &it->second;
}
