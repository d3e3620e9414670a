#pragma once
#include "logic/text/battle_info.h"
#include "logic/ui/kit/widget.h"

// How qualities, races and worn equipment look.

std::string_view getQualityBackRes(int nQuality);       // behind a row or card; a godly piece has that of an orange one
std::string_view getQualityIconRes(int nQuality);       // the frame around an icon; empty for a quality without one
textColour getQualityNameColor(int nQuality);
std::string getItemColorStrWithQuality(int nQuality);   // for rich text

std::string costText(std::int64_t nHeld, std::int64_t nNeed);   // "held/need" as rich text, the need green or red
std::string getBoxString(const battleBox& box);         // a found treasure chest, as the battle log tells it

int getRaceIdWithCreateIndex(int nSlot);                // the race at a place of the role creation
std::string getRaceIcon(int nRaceId);
std::string getRandomName();

// ---- Figures. A unit is a piece of the figure; its name alone tells the host which part it replaces.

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
