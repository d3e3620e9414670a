#include "host/desktop/text.h"

#include <algorithm>
#include <charconv>
#include <utility>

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

double advanceOf(std::size_t nBytes, int nSize) { return nBytes > 2 ? nSize : nSize * 0.6; }

// Of a number or a Latin word, with the signs in it: "+12,345", "56%", "Lv.20".
bool isLetter(std::string_view str) { return str.front() > ' ' && str.front() < 0x7f && !str.starts_with("\\n"); }

// What stays on one line with the character that str begins with, whatever its colour: closing marks that follow, since no line
// begins with one, and, if so wanted, the rest of a number or a Latin word.
double widthOfRun(std::string_view str, bool bMarkup, int nSize, bool bWord) {
    constexpr std::string_view strMarks = "，。、；：？！）》」』】”’…％,.;:?!)]}%";
    double nWidth = 0;
    for (bool bLetter = false; !str.empty();) {
        if (bMarkup && (take(str, "}#") || take(str, "#{"))) continue;
        if (bMarkup && (str.starts_with("&C{") || str.starts_with("&S{"))) {
            str.remove_prefix(std::min(str.find('}') + 3, str.size()));
            continue;
        }
        const auto strNext = str.substr(0, characterLength(str));
        const bool bNextLetter = isLetter(str);
        if (nWidth > 0 && !(bWord && bLetter && bNextLetter) && strMarks.find(strNext) == strMarks.npos) break;
        bLetter = bNextLetter;
        nWidth += advanceOf(strNext.size(), nSize);
        str.remove_prefix(strNext.size());
    }
    return nWidth;
}

} // namespace

textBlock layText(std::string_view str, bool bMarkup, int nSize, colour ink, double nWidth) {
    textBlock block;
    if (nWidth > 0) nWidth += 0.01;   // a text fits the width that was measured for it
    const colour plainInk = ink;
    const int nPlainSize = nSize;
    double x = 0, y = 0, nLine = lineHeight(nSize);
    bool bNewPiece = true, bInWord = false;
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
            x += nSize * 2, bNewPiece = true, bInWord = false;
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
            const double nAdvance = advanceOf(nBytes, nSize);
            const bool bWordBegins = !std::exchange(bInWord, isLetter(str)) && bInWord;
            if (nWidth > 0 && x > 0 && str.front() != ' ') {
                const double nWord = bWordBegins ? widthOfRun(str, bMarkup, nSize, true) : 0;
                if (x + widthOfRun(str, bMarkup, nSize, false) > nWidth || (nWord <= nWidth && x + nWord > nWidth)) breakLine();
            }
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
