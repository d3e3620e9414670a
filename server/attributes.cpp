/*
 * Works out the fighting values of heroes, partners and monsters. For heroes and partners, each
 * source (race, equipment and, for the hero, careers, closeness, trials and guild) adds its part
 * to one attributeSum. Then addDerived turns the primary attributes into attack, health and the
 * rest, so it has to run after everything that adds to them. Monsters skip these steps and get
 * their values from formulas of their level. In the end finish applies the percentages, rounds,
 * and weighs everything into one fighting force.
 */
#include "server/attributes.h"

#include "logic/data/career/job_tree.h"
#include "logic/data/guild/gang_skill_data.h"
#include "logic/data/item/item_data.h"
#include "logic/data/item/stone_data.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/data/trials/champion_data.h"
#include "logic/data/trials/champion_training.h"

#include <algorithm>
#include <cmath>

namespace {

// Values and what raises them by a share, by attribute id.
constexpr std::pair<int, int> tShares[] = {
    {EPAI_ATTACKDOWN, EPAI_ATTACKVAL_ADD_PERCENT}, {EPAI_ATTACKUP, EPAI_ATTACKVAL_ADD_PERCENT}, {EPAI_HITVAL, EPAI_HITVAL_ADD_PERCENT}, {EPAI_DODGEVAL, EPAI_DODGEVAL_ADD_PERCENT},
    {EPAI_CRITVAL, EPAI_CRITVAL_ADD_PERCENT}, {EPAI_TOUGHNESS, EPAI_TOUGHNESS_ADD_PERCENT}, {EPAI_ARMORVAL, EPAI_ARMORVAL_ADD_PERCENT}, {EPAI_SUNDERVAL, EPAI_SUNDERVAL_ADD_PERCENT},
    {EPAI_BLOCKVAL, EPAI_BLOCKVAL_ADD_PERCENT}, {EPAI_HPMAX, EPAI_HPMAX_ADD_PERCENT},
};

// Everything that somebody has of each attribute, added up.
class attributeSum {
public:
    // Gives the bare sum, 0 for an id not seen yet, and converts nothing. Use add for table values
    // that may be shares.
    double& operator[](int nAttrId) { return sum[nAttrId]; }
    // Tables write shares in hundredths of a percent.
    void add(int nAttrId, double fValue) { sum[nAttrId] += nAttrId > 200 ? fValue / 10000 : fValue; }
    // Kept apart from sum, because finish multiplies by these shares once the whole sum is known.
    void raise(int nAttrId, double fShare) { raised[nAttrId] += fShare; }

