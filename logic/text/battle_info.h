#pragma once
#include "logic/text/equip_texts.h"
#include "logic/text/gains.h"

#include <algorithm>
#include <compare>
#include <cstdint>
#include <memory>

// A fighter's place: side times ten plus slot, both from 1. Side 1 is the player's, on the left.
struct actorOrder {
    int nOrder = 0;
    int side() const { return nOrder / 10; }
    int slot() const { return nOrder % 10; }
    auto operator<=>(const actorOrder&) const = default;
};

struct buffEntry {
    int nBuffId = 0, nAttriId = 0;
    std::int64_t nValue = 0;
    int nBufferType = 0, nBuffCount = 0;                    // 0 a buff, 1 a debuff; its layers
    static constexpr auto fields = std::tuple(&buffEntry::nBuffId, &buffEntry::nAttriId, &buffEntry::nValue, &buffEntry::nBufferType, &buffEntry::nBuffCount);
    bool operator==(const buffEntry&) const = default;
};
struct windowEntry {
    int nSkillId = 0, nAttriId = 0;
    std::int64_t nValue = 0;
    static constexpr auto fields = std::tuple(&windowEntry::nSkillId, &windowEntry::nAttriId, &windowEntry::nValue);
    bool operator==(const windowEntry&) const = default;
};
struct skillUse {
    int nSkillId = 0;                                       // 0 a plain attack
    std::int64_t nValue = 0;                                // for the user's own hit points
    int nReplaceId = 0;
    static constexpr auto fields = std::tuple(&skillUse::nSkillId, &skillUse::nValue, &skillUse::nReplaceId);
    bool operator==(const skillUse&) const = default;
};

// What one fighter does or suffers in a step. Only the first entry of a step acts: it has round, skills and recover.
struct stepEntry {
    int round = 0;
    actorOrder order;
    std::vector<buffEntry> buffers1;
    std::vector<windowEntry> windows1;
    skillUse skills;
    bool bMainSkill = false, bTarget = false, bHit = false, bStrike = false, bBlock = false;
    std::vector<int> buffers2;
    std::vector<std::int64_t> hutrs, bloods, reflects;      // one of each for every hit
    std::vector<windowEntry> windows2;
    std::int64_t recover = 0;
    bool operator==(const stepEntry&) const = default;
};
using battleStep = std::vector<stepEntry>;

struct battleActor {
    int nType = 0;                                          // 0 the hero, 1 a partner, 2 a monster
    int nActorId = 0, nRaceId = 0;
    std::string Name;
    std::int64_t HP = 0;
    int Level = 0;
    std::vector<equipLook> Equips;
    static constexpr auto fields = std::tuple(&battleActor::nType, &battleActor::nActorId, &battleActor::nRaceId, &battleActor::Name, &battleActor::HP, &battleActor::Level, &battleActor::Equips);
    bool operator==(const battleActor&) const = default;
};

// Where the player's character fights, and how well.
struct hangUpRecord {
    int Max_Map = 0;
    double Success = 0;              // share of battles won
    int Continous = 0;               // won (above 0) or lost in a row
    double Last_Begin_Time = 0, last_Cost_Time = 0;
    int Cur_Map = 0;
    static constexpr auto fields = std::tuple(&hangUpRecord::Max_Map, &hangUpRecord::Success, &hangUpRecord::Continous, &hangUpRecord::Last_Begin_Time, &hangUpRecord::last_Cost_Time, &hangUpRecord::Cur_Map);
    bool operator==(const hangUpRecord&) const = default;
};
// Only a text of exactly six parts counts.
inline hangUpRecord praseHangup(std::string_view strText) { return std::ranges::count(strText, ':') == 5 ? readJoined<hangUpRecord>(strText, ":") : hangUpRecord(); }
// The share is told in hundredths; 0 would mean that nobody knows it.
inline std::string joinHangup(hangUpRecord record) {
    record.Success = std::clamp(std::round(record.Success * 100) / 100, 0.01, 1.0);
    return writeJoined(record, ":");
}

enum EBattleType { EBT_HANGUP = 1, EBT_BOSS, EBT_RACE_PK, EBT_MAIL_RECORD };
struct battleResult { int Win = 0; std::optional<std::int64_t> Coin, Exp; int Level = 0; int Type = 0; };

// One finished battle as the server worked it out.
struct battleInfo {
    std::array<std::vector<battleActor>, 2> actors;
    std::vector<battleStep> detail;
    std::optional<hangUpRecord> hangup;                     // the rest comes with the player's own battles only
    std::optional<std::vector<propEntry>> props;
    std::optional<std::vector<dropEquip>> equips;
    std::vector<battleBox> boxs;
    battleResult result;
};

// It is read once and never changes; whoever plays a part of it keeps it alive.
using battleRecord = std::shared_ptr<const battleInfo>;
using stepRecord = std::shared_ptr<const battleStep>;
