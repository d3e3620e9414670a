/*
 * Lists one pack per VIP level with its price and sells it through the claim button of the tier
 * cell. The window adds nothing to the common VIP page but its names and its activity mode.
 */
#include "logic/network/charge.h"
#include "logic/ui/activity/vip_page.h"

namespace {

// The pack of a VIP level.
class uiVipGrowthItem final : public uiTierItem {
public:
    uiVipGrowthItem(cellPool& list, widget node) : uiTierItem("uiVipGrowthItem", list, node, 10) {
        // The claim button serves as a buy button here, so its words for open and claimed are
        // replaced.
        reward.strOpen = "购买", reward.strClaimed = "已购买";
        onClaim([this] { return onBuyVipGrowth{activityId}; });
    }

private:
    void updateView() override {
        const auto* pAward = showAward(EAM_VIP_GROWTH);
        // Without an award the level and the price stay as they were.
        if (!pAward) return;
        vipLevel.setLevel(static_cast<int>(pAward->activityLimit));
        child("text_price").setText(text("花费", pAward->price, "钻石"));
    }

    uiVipLevelItem vipLevel{*this, "node_vip"};
};

// A pack for each VIP level, bought once for diamonds.
class uiVipGrowthWindow final : public uiVipPage<uiVipGrowthItem> {
public:
    uiVipGrowthWindow() : uiVipPage("uiVipGrowthWindow", "ui_huodong_viplibao.csd", EAM_VIP_GROWTH) {}
};

} // namespace

void addVipGrowthWindow(classTable& tClasses) { tClasses.add<uiVipGrowthWindow>(); }
