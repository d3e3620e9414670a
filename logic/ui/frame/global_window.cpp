/*
 * Makes the overlays in a fixed order and keeps them for its own lifetime. Classes that can't be
 * made are skipped. All windows start hidden but uiMaoziWindow, which also gets a new parent on
 * request.
 */
#include "logic/ui/frame/global_window.h"

namespace {

// Their order is the order of their listeners.
constexpr std::string_view tClasses[] = {"uiCheckboxEquipment", "uiWaitingWindow", "uiTipsWindow", "uiReportWindow", "uiMaoziWindow", "propertyChangeManager",
                                         "uiGuideWindow", "uiHelpWindow", "uiLevelUpEffect", "uiChatPlayerView", "uiConfirmNoticeWin"};

} // namespace

uiGlobalWindow::uiGlobalWindow() : eventOwner("ui_global_window") {
    uiPart* pMaozi = nullptr;
    std::vector<uiPart*> tOfTheScene;        // what was opened in it closes with it
    for (const auto strClass : tClasses) {
        auto overlay = gClasses->make(strClass);
        if (!overlay) continue;
        own(*overlay);
        // Null for an overlay that is no window, such as propertyChangeManager, which then has
        // nothing to hide.
        auto* pWindow = dynamic_cast<uiPart*>(overlay.get());
        if (strClass == "uiMaoziWindow") pMaozi = pWindow;
        if (pWindow && (strClass == "uiCheckboxEquipment" || strClass == "uiHelpWindow" || strClass == "uiChatPlayerView")) tOfTheScene.push_back(pWindow);
        if (pWindow) pWindow->setVisible(pWindow == pMaozi);
        tOverlays.push_back(std::move(overlay));
    }
    // The list holds plain pointers; they stay valid because tOverlays owns the windows.
    onEvent<SceneEnd>([tOfTheScene = std::move(tOfTheScene)](const auto&) {
        for (auto* pWindow : tOfTheScene) pWindow->setVisible(false);
    });
    onEvent<SetParentWindow>([pMaozi](const auto& event) {
        if (pMaozi) g_uimgr->set_window_parent(event.nParent, pMaozi->mainWindow.nIndex);
    });
}
