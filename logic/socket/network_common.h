#pragma once
#include <nlohmann/json_fwd.hpp>

#include <cmath>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

// The notation of the socket protocol. A layout is a text, a field an item: "nShopType B, SItem, x4, szName c25". Everything is
// little-endian and unpadded:
//     b h i1 i2 i4 i8   signed numbers of 1, 2, 1, 2, 4 and 8 bytes
//     B H I4 I8         unsigned ones
//     f                 a fraction of 4 bytes
//     c25               a text of exactly 25 bytes, filled up with zeros
//     x4                4 bytes that carry nothing, or that nobody reads
//     SItem             a structure that several messages share, by its name alone
inline constexpr std::string_view st_msg_head = "Word i2, ByteSize i2, MessageType i2, ServerType i1, ServerID i1, Socket i2";
inline constexpr std::size_t MESSAGE_HEAD_SIZE = 10;

// The size of an item, or of several that stand together: "i4HHB" is 9. A lone letter that needs a number is nothing.
constexpr std::size_t itemSize(std::string_view strItems) {
    std::size_t nSum = 0, nNumber = 0;
    for (std::size_t i = 0; i < strItems.size(); ++i) {
        const char c = strItems[i];
        const bool bDigit = c >= '0' && c <= '9', bNumbered = i + 1 < strItems.size() && strItems[i + 1] >= '0' && strItems[i + 1] <= '9';
        nNumber = bDigit ? nNumber * 10 + static_cast<std::size_t>(c - '0') : 0;
        if (bDigit && !bNumbered) nSum += nNumber;
        else if (c == 'f') nSum += 4;
        else if (c == 'H' || c == 'h') nSum += 2;
        else if (c == 'B' || c == 'b' || (c == 'x' && !bNumbered)) nSum += 1;
    }
    return nSum;
}

struct messageField {
    std::string_view strName, strItem;
    constexpr bool isPad() const { return strName.empty() && strItem.size() > 1 && strItem[0] == 'x' && strItem[1] >= '0' && strItem[1] <= '9'; }
};
// Takes the next field off a layout.
constexpr messageField nextField(std::string_view& strLayout) {
    std::size_t nEnd = 0, nItem = 0;
    for (; nEnd < strLayout.size() && strLayout[nEnd] != ','; ++nEnd)
        if (strLayout[nEnd] == ' ') nItem = nEnd + 1;
    const messageField field{strLayout.substr(0, nItem > 0 ? nItem - 1 : 0), strLayout.substr(nItem, nEnd - nItem)};
    strLayout.remove_prefix(nEnd + 2 < strLayout.size() ? nEnd + 2 : strLayout.size());
    return field;
}
constexpr std::size_t countValues(std::string_view strLayout) {
    std::size_t n = 0;
    while (!strLayout.empty()) n += !nextField(strLayout).isPad();
    return n;
}

// A value on its way into a message. A fraction fills the field of a whole number, too, without what stands behind its point.
struct messageValue {
    template <class Number> requires std::is_arithmetic_v<Number> || std::is_enum_v<Number>
    messageValue(Number value) : f(static_cast<float>(value)) {
        if constexpr (!std::is_floating_point_v<Number>) n = static_cast<std::uint64_t>(value);
        else if (std::abs(value) < 0x1p63) n = static_cast<std::uint64_t>(static_cast<std::int64_t>(value));
    }
    messageValue(std::string_view str) : str(str) {}
    messageValue(const std::string& str) : str(str) {}
    messageValue(const char* str) : str(str) {}

    std::uint64_t n = 0;
    float f = 0;
    std::string_view str{};
};

std::size_t get_msg_format_size(std::string_view strLayout);
// The console's line about a body that isn't as long as its layout; empty if it is.
std::string check_msg_body_format(std::string_view strLayout, std::size_t nExpected, std::size_t nBytes, int nType);
std::string_view format_string(std::string_view strText);                                   // a received text, up to its first zero

void writeFields(std::string& strBytes, std::string_view strLayout, std::span<const messageValue> tValues);
// Takes the fields off the bytes and puts them into the record under their names; false when the bytes end before them.
bool readFields(std::string_view& strBytes, std::string_view strLayout, nlohmann::json& record);
