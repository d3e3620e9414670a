/*
 * Builds the bar from one table of buttons, sends the page change on a click and keeps the hint
 * dots up to date.
 */
#include "logic/ui/shared/bottom_menu_bar.h"

#include "logic/data/player/checks.h"
#include "logic/text/text.h"

namespace {

// A null isHintDue marks a button without a dot; strHint is then unused.
constexpr struct { std::string_view strButton; WindowId eWindow; std::string_view strHint; bool (*isHintDue)(); } tMenuButtons[] = {
    {"ui_zhuangbei0001_Button_1", WI_BAG, "node_bagfull", checkBagHint},
    {"ui_zhuangbei0001_Button_1_0", WI_EQUIP, "node_hongdian", checkEquipHint},
    {"ui_zhuangbei0001_Button_1_0_0", WI_BATTLE, "", nullptr},
    {"ui_zhuangbei0001_Button_1_0_1_0", WI_CAREER, "node_hongdian", checkCareerHint},
    {"ui_zhuangbei0001_Button_1_0_1", WI_CITY, "", nullptr},
};

} // namespace

uiBottomMenuBar::uiBottomMenuBar(uiPart& owner, std::string_view strNode)
    : uiPart("ui_bottom_menu_bar", owner, owner.child(text(strNode, "/ui_zhuangbei0001/ui_zhuangbei0001_002"))) {
    for (const auto& row : tMenuButtons) {
        const auto button = child(row.strButton);
        const auto dot = row.isHintDue ? child(text(row.strButton, "/", row.strHint)) : widget();
        dot.setVisible(false);
        if (row.isHintDue) tHints.push_back({dot, row.isHintDue});
        // The row may be captured by reference because the table lives as long as the program; dot
        // is a local and has to be copied.
        onClick(button, [&row, dot] {
            sendEvent(ChangeWindowEvent{row.eWindow});
            dot.setVisible(false);
        });
    }
    // A dot hidden by a click comes back on the next tick if its hint is still due.
    onEvent<Tick>([this](const auto&) {
        if (isVisible()) updateView();
    });
}

void uiBottomMenuBar::updateView() {
    for (const auto& [dot, isDue] : tHints) dot.setVisible(isDue());
}
