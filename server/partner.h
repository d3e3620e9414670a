#pragma once
class gameWorld;
struct playerRecord;

// Somebody of his guild whom nobody plays needs goods for a task, and gives gold and contribution for them.
void askForHelp(gameWorld& world, playerRecord& player);
