/*
 * Turns battle replies into records for display and books what they bring on the way, so parsing
 * the same reply twice would book it twice. A fought battle goes through parseWarInfo, to which
 * parseBattleInfo adds the gains; gains of idle time, at login or from a fast battle, share
 * readIdleGains.
 */
#include "logic/network/read_battle.h"

#include "logic/data/player/pay.h"
#include "logic/events/player.h"
#include "logic/globals.h"
#include "logic/network/read_equip.h"
#include "logic/network/read_player.h"
#include "logic/network/read_reward.h"
#include "logic/text/text.h"
#include "logic/text/war_data.h"

#include <algorithm>

namespace {

// strTimes names the field that holds the count, which differs between the two callers. bLogin
// also decides how the player info is read and whether it is saved.
offlineRecord readIdleGains(const replyView& gains, std::string_view strTimes, bool bLogin) {
    // The six names in equips must keep the order of the quality values from WHITE up, because the
    // loop below finds a row by its distance from WHITE.
    offlineRecord record{.nTimes = gains.number(strTimes),
                         .nMapId = praseHangup(gains.text("HangUpData")).Cur_Map,
                         .nBattleCount = gains.number<int>("BattleNumber"),
                         .nWinCount = gains.number<int>("WinNumber"),
                         .nExp = gains.number("Experience"),
                         .nGold = gains.number("Coin"),
                         .nMoney = gains.number("Money"),
                         .nLevel = gains.number<int>("Level"),
                         .equips = {{{"白色装备"}, {"绿色装备"}, {"蓝色装备"}, {"紫色装备"}, {"橙色装备"}, {"红色装备"}}}};
    if (record.nExp > 0) sendEvent(UpdatePlayerExpChange{record.nExp, record.nLevel});
    if (record.nGold > 0) sendEvent(UpdatePlayerGoldChange{record.nGold});
    if (record.nMoney > 0) sendEvent(UpdatePlayerMoneyChange{record.nMoney});
    if (record.nLevel > 0) parsePlayerInfo(0, gains["UserAttrbute"], !bLogin);
    if (bLogin) sendEvent(SavePlayerInfo{0});   // no texts about it lie over the login screen
    for (const auto& piece : praseEquips(gains["EquipmentList"])) {
        // Guards the index into equips; such a piece is left out of the totals too.
        if (piece.Quality < WHITE || piece.Quality > GODLY) continue;
        auto& row = record.equips[static_cast<std::size_t>(piece.Quality - WHITE)];
        row.nQuality = piece.Quality;
        ++row.nTotal;
        // A sale price above 0 marks a piece as sold. Three white ones priced 0, 40 and 60 give
        // the row nTotal 3 and nSale 2, and add 100 to the record's nSale.
        if (piece.SellGold <= 0) continue;
        ++row.nSale;
        record.nSale += piece.SellGold;
    }
    record.props = parseBagProp(gains).value_or(std::vector<propEntry>());
    record.boxs = parseBox(gains).value_or(std::vector<battleBox>());
    // Needs the boxes, so it follows parseBox.
    payKeys(record.boxs);
    return record;
}

} // namespace

std::shared_ptr<battleInfo> parseWarInfo(const replyView& reply) {
    auto pInfo = std::make_shared<battleInfo>();
    int nWithoutHurts = 0;
    readWarData(reply.text("WarData"), *pInfo, &nWithoutHurts);
    while (nWithoutHurts-- > 0) print("....");
    // The three lists of an entry belong together by position. Unequal lengths are just printed,
    // and the battle is still returned.
    for (const auto& step : pInfo->detail)
        for (const auto& entry : step)
            if (entry.hutrs.size() != entry.bloods.size() || entry.hutrs.size() != entry.reflects.size()) print("error.... not equal... ");
    // Replaces the whole result, so Coin, Exp and Level have to be set after this, as
    // parseBattleInfo does.
    pInfo->result = {.Win = reply.number<int>("Win"), .Type = reply.number<int>("Type")};
    return pInfo;
}

std::shared_ptr<battleInfo> parseBattleInfo(const replyView& reply) {
    auto pInfo = parseWarInfo(reply);
    pInfo->hangup = praseHangup(reply.text("HangUpData"));
    pInfo->props = parseBagProp(reply, true);
    if (const auto list = reply["EquipmentList"]) pInfo->equips = praseEquips(list, true);
    pInfo->boxs = parseBox(reply).value_or(std::vector<battleBox>());
    pInfo->result.Coin = reply["Coin"].number();
    pInfo->result.Exp = reply["Experience"].number();
    pInfo->result.Level = reply.number<int>("Level");
    // At level 0 the player info stays as it is, just as with idle gains.
    if (pInfo->result.Level > 0) parsePlayerInfo(0, reply["UserAttrbute"]);
    return pInfo;
}

// Null when the reply has no Offline part, so the caller must test it.
std::shared_ptr<const offlineRecord> parseOfflineInfo(const replyView& reply) {
    const auto gains = reply["Offline"];
    return gains ? std::make_shared<const offlineRecord>(readIdleGains(gains, "OfflineTimes", true)) : nullptr;
}

// Here the gains lie at the top of the reply, not under a key of their own.
offlineRecord parseHangUpFastBattleInfo(const replyView& reply) { return readIdleGains(reply, "Time", false); }
