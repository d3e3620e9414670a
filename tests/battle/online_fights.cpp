// The fights of a real player on the game server.
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/ui/battle/battle_logic.h"
#include "tests/kit/online_player.h"

namespace {

// Logs in and opens the battle page on construction. The level must be raised first, since the
// login event is sent right after it.
struct fightingPlayer : onlinePlayer {
    fightingPlayer() {
        change([](playerRecord& record) { record.info.userLevel = 20; });   // enough for the first boss
        sendEvent(LoginFinishEvent{});
        sendEvent(ChangeWindowEvent{WI_BATTLE});
    }
    // Lets time run in steps of 0.01 s until the condition holds or the seconds are used up. The
    // last question after the loop still counts a condition met by the final step. As the
    // condition is asked before each step, it may also act, as the tap on the message box below
    // does.
    bool until(const std::function<bool()>& holds, double fSeconds = 120) {
        for (; fSeconds > 0 && !holds(); fSeconds -= 0.01) one.pass(0.01);
        return holds();
    }
    // Waits out a running fight before it waits for a new one; otherwise the fight already playing
    // would count as the next. If none plays, the first wait ends at once.
    bool toNextBattle() {
        return until([] { return !getBattleLogic()->isPlaying(); }) && until([] { return getBattleLogic()->isPlaying(); });
    }
};

} // namespace

TEST(OnlineFights, goOnWhateverTheServerAnswers) {
    fightingPlayer player;
    gNetwork->fIdleLimit = 0.2;
    ASSERT_TRUE(player.toNextBattle());
    for (const auto eKind : {serverFault::refuse, serverFault::cut, serverFault::garbage, serverFault::status, serverFault::split, serverFault::stall}) {
        SCOPED_TRACE(eKind);
        player.one.server.addFault({.eKind = eKind, .nCode = eKind == serverFault::status ? 500 : 4711, .strOperation = "ZkMain.HangUp"});
        // The box is tapped away whenever it shows, so the wait goes on to the end of the fight
        // that was playing when the fault was set.
        EXPECT_TRUE(player.until([&] {
            if (player.one.sees("ui_ty_tishikuang")) player.one.tap("ui_ty_tishikuang/Button_1");
            return !getBattleLogic()->isPlaying();
        }));
        EXPECT_TRUE(player.toNextBattle());
    }
}

TEST(OnlineFights, bringABossAndTheNextMap) {
    fightingPlayer player;
    const auto& PlayerAttrData = data_manager->PlayerAttrData;
    ASSERT_TRUE(player.toNextBattle());
    player.one.tap("mainscene/ui_zc_Button_7");
    player.one.tap("ui_ditu/Button_2");
    ASSERT_TRUE(player.toNextBattle());
    EXPECT_EQ(player.one.text("mainscene/liaotianbase/Text_2_1"), "BOSS");
    // The map to hang on is already 1002 while the boss's fight plays; the plate's name is checked
    // only in the fight after it.
    EXPECT_EQ(PlayerAttrData.getHangMapId(), 1002);
    ASSERT_TRUE(player.toNextBattle());
    EXPECT_EQ(player.one.text("mainscene/gkname"), "风车小径");
    ASSERT_TRUE(player.until([] { return !getBattleLogic()->isBattleUnderWay(); }));

    // A copy, not a reference, so that the new login can't change the values it is compared with.
    const auto now = *PlayerAttrData.getMainPlayerData();
    player.loginAgain();
    const auto fresh = *PlayerAttrData.getMainPlayerData();
    EXPECT_EQ(now.userLevel, fresh.userLevel);
    EXPECT_EQ(now.userExp, fresh.userExp);
    EXPECT_EQ(now.userGold, fresh.userGold);
    EXPECT_EQ(now.hangUpData.Max_Map, fresh.hangUpData.Max_Map);
}
