// What ./play runs: the game in a window, or by itself without a display.
#include "host/desktop/desktop_host.h"
#include "host/desktop/platform.h"
#include "host/desktop/player_folder.h"
#include "host/desktop/scripted_player.h"
#include "host/desktop/story.h"
#include "host/desktop/town_talk.h"
#include "host/desktop/view.h"
#include "host/desktop/window.h"
#include "logic/globals.h"
#include "logic/program.h"
#include "logic/text/split_string.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"
#include "logic/ui/shared/access.h"
#include "server/game_server.h"
#include "server/update_servers.h"

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <getopt.h>
#include <limits>
#include <random>
#include <sstream>
#include <unistd.h>

namespace {

struct playOptions {
    bool bHeadless = false, bUpdate = false;
    double fSeconds = 0;                 // 0: until the window is closed
    std::uint32_t nSeed = 0;
    std::string strPicture, strServer;   // "127.0.0.1:8080"
};

// Above 0, and nothing else.
template <class Number> bool takeNumber(const char* strOption, Number& n) {
    const auto read = toNumber<Number>(optarg);
    if (read && *read > 0 && *read <= std::numeric_limits<Number>::max()) return n = *read, true;
    return std::fprintf(stderr, "--%s takes a number above 0, not \"%s\"\n", strOption, optarg), false;
}

std::optional<playOptions> readOptions(int nArguments, char** tArguments) {
    constexpr option tKnown[] = {{"headless", no_argument, nullptr, 'h'},      {"for", required_argument, nullptr, 'f'},    {"seed", required_argument, nullptr, 'n'},
                                 {"picture", required_argument, nullptr, 'p'}, {"server", required_argument, nullptr, 's'}, {"update", no_argument, nullptr, 'u'}, {}};
    playOptions wanted;
    for (int c; (c = getopt_long(nArguments, tArguments, "", tKnown, nullptr)) != -1;) {
        if (c == 'h') wanted.bHeadless = true;
        else if (c == 'f' && takeNumber("for", wanted.fSeconds)) continue;
        else if (c == 'n' && takeNumber("seed", wanted.nSeed)) continue;
        else if (c == 'p') wanted.strPicture = optarg;
        else if (c == 's') wanted.strServer = optarg;
        else if (c == 'u') wanted.bUpdate = true;
        else return {};   // it has been said what is wrong
    }
    if (optind < nArguments || (!wanted.strServer.empty() && wanted.strServer.find(':') == std::string::npos)) return {};
    return wanted;
}

// What a player does in the window is kept from one run to the next. A seed asks for the same game every time, so it starts with
// an empty folder and at a fixed hour; a run without a display has a clock of its own, and there is something to update only in
// an empty folder.
bool isFresh(const playOptions& wanted) { return wanted.bHeadless || wanted.nSeed != 0 || wanted.bUpdate; }

desktopSettings deviceFor(const playOptions& wanted, const std::string& strFolder) {
    desktopSettings settings{.strWritable = strFolder, .strDrafts = "build/drafts", .nSeed = wanted.nSeed};
    if (strFolder.empty()) settings.strWritable = openPassingFolder();
    if (wanted.nSeed != 0) settings.fTime = 1'767'247'200;
    if (wanted.bHeadless && ::isatty(STDERR_FILENO)) settings.eTrace = traceTo::nowhere;   // who looks on reads the battle log there
    return settings;
}

std::string serverList(const std::string& strServer) {
    const auto nColon = strServer.rfind(':');
    return text("id\tname\taddress\tport\tgroup\tstate\tchat\n1\t", strServer, "\t", strServer.substr(0, nColon), "\t", strServer.substr(nColon + 1), "\t1\t1\t1\n");
}

// A newer version of the game's tables, which are the same.
updateOffer newRelease(std::string strServerList) {
    updateOffer offer{.nVersion = 10019, .nList = 1, .strServerList = std::move(strServerList)};
    for (const auto& entry : std::filesystem::recursive_directory_iterator("data")) {
        std::stringstream content;
        if (entry.is_regular_file()) content << std::ifstream(entry.path()).rdbuf(), offer.tFiles[entry.path().string()] = content.str();
    }
    return offer;
}

double wallTime() { return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count(); }

// One life of the game in this process; false when the logic wants another one, as after an update of its files.
bool live(const playOptions& wanted, const configuration& settings, desktopHost& host, gameServer* pServer, std::atomic<double>& fNow) {
    std::optional<desktopPlatform> platform;
    if (pServer) platform.emplace(host, [=](const std::string& strOrderId, bool bPaid) { pServer->settleOrder(strOrderId, bPaid); });
    program game(host.host, settings);
    scriptedPlayer player(host.widgets);
    std::optional<townTalk> talk;
    if (pServer) talk.emplace(host);
    std::optional<story> told;   // begins with the main scene, to which its listener then belongs
    bool bWarned = false;
    auto strPicture = wanted.strPicture;
    const auto save = [&] {
        if (!strPicture.empty() && !saveScreen(host.scene, host.widgets, strPicture)) throw std::runtime_error(strPicture + " can't be written");
        strPicture.clear();
    };
    const auto step = [&](double fSeconds) {
        host.step(fSeconds);
        fNow = host.clock.now();
        if (talk) talk->step(fSeconds);
        if (wanted.bHeadless) player.step(fSeconds);
        if (wanted.bHeadless && !told && getBattleLogic()) told.emplace();
        if (!bWarned && pServer && !pServer->isKept() && getBattleLogic()) {
            bWarned = true;
            gHostCalls->enter([] { showSimpleNotice("现在无法保存进度，请检查磁盘空间。"); });
        }
        if (host.isRestarting()) return false;
        if (wanted.fSeconds <= 0 || host.clock.processorSeconds() < wanted.fSeconds) return true;
        save();
        return wanted.bHeadless && story::isBattleUnderWay();   // what was fought for is paid
    };
    // In the window the game's clock is the wall's, also after a sleep: the fights go on where they stood, but it may be another day.
    const double fAhead = host.clock.now() - wallTime();   // a seed has an hour of its own
    const auto stepOnTheWall = [&](double fSeconds) {
        if (const double fTime = wallTime() + fAhead; std::abs(fTime - host.clock.now()) > 1) host.clock.set(fTime);
        return step(fSeconds);
    };
    if (!wanted.bHeadless) showWindow(host.scene, host.widgets, stepOnTheWall);
    else while (step(0.01)) {}
    if (host.isRestarting()) return false;
    save();
    if (told) told->end();
    else if (wanted.bHeadless) std::puts("Nobody has logged in.");
    return true;
}

void run(const playOptions& wanted) {
    const auto strFolder = isFresh(wanted) ? std::string() : openPlayerFolder();
    auto start = deviceFor(wanted, strFolder);
    std::atomic<double> fNow = start.fTime;   // the game's clock, for the server's threads
    std::optional<gameServer> server;
    if (wanted.strServer.empty())
        server.emplace(serverSettings{.now = [&] { return fNow.load(); }, .nSeed = wanted.nSeed ? wanted.nSeed : std::random_device()(), .strFile = strFolder.empty() ? "" : strFolder + "world.db", .bPlatform = true});
    auto settings = settingsFor(GPLATFORM_WINDOW);
    settings.IS_CHANNEL_ENABLED = server.has_value();
    settings.bWaitForServer = wanted.bHeadless;
    settings.strNoticeUrl = server ? server->getNoticeUrl() : text("http://", wanted.strServer, "/notice.html");
    start.strServerList = server ? server->getServerList() : serverList(wanted.strServer);
    std::optional<updateServers> updates;
    if (wanted.bUpdate) {
        updates.emplace(newRelease(start.strServerList));
        settings.OPEN_DOWNLOAD_ON = true;
        settings.strVersionServer = settings.strFileServer = "127.0.0.1";
        settings.nVersionPort = updates->getVersionPort(), settings.nFilePort = updates->getFilePort();
        settings.strServerDir = strUpdateFolder;
    }

    for (bool bOver = false; !bOver; start.fTime = fNow) {
        desktopHost host(start);
        host.messaging.fAnswerTime = 0.5;    // as a real one would
        fNow = host.clock.now();
        bOver = live(wanted, settings, host, server ? &*server : nullptr, fNow);
        for (const auto& strFault : host.widgets.faults()) std::fprintf(stderr, "layouts: %s\n", strFault.c_str());
    }
    if (strFolder.empty()) std::filesystem::remove_all(start.strWritable);
}

} // namespace

int main(int nArguments, char** tArguments) {
    auto wanted = readOptions(nArguments, tArguments);
    if (!wanted) return std::fputs("\"./play --help\" tells what can be asked for.\n", stderr), 2;
    if (!wanted->bHeadless && !hasDisplay()) {
        std::fputs("There is no display, so a new player plays by itself. \"./play --help\" tells more.\n", stderr);
        wanted->bHeadless = true;
    }
    if (wanted->bHeadless && wanted->fSeconds <= 0) wanted->fSeconds = 60;
    try {
        run(*wanted);
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
