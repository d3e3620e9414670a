#pragma once
#include "logic/events/core.h"
#include "logic/events/event_owner.h"
#include "logic/network/network.h"
#include "logic/text/text.h"
#include "logic/text/war_data.h"

#include <deque>
#include <nlohmann/json.hpp>

// A battle as somebody has written it down, and further keys of its reply: ,"Coin":120
struct writtenFight {
    battleInfo log;
    std::string strMore{};
};

// Takes the place of the game server behind a running game: it answers with battles of one's own making, some ticks later.
class fightWire final : public eventOwner {
public:
    fightWire() : eventOwner("testWire") {
        gNetwork->release();
        onEvent<NetMsgReqEvent>([this](const auto& asked) {
            if (asked.text.getService() == "ZkOther.MailNumber" || asked.text.getService() == "ZkMain.Activity") return;   // the city's
            const auto strText = asked.text.text({});
            tRequests.push_back(strText.substr(0, strText.find("&_View")));
            tAsked.push_back({asked, nLatency});
        });
        onEvent<Tick>([this](const auto&) {
            if (!tAsked.empty() && tAsked.front().second-- == 0) answerFirst();
        });
    }

    std::function<std::optional<writtenFight>(std::string_view strService)> answer;   // without a fight the server refuses
    std::vector<std::string> tRequests;
    int nLatency = 3;

private:
    void answerFirst() {
        const auto asked = tAsked.front().first;
        tAsked.pop_front();
        const auto fight = answer(asked.text.getService());
        if (!fight) return asked.answer({.nCode = 1});
        const auto& result = fight->log.result;
        const auto json = nlohmann::json::parse(text(R"({"Code":0,"WarData":")", writeWarData(fight->log), R"(","Win":)", result.Win, R"(,"Type":)", result.Type, fight->strMore, "}"));
        asked.answer({.nCode = 0, .view = replyView(json)});
    }

    std::deque<std::pair<NetMsgReqEvent, int>> tAsked;
};

// ---- Fighters and steps, as short as they are needed

inline battleActor hero(std::int64_t nHP = 1000) { return {0, 0, 1, "Anna", nHP, 12, {}}; }
inline battleActor monster(std::int64_t nHP = 1000) { return {2, 2002, 0, "灰狼", nHP, 8, {}}; }
inline stepEntry acts(int nOrder, int nSkillId = 0) { return {.round = 1, .order = {nOrder}, .skills = {nSkillId, 0, 0}}; }
inline stepEntry suffers(int nOrder, std::int64_t nHurt) { return {.order = {nOrder}, .bTarget = true, .bHit = true, .hutrs = {nHurt}, .bloods = {0}, .reflects = {0}}; }
inline writtenFight written(std::vector<battleActor> tLeft, std::vector<battleActor> tRight, std::vector<battleStep> tSteps, int nWin = 1) {
    writtenFight fight;
    fight.log.actors = {std::move(tLeft), std::move(tRight)};
    fight.log.detail = std::move(tSteps);
    fight.log.result.Win = nWin;
    return fight;
}
