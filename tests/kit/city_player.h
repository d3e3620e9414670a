#pragma once
#include "logic/events/login.h"
#include "tests/kit/online_player.h"

// A player in the city of the stand-in server, as the test wants him:
//     cityPlayer he([](playerRecord& his) { his.info.userLevel = 20, his.info.userMoney = 5000; });
//     he.open("bt_gonghui");
//     he.tap("ui_gonghui/bt_sign");
//     EXPECT_EQ(he.takeAsked("ZkAlliance.Sign"), "Sign ");
class cityPlayer : public onlinePlayer {
public:
    explicit cityPlayer(auto change, desktopSettings wanted = {}) : onlinePlayer(1, quietSettings(), std::move(wanted)) {
        this->change(change);
        gHostCalls->enter([] { sendEvent(LoginFinishEvent{}); });
        one.waitForAnswers();
    }
    cityPlayer() : cityPlayer([](playerRecord&) {}) {}

    void tap(std::string_view strPath) {       // and waits until the server has answered
        one.tap(strPath);
        one.waitForAnswers();
    }
    void open(std::string_view strBuilding) { tap("ui_zhucheng/" + std::string(strBuilding)); }

    // What he has asked of these operations since the last time: "MailReward&MailId=1 MailInfo "
    std::string takeAsked(std::string_view strOperations) {
        std::string strAll;
        for (const auto& str : one.server.takeRequests())
            if (const auto nAt = str.find(strOperations); nAt != str.npos) strAll += str.substr(str.find('.') + 1, str.find("&_View") - str.find('.') - 1) + " ";
        return strAll;
    }
};
