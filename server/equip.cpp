// What is done with a piece of equipment.
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/item/stone_data.h"
#include "logic/data/partner/buddy_data.h"
#include "server/gains.h"

#include <algorithm>

namespace {

// Gives the table row of a piece, or refuses when there is none, so callers can use the reference
// without a check.
const equipRow& rowOf(const gameWorld& world, const dropEquip& piece) {
    const auto* pRow = world.tables.items.getEquipData(piece.GoodsId);
    if (!pRow) throw refusal{CODE_GONE};
    return *pRow;
}

// Adds the attributes of whoever has the piece to the reply. It reads piece.nActorId, so it has to
// be called after the change.
json changed(const gameWorld& world, const playerRecord& player, const ownedEquip& piece, json reply = json::object()) {
    return withAttributes(world.tables, player, piece.nActorId, std::move(reply));
}

// "Partner" names who wears it; without one it is the hero.
int wearerOf(const gameWorld& world, const playerRecord& player, const serverCall& call) {
    const auto nActorId = static_cast<int>(call.number("Partner"));
    const auto* pRow = world.tables.buddies.getBuddyData(nActorId);
    // The hero, 0, needs no row. A partner with nLevLimit 30 is refused to a player of level 29
    // and given to one of level 30.
    if (nActorId != 0 && (!pRow || pRow->nLevLimit > player.info.userLevel)) throw refusal{CODE_NOT_YET};
    return nActorId;
}

// Puts a piece from the bag into an empty place. It doesn't take off what is worn there: whoever
// swaps must free the place first.
void putOn(const gameWorld& world, playerRecord& player, ownedEquip& piece, int nActorId) {
    const auto& row = rowOf(world, piece);
    if (piece.nActorId != ownedEquip::nInBag || player.getWorn(world.tables.items, nActorId, row.nPos)) throw refusal{};
    // A piece may be ahead of the player: if nLevelsAhead were 5, level 20 could wear a piece of
    // level 25, but not of 26.
    if (row.level > player.info.userLevel + nLevelsAhead) throw refusal{CODE_NOT_YET};
    piece.nActorId = nActorId;
}

json equip(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& piece = player.getEquip(call.number("EquipmentId"));
    putOn(world, player, piece, wearerOf(world, player, call));
    return changed(world, player, piece);
}

json unEquip(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& piece = player.getEquip(call.number("EquipmentId"));
    if (piece.nActorId != wearerOf(world, player, call)) throw refusal{};
    // The piece needs a place in the bag, so this is asked before it is taken off.
    if (player.isBagFull()) throw refusal{CODE_BAG_FULL};
    // The former wearer is kept for the reply, as it is his attributes that have changed and the
    // piece no longer names him.
    const int nActorId = std::exchange(piece.nActorId, ownedEquip::nInBag);
    return withAttributes(world.tables, player, nActorId);
}

// Swaps two pieces in one request. The bag's room isn't asked for, since one piece goes in as the
// other comes out.
json equipChange(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto &old = player.getEquip(call.number("ChangedId")), &piece = player.getEquip(call.number("EquipmentId"));
    const int nActorId = wearerOf(world, player, call);
    // Both must belong to the same place; otherwise the place that is freed would not be the one
    // that putOn fills.
    if (old.nActorId != nActorId || rowOf(world, old).nPos != rowOf(world, piece).nPos) throw refusal{};
    // Has to come before putOn, which refuses while the place is taken.
    old.nActorId = ownedEquip::nInBag;
    putOn(world, player, piece, nActorId);
    return changed(world, player, piece);
}

json strengthen(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& piece = player.getEquip(call.number("EquipmentId"));
    if (piece.StrengthLevel >= STRENGTHEN_MAX_LEVEL) throw refusal{};
    // The price goes by the level before the step, so it is taken before the level rises.
    player.pay(getStrengthenCost(rowOf(world, piece), piece.StrengthLevel));
    ++piece.StrengthLevel;
    return changed(world, player, piece);
}

// ---- Gems

json drilling(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& piece = player.getEquip(call.number("EquipmentId"));
    if (piece.StoneHoleNum >= nGemHoles) throw refusal{};
    // The price depends on how many holes there are already. The reply needs no attributes, as an
    // empty hole adds none.
    player.pay(getPunchCost(rowOf(world, piece), piece.StoneHoleNum));
    ++piece.StoneHoleNum;
    return json::object();
}

json mount(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& piece = player.getEquip(call.number("EquipmentId"));
    const auto nGem = static_cast<int>(call.number("GoodsId"));
    if (!world.tables.stones.getStoneDataById(nGem)) throw refusal{};
    // Each gem takes one hole: with 2 holes and 2 gems there is no room until another is drilled.
    if (static_cast<int>(piece.GemStoneData.size()) >= piece.StoneHoleNum) throw refusal{CODE_NO_HOLE};
    player.payGoods(nGem, 1);
    piece.GemStoneData.push_back(nGem);
    return changed(world, player, piece);
}

json unMount(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& piece = player.getEquip(call.number("EquipmentId"));
    // Gems are found by id, so when the same gem sits there twice, one request takes out just one.
    const auto it = std::ranges::find(piece.GemStoneData, static_cast<int>(call.number("GoodsId")));
    if (it == piece.GemStoneData.end()) throw refusal{CODE_GONE};
    // Must come before the erase, after which the iterator can't be read.
    player.gainGoods(*it, 1);
    piece.GemStoneData.erase(it);
    return changed(world, player, piece);
}

json unMountAll(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& piece = player.getEquip(call.number("EquipmentId"));
    // The exchange empties the piece and the loop runs over the old list. Without gems nothing is
    // gained and the reply is still sent.
    for (const int nGem : std::exchange(piece.GemStoneData, {})) player.gainGoods(nGem, 1);
    return changed(world, player, piece);
}

json gemStoneUpgrade(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nGem = static_cast<int>(call.number("GoodsId"));
    // Counts the gems to be made, not those used up: 3 brings three of the next level, at the
    // price worked out for three.
    const auto nNumber = call.number("Number");
    const auto* pStone = world.tables.stones.getStoneDataById(nGem);
    const auto* pGoods = world.tables.items.getGoodsData(nGem);
    // A nextLevelId of 0 marks a gem that can't be raised. The bounds also keep the number within
    // an int for the cost.
    if (!pStone || !pGoods || pGoods->nextLevelId == 0 || nNumber < 1 || nNumber > 9999) throw refusal{};
    player.pay(getStoneUplevelCost(*pStone, static_cast<int>(nNumber)));
    player.gainGoods(pGoods->nextLevelId, nNumber);
    return json::object();
}

// ---- Extra and godly attributes

json refine(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& piece = player.getEquip(call.number("EquipmentId"));
    // Only a piece that has extras can be rolled again; the new roll replaces them all.
    if (piece.AttrbuteData.empty()) throw refusal{};
    player.pay(getWashCost(rowOf(world, piece)));
    piece.AttrbuteData = rollExtras(world, rowOf(world, piece));
    return changed(world, player, piece, {{"AttrbuteData", joinEquipAttrbuteData(piece.AttrbuteData)}});
}

// The second godly attribute: woken, then raised. Every try costs the same.
json fusion(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto& items = world.tables.items;
    auto& piece = player.getEquip(call.number("EquipmentId"));
    const auto nLuckyStone = static_cast<int>(call.number("GoodsId"));
    // GodlyData[0] is the main attribute and [1] the second. Level 0 stands for a second one that
    // isn't woken yet.
    const int nLevel = piece.GodlyData.size() > 1 ? piece.GodlyData[1].godlyLevel : 0;
    // Which second attribute is possible follows from the place and the main attribute; 0 means
    // none, also for a piece without a main one.
    const int nViceId = piece.GodlyData.empty() ? 0 : items.getViceGodlyData(rowOf(world, piece).nPos, piece.GodlyData[0].godlyId);
    if (nViceId == 0) throw refusal{};
    // A missing cost row for the next level marks the top.
    if (!items.getMixGodlyCost(nLevel + 1)) throw refusal{CODE_HIGHEST_LEVEL};
    player.pay(getMixCost(items, piece.GodlyData));
    // The stone is optional. It is used up before the draw, so it is gone whether the try succeeds
    // or not.
    if (nLuckyStone > 0) {
        const auto* pStone = items.getGoodsData(nLuckyStone);
        if (!pStone || pStone->goodsType != EGT_LUCKY_STONE) throw refusal{};
        player.payGoods(nLuckyStone, 1);
    }
    const bool bWin = world.draw() < getMixRate(items, piece.GodlyData, nLuckyStone);
    // Waking starts at level 1 without experience; from then on a success only raises the level.
    if (bWin && nLevel == 0) piece.GodlyData.push_back({nViceId, 1, 0});
    else if (bWin) ++piece.GodlyData[1].godlyLevel;
    return changed(world, player, piece, {{"GodlyData", joinGodlyData(piece.GodlyData)}, {"Win", int{bWin}}});
}

// Moves all godly attributes from one piece to another of the same place. As one must have some
// and the other none, they can't be the same piece.
json smriti(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto &piece = player.getEquip(call.number("EquipmentId")), &from = player.getEquip(call.number("FromId"));
    if (from.GodlyData.empty() || !piece.GodlyData.empty() || rowOf(world, piece).nPos != rowOf(world, from).nPos) throw refusal{};
    player.pay(getInheritCost(rowOf(world, piece)));
    piece.GodlyData = std::exchange(from.GodlyData, {});
    return changed(world, player, piece.nActorId > 0 ? piece : from);
}

// What one godly attribute is worth as food, by its id and level. Without a table row it is 0, so
// the piece is eaten for no experience.
std::int64_t foodOf(const serverTables& tables, const godlyEntry& godly) {
    for (const auto& [nIndex, food] : tables.godlyFoods.all())
        if (food.godlyId == godly.godlyId && food.godlyLevel == godly.godlyLevel) return food.nExp;
    return 0;
}

// Feeds pieces to another one: they vanish, and their godly attributes become experience for its
// main attribute.
json devour(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto& items = world.tables.items;
    const auto nId = call.number("EquipmentId");
    const auto tFed = call.numbers("SwallowedId", ',');
    // A pointer, because it has to be looked up again once the fed pieces are removed.
    auto* pPiece = &player.getEquip(nId);
    if (pPiece->GodlyData.empty() || pPiece->GodlyData[0].godlyLevel >= SWALLOW_MAX_LEVEL || tFed.empty() || tFed.size() > nMostFed) throw refusal{};
    // The price goes by the level before feeding, so it is taken first.
    player.pay(getSwallowCost(rowOf(world, *pPiece), pPiece->GodlyData));
    std::int64_t nExp = 0;
    for (const auto nFed : tFed) {
        const auto& fed = player.getEquip(nFed);
        // A piece can't eat itself, nor one that is worn. Gems must be taken out first, as they
        // would vanish with the piece.
        if (nFed == nId || fed.nActorId != ownedEquip::nInBag || fed.GodlyData.empty() || !fed.GemStoneData.empty()) throw refusal{};
        for (const auto& godly : fed.GodlyData) nExp += foodOf(world.tables, godly);
        player.removeEquip(fed.EquipmentId);
    }
    pPiece = &player.getEquip(nId);          // the list has moved
    auto& main = pPiece->GodlyData[0];
    main.godlyExp += nExp;
    // May climb several levels and keeps the rest: 250 experience with steps of 100 and 120 gives
    // two levels and leaves 30. At the top level, or without a row, the remainder just stays.
    for (const godlyRow* pRow; main.godlyLevel < SWALLOW_MAX_LEVEL && (pRow = items.getGodlyData(main.godlyId, main.godlyLevel)) && main.godlyExp >= pRow->upExp; ++main.godlyLevel) main.godlyExp -= pRow->upExp;
    // Two for each piece fed: three pieces bring 6.
    const auto nEssence = static_cast<std::int64_t>(tFed.size()) * 2;
    player.gainGoods(elitesId, nEssence);
    return changed(world, player, *pPiece, {{"GodlyData", joinGodlyData(pPiece->GodlyData)}, {"Elites", nEssence}});
}

} // namespace

operationTable equipOperations() {
    static constexpr operation all[] = {{"ZkMain.Equip", equip}, {"ZkMain.UnEquip", unEquip}, {"ZkMain.EquipChange", equipChange}, {"ZkMain.Strengthen", strengthen},
                                        {"ZkMain.Drilling", drilling}, {"ZkMain.Mount", mount}, {"ZkMain.UnMount", unMount}, {"ZkMain.UnMountAll", unMountAll},
                                        {"ZkMain.GemStoneUpgrade", gemStoneUpgrade}, {"ZkMain.Refine", refine}, {"ZkMain.Fusion", fusion}, {"ZkMain.Smriti", smriti}, {"ZkMain.Devour", devour}};
    return all;
}
