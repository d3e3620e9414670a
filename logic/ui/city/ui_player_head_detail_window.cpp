/*
 * Fills the profile from the main player's record and flips two settings kept in UserData, music
 * and push. updateView does the drawing, both when the window is shown and when
 * UpdatePlayerAttrData arrives. A switch stores its new state first, then redraws the labels, and
 * last tells the outside, by event or through g_shell.
 */
#include "logic/config.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/player_exp_data.h"
#include "logic/data/user/user_data.h"
#include "logic/enum.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/ui_vip_level_item.h"

namespace {

// The player's profile, with the switches of this device and the way out.
class uiPlayerHeadDetailWindow final : public uiWindow {
public:
    uiPlayerHeadDetailWindow() : uiWindow("ui_player_head_detail_window", "ui_playerinfo.csd") {
        onAny<UpdatePlayerAttrData>(&uiPlayerHeadDetailWindow::updateView);
        onClick({"bt_all_close", ""}, [this] { setVisible(false); });
        onClick({"bt_down2"}, &uiPlayerHeadDetailWindow::onMusic);
        onClick({"bt_rename"}, &uiPlayerHeadDetailWindow::onPush);
        onClick({"bt_down1"}, [] { showSimpleNotice("暂未开启！"); });
        onClick({"bt_vip"}, showChargeWindow);
        onClick({"bt_down3"}, &uiPlayerHeadDetailWindow::onLogout);
    }

private:
    void onShow() override { updateView(); }
    void updateView() {
        // Done before the player is tested, as the switches need no player data.
        showSwitches();
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer) return;
        vipLevel.setLevel(pPlayer->vipLevel);
        child("text_name").setText("昵称：" + pPlayer->userName);
        child("text_level").setText(text("等级：Lv.", pPlayer->userLevel));
        // The empty test guards the access to element 0. Without a job, or with a type that has no
        // data, the label keeps its former text.
        if (const auto* pJob = pPlayer->jobDatas.empty() ? nullptr : data_manager->ItemData.getJobData(pPlayer->jobDatas[0].curJobType)) child("text_job").setText("职业：" + pJob->name);
        const auto* pLevel = data_manager->PlayerExpData.getPlayerExpDataByLevel(pPlayer->userLevel);
        // A level without a row counts as the highest. Otherwise 40 of 100 points reads
        // "经验：40/100".
        child("text_exp").setText(pLevel ? text("经验：", pPlayer->userExp, "/", pLevel->maxExp) : "经验：已满级");
    }
    void showSwitches() {
        // The label names what a click will do, not the present state: while push is on, it offers
        // to turn it off.
        child("bt_rename/Text_1").setText(data_manager->UserData.getPushOn() ? "关闭推送" : "开启推送");
        child("bt_down2/Text_4").setText(data_manager->UserData.getMusicState() ? "关闭音乐" : "开启音乐");
    }

    void onMusic() {
        data_manager->UserData.setMusicState(!data_manager->UserData.getMusicState());
        showSwitches();
        // Sent after the state is stored, because listeners such as the city page read it from
        // UserData and not from the event.
        sendEvent(SoundStateChange{});
    }
    void onPush() {
        const bool bOn = !data_manager->UserData.getPushOn();
        data_manager->UserData.setPushOn(bOn);
        showSwitches();
        g_shell->setOnoff(bOn);
    }

    // With a platform the answer is its request for a new login.
    void onLogout() { g->IS_CHANNEL_ENABLED ? g_shell->setPlatformInfo(EPDM_LOGOUT) : showLogin(); }

    uiVipLevelItem vipLevel{*this, "ProjectNode_5"};
};

} // namespace

void addPlayerHeadDetailWindow(classTable& tClasses) { tClasses.add<uiPlayerHeadDetailWindow>(); }
