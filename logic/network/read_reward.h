#pragma once
#include "logic/data/chat/mail_data.h"
#include "logic/network/reply.h"
#include "logic/text/gains.h"

// What replies grant. The player has it as soon as it was read; the record that comes back is for the window that shows it.

// "Prop" and "Box" of many replies, none without their key.
std::optional<std::vector<propEntry>> parseBagProp(const replyView& reply, bool bNotAutoAdd = false);
std::optional<std::vector<battleBox>> parseBox(const replyView& reply);

rewardResult parseReward(const replyView& reply);
rewardResult parseGift(const replyView& reply);                  // a gift chain's: pieces may have been sold at once

// Puts the listed mails into mailData.
void parseMailInfo(const replyView& reply);
