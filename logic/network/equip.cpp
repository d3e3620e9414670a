/*
 * Applies the server's answers about equipment to the player's data: the pieces, their gems and
 * attributes, and the goods and money paid. Most answers take the same path: work out the price,
 * change the piece, pay, then send the events. The price must come first, because it often depends
 * on the level, holes or godly attributes that the change replaces. The events come last, so that
 * listeners who look the piece up find its new state.
 */
#include "logic/network/equip.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/player.h"
#include "logic/network/read_player.h"
#include "logic/text/result_codes.h"
#include "logic/text/text.h"

#include <algorithm>

namespace {

void writeActor(requestText& text, int nActorId) {
    // The hero, 0, is left out of the request.
    if (nActorId > 0) text.add("Partner", nActorId);
}

// The piece may be gone when the answer comes: then nothing is left to change.
template <class F> void changePiece(equipId id, F change) {
    const auto* pPiece = data_manager->EquipData.getDataWithId(id);
    if (!pPiece) return;
    // The stored piece is read-only here, so a copy is changed and handed back to EquipData.
    auto piece = *pPiece;
    change(piece);
    data_manager->EquipData.addData(std::move(piece));
}

void tellPiece(equipId id, std::optional<int> eOperate = {}, bool bForced = false) {
    sendEvent(UpdateEquipItemInfo{id, bForced});
    const auto* pPiece = data_manager->EquipData.getDataWithId(id);
    // The second event goes out only if an operation was given and the piece is worn. The piece is
    // looked up afresh, so this has to follow the change.
    if (eOperate && pPiece && pPiece->nType == EEAT_BODY) sendEvent(UpdateBodyEquip{*eOperate, pPiece->nActorId, id});
}

// Its price, by the state in which it was when the server changed it.
template <class F> cost priceOf(equipId id, F price) {
    const auto* pPiece = data_manager->EquipData.getDataWithId(id);
    const auto* pRow = pPiece ? data_manager->ItemData.getEquipData(pPiece->GoodsId) : nullptr;
    // A piece that is gone, or has no row in the item table, gives an empty cost.
    return pRow ? price(*pRow, *pPiece) : cost{};
}

void takeGodlies(equipId id, const replyView& reply) {
    // A reply without GodlyData leaves the attributes as they are.
    if (const auto godlies = reply["GodlyData"]) changePiece(id, [&](equipRecord& piece) { piece.GodlyData = splitGodlyData(godlies.text()); });
}

void putOn(equipId id, int nActorId) {
    changePiece(id, [&](equipRecord& piece) { piece.nType = EEAT_BODY, piece.nActorId = nActorId; });
}
void takeOff(equipId id) {
    // Only the place changes; nActorId keeps the last wearer. It therefore means something only
    // while nType is EEAT_BODY.
    changePiece(id, [](equipRecord& piece) { piece.nType = EEAT_BAG; });
}

// One gem of a kind goes back to the player's goods, or all that the piece holds.
void takeGems(equipId id, int nStoneId = 0) {
    changePiece(id, [&](equipRecord& piece) {
        auto& tGems = piece.GemStoneData;
        // One kind gives a range of a single gem, 0 the whole list, and a kind that isn't there an
        // empty range. With gems 5, 7, 5 and nStoneId 5 only the first goes, which leaves 7, 5.
        const auto first = nStoneId == 0 ? tGems.begin() : std::ranges::find(tGems, nStoneId);
        const auto last = nStoneId == 0 || first == tGems.end() ? tGems.end() : first + 1;
        // Done inside the change, so that a piece which is gone gives no gems back either.
        for (auto it = first; it != last; ++it) data_manager->PropData.addNewData(*it, 1);
        tGems.erase(first, last);
    });
    sendEvent(UpdatePropItemInfo{});
    tellPiece(id, EEOT_NULL);
}

} // namespace

void onWearEquip::write(requestText& text) const { text.add("EquipmentId", id), writeActor(text, nActorId); }
void onWearEquip::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    putOn(id, nActorId);
    sendEvent(UpdateBodyEquip{EEOT_PUTON, nActorId, id});
}

void onUnloadEquip::write(requestText& text) const { text.add("EquipmentId", id), writeActor(text, nActorId); }
void onUnloadEquip::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    takeOff(id);
    sendEvent(UpdateBodyEquip{EEOT_UNLOAD, nActorId, id});
}

void onEquipChange::write(requestText& text) const { text.add("ChangedId", idOld), text.add("EquipmentId", idNew), writeActor(text, nActorId); }
void onEquipChange::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    // One event, with the new piece's id, stands for both steps, so it is sent only when both are
    // done.
    takeOff(idOld);
    putOn(idNew, nActorId);
    sendEvent(UpdateBodyEquip{EEOT_CHANGE, nActorId, idNew});
}

// A change that failed tells what is held, whoever let it fail.
void onEquipChange::always(int nCode, const replyView&) const {
    if (nCode == CODE_OK) return;
    for (const auto& [strWhich, id] : {std::pair("old", idOld), {"new", idNew}})
        if (const auto* pPiece = data_manager->EquipData.getDataWithId(id)) print(text(strWhich, " EquipmentId:", static_cast<std::int64_t>(id), ",nType:", int{pPiece->nType}));
}

