/*
 * Ties each combat attribute to its id and its reply key through one constant table,
 * attributeFields. Its rows hold pointers to members, so code that has only an id or a key can
 * reach the right field of any player_attribute. getBaseAttrVal is the way in by id, and it turns
 * whole values and rates alike into a double. getAttrVal then puts additions on top of such a
 * base. An attribute that is missing from the table can't be found by id, even though the struct
 * has a field for it.
 */
#pragma once
#include "logic/enum.h"

#include <algorithm>
#include <array>

// The combat attributes of one actor, as the server works them out. Rates are fractions.
struct player_attribute {
    // Stays at -1 until playerInfoManager::addPlayerInfo files the record under an actor.
    int nActorId = -1;                                           // 0 the hero, 1 to 5 a partner
    std::int64_t strength = 0, intelligence = 0, dexterity = 0, vitality = 0;
    std::int64_t attackDown = 0, attackUp = 0, hitVal = 0, dodgeVal = 0, critVal = 0, toughVal = 0, armorVal = 0, sunderVal = 0, blockVal = 0, maxHP = 0;
    double dmgAvoidRate = 0, critRate = 0, critStrength = 0, blockRate = 0, blockStrength = 0, suckBloodRate = 0, dmgReverseRate = 0, combatRate = 0, hitRate = 0;
    double recoveryHPRate = 0, dmgAddRate = 0, goldAddRate = 0, expAddRate = 0, equipDropRate = 0;
    // Can't be read through getBaseAttrVal, since its table row has id 0, which is refused there.
    std::int64_t fightVal = 0;

    double getBaseAttrVal(int nAttrId) const;                    // 0 for an id that is kept nowhere
};

// Every attribute that travels: its id (0 for the fight value), its key in replies, and its place in the record.
struct attributeField {
    // In each row exactly one of pValue and pRate is set: pValue for whole numbers, pRate for
    // fractions. getBaseAttrVal relies on it, because it follows pRate without a check once pValue
    // is null.
    int nAttrId;
    std::string_view strKey;
    std::int64_t player_attribute::* pValue = nullptr;
    double player_attribute::* pRate = nullptr;
};
// Rows for a rate have to pass nullptr for pValue first; rows for a whole value leave pRate at its
// default. Ids must differ, as a search takes the first match.
inline constexpr attributeField attributeFields[] = {
    {EPAI_STRENGTH, "Strength", &player_attribute::strength},
    {EPAI_INTELLIGENCE, "Intellect", &player_attribute::intelligence},
    {EPAI_DEXTERITY, "Agility", &player_attribute::dexterity},
    {EPAI_VITALITY, "Physique", &player_attribute::vitality},
    {EPAI_ATTACKUP, "AttackUp", &player_attribute::attackUp},
    {EPAI_ATTACKDOWN, "AttackDown", &player_attribute::attackDown},
    {EPAI_HITVAL, "Hit", &player_attribute::hitVal},
    {EPAI_HIT_RATE, "HitRate", nullptr, &player_attribute::hitRate},
    {EPAI_DODGEVAL, "Dodge", &player_attribute::dodgeVal},
    {EPAI_CRITVAL, "Crit", &player_attribute::critVal},
    {EPAI_CRIT_RATE, "CritRate", nullptr, &player_attribute::critRate},
    {EPAI_CRITSTRENGTH, "CritStrength", nullptr, &player_attribute::critStrength},
    {EPAI_TOUGHNESS, "Toughness", &player_attribute::toughVal},
    {EPAI_ARMORVAL, "Armor", &player_attribute::armorVal},
    {EPAI_SUNDERVAL, "Sunder", &player_attribute::sunderVal},
    {EPAI_BLOCKVAL, "Block", &player_attribute::blockVal},
    {EPAI_BLOCK_RATE, "BlockRate", nullptr, &player_attribute::blockRate},
    {EPAI_BLOCKSTRENGTH, "BlockStrength", nullptr, &player_attribute::blockStrength},
    {EPAI_HPMAX, "HP", &player_attribute::maxHP},
    {EPAI_DMGAVOID_RATE, "AvoidInjuryRate", nullptr, &player_attribute::dmgAvoidRate},
    {EPAI_SUCKBLOOD_RATE, "SuckBloodRate", nullptr, &player_attribute::suckBloodRate},
    {EPAI_DMGREVERSE_RATE, "ReversedRate", nullptr, &player_attribute::dmgReverseRate},
    {EPAI_COMBAT_RATE, "CombatRate", nullptr, &player_attribute::combatRate},
    {EPAI_DMGADD_RATE, "HurtRate", nullptr, &player_attribute::dmgAddRate},
    {EPAI_GOLDADD_RATE, "CoinRate", nullptr, &player_attribute::goldAddRate},
    {EPAI_EXPADD_RATE, "ExperienceRate", nullptr, &player_attribute::expAddRate},
    {EPAI_EQUIPDROP_RATE, "EquipmentRate", nullptr, &player_attribute::equipDropRate},
    {EPAI_RECOVERYHP_RATE, "RecoveryLifeRate", nullptr, &player_attribute::recoveryHPRate},
    {0, "AttackForce", &player_attribute::fightVal},
};

inline double player_attribute::getBaseAttrVal(int nAttrId) const {
    // Compares only the nAttrId of each row and gives the end of the table when none matches.
    const auto* pField = std::ranges::find(attributeFields, nAttrId, &attributeField::nAttrId);
    // Id 0 needs its own test: the search does find a row for it, the last one, and would hand out
    // the fight value as if it were an attribute.
    if (nAttrId == 0 || pField == std::end(attributeFields)) return 0;
    // A strength of 120 comes back as 120.0, a critRate of 0.25 unchanged, so the caller has to
    // know which kind the id stands for.
    return pField->pValue ? static_cast<double>(this->*pField->pValue) : this->*pField->pRate;
}

// A value with its additions; fPercent is a fraction.
inline double getAttrVal(double fBase, double fAddition = 0, double fPercent = 0) { return (fBase + fAddition) * (1 + fPercent); }
