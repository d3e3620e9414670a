#pragma once
#include "host/desktop/desktop_host.h"
#include "logic/program.h"
#include "server/game_server.h"

#include <gtest/gtest.h>

// The desktop's settings, but without the notice board and the new-player guide, which would lie over what a test looks at.
inline configuration quietSettings() {
    auto settings = settingsFor(GPLATFORM_WINDOW);
    settings.IS_NOTICE_ENABLED = false;
    return settings;
}

// A player with the real game in hand: taps widgets by name, lets time pass, and reads what is on the screen. At its end it
// checks that no layout lacks what a window looked up, and that all texts have room in the windows that are still open.
class player {
public:
    explicit player(configuration settings = quietSettings(), desktopSettings wanted = {}, std::string strMemory = {});   // the server's file
    ~player();

    void pass(double fSeconds);                               // in ticks of a hundredth
    void waitForAnswers();                                    // of the server
    void tap(std::string_view strPath);                       // "ui_youjian/youjian001/Button_1"; it must be reachable
    void drag(std::string_view strPath, double dx, double dy, double fSeconds = 0.5);
    void type(std::string_view strText);                      // into the open input, and ends it

    std::string text(std::string_view strPath) const;
    bool sees(std::string_view strPath) const;                // the widget is shown, with all its parents
    std::string pointedAt();                                  // the name of what the new player's guide points at
    std::string takeNotice();                                 // the one that lies over everything; he taps it away
    void picture(const std::string& strFile);                 // for a look; it checks the texts, too

    desktopHost host;
    gameServer server;                                        // the only one on the server list
    std::unique_ptr<program> game;
    std::vector<std::string> tExpected;                       // faults of layouts that this test brings about

private:
    int find(std::string_view strPath) const;
    void expectTidy();
};
