/*
 * Loads numbered texts into a map when constructed and hands out views into it; an unknown number
 * gives an empty view.
 */
#pragma once
#include "logic/data/tables.h"

// Texts by number, from "data/wordid.txt".
class wordID {
public:
    explicit wordID(xls_file_loader& loader) {
        loader.forEachRow("data/wordid.txt", [&](const tableRow& row) {
            // A repeated number keeps the text of its later row.
            if (const int nId = row.number<int>(1).value_or(0); nId > 0) textTable[nId] = row[2];
        });
    }
    std::string_view getWordIdText(int nWordId) const {
        const auto it = textTable.find(nWordId);
        return it == textTable.end() ? std::string_view() : it->second;
    }

private:
    std::map<int, std::string> textTable;
};
