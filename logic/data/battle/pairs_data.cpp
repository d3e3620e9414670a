/*
 * Walks the kinds of animation from key 1 to the first missing one, so a gap in the table hides
 * whatever lies behind it.
 */
#include "logic/data/battle/pairs_data.h"

// A weapon type outside 1 to 6 still gives an empty entry for each kind, so that places keep
// matching kinds.
std::vector<std::optional<int>> pairsData::getActionsWithType(int nType) const {
    std::vector<std::optional<int>> tActions;
    for (int nKind = 1; const auto* pRow = get_data(nKind); ++nKind)
        tActions.push_back(nType >= 1 && nType <= static_cast<int>(pRow->nActions.size()) ? pRow->nActions[nType - 1] : std::nullopt);
    return tActions;
}

int pairsData::getActionTypeCount() const {
    int nKinds = 0;
    while (get_data(nKinds + 1)) ++nKinds;
    return nKinds;
}
