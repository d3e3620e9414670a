/*
 * Follows a tap on a boss through to its outcome: a fight, a ticket, an offer to buy an attempt,
 * or the way to recharging. The fixture puts a player with chosen VIP level, diamonds and
 * purchases into the data manager, and a listener writes down the events that the boss code sends.
 * Since the listener reads the player data at the moment an event arrives, the tests can also tell
 * whether the data was changed before the others were told. The server is canned, so a purchase
 * can be granted or refused at will.
 */
#include "logic/data/data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"
#include "logic/events/activity.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/game.h"
#include "logic/ui/battle/boss_purchase.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/player.h"

namespace {

// An owner without any handlers, registered in place of the city window and the battle logic so
// that their class names can be found.
struct noWindow final : eventOwner {
    noWindow() : eventOwner("noWindow") {}
};

// What a tap on the boss leads to.
struct bossListener final : eventOwner {
    // Events are appended to one text in the order they come, so a single comparison also catches
    // one too many or a wrong order.
    bossListener() : eventOwner("bossListener") {
        onEvent<BattleNextData>([this](const auto& next) { strHeard += "fight " + std::to_string(next.battle.nMapId); });
        onEvent<ShowItemInfo>([this](const auto& item) { strHeard += "ticket " + std::to_string(*item.nItemNum); });
        onEvent<ShowConfirmationWindow>([this](const auto& asked) { strHeard += asked.strText; });
        // Notes the highest map as it is when the event arrives, not as it is when the test ends.
        onEvent<UpdateTaskInfo>([this](const auto&) { strHeard += "gifts after " + std::to_string(data_manager->PlayerAttrData.getMaxMapId()) + " "; });
        onEvent<OpenChargeWindow>([this](const auto&) { strHeard += " charge"; });
        onEvent<UpdatePlayerAttrData>([this](const auto&) { nMoneySeen = data_manager->PlayerAttrData.getMainPlayerData()->userMoney; });
    }
    std::string strHeard;
    std::int64_t nMoneySeen = 0;
};

class BossPurchase : public testing::Test {
protected:
    BossPurchase() {
        server.serve();
        for (const auto* strClass : {"uiMajorCityWindow", "battleLogic"}) gClasses->add<noWindow>(strClass);
        // Sent last: the server has to serve and both classes have to be registered before the
        // login sets things going.
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
    }
    // VIP 0 may buy two a day, for 30 and 40 diamonds.
    void become(int nVipLevel, int nMoney, int nBought, bool bCard = false) {
        UserInfo hero;
        // The purchases carry today's timestamp, so that they count for today.
        hero.vipLevel = nVipLevel, hero.userMoney = nMoney, hero.dekaronData = {getTodayTimestamp(), 0, nBought};
        hero.hangUpData = {.Max_Map = 1002, .Cur_Map = 1001};
        if (bCard) hero.cardData = {{now() - 100, EXTREME_CARD_CHARGE}};
        data_manager->PlayerAttrData.addPlayerData(hero);
    }
    // Forgets what was heard before, so the result holds only what this one tap has caused.
    std::string clickBoss() {
        heard.strHeard.clear();
        gHostCalls->enter([] { onClickBoss(1002); });
        return heard.strHeard;
    }

    cannedServer server;
    player one;
    bossListener heard;
};

} // namespace

