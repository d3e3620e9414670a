#pragma once
#include "logic/data/tables.h"
#include "logic/text/partner_texts.h"

// One of the five partners who can join the hero.
struct buddyRow {
    int nId = 0;
    int nLevLimit = 0;                       // the player's level that opens it
    int nRaceId = 0, nMainAttriId = 0;
    std::string sNameId, sSklFile;
    double nScale = 1;
    std::string sHeadIcon;
    int nSkillId = 0;
    void read(const tableRow& row) { row(1, nId)(2, nLevLimit)(3, nRaceId)(4, nMainAttriId)(5, sNameId)(6, sSklFile)(7, nScale)(8, sHeadIcon)(9, nSkillId); }
};

// What a partner's closeness grants at one level, and the hearts that the next level takes.
struct closeRow {
    int nId = 0, nLevel = 0, nNextLevel = 0;
    std::int64_t nHeartNeed = 0;
    int nActorId = 0;
    std::string sSkillName, sSkillIcon, sSkillTip;
    int nActorLev = 0;
    std::string nAttriId;
    void read(const tableRow& row) {
        row(1, nId)(2, nLevel)(3, nNextLevel)(4, nHeartNeed)(5, nActorId)(6, sSkillName)(7, sSkillIcon)(8, sSkillTip)(9, nActorLev)(10, nAttriId);
    }
};

// Hearts for a partner task, written as "kind_goods_count".
struct buddyAward {
    std::optional<int> nGoodId;
    std::optional<std::int64_t> nCount;
    explicit buddyAward(std::string_view strReward = {});
};
struct buddyTaskRow {
    int nId = 0;
    buddyAward award;                        // for the whole group
    int nRadio = 0, nLevLimit = 0;
    void read(const tableRow& row) {
        row(1, nId)(3, nRadio)(4, nLevLimit);
        award = buddyAward(row[2]);
    }
};
struct buddyTaskItemRow {
    int nId = 0;
    buddyAward award;
    void read(const tableRow& row) {
        row(1, nId);
        award = buddyAward(row[3]);
    }
};

// A partner as the server last told him. His attributes are in PlayerInfoManager, and what he wears in EquipData.
struct partnerInfo {
    int PartnerId = 0;
    int Battle = 0;                          // 1 in the line-up, 0 resting
    std::string userName;
    int userLevel = 0;
    partnerBonus Attrbute{};                 // what training has added
    int nRelationLev = 0;                    // closeness
    std::int64_t nPeach = 0;                 // hearts given towards its next level
};

inline constexpr int nMostCloseness = 10;

// What a training costs, and how far it leads. The better ones also want a VIP level.
struct fosterTier {
    std::int64_t nGold = 0, nMoney = 0;
    int nVipLevel = 0;
    int nCap = 0;                            // of what it adds to each attribute, for each of the partner's levels
};
inline constexpr fosterTier fosterTiers[] = {{}, {20'000, 0, 0, 20}, {0, 20, 2, 40}, {400'000, 0, 5, 60}, {0, 200, 8, 80}};

class buddyData {
public:
    explicit buddyData(xls_file_loader& loader)
        : buddies(loader, "data/buddy/buddy.txt"), closes(loader, "data/buddy/closeness.txt"), tasks(loader, "data/buddy/buddytask.txt"),
          taskItems(loader, "data/buddy/buddytaskitem.txt") {}

    const buddyRow* getBuddyData(int nId) const { return buddies.get_data(nId); }
    const closeRow* getCloseData(int nId) const { return closes.get_data(nId); }
    const closeRow* getCloseDataWithActorId(int nActorId, int nLevel) const;
    const buddyTaskRow* getTaskData(int nId) const { return tasks.get_data(nId); }
    const buddyTaskItemRow* getTaskItemData(int nId) const { return taskItems.get_data(nId); }
    int getActiveMaxBuddyId() const;         // the last partner that the player's level has opened, 0 for none

    void clear() { partners.clear(); }       // forgets the player's partners, not the tables
    void setData(const partnerInfo& record) { partners[record.PartnerId] = record; }
    const partnerInfo* getData(int nPartnerId) const {
        const auto it = partners.find(nPartnerId);
        return it == partners.end() ? nullptr : &it->second;
    }

private:
    std::map<int, partnerInfo> partners;
    table<buddyRow> buddies;
    table<closeRow> closes;
    table<buddyTaskRow> tasks;
    table<buddyTaskItemRow> taskItems;
};
