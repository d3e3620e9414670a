#pragma once
#include "logic/text/joined_text.h"

// The texts that describe a piece of equipment.

struct attrEntry {
    int extraAttrId = 0;
    std::int64_t extraAttrVal = 0;
    static constexpr auto fields = std::tuple(&attrEntry::extraAttrId, &attrEntry::extraAttrVal);
    bool operator==(const attrEntry&) const = default;
};
inline auto splitEquipAttrbuteData(std::string_view strText) { return readJoined<std::vector<attrEntry>>(strText, ",:"); }
inline std::string joinEquipAttrbuteData(const std::vector<attrEntry>& tAttrs) { return writeJoined(tAttrs, ",:"); }

// A piece with at least one of these is a godly piece.
struct godlyEntry {
    int godlyId = 0, godlyLevel = 0;
    std::int64_t godlyExp = 0;
    static constexpr auto fields = std::tuple(&godlyEntry::godlyId, &godlyEntry::godlyLevel, &godlyEntry::godlyExp);
    bool operator==(const godlyEntry&) const = default;
};
inline auto splitGodlyData(std::string_view strText) { return readJoined<std::vector<godlyEntry>>(strText, ",:"); }
inline std::string joinGodlyData(const std::vector<godlyEntry>& tGodly) { return writeJoined(tGodly, ",:"); }

// The goods ids of the gems that are set in it.
inline auto splitGemStoneData(std::string_view strText) { return readJoined<std::vector<int>>(strText, ","); }
inline std::string joinGemStoneData(const std::vector<int>& tGems) { return writeJoined(tGems, ","); }

// What somebody wears, as others see it.
struct equipLook {
    int nGoodsId = 0, nStrengthLev = 0;
    static constexpr auto fields = std::tuple(&equipLook::nGoodsId, &equipLook::nStrengthLev);
    bool operator==(const equipLook&) const = default;
};
inline auto splitEquipsInfo(std::string_view strText) { return readJoined<std::vector<equipLook>>(strText, ",:"); }
inline std::string joinEquipsInfo(const std::vector<equipLook>& tLooks) { return writeJoined(tLooks, ",:"); }
