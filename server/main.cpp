// The game server alone: "server [port] [file]", from the folder that holds data/. Without a file it forgets everybody at its end.
#include "logic/text/split_string.h"
#include "server/game_server.h"

#include <csignal>
#include <cstdio>
#include <random>

int main(int nArguments, char** tArguments) {
    const auto nPort = nArguments < 2 ? 8080 : toNumber<std::uint16_t>(tArguments[1]);
    if (!nPort || nArguments > 3) return std::fprintf(stderr, "usage: server [port] [file]\n"), 2;
    sigset_t ends;
    sigemptyset(&ends), sigaddset(&ends, SIGINT), sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);   // the server's threads inherit it
    try {
        const gameServer server({.nSeed = std::random_device()(), .strFile = nArguments < 3 ? "" : tArguments[2], .nPort = *nPort});
        std::printf("The game server listens on 127.0.0.1:%d; Ctrl+C ends it.\n", server.getPort());
        std::fflush(stdout);
        int nSignal = 0;
        sigwait(&ends, &nSignal);
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
