/*
 * Reads one table at a time into rows of cells; each load discards the one before.
 */
#include "host/desktop/table_files.h"

#include <fstream>

int tableFiles::load_xls_file(std::string_view strPath) {
    tRows.clear();
    const std::filesystem::path path(strPath);
    // A fetched server list lies in the writable folder itself, other fetched tables in its "data".
    for (const auto& candidate : {writable / path.filename(), writable / path, package / path}) {
        std::ifstream file(candidate);
        if (!file) continue;
        for (std::string strLine; std::getline(file, strLine);) {
            if (strLine.ends_with('\r')) strLine.pop_back();
            auto& tCells = tRows.emplace_back();
            // The "<=" keeps an empty last cell: "a" and a tab give two cells, and an empty line
            // gives one.
            for (std::size_t nAt = 0, nEnd; nAt <= strLine.size(); nAt = nEnd + 1) {
                nEnd = std::min(strLine.find('\t', nAt), strLine.size());
                tCells.push_back(strLine.substr(nAt, nEnd - nAt));
            }
        }
        // The first file that opens is used, even if it has no rows.
        break;
    }
    return static_cast<int>(tRows.size());
}
