/*
 * Sends the game's requests one at a time and brings each answer back to its asker. A request
 * arrives as an event and is either started or queued; tick then drives the transfer, finish
 * closes it, and open decodes the answer, shows any notice and calls the asker. The flight in co
 * marks the line as busy. Each question carries the login count and a running number, by which
 * late answers and lost deeds are judged. exchange goes round the queue and blocks, but shares
 * open.
 */
#include "logic/network/network.h"

#include "logic/account.h"
#include "logic/config.h"
#include "logic/data/data_manager.h"
#include "logic/data/user/servers_list_data.h"
#include "logic/events/login.h"
#include "logic/events/ui.h"
#include "logic/network/transfer.h"
#include "logic/text/result_codes.h"
#include "logic/text/text.h"

#include <algorithm>
#include <nlohmann/json.hpp>

// A forbidden character does not stop the building of the text: the field is stored and the whole
// request marked as refused, which start and exchange check before sending.
void requestText::put(std::string_view strKey, std::string_view strValue, const char* strForbidden) {
    bRefused |= strValue.find_first_of(strForbidden) != strValue.npos;
    data.emplace_back(strKey, strValue);
}

// A search for guild 7 reads _Service=ZkAlliance.Search&AllianceId=7&_View=Json, followed by _GJS
// if there is a session.
std::string requestText::text(std::string_view strSession) const {
    auto strText = "_Service=" + strService;
    for (const auto& [strKey, strValue] : data) strText += "&" + strKey + "=" + strValue;
    strText += "&_View=Json";
    if (!strSession.empty()) strText.append("&_GJS=").append(strSession);
    return strText;
}

// Without what would let a reader of the trace log in as the player, or use his gift code.
std::string requestText::trace() const {
    static constexpr std::string_view tSecrets[] = {"Token", "AccountId", "DeviceId", "Sn"};
    // Works on a copy, since the real request still needs these fields; the empty argument leaves
    // the session out as well.
    auto shown = *this;
    std::erase_if(shown.data, [](const auto& field) { return std::ranges::count(tSecrets, field.first) > 0; });
    return shown.text({});
}

struct network::flight {
    question asked;
    std::unique_ptr<transfer> line{};
    bool bAnswered = false;
    bool bHeldBack = false;   // it ends as if its answer was lost
};

network::network() : eventOwner("network"), strServersIP(g->strServerAddress), nServersPort(g->nServerPort) {
    onEvent(&network::onAddNetMsg);
    onEvent<ShowConfirmNoticeWindow>([](const auto&) { gAccount->bNetTimeout = false; });   // it takes the place of the one about the connection
}
network::~network() { release(); }

bool network::isIdle() const { return !co && msgs.empty(); }
bool network::isPackedEnabled() { return g->IS_PB_ENABLED; }

void network::reportFailure(std::string_view strOperation, int nCode) { print(::text(strOperation, " error!! nCode:", nCode)); }

// Keeps an exception from a listener or a decoder from ending the exchange halfway. Only what
// derives from std::exception is caught.
void network::guard(const std::function<void()>& f) {
    try {
        f();
    } catch (const std::exception& error) {
        print(::text("Error in a reply: ", error.what()));
    }
}

void network::onAddNetMsg(const NetMsgReqEvent& asked) {
    question next{asked, nLogin, ++nAsked};
    // Even with a free line a request must queue behind those already waiting, which keeps the
    // order, and none is started while isMidnight holds.
    if (!co && msgs.empty() && !gTime->isMidnight()) return start(std::move(next));
    // Only requests that nobody waits for can be the same.
    if (!asked.bAsker && std::ranges::any_of(msgs, [&](const auto& waiting) { return !waiting.asked.bAsker && waiting.asked.text == asked.text; })) return;
    print("error! wait for finished!");
    msgs.push_back(std::move(next));
}

// What is not sent is answered on the next step, like a failed transfer.
void network::start(question asked) {
    // From here on co is set, so requests made meanwhile are queued. Each early return below
    // leaves line empty, which tick takes as the sign to finish without a transfer.
    co = std::make_unique<flight>(std::move(asked));
    const auto& text = co->asked.asked.text;
    if (gAccount->bNetTimeout) return print(::text("bNetTimeout:true! sendAsync.strReq:", text.trace()));
    if (text.isRefused() || co->asked.nLogin != nLogin) return;
    // Once a deed's answer was lost, its effect is unknown, so further deeds are not sent until
    // clear_game_data resets bUnsure. Requests that are no deeds still go out.
    co->bHeldBack = bUnsure && co->asked.asked.bDeed;
    if (co->bHeldBack) return;
    print(::text("network.sendAsyncHttp  request:", text.trace()));
    auto request = post(text);
    request.bPatient = true;
    gTime->ask();
    co->line = std::make_unique<transfer>(std::move(request));
}

