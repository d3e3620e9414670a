#include "logic/ui/shared/bottom_menu_bar.h"

#include "logic/text/text.h"

namespace {

constexpr struct { std::string_view strButton, strHint; WindowId eWindow; } tMenu[] = {
    {"ui_zhuangbei0001_Button_1", "node_bagfull", WI_BAG},
    {"ui_zhuangbei0001_Button_1_0", "node_hongdian", WI_EQUIP},
    {"ui_zhuangbei0001_Button_1_0_0", "", WI_BATTLE},
    {"ui_zhuangbei0001_Button_1_0_1_0", "node_hongdian", WI_CAREER},
    {"ui_zhuangbei0001_Button_1_0_1", "", WI_CITY},
};

} // namespace

uiBottomMenuBar::uiBottomMenuBar(uiPart& owner, std::string_view strNode)
    : uiPart("ui_bottom_menu_bar", owner, owner.child(text(strNode, "/ui_zhuangbei0001/ui_zhuangbei0001_002"))) {
    for (const auto& row : tMenu) {
        onClick(child(row.strButton), [&row] { sendEvent(ChangeWindowEvent{row.eWindow}); });
        if (!row.strHint.empty()) child(text(row.strButton, "/", row.strHint)).setVisible(false);
    }
}

void uiBottomMenuBar::setVisible(bool bShow) { uiPart::setVisible(bShow); }
