#pragma once
#include "logic/text/battle_info.h"

#include <string>
#include <vector>

// How a hero and what he wears look in 3D. A unit is a piece of the figure; its name alone tells the host which part it replaces.

std::string getSuitPartName(int nRaceId, int nPart);    // what a race wears where nothing is worn; empty for rings and the like
int getSuitPartByName(std::string_view strUnit);        // the part whose default unit this is, else 0
// What the other hand of an armed figure holds: a piece that matches the weapon, or never anything.
enum class offHand { matching, empty };
// The units of a figure, in the order in which it puts them on.
std::vector<std::string> avatarUnits(int nRaceId, const std::vector<equipLook>& tWorn, offHand eOffHand = offHand::matching);
void dressAvatar(int nObject, int nRaceId, const std::vector<equipLook>& tWorn, offHand eOffHand = offHand::matching);
std::vector<equipLook> getWornLooks(int nActorId);      // what this actor of the player wears
int getWeaponType(const std::vector<equipLook>& tWorn);
std::string getStandAnimation(int nWeaponType);         // how one stands depends on what one holds; empty where the tables don't say
std::vector<int> getActionsWithType(int nWeaponType);   // the animation of each kind of action; [0] is unused
