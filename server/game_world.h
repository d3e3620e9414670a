#pragma once
#include "server/game_server.h"
#include "server/server_call.h"

// What lies behind the wire: the players, and what the operations do to them. One request at a time.
class gameWorld {
public:
    explicit gameWorld(const serverSettings& settings);
    ~gameWorld();
    std::string answer(const serverCall& call, bool bLoopback);
    std::string getNotice() const;

private:
    const serverSettings settings;
};
