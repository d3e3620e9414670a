/*
 * Plays the two servers that an updating client talks to, on loopback ports: one tells the
 * version, the other hands out files over HTTP. An offer is turned into a map of paths and
 * finished pages, which setOffer swaps in while the ports keep running. Each request first passes
 * through meet, which notes it down and says whether a planned fault applies; the answer is then
 * spoiled accordingly. Connections have their own threads, so pages, version, faults and requests
 * are shared under one lock, which is not held while sending.
 */
#include "server/update_servers.h"

#include "logic/text/text.h"
#include "logic/update/file_tools.h"

#include <algorithm>
#include <functional>
#include <list>
#include <mutex>
#include <netinet/in.h>
#include <nlohmann/json.hpp>
#include <optional>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <zip.h>

using namespace std::chrono_literals;

namespace {

std::string zipped(const std::string& strName, const std::string& strContent) {
    zip_source_t* pOut = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    // The archive takes over the source and zip_close releases it; this extra reference keeps the
    // buffer alive so that the finished bytes can be read. The zip_source_free at the end gives it
    // back.
    zip_source_keep(pOut);
    zip_t* pArchive = zip_open_from_source(pOut, ZIP_TRUNCATE, nullptr);
    zip_file_add(pArchive, strName.c_str(), zip_source_buffer(pArchive, strContent.data(), strContent.size(), 0), ZIP_FL_ENC_UTF_8);
    // The content is read and packed only here, so strContent must live until then, and the size
    // is known only afterwards.
    zip_close(pArchive);
    zip_stat_t found;
    zip_source_stat(pOut, &found);
    std::string strArchive(found.size, '\0');
    zip_source_open(pOut);
    zip_source_read(pOut, strArchive.data(), strArchive.size());
    zip_source_close(pOut);
    zip_source_free(pOut);
    return strArchive;
}

// A loopback port; each connection has a thread of its own.
class listeningPort {
public:
    // The port is left at 0, so the system picks a free one and getsockname tells which. The
    // thread starts last, when the port is known and all members are built.
    explicit listeningPort(std::function<void(int nConnection)> talk) : talk(std::move(talk)), nSocket(::socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t nSize = sizeof address;
        ::bind(nSocket, reinterpret_cast<const sockaddr*>(&address), nSize);
        ::listen(nSocket, 64);
        ::getsockname(nSocket, reinterpret_cast<sockaddr*>(&address), &nSize);
        nPort = ntohs(address.sin_port);
        listener = std::thread([this] { listen(); });
    }
    ~listeningPort() {
        ::shutdown(nSocket, SHUT_RDWR);
        // The shutdown wakes the blocked accept. Only after this join is tConnections left alone,
        // so it can be gone through; each connection is then woken the same way, joined and
        // closed.
        listener.join();
        for (auto& [nConnection, thread] : tConnections) {
            ::shutdown(nConnection, SHUT_RDWR);
            thread.join();
            ::close(nConnection);
        }
        ::close(nSocket);
    }
    int nPort = 0;

private:
    void listen() {
        // A finished connection is only shut down, not closed: its number stays in the list, and
        // closing it early would let the system give the same number to another connection.
        for (int nConnection; (nConnection = ::accept(nSocket, nullptr, nullptr)) >= 0;)
            tConnections.emplace_back(nConnection, std::thread([this, nConnection] {
                talk(nConnection);
                ::shutdown(nConnection, SHUT_RDWR);
            }));
    }

    // Called from several threads at once, so whatever it shares has to be locked.
    const std::function<void(int)> talk;
    const int nSocket;
    std::thread listener;
    std::list<std::pair<int, std::thread>> tConnections;   // the listener's, until it has ended
};

void sendAll(int nConnection, std::string_view strBytes) {
    // send may take only part, so the rest is offered again. MSG_NOSIGNAL keeps a client that has
    // gone from killing the process with SIGPIPE; the loop then just ends.
    for (ssize_t n; !strBytes.empty() && (n = ::send(nConnection, strBytes.data(), strBytes.size(), MSG_NOSIGNAL)) > 0;) strBytes.remove_prefix(static_cast<std::size_t>(n));
}
std::string receive(int nConnection) {
    std::string strPiece(4096, '\0');
    // An error counts as the end of the line: both give an empty string.
    strPiece.resize(static_cast<std::size_t>(std::max<ssize_t>(0, ::recv(nConnection, strPiece.data(), strPiece.size(), 0))));
    return strPiece;
}
// Holds the line open until the client hangs up or the port's destructor shuts it down; anything
// sent meanwhile is dropped.
void waitForEnd(int nConnection) {
    while (!receive(nConnection).empty()) {}
}

} // namespace

