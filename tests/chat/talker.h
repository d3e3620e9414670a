/*
 * Puts a player into the city with the chat open and lets a test use it by taps, typing and
 * pulling. Lines of others come through the host's messaging service or, in history(), straight
 * into app_YVMsgProcess, and log() reads back what the panel shows. Both say() and log() work on
 * the tab that is open, so choose() comes first. A new login closes the chat, and enterAgain()
 * therefore ends by opening it.
 */
#pragma once
#include "logic/data/chat/chat_data.h"
#include "logic/data/data_manager.h"
#include "logic/game.h"
#include "logic/text/text.h"
#include "logic/text/yaya.h"
#include "tests/kit/city_player.h"

inline const messagingService::person anna{101, "北境客"}, bert{102, "南山老人"};

// In the city, with the chat open.
struct talker : cityPlayer {
    explicit talker(auto change) : cityPlayer(change) { openChat(); }
    talker() : talker([](playerRecord&) {}) {}
    void openChat() {
        one.pass(0.1);
        one.tap("ui_zhucheng/ui_bt_liaotian");
    }
    messagingService& service() { return one.host.messaging; }
    static std::string at(std::string_view strPart) { return text("ui_zhucheng/Panel_2/", strPart); }
    // What he reads, a line after the other.
    std::string log() const {
        auto str = withoutMarkup(one.text(at("Text_4")));
        // Expected logs are written without blanks for this reason, also where a player typed
        // some.
        std::erase(str, ' ');
        return str;
    }
    void say(std::string_view strText) {
        one.tap(at("Image_input"));
        one.type(strText);
        one.pass(0.02);
        one.tap(at("bt_send"));
    }
    void choose(std::string_view strTab) {
        one.tap(at(strTab));
        one.pass(0.02);
    }
    // A test may call showLogin itself beforehand, to let things happen while he is away.
    void enterAgain() {
        gHostCalls->enter(showLogin);
        one.pass(0.1);
        EXPECT_EQ(ask(onLogin{.nServerId = 1, .strDeviceId = g_shell->getDeviceID()}).nCode, CODE_OK);
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
        openChat();
    }
    std::int64_t me() const { return gGame->nUserId; }

    // ---- What lies in the panel, and how a finger moves it

    double y() const { return one.host.widgets.at(one.host.widgets.findPath(at("Text_4"))).box.y; }
    double height() const { return one.host.widgets.at(one.host.widgets.findPath(at("Text_4"))).box.h; }
    // Older lines of the world's chat come as the service sends them: the newest first.
    static void history(int nFrom, int nTo, const std::function<std::string(int)>& line) {
        // Counts down from nFrom to nTo, both included: history(15, 1, ...) gives 15 lines. Each
        // is 4000 seconds old and comes from player 101.
        for (int n = nFrom; n >= nTo; --n) app_YVMsgProcess(IM_CHANNEL, IM_CHANNEL_HISTORY_MSG_RESP, {std::to_string(n), std::to_string(static_cast<std::int64_t>(now()) - 4000), "700500", line(n), "某人", "userid:101,teamid:0", "0", "1"});
    }
    void hold(double dy, double fSeconds) {
        const auto box = one.host.widgets.onScreen(one.host.widgets.findPath(at("gundong")));
        const double x = box.x + box.w / 2, y = box.y + box.h / 2;
        one.host.widgets.press(x, y);
        one.host.widgets.drag(x, y + dy);
        // The finger stays at its end point for this time before it lifts.
        one.pass(fSeconds);
        one.host.widgets.lift(x, y + dy);
    }
};
