/*
 * Copies a whole table file from the host's reader into memory, where its rows last until the next
 * load or close.
 */
#include "logic/data/tables.h"

#include <utility>

void xls_file_loader::load_file(std::string_view strFile) {
    close();
    bOpen = true;
    const int nRows = host.load_xls_file(strFile);
    for (int nRow = 0; nRow < nRows; ++nRow) {
        std::vector<std::string> tCells;
        const int nCells = host.get_row_count(nRow);
        // A row with fewer than two cells is kept as an empty one, so later rows keep their
        // numbers.
        for (int nColumn = 0; nColumn < nCells && nCells >= 2; ++nColumn) tCells.push_back(host.get_string_xls(nRow, nColumn));
        file_data.emplace_back(std::move(tCells));
    }
}

void xls_file_loader::close() {
    // The flag is cleared in the same step, so a second close doesn't reach the host.
    if (std::exchange(bOpen, false)) host.close_xls_file();
    file_data.clear();
}