std::map<std::string, std::string> pagesOf(const updateOffer& offer) {
    const auto strFolder = text(strUpdateFolder, "/", offer.nVersion, "/", offer.nVersion, "-");
    std::map<std::string, std::string> tPages{{text(strUpdateFolder, "/", offer.nList, "servers_list.txt"), offer.strServerList}};
    auto list = nlohmann::json::array();
    for (const auto& [strName, strContent] : offer.tFiles) {
        // For version 7 a file "map" lies under "/7/7-map.zip" in the update folder. Its checksum
        // and size in the list are those of the unpacked content.
        tPages[strFolder + strName + ".zip"] = zipped(strName, strContent);
        list.push_back({strName, md5Text(strContent), strContent.size()});
    }
    tPages[strFolder + "md5file.txt.zip"] = zipped("md5file.txt", list.dump());
    return tPages;
}

struct updateServers::state {
    struct fault {
        std::string strPath;
        updateFault eFault;
        int nTimes;
    };

    std::optional<updateFault> meet(const std::string& strPath) {
        const std::lock_guard guard(lock);
        tRequests.push_back(strPath);
        // A fault is found by the end of the path, so a file name is enough; of several that fit,
        // the one added first applies.
        const auto it = std::ranges::find_if(tFaults, [&](const auto& fault) { return strPath.ends_with(fault.strPath); });
        if (it == tFaults.end()) return {};
        const auto eFault = it->eFault;
        // With nTimes 2 it spoils the next two requests and is then gone. The kind is copied out
        // before, as erasing invalidates the iterator.
        if (--it->nTimes == 0) tFaults.erase(it);
        return eFault;
    }

    void setOffer(const updateOffer& offer) {
        // Packing happens before the lock is taken, so running requests don't wait for it. Pages
        // and version then change together.
        auto tNew = pagesOf(offer);
        const std::lock_guard guard(lock);
        tPages = std::move(tNew);
        strVersion = text(offer.nVersion, "-", offer.nList);
    }

    // Ten bytes that nobody reads, and the version, filled up.
    void tellVersion(int nConnection) {
        // This port has no paths, so its requests are noted, and its faults planned, under the
        // name "version". meet locks for itself and must be called before the lock below, which
        // can't be taken twice.
        const auto eFault = meet("version");
        std::unique_lock guard(lock);
        auto strReply = "version   " + (eFault == updateFault::damaged ? "tomorrow" : strVersion);
        guard.unlock();
        // Always 26 bytes: "7-3" is followed by 13 zero bytes, and a version longer than 16
        // characters would be cut off.
        strReply.resize(26);
        if (eFault == updateFault::notFound) return;
        // Cut and stall both send 13 bytes, the first ten and three of the version. After a cut
        // the line closes at once; after a stall it stays open and silent.
        sendAll(nConnection, eFault == updateFault::cut || eFault == updateFault::stall ? strReply.substr(0, 13) : strReply);
        if (eFault != updateFault::cut) waitForEnd(nConnection);
    }

