#include "host/desktop/table_files.h"

#include <fstream>

int tableFiles::load_xls_file(std::string_view strPath) {
    tRows.clear();
    // A downloaded server list lies in the writable folder itself, without "data/".
    const std::filesystem::path path(strPath);
    for (const auto& folder : tFolders)
        for (const auto& candidate : {folder / path, folder / path.filename()}) {
            std::ifstream file(candidate);
            if (!file) continue;
            for (std::string strLine; std::getline(file, strLine);) {
                if (strLine.ends_with('\r')) strLine.pop_back();
                auto& tCells = tRows.emplace_back();
                for (std::size_t nAt = 0, nEnd; nAt <= strLine.size(); nAt = nEnd + 1) {
                    nEnd = std::min(strLine.find('\t', nAt), strLine.size());
                    tCells.push_back(strLine.substr(nAt, nEnd - nAt));
                }
            }
            return static_cast<int>(tRows.size());
        }
    return 0;
}
