#pragma once
#include "logic/data/player/user_info.h"

enum ESkillUse { ESU_HANGUP = 1, ESU_ATTACK, ESU_DEFENSE, ESU_LEAGUE, ESU_SCUFFLE };
// Where a skill says how it is used, by ESkillUse. League and melee use theirs in an order instead of having a main skill.
struct skillLoadout { int skillEntry::* pState; int skillEntry::* pOrder = nullptr; };
inline constexpr skillLoadout skillLoadouts[] = {
    {nullptr}, {&skillEntry::HangUp}, {&skillEntry::Attack}, {&skillEntry::Defense}, {&skillEntry::League, &skillEntry::Sort}, {&skillEntry::Scuffle, &skillEntry::ScuffleSort}};
inline constexpr int nLoadoutPlaces = 5;