void network::tick() {
    if (!co && !msgs.empty() && !gTime->isMidnight()) {
        auto next = std::move(msgs.front());
        msgs.pop_front();
        start(std::move(next));
    }
    if (!co) return;
    // An answered flight occupies co until the next tick. What its asker requests from within the
    // answer is therefore queued and not started inside finish.
    if (co->bAnswered) return co.reset();
    if (!co->line) return finish({});
    // Blocks until the transfer has ended, where otherwise step advances it a little with each
    // tick.
    if (g->bWaitForServer) return finish(co->line->wait());
    if (const auto result = co->line->step()) return finish(*result);
    if (co->line->isConnecting()) sendEvent(ShowWaitingWindow{true});
}

void network::finish(const transferResult& result) {
    co->bAnswered = true;
    // The question is moved out so that it outlives whatever the answer does to co.
    const auto asked = std::move(co->asked);
    // Has to be read before line is reset, or every flight would look dropped. A held-back deed
    // has no line either but goes on to open, which reports it as lost.
    const bool bDropped = !co->line && !co->bHeldBack;
    co->line.reset();
    guard([] { sendEvent(ShowWaitingWindow{false}); });
    // Requests that were not sent, and those from before a clear_game_data, are answered without a
    // result; bCurrent tells the asker whether his login still holds.
    if (bDropped || asked.nLogin != nLogin) asked.asked.answer({.bCurrent = asked.nLogin == nLogin});
    else open(result, asked.asked.ePacked, &asked, asked.asked.answer);
    gTime->answer();
}

// For callers that need the answer before they go on. It passes null as the question, so open
// shows neither of the two connection dialogs and treats nothing as a deed.
void network::exchange(const requestText& text, packedReply ePacked, const reader& answer) {
    if (text.isRefused()) return answer({});
    auto request = post(text);
    print(::text("network.send  sRes:", text.trace(), ",strUrl:http://", request.strHost, ":", request.nPort, request.strPath));
    const double fStart = gHost->clock.processorSeconds();
    open(transfer(std::move(request)).wait(), ePacked, nullptr, [&](const outcome& end) {
        print(::text("UseTime:", end.view.text("UseTime"), ",TotalTime:", gHost->clock.processorSeconds() - fStart));
        answer(end);
    });
}

// On the desktop the last packed reply is kept for a look.
void network::keepPacked(packedReply ePacked, const std::string& strBody) {
    if (gHost->engine.get_platform_type() != GPLATFORM_WINDOW) return;
    if (const auto strKept = withoutSession(ePacked, strBody); !strKept.empty()) gHost->files.write_file(g_shell->device_local_path() + "/login.pb", strKept);
}

// Whatever a dialog or a notice brings about, the asker is answered. Nobody has asked (pAsked) in a blocking exchange.
void network::open(const transferResult& result, packedReply ePacked, const question* pAsked, const reader& answer) {
    // Stays so if anything below returns early, throws or finds no code, so the asker gets a
    // failure and bSaid false.
    int nCode = CODE_FAILED;
    bool bSaid = false;
    nlohmann::json body;
    if (result.nResult == 1) print(::text("nHttpCode:", result.nHttpCode));
    guard([&] {
        if (result.nResult == -1 && pAsked) {
            const auto clear = [] { gAccount->bNetTimeout = false; };
            sendEvent(ShowConfirmNoticeWindow{"重新登录", "连接超时，重新登陆？", [=] { clear(), sendEvent(ReturnToLogin{}); }, clear});
            // Set after the event, because the constructor's listener for that same event clears
            // the flag. While it is set, start sends nothing; both buttons clear it.
            gAccount->bNetTimeout = true;
            return;
        }
        if (result.nResult == 0 && pAsked) return sendEvent(ShowConfirmNoticeWindow{"重新登录", "请重新登陆", later(ReturnToLogin{}), {}});
        if (result.nHttpCode == 200 && !result.strRecv.empty()) {
            if (!pAsked) print(result.strRecv);
            if (ePacked != packedReply::none) keepPacked(ePacked, result.strRecv);
            body = ePacked == packedReply::none ? decodeJsonReply(result.strRecv) : decodePackedReply(ePacked, result.strRecv);
        }
        const auto nSaid = replyView(body)["Code"].serial();
        bSaid = nSaid.has_value();
        if (!bSaid) {
            // An answer without a code is no answer, so the asker must not see its other fields.
            body = nullptr;   // whatever else it holds
            return reportLost(result, pAsked);
        }
        // A code that does not fit an int, such as 3000000000, reaches the asker as CODE_FAILED,
        // while showCode still gets the full number.
        if (std::in_range<int>(*nSaid)) nCode = static_cast<int>(*nSaid);
        if (nSaid != CODE_OK) showCode(*nSaid, !pAsked);
    });
    answer({nCode, replyView(body), bSaid});
}

