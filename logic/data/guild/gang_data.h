#pragma once
#include "logic/data/tables.h"

// The guild's buildings. The last two are not built yet.
enum EBuildFlag { EBF_HALL = 1, ETF_HUNTER, ETF_SHOP, ETF_TRAIN, ETF_HURDLE, ETF_WAR };

struct gangLevelRow {
    int maxMember = 0, viceChairmanNum = 0;
    std::int64_t maxExp = 0;                 // fills the level
    void read(const tableRow& row) { row(2, maxMember)(3, viceChairmanNum)(4, maxExp); }
};
struct gangSignRow {
    std::int64_t donationAward = 0, goldAward = 0;
    void read(const tableRow& row) { row(2, donationAward)(3, goldAward); }
};
struct gangBuildRow {
    int buildLevel = 0, typeId = 0;
    std::string buildName, buildIcon;
    std::int64_t uplevelCost = 0;            // of the guild's fund, to the next level; 0 at the top
    std::int64_t uplevelCostTime = 0;        // seconds
};

// A donation, once a day, brings as much to the guild's fund as to the member's contribution.
struct gangDonation {
    std::int64_t nGold = 0, nMoney = 0;
    std::int64_t donateVal = 0;
};
inline constexpr gangDonation donateData[] = {{}, {100'000, 0, 200}, {0, 100, 500}, {0, 500, 1200}};

inline constexpr int nCreateGangMoney = 300, nCreateGangLevel = 18;
inline constexpr int nAddSpeedMoney = 100, nAddSpeedSeconds = 3600;      // an hour less for the building that is being raised
inline constexpr int nRejectExp = 150;                                   // what a member who is put out costs the guild
inline constexpr int nInspireMoney = 20;
inline constexpr std::int64_t getOpenBossCost(int nOpenCount) { return std::int64_t{300} * nOpenCount; }   // of the guild's fund, after so many today

class gangData {
public:
    explicit gangData(xls_file_loader& loader);
    const gangLevelRow* getLevelDataByLevel(int nLevel) const { return levels.get_data(nLevel); }
    const gangSignRow* getSignDataByCount(int nCount) const { return signs.get_data(nCount); }
    const gangSignRow* getNextSign(int nSignDays) const { return getSignDataByCount(std::min(nSignDays + 1, 7)); }   // after so many in a row
    const gangBuildRow* getBuildDataByTypeIdAndLevel(int nTypeId, int nLevel) const;

private:
    table<gangLevelRow> levels;
    table<gangSignRow> signs;
    std::vector<gangBuildRow> builds;
};
