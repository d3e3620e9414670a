/*
 * Keeps a word list read once at construction; one method replaces every hit in its own copy of
 * the text, the other stops at the first word found.
 */
#pragma once
#include "logic/data/tables.h"

#include <algorithm>

// Masks banned words in what other people write.
class illegalTextManager {
public:
    explicit illegalTextManager(xls_file_loader& loader) {
        loader.forEachRow("data/illegaltext.txt", [this](const tableRow& row) {
            // An empty word would match at every position and keep the loop in checkillegalTexts
            // running without end.
            if (!row[2].empty()) illegalTexts.emplace_back(row[2]);
        });
    }
    // A word of Chinese characters becomes "***", however long it is.
    std::string checkillegalTexts(std::string strText) const {
        for (const auto& strWord : illegalTexts) {
            // A word of 6 bytes gets (6 - 1) % 3 + 1 = 3 stars, one of 4 bytes gets 1.
            const std::string strMask((strWord.size() - 1) % 3 + 1, '*');
            // The search goes on behind the stars, so a banned word that itself consists of stars
            // can't match its own mask again.
            for (std::size_t nAt = 0; (nAt = strText.find(strWord, nAt)) != strText.npos; nAt += strMask.size()) strText.replace(nAt, strWord.size(), strMask);
        }
        return strText;
    }
    bool isHaveIllegalText(std::string_view strText) const {
        return std::ranges::any_of(illegalTexts, [&](const auto& strWord) { return strText.find(strWord) != strText.npos; });
    }

private:
    std::vector<std::string> illegalTexts;
};
