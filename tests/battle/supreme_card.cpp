#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "tests/kit/player.h"

TEST(SupremeCard, lastsThirtyDaysFromTheLastPurchase) {
    const player one;
    const auto& manager = data_manager->ActivityDataManager;
    EXPECT_FALSE(manager.checkExtremeCardStateing());
    const auto nValid = now() - 30 * nDaySeconds + 1, nOver = nValid - 1;
    struct { std::vector<cardEntry> tCards; bool bValid; } const cases[] = {
        {{}, false}, {{{nValid, 1}}, false}, {{{nValid, 8}}, true}, {{{nOver, 8}}, false}, {{{nValid, 8}, {nOver, 8}}, false}, {{{nOver, 8}, {nValid, 8}, {nOver, 1}}, true},
    };
    for (const auto& [tCards, bValid] : cases) {
        UserInfo record;
        record.cardData = tCards;
        data_manager->PlayerAttrData.addPlayerData(record);
        EXPECT_EQ(manager.checkExtremeCardStateing(), bValid);
    }
}
