/*
 * Reads equipment records out of replies and files in EquipData what the player owns. Both list
 * readers, praseEquips and parseEquipment, build a piece with parseBagEquipData; parseBagPackEquip
 * and parseBodyEquipData sit on top of them, store what they got and return the same pieces to the
 * caller.
 */
#include "logic/network/read_equip.h"

#include "logic/data/data_manager.h"

dropEquip parseBagEquipData(const replyView& piece) {
    return {.EquipmentId = piece.id<equipId>("EquipmentId"),
            .GoodsId = piece.number<int>("GoodsId"),
            .Quality = piece.number<int>("Quality", WHITE),
            .SellGold = piece.number("Sell"),
            .Delete = piece.number<int>("Delete"),
            .StrengthLevel = piece.number<int>("StrengthenLevel"),
            .AttrbuteData = splitEquipAttrbuteData(piece.text("AttrbuteData")),
            .GodlyData = splitGodlyData(piece.text("GodlyData")),
            .StoneHoleNum = piece.number<int>("GemStoneHole"),
            .GemStoneData = splitGemStoneData(piece.text("GemStoneData")),
            .Bind = piece.number<int>("Bind")};
}

std::vector<dropEquip> praseEquips(const replyView& list, bool bNotAutoAdd) {
    std::vector<dropEquip> tFound;
    for (const auto& piece : list.list()) {
        if (!piece.isRecord()) continue;
        tFound.push_back(parseBagEquipData(piece));
        // A SellGold above 0 means sold: of two pieces with Sell 0 and 350 both are returned, but
        // only the first is added.
        if (!bNotAutoAdd && tFound.back().SellGold <= 0) data_manager->EquipData.addData(tFound.back());
    }
    return tFound;
}

std::optional<std::vector<dropEquip>> parseBagPackEquip(const replyView& reply, std::string_view strKey) {
    const auto list = reply[strKey];
    if (!list) return {};
    // With true praseEquips stores nothing, so the loop below doesn't add pieces twice; that loop
    // also stores those with a SellGold above 0.
    auto tPieces = praseEquips(list, true);
    for (const auto& piece : tPieces) data_manager->EquipData.addData(piece);
    sendEvent(SortEquipData{});
    sendEvent(EquipDataChg{});
    return tPieces;
}

std::vector<equipRecord> parseBodyEquipData(const replyView& reply, int nActorId) {
    auto tWorn = parseEquipment(reply["BodyEquipment"]);
    for (auto& piece : tWorn) {
        // parseEquipment doesn't know the wearer, so he is set before the piece is stored.
        piece.nActorId = nActorId;
        data_manager->EquipData.addData(piece);
    }
    return tWorn;
}

std::vector<equipRecord> parseEquipment(const replyView& list) {
    std::vector<equipRecord> tWorn;
    for (const auto& piece : list.list()) {
        if (!piece.isRecord()) continue;
        auto& record = tWorn.emplace_back(equipRecord{parseBagEquipData(piece)});
        record.nType = EEAT_BODY;
        record.Position = piece.number<int>("Position");
    }
    return tWorn;
}
