/*
 * Credits what a player wins and tallies it at the same time, so the player's record has already
 * changed when rewardJson tells the tally. A table's reward goes through add, which passes it to
 * the adder of its kind. New equipment starts with a row from chooseEquip or chooseSuitPiece;
 * makeEquip builds a piece from a row's id, and rollExtras draws its extra attributes.
 */
#include "server/gains.h"

#include "logic/data/item/item_data.h"
#include "logic/data/player/player_exp_data.h"

#include <algorithm>
#include <cmath>

// userExp counts within the current level, so each level passed takes its maxExp off. With 90
// held, 30 added and a maxExp of 100, 20 remain and the next level's row is looked up. Without a
// row the loop stops and experience piles up.
void gains::addExperience(std::int64_t n) {
    auto& info = player.info;
    nExp += n;
    info.userExp += n;
    for (const playerExpRow* pRow; (pRow = world.tables.exps.getPlayerExpDataByLevel(info.userLevel)) && info.userExp >= pRow->maxExp;) {
        info.userExp -= pRow->maxExp;
        ++info.userLevel, ++info.jobPoint, ++nLevels;
    }
}

void gains::addConversion(std::int64_t n) {
    nConversion += n;
    contribute(world, player, n);
}

void gains::findEquip(ownedEquip piece) {
    const auto* pRow = world.tables.items.getEquipData(piece.GoodsId);
    // Bit Quality - 1 of the setting marks a quality for sale: 5, binary 101, sells 1 and 3. Above
    // VIOLET only a full bag sells.
    const bool bUnwanted = piece.Quality <= VIOLET && (player.info.hangUpSettingData.value_or(0) >> (piece.Quality - 1) & 1) != 0;
    piece.Delete = player.isBagFull();
    if (!bUnwanted && piece.Delete == 0) return addEquip(piece);
    piece.SellGold = std::max<std::int64_t>(pRow ? pRow->sellPrice : 0, 1);
    addGold(piece.SellGold);
    // A sold piece joins the tally alone: it is reported but doesn't enter player.equips.
    equips.push_back(piece);
}

void gains::add(const rewardEntry& reward) {
    if (reward.type == GOODS_TYPE) return addGoods(reward.id, reward.num);
    if (reward.type == EQUIP_TYPE) {
        for (auto n = reward.num; n > 0; --n) addEquip(makeEquip(world, reward.id));
        return;
    }
    if (reward.id == REWARD_MONEY) addMoney(reward.num);
    else if (reward.id == REWARD_GOLD) addGold(reward.num);
    else if (reward.id == REWARD_HONOR) addHonor(reward.num);
    else if (reward.id == REWARD_CONVERSION) addConversion(reward.num);
}

json gains::rewardJson() const {
    auto reply = json::object();
    if (nGold > 0) reply["Coin"] = nGold;
    if (nMoney > 0) reply["Money"] = nMoney;
    if (nHonor > 0) reply["Honor"] = nHonor;
    if (nConversion > 0) reply["Conversion"] = reply["AllianceDedicate"] = nConversion;
    if (!equips.empty()) reply["EquipmentList"] = equipsJson(world.tables, equips);
    if (!goods.empty()) reply["Prop"] = propsJson(world.tables, goods);
    return reply;
}

std::vector<attrEntry> rollExtras(gameWorld& world, const equipRow& row) {
    std::vector<attrEntry> tExtras;
    auto tLeft = world.tables.extras.all();
    // Quality 1 draws no extras, quality 4 three.
    for (int n = std::min(row.quality, int{GODLY}) - 1; n > 0 && !tLeft.empty(); --n) {
        // The binding copies the entry, so nAttrId outlives the erase below, which keeps an
        // attribute from coming twice.
        const auto [nAttrId, rule] = drawWeighted(world, tLeft, [](const auto& extra) { return extra.second.nWeight; });
        // With fValue 10, fGrowth 2, level 20 and quality 2 the base is 50; a draw of 0 makes it
        // 40, a draw of 0.5 leaves 50.
        const double fValue = (rule.fValue + rule.fGrowth * row.level) * (0.7 + 0.15 * row.quality) * (0.8 + 0.4 * world.draw());
        tExtras.push_back({nAttrId, std::max<std::int64_t>(std::llround(fValue), 1)});
        tLeft.erase(nAttrId);
    }
    std::ranges::sort(tExtras, {}, &attrEntry::extraAttrId);
    return tExtras;
}

ownedEquip makeEquip(gameWorld& world, int nGoodsId) {
    const auto* pRow = world.tables.items.getEquipData(nGoodsId);
    if (!pRow) throw refusal{CODE_GONE};
    ownedEquip piece;
    piece.EquipmentId = equipId{world.newId()};
    piece.GoodsId = nGoodsId;
    piece.Quality = pRow->quality;
    piece.AttrbuteData = rollExtras(world, *pRow);
    if (pRow->isGodly()) piece.GodlyData.push_back({toNumber<int>(pRow->godlyAttr).value_or(0), 1, 0});
    return piece;
}

namespace {

// No mounts: there is no place to wear one.
template <class Fits> const equipRow* chooseRow(gameWorld& world, int nRaceId, int nLevel, Fits fits) {
    // Level 7 looks in tier 1, 37 in tier 30, 63 in tier 50.
    const int nTier = nLevel < 10 ? 1 : std::min(nLevel / 10 * 10, 50);
    std::vector<const equipRow*> tFit;
    for (const auto& [nId, row] : world.tables.items.getEquipList()) {
        if (row.level != nTier || row.nPos == ESPT_MOUNT || !fits(row)) continue;
        const auto nFinder = world.tables.equips.get_data(nId)->nRaceId;
        if (nFinder == 0 || nFinder == nRaceId) tFit.push_back(&row);
    }
    return tFit.empty() ? nullptr : tFit[world.draw(0, static_cast<int>(tFit.size()) - 1)];
}

} // namespace

const equipRow* chooseEquip(gameWorld& world, int nRaceId, int nLevel, int nQuality, int nPosition) {
    return chooseRow(world, nRaceId, nLevel, [&](const auto& row) { return row.quality == nQuality && row.isSuit == 0 && (nPosition == 0 || row.nPos == nPosition); });
}
const equipRow* chooseSuitPiece(gameWorld& world, int nRaceId, int nLevel) {
    return chooseRow(world, nRaceId, nLevel, [](const auto& row) { return row.isSuit > 0; });
}
