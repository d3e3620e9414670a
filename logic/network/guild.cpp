/*
 * Writes the guild requests that need an id converted, and carries accepted answers over into
 * local state. Most answers bring no new totals, so the reads work out the change themselves from
 * the request's own fields and the data tables, then pass it on through GangAttrData, pay or an
 * event. Ids are short on this side and full on the wire: recoverGangId widens them for sending
 * and readGangId shortens what comes back. Membership is kept in two places, which setGang writes
 * together, and four of the requests use leaveWhenOut to clear it on a refusal.
 */
#include "logic/network/guild.h"

#include "logic/account.h"
#include "logic/data/data_manager.h"
#include "logic/data/guild/gonghui_boss_data.h"
#include "logic/data/guild/gonghui_shop_item_data.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/data/user/user_data.h"
#include "logic/events/guild.h"
#include "logic/network/read_player.h"
#include "logic/text/result_codes.h"
#include "logic/text/text.h"

#include <algorithm>

namespace {

// Widens a short id for the request. A number counts as short when it is positive and shortGangId
// leaves it unchanged; it is then combined with the last server's id, or with 0 if there is none.
// Everything else, such as 0, a negative number or an id that is already full, gives 0.
std::int64_t recoverGangId(std::int64_t nShortId) {
    const bool bShort = nShortId > 0 && shortGangId(nShortId) == nShortId;
    const auto nFullId = bShort ? fullGangId(nShortId, data_manager->UserData.getLastServersId().value_or(0)) : 0;
    print(text("recoverGangId ", nShortId, " ", nFullId));
    return nFullId;
}
// A negative id is raised to 0 before it is shortened.
std::int64_t readGangId(const replyView& row) {
    const auto nFullId = std::max<std::int64_t>(row.id<std::int64_t>("AllianceId"), 0);
    print(text("shortGangId ", nFullId, " ", shortGangId(nFullId)));
    return shortGangId(nFullId);
}

// The player's record and gAccount each hold the short id, so a change of guild has to go through
// here to keep them equal. 0 stands for no guild.
void setGang(std::int64_t nShortId) {
    data_manager->PlayerAttrData.setGangId(nShortId);
    gAccount->nTeamId = nShortId;
}

void leaveWhenOut(int nCode) {
    // network::open also reports CODE_FAILED when no readable code came, so a lost answer must not
    // cost the player his guild.
    if (nCode == CODE_FAILED) return;
    setGang(0);
    sendEvent(UpdateKikoutEvent{});
    sendEvent(ClearGangData{});
}

// A list that tests false gives nullopt, which callers can tell from a list that came without
// rows. Entries that are not records are skipped: two records with a plain number between them
// give two rows.
template <class Row, class F> std::optional<std::vector<Row>> readGangRows(const replyView& list, F read) {
    if (!list) return {};
    std::vector<Row> tRows;
    for (const auto& row : list.list())
        if (row.isRecord()) tRows.push_back(read(row));
    return tRows;
}

std::optional<std::vector<gangRow>> parseRecommendGangData(const replyView& reply) {
    return readGangRows<gangRow>(reply["AllianceList"], [](const replyView& row) { return gangRow{readGangId(row), row.text("Name"), row.number<int>("Level"), row.number<int>("Number")}; });
}

// The values go by position, so their order has to match gangMember.
gangMember readGangMember(const replyView& row) {
    return {row.id<userId>("UserId"), row.text("UserName"), row.number<int>("Level"), row.number("Force"), row.number("Dedicate"), row.number<int>("Flag"), row.number("Offline")};
}

// Designated initialisers must follow the order in which AllianceInfo declares its fields. Without
// a member list the guild is still returned, with no members in it.
AllianceInfo readGang(const replyView& info) {
    return {.gangId = readGangId(info),
            .gangName = info.text("Name"),
            .gangLevel = info.number<int>("Level"),
            .memberNumber = info.number<int>("Number"),
            .gangNotice = info.text("Notice"),
            .gangExp = info.number("Experience"),
            .gangGold = info.number("Coin"),
            .gangBuild = info.number("Build"),
            .fightValLimit = info.number("ForceLimit"),
            .buildingData = splitBuildingData(info.text("ArchitectureData")),
            .buildingUpgrade = splitBuildUpgradeData(info.text("UpgradeData")),
            .bUpgrading = info.number("Upgrade") != 0,
            .memberDatas = readGangRows<gangMember>(info["MemberList"], readGangMember).value_or(std::vector<gangMember>())};
}

// Compares calendar stamps, not elapsed time: a hunt from 23:59 is no longer of today two minutes
// later.
bool isOfToday(const gangBossText& boss) { return dayStampOf(boss.time) == getTodayTimestamp(); }

} // namespace

