#pragma once
#include "host/host.h"

#include <filesystem>

// Data tables as text files: a line a row, a tab between two cells. What an update has fetched comes before the package,
// and a server list that is given before both.
class tableFiles final : public hostTables {
public:
    tableFiles(std::filesystem::path writable, std::filesystem::path package, std::string strServerList = {})
        : writable(std::move(writable)), package(std::move(package)), strServerList(std::move(strServerList)) {}
    int load_xls_file(std::string_view strPath) override;
    int get_row_count(int nRow) override { return nRow >= 0 && nRow < static_cast<int>(tRows.size()) ? static_cast<int>(tRows[nRow].size()) : 0; }
    std::string get_string_xls(int nRow, int nColumn) override { return nColumn >= 0 && nColumn < get_row_count(nRow) ? tRows[nRow][nColumn] : std::string(); }
    void close_xls_file() override { tRows.clear(); }

private:
    void read(std::istream& from);

    const std::filesystem::path writable, package;
    const std::string strServerList;
    std::vector<std::vector<std::string>> tRows;
};
