#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

class gameWorld;
struct playerRecord;

struct serverSettings {
    std::string strPackage = ".";       // the folder that holds data/
    std::function<double()> now{};      // the game's clock; without one the wall's. It is asked from the server's thread
    std::uint32_t nSeed = 1;
    std::string strFile{};              // where everything is kept; without one it ends with the server
    double fKeepPause = 1;              // seconds of real time from a change until it is written
    int nPort = 0;                      // 0: any free one
    double fRequestLimit = 5;           // seconds of real time for the whole of a request to come
    bool bPacked = true;                // must be what the client's IS_PB_ENABLED is
    bool bPlatform = false;             // settleOrder tells whether an order is paid; else each is, when it is placed
};

// What a request meets instead of its answer. Those that are split, lost or late are carried out.
struct serverFault {
    enum kind {
        stall,                          // nothing ever comes
        refuse,                         // a code, and nothing else
        cut,                            // the line goes dead in the middle of the body
        split,                          // a good answer, its header in two pieces
        garbage,                        // a body that no reader knows
        status,                         // an HTTP status other than 200
        lost,                           // all is done, and the line dies before the answer
        late,                           // a good answer, two seconds of the game's clock later
    } eKind = stall;
    int nCode = -1;                     // of a refusal or a status
    std::string strOperation{};         // "ZkMain.HangUp"; without one the next request, whatever it is
    int nTimes = 1;                     // how many requests meet it
};

// A stand-in for the game server, on a loopback port and in threads of its own: small, honest rules over the tables that the
// client reads, too.
class gameServer {
public:
    explicit gameServer(serverSettings settings = {});
    ~gameServer();
    int getPort() const;
    std::string getServerList() const;  // "servers_list.txt" with this server alone; the client reads it from its writable folder
    std::string getNoticeUrl() const;   // the page of the notice board
    bool isKept() const;                // false once its file couldn't be written

    void settleOrder(std::string_view strOrderId, bool bPaid);

    void addFault(serverFault fault);
    void clearFaults();
    std::vector<std::string> takeRequests();   // what has come since the last call, without the session

    // Tests make their player: whoever logged in last. He sees it at his next login.
    void change(const std::function<void(playerRecord&)>& f);
    void change(const std::function<void(gameWorld&, playerRecord&)>& f);
    void grant(std::string_view strRewards);   // "10000_1001_500|30000_5001_20|40000_60100060_1"

private:
    struct state;
    std::unique_ptr<state> all;
};