    // One file after the other, as long as the client keeps the line.
    void sendFiles(int nConnection) {
        for (std::string strRequest, strPiece; !(strPiece = receive(nConnection)).empty();) {
            strRequest += strPiece;
            // A request may arrive in pieces and is complete once it ends in an empty line. The
            // client has to wait for each answer before asking again, as two requests arriving
            // together would be read as one.
            if (!strRequest.ends_with("\r\n\r\n")) continue;
            const auto nPath = strRequest.find(' ') + 1;
            // The path lies between the first two spaces: in "GET /a HTTP/1.1" it starts at 4 and
            // is 2 long.
            if (!sendFile(nConnection, strRequest.substr(nPath, strRequest.find(' ', nPath) - nPath))) return;
            strRequest.clear();
        }
    }
    bool sendFile(int nConnection, const std::string& strPath) {
        const auto eFault = meet(strPath);
        std::unique_lock guard(lock);
        const auto it = tPages.find(strPath);
        // A copy, so that setOffer can replace the pages while this one is being sent.
        auto strPage = it == tPages.end() ? std::optional<std::string>() : it->second;
        guard.unlock();
        if (!strPage || eFault == updateFault::notFound) return sendAll(nConnection, "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone"), true;
        if (eFault == updateFault::damaged) {
            const auto nName = strPath.rfind('-') + 1;
            // The archive itself stays sound and holds the expected name; only its content is
            // wrong, so the client has to compare checksums to notice. From "7-map.zip" the name
            // taken is "map".
            strPage = strPath.ends_with(".zip") ? zipped(strPath.substr(nName, strPath.size() - nName - 4), "damaged") : "damaged";
        }
        if (eFault == updateFault::split) {
            // Breaks the header inside a word and inside the line ends, with pauses so that the
            // parts tend to arrive separately. The header name is in lower case here, unlike in
            // the other answers.
            for (const auto& strPart : {std::string("HTTP/1.1 200 OK\r\nconte"), text("nt-length: ", strPage->size(), "\r"), std::string("\n\r\n")}) sendAll(nConnection, strPart), std::this_thread::sleep_for(20ms);
            return sendAll(nConnection, *strPage), true;
        }
        if (eFault == updateFault::chunked) {
            char strSize[20];
            // Chunk sizes are hexadecimal: 300 bytes are announced as 12c. The page goes out as
            // one chunk, followed by the empty one that ends it.
            std::snprintf(strSize, sizeof strSize, "%zx", strPage->size());
            return sendAll(nConnection, text("HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n", strSize, "\r\n", *strPage, "\r\n0\r\n\r\n")), true;
        }
        sendAll(nConnection, text("HTTP/1.1 200 OK\r\nContent-Length: ", strPage->size(), "\r\n\r\n"));
        const bool bWhole = eFault != updateFault::cut && eFault != updateFault::stall;
        // For cut and stall the header promises the full length but half the page follows. Both
        // give up the line, a cut at once and a stall when the client does.
        sendAll(nConnection, std::string_view(*strPage).substr(0, bWhole ? strPage->size() : strPage->size() / 2));
        if (eFault == updateFault::stall) waitForEnd(nConnection);
        return bWhole;
    }

    std::mutex lock;
    std::map<std::string, std::string> tPages;
    std::string strVersion;
    std::vector<fault> tFaults;
    std::vector<std::string> tRequests;
    // Declared last on purpose: their threads use the members above as soon as they run, and being
    // destroyed first, they have joined those threads before the lock and the pages go.
    listeningPort version{[this](int nConnection) { tellVersion(nConnection); }}, files{[this](int nConnection) { sendFiles(nConnection); }};
};

updateServers::updateServers(const updateOffer& offer) : all(std::make_unique<state>()) { setOffer(offer); }
// Defined here, where state is complete, as the unique_ptr needs that to delete it.
updateServers::~updateServers() = default;
void updateServers::setOffer(const updateOffer& offer) { all->setOffer(offer); }
int updateServers::getVersionPort() const { return all->version.nPort; }
int updateServers::getFilePort() const { return all->files.nPort; }

void updateServers::addFault(std::string strPath, updateFault eFault, int nTimes) {
    const std::lock_guard guard(all->lock);
    all->tFaults.push_back({std::move(strPath), eFault, nTimes});
}
std::vector<std::string> updateServers::takeRequests() {
    const std::lock_guard guard(all->lock);
    // Empties the list as it is read, so each request is reported once, in the order of arrival
    // and from both ports.
    return std::exchange(all->tRequests, {});
}
