/*
 * Takes the player from the chosen server to the start of the game. nServerId is the shared state:
 * it starts with the server played last, ChooseServerUpdate changes it, and updateView and
 * onLoginClick read it. A tap on login passes a row of checks in onLoginClick, and only then is
 * the request sent; onLoginEnd leads on to role creation or to StartLogin. While an update is
 * running the buttons are locked, until DownloadServerList or ShowLoginWindow arrives.
 */
#include "logic/config.h"
#include "logic/data/data_manager.h"
#include "logic/data/user/servers_list_data.h"
#include "logic/data/user/user_data.h"
#include "logic/enum.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/network/login.h"
#include "logic/service/scene_camera.h"
#include "logic/text/result_codes.h"
#include "logic/text/text.h"
#include "logic/ui/login/ui_server_list_window.h"
#include "logic/ui/shared/access.h"
#include "logic/update/resource_update.h"

namespace {

// The first window of the game: the account, the chosen server, and the road into the city. An account without a role on
// that server goes to role creation instead.
class uiLoginWindow final : public uiWindow {
public:
    uiLoginWindow() : uiWindow("uiLoginWindow", "ui_denglu.csd") {
        sendEvent(loginView);
        onClick(btnServer, &uiLoginWindow::onOpenList);
        onClick(mainWindow, [this] { serverListWindow.setVisible(false); });
        onEvent(&uiLoginWindow::onChooseServer);
        onClick(btnLogin, &uiLoginWindow::onLoginClick);
        onAny<ChannelLoginSuccess>(&uiLoginWindow::updateView);
        onAny<DownloadServerList>(&uiLoginWindow::onServerListReady);
        onEvent<ShowLoginWindow>([this](const auto&) { setButtons(true); });   // the update was given up
        // Without updates no DownloadServerList has to be awaited, so the list is loaded here.
        // With an update still running the buttons stay locked; with one that is over they are
        // left as they are.
        if (!g->OPEN_DOWNLOAD_ON) onServerListReady();
        else if (!G_DOWNLOAD->isOver()) setButtons(false);
    }

private:
    void onShow() override { updateView(); }
    void onRelease() override { g_objmgr->del_obj(backObj); }

    // The resource update may have brought a new list.
    void onServerListReady() {
        // Ends the waiting that the scene or checkUpdateAgain began with the update check.
        sendEvent(ShowWaitingWindow{false});
        data_manager->ServerListData.load_data();
        updateView();
        setButtons(true);
        if (g->OPEN_DOWNLOAD_ON && g->IS_CHANNEL_ENABLED && !gGame->bChannelLogin && !gGame->bChannelRelogin) g_shell->setPlatformInfo(EPDM_LOGIN);
    }

    void updateView() {
        txtAccount.setText(gGame->bChannelLogin && gGame->strAccountId.empty() ? "登陆成功" : gGame->strAccountId);
        const auto* pServer = data_manager->ServerListData.getServersData(nServerId);
        // Takes over the number of the record that was found, so that the label and the login
        // request name the same server. Without a record nServerId is kept and the label is
        // emptied.
        if (pServer) nServerId = pServer->nServersId;
        btnServer.setText(pServer ? text(nServerId, "区 ", pServer->strServersName) : "");
    }

    void setButtons(bool bUsable) {
        for (const auto button : {btnServer, btnLogin}) button.setEnabled(bUsable), button.setGray(!bUsable);
    }

    void checkUpdateAgain() {
        setButtons(false);
        sendEvent(ShowWaitingWindow{true});
        G_DOWNLOAD->check_version_start();
    }

    void onOpenList() {
        serverListWindow.setVisible(true);
        serverListWindow.mainWindow.playAnimation({.bChildren = true}, frameRange{0, 35});
    }

    void onChooseServer(const ChooseServerUpdate& chosen) {
        serverListWindow.setVisible(false);
        nServerId = chosen.nServersId;
        updateView();
    }

