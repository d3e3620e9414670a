/*
 * Parses the award texts of partner tasks, finds what a partner's closeness grants, and works out
 * how far the player's level has opened the partners.
 */
#include "logic/data/partner/buddy_data.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"

#include <algorithm>

buddyAward::buddyAward(std::string_view strReward) {
    const auto tFields = splitString(strReward, '_');
    // Fields that the text lacks leave their members empty, so "1_5601" sets the goods but no
    // count.
    if (tFields.size() > 1) nGoodId = toNumber<int>(tFields[1]);
    if (tFields.size() > 2) nCount = toNumber<std::int64_t>(tFields[2]);
}

const closeRow* buddyData::getCloseDataWithActorId(int nActorId, int nLevel) const {
    // A negative level is treated as 1 and one above nMostCloseness as that maximum, while 0 is
    // looked up unchanged.
    nLevel = nLevel < 0 ? 1 : std::min(nLevel, nMostCloseness);
    const auto& tRows = closes.all();
    const auto it = std::ranges::find_if(tRows, [&](const auto& row) { return row.second.nActorId == nActorId && row.second.nLevel == nLevel; });
    return it == tRows.end() ? nullptr : &it->second;
}

int buddyData::getActiveMaxBuddyId() const {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    // Ids are tried upwards from 1, which relies on level limits that do not fall as ids rise.
    // With limits 10, 20 and 30, a player of level 25 stops at id 3 and gets 2.
    if (pPlayer)
        for (int nId = 1; const auto* pRow = getBuddyData(nId); ++nId)
            if (pRow->nLevLimit > pPlayer->userLevel) return nId - 1;
    // Reached when no partner's limit is above the player's level, and also while there is no
    // player record.
    return 5;
}
