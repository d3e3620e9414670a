// Guilds: those of the players, and a few that the server plays.
#include "server/guild.h"

#include "logic/data/guild/boss_buil_addition.h"
#include "logic/data/guild/boss_hurt.h"
#include "logic/data/guild/gang_data.h"
#include "logic/data/guild/gonghui_boss_data.h"
#include "logic/data/guild/gonghui_shop_data.h"
#include "logic/data/guild/gonghui_shop_item_data.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/shop/vip.h"
#include "logic/text/text.h"
#include "server/attributes.h"
#include "server/mail.h"

#include <algorithm>

namespace {

constexpr std::int64_t nLongFight = 45;                                      // seconds: whoever plays is heard of at each of his fights
constexpr double fBlows = 0.004;                                             // of the fight value, each second

// The pointer leads into a vector: adding or removing a member makes it stale. Null if he isn't in
// this guild.
gangMember* memberOf(ownedGang& gang, userId id) {
    const auto it = std::ranges::find(gang.info.memberDatas, id, &gangMember::memberId);
    return it == gang.info.memberDatas.end() ? nullptr : &*it;
}

// Those whom nobody plays come and go, each by a clock of his own.
std::int64_t secondsAway(const gameWorld& world, const gangMember& member) {
    // Only members with a player behind them have an offlineTime; gangOf() stamps it at each
    // visit. 44 seconds of silence still count as present, 45 are given as 45.
    if (member.offlineTime > 0) {
        const auto nSilent = world.now() - member.offlineTime;
        return nSilent < nLongFight ? 0 : nSilent;
    }
    // A round lasts one, two or three days, depending on the id, which also shifts its beginning.
    // In the first half he is there, in the second his absence grows: with a round of 86,400
    // seconds, second 60,000 of it gives 16,800.
    const auto nId = static_cast<std::int64_t>(member.memberId), nRound = nDaySeconds * (1 + nId % 3);
    return std::max<std::int64_t>((world.now() + 7919 * nId) % nRound - nRound / 2, 0);
}

// Sets only id, name, level and strength. offlineTime isn't given, because 0 there is what tells
// such a member from a player.
gangMember memberFrom(const gameWorld& world, const playerRecord& rival) { return {rival.info.userId, rival.info.userName, rival.info.userLevel, heroAttributes(world.tables, rival).fightVal}; }

// Guilds that were there before the first player. The strongest among those whom nobody plays are in the highest; every fifth
// is in none and waits for a player's.
void seedGangs(gameWorld& world) {
    // A world that was loaded with its guilds keeps them; seeding happens only when there are
    // none.
    if (!world.gangs.empty()) return;
    std::vector<std::pair<int, int>> tOrder;
    for (const auto& [nId, row] : world.tables.gangSeeds.all()) tOrder.emplace_back(row.nLevel, nId);
    std::ranges::sort(tOrder, std::greater());
    const auto& tRivals = world.getRivals();
    std::size_t nRival = 0;
    for (const auto& [nLevel, nId] : tOrder) {
        const auto& row = *world.tables.gangSeeds.get_data(nId);
        auto& info = world.gangs[nId].info;
        info.gangId = nId, info.gangName = row.strName, info.gangLevel = row.nLevel, info.gangNotice = row.strNotice, info.fightValLimit = row.nLimit;
        info.gangGold = 2000 * row.nLevel;
        info.buildingData = {row.nLevel, row.nLevel, row.nLevel, row.nLevel, 0, 0};
        for (int i = 0; i < row.nMembers && nRival < tRivals.size(); ++nRival) {
            // The added tenth moves the gap along so that it isn't the same place in each ten: 0
            // and 5 stay out, then 14 and 19, then 23 and 28. nRival goes on without ++i here, so
            // whoever is skipped takes no seat.
            if ((nRival + nRival / 10) % 5 == 0) continue;
            auto& member = info.memberDatas.emplace_back(memberFrom(world, tRivals[nRival]));
            // i counts the seats already filled: the first has given 900 and leads, the second 870
            // and is his deputy, the third 840.
            member.donateVal = 900 - 30 * i, member.memberTitle = i == 0 ? EMT_LEADER : i == 1 ? EMT_VICE_LEADER : EMT_MEMBER;
            ++i;
        }
    }
}

// A level without a row has no places, so isFull() holds and nobody can join.
int placesOf(const gameWorld& world, const AllianceInfo& info) {
    const auto* pRow = world.tables.gangs.getLevelDataByLevel(info.gangLevel);
    return pRow ? pRow->maxMember : 0;
}
bool isFull(const gameWorld& world, const AllianceInfo& info) { return static_cast<int>(info.memberDatas.size()) >= placesOf(world, info); }

// A guild that a player founded finds members, one every few minutes.
void welcomeGuests(gameWorld& world, ownedGang& gang) {
    constexpr std::int64_t nBetween = 240;
    // Guilds from the seed table got their members in seedGangs() and take no guests.
    if (world.tables.gangSeeds.get_data(static_cast<int>(gang.info.gangId))) return;
    // Catches up on the time since the last visit, one guest for every 240 seconds that have
    // passed, as far as there are places and candidates.
    while (gang.nNextGuest <= world.now()) {
        gang.nNextGuest += nBetween;
        std::vector<gangMember> tGuests;
        // A guest must be in no guild at all, must not have been put out of this one, and must be
        // above its limit, as joinGang() asks of a player.
        for (const auto& rival : world.getRivals())
            if (!gang.putOut.contains(rival.info.userId) && std::ranges::none_of(world.gangs, [&](auto& one) { return memberOf(one.second, rival.info.userId) != nullptr; }))
                if (auto guest = memberFrom(world, rival); guest.fightVal > gang.info.fightValLimit) tGuests.push_back(std::move(guest));
        // Moving the clock on from now ends the loop and drops the turns that were missed.
        // Otherwise a place that falls free later would be filled at once by all the guests that
        // had piled up.
        if (tGuests.empty() || isFull(world, gang.info)) gang.nNextGuest = world.now() + nBetween;
        else gang.info.memberDatas.push_back(tGuests[static_cast<std::size_t>(world.draw(0, static_cast<int>(tGuests.size()) - 1))]);
    }
}

void finishUpgrade(const gameWorld& world, AllianceInfo& info) {
    const auto& running = info.buildingUpgrade;
    if (!info.bUpgrading) return;
    const auto* pRow = world.tables.gangs.getBuildDataByTypeIdAndLevel(running.typeId, running.level);
    // Bought time counts as time passed. If a level takes 3600 seconds, 1000 passed and 1800
    // bought make 2800 and it goes on; another 1800 bought make 4600 and it is done. Without a row
    // it is finished at once.
    if (pRow && world.now() - running.upgradeTime + running.speedTime < pRow->uplevelCostTime) return;
    // running refers to the field that the next line clears, so the level has to be raised first.
    // The types count from 1, the array from 0.
    ++info.buildingData[running.typeId - 1];
    info.buildingUpgrade = {}, info.bUpgrading = false;
}

// ---- The hunt

const gangBossRow& bossOf(const gameWorld& world, const ownedGang& gang) { return *world.tables.gangBosses.getBoss(gang.boss.bossId); }

// The greatest hurt first; those with equal hurt keep the order in which the guild holds them.
std::vector<std::pair<userId, std::int64_t>> rankHunters(const ownedGang& gang) {
    std::vector<std::pair<userId, std::int64_t>> tHurts;
    for (const auto& [id, hunter] : gang.hunters) tHurts.emplace_back(id, hunter.nHurt);
    std::ranges::stable_sort(tHurts, std::greater(), &std::pair<userId, std::int64_t>::second);
    return tHurts;
}

// openCount counts the hunts of the day: it sets the price of the next one and tells huntUntil()
// whether the evening's is still due.
void openBoss(const gameWorld& world, ownedGang& gang, std::int64_t nStart) {
    ++gang.boss.openCount;
    gang.boss.hp = bossOf(world, gang).hp;
    gang.boss.startTime = gang.nHuntedUntil = nStart;
    gang.bHunted = true;
    // The last hunt's figures stay until here, so its ranking can still be read after its end.
    gang.hunters.clear();
    // Those whom nobody plays join by themselves if they are there at this moment. Naming the
    // entry is enough to create it, without hurt or inspiration. Players have to attend, unless
    // the caller enters them.
    for (const auto& member : gang.info.memberDatas)
        if (member.offlineTime == 0 && secondsAway(world, member) == 0) gang.hunters[member.memberId];
}

// Everybody's share goes by his place, and a player's comes by mail. The next boss is stronger.
void finishHunt(gameWorld& world, ownedGang& gang) {
    constexpr double fGold = 2000;                       // for each level of the boss
    const auto& boss = bossOf(world, gang);
    const auto* pAddition = world.tables.bossAdditions.get_data(gang.info.getBuildLevel(ETF_HUNTER));
    const bool bWon = gang.boss.hp == 0;
    int nRank = 0;
    for (const auto& [id, nHurt] : rankHunters(gang)) {
        auto* pMember = memberOf(gang, id);
        // Whoever has left the guild or did no harm is passed over before the rank is raised, so
        // he leaves no gap in the places.
        if (!pMember || nHurt <= 0) continue;
        const auto& band = *world.tables.bossBands.getData(++nRank);
        const auto nContribution = getHuntContribution(boss, band.contribution, pAddition ? pAddition->addition : 0, gang.hunters[id].nInspired);
        auto* pPlayer = world.findPlayer(id);
        // For those whom nobody plays the contribution is added to the member's record directly. A
        // player gets his as part of the mail, and his record isn't touched here.
        if (!pPlayer || pPlayer->isRival()) {
            pMember->donateVal += nContribution;
            continue;
        }
        // A lost hunt pays three tenths of the gold and essence, but the full contribution. For a
        // boss of level 5 and a coin of 1 in the band that is 10,000 gold when won and 3000 when
        // lost.
        const double fWorth = boss.level * (bWon ? 1 : 0.3);
        sendMail(world, *pPlayer, bWon ? MAIL_TYPE_ALLIANCE_BOSS_SUCCESS : MAIL_TYPE_ALLIANCE_BOSS_FAIL, text(bWon ? "公会击败了" : "公会没能击败", boss.name, "，您的伤害排名第", nRank, "。"),
                 {{USER_TYPE, REWARD_GOLD, std::llround(band.coin * fGold * fWorth)}, {USER_TYPE, REWARD_CONVERSION, nContribution}, {GOODS_TYPE, elitesId, std::max<std::int64_t>(std::llround(band.essence * fWorth), 1)}});
        pPlayer->mails.back().nTime = gang.nHuntedUntil;  // it may be worked out days later
    }
    // Only a beaten boss gives way to the next, and the last one in the table stays. This comes
    // after the shares, which are reckoned by the boss that was hunted.
    if (gang.boss.hp == 0 && world.tables.gangBosses.get_data(gang.boss.bossId + 1)) ++gang.boss.bossId;
    gang.bHunted = false;
}

// The blows up to that moment.
void strike(gameWorld& world, ownedGang& gang, std::int64_t nUntil) {
    if (!gang.bHunted) return;
    auto& boss = gang.boss;
    // Only the seconds since the last reckoning count, and none after the hunt's end. nHuntedUntil
    // moves on by the same number, so calling this often or seldom never counts a second twice.
    const auto nEnd = boss.startTime + gonghuiBossData::refreshTimes, nSeconds = std::max<std::int64_t>(std::min(nUntil, nEnd) - gang.nHuntedUntil, 0);
    gang.nHuntedUntil += nSeconds;
    std::map<userId, std::int64_t> blows;
    std::int64_t nAll = 0;
    // A fight value of 10,000 over 60 seconds gives 2400, times 1.2 without inspiration: 2880. One
    // inspiration makes the factor 1.4, so 3360. Whoever is no longer a member strikes no more,
    // but keeps the hurt he has done.
    for (const auto& [id, hunter] : gang.hunters)
        if (const auto* pMember = memberOf(gang, id)) nAll += blows[id] = std::llround(static_cast<double>(pMember->fightVal * nSeconds) * fBlows * (1 + 0.2 * (hunter.nInspired + 1)));
    const double fShare = nAll > boss.hp ? static_cast<double>(boss.hp) / static_cast<double>(nAll) : 1;   // the last blows meet what is left of it
    // With 600 left and blows of 800 everybody is credited with three quarters of his own, so the
    // hurts add up to what the boss had, but for rounding.
    for (const auto& [id, nBlows] : blows) gang.hunters[id].nHurt += std::llround(static_cast<double>(nBlows) * fShare);
    boss.hp = std::max<std::int64_t>(boss.hp - nAll, 0);
    if (boss.hp == 0 || nUntil >= nEnd) finishHunt(world, gang);
}

// A day of hunting, up to that moment.
void huntUntil(gameWorld& world, ownedGang& gang, std::int64_t nUntil) {
    auto& boss = gang.boss;
    const auto nDay = dayStampOf(nUntil), nEvening = nDay + gonghuiBossData::lastStartBossWarTime;
    strike(world, gang, nUntil);                         // it may have begun on the day before
    // The first look at a new day starts its count of hunts afresh and heals the boss, unless a
    // hunt from the evening before is still running: that one keeps its hp.
    if (boss.time != nDay) {
        boss.time = nDay, boss.openCount = 0, boss.bossId = std::max(boss.bossId, gonghuiBossData::nFirstBossId);
        if (!gang.bHunted) boss.hp = bossOf(world, gang).hp;
    }
    // A hunt that an officer opened earlier in the day takes the place of the evening's.
    if (nUntil < nEvening || boss.openCount > 0 || gang.bHunted) return;
    // It starts at the evening's hour, not at the moment somebody looks; the strike below then
    // catches up on what has passed since.
    openBoss(world, gang, nEvening);
    // In the evening all members take part, players too, unlike in a hunt that an officer opens.
    for (const auto& member : gang.info.memberDatas) gang.hunters[member.memberId];
    strike(world, gang, nUntil);
}

// They hunt every evening, whether or not a player looks.
void hunt(gameWorld& world, ownedGang& gang) {
    // Each day that was missed is played to its last second before today is. Last looked at on
    // Monday and now on Thursday: up to the end of Monday, Tuesday and Wednesday, then to this
    // moment. A guild that has never hunted has a time of 0 and starts with today.
    if (gang.boss.time > 0 && gang.boss.time < world.today())
        for (auto nNext = nextDayOf(gang.boss.time); nNext <= world.today(); nNext = nextDayOf(nNext)) huntUntil(world, gang, nNext - 1);
    huntUntil(world, gang, world.now());
}

} // namespace

