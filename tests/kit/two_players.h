/*
 * Switches one running game between accounts by logging in with a device id made from the
 * account's name. The same name therefore leads back to the same account, and a new one gets its
 * hero on first use.
 */
#pragma once
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "server/game_world.h"
#include "tests/kit/online_player.h"

// Accounts that take turns in one game:
//     twoPlayers they;
//     they.as("甲一", [](gameWorld&, playerRecord& his) { his.info.userLevel = 20; });
//     they.as("乙二");
struct twoPlayers : onlinePlayer {
    userId as(const std::string& strName, const std::function<void(gameWorld&, playerRecord&)>& change = {}) {
        const auto login = [&] {
            // Nothing of the previous account may stay behind in the client.
            clearGameData();
            return ask(onLogin{.nServerId = 1, .strDeviceId = "device of " + strName}).nCode;
        };
        if (login() == CODE_NO_ROLE) ask(onCreate{strName, 1});
        // The change is made on the server, so a second login has to fetch it.
        if (change) one.server.change(change), login();
        return data_manager->PlayerAttrData.getMainPlayerData()->userId;
    }
};
