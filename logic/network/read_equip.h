#pragma once
#include "logic/data/player/equip_data.h"
#include "logic/network/reply.h"

// Pieces of equipment in replies. What the player now owns goes into the container; an element that is no record is skipped.

dropEquip parseBagEquipData(const replyView& piece);

// A list of finds. Those that the server sold at once are only told; so are all of them with bNotAutoAdd.
std::vector<dropEquip> praseEquips(const replyView& list, bool bNotAutoAdd = false);
// New pieces for the bag, which is sorted again; none without the key.
std::optional<std::vector<dropEquip>> parseBagPackEquip(const replyView& reply, std::string_view strKey = "BagEquipment");
// What an actor wears: "BodyEquipment".
std::vector<equipRecord> parseBodyEquipData(const replyView& reply, int nActorId = 0);
// What somebody else wears. It is stored nowhere.
std::vector<equipRecord> parseEquipment(const replyView& list);
