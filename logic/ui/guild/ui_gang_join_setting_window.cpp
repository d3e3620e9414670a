/*
 * Sends the typed number to the server as the guild's join limit; once it is accepted, the input
 * is emptied and the window closes.
 */
#include "logic/network/guild.h"
#include "logic/text/joined_text.h"
#include "logic/ui/kit/text_input.h"
#include "logic/ui/shared/access.h"

namespace {

// The fight value that the guild asks of whoever joins it.
class uiGangJoinSettingWindow final : public uiWindow {
public:
    uiGangJoinSettingWindow() : uiWindow("uiGangJoinSettingWindow", "ui_gonghui_zhanlishezhi.csd") {
        onClick({"bt_confirm"}, &uiGangJoinSettingWindow::onConfirm);
        onClick({"bt_close", ""}, [this] { setVisible(false); });
    }

private:
    void onConfirm() {
        // Just the exact text "0" ends here, without a notice.
        if (fightVal.text() == "0") return;
        const auto nLimit = readNumber<std::int64_t>(fightVal.text());   // cut to the largest
        if (!nLimit) return showSimpleNotice("只能输入数字！");
        // The sent text is kept for comparison, as the player may type on before the answer comes:
        // a newer entry then stays in the input.
        send(setGangFightValLimit{*nLimit}, [this, strLimit = fightVal.text(), close = closing()](const auto& accepted) {
            if (!accepted) return;
            if (fightVal.text() == strLimit) fightVal.setText("");
            close();
        });
    }

    textInput fightVal{*this, "input_limit", 20, true};
};

} // namespace

void addGangJoinSettingWindow(classTable& tClasses) { tClasses.add<uiGangJoinSettingWindow>(); }
