#pragma once
#include "host/host.h"
#include "logic/text/joined_text.h"
#include "logic/time.h"

#include <map>

// One row of a data table, read column by column from 1 on: row(1, nId)(2, strName)(3, fScale). A cell that is missing, or
// is no number where one is wanted, leaves its field at its default.
class tableRow {
public:
    explicit tableRow(std::vector<std::string> tCells = {}) : tCells(std::move(tCells)) {}
    std::size_t size() const { return tCells.size(); }
    std::string_view operator[](std::size_t nColumn) const { return nColumn >= 1 && nColumn <= tCells.size() ? std::string_view(tCells[nColumn - 1]) : std::string_view(); }

    const tableRow& operator()(std::size_t nColumn, std::string& str) const {
        str = (*this)[nColumn];
        return *this;
    }
    template <class Number> requires std::is_arithmetic_v<Number>
    const tableRow& operator()(std::size_t nColumn, Number& n) const {
        n = number<Number>(nColumn).value_or(readNumber<Number>((*this)[nColumn]).value_or(n));   // "50.0" is fifty
        return *this;
    }
    template <class Number> const tableRow& operator()(std::size_t nColumn, std::optional<Number>& n) const {
        n = number<Number>(nColumn);
        return *this;
    }
    const tableRow& operator()(std::size_t nColumn, tickTime& n) const {
        if (const auto f = number<double>(nColumn)) n = seconds(*f);
        return *this;
    }

    template <class Number> std::optional<Number> number(std::size_t nColumn) const {
        return toNumber<Number>((*this)[nColumn]);
    }

private:
    std::vector<std::string> tCells;
};

// Reads one table file at a time through the app's reader. Row 1 of a file is its header.
class xls_file_loader {
public:
    explicit xls_file_loader(hostTables& host) : host(host) {}
    void load_file(std::string_view strFile);                  // closes the one before
    std::size_t row_count() const { return file_data.size(); }
    const tableRow* get_row(std::size_t nRow) const { return nRow >= 1 && nRow <= file_data.size() ? &file_data[nRow - 1] : nullptr; }
    void close();

    // Every row behind the header, and the file closed again.
    template <class F> void forEachRow(std::string_view strFile, F f) {
        load_file(strFile);
        for (std::size_t nRow = 2; nRow <= row_count(); ++nRow) f(*get_row(nRow));
        close();
    }

private:
    hostTables& host;
    std::vector<tableRow> file_data;
    bool bOpen = false;
};

// A table that never changes after start. Its key is in column 1; a row type reads itself:
//     struct effectRow { std::string sEft; void read(const tableRow& row) { row(2, sEft); } };
template <class Row> class table {
public:
    table() = default;
    table(xls_file_loader& loader, std::string_view strFile) {
        loader.forEachRow(strFile, [&](const tableRow& cells) {
            const auto nKey = cells.number<int>(1);
            if (!nKey) return;
            Row row;
            row.read(cells);
            rows.insert_or_assign(*nKey, std::move(row));
        });
    }
    const Row* get_data(int nId) const {
        const auto it = rows.find(nId);
        return it == rows.end() ? nullptr : &it->second;
    }
    const std::map<int, Row>& all() const { return rows; }
    int get_count() const { return static_cast<int>(rows.size()); }

private:
    std::map<int, Row> rows;
};
