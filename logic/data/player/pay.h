#pragma once
#include "logic/data/item/costs.h"
#include "logic/text/gains.h"

// Takes from the player what the server has just taken.
void pay(const cost& price);
// Every chest that was opened has used up its key.
void payKeys(const std::vector<battleBox>& tBoxes);
