#pragma once
#include "logic/data/tables.h"

#include <array>

// The actions of one kind of animation by weapon type, 1 to 6. Without one, the kind's own action is played.
struct pairsRow {
    std::array<std::optional<int>, 6> nActions;
    void read(const tableRow& row) {
        for (std::size_t i = 0; i < nActions.size(); ++i) row(i + 2, nActions[i]);
    }
};

class pairsData : public table<pairsRow> {
public:
    explicit pairsData(xls_file_loader& loader) : table(loader, "data/pairs.txt") {}
    // [0] belongs to kind 1.
    std::vector<std::optional<int>> getActionsWithType(int nType) const;
    int getActionTypeCount() const;          // the kinds 1 to N without a gap
};
