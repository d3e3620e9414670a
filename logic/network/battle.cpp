/*
 * Turns the answers about fights into records for replay, and books the challenges and diamonds
 * around them. Fights go through parseBattleInfo() or parseWarInfo() and are returned to the
 * caller. Prices depend on how many were bought before and on the time of asking, so they are
 * worked out before the counters move.
 */
#include "logic/network/battle.h"

#include "logic/config.h"
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/trials/trail_data.h"
#include "logic/events/battle.h"
#include "logic/events/player.h"
#include "logic/network/read_battle.h"
#include "logic/network/read_league.h"
#include "logic/network/read_reward.h"
#include "logic/text/war_data.h"

namespace {

std::int64_t priceOf(std::int64_t vipBuyRow::*pPrice, int nNumber, std::int64_t nTime) {
    // pPrice selects the column and nNumber the row, so both prices share this lookup. The result
    // is 0 when the card holds at nTime, or when there is no such row.
    const auto* pRow = data_manager->ItemData.getVipBuyData(nNumber);
    return pRow && !data_manager->ActivityDataManager.checkExtremeCardStateing(nTime) ? pRow->*pPrice : 0;
}

} // namespace

// On the desktop the last battle is kept for a look, and can be played again.
battleRecord onGetBattleInfo::read(const replyView& reply) const {
    auto pInfo = parseBattleInfo(reply);
    if (gHost->engine.get_platform_type() != GPLATFORM_WINDOW) return pInfo;
    const auto strFile = g_shell->device_local_path() + "/log.txt";
    // In this mode the kept text is read into the record just parsed, and the file isn't
    // overwritten. Otherwise it is replaced when the answer has "WarData", so an answer without it
    // leaves the last battle in place.
    if (g->READ_HANGUP_LOG) {
        if (const auto strKept = gHost->files.read_file(strFile)) readWarData(*strKept, *pInfo);
    } else if (reply["WarData"]) {
        gHost->files.write_file(strFile, reply.text("WarData"));
    }
    return pInfo;
}

battleRecord onMailWarData::read(const replyView& reply) const { return parseWarInfo(reply); }
battleRecord onMirrorPk::read(const replyView& reply) const { return parseWarInfo(reply); }

battleRecord onGetPvpData::read(const replyView& reply) const {
    data_manager->PlayerAttrData.startRankCompete();
    sendEvent(RackPkStart{});
    return parseWarInfo(reply);
}

battleRecord onLeague::read(const replyView& reply) const {
    auto pInfo = parseBattleInfo(reply);
    // One answer carries both the fight and the state of the league, which is stored here and not
    // returned.
    data_manager->TrailData.setLeagueData(parseLeagueInfo(reply));
    return pInfo;
}

battleRecord onScufflePk::read(const replyView& reply) const { return parseWarInfo(reply); }

// The row is that of the next purchase: after 2 fast battles, row 3 gives the price.
std::int64_t getFastBattleCost(std::int64_t nTime) { return priceOf(&vipBuyRow::fastBattleCost, data_manager->PlayerAttrData.getHangUpFastNumber() + 1, nTime); }
std::int64_t getBossCost(std::int64_t nTime) { return priceOf(&vipBuyRow::buyBossCost, data_manager->PlayerAttrData.getBuyDekaronBossNumber() + 1, nTime); }

offlineRecord onHangUpFast::read(const replyView& reply) const {
    // The price has to be taken before addHangUpFastNumber(), which would otherwise move it on to
    // the following row.
    const auto nPrice = getFastBattleCost(gTime->getAsked());
    data_manager->PlayerAttrData.addHangUpFastNumber();
    auto won = parseHangUpFastBattleInfo(reply);
    sendEvent(UpdatePlayerMoneyChange{-nPrice});
    return won;
}

rewardResult onSweep::read(const replyView& reply) const {
    data_manager->PlayerAttrData.removeDekaronBossNumber();
    return parseReward(reply);
}

void onBuyBoss::read(const replyView&) const {
    auto& player = data_manager->PlayerAttrData;
    player.removeMoney(getBossCost(gTime->getAsked()));   // first: who hears of the new challenge also sees the new diamonds
    player.addDekaronBossNumber(playerAttrData::MONETY);
}

// The bits that were sent are stored; the answer isn't looked at.
void onBattleSetting::read(const replyView&) const { data_manager->PlayerAttrData.BattleSettingChange(nData); }