// ---- Looking for one

void onSearchGang::write(requestText& text) const { text.add("AllianceId", recoverGangId(toNumber<std::int64_t>(strGangId).value_or(0))); }
std::optional<std::vector<gangRow>> onSearchGang::read(const replyView& reply) const {
    auto found = parseRecommendGangData(reply);
    // A list without rows still counts as a finished search; only without a list is the event left
    // out, and the asker gets nullopt.
    if (found) sendEvent(FinishSearchGang{*found});
    return found;
}
std::optional<std::vector<gangRow>> onGetRecommendGangData::read(const replyView& reply) const { return parseRecommendGangData(reply); }

gangRankList onGetGangRankData::read(const replyView& reply) const {
    return {reply.text("SelfInfo"), readGangRows<gangRankRow>(reply["RankList"], [](const replyView& row) {
                return gangRankRow{row.number<int>("Rank"), readGangId(row), row.text("Name"), row.number<int>("Level"), row.text("Main")};
            })};
}

// ---- In and out

void onJoinGang::write(requestText& text) const { text.add("AllianceId", recoverGangId(nGangId)); }
void onJoinGang::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    // The answer is not asked for the guild's id: the short id of the request is stored as it is.
    setGang(nGangId);
    sendEvent(FinishCreateGang{});
}

void onCreateGang::read(const replyView& reply) const {
    // Here the id is new, so it can only come from the answer, and it is shortened before it is
    // stored.
    setGang(readGangId(reply));
    parseUserAttrbute(reply);
    pay({.nMoney = nCreateGangMoney});
    sendEvent(FinishCreateGang{});
}

void onQuitGang::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    // The same clearing as in leaveWhenOut, but without UpdateKikoutEvent, as the player left by
    // his own request.
    setGang(0);
    sendEvent(ClearGangData{});
}

// ---- At home

void onGetSelfGangData::read(const replyView& reply) const {
    auto& gang = data_manager->GangAttrData;
    // The guild and the player's own part are taken independently: if one is missing, what
    // GangAttrData holds of it is not touched here. The event goes out in either case.
    if (const auto info = reply["AllianceInfo"]; info.isRecord()) gang.addGangData(readGang(info));
    if (const auto own = reply["SelfInfo"]; own.isRecord())
        gang.addExtraSelfData({own.number("Build"), own.number("Dedicate"), own.number<int>("Flag"), own.number<int>("SignDays"), own.number("SignTime"), splitDonationData(own.text("DonationData"))});
    sendEvent(UpdateGangAttrData{});
}
void onGetSelfGangData::refused(int nCode) const { leaveWhenOut(nCode); }

rewardResult onGangSign::read(const replyView&) const {
    auto& gang = data_manager->GangAttrData;
    const auto* pOwn = gang.getExtraSelfData();
    // The award goes by the sign days held before signToday is called, so keep this order. Without
    // own data or a matching row the day is still marked as signed, but the result is empty and
    // nothing is credited.
    const auto* pRow = pOwn ? data_manager->GangData.getNextSign(pOwn->getSignDays()) : nullptr;
    gang.signToday();
    if (!pRow) return {};
    sendEvent(SocietyConversionChange{pRow->donationAward});
    data_manager->PlayerAttrData.goldChange(pRow->goldAward);
    return {.coin = pRow->goldAward, .conversion = pRow->donationAward};
}
void onGangSign::refused(int nCode) const { leaveWhenOut(nCode); }

void onGangDonate::read(const replyView&) const {
    // Row 0 cannot be chosen. With four rows in donateData, 1 to 3 would pass; the check also
    // keeps the index below inside the array.
    if (nTypeId < 1 || nTypeId >= static_cast<int>(std::size(donateData))) return;
    const auto& tier = donateData[nTypeId];
    data_manager->GangAttrData.donateToday(nTypeId);
    // One donation counts twice with the same donateVal, as the player's contribution and as the
    // guild's gold. What he pays for it is taken separately by pay.
    sendEvent(SocietyConversionChange{tier.donateVal});
    sendEvent(SocietyGoldChange{tier.donateVal});
    pay({.nGold = tier.nGold, .nMoney = tier.nMoney});
}
void onGangDonate::refused(int nCode) const { leaveWhenOut(nCode); }

