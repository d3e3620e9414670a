/*
 * Measures, writes and reads binary messages by a layout text, from which nextField takes one
 * field after another. A field without a name may stand for a structure, whose own layout is then
 * followed in its place when measuring and reading. Numbers are stored with the lowest byte first.
 */
#include "logic/socket/network_common.h"

#include "logic/socket/network_messages.h"
#include "logic/text/text.h"

#include <bit>
#include <nlohmann/json.hpp>

std::size_t get_msg_format_size(std::string_view strLayout) {
    std::size_t nSize = 0;
    while (!strLayout.empty()) {
        const auto field = nextField(strLayout);
        const auto strStructure = field.strName.empty() ? getStructure(field.strItem) : std::string_view();
        nSize += strStructure.empty() ? itemSize(field.strItem) : get_msg_format_size(strStructure);
    }
    return nSize;
}

// An empty text means that the sizes agree.
std::string check_msg_body_format(std::string_view strLayout, std::size_t nExpected, std::size_t nBytes, int nType) {
    return nExpected == nBytes ? "" : text("error! message ", nType, " \"", strLayout, "\" has ", nExpected, " bytes, not ", nBytes);
}

// Without a zero byte the whole text is returned.
std::string_view format_string(std::string_view strText) { return strText.substr(0, strText.find('\0')); }

// Needs one value for each field that isn't padding, in the order of the layout; their number
// isn't checked. Structures aren't followed here.
void writeFields(std::string& strBytes, std::string_view strLayout, std::span<const messageValue> tValues) {
    for (auto value = tValues.begin(); !strLayout.empty();) {
        const auto field = nextField(strLayout);
        const auto nSize = itemSize(field.strItem);
        if (field.isPad()) {
            strBytes.append(nSize, '\0');
        } else if (field.strItem[0] == 'c') {
            // Text is cut or filled with zeros to the field's size: "abcdef" in 4 bytes becomes
            // "abcd", with no zero at its end.
            const auto strText = (value++)->str.substr(0, nSize);
            strBytes.append(strText).append(nSize - strText.size(), '\0');
        } else {
            const auto n = field.strItem[0] == 'f' ? std::bit_cast<std::uint32_t>(value->f) : value->n;
            // The number 0x0102 in two bytes is written as 02 01.
            for (std::size_t i = 0; i < nSize; ++i) strBytes += static_cast<char>(n >> 8 * i);
            ++value;
        }
    }
}

namespace {

nlohmann::json readItem(std::string_view strBytes, char cItem) {
    if (cItem == 'c') return std::string(strBytes);
    std::uint64_t n = 0;
    for (std::size_t i = 0; i < strBytes.size(); ++i) n |= std::uint64_t(static_cast<unsigned char>(strBytes[i])) << 8 * i;
    if (cItem == 'f') return std::bit_cast<float>(static_cast<std::uint32_t>(n));
    // Capital letters stand for unsigned numbers, small ones for signed.
    if (cItem < 'a') return n;
    // Carries the sign from the field's width to 64 bits: for the byte 0xFE, nSign is 0x80, the
    // xor gives 0x7E, and 0x7E - 0x80 is -2.
    const auto nSign = std::uint64_t(1) << (8 * strBytes.size() - 1);
    return static_cast<std::int64_t>((n ^ nSign) - nSign);
}

} // namespace

// Takes what it reads off the front of strBytes, so a nested call leaves off where the outer one
// goes on, and bytes beyond the layout remain for the caller. When the bytes run out it returns
// false, with the fields read so far already in the record.
bool readFields(std::string_view& strBytes, std::string_view strLayout, nlohmann::json& record) {
    while (!strLayout.empty()) {
        const auto field = nextField(strLayout);
        if (const auto strStructure = field.strName.empty() ? getStructure(field.strItem) : std::string_view(); !strStructure.empty()) {
            // The structure's fields go into the same record, not into one of their own, so a
            // repeated name overwrites the earlier value.
            if (!readFields(strBytes, strStructure, record)) return false;
            continue;
        }
        const auto nSize = itemSize(field.strItem);
        if (strBytes.size() < nSize) return false;
        if (!field.isPad()) record[std::string(field.strName)] = readItem(strBytes.substr(0, nSize), field.strItem[0]);
        strBytes.remove_prefix(nSize);
    }
    return true;
}
