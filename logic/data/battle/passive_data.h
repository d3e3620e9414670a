#pragma once
#include "logic/data/tables.h"

// When a passive skill triggers, and what it changes. The server works with it; the replay shows what came of it.
struct passiveRow {
    int skillId = 0, triggerTime = 0, special = 0;
    std::vector<std::vector<std::string>> attrData;
    void read(const tableRow& row) {
        row(1, skillId)(2, triggerTime)(3, special);
        for (const auto& tFields : splitStringNested(row[4], '|', '_')) attrData.emplace_back(tFields.begin(), tFields.end());
    }
};

class passiveData : public table<passiveRow> {
public:
    explicit passiveData(xls_file_loader& loader) : table(loader, "data/passive.txt") {}
    const passiveRow* getPassiveData(int nSkillId) const { return get_data(nSkillId); }
};
