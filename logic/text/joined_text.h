#pragma once
#include "logic/text/quantity.h"
#include "logic/text/split_string.h"

#include <array>
#include <cmath>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>

// Records and lists as one compact text, as replies, requests and tables hold them. A record names its fields once, in the
// order of the text; the separators are given outermost first:
//     struct godlyEntry {
//         int godlyId = 0, godlyLevel = 0, godlyExp = 0;
//         static constexpr auto fields = std::tuple(&godlyEntry::godlyId, &godlyEntry::godlyLevel, &godlyEntry::godlyExp);
//     };
//     const auto tGodly = readJoined<std::vector<godlyEntry>>("3:2:40,4:1:0", ",:");
//     const auto strGodly = writeJoined(tGodly, ",:");
// An empty text is an empty list. A missing field, or one that is no number, keeps its default; a list of numbers leaves out
// what is none. Quantities are cut to what the game can hold. There are no escapes: a text field must hold none of the separators.

// Cuts a text into its pieces one by one; after the last they are empty.
class textPieces {
public:
    textPieces(std::string_view strText, char cSeparator) : strRest(strText), cSeparator(cSeparator) {}
    bool isOver() const { return bOver; }
    std::string_view next() {
        if (bOver) return {};
        const auto nEnd = strRest.find(cSeparator);
        const auto strPiece = strRest.substr(0, nEnd);
        bOver = nEnd == strRest.npos;
        if (!bOver) strRest.remove_prefix(nEnd + 1);
        return strPiece;
    }

private:
    std::string_view strRest;
    char cSeparator;
    bool bOver = false;
};

template <class T> concept isNumber = std::is_arithmetic_v<T> || std::is_enum_v<T>;
template <class T> concept isRecord = requires { T::fields; };
template <class T> concept isList = requires(T t) { t.emplace_back(); } && !std::is_same_v<T, std::string>;

// A whole number may come as "86400.000000".
inline std::optional<std::int64_t> readWhole(std::string_view strText) {
    std::int64_t n = 0;
    const auto [pEnd, error] = std::from_chars(strText.data(), strText.data() + strText.size(), n);
    if (error == std::errc::invalid_argument) return {};
    const auto strRest = strText.substr(static_cast<std::size_t>(pEnd - strText.data()));
    if (!strRest.empty() && (strRest.front() != '.' || strRest.find_first_not_of('0', 1) != strRest.npos)) return {};
    if (error == std::errc::result_out_of_range) return strText.front() == '-' ? std::numeric_limits<std::int64_t>::min() : std::numeric_limits<std::int64_t>::max();
    return n;
}

template <isNumber T> std::optional<T> readNumber(std::string_view strText) {
    if constexpr (std::is_enum_v<T>) {
        const auto n = readWhole(strText);   // an id stays whole
        return n && std::in_range<std::underlying_type_t<T>>(*n) ? std::optional(static_cast<T>(*n)) : std::nullopt;
    } else if constexpr (std::is_floating_point_v<T>) {
        constexpr T nMost = nMostQuantity;
        const auto f = toNumber<T>(strText);
        return f && std::isfinite(*f) ? std::optional(std::clamp(*f, -nMost, nMost)) : std::nullopt;
    } else {
        if (const auto n = readWhole(strText)) return cutQuantity<T>(*n);
        const auto f = readNumber<double>(strText);
        return f ? std::optional(cutQuantity<T>(static_cast<std::int64_t>(*f))) : std::nullopt;
    }
}

template <class Target> void readJoined(std::string_view strText, std::string_view strSeparators, Target&& value) {
    using T = std::remove_cvref_t<Target>;
    if constexpr (std::is_same_v<T, std::string>) {
        value = strText;
    } else if constexpr (isNumber<T>) {
        value = readNumber<T>(strText).value_or(value);
    } else {
        textPieces pieces(strText, strSeparators.front());
        strSeparators.remove_prefix(1);
        if constexpr (isRecord<T>) {
            std::apply([&](auto... pField) { (readJoined(pieces.next(), strSeparators, value.*pField), ...); }, T::fields);
        } else if constexpr (!isList<T>) {       // an array, or a tie of variables
            std::apply([&](auto&... part) { (readJoined(pieces.next(), strSeparators, part), ...); }, value);
        } else if (!strText.empty()) {
            while (!pieces.isOver()) {
                if constexpr (isNumber<typename T::value_type>) {
                    if (const auto n = readNumber<typename T::value_type>(pieces.next())) value.push_back(*n);
                } else {
                    readJoined(pieces.next(), strSeparators, value.emplace_back());
                }
            }
        }
    }
}
template <class T> T readJoined(std::string_view strText, std::string_view strSeparators) {
    T value{};
    readJoined(strText, strSeparators, value);
    return value;
}

// Fractions have six decimals.
template <class T> void writeJoined(std::string& strText, const T& value, std::string_view strSeparators) {
    if constexpr (std::is_same_v<T, std::string>) {
        strText += value;
    } else if constexpr (std::is_enum_v<T>) {
        strText += std::to_string(static_cast<std::underlying_type_t<T>>(value));
    } else if constexpr (std::is_floating_point_v<T>) {
        strText += std::to_string(value);
    } else if constexpr (isNumber<T>) {
        char tDigits[20];
        strText.append(tDigits, std::to_chars(std::begin(tDigits), std::end(tDigits), value).ptr);
    } else {
        bool bFirst = true;
        const auto add = [&](const auto& part) {
            if (!std::exchange(bFirst, false)) strText += strSeparators.front();
            writeJoined(strText, part, strSeparators.substr(1));
        };
        if constexpr (isRecord<T>) std::apply([&](auto... pField) { (add(value.*pField), ...); }, T::fields);
        else if constexpr (isList<T>) for (const auto& element : value) add(element);
        else std::apply([&](const auto&... part) { (add(part), ...); }, value);
    }
}
template <class T> std::string writeJoined(const T& value, std::string_view strSeparators) {
    std::string strText;
    writeJoined(strText, value, strSeparators);
    return strText;
}
