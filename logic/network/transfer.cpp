/*
 * Runs one request per transfer to a host and port without blocking the caller, and fetches whole
 * pages with a blocking call. The constructor sets up libcurl and starts it; then step is called
 * until it gives a result, or wait does so in a loop. Pieces of an HTTP body come through onPiece
 * to take, which hands them to onBody or gathers them in strRecv. One limit, fConnectEnd, holds
 * until there is a connection, another, fIdleEnd, for silence after it. finish moves the result
 * out, so step must not be called again once it has given one.
 */
#include "logic/network/transfer.h"

#include <cerrno>
#include <chrono>
#include <curl/curl.h>

static double steadySeconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

// libcurl keeps this object's address for onPiece and a pointer into request.strBody. So a state
// can't be copied, and it lives on the heap, where it stays put when its transfer is moved.
struct transfer::state {
    explicit state(transferRequest asked) : request(std::move(asked)), fConnectEnd(fBegin + request.fConnectLimit) {
        set(CURLOPT_URL, ("http://" + request.strHost + ":" + std::to_string(request.nPort)).c_str());
        set(CURLOPT_REQUEST_TARGET, request.strPath.c_str());   // as it stands: to an address, "#" would be its end
        set(CURLOPT_PROTOCOLS_STR, "http");
        set(CURLOPT_PROXY, "");
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L); // else cutting off waits for the name server
        set(CURLOPT_WRITEFUNCTION, &state::onPiece);
        set(CURLOPT_WRITEDATA, this);
        // With nBytes libcurl only connects and sends no request. CURLE_OK in ended then means
        // that the connection stands, and read takes the bytes from it.
        if (request.nBytes) set(CURLOPT_CONNECT_ONLY, 1L);
        if (!request.strBody.empty()) post();
        else get();
        set(CURLOPT_HTTPHEADER, headers);
        curl_multi_add_handle(multi, easy);
        // Connecting starts here, before the first step; a failure at once is kept in ended for
        // that step.
        perform();
    }
    ~state() {
        // The easy handle must leave multi before either is cleaned up, and it uses the header
        // list as long as it lives, so the list goes last.
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        curl_multi_cleanup(multi);
        curl_slist_free_all(headers);
    }
    state(const state&) = delete;

    // The game server's dialect: HTTP/1.0, these lines, and a body that ends when the server closes. An empty "Host:" keeps
    // back the library's own, here and below.
    void post() {
        // curl_slist_append copies each line, so the temporary strings may go. The body isn't
        // copied, and without its size libcurl would measure it only up to the first zero byte.
        for (const auto& strLine : {std::string("Host:"), std::string("Accept:"), std::string("user-agent: libcurl/" LIBCURL_VERSION), std::string("te: trailers"), std::string("connection: close, TE"),
                                    std::string("content-type: application/octet-stream"), "content-length: " + std::to_string(request.strBody.size()), "host: " + request.strHost, "port: " + std::to_string(request.nPort)})
            headers = curl_slist_append(headers, strLine.c_str());
        set(CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_0});
        set(CURLOPT_IGNORE_CONTENT_LENGTH, 1L);
        set(CURLOPT_POSTFIELDSIZE, static_cast<long>(request.strBody.size()));
        set(CURLOPT_POSTFIELDS, request.strBody.c_str());
    }

    void get() {
        for (const auto& strLine : {std::string("Host:"), std::string("Accept:"), std::string("content-type: application/x-www-form-urlencoded"), "host: " + request.strHost}) headers = curl_slist_append(headers, strLine.c_str());
        set(CURLOPT_USERAGENT, "libcurl/" LIBCURL_VERSION);
    }

    std::optional<transferResult> step() {
        if (!ended) perform();
        if (!isConnected()) {
            const bool bRefused = ended == CURLE_COULDNT_CONNECT && info(CURLINFO_OS_ERRNO) == ECONNREFUSED;
            // A patient request whose connection is refused gets no result here; it waits until
            // fConnectEnd and ends with -1. Other failures to connect end with 0 at once.
            if (ended && (!bRefused || !request.bPatient)) return finish(0);
            if (steadySeconds() > fConnectEnd) return finish(-1);
            return {};
        }
        if (request.nBytes && ended) return read();
        // From here on nResult is 1, also for a broken body or an unwanted status; bWhole and
        // nHttpCode tell these apart.
        if (ended || isRefused()) return finish(1);
        return idle();
    }
    std::optional<transferResult> read() {
        std::string piece(request.nBytes, '\0');
        std::size_t n = 0;
        // This doesn't wait: CURLE_AGAIN means that nothing has come yet. Other errors leave n at
        // 0, which ends the reading as a closed connection does.
        if (curl_easy_recv(easy, piece.data(), piece.size(), &n) == CURLE_AGAIN) return idle();
        take({piece.data(), n});
        if (n == 0 || result.strRecv.size() >= request.nBytes) return finish(1);
        return {};
    }
    std::optional<transferResult> idle() {
        // take sets fIdleEnd to 0, so each piece starts the silence anew. With a limit of 5, a
        // piece at second 100 gives 105, and a step at 105.1 with nothing new ends as stalled.
        if (fIdleEnd == 0) fIdleEnd = steadySeconds() + request.fIdleLimit;
        if (steadySeconds() <= fIdleEnd) return {};
        result.bStalled = true;
        return finish(1);
    }
    std::optional<transferResult> finish(int nResult) {
        result.nResult = nResult;
        // ended is still empty when a limit cuts the transfer off. An empty optional is unequal to
        // CURLE_OK, so that counts as not whole, and nResult picks the text.
        result.bWhole = ended == CURLE_OK;
        if (ended != CURLE_OK) result.strError = ended ? curl_easy_strerror(*ended) : nResult == -1 ? "no connection" : "the line went dead";
        if (const auto n = info(CURLINFO_RESPONSE_CODE)) result.nHttpCode = static_cast<int>(n);
        return std::move(result);
    }

    void perform() {
        int n = 0;
        curl_multi_perform(multi, &n);
        if (const auto* message = curl_multi_info_read(multi, &n)) ended = message->data.result;
    }
    bool take(std::string_view piece) {
        fIdleEnd = 0;
        if (request.onBody) return request.onBody(piece);
        result.strRecv += piece;
        return true;
    }
    static std::size_t onPiece(const char* data, std::size_t, std::size_t n, state* self) {
        // libcurl passes 1 as the size of an item, so n is the number of bytes. Returning 0 for
        // them makes it end with a write error; this is how an onBody that returns false stops the
        // transfer.
        return !self->isRefused() && self->take({data, n}) ? n : 0;
    }
    // curl_easy_setopt takes variable arguments and converts nothing: numbers must arrive as long,
    // hence 1L and long{}.
    template <class T> void set(CURLoption eOption, T value) { curl_easy_setopt(easy, eOption, value); }
    long info(CURLINFO eWhat) const { long n = 0; curl_easy_getinfo(easy, eWhat, &n); return n; }
    // The code is 0 until a status has come, and 0 doesn't count as refused.
    bool isRefused() const { const auto n = info(CURLINFO_RESPONSE_CODE); return n && n != 200 && !request.bAnyStatus; }
    bool isConnected() const { curl_off_t n = 0; curl_easy_getinfo(easy, CURLINFO_CONNECT_TIME_T, &n); return n > 0; }

    transferRequest request;
    // fConnectEnd is computed from fBegin, so fBegin must be declared first.
    const double fBegin = steadySeconds(), fConnectEnd;
    double fIdleEnd = 0;
    std::optional<CURLcode> ended;
    transferResult result;
    CURLM* multi = curl_multi_init();
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
};

