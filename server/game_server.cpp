/*
 * Runs an HTTP server on the loopback address that hands posted calls to a gameWorld and can spoil
 * chosen answers on purpose. The listener thread accepts connections, and a pool thread serves
 * each through a serverLine. There serve takes a fault and the world's answer under the mutex and
 * leaves the fault in the line; finish then sends the collected bytes as the fault demands, with
 * the mutex free again. Where a file is set, the keeper thread saves the world after changes. The
 * methods of gameServer that touch the world, the faults or the request log share that mutex.
 */
#include "server/game_server.h"

#include "logic/text/text.h"
#include "server/game_world.h"
#include "server/world_file.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <httplib.h>
#include <mutex>
#include <poll.h>
#include <stdexcept>
#include <thread>

namespace {

using namespace std::chrono_literals;

// One connection: the request is read as it comes, the answer is collected and goes out in one piece. This class and the next one
// override insides of cpp-httplib 0.11, Debian 12's; look here first when another version doesn't build.
class serverLine final : public httplib::Stream {
public:
    using moment = std::chrono::steady_clock::time_point;
    serverLine(socket_t line, moment end, const std::atomic<bool>& bEnding) : line(line), end(end), bEnding(bEnding) {}

    // Bytes already in strPiece come first, since poll no longer sees what recv has taken out of
    // the socket.
    bool is_readable() const override { return nRead < strPiece.size() || wait(end); }
    bool is_writable() const override { return true; }
    // The library reads header lines byte by byte, so up to 4096 bytes are fetched at once and
    // handed out from strPiece. Fewer bytes than asked may come: 100 wanted with 30 left gives 30.
    // 0 means that the peer has closed, -1 a failure or that the time is up.
    ssize_t read(char* pTo, size_t nSize) override {
        if (nRead == strPiece.size()) {
            if (!wait(end)) return -1;
            strPiece.resize(4096);
            const auto n = ::recv(line, strPiece.data(), strPiece.size(), 0);
            strPiece.resize(n > 0 ? static_cast<size_t>(n) : 0);
            nRead = 0;
            if (n <= 0) return n;
        }
        nSize = std::min(nSize, strPiece.size() - nRead);
        std::copy_n(strPiece.data() + nRead, nSize, pTo);
        nRead += nSize;
        return static_cast<ssize_t>(nSize);
    }
    ssize_t write(const char* pFrom, size_t nSize) override { return strAnswer.append(pFrom, nSize), static_cast<ssize_t>(nSize); }
    void get_remote_ip_and_port(std::string& strIp, int& nPort) const override { address(::getpeername, strIp, nPort); }
    void get_local_ip_and_port(std::string& strIp, int& nPort) const override { address(::getsockname, strIp, nPort); }
    socket_t socket() const override { return line; }

    // The peer has sent something or closed; false when neither comes in time, or the server ends.
    bool wait(moment until) const {
        while (!bEnding && std::chrono::steady_clock::now() < until) {
            pollfd state{.fd = line, .events = POLLIN, .revents = 0};
            // Slices of 20 ms let a waiting thread notice bEnding soon; one long poll would hold
            // up the shutdown.
            if (::poll(&state, 1, 20) > 0) return true;
        }
        return false;
    }
    void send(std::string_view str) const {
        while (!str.empty()) {
            // send may take only a part, hence the loop. Without MSG_NOSIGNAL a peer that has
            // closed would raise SIGPIPE and by default end the whole process.
            const auto n = ::send(line, str.data(), str.size(), MSG_NOSIGNAL);
            if (n <= 0) return;
            str.remove_prefix(static_cast<size_t>(n));
        }
    }

    std::string strAnswer;
    std::optional<serverFault> fault;
    std::function<bool()> isDue{};     // of a late answer

private:
    void address(int (*ask)(int, sockaddr*, socklen_t*), std::string& strIp, int& nPort) const {
        sockaddr_in at{};
        socklen_t nSize = sizeof at;
        // On failure strIp and nPort stay as the caller set them.
        if (ask(line, reinterpret_cast<sockaddr*>(&at), &nSize) != 0) return;
        char str[INET_ADDRSTRLEN]{};
        strIp = ::inet_ntop(AF_INET, &at.sin_addr, str, sizeof str) ? str : "";
        nPort = ntohs(at.sin_port);
    }

