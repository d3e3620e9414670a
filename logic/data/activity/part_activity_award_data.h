#pragma once
#include "logic/data/tables.h"
#include "logic/text/reward_text.h"

struct activityAward {
    int activityId = 0;                      // within its mode, or within its festival
    int activityType = 0;                    // the festival
    std::int64_t activityLimit = 0;          // a level, yuan, a VIP level or diamonds, by the mode
    std::vector<rewardEntry> awardsInfo;
    std::int64_t price = 0;                  // diamonds, of the VIP growth packs

    static constexpr int nIdsOfFestival = 1000;
    int getFestivalId() const { return activityType * nIdsOfFestival + activityId; }   // in files, claims and requests
};

enum EFestivalBonus { EFB_GOLD = 1, EFB_EXP, EFB_DROP };

// A festival, and what topping up brings during it. It runs until its end, which is no part of it.
struct festivalInfo {
    int activityType = 0;
    std::string activityName;
    std::int64_t startTime = 0, endTime = 0;
    struct bonus {
        int awardType = 0;                   // EFestivalBonus
        double awardRatio = 1;               // so many times as much
        static constexpr auto fields = std::tuple(&bonus::awardType, &bonus::awardRatio);
    };
    std::vector<bonus> awardsInfo;
    bool chargeEnabled = false;              // top-ups are counted
    void read(const tableRow& row);
    double getRatio(int eAward) const;       // 1 for what it doesn't raise
};

struct freshmanGift {
    std::vector<rewardEntry> awardsInfo;
    void read(const tableRow& row) { awardsInfo = splitRewardList(row[2]); }
};

// What the activities give. Rows are numbered from 1 within their mode, their festival or the days of a new player.
class partActivityAwardData {
public:
    using awardRows = std::map<int, activityAward>;
    explicit partActivityAwardData(xls_file_loader& loader);

    const awardRows& getActivityData(int eMode) const { return find(dataList, eMode); }
    const activityAward* getActivityAward(int eMode, int nActivityId) const { return find(getActivityData(eMode), nActivityId); }

    const festivalInfo* checkActiveFestival(std::int64_t nNow = now()) const;
    const awardRows& getFestivalData(int nType) const { return find(festivalData, nType); }
    const activityAward* getFestivalAward(int nType, int nActivityId) const { return find(getFestivalData(nType), nActivityId); }

    const std::map<int, freshmanGift>& getFreshmanGiftData() const { return freshmanGifts.all(); }
    const freshmanGift* getFreshmanGiftAward(int nDay) const { return freshmanGifts.get_data(nDay); }

private:
    static const awardRows& find(const std::map<int, awardRows>& lists, int nKey);
    static const activityAward* find(const awardRows& rows, int nKey);

    std::map<int, awardRows> dataList, festivalData;
    table<festivalInfo> festivals;
    table<freshmanGift> freshmanGifts;
};
