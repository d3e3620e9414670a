// Using goods, forging, melting and selling.
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/forging.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/shop/vip.h"
#include "server/battle.h"
#include "server/gains.h"

#include <algorithm>

namespace {

constexpr int nExperienceId = 1003;          // among a player's values, in the goods table

json usedProp(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nGoodsId = static_cast<int>(call.number("GoodsId"));
    const auto nNumber = call.number("Number", 1);
    const auto* pGoods = world.tables.items.getGoodsData(nGoodsId);
    const auto* pRule = world.tables.goods.get_data(nGoodsId);
    // A boss ticket needs no contents, other goods do. The upper bound also limits the loop below,
    // which draws once for each piece used.
    if (!pGoods || !pRule || nNumber < 1 || nNumber > 9999 || (pGoods->goodsType != EGT_BOSS_TICKET && pRule->contents.empty())) throw refusal{};
    player.payGoods(nGoodsId, nNumber);
    if (pGoods->goodsType == EGT_BOSS_TICKET) {
        // Renewed before the ticket counts. If the daily number were 3 and none were left, two
        // tickets make 3 + 2 = 5; added first, they would vanish when the renewal lifts 2 to 3.
        renewChallenges(world, player);
        player.info.dekaronData.number += static_cast<int>(nNumber);
        return json::object();
    }
    gains won(world, player);
    // Experience is gathered over all draws and given in one go, so the reply can name the sum and
    // the levels it brought.
    std::int64_t nExp = 0;
    for (auto n = nNumber; n > 0; --n) {
        const auto& found = drawWeighted(world, pRule->contents, [](const auto& content) { return content.weight; });
        if (found.type == USER_TYPE && found.id == nExperienceId) nExp += found.num;
        else won.add({found.type, found.id, found.num});
    }
    won.addExperience(nExp);
    auto reply = won.rewardJson();
    if (nExp > 0) reply.update({{"Experience", nExp}, {"Level", won.nLevels}});
    // A new level changes the hero's attributes, so they go along with the reply.
    return won.nLevels > 0 ? withAttributes(world.tables, player, 0, std::move(reply)) : reply;
}

// ---- Forging

constexpr std::pair<int, std::string_view> tChips[] = {{COMMON_CHIP, "CommonChip"}, {SENIOR_CHIP, "SeniorChip"}, {SUIT_CHIP, "SuitChip"}, {EXTREME_CHIP, "ExtremeChip"}};

json offersJson(const gameWorld& world, std::span<const ownedEquip> offers) {
    auto list = json::array();
    for (const auto& offer : offers) {
        auto& row = list.emplace_back(json{{"GoodsId", offer.GoodsId}, {"ForgingLogId", offer.EquipmentId}, {"AttrbuteData", joinEquipAttrbuteData(offer.AttrbuteData)}, {"GodlyData", joinGodlyData(offer.GodlyData)}});
        // Chip kinds count from 1 and the cost arrays from 0, hence the - 1; ChipGoodsId is
        // indexed by the kind itself. Each offered kind needs its row in tables.equips.
        for (const auto& [eChip, strKey] : tChips) row[std::string(strKey)] = world.tables.equips.get_data(offer.GoodsId)->forging[eChip - 1];
    }
    return {{"Equipment", list}};
}

// Never the same kind twice: a request names an offer by its kind.
ownedEquip newOffer(gameWorld& world, const playerRecord& player, bool bSuit) {
    const equipRow* pRow = nullptr;
    do {
        // One draw decides everything. Without bSuit the chances are 2% godly, 8% orange, 20%
        // violet, 30% blue, 25% green and 15% white. With it, everything below 0.5 is a suit
        // piece, which leaves 10% blue, 25% green and 15% white.
        const double f = world.draw();
        if (bSuit && f < 0.5) pRow = chooseSuitPiece(world, player.info.raceId, player.info.userLevel);
        else pRow = chooseEquip(world, player.info.raceId, player.info.userLevel, f < 0.02 ? GODLY : f < 0.1 ? ORANGE : f < 0.3 ? VIOLET : f < 0.6 ? BLUE : f < 0.85 ? GREEN : WHITE);
    } while (!pRow || std::ranges::count(player.offers, pRow->equipId, &ownedEquip::GoodsId) > 0);
    // The loop above draws again when no row is found or the kind is already on offer, so there
    // must be more kinds to choose from than there are offers.
    return makeEquip(world, pRow->equipId);
}

// As many as the VIP level has places for.
void fillOffers(gameWorld& world, playerRecord& player, bool bSuit) {
    // tForgeVips holds the VIP level that opens each place; whoever has reached three of them gets
    // three offers. Offers already there stay.
    const auto nPlaces = std::ranges::count_if(tForgeVips, [&](int nVip) { return player.info.vipLevel >= nVip; });
    while (std::ssize(player.offers) < nPlaces) player.offers.push_back(newOffer(world, player, bSuit));
}
void renewOffers(gameWorld& world, playerRecord& player, bool bSuit) {
    // Cleared first, so that kinds offered before may come again.
    player.offers.clear();
    fillOffers(world, player, bSuit);
}

json getForging(gameWorld& world, playerRecord& player, const serverCall&) {
    // Fills up what is missing, so opening the forge again shows the same offers.
    fillOffers(world, player, false);
    return offersJson(world, player.offers);
}

json equipForging(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto it = std::ranges::find(player.offers, static_cast<int>(call.number("GoodsId")), &ownedEquip::GoodsId);
    if (it == player.offers.end()) throw refusal{CODE_GONE};
    if (player.isBagFull()) throw refusal{CODE_BAG_FULL};
    // The chips go after both refusals, so a full bag costs none.
    const auto& tNeeded = world.tables.equips.get_data(it->GoodsId)->forging;
    for (const auto& [eChip, strKey] : tChips) player.payGoods(ChipGoodsId[eChip], tNeeded[eChip - 1]);
    // Kept for the reply, because the offer it belongs to is about to be replaced.
    const auto idOffer = it->EquipmentId;
    // The piece is a copy of the offer, with the very attributes that were shown, but gets an id
    // of its own. The old offer is still listed while its successor is drawn, so the same kind
    // doesn't come straight back.
    auto& piece = player.equips.emplace_back(*it);
    piece.EquipmentId = equipId{world.newId()};
    *it = newOffer(world, player, false);
    // Just the new offer is sent, and List leads from the old offer's id to the new piece.
    auto reply = offersJson(world, {&*it, 1});
    reply["List"] = {{std::to_string(static_cast<std::int64_t>(idOffer)), piece.EquipmentId}};
    return reply;
}

json forgingRefresh(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& left = player.info.refreshData;
    if (left.dayTime != world.today()) left = {world.today(), refreshDefaultNumber};
    // The day's free refreshes go first, then each costs money. Either way it is settled before
    // the old offers are dropped.
    if (left.number > 0) --left.number;
    else player.payMoney(refreshMoney);
    renewOffers(world, player, false);
    return offersJson(world, player.offers);
}

json forgingStrengthenRefresh(gameWorld& world, playerRecord& player, const serverCall&) {
    if (player.info.userLevel < forceRefreshLevel) throw refusal{CODE_NOT_YET};
    player.payMoney(forceRefreshMoney);
    renewOffers(world, player, true);
    return offersJson(world, player.offers);
}

// ---- Melting and selling

json equipMelting(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto tMelted = call.numbers("MeltingId", ',');
    if (tMelted.empty() || tMelted.size() > nMostMelted) throw refusal{};
    std::array<int, 4> tWon{};
    std::int64_t nEssence = 0;
    int nBest = WHITE;
    for (const auto nId : tMelted) {
        const auto& piece = player.getEquip(nId);
        // Worn, bound, godly or gem-set pieces can't be melted.
        if (piece.nActorId != ownedEquip::nInBag || piece.Bind != 0 || !piece.GodlyData.empty() || !piece.GemStoneData.empty()) throw refusal{};
        const auto* pRule = world.tables.equips.get_data(piece.GoodsId);
        for (std::size_t i = 0; i < tWon.size(); ++i) tWon[i] += pRule->melting[i];
        // Read before removeEquip, after which the reference to the piece no longer holds.
        nEssence += piece.Quality + piece.StrengthLevel;
        // The best quality melted sets what may come out at the end: one step higher, up to GODLY,
        // with a chance of 4% for each piece, so 20% for five.
        nBest = std::max(nBest, piece.Quality);
        player.removeEquip(piece.EquipmentId);
    }
    json reply{{"Elites", nEssence}};
    player.gainGoods(elitesId, nEssence);
    for (const auto& [eChip, strKey] : tChips) {
        reply[std::string(strKey)] = tWon[eChip - 1];
        player.gainGoods(ChipGoodsId[eChip], tWon[eChip - 1]);
    }
    // Now and then something better comes out; of orange pieces even a godly one.
    if (world.draw() < 0.04 * static_cast<double>(tMelted.size()))
        if (const auto* pRow = chooseEquip(world, player.info.raceId, player.info.userLevel, std::min(nBest + 1, int{GODLY}))) reply["BagEquipment"] = json::array({equipJson(world.tables, player.equips.emplace_back(makeEquip(world, pRow->equipId)))});
    return reply;
}

json sell(gameWorld& world, playerRecord& player, int nFirst, int nLast) {
    std::int64_t nGold = 0, nEssence = 0;
    // std::erase_if asks once about each piece, so adding up the prices inside the question counts
    // none twice.
    std::erase_if(player.equips, [&](const auto& piece) {
        if (piece.nActorId != ownedEquip::nInBag || piece.Quality < nFirst || piece.Quality > nLast) return false;
        nGold += world.tables.items.getEquipData(piece.GoodsId)->sellPrice;
        // One essence for each strengthening level, and one more from blue on: a blue piece at
        // level 3 gives 4.
        nEssence += piece.StrengthLevel + (piece.Quality >= BLUE);
        return true;
    });
    player.gainGold(nGold);
    player.gainGoods(elitesId, nEssence);
    return {{"Coin", nGold}, {"Elites", nEssence}};
}
// Stops at violet, as equipBatchSell does; orange and godly pieces are never sold here.
json allSell(gameWorld& world, playerRecord& player, const serverCall&) { return sell(world, player, WHITE, VIOLET); }
json equipBatchSell(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nQuality = static_cast<int>(call.number("Quality"));
    if (nQuality < WHITE || nQuality > VIOLET) throw refusal{};
    return sell(world, player, nQuality, nQuality);
}

json equipExpand(gameWorld& world, playerRecord& player, const serverCall&) {
    const auto* pVip = world.tables.vips.get_data(player.info.vipLevel);
    // The number of expansions made is worked out from the size: with steps of 5, a bag 10 above
    // the default has had two. The VIP row sets how many are allowed.
    if (!pVip || (player.info.bagSize - bagDefaultSize) / bagPaddDefaultNumber >= pVip->backpackExpansion) throw refusal{CODE_NOT_YET};
    player.payMoney(bagPaddNeedMoney);
    player.info.bagSize += bagPaddDefaultNumber;
    return json::object();
}

} // namespace

operationTable bagOperations() {
    static constexpr operation all[] = {{"ZkMain.UsedProp", usedProp}, {"ZkMain.GetForging", getForging}, {"ZkMain.EquipForging", equipForging}, {"ZkMain.ForgingRefresh", forgingRefresh},
                                        {"ZkMain.ForgingStrengthenRefresh", forgingStrengthenRefresh}, {"ZkMain.EquipMelting", equipMelting}, {"ZkMain.EquipExpand", equipExpand},
                                        {"ZkMain.AllSell", allSell}, {"ZkMain.EquipBatchSell", equipBatchSell}};
    return all;
}
