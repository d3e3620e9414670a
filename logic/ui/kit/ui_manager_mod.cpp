/*
 * Subscribes with the host at init and forwards its touch callbacks to gUiManager.
 */
#include "logic/module_table.h"
#include "logic/ui/kit/ui_manager.h"

namespace {

// The kind is fixed at compile time for each callback, so it stays within the tables that
// uiTouch() indexes without a check.
template <touchEventType eKind> void onTouch(int nObjIndex, std::string_view, double x, double y, int key) { gUiManager->uiTouch(eKind, {{nObjIndex}, x, y, key}); }

} // namespace

// Touches on widgets.
const hostModule ui_manager_mod{
    .strName = "ui_manager_mod",
    .init = [] { gHost->engine.hostSubscribe(":ui_manager_mod", ":operation", "SMT_UI_TOUCH_BEGIN_LISTENER", "1"); },
    .ui_touch_begin = onTouch<TouchBegin>,
    .ui_touch_end = onTouch<TouchEnd>,
    .ui_touch_move = onTouch<TouchMove>,
    .ui_touch_enter = onTouch<TouchEnter>,
    .ui_touch_leave = onTouch<TouchLeave>,
    .ui_touch_click = onTouch<TouchClick>,
};
