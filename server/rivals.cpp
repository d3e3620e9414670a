/*
 * Makes the players whom nobody plays, and the rows that show any player in a ranking. Each row of
 * the rivals table becomes a full record, whose level decides gold, honor, map, careers and
 * equipment. The account id stays empty, which is how isRival knows them later. The quality of
 * their equipment is partly drawn, so it can differ from one making to the next.
 */
#include "server/rivals.h"

#include "logic/data/battle/map_rules.h"
#include "logic/data/battle/skill_data.h"
#include "logic/data/career/job_tree.h"
#include "logic/data/city/create_data.h"
#include "logic/data/item/bag_rules.h"
#include "server/attributes.h"
#include "server/gains.h"

#include <algorithm>

namespace {

// The line of careers that his race is best at, as far as his level has brought him.
void learnCareers(const serverTables& tables, UserInfo& info) {
    const auto* pRace = tables.looks.get_data(info.raceId);
    std::vector<int> tLine;
    // Climbs from the race's first listed career to its root and puts each parent in front, so the
    // line runs from the root down.
    for (int nJobId = pRace && pRace->jobs ? (*pRace->jobs)[0] : nFirstJob; nJobId != 0; nJobId = getParentJob(nJobId)) tLine.insert(tLine.begin(), nJobId);
    int nPoints = info.userLevel - 1;
    for (const int nJobId : tLine) {
        const int nLevel = std::min(nPoints, 10);
        if (nLevel <= 0) break;
        nPoints -= nLevel;
        // Replaced in each pass, so only the last career reached remains, with its level and all
        // points spent so far. Level 25 has 24 points: 10, 10 and 4 along a line of three, which
        // ends as level 4 with 24 spent. The skills of the earlier careers are kept.
        info.jobDatas = {{nJobId, nLevel, info.userLevel - 1 - nPoints}};
        for (const auto& [nSkillId, skill] : tables.skillTexts.all())
            if (skill.jobId == nJobId && skill.jobLevel <= nLevel)
                info.skills.push_back({.SkillId = nSkillId, .Type = skill.type, .HangUp = 1, .Attack = 1, .Defense = 1, .League = 1, .Scuffle = 1});
    }
}

} // namespace

std::vector<playerRecord> makeRivals(gameWorld& world) {
    std::vector<playerRecord> tRivals;
    for (const auto& [nId, row] : world.tables.rivals.all()) {
        auto& rival = tRivals.emplace_back();
        auto& info = rival.info;
        info.userId = userId{nId}, info.userName = row.strName, info.raceId = row.nRaceId, info.userLevel = row.nLevel, info.vipLevel = row.nVip;
        info.bagSize = bagDefaultSize, info.honorVal = 100 * row.nLevel, info.userGold = 1000 * row.nLevel;
        // One map further for every two levels, up to the thirtieth: level 40 stands 20 maps after
        // the first, and from level 58 on it is 29.
        info.hangUpData = {.Max_Map = nFirstMapId + std::min(row.nLevel / 2, 29), .Success = 0.9, .Cur_Map = nFirstMapId + std::min(row.nLevel / 2, 29)};
        // Needs the race and the level, so it comes after both are set.
        learnCareers(world.tables, info);
        for (int nPosition = ESPT_HAT; nPosition <= ESPT_COUNT; ++nPosition) {
            // Level 40 gives 1 + 2 = 3 before the draw is added; the clamp keeps high levels at
            // ORANGE.
            const int nQuality = std::clamp(1 + row.nLevel / 15 + world.draw(0, 1), int{WHITE}, int{ORANGE});
            const auto* pRow = chooseEquip(world, row.nRaceId, row.nLevel, nQuality, nPosition);
            // Without a fitting piece the position stays empty.
            if (!pRow) continue;
            auto& piece = rival.equips.emplace_back(makeEquip(world, pRow->equipId));
            piece.nActorId = 0;
            piece.StrengthLevel = std::min(row.nLevel / 6, int{STRENGTHEN_MAX_LEVEL});
        }
    }
    return tRivals;
}

json rankRow(const gameWorld& world, const playerRecord& player, std::size_t nRank) {
    std::vector<equipLook> tWorn;
    for (const auto& piece : player.equips)
        if (piece.nActorId == 0) tWorn.push_back({piece.GoodsId, piece.StrengthLevel});
    const auto& info = player.info;
    // Most of those whom nobody plays look like players, with a profile and what they wear.
    const bool bNpc = player.isRival() && static_cast<std::int64_t>(info.userId) % 5 == 0;
    return {{"UserId", info.userId}, {"UserName", info.userName}, {"Level", info.userLevel}, {"RaceId", info.raceId}, {"Npc", int{bNpc}}, {"Occupation", joinJobData(info.jobDatas)},
            {"Rank", nRank}, {"AttackForce", heroAttributes(world.tables, player).fightVal}, {"Equipment", joinEquipsInfo(tWorn)}};
}
