#pragma once
#include "logic/events/event_owner.h"
#include "logic/ids.h"
#include "logic/network/decode.h"
#include "logic/network/reply.h"

#include <concepts>
#include <deque>
#include <limits>
#include <set>
#include <typeindex>

// The text of one request. Values are written as they are, so one that would forge a key is refused.
class requestText {
public:
    explicit requestText(std::string_view strService) : strService(strService) {}
    void add(std::string_view strKey, std::integral auto n) { add(strKey, std::to_string(n)); }
    template <class Id> requires std::is_enum_v<Id> void add(std::string_view strKey, Id id) { add(strKey, static_cast<std::int64_t>(id)); }
    void add(std::string_view strKey, std::string_view strValue) { put(strKey, strValue, "&\r\n"); }
    void addTyped(std::string_view strKey, std::string_view strValue) { put(strKey, strValue, "&=\r\n"); }   // as the player typed it

    std::string text(std::string_view strSession) const;
    std::string trace() const;                       // for the console: without session, token and gift code
    std::string_view getService() const { return strService; }
    bool isRefused() const { return bRefused; }
    bool operator==(const requestText&) const = default;

private:
    void put(std::string_view strKey, std::string_view strValue, const char* strForbidden);
    std::string strService;
    std::vector<std::pair<std::string, std::string>> data;
    bool bRefused = false;
};

// What the asker of a request gets: the server's code, or -1 for an exchange that failed, and on code 0 what the operation read.
template <class Value> struct reply {
    int nCode = -1;
    std::optional<Value> value{};
    bool bSaid = false;      // the code is the server's own word; else nobody has answered, or nothing sensible
    explicit operator bool() const { return value.has_value(); }
    const Value& operator*() const { return *value; }
    const Value* operator->() const { return &*value; }
};
struct nothing {};

template <class T> struct readValue { using type = T; };
template <> struct readValue<void> { using type = nothing; };
template <class T> struct readValue<std::optional<T>> { using type = T; };
// What may be under way only once.
template <class Request> concept onceOnly = requires(const Request& request) { request.once(); };
template <class Request> using replyTo = reply<typename readValue<decltype(std::declval<const Request&>().read(replyView{}))>::type>;

// How an exchange ended. What belongs to an earlier login is not looked at: its asker only hears that it failed.
struct outcome {
    int nCode = -1;
    replyView view{};
    bool bSaid = false;      // as in a reply
    bool bCurrent = true;
};

// One request on its way: what is asked, and what reads the reply and tells the asker.
struct NetMsgReqEvent {
    requestText text;
    packedReply ePacked;
    bool bAsker;
    bool bDeed;              // without its answer nobody here knows whether it was done
    std::function<void(const outcome&)> answer;
};

struct transferResult;
struct transferRequest;

// The only road to the game server: one request in flight, the others wait.
//
// An operation is a struct:
//     struct onMailReward {
//         static constexpr std::string_view service = "ZkOther.MailReward";
//         mailId id{};
//         void write(requestText& text) const { text.add("MailId", id); }
//         rewardResult read(const replyView& reply) const;   // on code 0: changes the player's state, tells the asker
//         void refused(int nCode) const;                     // optional: what changes when the server itself says no
//         void always(int nCode, const replyView&) const;    // optional: before either, also when nobody has answered
//         mailId once() const { return id; }                 // optional: until the answer, nothing else is sent that names the same
//         static constexpr bool bDeed = true;                // optional: it pays, but may be asked again before the answer
//     };
// Every request is answered exactly once, also when it was refused, dropped or cut off, and never inside the call that
// sends it. The order is fixed: overlay, dialog or notice, reader with its update events, asker.
//
// What pays, claims, joins or sends something says once(): an id, or a value of an enum. A second tap then isn't a request at
// all, whichever window it comes from, and has no answer.
//
// When the answer to such a deed is lost, the server has done it or not: only a new login can tell, and the player is asked for it.
// He may go on without one, but what he sees may be out of date: his next deed isn't sent, and asks him again.
//
// What counts by day is booked on the day on which it was asked. So nothing leaves in the two seconds around midnight, when the
// server could book it on the other day, and while an answer is late the game's day doesn't end.
class network final : public eventOwner {
public:
    network();
    ~network() override;

