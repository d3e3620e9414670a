#pragma once
#include "logic/data/tables.h"

// What the player reads about a skill.
struct skillRow {
    int skillId = 0, jobId = 0;
    std::string jobName;                     // the career that teaches it
    int order = 0;                           // its place among the career's skills
    std::string name, icon;
    int jobLevel = 0;                        // career level that unlocks it
    int type = 0;                            // 1 active, 2 passive
    std::string detail;
    int skillType = 0;                       // 0 active
    void read(const tableRow& row) { row(1, skillId)(2, jobId)(3, jobName)(4, order)(5, name)(6, icon)(7, jobLevel)(8, type)(9, detail)(10, skillType); }
};

class skillData : public table<skillRow> {
public:
    explicit skillData(xls_file_loader& loader) : table(loader, "data/skill_info.txt") {}
    const skillRow* get_data(int nSkillId) const;         // reports a skill that it lacks
    const std::map<int, skillRow>& get_list() const { return all(); }
};
