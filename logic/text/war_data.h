#pragma once
#include "logic/text/battle_info.h"

// The fight as one text, "left&right&steps". Reading gives false when there are not three parts, and counts the
// targets whose entry ends before the damage.
bool readWarData(std::string_view strText, battleInfo& info, int* pWithoutHurts = nullptr);
std::string writeWarData(const battleInfo& info);
// A name that held one of the separators would shift every field after it; the full-width signs look the same.
std::string withoutSeparators(std::string_view strName);
