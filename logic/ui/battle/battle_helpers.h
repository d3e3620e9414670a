#pragma once
#include "logic/config.h"
#include "logic/globals.h"
#include "logic/text/battle_info.h"

#include <algorithm>

// Where fighters stand, and how the battle's view counts time and turns.

inline constexpr int nFramePerSecond = 60;
inline double getTimeScale() { return g->fTimeScale; }
inline void setTimeScale(double f) { g->fTimeScale = std::max(f, 0.125); }
inline tickTime scaled(tickTime n) { return seconds(seconds(n) * getTimeScale()); }

std::optional<point3> getActorPos(actorOrder order);             // none outside the ten places

enum EActorTagType { EATT_Buff = 1, EATT_XueTiao, EATT_ZhuShou, EATT_DaZhao };
std::string_view getActorTagName(int eTag);

tickTime getActionTime(std::string_view strAction);              // of an action that only shows something

// ---- The battle log

std::string_view getNameColor(int nSide);
std::string getSkillName(int nSkillId);                          // as rich text
void addLog(std::vector<std::string> tLines, bool bReplace = false);
