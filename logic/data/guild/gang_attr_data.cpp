/*
 * Holds the player's guild and the player's own standing in it, and keeps both up to date from
 * events. The constructor registers the handlers; the methods below change the same two records
 * directly. Either record may be absent, so each is checked before use, and a change without its
 * record is dropped. Where UpdateGangAttrData is sent, it follows the change, so that listeners
 * read the new values.
 */
#include "logic/data/guild/gang_attr_data.h"

#include "logic/events/guild.h"

gangAttrData::gangAttrData() : eventOwner("gang_attr_data") {
    onEvent<ClearGangData>([this](const auto&) { clearGangData(); });
    onEvent<SocietyGoldChange>([this](const auto& event) { goldChange(event.nGold); });
    onEvent<SocietyConversionChange>([this](const auto& event) { if (ownData) ownData->donateVal += event.nConversion; });
    onEvent<SocietyExpChange>([this](const auto& event) { if (gangData) gangData->gangExp += event.nExp; });
    onEvent<SocietyNoticeSetting>([this](const auto& event) {
        if (!gangData) return;
        gangData->gangNotice = event.strNotice;
        sendEvent(UpdateGangAttrData{});
    });
    onEvent<SocietyTransfer>([this](const auto& event) {
        if (ownData) ownData->memberTitle = EMT_MEMBER;
        if (!gangData) return;
        for (auto& member : gangData->memberDatas) {
            // Demotion has to come before promotion: the other way round, the new leader would be
            // raised and at once lowered again, and the guild would have none.
            if (member.memberTitle == EMT_LEADER) member.memberTitle = EMT_MEMBER;
            if (member.memberId == userId{event.nMemberId}) member.memberTitle = EMT_LEADER;
        }
        sendEvent(UpdateGangAttrData{});
    });
    onEvent<BuildLevelChange>([this](const auto& event) {
        // Levels are stored at the building's number minus one, and numbers outside the range are
        // ignored.
        if (gangData && event.nBuild >= EBF_HALL && event.nBuild <= ETF_WAR) gangData->buildingData[event.nBuild - 1] = event.nLevel;
    });
    onEvent<BuildUpdateTimeChange>([this](const auto& event) {
        if (!gangData) return;
        gangData->buildingUpgrade.upgradeTime -= event.nSeconds;
        sendEvent(UpdateGangAttrData{});
    });
    // Starts the record of the same building afresh; typeId is passed by value, so it survives the
    // overwriting of buildingUpgrade.
    onEvent<ClearBuildLevelTime>([this](const auto&) { if (gangData) startUpgrade(gangData->buildingUpgrade.typeId); });
}

// A record whose id is 0 or less means no guild and drops the one held.
void gangAttrData::addGangData(AllianceInfo record) {
    if (record.gangId > 0) gangData = std::move(record);
    else gangData.reset();
}

void gangAttrData::goldChange(std::int64_t nGold) {
    if (!gangData) return;
    // The gold never falls below zero: 300 with a change of -500 gives 0.
    gangData->gangGold = std::max<std::int64_t>(gangData->gangGold + nGold, 0);
    sendEvent(UpdateGangAttrData{});
}

void gangAttrData::signToday() {
    if (!ownData) return;
    ownData->signDays = ownData->getSignDays() + 1;
    ownData->lastSignTime = getTodayTimestamp();
    sendEvent(UpdateGangAttrData{});
}
void gangAttrData::donateToday(int nTier) {
    // Tiers count from 1, so tier 2 marks donateData[1] with today's timestamp.
    if (ownData && nTier >= 1 && nTier <= static_cast<int>(ownData->donateData.size())) ownData->donateData[nTier - 1] = getTodayTimestamp();
}
void gangAttrData::setFightValLimit(std::int64_t nLimit) {
    if (gangData) gangData->fightValLimit = nLimit;
}
void gangAttrData::startUpgrade(int eBuild) {
    if (!gangData) return;
    gangData->buildingUpgrade = {now(), 0, eBuild, gangData->getBuildLevel(eBuild)};
    gangData->bUpgrading = true;
}
void gangAttrData::finishUpgrade() {
    if (!gangData) return;
    // Takes the building's number out while emptying the record, as it is still needed for the
    // event.
    const int eBuild = std::exchange(gangData->buildingUpgrade, {}).typeId;
    gangData->bUpgrading = false;
    // The new level isn't written here: the BuildLevelChange handler in the constructor stores it.
    // A building at level 4 is announced with 5.
    sendEvent(BuildLevelChange{eBuild, gangData->getBuildLevel(eBuild) + 1});
    sendEvent(UpdateGangAttrData{});
}

// The pointer leads into memberDatas and must not be kept across a change of that list.
const gangMember* gangAttrData::getMember(userId id) const {
    if (!gangData) return nullptr;
    const auto it = std::ranges::find(gangData->memberDatas, id, &gangMember::memberId);
    return it == gangData->memberDatas.end() ? nullptr : &*it;
}
void gangAttrData::setMemberTitle(userId id, int eTitle) {
    if (!gangData) return;
    for (auto& member : gangData->memberDatas)
        if (member.memberId == id) member.memberTitle = eTitle;
    sendEvent(UpdateGangAttrData{});
}
void gangAttrData::removeMember(userId id) {
    // getMember also returns null without a guild, so this one check covers both cases and keeps
    // memberNumber from dropping for a stranger.
    if (!getMember(id)) return;
    std::erase_if(gangData->memberDatas, [&](const auto& member) { return member.memberId == id; });
    --gangData->memberNumber;
    sendEvent(UpdateGangAttrData{});
}
