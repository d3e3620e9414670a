// The whole update, as a player meets it: from the login to the game with its new files.
#include "logic/config.h"
#include "logic/data/city/name_data.h"
#include "logic/data/data_manager.h"
#include "logic/game.h"
#include "logic/network/transfer.h"
#include "server/update_servers.h"
#include "tests/kit/player.h"

#include <filesystem>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace {

// Runs a player against local update servers that offer a new version and can be told to fail. The
// tests follow the way from the check at the login, over the tap that starts the download, to the
// restart that ends it. Faults are used up one by one, so their number decides whether a retry
// succeeds or the player is asked.
class UpdateOverTheWire : public testing::Test {
protected:
    static configuration updating(const updateServers& servers) {
        auto settings = quietSettings();
        settings.bWaitForServer = true;
        settings.IS_VERSION_ENABLED = false;
        settings.OPEN_DOWNLOAD_ON = true;
        settings.strVersionServer = settings.strFileServer = "127.0.0.1";
        // The ports come from the running servers, so the servers have to exist before the
        // settings are made.
        settings.nVersionPort = servers.getVersionPort(), settings.nFilePort = servers.getFilePort();
        settings.strServerDir = strUpdateFolder;
        return settings;
    }
    void offerNewNames(int nFiles = 30) {
        // The names table has a single row, by which the restarted game shows that it reads the
        // new file.
        updateOffer offer{.nVersion = 10019, .tFiles = {{"data/names.txt", "nId\tsName\n1\t新名字\n"}}, .nList = 3};
        // Each file holds 2000 copies of one letter, and the letters begin again after 26 files.
        for (int i = 0; i < nFiles; ++i) offer.tFiles["data/extra" + std::to_string(i) + ".txt"] = std::string(2000, static_cast<char>('a' + i % 26));
        offer.strServerList = "id\tname\taddress\tport\tgroup\tstate\tchat\n5\t新大陆\t127.0.0.1\t1\t1\t1\t\n";
        servers.setOffer(offer);
    }
    template <class Until> static bool within(player& one, double fSeconds, Until until) {
        // Passes time in steps of a hundredth of a second, so 30 seconds are at most 3000 rounds.
        // The condition is asked once more at the end, which lets the last step count.
        for (int i = 0; i < fSeconds * 100 && !until(); ++i) one.pass(0.01);
        return until();
    }
    static bool canLogIn(const player& one) { return one.host.widgets.at(one.host.widgets.findPath("ui_denglu/Button_2")).bEnabled; }

    updateServers servers;
};

// What a fetch of this path says to the server.
std::string requestFor(const std::string& strPath) {
    // Port 0 lets the system choose a free one, and getsockname then tells which. The socket
    // listens before the fetch begins, so the connection can wait until the thread accepts it.
    const int nSocket = ::socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in at{};
    at.sin_family = AF_INET, at.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t n = sizeof at;
    ::bind(nSocket, reinterpret_cast<sockaddr*>(&at), n), ::listen(nSocket, 1), ::getsockname(nSocket, reinterpret_cast<sockaddr*>(&at), &n);
    std::string strAsked(4096, '\0');
    std::thread server([&] {
        const int nLine = ::accept(nSocket, nullptr, nullptr);
        // A failed read gives -1, which is raised to 0 and leaves an empty text.
        strAsked.resize(static_cast<std::size_t>(std::max<ssize_t>(0, ::recv(nLine, strAsked.data(), strAsked.size(), 0))));
        ::close(nLine);
    });
    // The server closes without an answer, so the outcome of the fetch is ignored. Joining the
    // thread afterwards makes its text safe to read here.
    transfer({.strHost = "127.0.0.1", .nPort = ntohs(at.sin_port), .strPath = strPath}).wait();
    server.join();
    ::close(nSocket);
    return strAsked;
}

} // namespace

