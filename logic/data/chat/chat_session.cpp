// The chat's way to the messaging service and back.
#include "logic/account.h"
#include "logic/config.h"
#include "logic/data/chat/chat_data.h"
#include "logic/data/chat/illegal_text_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/user/servers_list_data.h"
#include "logic/data/user/user_data.h"
#include "logic/events/guild.h"
#include "logic/events/ui.h"
#include "logic/text/text.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <ranges>

namespace {

void setSlot(int nPacket, int nSlot, const std::string& str) { g_yayaIM->parser_set_string(nPacket, nSlot, str); }
void setSlot(int nPacket, int nSlot, const std::vector<std::string>& t) { for (const auto& str : t) setSlot(nPacket, nSlot, str); }
void setSlot(int nPacket, int nSlot, std::uint8_t n) { g_yayaIM->parser_set_uint8(nPacket, nSlot, n); }
void setSlot(int nPacket, int nSlot, std::uint32_t n) { g_yayaIM->parser_set_uint32(nPacket, nSlot, n); }
void setSlot(int nPacket, int nSlot, int n) { g_yayaIM->parser_set_integer(nPacket, nSlot, n); }

// sendCommand(IM_CHANNEL, IM_CHANNEL_TEXTMSG_REQ, slot(x16002::textMsg, strText), ...); false when the service refuses it.
template <class Value> auto slot(int nSlot, const Value& value) { return std::pair<int, const Value&>(nSlot, value); }
template <class... Slot> bool sendCommand(CmdChannel eChannel, yayaCommand eCommand, const Slot&... slots) {
    const int nPacket = g_yayaIM->yvpacket_get_parser();
    (setSlot(nPacket, slots.first, slots.second), ...);
    const int nResult = g_yayaIM->YVIM_SendCmd(eChannel, eCommand, nPacket);
    if (nResult != 0) print(text("the messaging service refuses command ", int{eCommand}, ": ", nResult));
    return nResult == 0;
}

} // namespace

// The parameters of a message. One that should be a number and isn't counts as a failure's.
class chat_data::answer {
public:
    explicit answer(const std::vector<std::string>& tParams) : tParams(tParams) {}
    std::string text(std::size_t nParam) const { return nParam <= tParams.size() ? tParams[nParam - 1] : ""; }
    std::int64_t number(std::size_t nParam) const {
        const auto str = text(nParam);
        return str.empty() ? 0 : toNumber<std::int64_t>(str).value_or(-1);
    }

private:
    const std::vector<std::string>& tParams;
};

chat_data::chat_data() : eventOwner("chat_data") { onAny<FinishCreateGang, ClearGangData>(&chat_data::changeChannels); }

// From the second login on the story of the battles is longer. The service keeps what comes for the player from now on.
void chat_data::clear() {
    if (session.bYayaInit) sendCommand(IM_LOGIN, IM_LOGOUT_REQ);
    session = {};
    dstData = {};
    tBattleLog.clear();
    tChats = {};
    nMaxLogCount = 30;
}

// ---- Logging in

void chat_data::initYaya() {
    if (!session.bYayaInit && g_yayaIM->initYYIM(g->nYayaApplication)) session.bYayaInit = login();
}

// An earlier login holds until the service has answered this one.
bool chat_data::login() {
    const auto nServerId = data_manager->UserData.getLastServersId().value_or(1);
    const auto* pServer = data_manager->ServerListData.getServersData(nServerId);
    const nlohmann::ordered_json account{{"uid", std::to_string(gAccount->nUserId)}, {"nickname", gAccount->strUserName}};
    session.sChannelTeam = std::to_string(gAccount->nTeamId);
    std::vector<std::string> tChannels{session.sChannelWorld};
    if (gAccount->nTeamId != 0) tChannels.push_back(session.sChannelTeam);
    return sendCommand(IM_LOGIN, IM_THIRD_LOGIN_REQ, slot(x11002::tt, account.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace)),
                       slot(x11002::pgameServiceID, std::to_string(pServer && pServer->nServersChat ? *pServer->nServersChat : nServerId)),
                       slot(x11002::wildCard, tChannels), slot(x11002::readstatus, std::uint8_t{1}));
}

// Who has come into a guild, or out of one, hears the right one.
void chat_data::changeChannels() {
    if (!session.bYayaInit || session.sChannelTeam == std::to_string(gAccount->nTeamId)) return;
    tChats[CDT_TEAM].clear();
    login();
    sendEvent(ChatDataUpdate{CDT_TEAM});
}

std::string chat_data::channelOf(int eType) const { return eType == CDT_WORLD ? session.sChannelWorld : eType == CDT_TEAM ? session.sChannelTeam : ""; }
int chat_data::typeOf(std::string_view strChannel) const { return strChannel == session.sChannelWorld ? CDT_WORLD : strChannel == session.sChannelTeam ? CDT_TEAM : 0; }

