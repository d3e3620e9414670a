/*
 * Runs the fights on the maps, against wandering monsters or a map's boss, and hands out what they
 * bring. An operation checks the map and the daily counters, playersSide and monster build the two
 * sides, and fight decides. A won fight goes through win, which collects gold, experience and
 * finds in a gains object, from which the reply is made. Fast battles and idle time don't play
 * every fight: idleJson tries a few and draws the others by their result. Other parts of the
 * server build their fighters here too.
 */
#include "server/battle.h"

#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/part_activity_award_data.h"
#include "logic/data/battle/map_rules.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/data/shop/vip.h"
#include "logic/text/war_data.h"
#include "server/attributes.h"
#include "server/gains.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int nMapsOfLand = 5, nMonstersOfLand = 4;
constexpr int nSkillPlaces = 5;                          // an empty one is a plain attack
constexpr std::int64_t nFastBattleSeconds = 2 * 3600;
constexpr double fBoxes = 0.04;                          // of the fights that are won

const mapRow& mapOf(const gameWorld& world, const playerRecord& player, std::int64_t nMapId) {
    const auto* pMap = world.tables.items.getMapData(static_cast<int>(nMapId));
    // The map has to exist and be no further than the player has come; Max_Map rises when a boss
    // is beaten.
    if (!pMap || nMapId > player.info.hangUpData.Max_Map) throw refusal{CODE_NOT_YET};
    return *pMap;
}

// More of them, each weaker, the more there are on the player's side.
std::vector<fighterData> idleSide(gameWorld& world, const mapRow& map, std::size_t nPlayers) {
    // Each land has five maps and four kinds of monsters, numbered by hundreds: the eleventh map
    // is in land 2, with monsters 2201 to 2204.
    const int nLand = (map.mapId - nFirstMapId) / nMapsOfLand;
    const int nMonsters = std::min(static_cast<int>(nPlayers) + world.draw(0, 1), 5);
    // Scales health and attack alike, so that the side as a whole keeps its strength. Three
    // players against four monsters give sqrt(3/4) = 0.87 each, and 4 * 0.87 * 0.87 is about 3.
    const double fShare = std::sqrt(static_cast<double>(nPlayers) / nMonsters);
    // Health is multiplied by this and attack divided by it, so fights get shorter while the
    // product of the two stays the same.
    constexpr double fShorter = 0.72;        // a fight on the way takes half a minute, with the search
    std::vector<fighterData> side;
    for (int i = 0; i < nMonsters; ++i) side.push_back(monster(world, 2001 + nLand * 100 + world.draw(0, nMonstersOfLand - 1), map.mapLevel, fShare * fShorter, fShare / fShorter));
    return side;
}

std::vector<fighterData> bossSide(gameWorld& world, const mapRow& map, std::size_t nPlayers) {
    const double fPlayers = std::sqrt(static_cast<double>(nPlayers));
    // One boss faces the whole side, a level above the map. Against four he has 3.2 times the
    // health and 2.9 times the attack.
    return {monster(world, map.bossId, map.mapLevel + 1, 1.6 * fPlayers, 1.45 * fPlayers)};
}

// ---- What a won fight brings

int drawQuality(gameWorld& world, bool bBoss) {
    // A boss's draw stays below 0.35, so he never leaves white pieces: about 1.4% are orange, 8.6%
    // violet, 27% blue and the rest green. Other fights give 0.5%, 3%, 9.5%, 27% and 60% white.
    const double f = world.draw() * (bBoss ? 0.35 : 1);
    return f < 0.005 ? ORANGE : f < 0.035 ? VIOLET : f < 0.13 ? BLUE : f < 0.4 ? GREEN : WHITE;
}

