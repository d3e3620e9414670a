// The skills that the player's guild, race and partners add to the learned ones. They work everywhere and are never the
// main skill.
#include "logic/data/battle/skill_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/guild/gang_skill_data.h"
#include "logic/data/player/player_attr_data.h"

#include <algorithm>

namespace {

// Partner 3 at level 5 gives 700000 + 83 * 1000 + 5 = 783005. Levels have to stay below 1000, or
// they run into the ids of the next partner.
int partnerSkillId(int nPartnerId, int nLevel) { return 700000 + (80 + nPartnerId) * 1000 + nLevel; }

// An id that the skill table doesn't know is skipped silently. The 1 in all five places means
// equipped, never 2, the main skill.
void addOthers(std::vector<skillEntry>& tSkills, int nSkillId, std::string strInfo = {}) {
    if (const auto* pRow = data_manager->SkillData.get_data(nSkillId))
        tSkills.push_back({.SkillId = nSkillId, .Type = pRow->type, .HangUp = 1, .Attack = 1, .Defense = 1, .League = 1, .Scuffle = 1, .Info = std::move(strInfo)});
}

} // namespace

std::vector<skillEntry> playerAttrData::getGangSkill() const {
    std::vector<skillEntry> tSkills;
    if (!playerData || playerData->gangId == 0) return tSkills;
    const auto* pGang = data_manager->GangAttrData.getGangData();
    // The guild's own data goes first; until it is there, the hall level from the player's record
    // stands in.
    const int nTrainer = pGang ? pGang->getBuildLevel(ETF_TRAIN) : playerData->trainerLevel;
    // A skill without an active row at this hall level gives null and is left out. The detail text
    // is taken from that row, as it depends on the level.
    for (const int nSkillId : tGangSkills)
        if (const auto* pActive = data_manager->GangSkillData.getActiveGangSkill(nSkillId, nTrainer)) addOthers(tSkills, nSkillId, pActive->detail);
    return tSkills;
}

std::vector<skillEntry> playerAttrData::getRaceSkill() const {
    std::vector<skillEntry> tSkills;
    const auto* pRace = playerData ? data_manager->CreateData.get_data(playerData->raceId) : nullptr;
    if (pRace) addOthers(tSkills, pRace->skillId);
    return tSkills;
}

std::vector<skillEntry> playerAttrData::getPartnerSkill() const {
    std::vector<skillEntry> tSkills;
    if (!playerData) return tSkills;
    // Each partner adds one skill, the one for his present level; lower levels add nothing of
    // their own, and level 0 adds none.
    for (const auto& [nPartnerId, nLevel] : playerData->buddyRelations)
        if (nLevel > 0) addOthers(tSkills, partnerSkillId(nPartnerId, nLevel));
    return tSkills;
}

// Works on a copy, so callers can change the result freely. The learned skills come first, then
// those of guild, race and partners; these are worked out anew at each call and never stored.
std::vector<skillEntry> playerAttrData::getSkill(bool bOthers) const {
    auto tSkills = playerData ? playerData->skills : std::vector<skillEntry>();
    if (bOthers)
        for (const auto& tOthers : {getGangSkill(), getRaceSkill(), getPartnerSkill()}) tSkills.insert(tSkills.end(), tOthers.begin(), tOthers.end());
    return tSkills;
}

void playerAttrData::setSkill(std::vector<skillEntry> tSkills) {
    if (!playerData) return;
    // A list that came from getSkill can be handed back here: what the others added is taken out
    // by id. Were it stored, the next getSkill would list it twice.
    for (const auto& tOthers : {getGangSkill(), getRaceSkill(), getPartnerSkill()})
        for (const auto& other : tOthers) std::erase_if(tSkills, [&](const skillEntry& skill) { return skill.SkillId == other.SkillId; });
    playerData->skills = std::move(tSkills);
}

// Active skills come before passive ones.
void playerAttrData::addSkill(const std::vector<skillEntry>& tSkills) {
    if (!playerData || tSkills.empty()) return;
    auto& tLearned = playerData->skills;
    tLearned.insert(tLearned.end(), tSkills.begin(), tSkills.end());
    // Goes over the whole list, not just the new skills, so learned ones of any type but 1 and 2
    // leave it too.
    std::erase_if(tLearned, [](const skillEntry& skill) { return skill.Type != 1 && skill.Type != 2; });
    // Stable, so skills of one type keep their order and new ones follow the older: types 2, 1, 2,
    // 1 become 1, 1, 2, 2.
    std::ranges::stable_sort(tLearned, {}, &skillEntry::Type);
}
