/*
 * Applies the answers about goods, forging, melting and selling to the local bag. The requests
 * carry what was asked for, and the answers add what the server decided, so several methods book
 * costs from their own fields. The stock in PropData and EquipData is changed first and the update
 * events follow, so that listeners find the new state. Forging and both kinds of refresh end in
 * readOffers(), which gives the caller the forge's new list.
 */
#include "logic/network/bag.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/forging.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/network/read_equip.h"
#include "logic/network/read_player.h"
#include "logic/network/read_reward.h"

#include <algorithm>

namespace {

chipNumbers readChips(const replyView& record) {
    // The zero fills slot 0 and the four counts take slots 1 to 4. Others index this array by
    // ChipType, so the order here has to match that enum.
    return {0, record.number("CommonChip"), record.number("SeniorChip"), record.number("SuitChip"), record.number("ExtremeChip")};
}

forgingOffers readOffers(const replyView& reply) {
    forgingOffers tOffers;
    for (const auto& row : reply["Equipment"].list()) {
        // An entry that is no record is skipped, so the result can be shorter than the list.
        if (!row.isRecord()) continue;
        tOffers.push_back({.GoodsId = row.number<int>("GoodsId"),
                           .ForgingLogId = row.id<std::int64_t>("ForgingLogId"),
                           .AttrbuteData = splitEquipAttrbuteData(row.text("AttrbuteData")),
                           .GodlyData = splitGodlyData(row.text("GodlyData")),
                           .NeedChip = readChips(row)});
    }
    return tOffers;
}

// The server sells by quality. It has already put into the bag what the running replay is yet to bring: that is gone, too.
saleResult sell(int nFirst, int nLast, const replyView& reply) {
    saleResult sold{.elites = reply.number("Elites"), .coin = reply.number("Coin")};
    for (const auto* pPiece : data_manager->EquipData.getDataArray(EEAT_BAG)) {
        // Both bounds are included, which lets onBatchSell pass one quality twice. The count is
        // made here, piece by piece, whereas essence and coins are taken from the answer.
        if (pPiece->Quality < nFirst || pPiece->Quality > nLast) continue;
        data_manager->EquipData.removeData(equipId{pPiece->EquipmentId});
        ++sold.nCount;
    }
    sendEvent(EquipSold{nFirst, nLast});
    data_manager->PropData.addNewData(elitesId, sold.elites);
    data_manager->PlayerAttrData.goldChange(sold.coin);
    sendEvent(UpdatePropItemInfo{});
    sendEvent(UpdateBagShow{});
    return sold;
}

} // namespace

// What is used up goes first: a chest may hold more of its kind.
rewardResult onUseBagProp::read(const replyView& reply) const {
    data_manager->PropData.removeData(nGoodsId, nCount);
    sendEvent(UpdatePropItemInfo{});
    const auto* pRow = data_manager->ItemData.getGoodsData(nGoodsId);
    // Tickets turn into boss challenges, one for each piece used: nCount 3 adds 3, booked as PROP
    // and not as bought with diamonds.
    if (pRow && pRow->goodsType == EGT_BOSS_TICKET) data_manager->PlayerAttrData.addDekaronBossNumber(playerAttrData::PROP, nCount);
    rewardResult won{.prop = parseBagProp(reply).value_or(std::vector<propEntry>())};
    // Without experience in the answer, exp keeps its default and neither the event nor the
    // attributes are touched.
    if (const auto nExp = reply.number("Experience"); nExp > 0) {
        won.exp = nExp;
        sendEvent(UpdatePlayerExpChange{nExp, reply.number<int>("Level")});
        parseUserAttrbute(reply);   // with a new level
    }
    return won;
}

forgingOffers onGetForging::read(const replyView& reply) const { return readOffers(reply); }

// "List" names the new piece by the offer's id.
std::optional<forgingOffers> onForging::read(const replyView& reply) const {
    // For an offer with ForgingLogId 4711 the id is looked up under the key "4711".
    const auto id = reply["List"].id<equipId>(std::to_string(offer.ForgingLogId));
    // This comes before any change: without an id no piece is added and no chips are taken, and
    // the caller gets nullopt instead of a list.
    if (id == equipId::none) return print("error! equipmentId is Empty"), std::nullopt;
    // The piece and its cost both come from the offer kept in the request; the answer supplies the
    // id, and later the next offers.
    data_manager->EquipData.addData(offer.asPiece(id));
    for (int eChip = COMMON_CHIP; eChip <= EXTREME_CHIP; ++eChip) data_manager->PropData.removeData(ChipGoodsId[eChip], offer.NeedChip[eChip]);
    sendEvent(UpdatePropItemInfo{});
    sendEvent(UpdateBagShow{});
    return readOffers(reply);
}

forgingOffers onForgingRefresh::read(const replyView& reply) const {
    auto& player = data_manager->PlayerAttrData;
    // A free refresh is used up first. With 1 left this answer takes it to the free count, and the
    // next one, finding 0, costs refreshMoney.
    player.getRefreshNumber() > 0 ? player.removeRefreshNumber() : pay({.nMoney = refreshMoney});
    return readOffers(reply);
}

forgingOffers onForgingForceRefresh::read(const replyView& reply) const {
    // This kind is paid for each time and leaves the free refreshes as they are.
    pay({.nMoney = forceRefreshMoney});
    return readOffers(reply);
}

void onMelting::write(requestText& text) const { text.add("MeltingId", writeJoined(tMelted, ",")); }
meltingResult onMelting::read(const replyView& reply) const {
    meltingResult won{.equip = parseBagPackEquip(reply).value_or(std::vector<dropEquip>()), .chips = readChips(reply), .elites = reply.number("Elites")};
    // The same array that is returned is credited here, so the caller should show the chips and
    // not add them again.
    for (int eChip = COMMON_CHIP; eChip <= EXTREME_CHIP; ++eChip) data_manager->PropData.addNewData(ChipGoodsId[eChip], won.chips[eChip]);
    data_manager->PropData.addNewData(elitesId, won.elites);
    // The answer doesn't repeat which pieces were melted; the ids that were sent are removed.
    for (const auto id : tMelted) data_manager->EquipData.removeData(id);
    sendEvent(UpdatePropItemInfo{});
    sendEvent(UpdateBagShow{});
    return won;
}

saleResult onAllSell::read(const replyView& reply) const { return sell(WHITE, VIOLET, reply); }
saleResult onBatchSell::read(const replyView& reply) const { return sell(nQuality, nQuality, reply); }

void onBagExpand::read(const replyView&) const {
    data_manager->PlayerAttrData.addBagSize();
    pay({.nMoney = bagPaddNeedMoney});
    sendEvent(UpdateEquipItemInfo{});
}
