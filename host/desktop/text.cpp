#include "host/desktop/text.h"

#include <algorithm>
#include <charconv>

int lineHeight(int nSize) { return nSize * 7 / 5; }

std::size_t characterLength(std::string_view str) {
    const auto c = static_cast<unsigned char>(str.front());
    return std::min<std::size_t>(c < 0xc0 ? 1 : c < 0xe0 ? 2 : c < 0xf0 ? 3 : 4, str.size());
}

int characterCount(std::string_view str) {
    return static_cast<int>(std::ranges::count_if(str, [](char c) { return (c & 0xc0) != 0x80; }));
}

namespace {

bool take(std::string_view& str, std::string_view strMark) {
    if (!str.starts_with(strMark)) return false;
    str.remove_prefix(strMark.size());
    return true;
}

int takeNumber(std::string_view& str) {
    int n = 0;
    while (take(str, " ")) {}
    str.remove_prefix(std::from_chars(str.data(), str.data() + str.size(), n).ptr - str.data());
    return n;
}

} // namespace

textBlock layText(std::string_view str, bool bMarkup, int nSize, colour ink, double nWidth) {
    textBlock block;
    const colour plainInk = ink;
    const int nPlainSize = nSize;
    double x = 0, y = 0, nLine = lineHeight(nSize);
    bool bNewPiece = true;
    std::size_t nFirst = 0;   // piece of the line

    const auto endLine = [&] {   // letters of all sizes stand on one ground
        for (; nFirst < block.pieces.size(); ++nFirst) block.pieces[nFirst].y += (nLine - lineHeight(block.pieces[nFirst].nSize)) * fAscent;
    };
    const auto breakLine = [&] {
        endLine();
        y += nLine;
        x = 0;
        nLine = lineHeight(nSize);
        bNewPiece = true;
    };
    while (!str.empty()) {
        if (take(str, "\\n") || take(str, "\n")) {
            breakLine();
        } else if (take(str, "\t")) {
            x += nSize * 2, bNewPiece = true;
        } else if (bMarkup && take(str, "#{")) {
            bNewPiece = true;
        } else if (bMarkup && take(str, "}#")) {
            ink = plainInk, nSize = nPlainSize, bNewPiece = true;
        } else if (bMarkup && take(str, "&C{")) {
            ink.r = takeNumber(str), ink.g = takeNumber(str), ink.b = takeNumber(str);
            take(str, "}C&"), bNewPiece = true;
        } else if (bMarkup && take(str, "&S{")) {
            nSize = takeNumber(str);
            take(str, "}S&"), bNewPiece = true;
        } else {
            const auto nBytes = characterLength(str);
            const double nAdvance = nBytes > 2 ? nSize : nSize * 0.6;
            if (nWidth > 0 && x > 0 && x + nAdvance > nWidth && str.front() != ' ') breakLine();
            if (bNewPiece) block.pieces.push_back({"", ink, nSize, x, y, 0}), bNewPiece = false;
            nLine = std::max<double>(nLine, lineHeight(nSize));
            block.pieces.back().str += str.substr(0, nBytes);
            block.pieces.back().w += nAdvance;
            x += nAdvance;
            block.w = std::max(block.w, x);
            str.remove_prefix(nBytes);
        }
    }
    endLine();
    block.h = x > 0 ? y + nLine : y;
    return block;
}