void onEquipStrengthen::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    // A piece at level 4 is priced with 4 and only then becomes 5; after the change the price
    // would be that of the next step.
    const auto price = priceOf(id, [](const auto& row, const auto& piece) { return getStrengthenCost(row, piece.StrengthLevel); });
    changePiece(id, [](equipRecord& piece) { ++piece.StrengthLevel; });
    pay(price);
    tellPiece(id, EEOT_STRENGTHEN);
}

void onEquipPunching::read(const replyView&) const {
    const auto price = priceOf(id, [](const auto& row, const auto& piece) { return getPunchCost(row, piece.StoneHoleNum); });
    changePiece(id, [](equipRecord& piece) { ++piece.StoneHoleNum; });
    pay(price);
    tellPiece(id, EEOT_NULL);
}

void onEquipStoneInsert::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    changePiece(id, [&](equipRecord& piece) { piece.GemStoneData.push_back(nStoneId); });
    // The price is the gem itself, one of its kind.
    pay({0, nStoneId, 1});
    tellPiece(id, EEOT_NULL);
}

void onEquipStoneUnMount::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    takeGems(id, nStoneId);
}
void onEquipUnMountAll::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    takeGems(id);
}

void onEquipResetAttr::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    const auto price = priceOf(id, [](const auto& row, const auto&) { return getWashCost(row); });
    // The whole set is replaced by what the server rolled; nothing is merged with the old one.
    changePiece(id, [&](equipRecord& piece) { piece.AttrbuteData = splitEquipAttrbuteData(reply.text("AttrbuteData")); });
    pay(price);
    tellPiece(id);
}

// The forced update brings the source's detail window back to its first tab: it is godly no longer.
void onEquipInherit::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    // The price goes by the target's row in the item table, not by the source's.
    const auto price = priceOf(idTarget, [](const auto& row, const auto&) { return getInheritCost(row); });
    std::vector<godlyEntry> tGodly;
    // The source's list is moved out, which leaves it empty, and then overwrites the target's:
    // godly attributes that the target had before are lost.
    changePiece(idSource, [&](equipRecord& piece) { tGodly = std::exchange(piece.GodlyData, {}); });
    changePiece(idTarget, [&](equipRecord& piece) { piece.GodlyData = tGodly; });
    pay(price);
    tellPiece(idTarget);
    tellPiece(idSource, EEOT_NULL, true);
}

void onEquipMix::write(requestText& text) const {
    text.add("EquipmentId", id);
    if (nLuckyStoneId > 0) text.add("GoodsId", nLuckyStoneId);
}
bool onEquipMix::read(const replyView& reply) const {
    parseUserAttrbute(reply);
    // Priced by the attributes before takeGodlies replaces them with those from the reply.
    const auto price = priceOf(id, [](const auto&, const auto& piece) { return getMixCost(data_manager->ItemData, piece.GodlyData); });
    takeGodlies(id, reply);
    pay(price);
    // The lucky stone is used up with the attempt, whatever "Win" says.
    if (nLuckyStoneId > 0) pay({0, nLuckyStoneId, 1});
    tellPiece(id);
    return reply.number("Win") == 1;
}

void onEquipSwallow::write(requestText& text) const {
    const auto* pPiece = data_manager->EquipData.getDataWithId(id);
    text.add("EquipmentId", id);
    // Names the first godly attribute, the one that is fed, or 0 if the piece is gone or not
    // godly. The check comes first because front() needs a list that isn't empty.
    text.add("GodlyId", pPiece && pPiece->IsGodlyEquip() ? pPiece->GodlyData.front().godlyId : 0);
    text.add("SwallowedId", writeJoined(tSwallowed, ","));
}
void onEquipSwallow::read(const replyView& reply) const {
    const auto price = priceOf(id, [](const auto& row, const auto& piece) { return getSwallowCost(row, piece.GodlyData); });
    takeGodlies(id, reply);
    // The swallowed pieces leave the store only now that the server has answered; the elites
    // gained are counted by the reply.
    for (const auto swallowed : tSwallowed) data_manager->EquipData.removeData(swallowed);
    data_manager->PropData.addNewData(elitesId, reply.number("Elites"));
    parseUserAttrbute(reply);
    pay(price);
    sendEvent(UpdatePropItemInfo{});
    tellPiece(id);
}

void onStoneUplevel::read(const replyView&) const {
    const auto* pStone = data_manager->StoneData.getStoneDataById(nGoodsId);
    const auto* pGoods = data_manager->ItemData.getGoodsData(nGoodsId);
    // Both rows are needed, one for the price and one for the next level. If either is missing,
    // neither goods nor payment change.
    if (!pStone || !pGoods) return;
    // nNumber counts the gems made, not those used: with 3, three of the next level are added, and
    // getStoneUplevelCost works out what three of them take. No event is sent from here.
    data_manager->PropData.addNewData(pGoods->nextLevelId, nNumber);
    pay(getStoneUplevelCost(*pStone, nNumber));
}
