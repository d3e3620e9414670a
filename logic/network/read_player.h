#pragma once
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attribute.h"
#include "logic/data/player/user_info.h"
#include "logic/network/reply.h"

// The player in replies, and other players.

// The "UserInfo" of a login becomes the player's record, with the hero's attributes; none without that key.
const UserInfo* parseUserInfo(const replyView& reply);
UserInfo readUserInfo(const replyView& info);

// An actor's attributes, all of them: a missing one is 0.
void parsePlayerInfo(int nActorId, const replyView& attributes, bool bNeedUpdate = true);
// What nearly every operation on equipment, careers and partners brings: new attributes of the hero, and of a partner.
void parseUserAttrbute(const replyView& reply);

// Gold purchases made, and free forging refreshes left. Without a text today has just begun.
dayCounter praseBuyCoinData(std::string_view strText);
dayCounter praseRefreshData(std::string_view strText);

std::vector<skillEntry> praseSkill(const replyView& list);
std::vector<skillEntry> parseNewSkill(const replyView& list);    // of ids: newly learned, and used nowhere yet

struct otherPlayer {
    UserInfo user;
    player_attribute info;
    std::vector<equipRecord> equips;
};
otherPlayer parseUserInfo2(const replyView& reply);
