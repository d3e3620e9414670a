/*
 * Builds the player's record, attributes and skills from replies. readUserInfo only converts;
 * parseUserInfo stores its result as the player's at login, while parseUserInfo2 hands the same
 * kind of record back for somebody else. Attributes go through readAttributes, either into
 * PlayerInfoManager under an actor number, where 0 is the hero, or into the caller's struct.
 */
#include "logic/network/read_player.h"

#include "logic/data/battle/skill_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/forging.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/network/read_equip.h"

#include <algorithm>

namespace {

void readAttributes(const replyView& attributes, player_attribute& info) {
    for (const auto& field : attributeFields) {
        if (field.pValue) info.*field.pValue = attributes.number(field.strKey);
        else info.*field.pRate = attributes[field.strKey].fraction().value_or(0);
    }
}

// Passive skills always work; of active ones the player decides.
skillEntry skillOf(int nSkillId, int nType) {
    // Type 1 gives 0 for all five uses, type 2 gives 1.
    const int nUse = nType >= 2;
    return {.SkillId = nSkillId, .Type = nType, .HangUp = nUse, .Attack = nUse, .Defense = nUse, .League = nUse, .Scuffle = nUse};
}

} // namespace

dayCounter praseBuyCoinData(std::string_view strText) { return strText.empty() ? dayCounter{getTodayTimestamp(), 0} : splitDayCounter(strText); }
// This counts what is left, so an empty text starts at refreshDefaultNumber and not at 0. A text
// that is there is split without comparing its day with today.
dayCounter praseRefreshData(std::string_view strText) { return strText.empty() ? dayCounter{getTodayTimestamp(), refreshDefaultNumber} : splitDayCounter(strText); }

UserInfo readUserInfo(const replyView& info) {
    const auto number = [&](std::string_view strKey) { return info.number<int>(strKey); };
    UserInfo user{.userId = info.id<userId>("UserId"),
                  .userName = info.text("UserName"),
                  .AccountId = info.text("AccountId"),
                  .userLevel = number("Level"),
                  .vipLevel = number("Vip"),
                  .raceId = number("RaceId"),
                  .gangId = shortGangId(info.id<std::int64_t>("AllianceId")),
                  .trainerLevel = number("TrainerLevel"),
                  .userExp = info.number("Experience"),
                  .userGold = info.number("Coin"),
                  .userMoney = info.number("Money"),
                  .honorVal = info.number("Honor"),
                  .bagSize = std::clamp(number("PackageSize"), 0, 1000),       // the bag page makes a place for each
                  .jobPoint = number("OccupationPoint"),
                  .jobDatas = splitJobData(info.text("Occupation")),
                  .skills = praseSkill(info["Skill"]),
                  .hangUpData = praseHangup(info.text("HangUpData")),
                  .hangUpSettingData = {},
                  .hangUpFastData = splitDayCounter(info.text("HangUpFastData")),
                  .dekaronData = splitDekaronData(info.text("DekaronData")),
                  .raceData = splitDayCounter(info.text("RaceData")),
                  .raceTimeData = splitRaceAttackData(info.text("RaceAttackData")),
                  .buyCoinData = praseBuyCoinData(info.text("BuyCoinData")),
                  .refreshData = praseRefreshData(info.text("RefreshData")),
                  .lotteryData = splitLotteryData(info.text("LotteryData")),
                  .onlineData = splitDayCounter(info.text("OnlineData")),
                  .chargeMoney = info.number("Amount"),
                  .dayPayment = info.number("DayPayment"),
                  .festivalPayment = info.number("FestivalPayment"),
                  .dayConsume = info.number("DayConsume"),
                  .doneTaskData = splitTaskData(info.text("TaskData")),
                  .openServerTime = info.number("OpenTime"),
                  .accountCreateTime = info.number("AddDay"),
                  .loginTime = now()};
    // A missing or unreadable setting leaves the default from the initializer.
    if (const auto nSetting = info["ConfigData"].number<int>()) user.hangUpSettingData = *nSetting;
    // Each element is a pair: [6, 2] sets chargeData[6] to 2. A pair whose first number is 0 is
    // skipped, and a later pair with the same first number replaces the earlier one.
    for (const auto& pair : info["StallList"].list())
        if (const auto tPair = pair.list(); numberAt(tPair, 0) != 0) user.chargeData[numberAt<int>(tPair, 0)] = numberAt<int>(tPair, 1);
    for (const auto& card : info["PaymentCard"].list()) {
        const auto tCard = card.list();
        user.cardData.push_back({numberAt(tCard, 0), numberAt<int>(tCard, 1)});
    }
    // The position in the list is the key, counted from 1: the first inner list fills
    // doneActivityData[1]. An empty inner list still uses up its number, and lists beyond
    // EAF_COUNT are ignored.
    int nFlag = 0;
    for (const auto& claims : info["ActivityData"].list()) {
        if (++nFlag > EAF_COUNT) break;
        for (const auto& claim : claims.list()) user.doneActivityData[nFlag].push_back(claim.number().value_or(0));
    }
    for (const auto& id : info["FestivalData"].list()) user.doneFestivalData.push_back(id.number<int>().value_or(0));
    // The keys are partner numbers as text: {"12": 300} sets buddyRelations[12] to 300. A key that
    // is no number is skipped.
    for (const auto& [strPartner, level] : info["PartnerCloseness"].fields())
        if (const auto nPartner = toNumber<int>(strPartner)) user.buddyRelations[*nPartner] = level.number<int>().value_or(0);
    return user;
}

