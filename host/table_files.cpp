/*
 * Loads one table at a time into rows of text cells. The first source that can be opened supplies
 * the whole table, even if it is empty; with none, the row count is 0.
 */
#include "host/table_files.h"

#include <fstream>
#include <sstream>

int tableFiles::load_xls_file(std::string_view strPath) {
    tRows.clear();
    const std::filesystem::path path(strPath);
    if (path.filename() == "servers_list.txt" && !strServerList.empty()) {
        std::istringstream given(strServerList);
        read(given);
        return static_cast<int>(tRows.size());
    }
    // A fetched server list lies in the writable folder itself, other fetched tables in its "data".
    for (const auto& candidate : {writable / path.filename(), writable / path, package / path}) {
        std::ifstream file(candidate);
        if (!file) continue;
        read(file);
        break;
    }
    return static_cast<int>(tRows.size());
}

void tableFiles::read(std::istream& from) {
    for (std::string strLine; std::getline(from, strLine);) {
        if (strLine.ends_with('\r')) strLine.pop_back();
        auto& tCells = tRows.emplace_back();
        // The <= gives the cell behind the last tab, even an empty one: "a" and a tab make two
        // cells, an empty line one.
        for (std::size_t nAt = 0, nEnd; nAt <= strLine.size(); nAt = nEnd + 1) {
            nEnd = std::min(strLine.find('\t', nAt), strLine.size());
            tCells.push_back(strLine.substr(nAt, nEnd - nAt));
        }
    }
}