TEST_F(UpdateOverTheWire, survivesWhatTheServersDo) {
    offerNewNames();
    // Each line plans a failure for one path, once or as often as the last number says. The
    // version, the lists and single files are all hit, and the update still has to get through
    // without asking the player.
    servers.addFault("version", updateFault::damaged);
    servers.addFault("servers_list.txt", updateFault::cut);
    servers.addFault("md5file.txt.zip", updateFault::notFound);
    servers.addFault("md5file.txt.zip", updateFault::cut);
    servers.addFault("extra1.txt.zip", updateFault::notFound, 2);
    servers.addFault("extra2.txt.zip", updateFault::cut);
    servers.addFault("extra3.txt.zip", updateFault::split);
    servers.addFault("extra4.txt.zip", updateFault::chunked);
    servers.addFault("names.txt.zip", updateFault::damaged, 2);
    // The process number keeps test runs at the same time apart, and the removal clears what an
    // earlier run with that number has left.
    const auto strDevice = std::filesystem::temp_directory_path() / ("idle_game_updated_" + std::to_string(getpid()));
    std::filesystem::remove_all(strDevice);
    {
        player one(updating(servers));
        EXPECT_FALSE(canLogIn(one));
        EXPECT_TRUE(within(one, 30, [&] { return canLogIn(one); }));
        // The list offered above names server 5, so its entry reaches the login before any file is
        // downloaded.
        EXPECT_EQ(one.text("ui_denglu/Button_1"), "5区 新大陆");
        one.tap("ui_denglu/Button_2");
        EXPECT_TRUE(one.sees("ui_gengxinjiemian"));
        EXPECT_TRUE(within(one, 60, [&] { return one.host.isRestarting(); }));
        for (const auto* strLine : {"version.txt: no version", "servers_list.txt: ", "data/extra4.txt size:"}) EXPECT_TRUE(one.host.hasPrinted(strLine)) << strLine;
        // Nine bytes are the three Chinese characters at the start of the line.
        EXPECT_EQ(one.text("ui_gengxinjiemian/Text_002").substr(0, 9), "已下载");
        // Copies the files while the first player still exists. The second one starts from the
        // copy, as the game does after a restart on the same device.
        std::filesystem::copy(one.host.settings.strWritable, strDevice, std::filesystem::copy_options::recursive);
    }
    player again(updating(servers), {.strWritable = strDevice});
    // One name is the whole table of the update, so the new file has replaced the old.
    EXPECT_EQ(data_manager->NameData.get_count(), 1);
    EXPECT_TRUE(within(again, 5, [&] { return canLogIn(again); }));
    again.tap("ui_denglu/Button_2");
    // The device now has the offered version, and the login leads past the update screen.
    EXPECT_FALSE(again.sees("ui_gengxinjiemian"));
}

TEST_F(UpdateOverTheWire, beginsAnewAfterAReturnToTheLogin) {
    offerNewNames();
    player one(updating(servers));
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(within(one, 5, [&] { return canLogIn(one); }));
        one.tap("ui_denglu/Button_2");
        // Breaks off after 0.05, 0.1 and 0.15 seconds, to leave the update at different points of
        // its work.
        one.pass(0.05 * (i + 1));
        EXPECT_TRUE(one.sees("ui_gengxinjiemian"));
        gHostCalls->enter(showLogin);
    }
    // Nothing of the three broken updates may keep the fourth from finishing.
    EXPECT_TRUE(within(one, 5, [&] { return canLogIn(one); }));
    one.tap("ui_denglu/Button_2");
    EXPECT_TRUE(within(one, 20, [&] { return one.host.isRestarting(); }));
}

