#pragma once
#include <string>

// Where a player's settings and heroes stay from one start to the next: the folder that the desktop gives to games. It belongs to
// this process until it ends; throws when another game is running there. Empty when there can be no such folder.
std::string openPlayerFolder();
