// Careers, and the skills that the hero takes into each kind of fight.
#include "logic/data/battle/skill_data.h"
#include "logic/data/career/job_tree.h"
#include "logic/data/career/loadouts.h"
#include "logic/data/career/open_careers.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "server/gains.h"

#include <algorithm>

namespace {

// May the next point go there? What led to his careers is learned.
bool isOpen(const itemData& items, const std::vector<jobEntry>& tJobs, int nJobId) {
    // A career that he already holds passes here at whatever level; the maximum is checked later,
    // in occupationUpgrade.
    if (std::ranges::find(tJobs, nJobId, &jobEntry::curJobType) != tJobs.end()) return true;
    const auto open = getOpenCareers(items, tJobs);
    const auto it = open.tLevels.find(nJobId);
    // Being listed is not enough: only a listed career at level 0 may be begun.
    return it != open.tLevels.end() && it->second == 0;
}

// Spends one point on one level of a career, then hands out the skills which that level brings.
// The reply has the joined career list, the new skill ids and the hero's attributes.
json occupationUpgrade(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nJobId = static_cast<int>(call.number("OccupationId"));
    auto& info = player.info;
    const auto* pRow = world.tables.items.getJobData(nJobId);
    if (!pRow || info.jobPoint <= 0 || !isOpen(world.tables.items, info.jobDatas, nJobId)) throw refusal{CODE_NOT_YET};
    auto it = std::ranges::find(info.jobDatas, nJobId, &jobEntry::curJobType);
    if (it == info.jobDatas.end()) {
        // A career takes the place of the one that led to it, with the points that went into that.
        it = std::ranges::find(info.jobDatas, getParentJob(nJobId), &jobEntry::curJobType);
        // Without a parent entry the search ended at end(), so the insert appends an empty entry
        // and gives back an iterator to it.
        if (it == info.jobDatas.end()) it = info.jobDatas.insert(it, jobEntry());
        // Only the level starts again; maxJobPoints stays as it was. With 10 points in the parent,
        // the first level here leaves curJobLevel 1 and maxJobPoints 11.
        it->curJobType = nJobId, it->curJobLevel = 0;
    }
    // The client has to name the very next level, so a repeated request costs nothing: at level 3
    // only 4 passes, and a second 4 then finds that 5 is due.
    if (it->curJobLevel >= pRow->maxLevel || call.number("Level") != it->curJobLevel + 1) throw refusal{};
    ++it->curJobLevel, ++it->maxJobPoints, --info.jobPoint;

    auto learned = json::array();
    // Only skills of exactly the reached level are added, as those of lower levels came with their
    // own upgrades.
    for (const auto& [nSkillId, skill] : world.tables.skillTexts.all()) {
        if (skill.jobId != nJobId || skill.jobLevel != it->curJobLevel) continue;
        // Skills of type 2 and above are switched on for all five uses at once. The others start
        // at 0.
        const int nUse = skill.type >= 2;
        info.skills.push_back({.SkillId = nSkillId, .Type = skill.type, .HangUp = nUse, .Attack = nUse, .Defense = nUse, .League = nUse, .Scuffle = nUse});
        learned.push_back(nSkillId);
    }
    // Stable, so that skills of one type stay in the order in which they were learned.
    std::ranges::stable_sort(info.skills, {}, &skillEntry::Type);
    return withAttributes(world.tables, player, 0, {{"Occupation", joinJobData(info.jobDatas)}, {"Skill", learned}});
}

// Takes back all careers and skills for goods, or for money when he has too few of the goods.
json occupationWash(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& info = player.info;
    if (info.jobDatas.empty()) throw refusal{};
    if (player.getGoods(washWaterId) >= washWaterNumber) player.payGoods(washWaterId, washWaterNumber);
    else player.payMoney(washPointNeedMoney);
    // The sum runs over maxJobPoints, not curJobLevel, which would lose what went into the earlier
    // careers of the same entry.
    for (const auto& job : info.jobDatas) info.jobPoint += job.maxJobPoints;
    info.jobDatas.clear();
    // The loadouts go too, since their states are kept in these entries.
    info.skills.clear();
    return withAttributes(world.tables, player);
}

// ---- Loadouts

struct chosenSkill {
    // Refers into player.info.skills, so it holds only until that list grows, shrinks or is
    // sorted.
    skillEntry& skill;
    const skillLoadout& use;
};
// Finds the skill and the use that a loadout request names. The range of "Type" is checked before
// it becomes an index, and only skills of type 1 can be chosen.
chosenSkill skillOf(playerRecord& player, const serverCall& call) {
    const auto eUse = call.number("Type");
    const auto it = std::ranges::find(player.info.skills, static_cast<int>(call.number("SkillId")), &skillEntry::SkillId);
    if (eUse < ESU_HANGUP || eUse > ESU_SCUFFLE || it == player.info.skills.end() || it->Type != 1) throw refusal{};
    return {*it, skillLoadouts[eUse]};
}

json loadSkill(gameWorld&, playerRecord& player, const serverCall& call) {
    const auto [skill, use] = skillOf(player, call);
    // nLast is the highest order in use, not the count: after 2 of 1, 2, 3 is unloaded, the next
    // skill gets 4 and not a second 3.
    int nLoaded = 0, nLast = 0;
    for (const auto& other : player.info.skills) {
        if (other.Type != 1 || other.*use.pState == 0) continue;
        ++nLoaded;
        if (use.pOrder) nLast = std::max(nLast, other.*use.pOrder);
    }
    // A state above 0 covers the main skill, 2, as well as a loaded one, 1.
    if (skill.*use.pState > 0 || nLoaded >= nLoadoutPlaces) throw refusal{};
    skill.*use.pState = 1;
    if (use.pOrder) skill.*use.pOrder = nLast + 1;
    return json::object();
}

json unloadSkill(gameWorld&, playerRecord& player, const serverCall& call) {
    const auto [skill, use] = skillOf(player, call);
    // The order number may stay behind: loadSkill passes over entries with state 0 and writes a
    // new number when the skill returns.
    skill.*use.pState = 0;
    return json::object();
}

json occupationSetMain(gameWorld&, playerRecord& player, const serverCall& call) {
    const auto [skill, use] = skillOf(player, call);
    // Only uses without an order have a main skill, and it must be loaded first.
    if (skill.*use.pState == 0 || use.pOrder) throw refusal{};
    for (auto& other : player.info.skills)
        if (other.Type == 1 && other.*use.pState == 2) other.*use.pState = 1;
    // Set after the loop has put the former main skill back to 1, so one skill at most has state
    // 2, even when the same one is chosen again.
    skill.*use.pState = 2;
    return json::object();
}

} // namespace

operationTable careerOperations() {
    static constexpr operation all[] = {{"ZkMain.OccupationUpgrade", occupationUpgrade}, {"ZkMain.OccupationWash", occupationWash}, {"ZkMain.LoadSkill", loadSkill},
                                        {"ZkMain.UnloadSkill", unloadSkill}, {"ZkMain.OccupationSetMain", occupationSetMain}};
    return all;
}
