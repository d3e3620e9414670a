#include "logic/data/activity/activity_data_manager.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"
#include "logic/time.h"

// The last one bought counts.
bool activityDataManager::checkExtremeCardStateing() const {
    bool bValid = false;
    if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData())
        for (const auto& card : pPlayer->cardData)
            if (card.nChargeId == EXTREME_CARD_CHARGE) bValid = now() - card.nTime < 30 * nDaySeconds;
    return bValid;
}
