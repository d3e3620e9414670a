#pragma once
#include "logic/data/activity/task_info_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/activity.h"
#include "logic/network/gift.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/shared/access.h"

#include <algorithm>

// The city's button for the three rewards that a day online brings. The label below it counts down to the next one.
class uiOnlineRewardWindow final : public uiPart {
public:
    uiOnlineRewardWindow(uiPart& city, widget button) : uiPart("uiOnlineRewardWindow", city, button) {
        onClick(mainWindow, &uiOnlineRewardWindow::getReward);
        wait.ended = [this] { showReady(true); };
    }

    // The first wait counts from the login, and those after a claim from that. A whole minute is shown as the second before it,
    // so the first wait begins there.
    void start() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer) return;
        const auto nLeft = getWait(*pPlayer) - (now() - pPlayer->loginTime);
        startWait(*pPlayer, nLeft % 60 == 0 ? nLeft - 1 : nLeft);
    }

private:
    static std::int64_t getWait(const UserInfo& player) { return 60 * getNextOnlineStage(getOnlineStage(player.doneTaskData[ETF_ONLINE - 1], now())); }
    static std::string toDateFromInter(std::int64_t nSeconds) { return toClock(std::max<std::int64_t>(nSeconds % 60 == 0 ? nSeconds - 1 : nSeconds, 0)).substr(3); }

    void startWait(const UserInfo& player, std::int64_t nLeft) {
        const bool bMore = getWait(player) > 0;
        showReady(!wait.start(now() + nLeft) && bMore);
        if (!bMore) sendEvent(GetAllOnlineReward{});
    }
    void showReady(bool bReady) {
        wait.setVisible(!bReady);
        sendEvent(UpdateOnlineRewardHint{bReady});
    }

    void getReward() {
        if (!wait.isOver()) return showSimpleNotice("时间未到，请耐心等待");
        claim(mainWindow, onlineTask{}, [this] {
            const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
            if (pPlayer) startWait(*pPlayer, getWait(*pPlayer));
        });
    }

    countdown wait{*this, child("Text_2_0"), toDateFromInter};
};
