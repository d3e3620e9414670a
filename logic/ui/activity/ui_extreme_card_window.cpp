#include "logic/ui/activity/card_page.h"

namespace {

// The supreme card: while it lasts, quick battles and boss challenges cost nothing.
class uiExtremeCardWindow final : public uiCardPage {
public:
    uiExtremeCardWindow() : uiCardPage("uiExtremeCardWindow", "ui_huodong_zhizun.csd", EXTREME_CARD_CHARGE, "购买至尊卡") {}
};

} // namespace

void addExtremeCardWindow(classTable& tClasses) { tClasses.add<uiExtremeCardWindow>(); }