// What a chest holds comes on top of a replayed fight's gold; idle hours tell one sum.
void openBox(gameWorld& world, playerRecord& player, gains& won, const mapRow& map, bool bReplayed) {
    const auto& tBoxes = world.tables.maps.get_data(map.mapId)->boxes;
    if (tBoxes.empty()) return;
    battleBox box{.BoxId = drawWeighted(world, tBoxes, [](const auto& one) { return one.weight; }).id};
    // Counts from 0 and also picks from the three prizes below, so box ids must run on from
    // nFirstBoxId.
    const int nKind = box.BoxId - nFirstBoxId;
    // A chest is reported even when there is no key; then it stays shut and nothing is paid.
    if (player.getGoods(getKeyId(box.BoxId)) > 0) {
        player.payGoods(getKeyId(box.BoxId), 1);
        box.Flag = BOX_FLAG_ADD;
        box.Type = world.draw(BOX_OPEN_GOODS_TYPE_COIN, BOX_OPEN_GOODS_TYPE_PROP);
        if (box.Type == BOX_OPEN_GOODS_TYPE_COIN) {
            // With a goldDrop of 100, the second kind of chest holds 100 * 5 * 2 = 1000.
            box.Number = map.goldDrop * 5 * (nKind + 1);
            // After a replayed fight the gold goes straight to the player and shows in the box
            // alone; otherwise it joins the sum in won.
            bReplayed ? player.gainGold(box.Number) : won.addGold(box.Number);
        } else if (box.Type == BOX_OPEN_GOODS_TYPE_MONEY) {
            box.Number = 5 * (nKind + 1);
            bReplayed ? void(player.info.userMoney += box.Number) : won.addMoney(box.Number);
        } else {
            constexpr int tPrizes[] = {elitesId, 6001, 6002};
            box.GoodsId = tPrizes[nKind];
            won.addGoods(box.GoodsId, box.Number = nKind == 0 ? 5 : 1);
        }
    }
    won.boxes.push_back(box);
}

void win(gameWorld& world, playerRecord& player, gains& won, const mapRow& map, const player_attribute& hero, bool bBoss) {
    const int nTimes = bBoss ? 8 : 1;
    const auto* pFestival = world.tables.activities.checkActiveFestival(world.now());
    const auto festive = [&](int eAward) { return pFestival ? pFestival->getRatio(eAward) : 1; };
    // A boss with a goldDrop of 100, a draw of 0.5 and a bonus of 0.1 brings 800 * 1.125 * 1.1 =
    // 990. A festival multiplies that once more; without one the factor is 1.
    const auto about = [&](std::int64_t n, double fBonus, int eAward) { return std::llround(static_cast<double>(n * nTimes) * (1 + 0.25 * world.draw()) * (1 + fBonus) * festive(eAward)); };
    won.addGold(about(map.goldDrop, hero.goldAddRate, EFB_GOLD));
    won.addExperience(about(map.expDrop, hero.expAddRate, EFB_EXP));
    // nDrops is a percentage: 10, with an equipDropRate of 0.5, makes 15%. For a boss no chance is
    // drawn.
    if (bBoss || world.draw() * 100 < world.tables.maps.get_data(map.mapId)->nDrops * (1 + hero.equipDropRate) * festive(EFB_DROP))
        if (const auto* pRow = chooseEquip(world, player.info.raceId, map.mapLevel, drawQuality(world, bBoss))) won.findEquip(makeEquip(world, pRow->equipId));
    if (bBoss || world.draw() < 0.2) won.addGoods(elitesId, bBoss ? 5 : world.draw(1, 2));
    // Keys come after 3% of the wins, four in five of them of the first kind.
    if (world.draw() < 0.03) won.addGoods(nFirstKeyId + (world.draw() < 0.8 ? 0 : 1), 1);
    if (world.draw() < 0.03) won.addGoods(1001 + 100 * world.draw(1, 4), 1);
}

void countFight(const gameWorld& world, hangUpRecord& record, const fightResult& result) {
    // A moving average: each fight shifts it by a tenth of the way to 1 or 0, so 0.5 becomes 0.55
    // after a win and 0.45 after a defeat.
    record.Success += ((result.log.result.Win ? 1.0 : 0.0) - record.Success) * 0.1;
    // Above 0 it counts wins in a row, below 0 defeats; a defeat after three wins gives -1.
    record.Continous = result.log.result.Win ? std::max(record.Continous, 0) + 1 : std::min(record.Continous, 0) - 1;
    record.Last_Begin_Time = static_cast<double>(world.now());
    // Each step of the log is reckoned at a second and a half, so 20 steps take 30 seconds.
    record.last_Cost_Time = static_cast<double>(result.log.detail.size()) * 1.5;
}

