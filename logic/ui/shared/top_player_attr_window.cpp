#include "logic/ui/shared/top_player_attr_window.h"

#include "logic/events/activity.h"
#include "logic/events/player.h"

uiTopPlayerAttrWindow::uiTopPlayerAttrWindow(uiPart& owner, std::string_view strNode) : uiPart("ui_top_player_attr_window", owner, owner.child(strNode)) {
    onAny<UpdatePlayerAttrData>(&uiTopPlayerAttrWindow::updateView);
    onClick({"ui_bb_upleft/Panel_1"}, [this] { playerHeadDetailWindow.open(); });
    onClick({"ui_bb_upright/Panel_1_0"}, [] { sendEvent(OpenChargeWindow{}); });
    updateView();
}

void uiTopPlayerAttrWindow::setVisible(bool bShow) {
    uiPart::setVisible(bShow);
    if (bShow) updateView();
}

void uiTopPlayerAttrWindow::updateView() {}
