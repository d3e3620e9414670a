#include "host/desktop/player_folder.h"

#include <SDL2/SDL.h>
#include <cstdio>
#include <fcntl.h>
#include <memory>
#include <stdexcept>
#include <sys/file.h>

std::string openPlayerFolder() {
    const std::unique_ptr<char, void (*)(void*)> path(SDL_GetPrefPath("", "idle_game"), SDL_free);
    if (!path) return std::fprintf(stderr, "There is no folder for the player, so nothing is kept: %s.\n", SDL_GetError()), "";
    // The lock is on the folder itself, so that nothing is written before it is there. It goes with the process.
    const int folder = ::open(path.get(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder >= 0 && ::flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) throw std::runtime_error("The game is already running.");
    return path.get();
}
