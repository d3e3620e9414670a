#pragma once
#include "logic/data/tables.h"

// How a skill looks in battle.
struct skillActionRow {
    int nSkillId = 0;
    int nActionType = 0, nActionId = 0;      // an action above 0 is played as it is, else the kind's action for the weapon
    int nNeedHit = 0;                        // 1: strikes at the animation's hit frame, 0: at once
    std::string sEft;                        // on each target
    int nEftTarget = 0;
    int nBuffId = 0, nBuffTarget = 0;        // the buff whose effect each target shows
    int nShowSkill = 0;                      // 1: with a banner
    void read(const tableRow& row) { row(1, nSkillId)(2, nActionType)(3, nActionId)(4, nNeedHit)(5, sEft)(6, nEftTarget)(7, nBuffId)(8, nBuffTarget)(9, nShowSkill); }
};

class skillAction : public table<skillActionRow> {
public:
    explicit skillAction(xls_file_loader& loader) : table(loader, "data/skill_action.txt") {}
    const skillActionRow* get_data(int nSkillId) const;   // reports a skill that it lacks
    const std::map<int, skillActionRow>& get_list() const { return all(); }
};