json fightOnMap(gameWorld& world, playerRecord& player, const mapRow& map, bool bBoss) {
    const auto ours = playersSide(world, player, bBoss ? &skillEntry::Attack : &skillEntry::HangUp);
    const auto result = fight(world.tables, {ours, bBoss ? bossSide(world, map, ours.size()) : idleSide(world, map, ours.size())}, world.random);
    auto& state = player.info.hangUpData;
    gains won(world, player);
    countFight(world, state, result);
    if (result.log.result.Win) {
        // playersSide puts the hero first, so these are his bonus rates, not a partner's.
        win(world, player, won, map, ours.front().attributes, bBoss);
        if (!bBoss && world.draw() < fBoxes) openBox(world, player, won, map, true);
        if (bBoss) {
            // A beaten boss sends the player on to the next map, even from one he had passed long
            // ago, but Max_Map never falls.
            state.Cur_Map = map.nextMapId;
            state.Max_Map = std::max(state.Max_Map, map.nextMapId);
        }
    }
    // Made after the map and the record have changed, because it sends hangUpData along.
    auto reply = gainsJson(world, player, won);
    reply.update(fightJson(result, bBoss ? EBT_BOSS : EBT_HANGUP));
    return reply;
}

void useChallenge(const gameWorld& world, playerRecord& player) {
    renewChallenges(world, player);
    if (player.info.dekaronData.number <= 0) throw refusal{CODE_USED_UP};
    --player.info.dekaronData.number;
}

// ---- The operations

json hangUp(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto& map = mapOf(world, player, call.number("MapId"));
    // Remembered, since idleJson later counts its fights on this map.
    player.info.hangUpData.Cur_Map = map.mapId;
    return fightOnMap(world, player, map, false);
}

json hangUpBoss(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto& map = mapOf(world, player, call.number("MapId"));
    // Copied before useChallenge renews the counter. A defeat may thus bring back the count and
    // date of an earlier day, which the next call renews again.
    const auto before = player.info.dekaronData;
    useChallenge(world, player);
    auto reply = fightOnMap(world, player, map, true);
    if (reply["Win"] == 0) player.info.dekaronData = before;     // a lost one costs nothing
    return reply;
}

json hangUpFast(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& made = player.info.hangUpFastData;
    if (made.dayTime != world.today()) made = {world.today(), 0};
    const auto* pVip = world.tables.vips.get_data(player.info.vipLevel);
    // Rows count from 1, so the first fast battle of the day takes row 1 and each further one its
    // own price.
    const auto* pPrice = world.tables.items.getVipBuyData(made.number + 1);
    if (!pVip || !pPrice || made.number >= pVip->fastBattleCount) throw refusal{CODE_USED_UP};
    if (!hasSupremeCard(world, player)) player.payMoney(pPrice->fastBattleCost);
    ++made.number;
    // value() needs at least one fight in the two hours; a countPerHour of 1 already gives two.
    auto reply = idleJson(world, player, nFastBattleSeconds).value();
    reply["Time"] = nFastBattleSeconds;
    return reply;
}

json userConfig(gameWorld&, playerRecord& player, const serverCall& call) {
    const auto strMask = call.text("ConfigData");
    // Skips one leading underscore, so "_5" and "5" both mean 5.
    const auto nMask = toNumber<int>(strMask.substr(std::min<std::size_t>(strMask.starts_with('_'), strMask.size())));
    if (!nMask || *nMask < 0) throw refusal{};
    player.info.hangUpSettingData = *nMask;
    return json::object();
}

json sweep(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto& map = mapOf(world, player, call.number("MapId"));
    // The map must lie before the furthest one, not be it: its boss has to have been beaten
    // already.
    if (player.info.vipLevel < nSweepVip || map.mapId >= player.info.hangUpData.Max_Map) throw refusal{CODE_NOT_YET};
    if (player.isBagFull()) throw refusal{CODE_BAG_FULL};
    // Spent last, after all refusals, for a sweep is never lost and needs no giving back.
    useChallenge(world, player);
    gains won(world, player);
    // The same eightfold gold as a beaten boss, but without chance, bonus or festival, and without
    // experience.
    won.addGold(map.goldDrop * 8);
    won.addGoods(elitesId, 5);
    if (const auto* pRow = chooseEquip(world, player.info.raceId, map.mapLevel, drawQuality(world, true))) won.addEquip(makeEquip(world, pRow->equipId));
    return won.rewardJson();
}