const UserInfo* parseUserInfo(const replyView& reply) {
    const auto info = reply["UserInfo"];
    if (!info) return nullptr;
    data_manager->PlayerAttrData.addPlayerData(readUserInfo(info));
    parsePlayerInfo(0, info, false);
    // Fetched only after addPlayerData has stored the record, since the lines below use it without
    // a test for null.
    const auto* pUser = data_manager->PlayerAttrData.getMainPlayerData();
    g_shell->setAccount(std::to_string(static_cast<std::int64_t>(pUser->userId)));
    g_shell->setRoleName(pUser->userName);
    g_shell->setRoleLevel(pUser->userLevel);
    sendEvent(SavePlayerInfo{0});
    return pUser;
}

void parsePlayerInfo(int nActorId, const replyView& attributes, bool bNeedUpdate) {
    // Without this return a missing key would set every attribute of the actor to 0.
    if (attributes.fields().empty()) return;                     // "[]" says nothing about him
    readAttributes(attributes, data_manager->PlayerInfoManager.addPlayerInfo(nActorId));
    if (bNeedUpdate) sendEvent(UpdatePlayerInfoChange{nActorId});
}

void parseUserAttrbute(const replyView& reply) {
    const auto partner = reply["PartnerAttrbute"];
    // A partner without an entry in BuddyData is passed over, so no attributes are kept for him.
    if (const auto nPartner = partner["Partner"].number<int>(); nPartner && data_manager->BuddyData.getBuddyData(*nPartner)) parsePlayerInfo(*nPartner, partner);
    parsePlayerInfo(0, reply["UserAttrbute"]);
}

std::vector<skillEntry> praseSkill(const replyView& list) {
    std::vector<skillEntry> tSkills;
    for (const auto& row : list.list()) {
        if (!row.isRecord()) continue;
        const auto number = [&](std::string_view strKey) { return row.number<int>(strKey); };
        auto& skill = tSkills.emplace_back(skillOf(number("Id"), number("Type")));
        // Only type 1 takes its uses and sort places from the reply. A row of type 2 with "Attack"
        // 0 keeps the 1 from skillOf.
        if (skill.Type != 1) continue;
        skill.HangUp = number("HangUp"), skill.Attack = number("Attack"), skill.Defense = number("Defense"), skill.League = number("League");
        skill.Scuffle = number("Scuffle"), skill.Sort = number("Sort"), skill.ScuffleSort = number("ScuffleSort");
    }
    return tSkills;
}

std::vector<skillEntry> parseNewSkill(const replyView& list) {
    std::vector<skillEntry> tSkills;
    // The reply has bare ids, so the type comes from SkillData; an id without a row there is
    // dropped.
    for (const auto& id : list.list())
        if (const auto* pRow = data_manager->SkillData.get_data(id.number<int>().value_or(0))) tSkills.push_back(skillOf(pRow->skillId, pRow->type));
    return tSkills;
}

otherPlayer parseUserInfo2(const replyView& reply) {
    otherPlayer other{.user = readUserInfo(reply["UserInfo"]), .equips = parseEquipment(reply["Equipment"])};
    readAttributes(reply["UserInfo"], other.info);
    return other;
}
