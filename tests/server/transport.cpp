/*
 * Starts real game servers and talks to them over the loopback address, partly through transfer
 * and partly through bare sockets that can send what a proper client wouldn't. The tests order
 * faults in advance, leave requests unfinished, send bodies without a usable length and try a name
 * that is not valid text. A version check serves as the probe, since its normal answer is known in
 * full.
 */
#include "logic/network/transfer.h"
#include "server/game_server.h"

#include "logic/network/guild.h"
#include "tests/kit/online_player.h"
#include "tests/kit/source_folder.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace {

transferResult ask(const gameServer& server, std::string strBody, double fIdleLimit = 5) {
    return transfer({.strHost = "127.0.0.1", .nPort = server.getPort(), .strBody = std::move(strBody), .fIdleLimit = fIdleLimit}).wait();
}
const std::string strVersion = "_Service=ZkMain.Version&Version=1.0.2&_View=Json";

// A connection on which a test writes whatever it likes.
class rawLine {
public:
    explicit rawLine(int nPort) {
        sockaddr_in at{.sin_family = AF_INET, .sin_port = htons(static_cast<std::uint16_t>(nPort)), .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        EXPECT_EQ(::connect(n, reinterpret_cast<const sockaddr*>(&at), sizeof at), 0);
    }
    // The vector of slow callers moves its lines when it grows. The old object has to give up its
    // socket, or its destructor would close the one still in use; closing -1 merely fails.
    rawLine(rawLine&& other) noexcept : n(std::exchange(other.n, -1)) {}
    ~rawLine() { ::close(n); }
    // MSG_NOSIGNAL turns a write to a connection that the server has closed into an ignored error,
    // instead of a SIGPIPE that would end the test.
    void send(std::string_view str) const { ::send(n, str.data(), str.size(), MSG_NOSIGNAL); }
    std::string read() const {
        std::string strAll(1000, 0);
        const auto nRead = ::recv(n, strAll.data(), strAll.size(), 0);
        return strAll.substr(0, nRead > 0 ? static_cast<std::size_t>(nRead) : 0);
    }

private:
    int n = ::socket(AF_INET, SOCK_STREAM, 0);
};

} // namespace

TEST(GameServer, goesWrongOnDemand) {
    gameServer server({.strPackage = sourceFolder()});
    const auto strGood = ask(server, strVersion).strRecv;
    EXPECT_EQ(strGood, R"({"Code":0,"UseTime":"0"})");

    // Faults are used up in the order they were added, for one request each unless nTimes says
    // more. The refusal therefore takes the first two requests, and the eighth is answered
    // normally.
    server.addFault({.eKind = serverFault::refuse, .nCode = 2004, .strOperation = "ZkMain.Version", .nTimes = 2});
    server.addFault({.eKind = serverFault::split});
    server.addFault({.eKind = serverFault::status, .nCode = 500});
    server.addFault({.eKind = serverFault::cut, .nCode = 12345});
    server.addFault({.eKind = serverFault::garbage});
    server.addFault({.eKind = serverFault::stall});
    EXPECT_EQ(ask(server, strVersion).strRecv, R"({"Code":2004,"UseTime":"0"})");
    EXPECT_EQ(ask(server, strVersion).strRecv, R"({"Code":2004,"UseTime":"0"})");
    EXPECT_EQ(ask(server, strVersion).strRecv, strGood);
    EXPECT_EQ(ask(server, strVersion).nHttpCode, 500);
    EXPECT_EQ(ask(server, strVersion).strRecv, R"({"Code":12345,)");
    EXPECT_NE(ask(server, strVersion).strRecv, strGood);
    EXPECT_TRUE(ask(server, strVersion, 0.1).bStalled);
    EXPECT_EQ(ask(server, strVersion).strRecv, strGood);

    // One that stalls holds neither the others nor the server's end.
    server.takeRequests();
    server.addFault({.eKind = serverFault::stall});
    // It is stepped until the server has noted its request, so the stall is spent on this transfer
    // and the next caller gets a normal answer.
    transfer stalled({.strHost = "127.0.0.1", .nPort = server.getPort(), .strBody = strVersion});
    while (server.takeRequests().empty()) stalled.step();
    EXPECT_EQ(ask(server, strVersion).strRecv, strGood);
}

// Many who send a byte now and then hold nobody else up.
TEST(GameServer, hasNoTimeForSlowCallers) {
    gameServer server({.strPackage = sourceFolder(), .fRequestLimit = 0.2});
    std::vector<rawLine> tSlow;
    for (int i = 0; i < 50; ++i) tSlow.emplace_back(server.getPort()).send("POST /Proxy.php HTTP/1.0\r\n");
    transfer asked({.strHost = "127.0.0.1", .nPort = server.getPort(), .strBody = strVersion, .fIdleLimit = 10});
    std::optional<transferResult> answer;
    // A byte about every 20 milliseconds keeps the slow lines from looking idle within the 0.2
    // seconds allowed, so a limit on silence alone wouldn't end them.
    while (!(answer = asked.step())) {
        for (const auto& line : tSlow) line.send("a");
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    EXPECT_EQ(answer->strRecv, R"({"Code":0,"UseTime":"0"})");
}

// Nobody can tell how much memory these would take.
TEST(GameServer, refusesBodiesOfUnknownSize) {
    gameServer server({.strPackage = sourceFolder()});
    // A chunked body announces no total, a packed one tells only its packed size, and the last
    // header gives no length; all three must get status 411.
    for (const std::string strHeader : {"Transfer-Encoding: chunked", "Content-Encoding: gzip\r\nContent-Length: 5", "Accept: all"}) {
        const rawLine line(server.getPort());
        line.send("POST /Proxy.php HTTP/1.1\r\nHost: here\r\n" + strHeader + "\r\n\r\n5\r\nhello\r\n0\r\n\r\n");
        EXPECT_NE(line.read().find(" 411 "), std::string::npos) << strHeader;
    }
}

// Half a character in a name would end every answer that tells of it.
TEST(GameServer, refusesWhatIsNoText) {
    onlinePlayer he;
    he.change([](playerRecord& rich) { rich.info.userLevel = 30, rich.info.userMoney = 9000; });
    // These are the first two bytes of a three-byte UTF-8 character. The list of gangs must still
    // be readable afterwards.
    EXPECT_FALSE(he.ask(onCreateGang{"\xe6\x99"}));
    EXPECT_TRUE(he.ask(onGetRecommendGangData()));
}
