/*
 * Turns the text tables about equipment, goods, maps, careers and prices into typed rows, and
 * answers the questions that a plain lookup by id cannot. The constructor loads every table
 * through the read method of its row type, whose column numbers must match the layout of the file.
 * After that the tables stay as they are. Only tNotSold changes: getSuitEquipData consults it, and
 * the honour shop's list is built through that method, so a removed piece disappears from both.
 */
#include "logic/data/item/item_data.h"

#include <algorithm>

namespace {

// "attribute_value"
void readMainAttr(const tableRow& row, std::size_t nColumn, attrEntry& attr) { readJoined(row[nColumn], "_", attr); }

// Tables write shares in ten-thousandths.
double readShare(const tableRow& row, std::size_t nColumn) { return row.number<double>(nColumn).value_or(0) / 10000; }

} // namespace

void equipRow::read(const tableRow& row) {
    row(1, equipId)(2, nPos)(3, name)(4, icon)(6, type)(7, level)(8, quality)(9, sellPrice)(12, washCoinCost)(16, godlyAttr)(17, punchCost)(19, isSuit)(20, honorValue);
    row(29, suitIndex)(30, metarialKeyName)(31, nWeaponType);
    // The maximum stands in the column before the minimum, so the two calls must not be swapped.
    readMainAttr(row, 13, maxMainAttr);
    readMainAttr(row, 14, minMainAttr);
}

void suitRow::read(const tableRow& row) {
    row(3, suitName);
    // Columns 4 to 8 fill the five steps in order, so index 0 belongs to 2 worn pieces and index 4
    // to 10.
    for (std::size_t i = 0; i < suitAttr.size(); ++i) readJoined(row[4 + i], "|_", suitAttr[i]);
}

// A cell of 2500 becomes 0.25, and one without a number becomes 0.
void strengthRatioRow::read(const tableRow& row) { ratioAdd = readShare(row, 2), totalAdd = readShare(row, 3); }

void goodsRow::read(const tableRow& row) {
    row(1, goodsId)(2, nextLevelId)(3, goodsName)(4, goodsTip)(5, goodsIcon)(6, goodsType)(7, goodsChildType)(8, levelLimit)(14, luckyValue);
}

void mapRow::read(const tableRow& row) {
    row(1, mapId)(2, bossId)(3, nextMapId)(8, maxLevel)(9, countPerHour)(10, goldDrop)(11, expDrop)(12, name)(13, detail)(14, icon);
    row(16, maxTime)(19, posX)(20, posY)(21, mapLevel)(22, sSklXml);
}

void vipBuyRow::read(const tableRow& row) { row(2, buyCouponCost)(3, fastBattleCost)(4, buyBossCost)(5, needMoney)(6, coinNumber)(7, trainCost); }

void jobRow::read(const tableRow& row) {
    row(1, jobId)(2, name)(3, icon)(4, main)(5, info)(6, intellect)(7, agile)(8, physique)(9, strength)(10, upgradeNextLevel)(11, maxLevel);
}

void godlyRow::read(const tableRow& row) { row(2, godlyId)(3, godlyLevel)(5, upExp)(6, attrId)(7, attrVal)(8, attrTip); }

void mixGodlyRow::read(const tableRow& row) {
    row(2, godlyLevel)(4, costCrystal)(5, costGold);
    successRate = readShare(row, 3);
}

void itemData::pairRow::read(const tableRow& row) { readJoined(row[2], "|", dualGodly); }

itemData::itemData(xls_file_loader& loader)
    : suits(loader, "data/equipsuit.txt"), equips(loader, "data/equips.txt"), strengthRatios(loader, "data/strengthenpctconfig.txt"),
      attrScores(loader, "data/attributescore.txt"), attributes(loader, "data/attribute.txt"), goods(loader, "data/goods.txt"), maps(loader, "data/map.txt"),
      vipBuys(loader, "data/vip/vipbuy.txt"), jobs(loader, "data/job/job.txt"), buyCoins(loader, "data/store/buycoin.txt"), godlies(loader, "data/artifact.txt"),
      godlyPairs(loader, "data/doubleartifactconfig.txt"), mixCosts(loader, "data/godlyrefineconfig.txt"), fightRatios(loader, "data/fightratio.txt") {}

// Rows come from the map in order of their ids, and the stable sort keeps that order among pieces
// with the same suitIndex.
std::vector<const equipRow*> itemData::getAllSuitEquipDatas(int nSuitId) const {
    std::vector<const equipRow*> tPieces;
    // The test of nSuitId matters because 0 marks pieces without a suit, which would otherwise all
    // be collected for id 0.
    for (const auto& [nId, row] : equips.all())
        if (nSuitId > 0 && row.isSuit == nSuitId) tPieces.push_back(&row);
    std::ranges::stable_sort(tPieces, {}, &equipRow::suitIndex);
    return tPieces;
}

std::vector<const equipRow*> itemData::getSuitEquipDataByLevel(int nUserLevel) const {
    std::vector<const equipRow*> tOffers;
    // The division drops the last digit: level 37 starts at tier 40 and, while nothing is found,
    // goes on to 30, 20 and 10. Tier 0 ends the search, and the list may then be empty.
    for (int nTier = nUserLevel / 10 * 10 + 10; nTier > 0 && tOffers.empty(); nTier -= 10)
        for (const auto& [nId, row] : equips.all())
            if (row.level == nTier && getSuitEquipData(nId)) tOffers.push_back(&row);
    // Sorts downwards, by suit first and then by place within it, so the highest suit id leads the
    // list.
    std::ranges::stable_sort(tOffers, std::greater(), [](const auto* pRow) { return std::pair(pRow->isSuit, pRow->nPos); });
    return tOffers;
}

const equipRow* itemData::getSuitEquipData(int nGoodsId) const {
    const auto* pRow = equips.get_data(nGoodsId);
    // An offer must belong to a suit, have an honour price and not have been removed. Anything
    // else gives null, just as an unknown id does.
    return pRow && pRow->isSuit > 0 && pRow->honorValue > 0 && !tNotSold.contains(nGoodsId) ? pRow : nullptr;
}

double itemData::getAttrScoreRatio(int nAttrId) const {
    const auto* pRow = attrScores.get_data(nAttrId);
    return pRow ? pRow->fRatio : 0;
}

double itemData::getFightRatio(int nAttrId) const {
    const auto* pRow = fightRatios.get_data(nAttrId);
    return pRow ? pRow->fRatio : 0;
}

const godlyRow* itemData::getGodlyData(int nGodlyId, int nLevel) const {
    // Attribute and level together are not the key of this table, so the rows are searched one by
    // one and the first match is returned.
    for (const auto& [nIndex, row] : godlies.all())
        if (row.godlyId == nGodlyId && row.godlyLevel == nLevel) return &row;
    return nullptr;
}

int itemData::getViceGodlyData(int nPosition, int nGodlyId) const {
    const auto* pPair = godlyPairs.get_data(nPosition);
    if (!pPair) return 0;
    const auto [nFirst, nSecond] = pPair->dualGodly;
    // The pair works in both directions: with 3 and 7, asking for 3 gives 7 and asking for 7 gives
    // 3, while any other id gives 0.
    return nGodlyId == nFirst ? nSecond : nGodlyId == nSecond ? nFirst : 0;
}

const mixGodlyRow* itemData::getMixGodlyCost(int nLevel) const {
    // The level is an ordinary column here, not the key. Null means that no row leads to that
    // level, and the cost functions rely on this to detect it.
    for (const auto& [nIndex, row] : mixCosts.all())
        if (row.godlyLevel == nLevel) return &row;
    return nullptr;
}