    socket_t line;
    const moment end;              // by then the whole request has come, however often a byte of it comes
    const std::atomic<bool>& bEnding;
    std::string strPiece;
    size_t nRead = 0;
};

// The library's server, but for its last step: what goes out can be held back, cut and split.
class httpServer final : public httplib::Server {
public:
    explicit httpServer(std::chrono::duration<double> limit) : limit(std::chrono::duration_cast<std::chrono::milliseconds>(limit)) {}
    // Needs the socket that binding creates, so it comes after the bind; a second listen only
    // changes the queue's length.
    void lengthenQueue() const { ::listen(svr_sock_, 128); }   // for many who call at once
    std::atomic<bool> bEnding = false;
    // The handlers get just the request and the response; through this serve reaches its own
    // connection to leave a fault there.
    static inline thread_local serverLine* pLine = nullptr;   // the connection that this thread serves

private:
    // pLine must be set before process_request, because serve uses it unchecked. The true asks the
    // library to close after this answer, so a connection carries one request. Whatever finish
    // waits for blocks this pool thread alone.
    bool process_and_close_socket(socket_t socket) override {
        serverLine line(socket, std::chrono::steady_clock::now() + limit, bEnding);
        pLine = &line;
        bool bClosed = false;
        process_request(line, true, bClosed, nullptr);
        finish(line);
        pLine = nullptr;
        ::shutdown(socket, SHUT_RDWR);
        ::close(socket);
        return true;
    }

    void finish(const serverLine& line) const {
        const std::string_view strAnswer = line.strAnswer;
        // Where the body begins, not its length. With a head of 200 bytes and 300 in all, a cut
        // answer ends after 250, in the middle of the body, while a split one pauses after 100,
        // still inside the head.
        const auto nBody = std::min(strAnswer.find("\r\n\r\n") + 4, strAnswer.size());
        if (!line.fault) return line.send(strAnswer);
        switch (line.fault->eKind) {
        // Sends nothing and holds the connection until the peer sends or closes, or the server
        // ends.
        case serverFault::stall: line.wait(std::chrono::steady_clock::now() + 24h); break;
        case serverFault::cut: line.send(strAnswer.substr(0, (nBody + strAnswer.size()) / 2)); break;
        // The world has carried out the call by now; only its answer is dropped.
        case serverFault::lost: break;
        case serverFault::late:
            // Ends when the world's clock reaches the due time, but also when the peer stirs or
            // the server ends.
            while (!line.isDue() && !line.wait(std::chrono::steady_clock::now() + 1ms) && !bEnding) {}
            line.send(strAnswer);
            break;
        case serverFault::split:
            line.send(strAnswer.substr(0, nBody / 2));
            std::this_thread::sleep_for(30ms);
            line.send(strAnswer.substr(nBody / 2));
            break;
        // Kinds such as garbage and status were already shaped in serve, so their bytes go out
        // whole.
        default: line.send(strAnswer);
        }
    }

    const std::chrono::milliseconds limit;
};

// Only of such a body the library knows the size before it reads it.
bool isPlain(const httplib::Request& request) {
    return !request.has_header("Transfer-Encoding") && !request.has_header("Content-Encoding") && (request.method == "GET" || request.has_header("Content-Length"));
}

// What isn't UTF-8 would end every answer in which it stands.
bool isUtf8(const std::string& str) {
    try {
        // dump throws on invalid UTF-8. Even an empty string gives two quotes, so the result is
        // true whenever nothing is thrown.
        return !json(str).dump().empty();
    } catch (const json::exception&) {
        return false;
    }
}

} // namespace

