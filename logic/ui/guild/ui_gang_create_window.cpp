/*
 * Lets a player of sufficient level found a guild: it asks whether he accepts the price and, after
 * a yes, sends the name he typed.
 */
#include "logic/data/guild/gang_data.h"
#include "logic/data/player/checks.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "logic/ui/kit/text_input.h"
#include "logic/ui/shared/access.h"

namespace {

// Founds a guild.
class uiGangCreateWindow final : public uiWindow {
public:
    uiGangCreateWindow() : uiWindow("uiGangCreateWindow", "ui_gonghui_create.csd") {
        onClick({"bt_create"}, &uiGangCreateWindow::onCreate);
        onClick({"bt_close", ""}, [this] { setVisible(false); });
    }

private:
    void onCreate() {
        if (!isLevelOk(nCreateGangLevel)) return showSimpleNotice(text(nCreateGangLevel, "级开放，敬请期待!"));
        if (gNetwork->isUnderWay(onCreateGang{})) return;
        ask("创建公会", text("创建公会需要花费", nCreateGangMoney, "钻石,是否继续？"), [this] {
            // The name is read at the yes, not at the tap on the button, and an empty one sends
            // nothing.
            if (!gangName.text().empty()) send(onCreateGang{gangName.text()});
        });
    }

    textInput gangName{*this, "input_name", 8};
};

} // namespace

void addGangCreateWindow(classTable& tClasses) { tClasses.add<uiGangCreateWindow>(); }
