#include "host/desktop/player_folder.h"

#include "logic/text/split_string.h"
#include "logic/text/text.h"

#include <SDL2/SDL.h>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <sys/file.h>
#include <unistd.h>

namespace {

namespace fs = std::filesystem;

constexpr std::string_view strPassing = "idle_game_";

// The lock is on the folder itself, so that nothing is written before it is there. It goes with the process, or when it is closed.
struct folderLock {
    explicit folderLock(const std::string& strFolder)
        : folder(::open(strFolder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)), bHeld(folder >= 0 && ::flock(folder, LOCK_EX | LOCK_NB) == 0),
          bTaken(folder >= 0 && !bHeld && errno == EWOULDBLOCK) {}
    const int folder;
    const bool bHeld, bTaken;   // by this process; by another one
};

// What games that were killed have left.
void removeLeftFolders() {
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(fs::temp_directory_path(), error)) {
        const auto strName = entry.path().filename().string();
        if (!strName.starts_with(strPassing) || !toNumber<unsigned>(strName.substr(strPassing.size()))) continue;
        const folderLock lock(entry.path());
        if (lock.bHeld) fs::remove_all(entry.path(), error);
        if (lock.folder >= 0) ::close(lock.folder);
    }
}

} // namespace

std::string openPlayerFolder() {
    const std::unique_ptr<char, void (*)(void*)> path(SDL_GetPrefPath("", "idle_game"), SDL_free);
    if (!path) return std::fprintf(stderr, "There is no folder for the player, so nothing is kept: %s.\n", SDL_GetError()), "";
    if (folderLock(path.get()).bTaken) throw std::runtime_error("The game is already running.");
    return path.get();
}

std::string openPassingFolder() {
    removeLeftFolders();
    auto strMade = (fs::temp_directory_path() / text(strPassing, "XXXXXX")).string();
    const auto strFolder = (fs::temp_directory_path() / text(strPassing, ::getpid())).string();
    // It gets the name by which others may remove it when it is locked already.
    std::error_code error;
    if (::mkdtemp(strMade.data()) && folderLock(strMade).bHeld) fs::rename(strMade, strFolder, error);
    return strFolder;
}
