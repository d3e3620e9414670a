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
#include "logic/text/result_codes.h"
#include "logic/text/war_data.h"

namespace {

// The price of the n-th purchase of a day; the supreme card makes it free.
std::int64_t dailyPriceOf(std::int64_t vipBuyRow::*pPrice, int nNumber) {
    const auto* pRow = data_manager->ItemData.getVipBuyData(nNumber);
    return pRow && !data_manager->ActivityDataManager.checkExtremeCardStateing() ? pRow->*pPrice : 0;
}

} // namespace

// On the desktop the last battle is kept for a look, and can be played again.
battleRecord onGetBattleInfo::read(const replyView& reply) const {
    auto pInfo = parseBattleInfo(reply);
    if (gHost->engine.get_platform_type() != GPLATFORM_WINDOW) return pInfo;
    const auto strFile = g_shell->device_local_path() + "/log.txt";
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
    data_manager->TrailData.setLeagueData(parseLeagueInfo(reply));
    return pInfo;
}

battleRecord onScufflePk::read(const replyView& reply) const { return parseWarInfo(reply); }

offlineRecord onHangUpFast::read(const replyView& reply) const {
    auto& player = data_manager->PlayerAttrData;
    const auto nPrice = dailyPriceOf(&vipBuyRow::fastBattleCost, player.getHangUpFastNumber() + 1);
    player.addHangUpFastNumber();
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
    const auto nPrice = dailyPriceOf(&vipBuyRow::buyBossCost, player.getBuyDekaronBossNumber() + 1);
    player.removeMoney(nPrice);   // first: who hears of the new challenge also sees the new diamonds
    player.addDekaronBossNumber(playerAttrData::MONETY);
}

void onBattleSetting::read(const replyView&) const { data_manager->PlayerAttrData.BattleSettingChange(nData); }
