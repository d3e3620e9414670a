#pragma once
#include "host/desktop/messaging.h"

#include <random>

// The players of the built-in game server talk: every minute or so among themselves, and with whoever speaks to them.
class townTalk {
public:
    explicit townTalk(desktopHost& host);    // some of it has been said before
    ~townTalk() { service.onSpoken = nullptr; }
    void step(double fSeconds);

private:
    enum remarkKind : int { talk = 1, answer, privateAnswer };
    struct remark {
        double fWait;
        remarkKind eKind;
        messagingService::person from;
        std::int64_t nToUserId = 0;
    };
    void onSpoken(const messagingService::spoken& heard);
    const std::string& nextText(remarkKind eKind);
    const messagingService::person& anybody();
    int draw(int nFrom, int nTo) { return std::uniform_int_distribution(nFrom, nTo)(random); }

    messagingService& service;
    std::mt19937 random;
    std::vector<messagingService::person> tPeople;
    std::map<remarkKind, std::deque<std::string>> tTexts;   // the next one first
    std::vector<remark> tWaiting;
    double fUntilTalk = 20;
};
