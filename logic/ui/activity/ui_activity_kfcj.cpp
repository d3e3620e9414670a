/*
 * Shows the rewards for reaching a level soon after the server opened, with a countdown to the end
 * of the race. The window lists the tiers of ActivityCj, each cell works out its state from the
 * server's opening time and the claim data, and a press sends onActivityUp. The answer either
 * refreshes the cells or, when the server calls the tier expired, takes it off the list.
 */
#include "logic/data/activity/activity_cj.h"
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/activity.h"
#include "logic/text/result_codes.h"
#include "logic/text/text.h"
#include "logic/ui/activity/prize_cell.h"
#include "logic/ui/activity/tier_page.h"
#include "logic/ui/activity/time_words.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/shared/access.h"

#include <set>

namespace {

std::int64_t getRaceEnd() {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    // Without a player the end is 0, so now() is past it and a tier drawn then shows as expired.
    return pPlayer ? pPlayer->openServerTime + nLevelRaceSeconds : 0;
}

// The reward for a level.
class uiActivityKfcjItem final : public uiPart {
public:
    uiActivityKfcjItem(uiPart& owner, widget node) : uiPart("uiActivityKfcjItem", owner, node) {}
    void updateData(int nId) {
        activityId = nId;
        const auto* pRow = data_manager->ActivityCj.get_data(activityId);
        if (!pRow) return;
        child("text_title").setText(text(pRow->limit, "级"));
        child("text_notice").setText(text("玩家达到", pRow->limit, "级即可领取"));
        cells.show(pRow->rewardInfo);
        const bool bOver = now() >= getRaceEnd();
        reward.show(bOver ? claimState::unreached : claimStateOf(data_manager->ActivityDataManager.getActivityItemState(EAM_OPEN_SERVER, activityId)));
        // After show(), so that this caption is the one that stays.
        if (bOver) reward.txtCaption.setText("已过期");
    }

    int activityId = 0;
    const claimButton reward{child("bt_get"), child("bt_get"), child("tishi")};

private:
    prizeCells cells{*this, 4, "ui_sc_022"};
};

// The level race of a server's first seven days.
class uiActivityKfcj final : public uiWindow {
public:
    uiActivityKfcj() : uiWindow("uiActivityKfcj", "ui_huodong_cj.csd") {
        // Bound once to the cell, whose tier changes as the list scrolls; onReceive therefore
        // reads activityId at the press.
        for (auto& row : levels.tCells) onClick(row.reward.button, [this, &row] { onReceive(row); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onClick({"bt_charge"}, showChargeWindow);
        left.start(getRaceEnd());
    }

private:
    void onShow() override {
        std::vector<int> tIds;
        for (const auto& [nId, row] : data_manager->ActivityCj.all())
            if (!tExpired.contains(nId)) tIds.push_back(nId);
        levels.show(tIds, &uiActivityKfcjItem::updateData);
    }
    void onReceive(uiActivityKfcjItem& row) {
        // nId is kept from the press, because row may show another tier by the time the answer
        // comes.
        send(onActivityUp{row.activityId}, [this, &row, nId = row.activityId](const auto& won) {
            showGains(row.reward.button, won);
            if (won) levels.refresh();
            if (won.nCode != CODE_ACTIVITY_EXPIRED) return;
            tExpired.insert(nId);
            // Lists the tiers anew, now without nId.
            onShow();
            showSimpleNotice("活动已过期");
        });
    }

    // Kept while the window object lives, so hiding and showing it brings none back.
    std::set<int> tExpired;                  // as the server says
    pooledList<uiActivityKfcjItem> levels{*this, {.strScroll = "ScrollView_1", .strFirst = "day_1", .nPool = 4, .nShown = 3}};
    countdown left{*this, child("text_left"), [](std::int64_t nSeconds) { return nSeconds > 0 ? "剩余时间:" + timeWords(nSeconds) : "奖励已过期"; }};
};

} // namespace

void addActivityKfcj(classTable& tClasses) { tClasses.add<uiActivityKfcj>(); }
