// What a new day, a new week and a new card bring to somebody who stays logged in.
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/charge_info_data.h"
#include "logic/network/activity.h"
#include "logic/network/charge.h"
#include "tests/kit/online_player.h"

#include <algorithm>

namespace {

// Asks for an order and then has the same order checked, which is what makes the purchase count. A
// failed ASSERT ends only this helper, and the test goes on.
void topUp(onlinePlayer& he, int nChargeId) {
    const auto order = he.ask(onGetOrderId{*data_manager->ChargeInfoData.getChargeData(nChargeId)});
    ASSERT_TRUE(order);
    ASSERT_TRUE(he.ask(checkChargeOrderReq{{*order}}));
}
bool isOffered(int eMode) { return std::ranges::any_of(data_manager->ActivityDataManager.getActivityStateDatas(eMode), &activityState::active); }

} // namespace

TEST(ActivityDays, aMonthCardCanBeBoughtAgain) {
    onlinePlayer he;
    topUp(he, MONTH_CARD_CHARGE);
    EXPECT_TRUE(he.ask(onGetMonthCardAward()));
    // One day more than the 30 that a card lasts, so the next request must be refused until
    // another card is bought.
    he.one.host.clock.pass(31.0 * nDaySeconds);
    he.loginAgain();
    EXPECT_FALSE(he.ask(onGetMonthCardAward()));
    topUp(he, MONTH_CARD_CHARGE);
    EXPECT_TRUE(he.ask(onGetMonthCardAward()));
}

// From a Thursday morning on, without another login. The server refuses what the client no longer offers.
TEST(ActivityDays, countsBeginAnew) {
    onlinePlayer he;
    he.change([](playerRecord& his) { his.info.userMoney = 9000, his.info.dayConsume = 500, his.info.dayPayment = 50, his.info.festivalPayment = 50; });
    EXPECT_TRUE(isOffered(EAM_EVERYDAY_CONSUME) && isOffered(EAM_EVERYDAY_CHARGE) && isOffered(EAM_FESTIVAL_SURPRISE));
    EXPECT_TRUE(he.ask(onWeekReward{CONSUME}));
    const auto sleepUntil = [&](int nDays) {
        // Counts from the midnight of the current day, not from the start of the test: from
        // Thursday, 1 leads to Friday, 3 more to Monday and 30 more to a Wednesday, each time one
        // second after midnight.
        he.one.host.clock.set(static_cast<double>(getTodayTimestamp() + nDays * nDaySeconds + 1));
        // A short step, so that the client notices the new date.
        he.one.pass(0.01);
    };
    sleepUntil(1);
    EXPECT_FALSE(isOffered(EAM_EVERYDAY_CONSUME) || isOffered(EAM_EVERYDAY_CHARGE));
    EXPECT_FALSE(he.ask(onWeekReward{CONSUME}));
    EXPECT_TRUE(isOffered(EAM_FESTIVAL_SURPRISE)) << "the festival goes on";
    // Thursday is weekday 4. The claim outlasts the day, though the day's count is gone, and ends
    // with the week.
    EXPECT_EQ(data_manager->PlayerAttrData.getClaims(EAF_EVERYDAY_CONSUME), claimList{4});
    sleepUntil(3);
    EXPECT_TRUE(data_manager->PlayerAttrData.getClaims(EAF_EVERYDAY_CONSUME).empty()) << "a new week";
    sleepUntil(30);
    EXPECT_EQ(data_manager->PlayerAttrData.getMainPlayerData()->festivalPayment, 0) << "another festival";
}