TEST_F(UpdateOverTheWire, asksAfterTwoFailedChecks) {
    // Four damaged answers are two rounds of two checks. The player is asked after each round, and
    // the check after the second refusal is the first to succeed.
    servers.addFault("version", updateFault::damaged, 4);
    player one(updating(servers));
    one.pass(1);
    EXPECT_FALSE(one.sees("ui_teshutishi"));
    one.pass(3);
    EXPECT_TRUE(one.sees("ui_teshutishi"));
    one.tap("ui_teshutishi/Button_1");       // once more: two further tries
    one.pass(7);
    EXPECT_TRUE(one.sees("ui_teshutishi"));
    one.tap("ui_teshutishi/Button_2");       // not now
    // Once he has said no, waiting alone brings no further question.
    one.pass(10);
    EXPECT_FALSE(one.sees("ui_teshutishi"));
    one.tap("ui_denglu/Button_2");           // the next login begins with the check
    EXPECT_FALSE(canLogIn(one));
    EXPECT_TRUE(within(one, 1, [&] { return canLogIn(one); }));
}

TEST_F(UpdateOverTheWire, leadsBackToTheLoginWhenThePlayerGivesUp) {
    offerNewNames(3);
    // Two damaged archives are made good by retries, as the first test shows; the third one leads
    // to the question. By then the faults are used up, and the second update can finish.
    servers.addFault("names.txt.zip", updateFault::damaged, 3);
    player one(updating(servers));
    ASSERT_TRUE(within(one, 5, [&] { return canLogIn(one); }));
    one.tap("ui_denglu/Button_2");
    ASSERT_TRUE(within(one, 30, [&] { return one.sees("ui_teshutishi"); }));
    one.tap("ui_teshutishi/Button_2");
    EXPECT_FALSE(one.sees("ui_gengxinjiemian"));
    one.pass(10);
    one.tap("ui_denglu/Button_2");
    EXPECT_TRUE(within(one, 30, [&] { return one.host.isRestarting(); }));
}

// One file is called like the archive of the other, and has to be fetched again.
TEST_F(UpdateOverTheWire, keepsFilesAndArchivesApart) {
    // Files travel as archives with .zip added, so the archive of data/pack has the name of the
    // other file. If they shared a place, one would overwrite the other.
    servers.setOffer({.nVersion = 10019, .tFiles = {{"data/pack", "one"}, {"data/pack.zip", "two"}}});
    servers.addFault("10019-data/pack.zip", updateFault::damaged);
    player one(updating(servers));
    ASSERT_TRUE(within(one, 5, [&] { return canLogIn(one); }));
    one.tap("ui_denglu/Button_2");
    ASSERT_TRUE(within(one, 30, [&] { return one.host.isRestarting(); }));
    // A missing file reads as "none", which keeps it apart from an empty one in the failure
    // message.
    const auto staged = [&](const char* strName) { return one.host.host.files.read_file(one.host.settings.strWritable + "/temp/data/" + strName).value_or("none"); };
    EXPECT_EQ(staged("pack") + staged("pack.zip"), "onetwo");
}

TEST_F(UpdateOverTheWire, asksSoonWhenNobodyListens) {
    auto settings = updating(servers);
    // Nothing is expected to listen on port 1, so the connection fails and the question comes
    // within four seconds.
    settings.nVersionPort = 1;
    player one(settings);
    one.pass(4);
    EXPECT_TRUE(one.sees("ui_teshutishi"));
    EXPECT_TRUE(one.host.hasPrinted("version.txt: ")) << "why it failed";
}

TEST_F(UpdateOverTheWire, aFetchAsksForTheWholePathInTheStatedLines) {
    // The # has to reach the server as part of the path. Read as the start of a fragment, it would
    // cut the path off after the a.
    const auto strAsked = requestFor("/game/10019/10019-data/a#b.txt.zip");
    EXPECT_TRUE(strAsked.starts_with("GET /game/10019/10019-data/a#b.txt.zip HTTP/1.1\r\nUser-Agent: ")) << strAsked;
    // The two checks leave just the value of the user agent open. The empty line at the end closes
    // the headers, and the host stands there without its port.
    EXPECT_TRUE(strAsked.ends_with("\r\ncontent-type: application/x-www-form-urlencoded\r\nhost: 127.0.0.1\r\n\r\n")) << strAsked;
}
