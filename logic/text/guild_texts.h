#pragma once
#include "logic/text/joined_text.h"

// The guild's boss.
struct gangBossText {
    std::int64_t time = 0;                       // the day that the rest belongs to
    int openCount = 0;
    int bossId = 0;
    std::int64_t hp = 0, startTime = 0;
    static constexpr auto fields = std::tuple(&gangBossText::time, &gangBossText::openCount, &gangBossText::bossId, &gangBossText::hp, &gangBossText::startTime);
    bool operator==(const gangBossText&) const = default;
};
inline gangBossText splitBossData(std::string_view strText) { return readJoined<gangBossText>(strText, ":"); }
inline std::string joinBossData(const gangBossText& boss) { return writeJoined(boss, ":"); }

// The building that is being raised.
struct buildingUpgrade {
    std::int64_t upgradeTime = 0;                // when it started
    std::int64_t speedTime = 0;                  // seconds taken off
    int typeId = 0, level = 0;
    static constexpr auto fields = std::tuple(&buildingUpgrade::upgradeTime, &buildingUpgrade::speedTime, &buildingUpgrade::typeId, &buildingUpgrade::level);
    bool operator==(const buildingUpgrade&) const = default;
};
inline buildingUpgrade splitBuildUpgradeData(std::string_view strText) { return readJoined<buildingUpgrade>(strText, ":"); }
inline std::string joinBuildUpgradeData(const buildingUpgrade& upgrade) { return writeJoined(upgrade, ":"); }

// The levels of the six buildings; and the day of the player's last donation in each of the three sizes.
using buildingLevels = std::array<int, 6>;
inline buildingLevels splitBuildingData(std::string_view strText) { return readJoined<buildingLevels>(strText, ","); }
inline std::string joinBuildingData(const buildingLevels& tLevels) { return writeJoined(tLevels, ","); }

using donationDays = std::array<std::int64_t, 3>;
inline donationDays splitDonationData(std::string_view strText) { return readJoined<donationDays>(strText, ","); }
inline std::string joinDonationData(const donationDays& tDays) { return writeJoined(tDays, ","); }
