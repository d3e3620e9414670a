/*
 * Turns the server's memory into JSON and back, and moves the times in it when the clock was set
 * back. The conversions are generated field by field, each record after those it contains, because
 * the compiler must already know how to convert a field's type. setBack goes the same way: it
 * writes the memory as JSON, walks through its numbers and reads the result again, so no record
 * has to say which of its fields are times.
 */
#include "server/world_memory.h"

using nlohmann::json;

// A list that has grown since it was written begins with what was written, and an absent value stays absent.
template <class T, std::size_t n> struct nlohmann::adl_serializer<std::array<T, n>> {
    static void to_json(json& to, const std::array<T, n>& list) { to = json::array_t(list.begin(), list.end()); }
    static void from_json(const json& from, std::array<T, n>& list) {
        // Stored lists of another length are accepted: of 3 entries for an array of 5, all 3 are
        // read and the last 2 places keep their values; of 5 entries for an array of 3, the last 2
        // are dropped.
        for (std::size_t i = 0; i < std::min(n, from.size()); ++i) from.at(i).get_to(list[i]);
    }
};
template <class T> struct nlohmann::adl_serializer<std::optional<T>> {
    static void to_json(json& to, const std::optional<T>& value) { to = value ? json(*value) : json(); }
    static void from_json(const json& from, std::optional<T>& value) {
        if (!from.is_null()) value = from.get<T>();
    }
};

// A record and all of its fields: with one too few the last line doesn't compile. A field that is new gets its default when an
// older record is read, so one that changes its meaning needs a new name.
#define KEPT(Record, ...)                                                \
    NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Record, __VA_ARGS__) \
    inline void expectAllFields(const Record& record) { [[maybe_unused]] const auto& [__VA_ARGS__] = record; }

// The names of the fields are the keys in the JSON, so renaming one here loses what was kept under
// the old name. A key that no longer has a field is skipped.
KEPT(jobEntry, curJobType, curJobLevel, maxJobPoints)
KEPT(skillEntry, SkillId, Type, HangUp, Attack, Defense, League, Scuffle, Sort, ScuffleSort, Info)
KEPT(hangUpRecord, Max_Map, Success, Continous, Last_Begin_Time, last_Cost_Time, Cur_Map)
KEPT(dayCounter, dayTime, number)
KEPT(dekaronCounter, dayTime, number, buy)
KEPT(raceAttack, time, duration)
KEPT(lotteryEntry, receiveTamp, buyCount)
KEPT(cardEntry, nTime, nChargeId)
KEPT(doneTask, nId, nDay)
KEPT(trainingRecord::training, nLevel, nExp)
KEPT(trainingRecord, nMax, nCurrent, nExpansions, trainings)
KEPT(UserInfo, userId, userName, AccountId, userLevel, vipLevel, raceId, gangId, trainerLevel, userExp, userGold, userMoney, honorVal, bagSize, jobPoint, jobDatas, skills, hangUpData, hangUpSettingData,
     hangUpFastData, dekaronData, raceData, raceTimeData, buyCoinData, refreshData, lotteryData, onlineData, chargeMoney, dayPayment, festivalPayment, dayConsume, chargeData, cardData, doneTaskData,
     doneActivityData, doneFestivalData, openServerTime, accountCreateTime, loginTime, buddyRelations, championTrainingData)

KEPT(attrEntry, extraAttrId, extraAttrVal)
KEPT(godlyEntry, godlyId, godlyLevel, godlyExp)
KEPT(dropEquip, EquipmentId, GoodsId, Quality, SellGold, Delete, StrengthLevel, AttrbuteData, GodlyData, StoneHoleNum, GemStoneData, Bind)
template <class Piece> concept hasAnotherField = requires { Piece{dropEquip(), 0, {}}; };
// Structured bindings can't take fields from a base and its derived class together, so KEPT
// doesn't fit here. Instead a third initialiser is tried: it is one too many for the base and
// nActorId, and only a further field would make room for it.
static_assert(!hasAnotherField<ownedEquip>, "it is to be named here");
// The fields of the base and nActorId lie side by side in one object, so neither may use a name of
// the other.
inline void to_json(json& to, const ownedEquip& piece) { to_json(to, static_cast<const dropEquip&>(piece)), to["nActorId"] = piece.nActorId; }
inline void from_json(const json& from, ownedEquip& piece) { from_json(from, static_cast<dropEquip&>(piece)), piece.nActorId = from.value("nActorId", piece.nActorId); }