void onStoreBuy::read(const replyView&) const {
    const auto* pItem = data_manager->gonghuiShopItemData.get_data(nItemId);
    // For goods that the table does not know, nothing is charged or added here, even though the
    // server accepted the purchase.
    if (!pItem) return;
    // Prices are positive in the table and events carry the change, hence the minus: a price of 50
    // is sent as -50.
    sendEvent(SocietyConversionChange{-pItem->conversion});
    data_manager->PropData.addNewData(pItem->itemId, 1);
    sendEvent(UpdatePropItemInfo{});
}

// ---- For its officers

void onUpgradeGangBuilding::read(const replyView&) const {
    auto& gang = data_manager->GangAttrData;
    const auto* pGang = gang.getGangData();
    // The cost belongs to the level the building has now, so the row is fetched before
    // startUpgrade. Without a guild or a row, neither the upgrade nor its cost is noted.
    const auto* pRow = pGang ? data_manager->GangData.getBuildDataByTypeIdAndLevel(nTypeId, pGang->getBuildLevel(nTypeId)) : nullptr;
    if (!pRow) return;
    gang.startUpgrade(nTypeId);
    sendEvent(SocietyGoldChange{-pRow->uplevelCost});
}

void onBuildAddSpeedUplevel::read(const replyView&) const {
    // Time and price are fixed amounts; nTypeId matters only to the request.
    sendEvent(BuildUpdateTimeChange{nAddSpeedSeconds});
    pay({.nMoney = nAddSpeedMoney});
}

void onGonghuiNotice::read(const replyView&) const {
    sendEvent(SocietyNoticeSetting{sNotice});
    sendEvent(UpdateGonghuiNotice{});
}
void setGangFightValLimit::read(const replyView&) const {
    data_manager->GangAttrData.setFightValLimit(fightVal);
    sendEvent(UpdateFightValSetting{});
}

void onGonghuiReject::read(const replyView&) const {
    // The event carries a change, so the loss of experience is sent as a negative number.
    sendEvent(SocietyExpChange{-nRejectExp});
    data_manager->GangAttrData.removeMember(memberId);
}
void onGonghuiTransfer::read(const replyView&) const { sendEvent(SocietyTransfer{static_cast<std::int64_t>(memberId)}); }
void onSetManager::read(const replyView&) const { data_manager->GangAttrData.setMemberTitle(memberId, bAppoint ? EMT_VICE_LEADER : EMT_MEMBER); }

// ---- The boss

// The boss that was reached stays for the next day; everything else is of today or begins anew.
gangBossState onBoss::read(const replyView& reply) const {
    const auto strBoss = reply.text("BossData");
    const auto told = splitBossData(strBoss);
    // The counters of the answer hold only for a hunt of today. An empty text is ruled out first,
    // since told would then describe no boss.
    if (!strBoss.empty() && isOfToday(told)) return {reply.number<int>("Boss"), reply.number<int>("Attend"), reply.number<int>("Inspire"), told};
    const auto* pFirst = data_manager->gonghuiBossData.get_data(gonghuiBossData::nFirstBossId);
    // Fields that are not named keep their defaults, so boss, attend and inspire are 0. If the
    // text of yesterday names boss 3, the new state has bossId 3 and both times set to now.
    return {.bossData = {.time = now(), .bossId = strBoss.empty() ? gonghuiBossData::nFirstBossId : told.bossId, .hp = pFirst ? pFirst->hp : 0, .startTime = now()}};
}
void onBoss::refused(int nCode) const { leaveWhenOut(nCode); }

// He may have pressed the day before: the first hunt of a day is free.
void onOpenBoss::read(const replyView&) const { sendEvent(SocietyGoldChange{-getOpenBossCost(isOfToday(boss) ? boss.openCount : 0)}); }
void onInspire::read(const replyView&) const { pay({.nMoney = nInspireMoney}); }

std::vector<bossHurtRow> onBossHurtRank::read(const replyView& reply) const {
    std::vector<bossHurtRow> tRows;
    // The rank is the place in the list, not a field of the answer: the size before the push plus
    // one, so 1 for the first row. The server's order must therefore be kept. Negative damage is
    // shown as 0.
    for (const auto& row : reply["RankList"].list()) tRows.push_back({static_cast<int>(tRows.size()) + 1, row.text("UserName"), std::max<std::int64_t>(row.number("Hurt"), 0)});
    if (tRows.empty()) tRows.push_back({.rank = 1});
    return tRows;
}
