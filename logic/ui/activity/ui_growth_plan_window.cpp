/*
 * Sells the growth plan and lists its gifts by level. The page's updateView() reads from the
 * claims whether the plan is bought and sets the button to match, while each tier draws its own
 * award and claims it by activityId. A purchase goes through a VIP check and a confirmation before
 * the request is sent.
 */
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/activity.h"
#include "logic/ui/activity/tier_page.h"
#include "logic/ui/shared/access.h"

namespace {

// A gift of the plan, for whoever has reached its level.
class uiGrowthPlanItem final : public uiTierItem {
public:
    uiGrowthPlanItem(cellPool& list, widget node) : uiTierItem("uiGrowthPlanItem", list, node) {
        onClaim([this] { return onGetGrowthPlan{activityId}; });
    }

private:
    void updateView() override {
        if (const auto* pAward = showAward(EAM_GROWTH_PLAN)) showWords(text("玩家达到", pAward->activityLimit, "级开启"), text(pAward->activityLimit, "级"));
    }
};

// The growth plan: bought once, it pays diamonds for every few levels.
class uiGrowthPlanWindow final : public uiTierPage<uiGrowthPlanItem> {
public:
    uiGrowthPlanWindow() : uiTierPage("uiGrowthPlanWindow", "ui_huodong_growplan.csd", EAM_GROWTH_PLAN, 4, 3, 0) {
        onClick(btnBuy, &uiGrowthPlanWindow::onBuy);
        onClick({"bt_charge"}, showChargeWindow);
    }

private:
    void updateView() override {
        showVipLevel();
        const auto& tClaims = data_manager->PlayerAttrData.getClaims(EAF_GROWTH_PLAN);
        // The first entry is a flag here: 1 means bought, while an empty list or another value
        // means not yet.
        const bool bBought = !tClaims.empty() && tClaims.front() == 1;
        btnBuy.setEnabled(!bBought);
        btnBuy.setText(bBought ? "已购买" : "购买计划");
    }
    void onBuy() {
        if (!isVipEnough(nGrowthPlanVip)) return showSimpleNotice(text("需要VIP", nGrowthPlanVip, "级方可购买！"));
        // The page is refreshed only after a purchase that succeeded, which also updates the
        // button.
        confirm(text("需要花费", nGrowthPlanMoney, "钻石，是否确定购买？"), onBuyGrowthPlan{}, [this](const auto& bought) { if (bought) refresh(); });
    }

    widget btnBuy = child("bt_buy");
};

} // namespace

void addGrowthPlanWindow(classTable& tClasses) { tClasses.add<uiGrowthPlanWindow>(); }