// ---- What the service says

void chat_data::process_yaya(int nChannel, int nCommand, const std::vector<std::string>& tParams) {
    const answer from(tParams);
    if (!session.bYayaInit) return;          // meant for the player who has left
    if (nChannel == IM_LOGIN) process_yaya_login(nCommand, from);
    if (nChannel == IM_CHAT) process_yaya_chat(nCommand, from);
    if (nChannel == IM_CHANNEL) process_yaya_channel(nCommand, from);
    if (nChannel == IM_CLOUND) process_yaya_clound(nCommand, from);
}

void chat_data::process_yaya_login(int nCommand, const answer& from) {
    if (nCommand == IM_NET_STATE_NOTIFY) session.bNetConnect = from.number(1) == yv_net_connect;
    if (nCommand != IM_THIRD_LOGIN_RESP) return;
    session.bYayaLogin = from.number(1) == 0;
    if (session.bYayaLogin) gAccount->nYayaId = from.number(2);
    print(text("messaging login: ", from.number(1)));
}

void chat_data::process_yaya_chat(int nCommand, const answer& from) {
    if (nCommand == IM_CHATT_FRIEND_RESP) settle(CDT_PRIVATE, from.text(7), from.number(1) == 0);
    if (nCommand != IM_CHAT_FRIEND_NOTIFY) return;
    auto entry = heard(nCommand, from.number(1), from.text(2), from.text(5), from.text(7));
    entry.sendtime = from.text(3);
    addPrivateLog(std::move(entry));
}

void chat_data::process_yaya_channel(int nCommand, const answer& from) {
    if (nCommand == IM_CHANNEL_LOGIN_RESP) {
        session.bChannelLogin = from.number(1) == 0;
        if (!session.bChannelLogin) return print(text("messaging channels: ", from.number(1)));
        for (const int eType : {CDT_WORLD, CDT_TEAM}) sendHistoryReq(eType, true);
        for (const auto& unread : std::exchange(session.privateReqInfo, {})) sendPrivateReq(unread.id, -unread.unread);
    }
    if (nCommand == IM_CHANNEL_SENDMSG_RESP) settle(typeOf(from.text(4)), from.text(5), from.number(1) == 0);
    if (nCommand == IM_CHANNEL_MESSAGE_NOTIFY)
        if (const int eType = typeOf(from.text(6))) add(eType, heard(nCommand, from.number(1), from.text(3), from.text(2), from.text(4)), false);
    if (nCommand == IM_CHANNEL_HISTORY_MSG_RESP) {
        const int eType = typeOf(from.text(8));
        if (eType == 0) return;
        auto entry = heard(nCommand, from.number(3), from.text(5), from.text(4), from.text(6));
        entry.index = std::max<std::int64_t>(from.number(1), 0);
        entry.sendtime = from.text(2);
        // From its lowest number on the log has everything. Asked for twice, that comes once more, with what was heard meanwhile.
        const bool bHeld = std::ranges::any_of(tChats[eType], [&](const auto& line) { return line.isNumbered() && line.index <= entry.index; });
        if (!bHeld && !findInHistory(eType, entry)) add(eType, std::move(entry), true);
    }
}

void chat_data::process_yaya_clound(int nCommand, const answer& from) {
    if (nCommand == IM_CLOUDMSG_NOTIFY && from.text(1) == CLOUDMSG_FRIEND && from.number(2) != 0 && from.number(6) > 0)
        session.privateReqInfo.push_back({from.number(2), from.number(6)});
    if (nCommand == IM_CLOUDMSG_LIMIT_RESP && from.number(1) != 0) print(text("stored messages: ", from.number(1)));
    if (nCommand != IM_CLOUDMSG_LIMIT_NOTIFY) return;
    auto entry = heard(nCommand, from.number(1), from.text(2), from.text(5), from.text(6));
    entry.sendtime = from.text(3);
    addPrivateLog(std::move(entry));
}

// What was said before the first history came is part of it: such a line only gets its number. The history comes backwards, so
// once it has brought a line that nobody here has heard, all others are older, too.
bool chat_data::findInHistory(int eType, const chatLogEntry& entry) {
    auto& tLog = tChats[eType];
    if (!tLog.empty() && tLog.front().cmdid == entry.cmdid) return false;
    const auto isMeant = [&](const chatLogEntry& line) {
        return !line.isNumbered() && line.bSend && line.nYayaId.value_or(gAccount->nYayaId) == entry.nYayaId && data_manager->IllegalTextManager.checkillegalTexts(line.text) == entry.text;
    };
    auto tBackwards = tLog | std::views::reverse;
    const auto it = std::ranges::find_if(tBackwards, isMeant);
    if (it == tBackwards.end()) return false;
    it->index = entry.index;
    return true;
}

