/*
 * Lays out a text in two passes: it is first cut into glyphs, each with its colour, size, width
 * and hold on the one before, and then lines are taken off the front until none are left.
 * Neighbours of the same look on a line are joined into pieces with their positions. Widths are
 * estimated from the size and the number of bytes, not measured from a font.
 */
#include "host/desktop/text.h"

#include <algorithm>
#include <charconv>
#include <limits>
#include <span>

int lineHeight(int nSize) { return nSize * 7 / 5; }

std::size_t characterLength(std::string_view str) {
    const auto c = static_cast<unsigned char>(str.front());
    // The first byte of UTF-8 tells the length; a text cut off within a character gives what is
    // left. The text must not be empty.
    return std::min<std::size_t>(c < 0xc0 ? 1 : c < 0xe0 ? 2 : c < 0xf0 ? 3 : 4, str.size());
}

int characterCount(std::string_view str) {
    // Bytes of the form 10xxxxxx continue a character, so only the others are counted.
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
    // Without digits nothing is removed and the number is 0.
    str.remove_prefix(std::from_chars(str.data(), str.data() + str.size(), n).ptr - str.data());
    return n;
}

// A character as it is drawn. The end of a line and a gap are "\n" and "\t".
struct glyph {
    // Points into the text that is laid out, which must outlive the glyphs.
    std::string_view str;
    colour ink;
    int nSize;
    double w;
    enum hold { none, word, mark } eHold = none;   // what keeps it on one line with the character before it

    bool isBlank() const { return str == " " || str == "\t" || str == "\n"; }
    bool isLetter() const { return str.front() > ' ' && str.front() < 0x7f; }   // also of a number, with its signs: "+12,345", "56%"
};

// No line begins with a closing mark or ends with an opening one, whatever their colours.
glyph::hold holdOf(const glyph& before, const glyph& one) {
    constexpr std::string_view strClosing = "，。、；：？！）》」』】”’…％×,.;:?!)]}%*", strOpening = "（《「『【“‘([{";
    // Marks come first, as the comma in "a,b" is also a letter here. A mark holds more strongly
    // than a word.
    if (strClosing.find(one.str) != strClosing.npos || strOpening.find(before.str) != strOpening.npos) return glyph::mark;
    return before.isLetter() && one.isLetter() ? glyph::word : glyph::none;
}

std::vector<glyph> readGlyphs(std::string_view str, bool bMarkup, const int nPlainSize, const colour& plainInk) {
    std::vector<glyph> tGlyphs;
    int nSize = nPlainSize;
    colour ink = plainInk;
    const auto add = [&](std::string_view strOne, double w) {
        glyph one{strOne, ink, nSize, w};
        if (!tGlyphs.empty()) one.eHold = holdOf(tGlyphs.back(), one);
        tGlyphs.push_back(one);
    };
    while (!str.empty()) {
        // A backslash followed by "n" breaks the line too, with or without markup.
        if (take(str, "\\n") || take(str, "\n")) {
            add("\n", 0);
        } else if (take(str, "\t")) {
            add("\t", nSize * 2);
        } else if (bMarkup && take(str, "#{")) {
            continue;
        } else if (bMarkup && take(str, "}#")) {
            // Goes back to the plain look, not to the one before: markup doesn't nest.
            ink = plainInk, nSize = nPlainSize;
        } else if (bMarkup && take(str, "&C{")) {
            ink.r = takeNumber(str), ink.g = takeNumber(str), ink.b = takeNumber(str);
            take(str, "}C&");
        } else if (bMarkup && take(str, "&S{")) {
            nSize = takeNumber(str);
            take(str, "}S&");
        } else {
            const auto nBytes = characterLength(str);
            // Characters of three or four bytes are square, shorter ones narrower: at size 20 they
            // take 20 and 12.
            add(str.substr(0, nBytes), nBytes > 2 ? nSize : nSize * 0.6);
            str.remove_prefix(nBytes);
        }
    }
    return tGlyphs;
}

// How many characters the first line takes. What holds together begins the next line, unless it is longer than a line.
std::size_t lengthOfLine(std::span<const glyph> tGlyphs, double nWidth) {
    // Whether the group that begins at n, with holds stronger than the given one, fits on a line
    // of its own.
    const auto isTogether = [&](std::size_t n, glyph::hold eHold) {
        double w = tGlyphs[n].w;
        while (++n < tGlyphs.size() && tGlyphs[n].eHold > eHold) w += tGlyphs[n].w;
        return w <= nWidth;
    };
    double x = 0;
    for (std::size_t i = 0; i < tGlyphs.size(); ++i) {
        if (tGlyphs[i].str == "\n") return i;
        x += tGlyphs[i].w;
        // The first glyph is taken even if it is too wide, or the caller would never get on.
        // Blanks may stick out.
        if (x <= nWidth || i == 0 || tGlyphs[i].isBlank()) continue;
        // Tries to keep words and marks whole, then marks alone. With size 10 and width 30, "ab
        // cdef" breaks before "c", as "cdef" takes 24. In "ab cdefgh" the word takes 36, so the
        // second try breaks it before "e".
        for (const auto eHold : {glyph::none, glyph::word}) {
            auto n = i;
            while (n > 0 && tGlyphs[n].eHold > eHold) --n;
            if (n > 0 && isTogether(n, eHold)) return n;
        }
        return i;
    }
    return tGlyphs.size();
}

} // namespace

textBlock layText(std::string_view str, bool bMarkup, int nSize, colour ink, double nWidth) {
    // A width of zero or less means that only line breaks end a line.
    nWidth = nWidth > 0 ? nWidth + 0.01 : std::numeric_limits<double>::infinity();   // a text fits the width that was measured for it
    const auto tGlyphs = readGlyphs(str, bMarkup, nSize, ink);
    textBlock block;
    for (std::span rest(tGlyphs); !rest.empty();) {
        const auto line = rest.first(lengthOfLine(rest, nWidth));
        // The plain size is the least height, also for an empty line.
        int nLine = lineHeight(nSize);
        for (const auto& one : line) nLine = std::max(nLine, lineHeight(one.nSize));
        double x = 0;
        bool bNewPiece = true;
        const auto nFirst = block.pieces.size();
        for (const auto& one : line) {
            if (one.str == "\t") {
                // The gap only moves x on, so what follows needs a piece with a start of its own.
                bNewPiece = true;
            } else {
                // Letters of all sizes stand on one ground.
                if (bNewPiece || one.ink != block.pieces.back().ink || one.nSize != block.pieces.back().nSize)
                    block.pieces.push_back({"", one.ink, one.nSize, x, block.h + (nLine - lineHeight(one.nSize)) * fAscent, 0});
                bNewPiece = false;
                block.pieces.back().str += one.str;
                block.pieces.back().w += one.w;
                block.w = std::max(block.w, x + one.w);
            }
            x += one.w;
        }
        // Known only when the line is complete; gaps and blanks at its end count.
        for (auto& piece : std::span(block.pieces).subspan(nFirst)) piece.wLine = x;
        block.h += nLine;
        rest = rest.subspan(line.size());
        // Only the break that ended this line goes: "a\n\nb" keeps an empty line between, while
        // one break at the very end adds none.
        if (!rest.empty() && rest.front().str == "\n") rest = rest.subspan(1);
    }
    return block;
}
