#pragma once
#include "logic/data/tables.h"

struct gangBossRow {
    std::string name;
    std::int64_t contribution = 0;           // what it is worth; everybody's share depends on his place
    int level = 0;
    std::int64_t hp = 0;
    void read(const tableRow& row) { row(2, name)(3, contribution)(4, level)(10, hp); }
};

// The bosses that a guild hunts, one after the other.
class gonghuiBossData : public table<gangBossRow> {
public:
    explicit gonghuiBossData(xls_file_loader& loader) : table(loader, "data/gonghui_boss.txt") {}
    static constexpr int nFirstBossId = 1;
    static constexpr std::int64_t lastStartBossWarTime = 19 * 3600;      // after midnight: then the hunt begins by itself
    static constexpr std::int64_t refreshTimes = 4 * 3600;               // and how long it lasts
    static constexpr int vipLim = 10;                                    // from that VIP level on one takes part without a word
    const gangBossRow* getBoss(int nBossId) const { return get_data(nBossId) ? get_data(nBossId) : get_data(nFirstBossId); }
};

// The contribution that a hunter gets: his place's share of the boss's, as far as the bonus of the hunting ground goes, and one
// percent for each time that he inspired himself.
inline std::int64_t getHuntContribution(const gangBossRow& boss, double fShare, double fAddition, int nInspire) {
    return static_cast<std::int64_t>(static_cast<double>(boss.contribution) * (fShare * fAddition + 0.01 * nInspire) + 1e-6);
}
