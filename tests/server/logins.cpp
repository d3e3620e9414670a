// Who may come in, and as whom.
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/bag.h"
#include "logic/network/mail.h"
#include "logic/network/profile.h"
#include "tests/kit/online_player.h"

TEST(Logins, aSessionEndsWithTheNextLogin) {
    onlinePlayer he;
    // The first session is put back after a second login. One replaced by a newer login gets
    // CODE_OTHER_DEVICE, while a forged one gets CODE_LOGIN_AGAIN.
    const auto strFirst = gNetwork->strSession;
    he.loginAgain();
    EXPECT_TRUE(he.ask(onGetForging()));
    const auto strSecond = std::exchange(gNetwork->strSession, strFirst);
    EXPECT_EQ(he.ask(onGetForging()).nCode, CODE_OTHER_DEVICE);
    for (const std::string strForged : {"", "0", "0123456789abcdef0123456789abcdef"}) {
        gNetwork->strSession = strForged;
        EXPECT_EQ(he.ask(onGetForging()).nCode, CODE_LOGIN_AGAIN);
    }
    gNetwork->strSession = strSecond;
    EXPECT_TRUE(he.ask(onGetForging()));
}

// Whoever closes the game for eight hours is paid for them; so is he whose phone only slept.
TEST(Logins, aSleepingPhoneLosesNoHours) {
    onlinePlayer he;
    const auto getGold = [] { return data_manager->PlayerAttrData.getMainPlayerData()->userGold; };
    const auto wait = [&](double fSeconds) {
        he.one.host.clock.set(he.one.host.clock.now() + fSeconds);
        he.ask(onMailNumber{});                          // the game goes on where it stood
    };
    const auto nGold = getGold();
    // Five hours pass in steps of 300 seconds with a request after each, so the login that follows
    // finds no long absence to pay for.
    for (int i = 0; i < 60; ++i) wait(300);              // he is there, and would be paid for his fights
    he.loginAgain();
    EXPECT_EQ(getGold(), nGold);
    // Now eight hours pass in one piece. The request at their end doesn't use up the claim: the
    // login after it still pays, and a further login adds nothing.
    wait(8 * 3600);
    he.loginAgain();
    const auto nPaid = getGold();
    EXPECT_GT(nPaid, nGold);
    he.loginAgain();
    EXPECT_EQ(getGold(), nPaid) << "once";
}

TEST(Logins, oneRoleForAnAccount) {
    onlinePlayer he;
    EXPECT_FALSE(he.ask(onCreate{"晚风", 1}));
    // This login goes to an account that has no role yet, and the requests below are made on its
    // behalf until a role is created.
    EXPECT_EQ(he.ask(onLogin{.nServerId = 1, .strAccountId = "another"}).nCode, CODE_NO_ROLE);
    EXPECT_EQ(he.ask(onGetForging()).nCode, CODE_NO_ROLE);
    for (const auto* strName : {"", "云中鹤", "听雪学徒", "a b", "a&b"}) EXPECT_FALSE(he.ask(onCreate{strName, 1})) << strName;
    EXPECT_FALSE(he.ask(onCreate{"晚风", 99})) << "there is no such race";
    // The refused attempt with race 99 must not have used up the name.
    EXPECT_TRUE(he.ask(onCreate{"晚风", 2}));
    EXPECT_EQ(he.ask(onGetUserInfo{userId{10001}})->user.userName, "云中鹤");
}

TEST(Logins, tooOldAClient) {
    onlinePlayer he;
    EXPECT_TRUE(he.ask(onCheckVersion{1, "1.0.0"}));
    EXPECT_EQ(he.ask(onCheckVersion{1, "0.9.12"}).nCode, CODE_OLD_VERSION);
}
