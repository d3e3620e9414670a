#pragma once
#include "logic/config.h"
#include "logic/game.h"
#include "logic/globals.h"
#include "logic/network/login.h"
#include "server/player_record.h"
#include "tests/kit/player.h"

// A player who has logged in on the stand-in server with a hero of his own, and does everything by requests alone.
class onlinePlayer {
public:
    explicit onlinePlayer(int nRaceId = 1, configuration settings = quietSettings(), desktopSettings wanted = {}) : one(settings, std::move(wanted)) {
        g->bWaitForServer = true;
        EXPECT_EQ(ask(onLogin{.nServerId = 1, .strDeviceId = g_shell->getDeviceID()}).nCode, CODE_NO_ROLE);
        EXPECT_EQ(ask(onCreate{"云中鹤", nRaceId}).nCode, CODE_OK);
    }

    // The answer, as soon as it is there; it takes no game time worth the name.
    template <class Request> replyTo<Request> ask(Request request) {
        std::optional<replyTo<Request>> answer;
        gNetwork->send(std::move(request), [&](const auto& came) { answer = came; });
        while (!answer) one.pass(0.01);
        return *answer;
    }
    void loginAgain() {
        clearGameData();
        ASSERT_EQ(ask(onLogin{.nServerId = 1, .strDeviceId = g_shell->getDeviceID()}).nCode, CODE_OK);
    }
    void give(std::string_view strRewards) {
        one.server.grant(strRewards);
        loginAgain();
    }
    // change([](playerRecord& his) { his.info.userLevel = 20; }); see gameServer::change
    template <class F> void change(F f) {
        one.server.change(f);
        loginAgain();
    }

    player one;
};