// Every way to a player's guild leads through here. Guilds have no timer: upgrades, guests and
// hunts are worked out when somebody asks, and the player's copy of his membership is matched with
// the guild's. Null if he is in none. Calling it again is harmless, but it may add members, so
// pointers to them must be taken afterwards.
ownedGang* gangOf(gameWorld& world, playerRecord& player) {
    seedGangs(world);
    auto& info = player.info;
    auto& own = player.gang.own;
    const auto it = std::ranges::find_if(world.gangs, [&](auto& one) { return memberOf(one.second, info.userId) != nullptr; });
    // today() - 1 lies in yesterday. Whoever signed on Monday keeps his row through Tuesday; on
    // Wednesday, without Tuesday's signing, it starts again at 0.
    if (own.signDays > 0 && own.lastSignTime < dayStampOf(world.today() - 1)) own.signDays = 0;
    if (it == world.gangs.end()) {
        info.gangId = 0, info.trainerLevel = 0;
        return nullptr;
    }
    auto& gang = it->second;
    // The building comes first, because a hunt that ends below pays by the level of the hunters'
    // building.
    finishUpgrade(world, gang.info);
    welcomeGuests(world, gang);
    hunt(world, gang);
    info.gangId = gang.info.gangId, info.trainerLevel = gang.info.getBuildLevel(ETF_TRAIN);
    // Looked up anew, since welcomeGuests() may have moved the members.
    auto& member = *memberOf(gang, info.userId);
    // The fight value is refreshed after the hunt, so the blows up to now went by the old one. The
    // stamp marks him as present and as somebody who is played.
    member.memberName = info.userName, member.memberLevel = info.userLevel, member.offlineTime = world.now(), member.fightVal = heroAttributes(world.tables, player).fightVal;
    // The guild's record leads: title and contribution are copied from it to the player, so a
    // change that another member made to his title reaches him here.
    own.donateVal = member.donateVal, own.memberTitle = member.memberTitle;
    return &gang;
}

