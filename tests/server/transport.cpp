#include "logic/network/transfer.h"
#include "server/game_server.h"

#include "tests/kit/source_folder.h"
#include <gtest/gtest.h>

namespace {

transferResult ask(const gameServer& server, std::string strBody, double fIdleLimit = 5) {
    return transfer({.strHost = "127.0.0.1", .nPort = server.getPort(), .strBody = std::move(strBody), .fIdleLimit = fIdleLimit}).wait();
}
const std::string strVersion = "_Service=ZkMain.Version&Version=1.0.2&_View=Json";

} // namespace

TEST(GameServer, goesWrongOnDemand) {
    gameServer server({.strPackage = sourceFolder()});
    const auto strGood = ask(server, strVersion).strRecv;
    EXPECT_EQ(strGood, R"({"Code":0,"UseTime":"0"})");

    server.addFault({.eKind = serverFault::refuse, .nCode = 2004, .strOperation = "ZkMain.Version", .nTimes = 2});
    server.addFault({.eKind = serverFault::split});
    server.addFault({.eKind = serverFault::status, .nCode = 500});
    server.addFault({.eKind = serverFault::cut, .nCode = 12345});
    server.addFault({.eKind = serverFault::garbage});
    server.addFault({.eKind = serverFault::stall});
    EXPECT_EQ(ask(server, strVersion).strRecv, R"({"Code":2004})");
    EXPECT_EQ(ask(server, strVersion).strRecv, R"({"Code":2004})");
    EXPECT_EQ(ask(server, strVersion).strRecv, strGood);
    EXPECT_EQ(ask(server, strVersion).nHttpCode, 500);
    EXPECT_EQ(ask(server, strVersion).strRecv, R"({"Code")");
    EXPECT_NE(ask(server, strVersion).strRecv, strGood);
    EXPECT_TRUE(ask(server, strVersion, 0.1).bStalled);
    EXPECT_EQ(ask(server, strVersion).strRecv, strGood);

    // One that stalls holds neither the others nor the server's end.
    server.takeRequests();
    server.addFault({.eKind = serverFault::stall});
    transfer stalled({.strHost = "127.0.0.1", .nPort = server.getPort(), .strBody = strVersion});
    while (server.takeRequests().empty()) stalled.step();
    EXPECT_EQ(ask(server, strVersion).strRecv, strGood);
}
