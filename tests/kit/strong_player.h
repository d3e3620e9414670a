#pragma once
#include "logic/data/data_manager.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"
#include "logic/events/equip.h"
#include "logic/text/text.h"
#include "logic/ui/frame/frame_window.h"
#include "server/game_world.h"
#include "tests/kit/city_player.h"

// A well-equipped hero of level 50, VIP 3, for whom everything is open; and what more the test wants of him.
class strongPlayer : public cityPlayer {
public:
    explicit strongPlayer(const std::function<void(gameWorld&, playerRecord&)>& more = [](auto&, auto&) {}) : cityPlayer([&](gameWorld& world, playerRecord& his) {
        his.info.userLevel = 50, his.info.vipLevel = 3, his.info.userMoney = 1000, his.info.honorVal = 1000;
        world.grant("40000_61504101_1|40000_61504103_1|40000_61504105_1");
        for (auto& piece : his.equips) piece.nActorId = 0;
        more(world, his);
    }) {}
    bool isEnabled(std::string_view strPath) const { return one.host.widgets.at(one.host.widgets.findPath(strPath)).bEnabled; }
    std::string picture(std::string_view strPath) const { return one.host.widgets.at(one.host.widgets.findPath(strPath)).strPicture; }
    void refuse(std::string strOperation, int nTimes = 1) { one.server.addFault({.eKind = serverFault::refuse, .nCode = 2001, .strOperation = std::move(strOperation), .nTimes = nTimes}); }
    const UserInfo& record() const { return *data_manager->PlayerAttrData.getMainPlayerData(); }
    std::string notice() { return one.sees("ui_tips_small") ? one.takeNotice() : ""; }   // if there is one
    void goTo(int nPage) {                     // WI_BAG
        gHostCalls->enter([&] { sendEvent(ChangeWindowEvent{nPage}); });
        one.pass(0.6);
    }
    void show(int nEquipId) {                  // the window of a piece
        const auto* pPiece = data_manager->EquipData.getDataWithId(equipId{nEquipId});
        gHostCalls->enter([&] { sendEvent(ShowItemInfo{pPiece->nType == EEAT_BAG ? EIT_BAG_EQUIP : EIT_BODY_EQUIP, nEquipId, 1}); });
        one.pass(0.3);
    }
};

// What a test may want of him: strongPlayer he(isRich)
inline void isRich(gameWorld&, playerRecord& his) { his.info.userMoney = 5000, his.info.userGold = 3'000'000, his.info.honorVal = 1'000'000, his.info.bagSize = 400; }

// He leads a guild of six, whose shop has something for him.
inline void leads(gameWorld& world, playerRecord& his) {
    auto& info = world.gangs[7].info;
    info = {.gangId = 7, .gangName = "晨星", .gangLevel = 2, .buildingData = {2, 3, 1, 3, 0, 0}, .memberDatas = {{.memberId = his.info.userId, .donateVal = 100'000, .memberTitle = EMT_LEADER}}};
    for (int i = 2; i <= 6; ++i) info.memberDatas.push_back({.memberId = userId{i}, .memberName = text("成员", i)});
}