void contribute(gameWorld& world, playerRecord& player, std::int64_t n) {
    // Must come before the sum is changed, because gangOf() overwrites the player's figure with
    // the member's. The result is then written back to the member. Without a guild the player
    // keeps it and brings it into his next one. n may be negative, as it is when he buys.
    auto* pGang = gangOf(world, player);
    player.gang.own.donateVal += n;
    if (pGang) memberOf(*pGang, player.info.userId)->donateVal = player.gang.own.donateVal;
}

namespace {

// The client takes every refusal of the guild's own operations but the silent one for its end, so only who is in none hears another.
ownedGang& needGang(gameWorld& world, playerRecord& player) {
    auto* pGang = gangOf(world, player);
    if (!pGang) throw refusal{CODE_GANG_OUT};
    return *pGang;
}
// needGang() has just renewed the title, so a promotion or a loss of rank counts at once.
ownedGang& needOfficer(gameWorld& world, playerRecord& player) {
    auto& gang = needGang(world, player);
    if (player.gang.own.memberTitle == EMT_MEMBER) throw refusal{CODE_NOT_YET};
    return gang;
}

// By level, then by experience. The pointers lead into the world's guilds and hold only until one
// of them is erased.
std::vector<const AllianceInfo*> rankGangs(gameWorld& world) {
    seedGangs(world);
    std::vector<const AllianceInfo*> tGangs;
    for (const auto& [nId, gang] : world.gangs) tGangs.push_back(&gang.info);
    std::ranges::stable_sort(tGangs, std::greater(), [](const auto* pInfo) { return std::pair(pInfo->gangLevel, pInfo->gangExp); });
    return tGangs;
}

// ---- Looking for one

json gangJson(const AllianceInfo& info) {
    return {{"AllianceId", fullGangId(info.gangId, nServerGroup)}, {"Name", info.gangName}, {"Level", info.gangLevel}, {"Number", info.memberDatas.size()}};
}

// First those that would take him.
json recommendGangs(gameWorld& world, playerRecord& player, const serverCall&) {
    constexpr std::size_t nMost = 10;
    auto tGangs = rankGangs(world);
    const auto nForce = heroAttributes(world.tables, player).fightVal;
    // Stable, so both halves keep the order of the ranking. The test is that of joinGang():
    // exactly the limit isn't enough.
    std::ranges::stable_partition(tGangs, [&](const auto* pInfo) { return nForce > pInfo->fightValLimit; });
    auto tRows = json::array();
    for (const auto* pInfo : tGangs)
        if (tRows.size() < nMost && !isFull(world, *pInfo)) tRows.push_back(gangJson(*pInfo));
    return {{"AllianceList", tRows}};
}

json searchGang(gameWorld& world, playerRecord&, const serverCall& call) {
    auto tRows = json::array();
    for (const auto* pInfo : rankGangs(world))
        if (fullGangId(pInfo->gangId, nServerGroup) == call.number("AllianceId")) tRows.push_back(gangJson(*pInfo));
    if (tRows.empty()) throw refusal{CODE_GANG_UNKNOWN};
    return {{"AllianceList", tRows}};
}

json gangRanking(gameWorld& world, playerRecord& player, const serverCall&) {
    gangOf(world, player);
    json reply{{"RankList", json::array()}};
    for (const auto* pInfo : rankGangs(world)) {
        auto row = gangJson(*pInfo);
        // The rows already in the list give the rank. SelfInfo is left out for a player without a
        // guild.
        row["Rank"] = reply["RankList"].size() + 1;
        const auto it = std::ranges::find(pInfo->memberDatas, int{EMT_LEADER}, &gangMember::memberTitle);
        row["Main"] = it == pInfo->memberDatas.end() ? std::string() : it->memberName;
        if (pInfo->gangId == player.info.gangId) reply["SelfInfo"] = row["Rank"];
        reply["RankList"].push_back(std::move(row));
    }
    return reply;
}

// ---- In and out

json enterGang(gameWorld& world, playerRecord& player, ownedGang& gang, EMemberTitle eTitle) {
    hunt(world, gang);                                   // he has no part in what was before him
    // The contribution he brings must be put in here; otherwise the next line would copy an empty
    // one over the player's own. That line also fills in name, level and fight value.
    gang.info.memberDatas.push_back({.memberId = player.info.userId, .donateVal = player.gang.own.donateVal, .memberTitle = eTitle});
    gangOf(world, player);
    return withAttributes(world.tables, player, 0, {{"AllianceId", fullGangId(gang.info.gangId, nServerGroup)}});
}

json joinGang(gameWorld& world, playerRecord& player, const serverCall& call) {
    if (gangOf(world, player)) throw refusal{};
    const auto it = world.gangs.find(shortGangId(call.number("AllianceId")));
    if (it == world.gangs.end()) throw refusal{CODE_GONE};
    auto& info = it->second.info;
    // Counts from the moment he quit his last guild; founding one asks for no such wait.
    if (world.now() - player.gang.nLeft < nDaySeconds) throw refusal{CODE_GANG_LEFT};
    if (isFull(world, info)) throw refusal{CODE_GANG_FULL};
    if (heroAttributes(world.tables, player).fightVal <= info.fightValLimit) throw refusal{CODE_GANG_LIMIT};
    return enterGang(world, player, it->second, EMT_MEMBER);
}

json createGang(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto strName = call.text("Name");
    if (gangOf(world, player)) throw refusal{};
    if (!isName(strName)) throw refusal{CODE_GANG_NAME};
    if (std::ranges::any_of(world.gangs, [&](const auto& one) { return one.second.info.gangName == strName; })) throw refusal{CODE_GANG_NAME_TAKEN};
    if (player.info.userLevel < nCreateGangLevel) throw refusal{CODE_NOT_YET};
    // Paid after the checks and before the guild exists. If paying is refused, serve() puts back
    // the player but wouldn't take away a guild.
    player.payMoney(nCreateGangMoney);
    // One above the highest id. There must be a guild already, which the seeding in gangOf()
    // provides if its table has rows.
    const auto nId = world.gangs.rbegin()->first + 1;
    auto& gang = world.gangs[nId];
    // The first guest comes after a minute. Without a start here the catching up in
    // welcomeGuests() would reckon from whatever the field held.
    gang.nNextGuest = world.now() + 60;
    gang.info = {.gangId = nId, .gangName = std::string(strName), .gangLevel = 1, .buildingData = {1, 1, 1, 1, 0, 0}};
    return enterGang(world, player, gang, EMT_LEADER);
}

// A leader who goes leaves the guild to the next in title; the last member ends it.
json quitGang(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& gang = needGang(world, player);
    auto& tMembers = gang.info.memberDatas;
    const bool bLeader = player.gang.own.memberTitle == EMT_LEADER;
    std::erase_if(tMembers, [&](const auto& member) { return member.memberId == player.info.userId; });
    // Titles rise with rank, so a deputy comes before a plain member; among equals it is the one
    // who stands first in the list.
    if (bLeader && !tMembers.empty()) std::ranges::max_element(tMembers, {}, &gangMember::memberTitle)->memberTitle = EMT_LEADER;
    // From here on gang and tMembers may refer to nothing. The id is still the player's old one,
    // because only the gangOf() below clears it.
    if (tMembers.empty()) world.gangs.erase(player.info.gangId);
    player.gang.nLeft = world.now();
    gangOf(world, player);
    return withAttributes(world.tables, player);
}

// ---- At home

json gangState(gameWorld& world, playerRecord& player, const serverCall&) {
    const auto& info = needGang(world, player).info;
    const auto& own = player.gang.own;
    auto gang = gangJson(info);
    gang.update({{"Notice", info.gangNotice}, {"Experience", info.gangExp}, {"Coin", info.gangGold}, {"Build", info.gangBuild}, {"ForceLimit", info.fightValLimit},
                 {"ArchitectureData", joinBuildingData(info.buildingData)}, {"UpgradeData", info.bUpgrading ? joinBuildUpgradeData(info.buildingUpgrade) : std::string()},
                 {"Upgrade", int{info.bUpgrading}}, {"MemberList", json::array()}});
    // The player himself shows as present, since needGang() has just stamped him.
    for (const auto& member : info.memberDatas)
        gang["MemberList"].push_back({{"UserId", member.memberId}, {"UserName", member.memberName}, {"Level", member.memberLevel}, {"Force", member.fightVal}, {"Dedicate", member.donateVal},
                                      {"Flag", member.memberTitle}, {"Offline", secondsAway(world, member)}});
    return {{"AllianceInfo", gang}, {"SelfInfo", {{"Build", own.buildVal}, {"Dedicate", own.donateVal}, {"Flag", own.memberTitle}, {"SignDays", own.signDays}, {"SignTime", own.lastSignTime},
                                                  {"DonationData", joinDonationData(own.donateData)}}}};
}

json signIn(gameWorld& world, playerRecord& player, const serverCall&) {
    needGang(world, player);
    auto& own = player.gang.own;
    if (own.lastSignTime == world.today()) throw refusal{};
    // Taken by the days before this one: the first signing in a row asks with 0, as does one after
    // a missed day.
    const auto& award = *world.tables.gangs.getNextSign(own.signDays);
    // Day and count are both set before contribute(), which goes through gangOf(): with the old
    // day still there it would take the row for broken and clear it.
    own.lastSignTime = world.today();
    ++own.signDays;
    contribute(world, player, award.donationAward);
    player.gainGold(award.goldAward);
    return json::object();
}

json donate(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& gang = needGang(world, player);
    auto& own = player.gang.own;
    const auto nTier = call.number("TypeId");
    // Tiers count from 1; entry 0 of the table can't be chosen. One donation of whatever tier uses
    // up the day.
    if (nTier < 1 || nTier >= static_cast<std::int64_t>(std::size(donateData)) || std::ranges::count(own.donateData, world.today()) > 0) throw refusal{};
    const auto& tier = donateData[nTier];
    if (player.info.userGold < tier.nGold || player.info.userMoney < tier.nMoney) throw refusal{};
    player.payGold(tier.nGold);
    player.payMoney(tier.nMoney);
    own.donateData[nTier - 1] = world.today();
    own.buildVal += tier.donateVal;
    contribute(world, player, tier.donateVal);
    auto& info = gang.info;
    info.gangGold += tier.donateVal, info.gangBuild += tier.donateVal, info.gangExp += tier.donateVal;
    // May rise several levels at once and carries the rest over: 250 experience, with 100 and then
    // 120 needed, gives two levels and leaves 30. At the highest level nothing is taken off and it
    // goes on growing.
    for (const gangLevelRow* pRow; (pRow = world.tables.gangs.getLevelDataByLevel(info.gangLevel)) && info.gangExp >= pRow->maxExp && world.tables.gangs.getLevelDataByLevel(info.gangLevel + 1); ++info.gangLevel) info.gangExp -= pRow->maxExp;
    return json::object();
}

json storeBuy(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& gang = needGang(world, player);
    const auto nItem = static_cast<int>(call.number("Item"));
    // What is on sale depends on the level of the guild's shop, so an item that exists but isn't
    // on that level's list is refused as well.
    const auto* pShop = world.tables.gangShop.get_data(gang.info.getBuildLevel(ETF_SHOP));
    const auto* pItem = world.tables.gangShopItems.get_data(nItem);
    if (!pShop || !pItem || std::ranges::count(pShop->items, nItem) == 0) throw refusal{CODE_GONE};
    if (player.gang.own.donateVal < pItem->conversion) throw refusal{CODE_NOT_YET};
    contribute(world, player, -pItem->conversion);
    player.gainGoods(pItem->itemId, 1);
    return json::object();
}

// ---- For its officers

json upgradeBuilding(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& info = needOfficer(world, player).info;
    const auto nType = static_cast<int>(call.number("TypeId"));
    // The row of the present level holds the price and the time of the step to the next; a price
    // of 0 marks the last level.
    const auto* pRow = world.tables.gangs.getBuildDataByTypeIdAndLevel(nType, info.getBuildLevel(nType));
    if (!pRow) throw refusal{CODE_NOT_YET};
    if (pRow->uplevelCost == 0) throw refusal{CODE_HIGHEST_LEVEL};
    if (info.bUpgrading) throw refusal{CODE_GANG_UPGRADING};
    if (info.gangGold < pRow->uplevelCost) throw refusal{CODE_GANG_NO_FUND};
    info.gangGold -= pRow->uplevelCost;
    // The level stored is the one before the upgrade, because finishUpgrade() looks up the time
    // needed in that same row.
    info.buildingUpgrade = {world.now(), 0, nType, pRow->buildLevel}, info.bUpgrading = true;
    return json::object();
}

json speedUpBuilding(gameWorld& world, playerRecord& player, const serverCall&) {
    // Any member may do this, not only officers. The upgrade isn't finished here, but when
    // gangOf() next looks.
    auto& info = needGang(world, player).info;
    if (!info.bUpgrading) throw refusal{CODE_GONE};
    player.payMoney(nAddSpeedMoney);
    info.buildingUpgrade.speedTime += nAddSpeedSeconds;
    return json::object();
}

json setNotice(gameWorld& world, playerRecord& player, const serverCall& call) {
    needOfficer(world, player).info.gangNotice = call.text("Notice");
    return json::object();
}
json setForceLimit(gameWorld& world, playerRecord& player, const serverCall& call) {
    needOfficer(world, player).info.fightValLimit = std::max<std::int64_t>(call.number("ForceLimit"), 0);
    return json::object();
}

// Somebody else of the guild, below the player in title.
gangMember& needLower(ownedGang& gang, const playerRecord& player, const serverCall& call) {
    auto* pMember = memberOf(gang, userId{call.number("MemberId")});
    if (!pMember) throw refusal{CODE_GONE};
    // Equals can't touch each other: a deputy has no say over another deputy or the leader. The
    // player's title must be fresh, so callers go through needOfficer() first.
    if (pMember->memberId == player.info.userId || pMember->memberTitle >= player.gang.own.memberTitle) throw refusal{CODE_NOT_YET};
    return *pMember;
}

json rejectMember(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& gang = needOfficer(world, player);
    // The id is copied, because the erasing moves the members about while it compares.
    const auto id = needLower(gang, player, call).memberId;
    std::erase_if(gang.info.memberDatas, [&](const auto& member) { return member.memberId == id; });
    // The loss of experience stops at 0 and never costs a level. The entry in putOut keeps
    // welcomeGuests() from bringing the same one back.
    gang.info.gangExp = std::max<std::int64_t>(gang.info.gangExp - nRejectExp, 0);
    gang.putOut.insert(id);
    return json::object();
}

json transferGang(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& gang = needOfficer(world, player);
    // needOfficer() lets deputies through, too, so the leader is asked for separately.
    if (player.gang.own.memberTitle != EMT_LEADER) throw refusal{CODE_NOT_YET};
    // needLower() refuses before anything has changed, so there is never a moment with two leaders
    // or none left behind. The former leader becomes a plain member, not a deputy.
    needLower(gang, player, call).memberTitle = EMT_LEADER;
    memberOf(gang, player.info.userId)->memberTitle = EMT_MEMBER;
    return json::object();
}

json setPosition(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& gang = needOfficer(world, player);
    auto& member = needLower(gang, player, call);
    // 1 makes a deputy, anything else a plain member. The limit of the guild's level holds only
    // for appointing.
    const bool bAppoint = call.number("TypeId") == 1;
    const auto nVices = std::ranges::count(gang.info.memberDatas, int{EMT_VICE_LEADER}, &gangMember::memberTitle);
    if (bAppoint && nVices >= world.tables.gangs.getLevelDataByLevel(gang.info.gangLevel)->viceChairmanNum) throw refusal{CODE_GANG_VICES};
    member.memberTitle = bAppoint ? EMT_VICE_LEADER : EMT_MEMBER;
    return json::object();
}

// ---- The hunt

json bossState(gameWorld& world, playerRecord& player, const serverCall&) {
    const auto& gang = needGang(world, player);
    const auto it = gang.hunters.find(player.info.userId);
    // The hunters are still listed after the end, for the ranking, so being among them counts only
    // while the hunt runs.
    const bool bAttends = gang.bHunted && it != gang.hunters.end();
    return {{"BossData", joinBossData(gang.boss)}, {"Boss", int{gang.bHunted}}, {"Attend", int{bAttends}}, {"Inspire", bAttends ? it->second.nInspired : 0}};
}

json openHunt(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& gang = needOfficer(world, player);
    // Taken before openBoss() raises the count. needOfficer() has brought the hunt up to this day,
    // so yesterday's openings don't make it dearer.
    const auto nCost = getOpenBossCost(gang.boss.openCount);
    if (gang.bHunted) throw refusal{CODE_GANG_HUNTING};
    if (gang.info.gangGold < nCost) throw refusal{CODE_GANG_NO_FUND};
    gang.info.gangGold -= nCost;
    openBoss(world, gang, world.now());
    // From a certain VIP level on the opener is entered at once; below it he has to attend like
    // other players.
    if (player.info.vipLevel >= gonghuiBossData::vipLim) gang.hunters[player.info.userId];
    return json::object();
}

json attendHunt(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& gang = needGang(world, player);
    if (!gang.bHunted) throw refusal{CODE_GONE};
    // Creates his entry or leaves the one he has, so attending twice costs him nothing. needGang()
    // has just reckoned the blows up to now, so his own begin at this moment.
    gang.hunters[player.info.userId];
    return json::object();
}

json inspire(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& gang = needGang(world, player);
    const auto it = gang.hunters.find(player.info.userId);
    if (!gang.bHunted || it == gang.hunters.end()) throw refusal{CODE_GONE};
    // The limit is for one hunt, since openBoss() throws the entries away.
    if (it->second.nInspired >= world.tables.vips.get_data(player.info.vipLevel)->encouraged) throw refusal{CODE_USED_UP};
    player.payMoney(nInspireMoney);
    // The blows before this moment were reckoned in needGang() at the old rate; the higher one
    // holds only from now on.
    ++it->second.nInspired;
    return json::object();
}

json hurtRanking(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& gang = needGang(world, player);
    auto tRows = json::array();
    // Whoever has left the guild is missing here, though his hurt was taken from the boss.
    for (const auto& [id, nHurt] : rankHunters(gang))
        if (const auto* pMember = memberOf(gang, id)) tRows.push_back({{"UserName", pMember->memberName}, {"Hurt", nHurt}});
    return {{"RankList", tRows}};
}

} // namespace

