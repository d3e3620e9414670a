#pragma once
#include "server/gains.h"

// Rewards that a player claims. Pieces that his bag has no room for refuse the whole claim.
json grantRewards(gameWorld& world, playerRecord& player, const std::vector<rewardEntry>& tRewards);

// A reward of an activity, by the rule that the client shows; without an id the one that he may have now. It is his at once;
// noting the claim is left to the caller, as each activity notes it differently.
json grantAward(gameWorld& world, playerRecord& player, int eMode, std::optional<int> nActivityId = {});

// What a new day, a new week and another festival begin anew, and what the turntable owes him when it has closed.
void renewActivities(gameWorld& world, playerRecord& player);
