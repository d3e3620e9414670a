#pragma once
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "server/game_world.h"
#include "tests/kit/city_player.h"

// A well-equipped hero of level 50, VIP 3, for whom everything is open; and what more the test wants of him.
class strongPlayer : public cityPlayer {
public:
    explicit strongPlayer(const std::function<void(gameWorld&, playerRecord&)>& more = [](auto&, auto&) {}) : cityPlayer([&](gameWorld& world, playerRecord& his) {
        his.info.userLevel = 50, his.info.vipLevel = 3, his.info.userMoney = 1000, his.info.honorVal = 1000;
        world.grant("40000_61504101_1|40000_61504103_1|40000_61504105_1");
        for (auto& piece : his.equips) piece.nActorId = 0;
        more(world, his);
    }) {}
    bool isEnabled(std::string_view strPath) const { return one.host.widgets.at(one.host.widgets.findPath(strPath)).bEnabled; }
    std::string picture(std::string_view strPath) const { return one.host.widgets.at(one.host.widgets.findPath(strPath)).strPicture; }
    void refuse(std::string strOperation, int nTimes = 1) { one.server.addFault({.eKind = serverFault::refuse, .nCode = 2001, .strOperation = std::move(strOperation), .nTimes = nTimes}); }
    const UserInfo& record() const { return *data_manager->PlayerAttrData.getMainPlayerData(); }
};
