/*
 * Compares the hero's attributes before and after a change and sends a floating line for each
 * difference. SavePlayerInfo stores a copy as the baseline, and UpdatePlayerInfoChange measures
 * against it and then renews it. Both events are heeded for actor 0 alone.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/events/event_owner.h"
#include "logic/events/player.h"
#include "logic/events/ui.h"

#include <cmath>

namespace {

// The order here is the order of the lines; a change of an attribute that isn't listed is not
// told.
constexpr int propertyTextDatas[] = {EPAI_STRENGTH,  EPAI_INTELLIGENCE, EPAI_DEXTERITY, EPAI_VITALITY, EPAI_ATTACKDOWN, EPAI_ATTACKUP,  EPAI_HITVAL,
                                     EPAI_DODGEVAL,  EPAI_CRITVAL,      EPAI_TOUGHNESS, EPAI_ARMORVAL, EPAI_SUNDERVAL,  EPAI_BLOCKVAL, EPAI_HPMAX};

} // namespace

// Tells the player what has just changed about his hero: a floating line for each attribute.
class propertyChangeManager final : public eventOwner {
public:
    propertyChangeManager() : eventOwner("property_change_manager") {
        onEvent<SavePlayerInfo>([this](const auto& event) { if (event.nActorId == 0) saveOldHeroProperty(); });
        onEvent<UpdatePlayerInfoChange>([this](const auto& event) { if (event.nActorId == 0) propertyChangeMaozi(); });
    }

private:
    void saveOldHeroProperty() {
        const auto* pHero = data_manager->PlayerInfoManager.getMainPlayerInfo();
        // The whole record is copied, since a pointer would show the new values by the time they
        // are compared.
        oldProperty = pHero ? std::optional(*pHero) : std::nullopt;
    }
    void propertyChangeMaozi() {
        const auto* pHero = data_manager->PlayerInfoManager.getMainPlayerInfo();
        if (!oldProperty || !pHero) return;
        // A new number makes a new group key, so lines of an earlier change that still wait are
        // dropped.
        ++nBatch;
        for (const int nAttrId : propertyTextDatas) {
            // Rounded to whole points: from 10 to 12.6 is told as 3, from 10 to 10.3 not at all.
            const auto nChange = std::llround(pHero->getBaseAttrVal(nAttrId) - oldProperty->getBaseAttrVal(nAttrId));
            const auto* pRow = data_manager->ItemData.getEquipAttrData(nAttrId);
            if (nChange != 0) sendEvent(AddMaoziInfo{{maoziGroupKey::attributes, nBatch}, pRow ? pRow->name : "", nChange});
        }
        saveOldHeroProperty();
    }

    std::optional<player_attribute> oldProperty;   // none before the first login
    std::int64_t nBatch = 0;                       // the lines of one change stay together
};

void addPropertyChangeManager(classTable& tClasses) { tClasses.add<propertyChangeManager>(); }
