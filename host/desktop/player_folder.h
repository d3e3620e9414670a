#pragma once
#include <string>

// Where a player's settings and heroes stay from one start to the next: the folder that the desktop gives to games. It belongs to
// this process until it ends; throws when another game is running there. Empty when there can be no such folder.
std::string openPlayerFolder();

// One for a game that keeps nothing, to be removed at its end. What games that were killed have left goes now.
std::string openPassingFolder();