struct gameServer::state {
    // Members are built in the order of their declaration: settings, then file, then the world
    // that is loaded from it. Moving them apart below would break this.
    explicit state(serverSettings wanted)
        : settings(std::move(wanted)), file(settings.strFile.empty() ? nullptr : std::make_unique<worldFile>(settings.strFile)), world(settings, file ? file->load() : worldMemory()) {
        // Replaces the library's default, which sets SO_REUSEPORT where it exists and so would let
        // servers share a port.
        http.set_socket_options([](socket_t socket) {
            const int nYes = 1;
            ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &nYes, sizeof nYes);   // but no second server on the same port
        });
        http.set_payload_max_length(64 * 1024);
        // Runs before the body is read, so a request without a known size is turned away with 411
        // unread.
        http.set_pre_routing_handler([](const auto& request, auto& response) {
            if (isPlain(request)) return httplib::Server::HandlerResponse::Unhandled;
            response.status = 411;
            return httplib::Server::HandlerResponse::Handled;
        });
        http.new_task_queue = [] { return new httplib::ThreadPool(32); };         // those that stall don't hold the others
        http.Post("/Proxy.php", [this](const httplib::Request& request, httplib::Response& response) { serve(request, response); });
        http.Get("/notice.html", [this](const httplib::Request&, httplib::Response& response) {
            const std::lock_guard lock(mutex);
            response.set_content(world.getNotice(), "text/html; charset=utf-8");
        });
        nPort = settings.nPort == 0 ? http.bind_to_any_port("127.0.0.1") : http.bind_to_port("127.0.0.1", settings.nPort) ? settings.nPort : -1;
        // Thrown before a thread has started; destroying a running std::thread would end the
        // process.
        if (nPort <= 0) throw std::runtime_error(text("The game server can't listen on port ", settings.nPort));
        http.lengthenQueue();
        // The loop below waits for the server to run, because stop does nothing before that and
        // the destructor's join would then hang.
        listener = std::thread([this] { http.listen_after_bind(); });
        while (!http.is_running()) std::this_thread::yield();
        if (file) keeper = std::thread([this] { keep(); });
    }
    // The order matters. http.bEnding frees the threads that wait in a serverLine, and joining the
    // listener also waits for the pool. After that no request can change the world, so the
    // keeper's last save holds everything.
    ~state() {
        http.bEnding = true;
        http.stop();
        listener.join();
        if (!file) return;
        change([this] { bEnding = true; });
        keeper.join();
    }

    // Runs f under the mutex and wakes the keeper. The mutex isn't recursive, so f must not call
    // anything that locks it again.
    template <class F> void change(F f) {
        const std::lock_guard lock(mutex);
        f();
        bChanged = true;
        wake.notify_one();
    }

    // Writes what has changed a little later, and at the end. Nobody waits for the disk.
    void keep() {
        std::unique_lock lock(mutex);
        for (bool bLast = false; !bLast;) {
            wake.wait(lock, [this] { return bChanged; });
            // Changes within the pause share one save. When bEnding is set the wait returns true
            // at once, and this round is the last.
            bLast = wake.wait_for(lock, std::chrono::duration<double>(settings.fKeepPause), [this] { return bEnding; });
            // Cleared before the copy is taken, under the same lock: a change during the save sets
            // it again and brings another round.
            bChanged = false;
            const auto memory = toJson(world.getMemory());
            lock.unlock();
            bKept = file->save(memory);
            lock.lock();
        }
    }

    void serve(const httplib::Request& request, httplib::Response& response) {
        // Refused before the lock, so such a call is neither logged nor uses up a fault.
        if (!isUtf8(request.body)) return response.set_content(text("{\"Code\":", int{CODE_FAILED}, "}"), "application/octet-stream");
        const serverCall call(request.body);
        const std::lock_guard lock(mutex);
        // Keeps what stands before the marker, or the whole body if there is none. Beyond 1000
        // entries the oldest goes.
        tRequests.push_back(request.body.substr(0, request.body.find("&_GJS=")));
        if (tRequests.size() > 1000) tRequests.erase(tRequests.begin());
        auto& fault = httpServer::pLine->fault = takeFault(call.getOperation());
        // With these faults the call really takes effect and only the delivery differs. With the
        // others, such as stall, cut or status, the world isn't asked to answer it.
        if (!fault || fault->eKind == serverFault::split || fault->eKind == serverFault::lost || fault->eKind == serverFault::late) {
            bChanged = true, wake.notify_one();
            // The due time is fixed now, at 2 past the world's present time; finish asks for it
            // only when the fault is late.
            if (fault) httpServer::pLine->isDue = [this, nDue = world.now() + 2] { return world.now() >= nDue; };
            response.set_content(world.answer(call, request.remote_addr == "127.0.0.1"), "application/octet-stream");
        } else if (fault->eKind == serverFault::garbage) {
            response.set_content("\x01<{\"Code\":0,]\xff\xfe", "application/octet-stream");
        } else {
            if (fault->eKind == serverFault::status) response.status = fault->nCode;
            response.set_content(world.refuse(call, fault->nCode), "application/octet-stream");
        }
    }

    // The caller holds the mutex. The first fit in the order of adding wins, and an empty
    // strOperation fits every call. With nTimes 3 a fault serves three calls; it is copied first,
    // since the last use erases it.
    std::optional<serverFault> takeFault(std::string_view strOperation) {
        const auto it = std::ranges::find_if(tFaults, [&](const auto& fault) { return fault.strOperation.empty() || fault.strOperation == strOperation; });
        if (it == tFaults.end()) return {};
        const auto fault = *it;
        if (--it->nTimes <= 0) tFaults.erase(it);
        return fault;
    }

    const serverSettings settings;
    const std::unique_ptr<worldFile> file;
    // How the last save went, and true until one fails. Atomic, as the keeper sets it without the
    // mutex.
    std::atomic<bool> bKept = true;
    std::mutex mutex;                      // for all below
    std::condition_variable wake;
    bool bChanged = true;                  // the first time shows whether anything can be kept
    bool bEnding = false;
    gameWorld world;
    std::vector<serverFault> tFaults;
    std::vector<std::string> tRequests;

    httpServer http{std::chrono::duration<double>(settings.fRequestLimit)};
    int nPort = 0;
    std::thread listener, keeper;
};

