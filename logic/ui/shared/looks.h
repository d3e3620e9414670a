#pragma once
#include "logic/text/battle_info.h"
#include "logic/ui/kit/widget.h"

// How qualities, costs and races look.

std::string_view getQualityBackRes(int nQuality);       // behind a row or card; a godly piece has that of an orange one
std::string_view getQualityIconRes(int nQuality);       // the frame around an icon; empty for a quality without one
textColour getQualityNameColor(int nQuality);
std::string getItemColorStrWithQuality(int nQuality);   // for rich text

std::string costText(std::int64_t nHeld, std::int64_t nNeed);   // "held/need" as rich text, the need green or red
std::string getBoxString(const battleBox& box);         // a found treasure chest, as the battle log tells it

std::string getRaceIcon(int nRaceId);
