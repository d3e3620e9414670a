#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

// A fraction as short as it can be: "2.5", "0.1", "3".
std::string shortNumber(double f);

// Puts texts and numbers together.
template <class... Part> std::string text(const Part&... parts) {
    std::string strAll;
    const auto add = [&](const auto& part) {
        static_assert(!std::is_enum_v<std::decay_t<decltype(part)>>, "an enum would become a letter: say which number or name is meant");
        if constexpr (std::is_floating_point_v<std::decay_t<decltype(part)>>) strAll += shortNumber(part);
        else if constexpr (std::is_arithmetic_v<std::decay_t<decltype(part)>>) strAll += std::to_string(part);
        else strAll += part;
    };
    (add(parts), ...);
    return strAll;
}

// Puts the values in the places of a pattern that are marked "%s", one after the other.
std::string fillText(std::string_view strPattern, std::initializer_list<std::string_view> tValues);

// Breaks a line in a label: the two characters, not a newline.
inline constexpr std::string_view strLineBreak = "\\n";

// A coloured run of rich text; the colour is "red green blue".
template <class... Part> std::string richColour(std::string_view strColour, const Part&... parts) { return text("#{&C{", strColour, "}C&", parts..., "}#"); }

// Text from other people (names, chat, notices) as harmless rich text: it can neither open nor close a run, nor break a line.
std::string plainText(std::string_view strText);
// Rich text as a person reads it, for where nothing draws it.
std::string withoutMarkup(std::string_view strRich);