json buyBoss(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& counter = player.info.dekaronData;
    // Also sets buy back to 0 on a new day, so it has to come before the price and the limit are
    // read.
    renewChallenges(world, player);
    const auto* pVip = world.tables.vips.get_data(player.info.vipLevel);
    const auto* pPrice = world.tables.items.getVipBuyData(counter.buy + 1);
    if (!pVip || !pPrice || counter.buy >= pVip->bossCount) throw refusal{CODE_USED_UP};
    if (!hasSupremeCard(world, player)) player.payMoney(pPrice->buyBossCost, false);
    ++counter.number, ++counter.buy;
    return json::object();
}

} // namespace

// eUse names the field of a skill entry that says whether it is used in this kind of fight; the
// hero comes first in the result.
std::vector<fighterData> playersSide(gameWorld& world, const playerRecord& player, int skillEntry::* eUse) {
    const auto& tables = world.tables;
    fighterData hero{.look = {.nRaceId = player.info.raceId, .Name = player.info.userName, .Level = player.info.userLevel}, .attributes = heroAttributes(tables, player)};
    for (const auto& piece : player.equips)
        if (piece.nActorId == 0) hero.look.Equips.push_back({piece.GoodsId, piece.StrengthLevel});
    hero.bInOrder = eUse == &skillEntry::League || eUse == &skillEntry::Scuffle;
    // A copy, so that sorting for the league or the melee leaves the player's own order alone.
    auto tSkills = player.info.skills;
    if (eUse == &skillEntry::League) std::ranges::stable_sort(tSkills, {}, &skillEntry::Sort);
    if (eUse == &skillEntry::Scuffle) std::ranges::stable_sort(tSkills, {}, &skillEntry::ScuffleSort);
    for (const auto& skill : tSkills) {
        // Skills from type 2 on go along as triggers whatever eUse says; the others need a value
        // above 0, and a 2 on type 1 marks the main skill.
        if (skill.Type >= 2) hero.triggers.push_back(skill.SkillId);
        else if (skill.*eUse > 0) hero.skills.push_back(skill.SkillId);
        if (skill.Type == 1 && skill.*eUse == 2) hero.nMainSkill = skill.SkillId;
    }
    // Added after the sorting, so the skills of his race follow those he has chosen.
    if (const auto* pRace = tables.actors.get_data(player.info.raceId)) hero.skills.insert(hero.skills.end(), pRace->skills.begin(), pRace->skills.end());
    // Filled up with zeros: three skills leave two plain attacks, while more than five are all
    // kept.
    hero.skills.resize(std::max<std::size_t>(hero.skills.size(), nSkillPlaces));
    hero.look.HP = hero.attributes.maxHP;

    std::vector<fighterData> side{std::move(hero)};
    for (const auto& [nPartnerId, partner] : player.partners) {
        const auto* pRow = partner.bBattle ? tables.buddies.getBuddyData(nPartnerId) : nullptr;
        if (!pRow) continue;
        // Partners fight at the player's level, with one skill in three places. The reference
        // holds until the next partner is added.
        auto& one = side.emplace_back(fighterData{.look = {.nType = 1, .nActorId = nPartnerId, .nRaceId = pRow->nRaceId, .Name = pRow->sNameId, .Level = player.info.userLevel},
                                                  .attributes = partnerAttributes(tables, player, nPartnerId), .skills = {pRow->nSkillId, 0, 0}});
        one.look.HP = one.attributes.maxHP;
        for (const auto& piece : player.equips)
            if (piece.nActorId == nPartnerId) one.look.Equips.push_back({piece.GoodsId, piece.StrengthLevel});
    }
    return side;
}

