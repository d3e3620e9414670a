/*
 * Switches between the login, download and creation windows when their Show events arrive, and
 * owns the one that is open. The constructor starts the update check before it opens the login
 * window, which then reads G_DOWNLOAD itself to decide whether its buttons are locked. The notice
 * board is held apart from curWindow, so a switch does not close it.
 */
#include "logic/config.h"
#include "logic/enum.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/ui/kit/ui_window.h"
#include "logic/update/resource_update.h"

namespace {

// The login scene. It shows one of three windows at a time, starts the resource update, and opens the notice board at the
// first visit of a run.
class uiLoginSceneWindow final : public eventOwner {
public:
    uiLoginSceneWindow() : eventOwner("ui_login_scene_window") {
        onEvent<ShowLoginWindow>([this](const auto&) { gotoWindow("uiLoginWindow"); });
        onEvent<ShowDownloadWindow>([this](const auto&) { gotoWindow("uiDownloadWindow"); });
        onEvent<ShowCreateWindow>([this](const auto&) { gotoWindow("uiCreateWindow"); });
        const bool bUpdate = g->OPEN_DOWNLOAD_ON && !G_DOWNLOAD->isOver();
        if (bUpdate) {
            sendEvent(ShowWaitingWindow{true});
            G_DOWNLOAD->init_download_path(g_shell->device_local_path());
            G_DOWNLOAD->check_version_start();
        }
        gotoWindow("uiLoginWindow");
        // With updates on, the login window asks for the channel login instead, once the server
        // list is ready.
        if (!g->OPEN_DOWNLOAD_ON && g->IS_CHANNEL_ENABLED && !gGame->bChannelLogin && !gGame->bChannelRelogin) g_shell->setPlatformInfo(EPDM_LOGIN);
        if (g->IS_NOTICE_ENABLED && !std::exchange(gGame->bShowNoticeWindow, true)) noticeWindow = open("uiNoticeWindow");
    }

private:
    void onRelease() override { G_DOWNLOAD->stop(); }

    void gotoWindow(std::string_view strClassName) {
        // curType may name a window that could not be made; the test of curWindow lets the next
        // request try again. The view stays valid because the callers pass string literals.
        if (std::exchange(curType, strClassName) == strClassName && curWindow) return curWindow->setVisible(true);
        // Lets go of the old window before the next is made, so that the two are not held
        // together.
        curWindow.reset();
        curWindow = open(strClassName);
    }
    owned<uiWindow> open(std::string_view strClassName) {
        auto window = gClasses->make<uiWindow>(strClassName);
        if (!window) return window;
        own(*window);
        window->setVisible(true);
        return window;
    }

    std::string_view curType;
    owned<uiWindow> curWindow, noticeWindow;
};

} // namespace

void addLoginSceneWindow(classTable& tClasses) { tClasses.add<uiLoginSceneWindow>(); }
