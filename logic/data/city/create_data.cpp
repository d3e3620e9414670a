/*
 * Loads the races in table order and hands them out by position, counted from 1.
 */
#include "logic/data/city/create_data.h"

create_data::create_data(xls_file_loader& loader) {
    loader.forEachRow("data/create.txt", [this](const tableRow& cells) {
        auto& row = rows.emplace_back();
        cells(1, row.raceId)(2, row.actor_file)(3, row.cityScale)(4, row.battleScale)(5, row.sName)(6, row.remarkId)(8, row.skillId)(18, row.icon)(19, row.actor_file_nb);
        const auto tJobs = splitString(cells[7], '|');
        // This leaves only the lambda: jobs stays unset, but the row is already in place, so later
        // races keep their positions.
        if (tJobs.size() != 2) return;
        const auto nLeft = toNumber<int>(tJobs[0]), nRight = toNumber<int>(tJobs[1]);
        if (nLeft && nRight) row.jobs = {*nLeft, *nRight};
    });
}

// Race 1 is rows[0]; 0 or a number past the end gives null.
const createRow* create_data::get_data(int nRaceId) const { return nRaceId >= 1 && nRaceId <= static_cast<int>(rows.size()) ? &rows[nRaceId - 1] : nullptr; }