    player_attribute finish(const itemData& items) {
        player_attribute all;
        double fForce = 0;
        for (const auto& field : attributeFields) {
            if (field.nAttrId == 0) continue;
            // The two kinds of raise multiply each other: a sum of 1000, raised by 0.1 and with a
            // percent attribute of 0.2, becomes 1000 * 1.1 * 1.2 = 1320.
            double fValue = sum[field.nAttrId] * (1 + raised[field.nAttrId]);
            if (const auto* pShare = std::ranges::find(tShares, field.nAttrId, &std::pair<int, int>::first); pShare != std::end(tShares)) fValue *= 1 + sum[pShare->second];
            // Whole-number fields are rounded here and the rounded value goes into the force;
            // rates keep their fraction.
            if (field.pValue) fValue = static_cast<double>(all.*field.pValue = std::llround(fValue));
            else all.*field.pRate = fValue;
            fForce += fValue * items.getFightRatio(field.nAttrId);
        }
        all.fightVal = std::llround(fForce);
        return all;
    }

private:
    std::map<int, double> sum, raised;
};

// What level and the four primary attributes make of him.
void addDerived(attributeSum& sum, const raceRule& race, int nLevel) {
    double fAttack = 0;
    // Counts on the four primary ids following one another, in the order of the race's arrays.
    for (int i = 0; i < 4; ++i) fAttack += sum[EPAI_STRENGTH + i] * race.attack[i];
    const double strength = sum[EPAI_STRENGTH], dexterity = sum[EPAI_DEXTERITY], vitality = sum[EPAI_VITALITY];
    // Until here EPAI_ATTACKUP holds just what the maximum has above the minimum, so the minimum
    // is added now, before the next line raises it. With equipment of 100 to 150 and fAttack 100,
    // the maximum becomes 50 + 100 + 110 = 260 and the minimum 190; the other way round, the 90
    // would count twice.
    sum[EPAI_ATTACKUP] += sum[EPAI_ATTACKDOWN] + fAttack * 1.1;
    sum[EPAI_ATTACKDOWN] += fAttack * 0.9;
    sum[EPAI_HITVAL] += 10 + dexterity * 0.5 + nLevel;
    sum[EPAI_DODGEVAL] += 4 + dexterity * 0.35 + nLevel * 0.5;
    sum[EPAI_CRITVAL] += 5 + dexterity * 0.3 + sum[EPAI_INTELLIGENCE] * 0.2;
    sum[EPAI_TOUGHNESS] += 4 + vitality * 0.3;
    sum[EPAI_ARMORVAL] += 5 + vitality * 0.4 + strength * 0.2;
    sum[EPAI_SUNDERVAL] += strength * 0.2 + sum[EPAI_INTELLIGENCE] * 0.15;
    sum[EPAI_BLOCKVAL] += strength * 0.25;
    // Level 10 with vitality 20 and fHealth 1 gives 100 + 120 + 160 = 380, on top of what
    // equipment has added.
    sum[EPAI_HPMAX] += (100 + nLevel * 12 + vitality * 8) * race.fHealth;
}

void addRace(attributeSum& sum, const raceRule& race, int nLevel) {
    // Level 1 has the base alone; level 10 adds the growth nine times.
    for (int i = 0; i < 4; ++i) sum[EPAI_STRENGTH + i] += race.base[i] + race.growth[i] * (nLevel - 1);
}

// nActorId picks whose pieces count: 0 is the hero, other numbers are partners. Pieces in the bag
// or on somebody else are passed over.
void addEquips(attributeSum& sum, const serverTables& tables, const playerRecord& player, int nActorId) {
    std::map<int, int> tSuits;
    for (const auto& piece : player.equips) {
        const auto* pRow = piece.nActorId == nActorId ? tables.items.getEquipData(piece.GoodsId) : nullptr;
        if (!pRow) continue;
        const auto* pStrength = tables.items.getStrengthRatioData(piece.StrengthLevel);
        // A strengthening level without a row leaves the piece at its plain values.
        const double fStrength = 1 + (pStrength ? pStrength->totalAdd : 0);
        const auto nMainId = pRow->minMainAttr.extraAttrId;
        const double fMin = std::floor(static_cast<double>(pRow->minMainAttr.extraAttrVal) * fStrength);
        sum.add(nMainId, fMin);
        // For attack, the maximum is stored as its distance from the minimum, as addDerived
        // expects. A weapon of 100 to 151 at strength 1.5 adds 150 to the minimum and 226 - 150 =
        // 76 here.
        if (nMainId == EPAI_ATTACKDOWN) sum.add(EPAI_ATTACKUP, std::floor(static_cast<double>(pRow->maxMainAttr.extraAttrVal) * fStrength) - fMin);
        for (const auto& extra : piece.AttrbuteData) sum.add(extra.extraAttrId, static_cast<double>(extra.extraAttrVal));
        for (const auto& godly : piece.GodlyData)
            if (const auto* pGodly = tables.items.getGodlyData(godly.godlyId, godly.godlyLevel)) sum.add(pGodly->attrId, pGodly->attrVal);
        for (const int nGem : piece.GemStoneData)
            if (const auto* pGem = tables.stones.getStoneDataById(nGem)) sum.add(pGem->attrId, static_cast<double>(pGem->attrVal));
        if (pRow->isSuit > 0) ++tSuits[pRow->isSuit];
    }
    // Each two pieces of a suit open another of its five steps, and the lower ones stay in force:
    // five pieces bring the steps for two and for four.
    for (const auto& [nSuitId, nPieces] : tSuits)
        if (const auto* pSuit = tables.items.getSuitAttrData(nSuitId))
            for (int i = 0; i < 5 && nPieces >= (i + 1) * 2; ++i)
                for (const auto& attr : pSuit->suitAttr[i]) sum.add(attr.extraAttrId, static_cast<double>(attr.extraAttrVal));
}

// A career stands on its parents, each of them learned to the end.
void addCareers(attributeSum& sum, const itemData& items, const std::vector<jobEntry>& tJobs) {
    // The map counts each career once, even when several share a parent.
    std::map<int, int> tLevels;
    for (const auto& job : tJobs) {
        tLevels[job.curJobType] = job.curJobLevel;
        // try_emplace leaves a level that is already there, and the assignment above overwrites
        // one set here. So a career the player has himself counts with his own level, wherever it
        // stands in the list.
        for (int nJobId = getParentJob(job.curJobType); nJobId != 0; nJobId = getParentJob(nJobId)) tLevels.try_emplace(nJobId, items.getJobData(nJobId) ? items.getJobData(nJobId)->maxLevel : 0);
    }
    for (const auto& [nJobId, nLevel] : tLevels) {
        const auto* pRow = items.getJobData(nJobId);
        if (!pRow) continue;
        sum[EPAI_STRENGTH] += pRow->strength * nLevel;
        sum[EPAI_INTELLIGENCE] += pRow->intellect * nLevel;
        sum[EPAI_DEXTERITY] += pRow->agile * nLevel;
        sum[EPAI_VITALITY] += pRow->physique * nLevel;
    }
}

// What the partners' closeness raises: "attribute_percent".
void addCloseness(attributeSum& sum, const buddyData& buddies, const UserInfo& info) {
    for (const auto& [nPartnerId, nLevel] : info.buddyRelations)
        if (const auto* pRow = buddies.getCloseDataWithActorId(nPartnerId, nLevel)) {
            int nAttrId = 0, nPercent = 0;
            readJoined(pRow->nAttriId, "_", std::tie(nAttrId, nPercent));
            // "3_10" raises attribute 3 by 0.1 of its sum.
            sum.raise(nAttrId, nPercent / 100.0);
        }
}

// What the champion's trials have made of him: trained attributes, and his active talents.
void addTrials(attributeSum& sum, const championData& talents, const playerRecord& player) {
    // Without training data nothing is added. The training types run in the order of the primary
    // ids, so the distance from ETT_STRENGTH finds the attribute.
    if (const auto& training = player.info.championTrainingData)
        for (int eType = ETT_STRENGTH; eType <= ETT_COUNT; ++eType) sum[EPAI_STRENGTH + eType - ETT_STRENGTH] += static_cast<double>(getTrainBonus(training->trainings[eType].nLevel));
    // Goes past add, so a talent's growth counts as the table has it, times its level; inactive
    // talents count for nothing.
    for (const auto& [nId, talent] : player.trials.talents)
        if (const auto* pRow = talents.getTalentInfo(nId); pRow && talent.active) sum[pRow->attrId] += pRow->growthPerLv * talent.level;
}

// What the guild's training hall teaches every member.
void addGangSkills(attributeSum& sum, const gangSkillData& skills, const UserInfo& info) {
    for (const int nSkillId : tGangSkills)
        if (const auto* pRow = info.gangId == 0 ? nullptr : skills.getActiveGangSkill(nSkillId, info.trainerLevel)) {
            // Goes through add, so 500 for an id above 200 counts as 0.05.
            int nAttrId = 0, nShare = 0;
            readJoined(pRow->addAttr, "_", std::tie(nAttrId, nShare));
            sum.add(nAttrId, nShare);
        }
}

const raceRule& raceOf(const serverTables& tables, int nRaceId) {
    // Static, because a reference to it is returned. An unknown race adds what a default raceRule
    // holds.
    static const raceRule none;
    const auto* pRace = tables.races.get_data(nRaceId);
    return pRace ? *pRace : none;
}

} // namespace

