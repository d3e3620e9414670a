/*
 * Reads an action's row, whose field 6 packs the missile as four parts between '|'; with any other
 * count the action has none.
 */
#include "logic/data/battle/action_data.h"

void actionRow::read(const tableRow& row) {
    row(1, nId)(2, sActionName)(3, sActionEft)(4, nLastTime)(5, nNeedMove);
    const auto tParts = splitString(row[6], '|');
    if (tParts.size() != 4) return;
    const tableRow parts({tParts.begin(), tParts.end()});
    // emplace() has to come first, as the later reads go through the optional that it fills.
    parts(1, missile.emplace().nStartTag)(2, missile->nEndTag)(3, missile->nLastTime)(4, missile->nEftId);
}
