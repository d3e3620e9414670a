#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The file server's folder of this game.
inline constexpr std::string_view strUpdateFolder = "/game";

// What players should have: the files of the game, by their places in the player's folder, and the list of game servers.
struct updateOffer {
    int nVersion = 10018;
    std::map<std::string, std::string> tFiles{};
    int nList = 0;
    std::string strServerList{};
};

// All that the file server has for players, by path.
std::map<std::string, std::string> pagesOf(const updateOffer& offer);

// What a transfer meets instead of its file. Those that are split or chunked are good answers all the same.
enum class updateFault {
    notFound,
    cut,                                // the line goes dead in the middle
    stall,                              // so it does, but stays open
    split,                              // the header comes in pieces, in small letters
    chunked,                            // a body without a length
    damaged,                            // another file than the one that was promised
};

// Stand-ins for the version server and the file server of the resource update, on loopback ports and in threads of their own.
class updateServers {
public:
    explicit updateServers(const updateOffer& offer = {});
    ~updateServers();
    void setOffer(const updateOffer& offer);
    int getVersionPort() const;
    int getFilePort() const;

    void addFault(std::string strPath, updateFault eFault, int nTimes = 1);   // for paths that end like this; "version" for the version
    std::vector<std::string> takeRequests();                                 // the paths, since the last call

private:
    struct state;
    std::unique_ptr<state> all;
};