player_attribute heroAttributes(const serverTables& tables, const playerRecord& player) {
    const auto& info = player.info;
    const auto& race = raceOf(tables, info.raceId);
    attributeSum sum;
    addRace(sum, race, info.userLevel);
    addCareers(sum, tables.items, info.jobDatas);
    addEquips(sum, tables, player, 0);
    addCloseness(sum, tables.buddies, info);
    addTrials(sum, tables.talents, player);
    addGangSkills(sum, tables.gangSkills, info);
    // Last of the sources, since it reads the finished primary attributes.
    addDerived(sum, race, info.userLevel);
    auto all = sum.finish(tables.items);
    all.nActorId = 0;
    return all;
}

player_attribute partnerAttributes(const serverTables& tables, const playerRecord& player, int nPartnerId) {
    const auto* pRow = tables.buddies.getBuddyData(nPartnerId);
    const auto& race = raceOf(tables, pRow ? pRow->nRaceId : 0);
    const auto it = player.partners.find(nPartnerId);
    attributeSum sum;
    // A partner has no level of his own here; he grows with the player's.
    addRace(sum, race, player.info.userLevel);
    addEquips(sum, tables, player, nPartnerId);
    // Training adds hundreds of points; what follows from them counts each as a twentieth.
    std::array<double, 4> tFull{};
    for (int i = 0; i < 4; ++i) {
        const int nTrained = it == player.partners.end() ? 0 : it->second.trained[i];
        // With 50 points and 200 trained, addDerived sees 50 + 10 = 60, while tFull keeps the 250
        // that are put back before finish.
        tFull[i] = sum[EPAI_STRENGTH + i] + nTrained;
        sum[EPAI_STRENGTH + i] += nTrained / 20.0;
    }
    addDerived(sum, race, player.info.userLevel);
    for (int i = 0; i < 4; ++i) sum[EPAI_STRENGTH + i] = tFull[i];
    auto all = sum.finish(tables.items);
    all.nActorId = nPartnerId;
    return all;
}

