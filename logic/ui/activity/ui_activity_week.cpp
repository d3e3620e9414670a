/*
 * Shows the two weeks of daily rewards, for recharging and for spending, from one pair of
 * templates. tWeeks holds what differs, and nType picks the row. The window asks the server which
 * reward belongs to each day, keeps the answer in tRewards and fills the day cells and the cell of
 * the whole week from it. The cells work out their state from the claims, today's amount and the
 * day of the week, and a successful claim redraws both.
 */
#include "logic/data/activity/activit_week_reward.h"
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/activity.h"
#include "logic/text/text.h"
#include "logic/ui/activity/prize_cell.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/rewards.h"

#include <algorithm>

namespace {

// The weeks of recharge and of spending differ in this alone.
struct weekKind {
    int eMode;
    std::string_view strClassName, strLayout, strReached, strMissing, strUnit;
    std::int64_t UserInfo::* pAmount;
};
// Indexed by nType - 1, so the order must follow ConsumeType: RECHARGE first, then CONSUME.
constexpr weekKind tWeeks[] = {{EAM_EVERYDAY_CHARGE, "uiActivityMzcz", "ui_huodong_mzcz.csd", "当前已充值 ", "还需充值", "元", &UserInfo::dayPayment},
                               {EAM_EVERYDAY_CONSUME, "uiActivityMzxf", "ui_huodong_mzxf.csd", "当前已消费 ", "还需消费", "钻石", &UserInfo::dayConsume}};

std::int64_t getAmount(const weekKind& week) {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    return pPlayer ? pPlayer->*week.pAmount : 0;
}

// The reward of a day, or of the whole week.
template <ConsumeType nType> class uiActivityWeekItem final : public uiPart {
public:
    uiActivityWeekItem(uiPart& owner, widget node) : uiPart("uiActivityWeekItem", owner, node) {}
    void updateData(int nDay, int nRewardId) {
        // Set before updateView(), which takes title, claim and state from it.
        curIndex = nDay;
        const auto* pReward = data_manager->ActivitWeekReward.get_data(nRewardId);
        setVisible(pReward);
        if (pReward) cells.show(pReward->rewardInfo);
        updateView();
    }
    void updateView() {
        // Days count from 1, so Monday is at index 0; the eighth word is for the whole week.
        constexpr std::string_view enumWeek[] = {"周一", "周二", "周三", "周四", "周五", "周六", "周日", "周奖励"};
        child("text_title").setText(enumWeek[curIndex - 1]);
        const auto& tClaims = data_manager->PlayerAttrData.getClaims(*claimsOf(week.eMode));
        const bool bClaimed = std::ranges::count(tClaims, curIndex) > 0;
        txtNotice.setVisible(curIndex != nWholeWeek);
        if (curIndex == nWholeWeek) {
            // A claimed reward counts as reached too, so its button stays in sight.
            const bool bReached = bClaimed || tClaims.size() >= nDaysForWeek;
            reward.show(bClaimed ? claimState::claimed : bReached ? claimState::open : claimState::unreached);
            return reward.button.setVisible(bReached);
        }

        const auto* pAward = data_manager->PartActivityAwardData.getActivityAward(week.eMode, curIndex);
        const int nToday = getCurWeek();
        auto nMissing = pAward ? pAward->activityLimit : 0;
        // With a limit of 100 and 30 spent today, 70 are missing, and 120 spent leave 0, not -20.
        // Today's amount says nothing of other days: a claimed one lacks 0, and an unclaimed one
        // shows its full limit.
        if (curIndex == nToday) nMissing = std::max<std::int64_t>(nMissing - getAmount(week), 0);
        else if (bClaimed) nMissing = 0;
        txtNotice.setText(text(week.strMissing, nMissing, week.strUnit));
        reward.show(bClaimed ? claimState::claimed : curIndex == nToday && nMissing == 0 ? claimState::open : claimState::unreached);
        // These come after show() to have the last word on the caption. If today is Wednesday, 3,
        // an unclaimed Tuesday has expired and Friday is not due yet; at most one of the three
        // applies.
        if (!bClaimed && curIndex < nToday) reward.txtCaption.setText("已过期");
        if (!bClaimed && curIndex > nToday) reward.txtCaption.setText("未到期");
        if (!bClaimed && curIndex == nToday && nMissing > 0) reward.txtCaption.setText("未完成");
    }

    int curIndex = 1;                        // the day
    const claimButton reward{child("bt_get"), child("bt_get"), child("tishi")};

private:
    static constexpr const weekKind& week = tWeeks[nType - 1];
    widget txtNotice = child("text_notice");
    prizeCells cells{*this, 4, "ui_sc_019"};
};

// A reward for each day on which enough was topped up, or spent, and one more for six such days of a week.
template <ConsumeType nType> class uiActivityWeek final : public uiWindow {
public:
    uiActivityWeek() : uiWindow(week.strClassName, week.strLayout) {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<WeekRewardCanGet>(&uiActivityWeek::showWeekReward);
        for (const auto& day : days.tCells) onClick(day.reward.button, [this, &day] { onReceive(day); });
        onClick(weekReward.reward.button, [this] { onReceive(weekReward); });
        // Stays hidden until tRewards says what it holds.
        weekReward.setVisible(false);
    }

private:
    // The server says what each day brings; until then it is what it said last.
    void onShow() override {
        child("text_amount").setRichText(text(week.strReached, strLineBreak, richColour("0 200 0", " ", getAmount(week)), week.strUnit));
        if (tRewards) days.show(tDays, showDay);
        showWeekReward();
        send(onWeek{nType}, [this](const auto& answer) {
            // A failed answer leaves the rewards of the last one on show.
            if (!answer) return;
            tRewards = *answer;
            days.update(tDays, showDay);
            showWeekReward();
        });
    }
    void onReceive(const uiActivityWeekItem<nType>& row) {
        // The whole week's cell is redrawn too, since a claimed day counts towards it.
        claim(row.reward.button, onWeekReward{nType, row.curIndex == nWholeWeek}, [this] { days.refresh(), weekReward.updateView(); });
    }
    void showWeekReward() {
        if (tRewards) weekReward.updateData(nWholeWeek, tRewards->back());
    }

    static constexpr const weekKind& week = tWeeks[nType - 1];
    // Entries 0 to 6 are Monday to Sunday, entry 7 is the whole week; empty until the first
    // answer.
    std::optional<std::array<int, 8>> tRewards;
    const std::vector<int> tDays{1, 2, 3, 4, 5, 6, 7};
    // Reads tRewards unchecked, so days may only be filled once it is set.
    const std::function<void(uiActivityWeekItem<nType>&, int)> showDay = [this](auto& row, int nDay) { row.updateData(nDay, (*tRewards)[nDay - 1]); };
    pooledList<uiActivityWeekItem<nType>> days{*this, {.strScroll = "ScrollView_1", .strFirst = "day_1", .nPool = 4, .nShown = 3}};
    uiActivityWeekItem<nType> weekReward{*this, child("day_all")};
};

} // namespace

void addActivityWeeks(classTable& tClasses) {
    tClasses.add<uiActivityWeek<RECHARGE>>("uiActivityMzcz");
    tClasses.add<uiActivityWeek<CONSUME>>("uiActivityMzxf");
}
