/*
 * Leads the player through registering for the team wars, waiting for a team, and founding or
 * leaving one. Server answers and local changes alike go through take(), which stores the info,
 * hands the team to the manager and picks the panel. What the player may do is derived by
 * getStanding() from that info and the time of day. A tick drives the countdown, notices when a
 * match begins or ends, and repeats the request while the main panel is visible.
 */
#include "logic/data/arena/arena_rules.h"
#include "logic/data/arena/team_award_data.h"
#include "logic/data/arena/war_times.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/battle.h"
#include "logic/text/text.h"
#include "logic/ui/arena/ui_team_manager.h"
#include "logic/ui/shared/access.h"

#include <algorithm>

namespace {

std::int64_t timeOfDay(std::int64_t nTime) { return nTime - dayStampOf(nTime); }

// The match that is being fought, from 1 on; 0 between the wars.
int warOrderAt(std::int64_t nTimeOfDay) {
    // The exact second of a start still counts as before the war, in line with untilNextWar(),
    // which gives 0 for it. If a match took 300 seconds, 650 seconds after the start would give
    // 650 / 300 + 1 = 3.
    for (const auto nStart : tWarTimes)
        if (nTimeOfDay > nStart && nTimeOfDay < nStart + warNeedTime) return static_cast<int>((nTimeOfDay - nStart) / nMatchTime) + 1;
    return 0;
}
std::int64_t untilNextWar(std::int64_t nTimeOfDay) {
    // The first start not yet passed is taken, so tWarTimes must be in ascending order.
    for (const auto nStart : tWarTimes)
        if (nTimeOfDay <= nStart) return nStart - nTimeOfDay;
    // After the last start of the day the first of tomorrow counts. At 23:00 with a first war at
    // 12:00 that is 12 + 24 - 23 = 13 hours.
    return tWarTimes[0] + nDaySeconds - nTimeOfDay;
}

// The team wars: the player registers for the next one, or founds a team and leads it. What he sees of the war itself is which
// match is being fought, and what that many wins bring; the rest comes by mail.
class uiTeamBattleWindow final : public uiWindow {
public:
    uiTeamBattleWindow() : uiWindow("uiTeamBattleWindow", "ui_tuanzhan.csd") {
        btnRegist.setButtonImage("ui_jjc_024", "ui_jjc_025", "ui_jjc_025");
        onClick(btnRegist, &uiTeamBattleWindow::onTeamRegist);
        onClick(btnTeam, &uiTeamBattleWindow::onTeamManager);
        onClick({"Panel_1/bt_honor"}, [] { sendEvent(ShowRongyu{}); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"teamwar"}); });
        onClick({"bt_close", ""}, &uiTeamBattleWindow::onClose);
        onEvent<Tick>([this](const auto&) { if (isVisible() && std::exchange(nShownTime, now()) != now()) showTime(); });
        manager.loggedOut = [this] { take({}); };
    }

