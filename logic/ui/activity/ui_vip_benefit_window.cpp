/*
 * Shows the daily benefit of each VIP level and one button that claims the player's own. The cells
 * draw level, rewards and dot from ActivityDataManager, while the window sets the button from the
 * claims. The request carries no level, and a claim that succeeds draws the page again through
 * onShow().
 */
#include "logic/data/player/checks.h"
#include "logic/network/charge.h"
#include "logic/ui/activity/vip_page.h"

namespace {

// What a VIP level brings every day.
class uiVipBenefitItem final : public uiPart {
public:
    uiVipBenefitItem(uiPart& owner, widget node) : uiPart("uiVipBenefitItem", owner, node) {}
    void setActivityData(int nActivityId) {
        const auto state = data_manager->ActivityDataManager.getActivityItemState(EAM_VIP_BENEFIT, nActivityId);
        const auto* pAward = data_manager->ActivityDataManager.getActivityAward(EAM_VIP_BENEFIT, nActivityId);
        // Set before the award is checked, so a reused cell can't keep an old dot even if it has
        // no award.
        child("tishi").setVisible(state && state->active);
        if (!pAward) return;
        vipLevel.setLevel(static_cast<int>(pAward->activityLimit));
        cells.show(pAward->awardsInfo);
    }

private:
    uiVipLevelItem vipLevel{*this, "node_vip"};
    rewardCells cells{*this, "ProjectNode_1", 10};
};

// The daily benefit: that of the player's own level is his, the higher ones show what he could have.
class uiVipBenefitWindow final : public uiVipPage<uiVipBenefitItem> {
public:
    uiVipBenefitWindow() : uiVipPage("uiVipBenefitWindow", "ui_huodng_vipfuli.csd", EAM_VIP_BENEFIT) {
        onClick(btnGet, [this] { claim(btnGet, onGetVipBenefit{}, [this] { onShow(); }); });
    }

private:
    void updateView() override {
        uiVipPage::updateView();
        const auto& tClaims = data_manager->PlayerAttrData.getClaims(EAF_VIP_BENEFIT);
        // The first claim entry is the day of the last claim, so it is done when that equals
        // today's timestamp.
        const bool bVip = isVipEnough(1), bDone = !tClaims.empty() && tClaims.front() == getTodayTimestamp();
        btnGet.setEnabled(bVip && !bDone);
        // Grey marks a missing VIP level alone; after a claim the button is disabled but not grey.
        btnGet.setGray(!bVip);
        if (bVip) btnGet.setText(bDone ? "已领取" : "领取");
    }

    widget btnGet = child("bt_get");
};

} // namespace

void addVipBenefitWindow(classTable& tClasses) { tClasses.add<uiVipBenefitWindow>(); }
