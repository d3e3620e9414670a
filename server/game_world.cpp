#include "server/game_world.h"

gameWorld::gameWorld(const serverSettings& settings) : settings(settings) {}
gameWorld::~gameWorld() = default;

std::string gameWorld::answer(const serverCall& call, bool) {
    if (call.getOperation() == "ZkMain.Version") return R"({"Code":0,"UseTime":"0"})";
    return R"({"Code":3006,"UseTime":"0"})";
}

std::string gameWorld::getNotice() const { return {}; }
