/*
 * Builds the whole starting record of a player and returns it by value, with the welcome gift
 * still waiting in a mail. Race and level are set first because the choice of equipment reads
 * them. The daily counters are all stamped with the same day, taken once at the start.
 */
#include "server/newcomer.h"

#include "logic/data/arena/arena_rules.h"
#include "logic/data/battle/map_rules.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/forging.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/shop/charge_info_data.h"
#include "server/gains.h"
#include "server/mail.h"

namespace {

// Plain clothes to wear, a weapon and gloves to put on.
void dress(gameWorld& world, playerRecord& player) {
    const auto& tables = world.tables;
    // The table is searched once for each position, so the pieces lie in the record in this order.
    for (const auto nPosition : {ESPT_CLOTHES, ESPT_PANTS, ESPT_SHOES, ESPT_HAND_MAIN, ESPT_GLOVES})
        for (const auto& [nId, row] : tables.items.getEquipList()) {
            if (row.nPos != nPosition || row.level != 1 || row.quality != WHITE || row.isSuit > 0) continue;
            const auto* pRule = tables.equips.get_data(nId);
            // An item without a rule, or with race 0 in it, suits everybody; otherwise the race
            // must be the hero's own.
            if (pRule && pRule->nRaceId != 0 && pRule->nRaceId != player.info.raceId) continue;
            auto& piece = player.equips.emplace_back(makeEquip(world, nId));
            // Actor 0 is the hero himself, so the clothes are worn at once, while weapon and
            // gloves keep what makeEquip has set.
            if (nPosition != ESPT_HAND_MAIN && nPosition != ESPT_GLOVES) piece.nActorId = 0;
        }
}

} // namespace

playerRecord makeNewcomer(gameWorld& world, int nRaceId) {
    const auto nToday = world.today();
    playerRecord player;
    auto& info = player.info;
    info.raceId = nRaceId, info.userLevel = 1, info.bagSize = bagDefaultSize, info.userGold = 8000, info.userMoney = 300;
    info.hangUpData = {.Max_Map = nFirstMapId, .Success = 0.7, .Cur_Map = nFirstMapId};
    info.dekaronData = {nToday, dekaronDefaultNumber, 0}, info.raceData = {nToday, rankCompeteDefaultNumber}, info.refreshData = {nToday, refreshDefaultNumber};
    info.buyCoinData = info.hangUpFastData = {nToday, 0}, info.onlineData = {nToday, 1};
    // Day stamps count in seconds, so the first entry is dated exactly a week back.
    info.lotteryData = {{nToday - 7 * nDaySeconds, 0}, {nToday, 0}};
    info.doneActivityData[EAF_GROWTH_PLAN] = {0};
    info.accountCreateTime = player.nLastSeen = world.now();
    for (const auto& [nChargeId, product] : world.tables.products.getChargeData())
        if (product.gainMoney > 0) info.chargeData[nChargeId] = 0;

    dress(world, player);
    player.offers.push_back(makeEquip(world, chooseEquip(world, nRaceId, info.userLevel, WHITE)->equipId));   // his chips pay for it
    player.goods = {{nFirstKeyId, 2}, {elitesId, 20}, {5101, 10}, {6101, 1}};       // enough to try everything once
    // Three entries parted by "|", their fields by "_". None of it is in his goods until he claims
    // the mail.
    sendMail(world, player, MAIL_TYPE_COMPENSATION, "欢迎来到晨曦大陆！请收下这份见面礼。", splitRewardList("10000_1001_100|30000_5001_20|30000_6001_1"));
    return player;
}
