#pragma once
#include "logic/events/event_owner.h"

#include <random>

struct offlineRecord;

// What a login fills in and a return to login empties.
struct accountFields {
    int nChannelId = 255, nPlatfromId = 0;
    std::string strAccountId, strToken;
    bool bChannelLogin = false;
    bool bNetTimeout = false;               // the question about a lost connection is open
    std::string strUserName;
    std::int64_t nUserId = 0, nYayaId = 0;
    int nRaceId = 1;
    std::int64_t nTeamId = 0;               // the guild's short id, 0 for none
    int nActorId = 0;                       // whose equipment the windows show: 0 the hero, 1 to 5 a partner
};

// The game shell: the account, and the way between the login scene and the main scene.
class game final : public eventOwner, public accountFields {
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
    std::string strVersion = "1.0.2";
    bool bChannelRelogin = false;           // the platform asked for a new login
    bool bShowNoticeWindow = false;         // the notice board has been shown in this run
    bool bReport = false;                   // so has the report of the offline earnings
    std::shared_ptr<const offlineRecord> offlineInfo;
    std::mt19937 random;

private:
    struct scene {
        std::string_view strName, strWindowClass;
        owned<eventOwner> window{};
    };
    void onLoginFinish(const struct LoginFinishEvent&);
    void changeScene(std::string_view strLastSceneName);

    scene scenes[2]{{loginSceneName, "uiLoginSceneWindow"}, {frameSceneName, "uiFrameSceneWindow"}};
    scene* pCurScene = nullptr;
    owned<eventOwner> globalWindow;
};

// Forgets the player: the session, the account and the player's data. Tables, settings and overlays stay.
void clearGameData();
// Back to the login scene, as another player or the same.
void showLogin();
