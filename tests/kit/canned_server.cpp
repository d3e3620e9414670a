/*
 * Answers HTTP requests on a loopback port with the replies a test has chosen, and can also fill a
 * port so that connecting to it hangs. One thread accepts connections and starts another for each
 * of them, which reads one request, records it, asks the answer function, sends the pieces and
 * closes. These threads and the test share the requests, the last header, the answer function and
 * the open connections under one lock.
 */
#include "tests/kit/canned_server.h"

#include "logic/data/data_manager.h"
#include "logic/data/user/servers_list_data.h"
#include "logic/globals.h"
#include "logic/network/network.h"

#include <algorithm>
#include <chrono>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace std::chrono_literals;

namespace {

sockaddr_in loopback(int nPort) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<std::uint16_t>(nPort));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    return address;
}

// Port 0 lets the system pick a free one, and getsockname then tells which it was. The caller owns
// the returned socket.
int listenAnywhere(int nBacklog, int& nPort) {
    const int nSocket = ::socket(AF_INET, SOCK_STREAM, 0);
    auto address = loopback(0);
    socklen_t nSize = sizeof address;
    ::bind(nSocket, reinterpret_cast<const sockaddr*>(&address), nSize);
    ::listen(nSocket, nBacklog);
    ::getsockname(nSocket, reinterpret_cast<sockaddr*>(&address), &nSize);
    nPort = ntohs(address.sin_port);
    return nSocket;
}

std::string receive(int nConnection) {
    std::string strPiece(4096, '\0');
    // An error (-1) and a closed connection (0) both give an empty string, which the callers take
    // as the end.
    strPiece.resize(static_cast<std::size_t>(std::max<ssize_t>(0, ::recv(nConnection, strPiece.data(), strPiece.size(), 0))));
    return strPiece;
}

std::string receiveRequest(int nConnection, std::string& strHeader) {
    std::string strAll;
    while (true) {
        const auto strPiece = receive(nConnection);
        if (strPiece.empty()) return {};
        strAll += strPiece;
        const auto nHeader = strAll.find("\r\n\r\n");
        if (nHeader == strAll.npos) continue;
        strHeader = strAll.substr(0, nHeader);
        const auto nLength = strHeader.find("content-length:");
        // The number begins 15 characters on, behind the name and its colon. With the blank line
        // found at 40 and a length of 5, the request is complete at 40 + 4 + 5 = 49 bytes; until
        // then the loop reads on.
        const auto nBytes = nLength == strHeader.npos ? 0 : std::stoul(strHeader.substr(nLength + 15));
        if (strAll.size() >= nHeader + 4 + nBytes) return strAll.substr(nHeader + 4);
    }
}

} // namespace

// nPort is declared before nSocket, so its 0 is in place before listenAnywhere writes the real
// port over it.
cannedServer::cannedServer() : nSocket(listenAnywhere(64, nPort)), listener(&cannedServer::listen, this) {}

cannedServer::~cannedServer() {
    ::shutdown(nSocket, SHUT_RDWR);
    listener.join();                     // no new connections from here on
    {
        std::lock_guard guard(lock);
        for (const int nConnection : tOpen) ::shutdown(nConnection, SHUT_RDWR);
    }
    // Joined without the lock, because talk takes it once more before it ends. The shutdowns above
    // wake those that still wait in recv.
    for (auto& talker : tTalkers) talker.join();
    ::close(nSocket);
}

void cannedServer::listen() {
    for (int nConnection; (nConnection = ::accept(nSocket, nullptr, nullptr)) >= 0;) {
        std::lock_guard guard(lock);
        tOpen.push_back(nConnection);
        tTalkers.emplace_back(&cannedServer::talk, this, nConnection);
    }
}

void cannedServer::talk(int nConnection) {
    std::string strLines;
    if (const auto strRequest = receiveRequest(nConnection, strLines); !strRequest.empty()) {
        std::unique_lock guard(lock);
        strHeader = strLines;
        tRequests.push_back(strRequest);
        // Runs under the lock, so an answer must not call takeRequests, setAnswer or getHeader of
        // the same server.
        const auto reply = answer(strRequest);
        guard.unlock();
        for (const auto& strPiece : reply.tPieces) {
            if (&strPiece != &reply.tPieces.front()) std::this_thread::sleep_for(20ms);
            ::send(nConnection, strPiece.data(), strPiece.size(), MSG_NOSIGNAL);
        }
        if (reply.eEnd == cannedReply::held) while (!receive(nConnection).empty()) {}
        // A linger time of zero makes close reset the connection instead of ending it in order.
        const linger now{1, 0};
        if (reply.eEnd == cannedReply::broken) ::setsockopt(nConnection, SOL_SOCKET, SO_LINGER, &now, sizeof now);
    }
    std::lock_guard guard(lock);
    // Taken off the list before the close, under the same lock, so that the destructor can't shut
    // down a number which the system has already given to another connection.
    std::erase(tOpen, nConnection);
    ::close(nConnection);
}

void cannedServer::setAnswer(std::function<cannedReply(const std::string&)> next) {
    std::lock_guard guard(lock);
    answer = std::move(next);
}
std::vector<std::string> cannedServer::takeRequests() {
    std::lock_guard guard(lock);
    return std::exchange(tRequests, {});
}
std::string cannedServer::takeRequest() {
    // Empties the whole list, so earlier requests are gone as well.
    const auto tTexts = takeRequests();
    return tTexts.empty() ? "" : tTexts.back();
}
std::string cannedServer::getHeader() {
    std::lock_guard guard(lock);
    return strHeader;
}
void cannedServer::serve() const { serveAt(nPort); }

deafPort::deafPort() : tSockets{listenAnywhere(0, nPort)} {
    const auto address = loopback(nPort);
    // With a backlog of 0 a few connections fill the queue. They are non-blocking, as those that
    // find no room would otherwise hold up the constructor.
    for (int i = 0; i < 4; ++i) {
        tSockets.push_back(::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0));
        ::connect(tSockets.back(), reinterpret_cast<const sockaddr*>(&address), sizeof address);
    }
}
deafPort::~deafPort() {
    for (const int nSocket : tSockets) ::close(nSocket);
}

void serveAt(int nPort) {
    // The file must be there before load_data reads it, and its one row has the id 1 that is
    // chosen below.
    gHost->files.write_file(g_shell->device_local_path() + "/servers_list.txt", "id\tname\taddress\tport\tgroup\tstate\tchat\n1\t测试\t127.0.0.1\t" + std::to_string(nPort) + "\t7\t1\t\n");
    data_manager->ServerListData.load_data();
    gNetwork->setServerId(1);
}
