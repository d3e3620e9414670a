#include "logic/network/guild.h"
#include "logic/ui/kit/text_input.h"

namespace {

// Looks a guild up by its id; the join window lists what is found.
class uiGangSearchWindow final : public uiWindow {
public:
    uiGangSearchWindow() : uiWindow("uiGangSearchWindow", "ui_gonghui_shousuo.csd") {
        onClick({"bt_search"}, &uiGangSearchWindow::onSearch);
        onClick({"bt_close", ""}, [this] { setVisible(false); });
    }

private:
    void onSearch() {
        if (strGangId.text().empty()) return;
        send(onSearchGang{strGangId.text()}, [close = closing()](const auto& found) { if (found) close(); });
    }

    textInput strGangId{*this, "input_id", 20};
};

} // namespace

void addGangSearchWindow(classTable& tClasses) { tClasses.add<uiGangSearchWindow>(); }
