/*
 * Reads the arena's answers. Those about the ladder and the melee become fresh structures for the
 * caller, while buying a challenge or a piece changes the player's record once the answer is
 * there.
 */
#include "logic/network/arena.h"

#include "logic/data/arena/arena_rules.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/read_equip.h"
#include "logic/network/read_reward.h"

competeData onGetCompeteData::read(const replyView& reply) const {
    competeData arena{readRankPlayer(reply["User"]), parseRankData(reply["Other"]).value_or(std::vector<rankPlayer>())};
    arena.self.npc = 0;
    return arena;
}

void onBuyRankCompeteNumber::read(const replyView&) const {
    data_manager->PlayerAttrData.addRankCompeteNumber();
    pay({.nMoney = nRankCompeteMoney});
}

void onHonor::read(const replyView& reply) const {
    parseBagPackEquip(reply);
    // The price is the honorValue in the goods' own row, passed as a negative change.
    if (const auto* pRow = data_manager->ItemData.getEquipData(nGoodsId)) data_manager->PlayerAttrData.honorValChange(-pRow->honorValue);
}

// "ScuffleData" is [[list start, wins], [claimed, claimed]].
meleeData onScuffle::read(const replyView& reply) const {
    const auto tData = reply["ScuffleData"].list();
    // Either inner list may be missing: tData[0] is touched when there is at least one entry,
    // tData[1] when there are two, and otherwise an empty list stands in.
    const auto tState = tData.empty() ? tData : tData[0].list(), tClaimed = tData.size() < 2 ? std::vector<replyView>() : tData[1].list();
    // [[1000, 7], [3, 6]] gives curTime 1000, winField 7 and rewardField 6, the last claim in the
    // list.
    meleeData melee{.curTime = numberAt(tState, 0),
                    .winField = numberAt<int>(tState, 1),
                    .rewardField = numberAt<int>(tClaimed, tClaimed.size() - 1),
                    .rank = reply.number<int>("Rank"),
                    .attackForce = reply.number("AttackForce")};
    for (const auto& row : reply["ScuffleList"].list()) melee.scuffleList.push_back({readRankPlayer(row), row.number<int>("Win")});
    return melee;
}

rewardResult onScuffleReward::read(const replyView& reply) const { return parseReward(reply); }