fighterData monster(gameWorld& world, int nActorId, int nLevel, double fHealth, double fAttack) {
    fighterData one{.look = {.nType = 2, .nActorId = nActorId, .Level = nLevel}, .attributes = monsterAttributes(world.tables, nActorId, nLevel)};
    if (const auto* pActor = world.tables.actors.get_data(nActorId)) one.look.Name = pActor->strName, one.skills = pActor->skills;
    // Two plain attacks follow the monster's skills, so one without any can still strike.
    one.skills.resize(one.skills.size() + 2);
    auto& its = one.attributes;
    for (auto* pValue : {&its.attackDown, &its.attackUp}) *pValue = std::llround(static_cast<double>(*pValue) * fAttack);
    // Both are set together, so the monster starts with full health after scaling.
    one.look.HP = its.maxHP = std::llround(static_cast<double>(its.maxHP) * fHealth);
    return one;
}

json fightJson(const fightResult& result, EBattleType eType) { return {{"WarData", writeWarData(result.log)}, {"Win", result.log.result.Win}, {"Type", int{eType}}}; }
json gainsJson(const gameWorld& world, const playerRecord& player, const gains& won) {
    // Finds are named just when there are any; gold, experience and levels are sent even when they
    // are 0.
    json reply{{"HangUpData", joinHangup(player.info.hangUpData)}, {"Coin", won.nGold}, {"Experience", won.nExp}, {"Level", won.nLevels}};
    if (!won.goods.empty()) reply["Prop"] = propsJson(world.tables, won.goods);
    if (!won.equips.empty()) reply["EquipmentList"] = equipsJson(world.tables, won.equips);
    if (!won.boxes.empty()) reply["Box"] = boxesJson(won.boxes);
    return won.nLevels > 0 ? withAttributes(world.tables, player, 0, std::move(reply)) : reply;
}

void renewChallenges(const gameWorld& world, playerRecord& player) {
    auto& counter = player.info.dekaronData;
    // On a new day the count is lifted to the default but never cut: with a default of 3, one left
    // becomes 3 and five stay 5.
    if (counter.dayTime != world.today()) counter = {world.today(), std::max(counter.number, dekaronDefaultNumber), 0};
}

bool hasSupremeCard(const gameWorld& world, const playerRecord& player) {
    return world.now() < getCardEnd(player.info, EXTREME_CARD_CHARGE);
}

std::optional<json> idleJson(gameWorld& world, playerRecord& player, std::int64_t nSeconds) {
    const auto& map = mapOf(world, player, player.info.hangUpData.Cur_Map);
    // Whole fights only: half an hour at 30 an hour gives 15. Too short a time for one gives no
    // reply at all.
    const auto nBattles = nSeconds * map.countPerHour / 3600;
    if (nBattles <= 0) return {};
    // A few real fights tell how the others would end.
    constexpr int nTried = 20;
    // Built once, since the player's side stays the same; the monsters are drawn anew for each
    // trial.
    const auto ours = playersSide(world, player, &skillEntry::HangUp);
    int nWon = 0;
    for (int i = 0; i < nTried; ++i) nWon += fight(world.tables, {ours, idleSide(world, map, ours.size())}, world.random).log.result.Win;
    gains won(world, player);
    std::int64_t nWins = 0;
    // Each fight is won with the chance the trials showed: 15 of 20 make 75%, 20 win them all and
    // 0 none. All wins share one won, and countFight isn't called, so the record of real fights
    // stays as it was.
    for (std::int64_t i = 0; i < nBattles; ++i)
        if (world.draw() * nTried < nWon) {
            ++nWins;
            win(world, player, won, map, ours.front().attributes, false);
            if (world.draw() < fBoxes) openBox(world, player, won, map, false);
        }
    auto reply = gainsJson(world, player, won);
    // Money from chests is added here, because gainsJson doesn't tell it.
    reply.update({{"BattleNumber", nBattles}, {"WinNumber", nWins}, {"Money", won.nMoney}});
    return reply;
}

operationTable battleOperations() {
    static constexpr operation all[] = {{"ZkMain.HangUp", hangUp}, {"ZkMain.HangUpBoss", hangUpBoss}, {"ZkMain.HangUpFast", hangUpFast},
                                        {"ZkMain.UserConfig", userConfig}, {"ZkMain.Sweep", sweep}, {"ZkMain.BuyBoss", buyBoss}};
    return all;
}