TEST_F(BossPurchase, offersWhatThePlayerMayHave) {
    become(0, 100, 0);
    EXPECT_EQ(clickBoss(), "今天第1次购买挑战次数将花费30钻石，确定继续？(您是VIP0，今天还可以购买2次)");
    // The second purchase of the day costs 40, so 39 diamonds are one too few.
    become(0, 39, 1);
    EXPECT_EQ(clickBoss(), "钻石不足，是否进行充值");
    become(0, 100, 2);
    EXPECT_EQ(clickBoss(), "你是VIP0,可以购买2次(已用完)\\n下一级VIP1,可以购买3次\\n你是否要充值提升VIP等级?");
    // Confirming this dialog leads to recharging and not to a purchase, as the day's two are used
    // up.
    one.tap("kszd/bt_confirm");
    EXPECT_TRUE(heard.strHeard.ends_with(" charge"));
    // No level follows VIP 15, so the text must not promise one.
    become(15, 100, 99);
    EXPECT_EQ(clickBoss().find("下一级"), std::string::npos);
    // With the card the attempt costs 0 diamonds, but the daily limit of two still applies.
    become(0, 0, 0, true);
    EXPECT_EQ(clickBoss(), "今天第1次购买挑战次数将花费0钻石，确定继续？(您是VIP0，今天还可以购买2次)");

    changPropNumber(8001, 4);
    EXPECT_NE(clickBoss(), "ticket 4");              // free ones go first
    // The order is shown step by step: free purchases come before tickets, tickets before paid
    // purchases, and an attempt already in hand starts the fight without asking.
    become(0, 0, 2, true);
    EXPECT_EQ(clickBoss(), "ticket 4");
    become(0, 100, 0);
    EXPECT_EQ(clickBoss(), "ticket 4");
    data_manager->PlayerAttrData.addDekaronBossNumber(playerAttrData::PROP);
    EXPECT_EQ(clickBoss(), "fight 1002");
}

TEST_F(BossPurchase, takesThePriceBeforeItTellsAnybody) {
    become(0, 100, 0);
    clickBoss();
    one.tap("kszd/bt_confirm");
    one.waitForAnswers();
    EXPECT_EQ(server.takeRequest(), "_Service=ZkMain.BuyBoss&_View=Json");
    EXPECT_EQ(data_manager->PlayerAttrData.getDekaronBossNumber(), 1);
    // 100 less the 30 of the first purchase, read while the event was being handled: the price was
    // taken before anybody was told.
    EXPECT_EQ(heard.nMoneySeen, 70);
    server.setAnswer([](const std::string&) { return R"({"Code":-1})"; });
    // Confirms directly, without the dialog. The refused purchase must neither add an attempt nor
    // take diamonds.
    onBossBuyConfirm();
    one.waitForAnswers();
    EXPECT_EQ(data_manager->PlayerAttrData.getDekaronBossNumber(), 1);
    EXPECT_TRUE(isMoneyEnough(70));
}

TEST_F(BossPurchase, aWonBossOpensTheNextMap) {
    become(0, 0, 0);
    auto& hero = data_manager->PlayerAttrData;
    hero.addDekaronBossNumber(playerAttrData::PROP, 2);
    // A lost fight opens no map and uses up no attempt; both are still there afterwards.
    EXPECT_EQ(onClickBossEnd({.Win = 0, .Type = EBT_BOSS}, 1002), std::nullopt);
    EXPECT_TRUE(one.host.hasPrinted("dekaronFail"));
    EXPECT_EQ(hero.getDekaronBossNumber(), 2);
    // Winning on 1002 uses one attempt and makes 1003 both the map he hangs on and the highest
    // one.
    EXPECT_EQ(onClickBossEnd({.Win = 1, .Type = EBT_BOSS}, 1002), 1003);
    EXPECT_EQ(hero.getDekaronBossNumber(), 1);
    EXPECT_EQ(std::pair(hero.getHangMapId(), hero.getMaxMapId()), std::pair(1003, 1003));
    EXPECT_EQ(onClickBossEnd({.Win = 1, .Type = EBT_BOSS}, 1001), 1002);   // an old one opens nothing new
    EXPECT_EQ(std::pair(hero.getHangMapId(), hero.getMaxMapId()), std::pair(1002, 1003));
    // Both victories are announced, and the first already with 1003, so the highest map is raised
    // before the event goes out.
    EXPECT_EQ(heard.strHeard, "gifts after 1003 gifts after 1003 ");
}