// The usual monster of a level is a match for a hero of that level in plain equipment.
player_attribute monsterAttributes(const serverTables& tables, int nActorId, int nLevel) {
    static const monsterRule usual;
    const auto* pRule = tables.monsters.get_data(nActorId);
    const auto& rule = pRule ? *pRule : usual;
    // For a percentage of 100 at level 10, the minimum attack is 12 + 46 + 7 = 65 and health is 78
    // + 230 + 35 = 343. A monster without a row of its own uses the default rule.
    const auto value = [&](double fBase, double fGrowth, int nPercent, double fLater = 0) { return (fBase + fGrowth * nLevel + fLater * nLevel * nLevel) * nPercent / 100; };
    attributeSum sum;
    sum[EPAI_ATTACKDOWN] = value(12, 4.6, rule.nAttack, 0.07);
    // Here the maximum is set whole and not as a distance, since addDerived isn't called for
    // monsters.
    sum[EPAI_ATTACKUP] = sum[EPAI_ATTACKDOWN] * 1.3;
    sum[EPAI_HPMAX] = value(78, 23, rule.nHealth, 0.35);
    sum[EPAI_ARMORVAL] = value(10, 3, rule.nArmor);
    sum[EPAI_HITVAL] = value(12, 2.5, rule.nSpeed);
    sum[EPAI_DODGEVAL] = value(6, 1.8, rule.nSpeed);
    sum[EPAI_CRITVAL] = value(8, 1.5, rule.nCrit);
    sum[EPAI_TOUGHNESS] = value(6, 1.2, 100);
    sum[EPAI_BLOCKVAL] = value(2, 1, rule.nArmor);
    auto all = sum.finish(tables.items);
    all.nActorId = nActorId;
    return all;
}
