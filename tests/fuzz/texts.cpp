/*
 * Feeds arbitrary bytes to the readers of the compact texts and checks that each reader and its
 * writer agree. Every pair goes through bothWays with the same input, and a text that changes on
 * its second trip ends the process, which the fuzzer reports as a crash.
 */
#include "logic/text/guild_texts.h"
#include "logic/text/league_text.h"
#include "logic/text/partner_texts.h"
#include "logic/text/player_texts.h"
#include "logic/text/reward_text.h"
#include "logic/text/shop_texts.h"
#include "logic/text/war_data.h"

#include <cstdlib>

// Any bytes as each of the compact texts. What was read once and written reads the same again.
template <class Read, class Write> static void bothWays(std::string_view strText, Read read, Write write) {
    // The input itself is not compared, since a reader may drop or tidy parts of it. What the
    // writer made from it has to come back unchanged.
    const std::string strWritten = write(read(strText));
    if (write(read(strWritten)) != strWritten) std::abort();
}

// bothWays wants the value returned, while readWarData fills one that its caller holds.
static battleInfo readWar(std::string_view strText) {
    battleInfo info;
    readWarData(strText, info);
    return info;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* pData, std::size_t nSize) {
    // The view has a length but no closing zero.
    const std::string_view strText(reinterpret_cast<const char*>(pData), nSize);
    bothWays(strText, readWar, writeWarData);
    bothWays(strText, praseHangup, joinHangup);
    bothWays(strText, splitEquipAttrbuteData, joinEquipAttrbuteData);
    bothWays(strText, splitGodlyData, joinGodlyData);
    bothWays(strText, splitGemStoneData, joinGemStoneData);
    bothWays(strText, splitEquipsInfo, joinEquipsInfo);
    bothWays(strText, splitJobData, joinJobData);
    bothWays(strText, splitDayCounter, joinDayCounter);
    bothWays(strText, splitDekaronData, joinDekaronData);
    bothWays(strText, splitRaceAttackData, joinRaceAttackData);
    bothWays(strText, splitLotteryData, joinLotteryData);
    bothWays(strText, splitTaskData, joinTaskData);
    bothWays(strText, praseStoreData, joinStoreData);
    bothWays(strText, splitBossData, joinBossData);
    bothWays(strText, splitBuildUpgradeData, joinBuildUpgradeData);
    bothWays(strText, splitBuildingData, joinBuildingData);
    bothWays(strText, splitDonationData, joinDonationData);
    bothWays(strText, splitLeagueData, joinLeagueData);
    bothWays(strText, splitPartnerBonus, joinPartnerBonus);
    bothWays(strText, splitPartnerTask, joinPartnerTask);
    bothWays(strText, splitRewardList, joinRewardList);
    // The price is dropped: here it matters only that working it out doesn't crash.
    for (const auto& offer : praseStoreData(strText).marketData) offer.price();
    return 0;
}