// A line of somebody else's. Who he is at the game server is only what he claims: his id at the service keeps the first one.
chatLogEntry chat_data::heard(int nCommand, std::int64_t nYayaId, std::string strName, std::string strText, std::string_view strExtension) {
    chatLogEntry entry{.cmdid = nCommand, .name = std::move(strName), .text = data_manager->IllegalTextManager.checkillegalTexts(std::move(strText)), .nYayaId = nYayaId};
    entry.readSender(strExtension);
    if (nYayaId != 0 && entry.userid != userId{} && session.tUsers.try_emplace(nYayaId, entry.userid).first->second != entry.userid) entry.userid = {};
    return entry;
}

// An answer names its line by the text: it means the oldest one that still waits.
void chat_data::settle(int eType, std::string_view strText, bool bSent) {
    const int nKind = eType == CDT_PRIVATE ? IM_CHATT_FRIEND_RESP : IM_CHANNEL_SENDMSG_RESP;
    auto& tLog = tChats[eType];
    const auto it = std::ranges::find_if(tLog, [&](const auto& entry) { return entry.cmdid == nKind && !entry.bAnswered && entry.text == strText; });
    if (it == tLog.end()) return;
    it->bAnswered = true, it->bSend = bSent;
    if (!bSent) sendEvent(ChatDataUpdate{eType});
}

// ---- What the player asks and says

bool chat_data::checkLogin() const {
    if (session.bYayaLogin && session.bChannelLogin) return true;
    sendEvent(ShowSimpleNoticeWindow{session.bYayaLogin ? "频道登陆失败！" : "呀呀登陆失败！"});
    return false;
}

// The lines before the oldest one that is held, as many as the log has room for. One without a number has nothing before it, unless
// it was said while the channel was being joined.
void chat_data::sendHistoryReq(int eType, bool bJoined) {
    if (!checkLogin()) return;
    const auto& tLog = tChats[eType];
    const bool bFirst = tLog.empty() || (bJoined && std::ranges::none_of(tLog, &chatLogEntry::isNumbered));
    const auto nIndex = bFirst ? 0 : tLog.front().index - 1;
    if (!bFirst && nIndex <= 0) return;
    auto nCount = std::min<std::int64_t>(nHisLogMaxCount, static_cast<std::int64_t>(nMaxChatCount - tLog.size()));
    if (nIndex > 0) nCount = std::min(nCount, nIndex);
    if (nCount > 0) sendCommand(IM_CHANNEL, IM_CHANNEL_HISTORY_MSG_REQ, slot(x16005::index, static_cast<std::uint32_t>(nIndex)), slot(x16005::count, static_cast<int>(-nCount)), slot(x16005::wildcard, channelOf(eType)));
}

void chat_data::sendPrivateReq(std::int64_t nYayaId, std::int64_t nLimit) const {
    if (checkLogin()) sendCommand(IM_CLOUND, IM_CLOUDMSG_LIMIT_REQ, slot(x15003::source, std::string(CLOUDMSG_FRIEND)), slot(x15003::id, static_cast<std::uint32_t>(nYayaId)), slot(x15003::index, std::uint32_t{0}), slot(x15003::limit, static_cast<int>(nLimit)));
}

bool chat_data::findTarget() {
    for (const auto& entry : tChats[CDT_PRIVATE] | std::views::reverse)
        if (dstData.nYayaId == 0 && entry.nYayaId.value_or(0) != 0 && entry.nYayaId != gAccount->nYayaId) dstData = {*entry.nYayaId, entry.name};
    return dstData.nYayaId != 0;
}

// The service never sends a player his own lines, so they go into the log here. One that it refuses at once has failed.
void chat_data::sendText(int eType, const std::string& strText) {
    const auto strExtension = text("userid:", gAccount->nUserId, ",teamid:", eType == CDT_TEAM ? gAccount->nTeamId : 0);
    if (eType == CDT_PRIVATE) {
        const bool bSent = sendCommand(IM_CHAT, IM_CHAT_FRIEND_TEXT_REQ, slot(x14000::userid, static_cast<std::uint32_t>(dstData.nYayaId)), slot(x14000::data, strText), slot(x14000::ext, strExtension), slot(x14000::flag, std::string()));
        return addPrivateLog({.cmdid = IM_CHATT_FRIEND_RESP, .name = dstData.name, .text = strText, .bSend = bSent, .bAnswered = !bSent});
    }
    const bool bSent = sendCommand(IM_CHANNEL, IM_CHANNEL_TEXTMSG_REQ, slot(x16002::textMsg, strText), slot(x16002::wildCard, channelOf(eType)), slot(x16002::expand, strExtension));
    add(eType, {.cmdid = IM_CHANNEL_SENDMSG_RESP, .name = gAccount->strUserName, .text = strText, .bSend = bSent, .bAnswered = !bSent}, false);
}
