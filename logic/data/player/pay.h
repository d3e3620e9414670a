#pragma once
#include "logic/data/item/costs.h"

// Takes from the player what the server has just taken.
void pay(const cost& price);
