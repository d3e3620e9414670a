#pragma once
#include "logic/data/tables.h"

// A talent raises one attribute, the more the higher its level. One of each type is active.
struct talentRow {
    int talentId = 0;
    std::string talentName;
    int attrId = 0;
    double growthPerLv = 0;                  // 0.005: half a percent
    int talentType = 0;                      // 1 attack, 2 defence, 3 survival
    std::string talentIcon, tip;
    void read(const tableRow& row) {
        row(1, talentId)(2, talentName)(3, attrId)(4, growthPerLv)(5, talentType)(6, talentIcon)(7, tip);
        growthPerLv /= 10'000;
    }

    int level = 1;                           // the player's, as the server last told it
    bool active = false;
};

struct talentState {
    int talentId = 0, level = 1;
    bool active = false;
};

// The talents, their rules and the player's.
class championData {
public:
    explicit championData(xls_file_loader& loader);
    const std::map<int, talentRow>& getTalentDatas() const { return talentDatas; }
    const talentRow* getTalentInfo(int nTalentId) const;
    const std::map<int, int>& getActiveTalentDatas() const { return activeTalent; }   // talent ids by type
    std::optional<double> countSuccessRate(int nTalentId) const;                      // none before a reply has told the fight value
    double getSuccessRate(int nLevel, std::int64_t nFightVal) const;                  // of strengthening a talent of that level

    void setTalentDatas(const std::vector<talentState>& tTalents);                    // those that it leaves out stay as they are, but aren't active
    void setBaseFightVal(std::int64_t nFightVal) { baseFightVal = nFightVal; }
    void clear();                                                                     // the player's

private:
    std::map<int, talentRow> talentDatas;
    std::map<int, double> promoteRateDatas;          // by level above the base level
    std::map<std::int64_t, int> fightVal2BaseLv;
    std::map<int, int> activeTalent;
    std::optional<std::int64_t> baseFightVal;
};
