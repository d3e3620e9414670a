/*
 * Loads three talent tables and keeps the player's state on top of them: level and active flag sit
 * in the same rows as the table's data, and a second map finds active talents by type. A success
 * rate takes two lookups, from the fight value to a base level, then from the talent's level above
 * that base to the rate.
 */
#include "logic/data/trials/champion_data.h"

#include "logic/events/battle.h"

namespace {

// Each row holds from its key on.
template <class Key, class Value> Value valueAt(const std::map<Key, Value>& rows, Key key, Value missing) {
    // upper_bound finds the first key beyond the one asked for, so the row before it applies: with
    // keys 0 and 10, 9 gets row 0 and 10 gets row 10.
    const auto it = rows.upper_bound(key);
    return it == rows.begin() ? missing : std::prev(it)->second;
}

} // namespace

championData::championData(xls_file_loader& loader) {
    loader.forEachRow("data/talent.txt", [&](const tableRow& cells) {
        talentRow row;
        row.read(cells);
        talentDatas.insert_or_assign(row.talentId, std::move(row));
    });
    // The table counts in ten-thousandths: 2500 becomes 0.25.
    loader.forEachRow("data/talentstrengthen.txt", [&](const tableRow& cells) { promoteRateDatas[cells.number<int>(1).value_or(0)] = cells.number<double>(2).value_or(0) / 10'000; });
    loader.forEachRow("data/fightratiototalentlevel.txt", [&](const tableRow& cells) { fightVal2BaseLv[cells.number<std::int64_t>(1).value_or(0)] = cells.number<int>(2).value_or(0); });
}

const talentRow* championData::getTalentInfo(int nTalentId) const {
    const auto it = talentDatas.find(nTalentId);
    return it == talentDatas.end() ? nullptr : &it->second;
}

std::optional<double> championData::countSuccessRate(int nTalentId) const {
    const auto* pTalent = getTalentInfo(nTalentId);
    if (!pTalent || !baseFightVal) return {};
    return getSuccessRate(pTalent->level, *baseFightVal);
}

// With level 12 and base level 10 the rate of row 2 applies. A difference below the first row
// gives 1.0.
double championData::getSuccessRate(int nLevel, std::int64_t nFightVal) const { return valueAt(promoteRateDatas, nLevel - valueAt(fightVal2BaseLv, nFightVal, 0), 1.0); }

void championData::clear() {
    for (auto& [nId, talent] : talentDatas) talent.level = 1, talent.active = false;
    activeTalent.clear();
    baseFightVal.reset();
}

void championData::setTalentDatas(const std::vector<talentState>& tTalents) {
    activeTalent.clear();
    for (const auto& talent : tTalents) {
        const auto it = talentDatas.find(talent.talentId);
        if (it == talentDatas.end()) continue;
        it->second.level = talent.level;
        it->second.active = talent.active;
        if (talent.active) activeTalent[it->second.talentType] = talent.talentId;
    }
    // Listeners run inside this call, so it comes after the last row is set.
    sendEvent(UpdateChampionTalentInfo{});
}