KEPT(ownedPartner, bBattle, trained, offered, nHearts)
KEPT(partnerSubTask, nGoodId, nCount, nHelp, nDone)
KEPT(partnerTask, nKuId, nTaskState, nOpenTime, nTaskIndex, nTaskId, tSubTasks)
KEPT(marketOffer, itemType, itemId, itemNumber, priceType, priceNumber, discount)
KEPT(storeData, consumeDay, maxLevel, consumeMoney, marketData, refreshTime, refreshNumber, autoRefreshTime)
KEPT(rewardEntry, type, id, num)
KEPT(ownedMail, nId, nTime, eType, strText, tReward, help, asker, strFight)
KEPT(meleeState::opponent, id, eWin)
KEPT(meleeState, nStart, opponents, claimed, nWins)
KEPT(teamWarState, nRegistered, bCaptain, members)
KEPT(extraSelfData, buildVal, donateVal, memberTitle, signDays, lastSignTime, donateData)
KEPT(gangStanding, own, nLeft)
KEPT(leagueText, time, maxId, id, state, startTime, sweepTime)
KEPT(talentState, talentId, level, active)
KEPT(trialsRecord, league, nTrainTime, talents, mirrors)
KEPT(playerRecord::chargeOrder, nChargeId, eState)
KEPT(countedTime, nDay, nFestival)
KEPT(playerRecord, info, goods, equips, partners, store, task, nAsked, offers, mails, melee, war, gang, trials, orders, usedCodes, nTurntablePoints, counted, nLastSeen, nSlept)

KEPT(gangMember, memberId, memberName, memberLevel, fightVal, donateVal, memberTitle, offlineTime)
KEPT(buildingUpgrade, upgradeTime, speedTime, typeId, level)
KEPT(AllianceInfo, gangId, gangName, gangLevel, memberNumber, gangNotice, gangExp, gangGold, gangBuild, fightValLimit, buildingData, buildingUpgrade, bUpgrading, memberDatas)
KEPT(gangBossText, time, openCount, bossId, hp, startTime)
KEPT(ownedGang::hunter, nInspired, nHurt)
KEPT(ownedGang, info, boss, bHunted, nHuntedUntil, hunters, nNextGuest, putOut)

KEPT(worldMemory, players, rivals, gangs, ladder, nOpenTime, nLastId, nLatest)

json toJson(const worldMemory& memory) { return memory; }
// Missing fields get their defaults, so even an empty object is a memory, but null throws. That is
// why worldFile::read answers for an empty table itself.
worldMemory readMemory(const json& kept) { return kept.get<worldMemory>(); }

namespace {

// Moments are known by their size. An amount that happens to lie among them loses less than the clock has lost.
void setMomentsBack(json& kept, std::int64_t nLatest, std::int64_t nNow) {
    constexpr std::int64_t nFurthest = 24 * 3600;        // nothing is planned for later than that
    if (kept.is_structured()) {
        for (auto& part : kept) setMomentsBack(part, nLatest, nNow);
    } else if (kept.is_number() && kept > nNow && kept <= nLatest + nFurthest) {
        // With nLatest 1000000 and nNow 900000, 950000 becomes 900000, 1000300 becomes 900300, and
        // 1086401 stays, being more than a day ahead. nLatest itself, which is part of the memory,
        // becomes nNow.
        kept = nNow + std::max<std::int64_t>(kept.get<std::int64_t>() - nLatest, 0);
    }
}

} // namespace

// Expects nNow to be before nLatest; a later one would push planned moments further away. memory
// is replaced only at the end, so it is unchanged if the reading throws.
void setBack(worldMemory& memory, std::int64_t nNow) {
    auto kept = toJson(memory);
    setMomentsBack(kept, memory.nLatest, nNow);
    memory = readMemory(kept);
}
