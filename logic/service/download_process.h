#pragma once
#include "logic/time.h"

// The resource update's share of a main tick.
void downloadprocess(tickTime dt);