    template <class Request> void send(Request request) { send(std::move(request), nullptr); }
    template <class Request, class Asker> void send(Request request, Asker asker) {
        constexpr bool bAsker = !std::is_same_v<Asker, std::nullptr_t>;
        if constexpr (onceOnly<Request>)
            if (!tOnce.insert(keyOf(request)).second) return;
        auto text = write(request);
        constexpr bool bDeed = onceOnly<Request> || requires { Request::bDeed; };
        sendEvent(NetMsgReqEvent{std::move(text), packedOf<Request>(), bAsker, bDeed, [this, request = std::move(request), asker = std::move(asker)](const outcome& end) {
            if constexpr (onceOnly<Request>)
                if (end.bCurrent) tOnce.erase(keyOf(request));
            const auto answer = read(request, end);
            if constexpr (bAsker) guard([&] { asker(answer); });
        }});
    }
    // Whether what may be asked once is asked already.
    template <class Request> bool isUnderWay(const Request& request) const { return tOnce.contains(keyOf(request)); }
    // Whether any is whose once() has this type.
    template <class Key> bool isAnyUnderWay() const {
        const auto it = tOnce.lower_bound({typeid(Key), std::numeric_limits<std::int64_t>::min()});
        return it != tOnce.end() && it->first == typeid(Key);
    }
    // Holds the whole program until the reply is there.
    template <class Request> replyTo<Request> call(const Request& request) {
        replyTo<Request> answer;
        exchange(write(request), packedOf<Request>(), [&](const outcome& end) { answer = read(request, end); });
        return answer;
    }

    void tick();
    void setServerId(int nServerId);
    int getServerGroup() const { return nServersGroupId; }
    void clear_game_data();

    bool isIdle() const;
    bool isReading() const { return nReading > 0; }
    std::size_t getWaiting() const { return msgs.size(); }

    std::string strSession;
    double fConnectLimit = 7, fIdleLimit = 15;   // seconds of real time

private:
    using reader = std::function<void(const outcome&)>;
    struct question {
        NetMsgReqEvent asked;
        int nLogin, nNumber;
    };
    struct flight;

    template <class Request> static requestText write(const Request& request) {
        requestText text(request.service);
        if constexpr (requires { request.write(text); }) request.write(text);
        return text;
    }
    template <class Request> static std::pair<std::type_index, std::int64_t> keyOf(const Request& request) {
        const auto key = request.once();
        return {typeid(key), static_cast<std::int64_t>(key)};
    }
    template <class Request> static packedReply packedOf() {
        if constexpr (requires { Request::packed; }) return isPackedEnabled() ? Request::packed : packedReply::none;
        else return packedReply::none;
    }
    template <class Request> replyTo<Request> read(const Request& request, const outcome& end) {
        const auto nCode = end.nCode;
        const auto& view = end.view;
        replyTo<Request> answer{.nCode = nCode, .bSaid = end.bSaid};
        if (!end.bCurrent) return answer;
        ++nReading;
        guard([&] {
            if constexpr (requires { request.always(nCode, view); }) request.always(nCode, view);
            if (nCode != 0) {
                reportFailure(nameOf<Request>(), nCode);
                if constexpr (requires { request.refused(nCode); })
                    if (end.bSaid) request.refused(nCode);
            } else if constexpr (std::is_void_v<decltype(request.read(view))>) {
                request.read(view);
                answer.value.emplace();
            } else {
                answer.value = request.read(view);
            }
        });
        --nReading;
        return answer;
    }
    static void guard(const std::function<void()>& f);
    static void reportFailure(std::string_view strOperation, int nCode);
    static bool isPackedEnabled();

    void onAddNetMsg(const NetMsgReqEvent& asked);
    void start(question asked);
    void finish(const transferResult& result);
    void exchange(const requestText& text, packedReply ePacked, const reader& answer);
    void open(const transferResult& result, packedReply ePacked, const question* pAsked, const reader& answer);
    void reportLost(const transferResult& result, const question* pAsked);
    static void keepPacked(packedReply ePacked, const std::string& strBody);
    void showCode(std::int64_t nCode, bool bBlocking);
    transferRequest post(const requestText& text) const;

    std::deque<question> msgs;
    std::set<std::pair<std::type_index, std::int64_t>> tOnce;   // what is under way and may not be sent twice
    std::unique_ptr<flight> co;
    std::string strServersIP;
    int nServersPort, nServersGroupId = 0;
    int nLogin = 0;     // counts the logins: what was asked under an earlier one changes nothing
    bool bUnsure = false;            // a deed's answer was lost, and he hasn't logged in since
    int nAsked = 0, nForgiven = 0;   // counts the requests; lost answers up to this one ask him no more
    int nReading = 0;
};
