#pragma once
#include "logic/data/chat/mail_data.h"
#include "server/game_world.h"

// Writes to a player. Without a reward the mail only tells something; a fight can be watched from it.
void sendMail(gameWorld& world, playerRecord& player, MailType eType, std::string strText, std::vector<rewardEntry> tReward = {}, json fight = {});

// The mail that he answers, claims or throws away. It is gone then.
ownedMail takeMail(playerRecord& player, const serverCall& call);