gameServer::gameServer(serverSettings settings) : all(std::make_unique<state>(std::move(settings))) {}
// Defined here, where state is complete, as the unique_ptr must be able to delete it.
gameServer::~gameServer() = default;

// Needs no lock: the port is settled before the constructor returns.
int gameServer::getPort() const { return all->nPort; }
std::string gameServer::getServerList() const { return text("id\tname\taddress\tport\tgroup\tstate\tchat\n1\t晨曦大陆\t127.0.0.1\t", all->nPort, "\t1\t1\t1\n"); }
std::string gameServer::getNoticeUrl() const { return text("http://127.0.0.1:", all->nPort, "/notice.html"); }
bool gameServer::isKept() const { return all->bKept; }

void gameServer::settleOrder(std::string_view strOrderId, bool bPaid) {
    // An id that isn't a number is passed on as 0.
    all->change([&] { all->world.settleOrder(toNumber<std::int64_t>(strOrderId).value_or(0), bPaid); });
}

void gameServer::addFault(serverFault fault) {
    const std::lock_guard lock(all->mutex);
    all->tFaults.push_back(std::move(fault));
}
void gameServer::clearFaults() {
    const std::lock_guard lock(all->mutex);
    all->tFaults.clear();
}
std::vector<std::string> gameServer::takeRequests() {
    const std::lock_guard lock(all->mutex);
    // Leaves an empty log, so the next call gets only later requests.
    return std::exchange(all->tRequests, {});
}

void gameServer::change(const std::function<void(playerRecord&)>& f) {
    all->change([&] { f(all->world.getLastPlayer()); });
}
void gameServer::change(const std::function<void(gameWorld&, playerRecord&)>& f) {
    // Goes through the other overload, so the mutex is locked just once.
    change([&](playerRecord& player) { f(all->world, player); });
}
void gameServer::grant(std::string_view strRewards) {
    all->change([&] { all->world.grant(strRewards); });
}
