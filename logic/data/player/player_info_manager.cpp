/*
 * Files attribute records by actor id; only addPlayerInfo creates one, while a lookup of an
 * unknown actor gives null.
 */
#include "logic/data/player/player_info_manager.h"

player_attribute& playerInfoManager::addPlayerInfo(int nActorId) {
    auto& info = playerInfos[nActorId];
    // A record that the map has just made still carries -1.
    info.nActorId = nActorId;
    return info;
}

const player_attribute* playerInfoManager::getPlayerInfoByRoleId(int nActorId) const {
    const auto it = playerInfos.find(nActorId);
    return it == playerInfos.end() ? nullptr : &it->second;
}
