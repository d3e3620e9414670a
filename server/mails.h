#pragma once
#include "logic/data/chat/mail_data.h"
#include "server/game_world.h"

// Writes to a player. Without a reward the mail only tells something; a fight can be watched from it.
void sendMail(gameWorld& world, playerRecord& player, MailType eType, std::string strText, std::vector<rewardEntry> tReward = {}, json fight = {});

// A member of his guild needs goods, and gives gold and contribution for them.
void askForHelp(gameWorld& world, playerRecord& player);
