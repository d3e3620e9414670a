#pragma once
#include "logic/data/tables.h"

struct gangSkillRow {
    int skillLevel = 0, skillId = 0;
    std::string addAttr;                     // attribute_hundredths of a percent
    int buildLimit = 0;                      // the level of the training hall that brings it
    std::string detail;
};

inline constexpr int tGangSkills[] = {780001, 780002};           // what the trainer teaches

// The skills that the guild's training hall gives to every member, level by level.
class gangSkillData {
public:
    explicit gangSkillData(xls_file_loader& loader);
    const gangSkillRow* getActiveGangSkill(int nSkillId, int nBuildLevel) const;
    const gangSkillRow* getNextActiveGangSkill(int nBuildLevel) const;   // what the next level of the hall brings

private:
    std::map<std::pair<int, int>, gangSkillRow> rows;                    // by skill and level
};
