#pragma once
#include "host/host.h"
#include "logic/time.h"

// The build's switches and tunables. What depends on the platform or on the desktop's command line is set before the
// program starts; IS_TEST_ACCOUNT_ENABLED and fTimeScale alone change while it runs.
struct configuration {
    struct { tickTime search = 5300ms; } time;          // the pause between two battles
    int full_hp = 3000;                                 // a fighter's hit points before its data have come
    bool IS_CHANNEL_ENABLED = true;                     // log in and pay through the platform
    bool IS_VERSION_ENABLED = true;                     // the server compares the client's version
    bool IS_TEST_ACCOUNT_ENABLED = false;               // start with a random account, once
    bool IS_SERVER_OPEN = true;                         // otherwise a login only tells when it will be
    bool IS_NOTICE_ENABLED = true;                      // the notice board opens at the first login scene
    bool OPEN_DOWNLOAD_ON = true;                       // update the resources before the login
    bool OPEN_DOWNLOAD_DEBUG = false;                   // the version stands in a page of the download server
    std::uint32_t nPackageVersion = 10018;              // of the tables that the installed app carries; it rises with them
    int DOWNLOAD_FAILED_V_COUNT = 2;                    // failures until the player is asked
    bool READ_HANGUP_LOG = false;                       // desktop: replay the battle in "log.txt"
    int PRE_CREATE_EFFECT_COUNT = 3;
    double fTimeScale = 1.0;                            // how long a battle's show takes
    bool IS_PB_ENABLED = true;                          // login, role creation and idle battles answer packed
    struct {
        std::string_view THCHOOK19 = "19thchook", EPK_COMEBACK8 = "comeback_8", EPK_COMEBACK16 = "comeback_16", EPK_COMEBACK24 = "comeback_24";
    } pushKey;

    // Where the servers are.
    std::string strServerAddress = "127.0.0.1";         // the game server until one is chosen
    int nServerPort = 80;
    std::string strNoticeUrl;                           // the page of the notice board, "http://..."
    std::string strVersionServer;                       // address of the version server
    int nVersionPort = 0;
    std::string strFileServer;                          // address of the download server
    int nFilePort = 80;
    std::string strServerDir;                           // its folder of this game, "/game"

    int nYayaApplication = 1000;                        // the game's number at the messaging service

    bool bWaitForServer = false;                        // the headless run: an answer takes no game time
};

// The desktop has no account service unless it plays the platform, and updates only when it is asked to.
inline configuration settingsFor(int nPlatform) {
    const bool bPhone = nPlatform != GPLATFORM_WINDOW;
    return {.IS_CHANNEL_ENABLED = bPhone, .OPEN_DOWNLOAD_ON = bPhone};
}
