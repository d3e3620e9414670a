#pragma once
#include "logic/text/battle_info.h"

#include <string>
#include <vector>

// How a hero and what he wears look in 3D. A unit is a piece of the figure; its name alone tells the host which part it replaces.

std::string getSuitPartName(int nRaceId, int nPart);    // what a race wears where nothing is worn; empty for rings and the like
int getSuitPartByName(std::string_view strUnit);        // the part whose default unit this is, else 0
// A whole outfit has default units where nothing is worn, and beside a weapon only what matches it. A listed one is just the pieces
// worn, and beside a weapon nothing.
enum class outfit { whole, listed };
// The units of a figure, in the order in which it puts them on.
std::vector<std::string> avatarUnits(int nRaceId, const std::vector<equipLook>& tWorn, outfit eOutfit = outfit::whole);
void dressAvatar(int nObject, int nRaceId, const std::vector<equipLook>& tWorn, outfit eOutfit = outfit::whole);
std::vector<equipLook> getWornLooks(int nActorId);      // what this actor of the player wears
int getWeaponType(const std::vector<equipLook>& tWorn);
std::string getStandAnimation(int nWeaponType);         // how one stands depends on what one holds; empty where the tables don't say
std::vector<int> getActionsWithType(int nWeaponType);   // the animation of each kind of action; [0] is unused
