#pragma once
#include <charconv>
#include <optional>
#include <string_view>
#include <vector>

// The pieces between the separators; a text without one is its only piece, and empty pieces count. The pieces look into
// the text.
inline std::vector<std::string_view> splitString(std::string_view strText, char cSeparator) {
    std::vector<std::string_view> tPieces;
    for (std::size_t nEnd; (nEnd = strText.find(cSeparator)) != strText.npos; strText.remove_prefix(nEnd + 1)) tPieces.push_back(strText.substr(0, nEnd));
    tPieces.push_back(strText);
    return tPieces;
}

// A list whose entries are lists: "a_b|c_d".
inline std::vector<std::vector<std::string_view>> splitStringNested(std::string_view strText, char cOuter, char cInner) {
    std::vector<std::vector<std::string_view>> tLists;
    for (const auto strPiece : splitString(strText, cOuter)) tLists.push_back(splitString(strPiece, cInner));
    return tLists;
}

// The number that the whole text is, or none.
template <class Number> std::optional<Number> toNumber(std::string_view strText) {
    Number n{};
    const auto [pEnd, error] = std::from_chars(strText.data(), strText.data() + strText.size(), n);
    if (error != std::errc{} || pEnd != strText.data() + strText.size()) return {};
    return n;
}
