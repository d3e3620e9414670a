/*
 * Looks skills up in two tables and prints the table's name and the id when a row is missing. The
 * result passes through unchanged, so callers still get null and must check for it.
 */
#include "logic/data/battle/skill_data.h"

#include "logic/data/battle/skill_action.h"
#include "logic/globals.h"
#include "logic/text/text.h"

namespace {

template <class Row> const Row* reportMissingSkill(const Row* pRow, std::string_view strTable, int nSkillId) {
    if (!pRow) print(text(strTable, ".get_data error!  nSkillId:", nSkillId));
    return pRow;
}

} // namespace

// The qualified name reaches the base's lookup; without it the method would call itself.
const skillRow* skillData::get_data(int nSkillId) const { return reportMissingSkill(table::get_data(nSkillId), "skillData", nSkillId); }
const skillActionRow* skillAction::get_data(int nSkillId) const { return reportMissingSkill(table::get_data(nSkillId), "skillAction", nSkillId); }
