/*
 * Keeps the jade tribute's rewards by player level and serves levels that lie between two rows.
 */
#include "logic/data/item/feicui_gp.h"

#include <iterator>

feicuiGp::feicuiGp(xls_file_loader& loader) {
    loader.forEachRow("data/feicui_gp.txt", [&](const tableRow& row) {
        // A row without a readable level is skipped, and a repeated level replaces the earlier
        // one.
        if (const auto nLevel = row.number<int>(3)) rows[*nLevel] = {splitRewardList(row[4])};
    });
}

const feicuiRow* feicuiGp::getData(int nLevel) const {
    // This finds the first level above the wanted one, so the answer is the entry before it: with
    // rows 10 and 20, level 15 gets row 10. Below the first row there is none.
    const auto it = rows.upper_bound(nLevel);
    return it == rows.begin() || nLevel <= 0 ? nullptr : &std::prev(it)->second;
}
