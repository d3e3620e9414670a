#pragma once
#include "logic/data/player/player_attribute.h"

#include <map>

// The combat attributes of the hero and his partners, by actor id, as far as replies have brought them.
class playerInfoManager {
public:
    player_attribute& addPlayerInfo(int nActorId);               // made at its first use
    const player_attribute* getPlayerInfoByRoleId(int nActorId) const;
    const player_attribute* getMainPlayerInfo() const { return getPlayerInfoByRoleId(0); }
    void clear() { playerInfos.clear(); }

private:
    std::map<int, player_attribute> playerInfos;
};
