/*
 * Brings a game from login into a playing fight for the battle tests. The constructor sets a
 * default fight as the wire's answer before it logs in, because login starts the loop that asks
 * for battles.
 */
#include "tests/battle/battle_world.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/chat.h"
#include "logic/events/login.h"

#include <algorithm>

struct battleWorld::logReader final : eventOwner {
    logReader() : eventOwner("testReader") {
        onEvent<BattleLogLines>([this](const auto& told) { tLines.insert(tLines.end(), told.tLines.begin(), told.tLines.end()); });
    }
    std::vector<std::string> tLines;
};

battleWorld::battleWorld() : pReader(std::make_shared<logReader>()) {
    answer = [](auto) { return written({hero()}, {monster()}, {}); };
    enter();
}

void battleWorld::enter() {
    UserInfo record;
    record.userName = "Anna", record.userLevel = 12, record.raceId = 1;
    data_manager->PlayerAttrData.addPlayerData(record);
    sendEvent(LoginFinishEvent{});
}

// Looks before it ticks: 0 means that it held already, and nMost that it gave up.
int battleWorld::until(const std::function<bool()>& holds, tickTime dt, int nMost) {
    int n = 0;
    for (; n < nMost && !holds(); ++n) one.host.step(seconds(dt));
    return n;
}

void battleWorld::toFirstStep() {
    until([this] { return isPlaying(); });
    // One monster makes 2 + 1 = 3 quarter seconds. Enemies are counted from order 21 up to the
    // first gap.
    int nSteps = 2;                          // a line for each enemy, one of them in the tick of the answer, and the pause
    for (int nEnemy = 21; getBattleLogic()->getActorWithOrder({nEnemy}); ++nEnemy) ++nSteps;
    for (; nSteps > 0; --nSteps) one.host.step(0.25);
}

int battleWorld::count(std::string_view strPart) const {
    return static_cast<int>(std::ranges::count_if(pReader->tLines, [&](const auto& strLine) { return strLine.find(strPart) != strLine.npos; }));
}
