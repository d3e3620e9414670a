/*
 * Adds a daily reward to the common card page. showReward() sets the claim button from the
 * activity's state and fills the cells from its award, both on show and after a claim.
 */
#include "logic/network/charge.h"
#include "logic/ui/activity/card_page.h"
#include "logic/ui/activity/tier_page.h"

namespace {

// The month card, and what it brings every day while it lasts.
class uiMonthCardWindow final : public uiCardPage {
public:
    uiMonthCardWindow() : uiCardPage("uiMonthCardWindow", "ui_huodong_yueka.csd", MONTH_CARD_CHARGE, "购买月卡") {
        onClick(reward.button, [this] { claim(reward.button, onGetMonthCardAward{}, [this] { showReward(); }); });
    }

private:
    void onShow() override {
        // The base class draws its own part of the page first and must still be called from here.
        uiCardPage::onShow();
        showReward();
    }
    void showReward() {
        // The month card has a single award, under id 1.
        constexpr int activityId = 1;
        const auto& activities = data_manager->ActivityDataManager;
        reward.show(claimStateOf(activities.getActivityItemState(EAM_MONTH_CARD, activityId)));
        if (const auto* pAward = activities.getActivityAward(EAM_MONTH_CARD, activityId)) cells.show(pAward->awardsInfo);
    }

    const claimButton reward{child("bt_get"), child("bt_get"), child("tishi")};
    rewardCells cells{*this, "ProjectNode_17", 4};
};

} // namespace

void addMonthCardWindow(classTable& tClasses) { tClasses.add<uiMonthCardWindow>(); }
