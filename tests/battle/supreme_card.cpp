/*
 * Checks how long the card holds and what the player pays around its end. The first test feeds
 * lists of purchases to the client's data alone; the other two let a card run out between a
 * request and its answer, or between a question and its confirmation. In both the diamonds must
 * stay as they were until he has agreed to the real price.
 */
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/battle.h"
#include "logic/ui/battle/boss_purchase.h"
#include "tests/kit/night_owl.h"

TEST(SupremeCard, lastsThirtyDaysFromTheLastPurchase) {
    const player one;
    const auto& manager = data_manager->ActivityDataManager;
    EXPECT_FALSE(manager.checkExtremeCardStateing());
    // Exactly thirty days after the purchase the card is over; one second less and it still holds.
    const auto nValid = now() - 30 * nDaySeconds + 1, nOver = nValid - 1;
    // Only entries of kind 8 count, and among them the last in the list decides: a valid one
    // followed by an outdated one is false. A later entry of kind 1 changes nothing.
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

// It ends between the server's word and its arrival.
TEST(SupremeCard, paysForWhatWasAskedInItsTime) {
    nightOwl he;
    he.change([](gameWorld& world, playerRecord& his) { his.info.cardData.push_back({world.now(), EXTREME_CARD_CHARGE}); });
    const auto& record = data_manager->PlayerAttrData;
    // Both values are read before the purchase, while the card still holds; the end is the moment
    // after which the answer is heard.
    const auto nEnd = getCardEnd(*record.getMainPlayerData(), EXTREME_CARD_CHARGE), nMoney = record.getMainPlayerData()->userMoney;
    he.hearAfter(nEnd, onBuyBoss{});
    EXPECT_EQ(record.getMainPlayerData()->userMoney, nMoney);
    // The server's own record is checked too, since the client's could agree with the old sum by
    // itself.
    he.one.server.change([&](playerRecord& his) { EXPECT_EQ(his.info.userMoney, nMoney); });
}

// It ends while he thinks about the question, which has told him 0 diamonds.
TEST(SupremeCard, isNoLongerPromisedWhenItHasEnded) {
    for (const bool bBoss : {false, true}) {
        // The card is dated so that 600 seconds are left. The 700 that pass below put it 100
        // seconds beyond its end while the question is open.
        strongPlayer he([](gameWorld& world, playerRecord& his) { isRich(world, his), his.info.cardData.push_back({world.now() - nCardSeconds + 600, EXTREME_CARD_CHARGE}); });
        he.goTo(WI_BATTLE);
        const auto nMoney = he.record().userMoney;
        bBoss ? gHostCalls->enter(onBossBuy) : he.one.tap("mainscene/ui_zc_Button_6");
        const auto question = [&] { return he.one.text("ui_ty_tishikuang/kszd/Text_3"); };
        EXPECT_NE(question().find(bBoss ? "花费0钻石" : "消耗0钻石"), std::string::npos) << question();
        he.one.host.clock.pass(700);
        he.one.pass(0.1);
        he.one.waitForAnswers();
        he.tap("ui_ty_tishikuang/kszd/bt_confirm");
        EXPECT_EQ(he.record().userMoney, nMoney);
        // Confirming the outdated question buys nothing; it is asked again with the price without
        // the card, 30 for the boss and 20 for the other purchase.
        EXPECT_NE(question().find(bBoss ? "花费30钻石" : "消耗20钻石"), std::string::npos) << question();
    }
}
