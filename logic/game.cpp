/*
 * Leads the player between the login scene and the main scene. start() makes the overlay window,
 * registers the two listeners and enters the login scene; LoginFinishEvent then leads to the frame
 * scene, and ReturnToLogin goes back through showLogin(), which forgets the player first. Each
 * change runs through gotoScene(), which ends the old window before it makes the new one.
 */
#include "logic/game.h"

#include "logic/config.h"
#include "logic/data/data_manager.h"
#include "logic/data/user/user_data.h"
#include "logic/events/core.h"
#include "logic/events/login.h"
#include "logic/network/network.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_manager.h"

#include <algorithm>

game::game() : eventOwner("game"), random(gHost->engine.getRandomSeed()) { gAccount = this; }
game::~game() { gAccount = nullptr; }

void game::start() {
    g_soundmgr->createSoundBudget("bg1.mp3");
    g_soundmgr->play_bgm("bg1.mp3");
    clear_game_data();
    // Must follow clear_game_data(), which would overwrite the id. The exchange turns the flag
    // off, so a random id from 10000 to 100000 is drawn only once.
    if (std::exchange(g->IS_TEST_ACCOUNT_ENABLED, false)) strAccountId = std::to_string(getRandom(10000, 100000));
    globalWindow = gClasses->make("uiGlobalWindow");
    onEvent(&game::onLoginFinish);
    onEvent<ReturnToLogin>([](const auto&) { showLogin(); });
    gotoScene(loginSceneName);
}

void game::end() {
    // The window goes while its scene is still current, so code that runs during its release still
    // finds the scene's name.
    if (pCurScene) pCurScene->window.reset();
    setScene(nullptr);
    globalWindow.reset();
    release();
}

void game::gotoScene(std::string_view strSceneName) {
    print(text("gotoScene sceneName:", strSceneName));
    if (pCurScene) {
        pCurScene->window.reset();
        // The old scene stays current until its listeners and windows have been dealt with and
        // SceneEnd has been sent; getCurSceneName() is empty only after that.
        changeScene(pCurScene->strName);
        setScene(nullptr);
    }
    // Current before its window is made, so that all that the window registers carries the scene's name.
    setScene(std::ranges::find(scenes, strSceneName, &scene::strName));
    pCurScene->window = gClasses->make(pCurScene->strWindowClass);
}

void game::setScene(scene* pScene) {
    pCurScene = pScene;
    gEventManager->setSceneName(getCurSceneName());
}

void game::changeScene(std::string_view strLastSceneName) {
    print(text("changeScene lastSceneName:", strLastSceneName));
    gEventManager->checkEventListener(strLastSceneName);
    gUiManager->checkUiListener(strLastSceneName);
    gUiManager->releaseAllWindow(strLastSceneName);
    sendEvent(SceneEnd{});
}

void game::onLoginFinish(const LoginFinishEvent&) {
    g_shell->set_push_onoff(g->pushKey.EPK_COMEBACK8, 1, "28800");
    g_shell->set_push_onoff(g->pushKey.EPK_COMEBACK16, 1, "57600");
    g_shell->set_push_onoff(g->pushKey.EPK_COMEBACK24, 1, "86400");
    if (nTeamId != 0) g_shell->set_push_onoff(g->pushKey.THCHOOK19, 1, "19:00:00");
    g_shell->init_onoff_end();
    g_shell->setOnoff(data_manager->UserData.getPushOn());
    gotoScene(frameSceneName);
}

void game::clear_game_data() {
    // Assigning the whole accountFields part puts every field that is not named here back to its
    // default. The members of game itself, such as bChannelRelogin, keep their values.
    static_cast<accountFields&>(*this) = {.nPlatfromId = gHost->engine.get_platform_type(),
                                          .strAccountId = g->IS_CHANNEL_ENABLED ? "" : data_manager->UserData.getAccountId()};
}

void clearGameData() {
    gNetwork->clear_game_data();
    gGame->clear_game_data();
    data_manager->clear_game_data();
}

// Never in the middle of a reply: its reader would go on and write the old player's goods into the new player's bag.
void showLogin() {
    const auto toLogin = [] {
        clearGameData();
        gGame->gotoScene(game::loginSceneName);
    };
    // atEnd() holds the change back until the outermost host call has done its work, when the
    // reply has been read to its end.
    gNetwork->isReading() ? gHostCalls->atEnd(toLogin) : toLogin();
}
