/*
 * Takes payments out of a player's record and looks up his goods and equipment. Each single
 * payment checks the balance first and throws a refusal before it changes anything. The lookups of
 * equipment return references or pointers into the list itself, so they go stale as soon as a
 * piece is added or removed.
 */
#include "server/player_record.h"

#include <algorithm>

void playerRecord::pay(const cost& price) {
    payGold(price.nGold);
    if (price.nGoodsNum > 0) payGoods(price.nGoodsId, price.nGoodsNum);
    if (price.nMoney > 0) payMoney(price.nMoney);
}
void playerRecord::payGold(std::int64_t n) {
    if (n < 0 || info.userGold < n) throw refusal{CODE_NO_GOLD};
    info.userGold -= n;
}
void playerRecord::payMoney(std::int64_t n, bool bCounts) {
    if (n < 0 || info.userMoney < n) throw refusal{CODE_NO_MONEY};
    info.userMoney -= n;
    if (bCounts) info.dayConsume += n;
}
void playerRecord::payHonor(std::int64_t n) {
    if (n < 0 || info.honorVal < n) throw refusal{CODE_NO_HONOR};
    info.honorVal -= n;
}
void playerRecord::payGoods(int nGoodsId, std::int64_t n) {
    if (n < 0 || getGoods(nGoodsId) < n) throw refusal{CODE_NO_GOODS};
    // A kind that falls to 0 is erased, so the map keeps no used-up goods. Paying 0 of a kind he
    // lacks makes an entry and erases it at once.
    if ((goods[nGoodsId] -= n) == 0) goods.erase(nGoodsId);
}

// What goes above GOLD_MAX is lost, and a negative n takes away no more than he has.
void playerRecord::gainGold(std::int64_t n) { info.userGold = std::clamp<std::int64_t>(info.userGold + n, 0, GOLD_MAX); }
std::int64_t playerRecord::getGoods(int nGoodsId) const {
    const auto it = goods.find(nGoodsId);
    return it == goods.end() ? 0 : it->second;
}

ownedEquip& playerRecord::getEquip(std::int64_t nId) {
    const auto it = std::ranges::find(equips, equipId{nId}, &ownedEquip::EquipmentId);
    if (it == equips.end()) throw refusal{CODE_NO_GOODS};
    return *it;
}
ownedEquip* playerRecord::getWorn(const itemData& items, int nActorId, int nPosition) {
    for (auto& piece : equips)
        if (const auto* pRow = items.getEquipData(piece.GoodsId); pRow && piece.nActorId == nActorId && pRow->nPos == nPosition) return &piece;
    return nullptr;
}
int playerRecord::getBagCount() const { return static_cast<int>(std::ranges::count(equips, ownedEquip::nInBag, &ownedEquip::nActorId)); }
void playerRecord::removeEquip(equipId id) { std::erase_if(equips, [&](const auto& piece) { return piece.EquipmentId == id; }); }
