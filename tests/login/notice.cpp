/*
 * Checks the notice board in front of the login: how its text is cut out of a web page, that it
 * loads without a proxy, and how it scrolls and closes. A local updateServers hands out the page
 * under the name of its server list, and strNoticeUrl is pointed there after the player is made
 * but before time passes, since the page is fetched during pass().
 */
#include "logic/config.h"
#include "logic/events/ui.h"
#include "logic/game.h"
#include "server/update_servers.h"
#include "tests/kit/player.h"

#include <cstdlib>

TEST(NoticeBoard, showsWhatStandsInThePagesBody) {
    std::string strLong = "<body>";
    for (int i = 0; i < 60; ++i) strLong += "一行公告\\n";
    // Only text between a plain <body> and a later </body> is shown, with its markup untouched.
    // substr(6) drops the six characters of "<body>" from the long page.
    const struct { std::string strPage, strShown; } tCases[] = {
        {"<html><body>#{&C{255 0 0}C&新的}#大陆</body></html>", "#{&C{255 0 0}C&新的}#大陆"},
        {"<body style='x'>新的大陆</body>", ""},
        {"</body>新的大陆<body>", ""},
        {"新的大陆", ""},
        {strLong + "</body>", strLong.substr(6)},
    };
    for (const auto& [strPage, strShown] : tCases) {
        updateServers web({.strServerList = strPage});
        player one(settingsFor(GPLATFORM_WINDOW));
        g->strNoticeUrl = "http://127.0.0.1:" + std::to_string(web.getFilePort()) + std::string(strUpdateFolder) + "/0servers_list.txt";
        one.pass(0.5);
        EXPECT_TRUE(one.sees("ui_testloading"));
        one.pass(0.6);
        EXPECT_FALSE(one.sees("ui_testloading"));
        EXPECT_EQ(one.text("ui_gonggao/Text_10"), strShown);
    }
}

// Machines behind a proxy name it in their environment. The game's own servers are reached without one.
TEST(NoticeBoard, needsNoProxy) {
    const auto* strOld = std::getenv("http_proxy");
    // Copied because setenv may invalidate the pointer that getenv returned. The null pointer
    // itself is kept to tell an unset variable from an empty one.
    const std::string strKept = strOld ? strOld : "";
    ::setenv("http_proxy", "http://127.0.0.1:9", 1);
    {
        player one(settingsFor(GPLATFORM_WINDOW));
        one.pass(1.2);
        EXPECT_FALSE(one.text("ui_gonggao/Text_10").empty());
    }
    strOld ? ::setenv("http_proxy", strKept.c_str(), 1) : ::unsetenv("http_proxy");
}

TEST(NoticeBoard, scrollsAndStaysClosed) {
    std::string strPage = "<body>";
    for (int i = 0; i < 60; ++i) strPage += "一行公告\\n";
    updateServers web({.strServerList = strPage + "</body>"});
    player one(settingsFor(GPLATFORM_WINDOW));
    g->strNoticeUrl = "http://127.0.0.1:" + std::to_string(web.getFilePort()) + std::string(strUpdateFolder) + "/0servers_list.txt";
    one.pass(1.1);
    const auto& page = one.host.widgets.at(one.host.widgets.findPath("ui_gonggao/Panel_1"));
    const double nView = one.host.widgets.at(one.host.widgets.findPath("ui_gonggao/ScrollView_1")).box.h;
    one.drag("ui_gonggao/ScrollView_1", 0, -100);
    EXPECT_EQ(page.box.y, -100);
    for (int i = 0; i < 20; ++i) one.drag("ui_gonggao/ScrollView_1", 0, -200);
    one.pass(1);
    // The page's lowest position: with a view of 400 and a page of 1000 it would be -600.
    EXPECT_EQ(page.box.y, nView - page.box.h);   // springs back to its last line
    one.tap("ui_gonggao/Button_1");
    gHostCalls->enter(showLogin);
    EXPECT_FALSE(one.sees("ui_gonggao"));
}
