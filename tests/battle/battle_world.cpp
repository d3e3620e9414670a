#include "tests/battle/battle_world.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/chat.h"
#include "logic/events/login.h"
#include "logic/text/war_data.h"

#include <algorithm>
#include <nlohmann/json.hpp>

// Takes the place of the request layer: answers battles after some ticks, and refuses all else.
struct battleWorld::wire final : eventOwner {
    explicit wire(battleWorld& world) : eventOwner("testWire"), world(world) {
        gNetwork->release();
        onEvent<NetMsgReqEvent>([this](const auto& asked) {
            const auto strText = asked.text.text({});
            if (!strText.starts_with("_Service=ZkOther.MailNumber")) this->world.tRequests.push_back(strText.substr(0, strText.find("&_View")));
            tAsked.push_back({asked, this->world.nLatency});
        });
        onEvent<Tick>([this](const auto&) { tick(); });
        onEvent<BattleLogLines>([this](const auto& told) { tLines.insert(tLines.end(), told.tLines.begin(), told.tLines.end()); });
    }

    void tick() {
        if (tAsked.empty() || tAsked.front().second-- > 0) return;
        const auto asked = tAsked.front().first;
        tAsked.erase(tAsked.begin());
        const auto fight = world.answer(asked.text.getService());
        if (!fight) return asked.answer({.nCode = 1});
        const auto& [log, strMore] = *fight;
        const auto json = nlohmann::json::parse(text(R"({"Code":0,"WarData":")", writeWarData(log), R"(","Win":)", log.result.Win, R"(,"Type":)", log.result.Type, strMore, "}"));
        asked.answer({.nCode = 0, .view = replyView(json)});
    }

    battleWorld& world;
    std::vector<std::pair<NetMsgReqEvent, int>> tAsked;
    std::vector<std::string> tLines;
};

battleWorld::battleWorld() {
    answer = [](auto) { return written({hero()}, {monster()}, {}); };
    pWire = std::make_shared<wire>(*this);
    enter();
}

void battleWorld::enter() {
    UserInfo record;
    record.userName = "Anna", record.userLevel = 12, record.raceId = 1;
    data_manager->PlayerAttrData.addPlayerData(record);
    sendEvent(LoginFinishEvent{});
}

int battleWorld::until(const std::function<bool()>& holds, tickTime dt, int nMost) {
    int n = 0;
    for (; n < nMost && !holds(); ++n) one.host.step(seconds(dt));
    return n;
}

void battleWorld::toFirstStep() {
    until([this] { return isPlaying(); });
    int nSteps = 2;                          // a line for each enemy, one of them in the tick of the answer, and the pause
    for (int nEnemy = 21; getBattleLogic()->getActorWithOrder({nEnemy}); ++nEnemy) ++nSteps;
    for (; nSteps > 0; --nSteps) one.host.step(0.25);
}

int battleWorld::count(std::string_view strPart) const {
    return static_cast<int>(std::ranges::count_if(pWire->tLines, [&](const auto& strLine) { return strLine.find(strPart) != strLine.npos; }));
}

writtenFight written(std::vector<battleActor> tLeft, std::vector<battleActor> tRight, std::vector<battleStep> tSteps, int nWin) {
    writtenFight fight;
    fight.log.actors = {std::move(tLeft), std::move(tRight)};
    fight.log.detail = std::move(tSteps);
    fight.log.result.Win = nWin;
    return fight;
}
