#pragma once
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/rewards.h"

inline claimState claimStateOf(const std::optional<activityState>& state) {
    return !state ? claimState::unreached : state->done ? claimState::claimed : state->active ? claimState::open : claimState::unreached;
}

// A row of rewards that the player first reaches and then claims: what it takes, what it brings, and the button with its red
// dot. Each kind of row says its texts, and what the button asks for:
//     uiChargeRepayItem(cellPool& list, widget node) : uiTierItem("uiChargeRepayItem", list, node) {
//         onClaim([this] { return onGetChargeRepay{activityId}; });
//     }
class uiTierItem : public uiPart {
public:
    void setActivityData(int nShownId) {
        activityId = nShownId;
        updateView();
    }

protected:
    uiTierItem(std::string_view strClassName, cellPool& list, widget node, int nCells = 4) : uiPart(strClassName, list, node), list(list), cells(*this, "ProjectNode_1", nCells) {}

    virtual void updateView() = 0;           // shows the tier activityId as it stands now
    void show(claimState eState, const std::vector<rewardEntry>& tRewards) {
        reward.show(eState);
        cells.show(tRewards);
    }
    // The same for a tier of an activity. None when the tables lack it.
    const activityAward* showAward(int eMode) {
        const auto& activities = data_manager->ActivityDataManager;
        const auto* pAward = activities.getActivityAward(eMode, activityId);
        if (pAward) show(claimStateOf(activities.getActivityItemState(eMode, activityId)), pAward->awardsInfo);
        return pAward;
    }
    void showWords(std::string_view strTitle, std::string_view strLimit) const {
        child("text_title").setText(strTitle);
        child("text_limit").setText(strLimit);
    }

    template <class F> void onClaim(F getRequest) {
        onClick(reward.button, [this, getRequest] { claim(reward.button, getRequest(), [this] { list.refresh(); }); });   // he may have scrolled on: another cell shows the tier now
    }

    int activityId = 0;
    claimButton reward{child("bt_get"), child("bt_get"), child("tishi")};

private:
    cellPool& list;
    rewardCells cells;
};

// The tiers that are not claimed yet. When all are, the last one stands for them.
inline std::vector<int> getOpenTiers(int eMode) {
    auto tStates = data_manager->ActivityDataManager.getActivityStateDatas(eMode);
    const auto isDone = [](const activityState& state) { return state.done; };
    if (tStates.size() > 1 && std::ranges::all_of(tStates, isDone)) return {tStates.back().activityId};
    std::erase_if(tStates, isDone);
    return idsOf(tStates, &activityState::activityId);
}

// A page of the activity centre that lists the tiers of its activity. A claimed one stays in its place until the page is shown
// again.
template <class Item> class uiTierPage : public uiWindow {
protected:
    uiTierPage(std::string_view strClassName, std::string_view strLayout, int eMode, int nPool, int nShown, double nLead = 10)
        : uiWindow(strClassName, strLayout), activityMode(eMode), tiers(*this, {.strScroll = "ScrollView_1", .strFirst = "tier_1", .nPool = nPool, .nShown = nShown, .nGap = 10, .nLead = nLead}) {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
    }

    void onShow() override {
        showTiers();
        updateView();
    }
    void showVipLevel() const {
        if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData()) child("text_vip").setText(text("您的VIP等级：VIP", pPlayer->vipLevel));
    }
    void showTiers() { tiers.show(getOpenTiers(activityMode), &Item::setActivityData); }
    void refresh() {                         // in place
        tiers.refresh();
        updateView();
    }
    virtual void updateView() {}             // what stands around the list

private:
    const int activityMode;
    pooledList<Item> tiers;
};
