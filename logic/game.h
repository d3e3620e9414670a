#pragma once
#include "logic/account.h"
#include "logic/events/event_owner.h"

#include <random>

// The game shell: the account, and the way between the login scene and the main scene.
class game final : public eventOwner, public account {
public:
    game();
    ~game() override;
    void start();
    void end();                             // leaves the scene and drops the overlays
    void gotoScene(std::string_view strSceneName);
    std::string_view getCurSceneName() const { return pCurScene ? pCurScene->strName : std::string_view(); }
    void clear_game_data();

    int getRandom(int nMin, int nMax) { return std::uniform_int_distribution(nMin, nMax)(random); }   // both included

    static constexpr std::string_view loginSceneName = "loginScene", frameSceneName = "frameScene";
    bool bChannelRelogin = false;           // the platform asked for a new login
    bool bShowNoticeWindow = false;         // the notice board has been shown in this run
    bool bReport = false;                   // so has the report of the offline earnings
    std::mt19937 random;

private:
    struct scene {
        std::string_view strName, strWindowClass;
        owned<eventOwner> window{};
    };
    void onLoginFinish(const struct LoginFinishEvent&);
    void changeScene(std::string_view strLastSceneName);
    void setScene(scene* pScene);

    scene scenes[2]{{loginSceneName, "uiLoginSceneWindow"}, {frameSceneName, "uiFrameSceneWindow"}};
    scene* pCurScene = nullptr;
    owned<eventOwner> globalWindow;
};

// Forgets the player: the session, the account and the player's data. Tables, settings and overlays stay.
void clearGameData();
// Back to the login scene, as another player or the same.
void showLogin();
