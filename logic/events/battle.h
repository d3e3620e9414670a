#pragma once
#include "logic/events/event_manager.h"
#include "logic/text/battle_info.h"

enum class BattleType { HANGUP, BOSS, PVP, JJC, TEAM, LEAGUE, MIRROR, MELEE };

// What the player wants to fight next.
struct nextBattle {
    BattleType nType = BattleType::HANGUP;
    int nMapId = 0;                       // BOSS
    userId nUserId{};                     // PVP, MIRROR, MELEE
    int nRank = 0;                        // PVP
    mailId nMailId{};                     // TEAM, JJC: the record that the mail holds
    bool bPlayOnce = false;               // back to idle battles afterwards
    action endEvent{};                    // when its replay is over
};
struct BattleNextData { nextBattle battle{}; };

struct BattleSearching {};                                                // starts the battle loop
struct BattlePlayStart {};
struct BattlePlayFinish {};
struct BattlePlaySkip {};
struct BattleShowNext { bool bShow = false; std::string strText{}; };
struct BattlePickStart { std::optional<std::int64_t> nCoin{}; battleRecord log{}; };
struct BattleDataHpChg { int nOrder = 0; };
struct BattleTypeChange {};

// What happens while a fighter acts. Hits and missiles carry what strikes.
enum ActorEventType { AET_SKILL_HIT = 1, AET_DEAD, AET_MISSILE, AET_MISSILE_END, AET_SKILL_SHOW };
struct hitInfo;
struct ActorEvent { int eType = 0; actorOrder from{}; const hitInfo* pHit = nullptr; bool bPause = false; };

struct MapWindowVisibleEvent { bool bShow = false; };
struct setHangMapIdEvent { int nMapId = 0; };
struct setMaxMapIdEvent { int nMapId = 0; };
struct UpdateSuccessRate {};

// ---- Arena, melee, team war and trials

struct RackPkStart {};                                                    // the server has accepted one, and works it out
struct RemoveRankCompeteNumber {};                                        // an arena challenge was fought
struct ShowRongyu {};
struct UpdateRongyuWindow {};
struct UpdateByBuyEquip { int nPlace = 0; };
struct UpdateChampionTrainingInit {};
struct UpdateChampionTalentInfo {};