// Cancel answers for all that was asked until then.
void network::reportLost(const transferResult& result, const question* pAsked) {
    const bool bDeed = pAsked && pAsked->asked.bDeed, bStatus = result.nHttpCode != 200;
    if (bStatus) print(::text(pAsked ? "nMsgCode :" : "nCode :", result.nHttpCode));
    else if (result.strRecv.empty()) print("error!!! tResp.strRecv=nil");
    // A deed counts as lost if it may have been carried out: status 200 without a usable code, or
    // status -1. A status such as 500 does not count.
    const bool bLost = bDeed && (!bStatus || result.nHttpCode == -1);
    bUnsure |= bLost;
    // If Cancel is pressed when nAsked is 7, deeds up to number 7 bring no further dialog of this
    // kind, but a lost number 8 does. bUnsure stays set all the same.
    if (bLost && pAsked->nNumber > nForgiven)
        return sendEvent(ShowConfirmNoticeWindow{"重新登录", "连接超时，重新登陆？", later(ReturnToLogin{}), [this] { nForgiven = nAsked; }});
    if (bStatus) sendEvent(ShowSimpleNoticeWindow{::text(pAsked ? "网络延迟！nMsgCode:" : "网络延迟！nCode:", result.nHttpCode)});
    else if (bDeed || !result.strRecv.empty()) sendEvent(ShowSimpleNoticeWindow{"操作失败"});
}

void network::showCode(std::int64_t nCode, bool bBlocking) {
    print(::text(bBlocking ? "nCode :" : "nMsgCode :", nCode));
    // These two get no notice; the asker still receives the code through open.
    if (nCode == CODE_FAILED || nCode == CODE_NO_ROLE) return;
    if (nCode == CODE_OTHER_DEVICE) return sendEvent(ShowConfirmNoticeWindow{"重新登录", "您的账号已在其他设备登录！\\n重新登陆？", later(ReturnToLogin{}), {}});
    if (nCode == CODE_LOGIN_AGAIN) return sendEvent(ShowConfirmNoticeWindow{"重新登录", "请重新登陆", later(ReturnToLogin{}), {}});
    const auto strText = getNetCodeStr(nCode);
    // A code without a text of its own is shown by its number.
    sendEvent(ShowSimpleNoticeWindow{strText.empty() ? ::text("操作失败(", nCode, ")") : std::string(strText)});
}

void network::clear_game_data() {
    strSession.clear();
    tOnce.clear();
    // Makes everything asked before stale. The queue is not emptied: start leaves those requests
    // unsent and finish still answers each, with bCurrent false.
    ++nLogin;
    bUnsure = false;
    // Drops the running transfer but keeps the flight, so the next tick finishes it and its asker
    // is not left waiting.
    if (co && !co->bAnswered) co->line.reset();
}

void network::setServerId(int nServerId) {
    const auto* pServer = data_manager->ServerListData.getServersData(nServerId);
    // An unknown server leaves address, port and group as they were; the three only change
    // together.
    if (!pServer) return;
    strServersIP = pServer->strServersIP;
    nServersPort = pServer->nServersPort;
    nServersGroupId = pServer->nServersGroupId;
}

// The session is added at sending, not at asking, so a request that waited in the queue goes out
// with the one valid by then.
transferRequest network::post(const requestText& text) const {
    return {.strHost = strServersIP, .nPort = nServersPort, .strBody = text.text(strSession), .fConnectLimit = fConnectLimit, .fIdleLimit = fIdleLimit};
}
