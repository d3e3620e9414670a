/*
 * Sends the typed gift code to the server and closes the window when the claim succeeds; an empty
 * field sends nothing.
 */
#include "logic/network/gift.h"
#include "logic/ui/kit/text_input.h"

namespace {

// Takes a gift code.
class uiCdkeyWindow final : public uiWindow {
public:
    uiCdkeyWindow() : uiWindow("uiCdkeyWindow", "ui_libao_cdkey.csd") {
        onClick(btnExchange, &uiCdkeyWindow::onCdkeyExchange);
        onClick({"bt_close", ""}, [this] { setVisible(false); });
    }

private:
    // A code that is refused stays, to be mended.
    void onCdkeyExchange() {
        if (cdkey.text().empty()) return;
        // The code is remembered as it was sent, so that the field is cleared only if the player
        // hasn't typed another one meanwhile.
        claim(btnExchange, onCDkeyChange{cdkey.text()}, [this, strCode = cdkey.text(), close = closing()] {
            if (cdkey.text() == strCode) cdkey.setText("");
            close();
        });
    }

    textInput cdkey{*this, "input_code", 20};
    widget btnExchange = child("bt_exchange");
};

} // namespace

void addCdkeyWindow(classTable& tClasses) { tClasses.add<uiCdkeyWindow>(); }
