#include "logic/ui/kit/ui_window.h"

widget uiPart::child(std::string_view strPath) const {
    auto found = mainWindow;
    while (found && !strPath.empty()) {       // below what isn't there, the host would look through all windows
        const auto nEnd = std::min(strPath.find('/'), strPath.size());
        if (nEnd > 0) found = {g_uimgr->get_child_window(found.nIndex, strPath.substr(0, nEnd))};
        strPath.remove_prefix(std::min(nEnd + 1, strPath.size()));
    }
    return found;
}

void uiPart::giveBack() {
    if (gUiManager) gUiManager->forget(*this);
    eventOwner::giveBack();
}
