// What the app calls, handed on to the module or the service that it is for.
#include "logic/data/chat/chat_data.h"
#include "logic/data/data_manager.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/game.h"
#include "logic/module_table.h"
#include "logic/text/text.h"

namespace {

// The app and its services may also call before the first program, and between two of them.
template <class F> void enterGame(F f) {
    // Without hostCalls there is no game to reach, and the call is dropped. Otherwise enter()
    // reports a std::exception instead of letting it into the app, and the outermost call also
    // runs the postponed actions and destroys the released objects.
    if (gHostCalls) gHostCalls->enter(f);
}

// The handler is a pointer to a field of hostModule, fixed at compile time. For example,
// call<&hostModule::timeout>(3, 0.5) looks up module 3 and calls its timeout with 0.5; the index
// serves the lookup and is not passed on.
template <auto handler, class... Args> void call(int mod_idx, const Args&... args) {
    // Capturing by reference is enough, because enter() runs the lambda before it returns.
    enterGame([&] {
        const auto* pModule = t0->get_module(mod_idx);
        // Two things may be missing: the module, when nothing is entered under the index, and the
        // handler, when the module leaves that field null. Either way nothing happens.
        if (pModule && pModule->*handler) (pModule->*handler)(args...);
    });
}

} // namespace

void app_init_mod(int mod_idx) { call<&hostModule::init>(mod_idx); }
void app_shut_mod(int mod_idx) { call<&hostModule::shutdown>(mod_idx); }
void app_timeout(int mod_idx, double delta_time) { call<&hostModule::timeout>(mod_idx, delta_time); }
void app_close_connect(int mod_idx) { call<&hostModule::close_connect>(mod_idx); }
void app_recover_connect(int mod_idx) { call<&hostModule::recover_connect>(mod_idx); }
void app_net_msg(int mod_idx, std::string_view data) { call<&hostModule::process_net_msg>(mod_idx, data); }
void app_touch_begin(int mod_idx, int key, double x, double y) { call<&hostModule::touch_begin>(mod_idx, key, x, y); }
void app_touch_end(int mod_idx, int key, double x, double y) { call<&hostModule::touch_end>(mod_idx, key, x, y); }
void app_touch_move(int mod_idx, int key, double x, double y, double dx, double dy) { call<&hostModule::touch_move>(mod_idx, key, x, y, dx, dy); }
// Touches on widgets carry the key last, after the position, while the plain touches above carry
// it first. The order has to match hostModule::uiTouch.
void app_utouch_begin(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key) { call<&hostModule::ui_touch_begin>(mod_idx, nObjIndex, editName, x, y, key); }
void app_utouch_end(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key) { call<&hostModule::ui_touch_end>(mod_idx, nObjIndex, editName, x, y, key); }
void app_utouch_move(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key) { call<&hostModule::ui_touch_move>(mod_idx, nObjIndex, editName, x, y, key); }
void app_utouch_enter(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key) { call<&hostModule::ui_touch_enter>(mod_idx, nObjIndex, editName, x, y, key); }
void app_utouch_leave(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key) { call<&hostModule::ui_touch_leave>(mod_idx, nObjIndex, editName, x, y, key); }
void app_utouch_click(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key) { call<&hostModule::ui_touch_click>(mod_idx, nObjIndex, editName, x, y, key); }

void app_Login(int nChannelId, int nPlatformId, const std::optional<std::string>& strAccountId, const std::string& strToken) {
    enterGame([&] {
        print(text("app_Login channel:", nChannelId, " platform:", nPlatformId));   // neither account nor token
        // All fields are filled in before ChannelLoginSuccess goes out, so its listeners can read
        // the new account from gGame.
        gGame->nChannelId = nChannelId;
        gGame->nPlatfromId = nPlatformId;
        // A missing account id becomes an empty string, the same value that clear_game_data() sets
        // when channels are enabled.
        gGame->strAccountId = strAccountId.value_or("");
        gGame->strToken = strToken;
        gGame->bChannelLogin = true;
        gGame->bChannelRelogin = false;
        sendEvent(ChannelLoginSuccess{});
    });
}

void app_Relogin(bool) {
    enterGame([] {
        gGame->bChannelLogin = false;
        // This flag outlives the reset in showLogin(), since it belongs to game and not to
        // accountFields. It stays set until app_Login() clears it.
        gGame->bChannelRelogin = true;
        showLogin();
    });
}

void app_ChargeFinish(std::string_view, int) {
    // Both arguments are ignored: whatever the outcome of the charge, this only asks for the
    // waiting window to be hidden.
    enterGame([] { sendEvent(ShowWaitingWindow{false}); });
}

void app_YVMsgProcess(int nChannel, int nCommand, const std::vector<std::string>& tParams) {
    enterGame([&] { data_manager->ChatData.process_yaya(nChannel, nCommand, tParams); });
}
