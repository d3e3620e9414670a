/*
 * Loads the guild's level, sign-in and building tables once, and finds a building's row by its
 * type and level.
 */
#include "logic/data/guild/gang_data.h"

#include <algorithm>

gangData::gangData(xls_file_loader& loader) : levels(loader, "data/gang/ganglevel.txt"), signs(loader, "data/gang/gangsign.txt") {
    loader.forEachRow("data/gang/gangbuild.txt", [&](const tableRow& cells) {
        auto& row = builds.emplace_back();
        cells(1, row.buildLevel)(2, row.typeId)(3, row.buildName)(4, row.buildIcon)(5, row.uplevelCost)(6, row.uplevelCostTime);
    });
}

const gangBuildRow* gangData::getBuildDataByTypeIdAndLevel(int nTypeId, int nLevel) const {
    // The first matching row in file order wins. The pointer leads into builds, which only the
    // constructor fills, so it stays valid as long as this object.
    const auto it = std::ranges::find_if(builds, [&](const auto& row) { return row.typeId == nTypeId && row.buildLevel == nLevel; });
    return it == builds.end() ? nullptr : &*it;
}