private:
    // unknown lasts until the first successful answer and offers no buttons. searching is
    // registered but without a team.
    enum standing { unknown, outside, searching, member, captain };

    void onShow() override {
        // Reset so that a member is led to his team again at each opening, even if he had closed
        // that panel before.
        bShowTeam = false;
        showMain();
        updateView();
        request();
    }
    void showMain() {
        manager.setVisible(false);
        mainPanel.setVisible(true);
    }

    // At each opening, after a war, and every minute: a team may have been found.
    void request() {
        // Set when asking and not when answered, so a failed request also waits for the next
        // minute.
        nNextAsk = now() + 60;
        send(onWarInfo{}, [this](const auto& answer) {
            if (!answer) return;
            // This answer may still describe the time before the logout and would put him back
            // into the team. It is dropped, and 0 makes the next tick ask again.
            if (gNetwork->isUnderWay(onWarLogout{})) nNextAsk = 0;   // he is changing it: once more, then
            else take(*answer);
        });
    }
    // Every answer and every leaving comes here: what he is now, with which team, and which panel he sees.
    void take(const teamInfo& told, std::optional<warTeam> team = {}) {
        info = told;
        const auto eStanding = getStanding();
        if (eStanding != member && eStanding != captain) {
            // An empty team replaces the one the manager holds, so nobody from a former team stays
            // on its places.
            team.emplace();
            bShowTeam = false;
            showMain();
        }
        // A plain info answer carries no team. The manager then keeps the one it has.
        if (team) manager.setTeam(*std::move(team));
        if (eStanding == member && !std::exchange(bShowTeam, true)) {      // once: who has closed it wants to see the rest
            mainPanel.setVisible(false);
            manager.showTeam();
        }
        updateView();
    }

    standing getStanding() const {
        if (!info) return unknown;
        // A registration holds for the next war.
        const auto nRegistered = timeOfDay((info->time + 999) / 1000), nTime = now() - getTodayTimestamp();
        // info->time is in milliseconds and is rounded up, so 1500 becomes second 2. A
        // registration made at 11:00 for a war at 12:00 ends when warNeedTime after 12:00 is over,
        // while one made at 13:00 is not affected by that war.
        const bool bExpired = std::ranges::any_of(tWarTimes, [&](auto nStart) { return nRegistered < nStart && nTime > nStart + warNeedTime; });
        if (!info->bWarRegistered || bExpired) return outside;
        return info->bCaptain ? captain : info->bTeam ? member : searching;
    }

    void showTime() {
        // The view is rebuilt when the match number changes, not at every second. The end of a war
        // also clears nNextAsk, so the request below goes out in the same call if the main panel
        // is visible.
        if (const int nMatch = warOrderAt(now() - getTodayTimestamp()); std::exchange(nOrder, nMatch) != nMatch) {
            updateView();
            if (nMatch == 0) nNextAsk = 0;
        }
        const auto strClock = toClock(untilNextWar(now() - getTodayTimestamp()), "");
        // With an empty separator the clock is six digits, one picture for each: 3725 seconds give
        // "010205", and image_time2 gets "ui_sc_wz1".
        for (std::size_t i = 0; i < 6; ++i) child(text("image_time", i + 1)).setImage(text("ui_sc_wz", strClock.substr(i, 1)));
        if (mainPanel.isVisible() && now() >= nNextAsk) request();
    }

    void updateView() {
        const bool bWar = nOrder > 0;
        child("text_state").setText(bWar ? "团战进行中，请稍后" : "即将进行下一次比赛");
        child("text_match").showText(bWar ? std::optional(text("正在进行第", nOrder, "场比赛")) : std::nullopt);
        child("node_time").setVisible(!bWar);
        // Between the wars nOrder is 0, and the reward for one win is shown instead.
        showAward(std::max(nOrder, 1));

        const auto eStanding = getStanding();
        btnRegist.setVisible(!bWar && eStanding == outside);
        // One button has three uses: founding a team, leaving the search, and managing the team.
        // The pictures below must stay in step with the cases in onTeamManager(). During a war it
        // is hidden, as is the registration.
        btnTeam.setVisible(!bWar && (eStanding == outside || eStanding == searching || eStanding == captain));
        if (eStanding == outside) btnTeam.setButtonImage("ui_jjc_022", "ui_jjc_023", "ui_jjc_023");
        if (eStanding == searching) btnTeam.setButtonImage("ui_jjc_031", "ui_jjc_032", "ui_jjc_032");
        if (eStanding == captain) btnTeam.setButtonImage("ui_jjc_026", "ui_jjc_027", "ui_jjc_027");
        txtNotice.setVisible(eStanding == searching || eStanding == captain);
        txtNotice.setText(eStanding == captain ? "你是队长，请管理你的队员" : "正在为您搜索队伍，请稍后...");
    }

    // What so many wins bring: on the left for the captain, on the right for a member.
    void showAward(int nWins) const {
        const auto iconOf = [](int nGoodsId) { const auto* pRow = data_manager->ItemData.getGoodsData(nGoodsId); return pRow ? pRow->goodsIcon : ""; };
        const struct { int nId; std::string_view strLabel, strUnit; std::string strIcon; } tKinds[] = {
            {REWARD_GOLD, "获得银两", "两", "ui_qianghua_030"}, {REWARD_HONOR, "获得荣誉", "点", "ui_sc_019"}, {6001, "获得宝石袋", "个", iconOf(6001)}, {6002, "获得高级宝石袋", "个", iconOf(6002)}};
        for (std::size_t i = 0; i < 6; ++i) {
            // Places 0 to 2 are the captain's and 3 to 5 the member's. For i = 4 this reads the
            // member's second reward and writes to "reward05/icon" and "text05".
            const auto* pRow = data_manager->TeamAwardInfo.get_data(i < 3, nWins);
            if (!pRow || i % 3 >= pRow->awardInfo.size()) {
                print(text("no reward ", i % 3 + 1, " for ", nWins, " wins"));
                continue;
            }
            const auto& reward = pRow->awardInfo[i % 3];
            const auto kind = std::ranges::find(tKinds, reward.id, [](const auto& row) { return row.nId; });
            // An id that is not in tKinds is passed over, and its place keeps what it showed
            // before.
            if (kind == std::end(tKinds)) continue;
            child(text("reward0", i + 1, "/icon")).setImage(kind->strIcon);
            child(text("text0", i + 1)).setText(text(kind->strLabel, strLineBreak, reward.num, kind->strUnit));
        }
    }

    void onTeamRegist() {
        // The new standing is entered at once without another request. time is built in
        // milliseconds, as getStanding() expects it.
        send(onWarRegistered{}, [this](const auto& done) { if (done) take({.bWarRegistered = true, .time = now() * 1000}); });
    }

    void onTeamManager() {
        switch (getStanding()) {
        case searching: return send(onWarLogout{}, [this](const auto& done) { if (done) take({}); });
        case captain:
            mainPanel.setVisible(false);
            return manager.managerTeam();
        default: break;
        }
        // Reached by an outsider, who wants to found a team. The other standings either returned
        // above or are not shown the button.
        if (!isMoneyEnough(createTeamWarMoney)) return showSimpleNotice("钻石不足");
        confirm(text("创建队伍需要花费", createTeamWarMoney, "钻石你确定要创建吗？"), onWarTeam{}, [this](const auto& team) {
            // The founder's team comes with the answer and is passed on, so the manager can show
            // it before it asks for itself.
            if (team) take({.bWarRegistered = true, .bCaptain = true, .time = now() * 1000}, *team);
        });
    }

    // From the team panel the first tap leads back to the main panel, and the next one closes the
    // window. bShowTeam stays set, so the following answer does not bring the panel back.
    void onClose() {
        if (manager.isVisible()) showMain();
        else setVisible(false);
    }

    std::optional<teamInfo> info;
    bool bShowTeam = false;                  // since the last opening, or since he joined this team
    int nOrder = 0;
    std::int64_t nShownTime = 0, nNextAsk = 0;
    widget mainPanel = child("Panel_1"), btnRegist = child("Panel_1/bt_regist"), btnTeam = child("Panel_1/bt_team"), txtNotice = child("Panel_1/text_notice");
    uiTeamManager manager{*this, child("Panel_5")};
};

} // namespace

void addTeamBattleWindow(classTable& tClasses) { tClasses.add<uiTeamBattleWindow>(); }
