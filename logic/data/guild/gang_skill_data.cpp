/*
 * Reads the guild skills into a map sorted by skill and then level, and both lookups rely on that
 * order.
 */
#include "logic/data/guild/gang_skill_data.h"

gangSkillData::gangSkillData(xls_file_loader& loader) {
    loader.forEachRow("data/skill_gonghui.txt", [&](const tableRow& cells) {
        gangSkillRow row;
        cells(1, row.skillLevel)(2, row.skillId)(3, row.addAttr)(4, row.buildLimit)(5, row.detail);
        rows[{row.skillId, row.skillLevel}] = std::move(row);
    });
}

const gangSkillRow* gangSkillData::getActiveGangSkill(int nSkillId, int nBuildLevel) const {
    const gangSkillRow* pActive = nullptr;
    // Levels rise within a skill, so the last row that the hall satisfies is kept: with limits 1,
    // 3 and 5, hall level 4 gives the second.
    for (const auto& [key, row] : rows)
        if (row.skillId == nSkillId && row.buildLimit <= nBuildLevel) pActive = &row;
    return pActive;
}

const gangSkillRow* gangSkillData::getNextActiveGangSkill(int nBuildLevel) const {
    // Only an exact limit counts, and if several skills have one at that level, the lowest skill
    // id wins.
    for (const auto& [key, row] : rows)
        if (row.buildLimit == nBuildLevel + 1) return &row;
    return nullptr;
}
