#pragma once
#include "logic/data/guild/gang_data.h"
#include "logic/events/event_owner.h"
#include "logic/ids.h"
#include "logic/text/guild_texts.h"

#include <algorithm>

enum EMemberTitle { EMT_MEMBER, EMT_VICE_LEADER, EMT_LEADER };

struct gangMember {
    userId memberId{};
    std::string memberName;
    int memberLevel = 0;
    std::int64_t fightVal = 0, donateVal = 0;
    int memberTitle = EMT_MEMBER;
    std::int64_t offlineTime = 0;            // seconds, 0 while he is there
};

struct AllianceInfo {
    std::int64_t gangId = 0;                 // short id
    std::string gangName;
    int gangLevel = 0, memberNumber = 0;
    std::string gangNotice;
    std::int64_t gangExp = 0, gangGold = 0, gangBuild = 0;               // gangGold: the guild's fund
    std::int64_t fightValLimit = 0;                                      // who wants to join must have more
    buildingLevels buildingData{};
    ::buildingUpgrade buildingUpgrade{};                                 // without a start none is being raised
    bool bUpgrading = false;
    std::vector<gangMember> memberDatas;

    int getBuildLevel(int eBuild) const { return eBuild >= EBF_HALL && eBuild <= ETF_WAR ? buildingData[eBuild - 1] : 0; }
};

// The player's own standing.
struct extraSelfData {
    std::int64_t buildVal = 0, donateVal = 0;                            // donateVal: contribution, which the guild's shop takes
    int memberTitle = EMT_MEMBER;
    int signDays = 0;                                                    // in a row, up to the last one
    std::int64_t lastSignTime = 0;                                       // day stamp
    donationDays donateData{};

    int getSignDays() const { return lastSignTime < dayStampOf(getTodayTimestamp() - 1) ? 0 : signDays; }   // a missed day ends the row
    bool isSignedToday() const { return lastSignTime == getTodayTimestamp(); }
    bool isDonatedToday() const { return std::ranges::find(donateData, getTodayTimestamp()) != donateData.end(); }
};

// The player's guild as the server last told it, kept in step with what the player does there. Besides the operations here,
// the events at the top of logic/events/guild.h change it. Without a record nothing changes.
class gangAttrData final : public eventOwner {
public:
    gangAttrData();
    void clear() { gangData.reset(), ownData.reset(); }
    void clearGangData() { clear(); }
    void addGangData(AllianceInfo record);
    void addExtraSelfData(extraSelfData own) { ownData = own; }
    const AllianceInfo* getGangData() const { return gangData ? &*gangData : nullptr; }
    const extraSelfData* getExtraSelfData() const { return ownData ? &*ownData : nullptr; }
    bool isOfficer() const { return ownData && ownData->memberTitle != EMT_MEMBER; }

    void signToday();
    void donateToday(int nTier);
    void setFightValLimit(std::int64_t nLimit);
    void startUpgrade(int eBuild);           // from now on
    void finishUpgrade();                    // its time is over; the server has counted the level, too
    const gangMember* getMember(userId id) const;
    void setMemberTitle(userId id, int eTitle);
    void removeMember(userId id);

private:
    void goldChange(std::int64_t nGold);

    std::optional<AllianceInfo> gangData;
    std::optional<extraSelfData> ownData;
};
