#pragma once
#include "logic/events/event_manager.h"

// ---- The player's record. The five changes are orders to it; "UpdatePlayerAttrData" tells everybody else.

struct UpdatePlayerAttrData {};
struct UpdatePlayerGoldChange { std::int64_t nGold = 0; };
struct UpdatePlayerMoneyChange { std::int64_t nMoney = 0; };
struct UpdatePlayerHonorValChange { std::int64_t nHonor = 0; };
struct UpdatePlayerExpChange { std::optional<std::int64_t> nExp{}; std::optional<int> nLevels{}; };   // gained
struct UpdatePlayerLevelChange { int nLevels = 0; };

// Attributes of an actor: 0 the hero, 1 to 5 a partner.
struct UpdatePlayerInfoChange { int nActorId = 0; };
struct SavePlayerInfo { int nActorId = 0; };
struct CountPlayerInfo {};

struct UpdatePropItemInfo {};

// ---- Careers, skills and partners

struct SkillChange {};
