#pragma once
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/activity/zp_data.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/shop/charge_info_data.h"
#include "logic/network/guild.h"
#include "logic/network/shop.h"
#include "tests/kit/strong_player.h"

inline std::int64_t nextMidnight() { return nextDayOf(now()); }

// In the last second of a day nothing leaves: what he does now is asked on the next one.
inline void waitForLastSecond(player& one) {
    for (const int nLeft : {60, 1}) {
        one.waitForAnswers();
        one.host.clock.set(static_cast<double>(nextMidnight() - nLeft));
        one.pass(0.01);
    }
}

// Who plays on over midnight. He does everything by requests alone, for which he has enough of all.
struct nightOwl : onlinePlayer {
    nightOwl() {
        change([](gameWorld& world, playerRecord& his) {
            isRich(world, his);
            auto& info = his.info;
            info.userLevel = 45, info.vipLevel = 12, info.userMoney = 90'000, info.hangUpData.Max_Map = 1005;
            info.cardData.push_back({world.now(), MONTH_CARD_CHARGE});
        });
    }
    void at(std::int64_t nTime) {
        one.host.clock.set(static_cast<double>(nTime));
        one.pass(0.01);
    }

    // The server does it two seconds before this time, and he hears of it a second after.
    template <class Request> void hearAfter(std::int64_t nTime, Request request) {
        at(nTime - 2);
        one.server.takeRequests();
        one.server.addFault({.eKind = serverFault::late, .strOperation = std::string(request.service)});
        g->bWaitForServer = false;
        std::optional<int> nCode;
        gNetwork->send(request, [&](const auto& came) { nCode = came.nCode; });
        while (one.server.takeRequests().empty()) std::this_thread::sleep_for(1ms), at(nTime - 2);
        at(nTime + 1);
        while (!nCode) std::this_thread::sleep_for(1ms), one.pass(0.01);
        g->bWaitForServer = true;
        one.pass(0.05);
        EXPECT_EQ(*nCode, CODE_OK) << request.service;
    }
    // A fresh login is right.
    template <class Request> void askOver(std::int64_t nTime, Request request) {
        hearAfter(nTime, request);
        const auto strHere = counted();
        loginAgain();
        if (data_manager->PlayerAttrData.getMainPlayerData()->gangId != 0) ask(onGetSelfGangData{});
        EXPECT_EQ(strHere, counted()) << request.service;
    }

    // What the client counts by day and by week.
    static std::string counted() {
        const auto& player = data_manager->PlayerAttrData;
        const auto& info = *player.getMainPlayerData();
        const auto* pOwn = data_manager->GangAttrData.getExtraSelfData();
        auto str = text("boss challenges ", player.getDekaronBossNumber(), " bought ", player.getBuyDekaronBossNumber(), ", arena ", player.getRankCompeteNumber(), ", quick battles ", player.getHangUpFastNumber(),
                        ", gold bought ", player.getBuyCoinNumber(), ", forge ", player.getRefreshNumber(), ", tears ", getStarTearsBought(), ", topped up ", info.dayPayment, ", spent ", info.dayConsume,
                        pOwn && pOwn->isSignedToday() ? ", signed" : "", pOwn && pOwn->isDonatedToday() ? ", donated" : "", ", offered");
        for (const int eMode : {EAM_EVERYDAY_CHARGE, EAM_EVERYDAY_CONSUME, EAM_VIP_BENEFIT, EAM_MONTH_CARD})
            for (const auto& state : data_manager->ActivityDataManager.getActivityStateDatas(eMode)) str += state.active ? text(" ", eMode, "/", state.activityId) : "";
        return str;
    }
};