transfer::transfer(transferRequest request) : line(std::make_unique<state>(std::move(request))) {}
transfer::~transfer() = default;
transfer::transfer(transfer&&) noexcept = default;
std::optional<transferResult> transfer::step() { return line->step(); }
transferResult transfer::wait() {
    while (true) {
        if (auto result = step()) return std::move(*result);
        // Wakes when the socket stirs, but after 10 ms at the latest, so that step can check its
        // limits in silence too.
        curl_multi_poll(line->multi, nullptr, 0, 10, nullptr);
    }
}
// A connection made within the first 0.03 seconds never shows as connecting.
bool transfer::isConnecting() const { return !line->isConnected() && steadySeconds() > line->fBegin + 0.03; }

// Blocks for at most fLimit seconds: 1.5 becomes 1500 ms. A libcurl error gives nothing, even if
// part of the page has come; an HTTP error status is no such error, and its page is returned.
std::optional<std::string> getPage(const std::string& strUrl, double fLimit) {
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> easy(curl_easy_init(), &curl_easy_cleanup);
    std::string strPage;
    const auto onPiece = [](const char* data, std::size_t, std::size_t n, std::string* pPage) { return pPage->append(data, n), n; };
    curl_easy_setopt(easy.get(), CURLOPT_URL, strUrl.c_str());
    curl_easy_setopt(easy.get(), CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy.get(), CURLOPT_PROXY, "");
    curl_easy_setopt(easy.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy.get(), CURLOPT_TIMEOUT_MS, static_cast<long>(fLimit * 1000));
    curl_easy_setopt(easy.get(), CURLOPT_WRITEDATA, &strPage);
    // The plus turns the lambda into a plain function pointer, which variable arguments need.
    curl_easy_setopt(easy.get(), CURLOPT_WRITEFUNCTION, +onPiece);
    if (curl_easy_perform(easy.get()) != CURLE_OK) return {};
    return strPage;
}