    // The order matters. The update comes first, since it may replace the server list; then the
    // shell learns the zone, before a channel login can open; then come the client's version, the
    // resources and the opening of the servers. Each check that fails ends the tap with its own
    // window or notice, and the player has to tap again.
    void onLoginClick() {
        if (bLoginClick) return;
        if (g->OPEN_DOWNLOAD_ON && !G_DOWNLOAD->isOver()) return checkUpdateAgain();
        const auto* pServer = data_manager->ServerListData.getServersData(nServerId);
        g_shell->setNewRoleFlag(0);
        g_shell->setEnterGameFlag(0);
        g_shell->setZoneID(nServerId);
        g_shell->setZoneName(pServer ? pServer->strServersName : "Veyra");

        // An account number left from before is enough unless a new channel login is demanded:
        // with strAccountId set and bChannelRelogin false, the tap goes on to the version check.
        if (g->IS_CHANNEL_ENABLED && !gGame->bChannelLogin && (gGame->bChannelRelogin || gGame->strAccountId.empty())) return g_shell->setPlatformInfo(EPDM_LOGIN);
        if (!isVersionOk()) return showSimpleNotice(std::string(getNetCodeStr(CODE_OLD_VERSION)));
        if (!G_DOWNLOAD->check_download_start()) return sendEvent(ShowDownloadWindow{true});
        if (!g->IS_SERVER_OPEN) return showSimpleNotice("服务器于10月15日(周四) 11点开放，敬请期待！");

        // The server's number is copied into the callback, because onChooseServer may change
        // nServerId before the answer. onLoginEnd has to save the server that was asked.
        send(onLogin{.nServerId = nServerId, .nChannelId = gGame->nChannelId, .nPlatfromId = gGame->nPlatfromId, .strAccountId = gGame->strAccountId,
                     .strDeviceId = g_shell->getDeviceID(), .strDeviceOsVer = g_shell->getIOSVersion(), .strDeviceType = g_shell->getIOSDeviceType(), .strDeviceIFAID = g_shell->getIOSIDFAID()},
             [this, nServer = nServerId](const auto& answer) { onLoginEnd(nServer, answer); });
        sendEvent(ShowWaitingWindow{true});
        // Stays set until onLoginEnd, so that more taps in the meantime send no second request.
        bLoginClick = true;
    }

    // A client that was too old once stays so; without an answer it may go on.
    bool isVersionOk() {
        // Only CODE_OLD_VERSION counts as a failure, and it is kept in bIsVersionFail, so later
        // taps are refused without asking the server. After any other code the next tap asks
        // again.
        if (g->IS_VERSION_ENABLED && !bIsVersionFail) bIsVersionFail = gNetwork->call(onCheckVersion{nServerId, gGame->strVersion}).nCode == CODE_OLD_VERSION;
        return !bIsVersionFail;
    }

    // The player may have chosen another server meanwhile.
    void onLoginEnd(int nServer, const replyTo<onLogin>& answer) {
        bLoginClick = false;
        // Account and server are saved before the code is looked at, so a login without a role, or
        // a refused one, is remembered too.
        data_manager->UserData.setAccountId(gGame->strAccountId);
        data_manager->UserData.setLastServersId(nServer);
        // Must stand before the tests of answer below, or an account without a role could end
        // there and never reach creation.
        if (answer.nCode == CODE_NO_ROLE) return sendEvent(ShowCreateWindow{true});
        if (answer.nCode == CODE_OK && !answer) return showSimpleNotice("操作失败");
        if (!answer) return;
        // Not done through setButtons, which would also turn them gray; here they only stop taking
        // input while the game starts.
        for (const auto button : {btnServer, btnLogin}) button.setEnabled(false);
        g_shell->setEnterGameFlag(1);
        sendEvent(StartLogin{whileAlive(later(LoginFinishEvent{}))});   // a flight that another login cut off leads nowhere
    }

    int nServerId = data_manager->UserData.getLastServersId().value_or(0);
    bool bLoginClick = false, bIsVersionFail = false;
    widget btnServer = child("Button_1"), txtAccount = child("TextField_2"), btnLogin = child("Button_2");
    uiServerListWindow serverListWindow{*this, child("ProjectNode_1")};
    // Made together with the window and deleted in onRelease; the number is const, so it is the
    // same object in both places.
    const int backObj = g_objmgr->create_obj("denglu.sklxml", 0, 0, 0, 0, 1);
};

} // namespace

void addLoginWindow(classTable& tClasses) { tClasses.add<uiLoginWindow>(); }
