#include "logic/text/text.h"

#include <utility>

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