operationTable guildOperations() {
    // Static, because the span that is returned only points to it. Each function here can count on
    // a player whom serve() has renewed, and may throw a refusal.
    static constexpr operation all[] = {
        {"ZkAlliance.Recommend", recommendGangs}, {"ZkAlliance.Search", searchGang}, {"ZkAlliance.Rank", gangRanking}, {"ZkAlliance.Join", joinGang}, {"ZkAlliance.Create", createGang},
        {"ZkAlliance.Quit", quitGang}, {"ZkAlliance.Info", gangState}, {"ZkAlliance.Sign", signIn}, {"ZkAlliance.Donation", donate}, {"ZkAlliance.StoreBuy", storeBuy},
        {"ZkAlliance.ArchitectureUp", upgradeBuilding}, {"ZkAlliance.Fast", speedUpBuilding}, {"ZkAlliance.Notice", setNotice}, {"ZkAlliance.Force", setForceLimit},
        {"ZkAlliance.Reject", rejectMember}, {"ZkAlliance.Transfer", transferGang}, {"ZkAlliance.Position", setPosition}, {"ZkAlliance.Boss", bossState}, {"ZkAlliance.Open", openHunt},
        {"ZkAlliance.Attend", attendHunt}, {"ZkAlliance.Inspire", inspire}, {"ZkAlliance.Hurt", hurtRanking}};
    return all;
}
