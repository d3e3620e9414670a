/*
 * Shows the daily gifts of a new player and tells the rest of the interface whether one can be
 * claimed. getAwardData() does both: it hands the day numbers to the pooled list, whose cells look
 * up their gift and state themselves, and then sends UpdateFreshmanGiftHint. It runs on
 * construction, on show and on each UpdateFreshmanGiftInfo.
 */
#include "logic/data/player/player_attr_data.h"
#include "logic/network/gift.h"
#include "logic/ui/activity/tier_page.h"

namespace {

// The gift of one day.
class uiFreshmanGiftItem final : public uiTierItem {
public:
    uiFreshmanGiftItem(cellPool& list, widget node) : uiTierItem("uiFreshmanGiftItem", list, node) {
        onClaim([this] { return onGetFreshmanGift{activityId}; });
    }

private:
    void updateView() override {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        const auto* pGift = data_manager->PartActivityAwardData.getFreshmanGiftAward(activityId);
        // Without a player or a gift the cell keeps what it showed before.
        if (!pPlayer || !pGift) return;
        showWords(text(activityId, "天开启"), text(activityId, "天"));
        show(claimStateOf(rateFreshmanGift(activityId, *pPlayer, getTodayTimestamp())), pGift->awardsInfo);
    }
};

// A gift for each of a new player's first eight days. It waits in the city for its button, and lights the dot there.
class uiFreshmanGiftWindow final : public uiWindow {
public:
    uiFreshmanGiftWindow() : uiWindow("uiFreshmanGiftWindow", "ui_huodong_xsfl.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdateFreshmanGiftInfo>(&uiFreshmanGiftWindow::getAwardData);
        // Called here as well, so that the hint goes out before the window is ever shown, provided
        // the player's data is there.
        getAwardData();
    }

private:
    void onShow() override { getAwardData(); }

    void getAwardData() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer) return;
        const auto& tGifts = data_manager->PartActivityAwardData.getFreshmanGiftData();
        // Once the account is older than nFreshmanDays the window closes, and neither the list nor
        // the hint is touched any more.
        if (getDayNumber(pPlayer->accountCreateTime, getTodayTimestamp()) > nFreshmanDays) return setVisible(false);
        days.update(idsOf(tGifts, &std::pair<const int, freshmanGift>::first), &uiFreshmanGiftItem::setActivityData);
        // The hint uses the same rating as the cells, so dot and buttons follow one rule.
        sendEvent(UpdateFreshmanGiftHint{std::ranges::any_of(tGifts, [&](const auto& day) { return rateFreshmanGift(day.first, *pPlayer, getTodayTimestamp()).active; })});
    }

    pooledList<uiFreshmanGiftItem> days{*this, {.strScroll = "ScrollView_1", .strFirst = "tier_1", .nPool = 4, .nShown = 2, .nGap = 10, .nLead = 10}};
};

} // namespace

void addFreshmanGiftWindow(classTable& tClasses) { tClasses.add<uiFreshmanGiftWindow>(); }
