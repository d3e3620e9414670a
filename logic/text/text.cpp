/*
 * Formats numbers, fills patterns, and makes or strips the rich text that labels draw.
 */
#include "logic/text/text.h"

#include <algorithm>
#include <charconv>
#include <utility>

// Fourteen significant digits hide the rounding errors of a double: 0.1 + 0.2 gives "0.3". From
// 1e14 on, the result has an exponent.
std::string shortNumber(double f) {
    char tDigits[32];
    return {tDigits, std::to_chars(tDigits, std::end(tDigits), f, std::chars_format::general, 14).ptr};
}

// Works byte by byte, which UTF-8 allows: the bytes of a longer character never equal an ASCII
// sign.
std::string plainText(std::string_view strText) {
    // The full-width signs look the same and mean nothing to a label.
    constexpr std::pair<char, std::string_view> tSigns[] = {{'#', "＃"}, {'&', "＆"}, {'\\', "＼"}, {'\n', " "}, {'\r', " "}};
    std::string strPlain;
    for (const char c : strText) {
        std::string_view strSign(&c, 1);
        for (const auto& [cMark, strSame] : tSigns)
            if (c == cMark) strSign = strSame;
        strPlain += strSign;
    }
    return strPlain;
}

// Only the rest of the pattern is searched, so a "%s" inside a value stays as it is. Surplus
// values are dropped, and surplus marks remain in the text.
std::string fillText(std::string_view strPattern, std::initializer_list<std::string_view> tValues) {
    std::string strText;
    for (const auto strValue : tValues) {
        const auto nMark = strPattern.find("%s");
        if (nMark == strPattern.npos) break;
        strText.append(strPattern.substr(0, nMark)).append(strValue);
        strPattern.remove_prefix(nMark + 2);
    }
    return strText.append(strPattern);
}

// "#{&C{255 0 0}C&Hi}#" becomes "Hi": the opening sign, the colour with its closing "C&", and the
// end sign are each skipped. Every pass removes at least one character, so the loop ends.
std::string withoutMarkup(std::string_view strRich) {
    std::string strPlain;
    const auto skip = [&](std::string_view strMark) {
        if (!strRich.starts_with(strMark)) return false;
        strRich.remove_prefix(strMark.size());
        return true;
    };
    while (!strRich.empty()) {
        if (skip("#{") || skip("}#")) continue;
        if (strRich.starts_with("&C{") || strRich.starts_with("&S{")) {
            // Without a closing brace find gives npos, and the minimum then makes this remove all
            // that is left.
            strRich.remove_prefix(std::min(strRich.find('}'), strRich.size() - 1) + 1);
            skip("C&") || skip("S&");
        } else if (skip(strLineBreak)) {
            strPlain += '\n';
        } else {
            strPlain += strRich.front();
            strRich.remove_prefix(1);
        }
    }
    return strPlain;
}
