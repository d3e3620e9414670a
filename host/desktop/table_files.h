#pragma once
#include "host/host.h"

#include <filesystem>

// Data tables as text files: a line a row, a tab between two cells. A file is taken from the first folder that has it.
class tableFiles final : public hostTables {
public:
    explicit tableFiles(std::vector<std::filesystem::path> tFolders) : tFolders(std::move(tFolders)) {}
    int load_xls_file(std::string_view strPath) override;
    int get_row_count(int nRow) override { return nRow >= 0 && nRow < static_cast<int>(tRows.size()) ? static_cast<int>(tRows[nRow].size()) : 0; }
    std::string get_string_xls(int nRow, int nColumn) override { return nColumn >= 0 && nColumn < get_row_count(nRow) ? tRows[nRow][nColumn] : std::string(); }
    void close_xls_file() override { tRows.clear(); }

private:
    std::vector<std::filesystem::path> tFolders;
    std::vector<std::vector<std::string>> tRows;
};
