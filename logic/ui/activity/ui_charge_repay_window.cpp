#include "logic/network/charge.h"
#include "logic/ui/activity/tier_page.h"
#include "logic/ui/shared/access.h"

namespace {

// What somebody gets who has topped up so much. A yuan is ten diamonds.
class uiChargeRepayItem final : public uiTierItem {
public:
    uiChargeRepayItem(cellPool& list, widget node) : uiTierItem("uiChargeRepayItem", list, node) {
        onClaim([this] { return onGetChargeRepay{activityId}; });
    }

private:
    void updateView() override {
        const auto* pAward = showAward(EAM_CHARGE_REPAY);
        if (!pAward) return;
        const auto strLimit = text(pAward->activityLimit * 10, "钻石");
        showWords(text("累计充值", strLimit, "开启"), strLimit);
    }
};

// The charge rebate, for all that was ever topped up.
class uiChargeRepayWindow final : public uiTierPage<uiChargeRepayItem> {
public:
    uiChargeRepayWindow() : uiTierPage("uiChargeRepayWindow", "ui_huodong_cz.csd", EAM_CHARGE_REPAY, 4, 2) { onClick({"bt_charge"}, showChargeWindow); }
};

} // namespace

void addChargeRepayWindow(classTable& tClasses) { tClasses.add<uiChargeRepayWindow>(); }
