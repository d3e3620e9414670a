#pragma once
#include "logic/data/item/costs.h"
#include "logic/text/gains.h"

// Takes from the player what the server has just taken.
void pay(const cost& price);
// Gives him what it has just given: gold, diamonds, honour and guild contribution.
void credit(const rewardResult& won);
// Every chest that was opened has used up its key.
void payKeys(const std::vector<battleBox>& tBoxes);
