#pragma once
#include "logic/events/event_manager.h"

// ---- The guild's record: changes are orders to it.

struct ClearGangData {};                                                  // the player is in no guild any more
struct SocietyGoldChange { std::int64_t nGold = 0; };                     // the guild's fund
struct SocietyConversionChange { std::int64_t nConversion = 0; };         // the player's contribution
struct SocietyExpChange { std::int64_t nExp = 0; };
struct SocietyBuildLevelChange { int nLevel = 0; };
struct SocietyBuildLevelUpdate {};
struct SocietyNoticeSetting { std::string strNotice{}; };
struct SocietyTransfer { std::int64_t nMemberId = 0; };
struct BuildLevelChange { int nBuild = 0, nLevel = 0; };                  // the new level
struct BuildUpdateTimeChange { std::int64_t nSeconds = 0; };              // the upgrade ends so much earlier
struct ClearBuildLevelTime {};
struct UpdateGangAttrData {};

// ---- The guild's windows

struct CheckGangRankInfo {};
struct FinishCreateGang {};
struct gangRow;                                                           // see logic/network/guild.h
struct FinishSearchGang { std::vector<gangRow> tGangs; };
struct SocietyMemberSelectState { int nWidget = -1; };
struct UpdateDonateBtnState { bool bDone = false; };
struct UpdateFightValSetting {};
struct UpdateGonghuiNotice {};
struct UpdateKikoutEvent {};
