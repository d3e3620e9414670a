#pragma once
#include "logic/data/tables.h"

#include <array>

// A playable race: how it looks in each place, and what role creation tells of it.
struct createRow {
    int raceId = 0;
    std::string actor_file;
    double cityScale = 1, battleScale = 1;
    std::string sName;
    int remarkId = 0;
    std::optional<std::array<int, 2>> jobs;   // the recommended careers
    int skillId = 0;                          // the skill that every hero of this race has
    std::string icon;
    std::string actor_file_nb;                // in the pose of role creation
};

class create_data {
public:
    explicit create_data(xls_file_loader& loader);
    const createRow* get_data(int nRaceId) const;   // the row at that place, whatever its own id says

private:
    std::vector<createRow> rows;
};
