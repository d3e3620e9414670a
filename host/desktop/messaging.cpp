/*
 * Packets are filled slot by slot, handed over with a command, and wait in a queue until step
 * carries them out in the order given. run picks the handler, which works on the accounts, the
 * channels and the current login, and reports through answer to app_YVMsgProcess. A count of
 * logouts ties this together: it is stored with a command and with a login, and once it no longer
 * matches, the answers are dropped. say and whisper bring in other people's words without going
 * through the queue.
 */
#include "host/desktop/messaging.h"

#include "host/desktop/desktop_host.h"
#include "logic/text/split_string.h"
#include "logic/text/text.h"
#include "logic/text/yaya.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace {

constexpr std::size_t nHistory = 300;        // messages that a channel remembers
constexpr std::int64_t nUnreadPull = 20;     // stored messages that one pull brings at most

std::string extensionOf(const messagingService::person& one) { return text("userid:", one.nUserId, ",teamid:", one.nTeamId); }

} // namespace

// A slot that was never set reads as an empty string. For a slot that was filled several times
// this gives one value, so logIn takes its channels with equal_range instead.
std::string messagingService::packet::operator[](int nSlot) const {
    const auto it = tSlots.find(nSlot);
    return it == tSlots.end() ? "" : it->second;
}

int messagingService::yvpacket_get_parser() {
    tPackets[++nPackets];
    return nPackets;
}
void messagingService::parser_set_string(int nPacket, int nSlot, std::string_view str) {
    // Adds to the slot and replaces nothing, which is how a packet names several channels. An
    // unknown packet number is ignored.
    if (const auto it = tPackets.find(nPacket); it != tPackets.end()) it->second.tSlots.emplace(nSlot, str);
}

// What was asked before a logout is done, but nobody hears of it any more.
int messagingService::YVIM_SendCmd(int, int nCommand, int nPacket) {
    // The packet is taken out even if the command is then refused, so its number works for one
    // command.
    const auto asked = tPackets.extract(nPacket);
    if (!asked || tRefused.contains(nCommand)) return -1;
    // Counted when the logout is asked for, not when it runs: a login given at count 0 and
    // followed by a logout runs with nAsked 0 against nLogouts 1, and stays unanswered.
    if (nCommand == IM_LOGOUT_REQ) ++nLogouts;
    tCommands.push_back({host.clock.processorSeconds() + fAnswerTime, nCommand, nLogouts, asked.mapped()});
    return 0;
}

void messagingService::step() {
    // The size is read once, so a command that a handler of the game adds while being answered
    // waits for the next step, even if fAnswerTime is 0.
    for (auto n = tCommands.size(); n > 0 && tCommands.front().fDue <= host.clock.processorSeconds(); --n) {
        const auto given = std::move(tCommands.front());
        tCommands.pop_front();
        nAsked = given.nLogouts;
        run(given.nCommand, given.asked);
        // Outside a command the two counts agree again, which say and whisper need to get through
        // answer.
        nAsked = nLogouts;
    }
}

template <class... Param> void messagingService::answer(int nChannel, int nCommand, const Param&... params) {
    if (nAsked == nLogouts && !bSilent) app_YVMsgProcess(nChannel, nCommand, {text(params)...});
}

void messagingService::run(int nCommand, const packet& asked) {
    if (nCommand == IM_THIRD_LOGIN_REQ) return logIn(asked);
    if (nCommand == IM_LOGOUT_REQ) return current.reset();
    // Without a login the remaining commands are dropped without an answer.
    if (!current) return;
    if (nCommand == IM_CHANNEL_TEXTMSG_REQ) sendInChannel(asked);
    if (nCommand == IM_CHANNEL_HISTORY_MSG_REQ) sendHistory(asked);
    if (nCommand == IM_CHAT_FRIEND_TEXT_REQ) sendPrivately(asked);
    if (nCommand == IM_CLOUDMSG_LIMIT_REQ) sendUnread(asked);
}

// The same number at every login.
std::uint32_t messagingService::idOf(std::int64_t nUserId) {
    const auto it = std::ranges::find_if(tAccounts, [&](const auto& entry) { return entry.second.nUserId == nUserId; });
    if (it != tAccounts.end()) return it->first;
    // The first account gets 700001, the next 700002. This stays unique because accounts are never
    // removed.
    const auto nId = static_cast<std::uint32_t>(700'001 + tAccounts.size());
    tAccounts[nId].nUserId = nUserId;
    return nId;
}

void messagingService::logIn(const packet& asked) {
    // The old login goes first, so a failed attempt leaves nobody logged in.
    current.reset();
    // With exceptions off, bad JSON gives a discarded value that is no object; field then returns
    // empty strings and the login fails for want of a uid.
    const auto tt = nlohmann::json::parse(asked[x11002::tt], nullptr, false);
    const auto field = [&](const char* strKey) { return tt.is_object() && tt.contains(strKey) && tt[strKey].is_string() ? tt[strKey].get<std::string>() : ""; };
    const auto nUserId = toNumber<std::int64_t>(field("uid"));
    // erase returns how many it removed, so a planned failure is used up by the answer that it
    // spoils.
    if (tFailing.erase(IM_THIRD_LOGIN_RESP) || !nUserId) return answer(IM_LOGIN, IM_THIRD_LOGIN_RESP, 1, 0, "");
    current = login{idOf(*nUserId), field("nickname"), asked[x11002::pgameServiceID], {}, nAsked};
    const auto id = current->nId;
    answer(IM_LOGIN, IM_THIRD_LOGIN_RESP, 0, id, current->strName);
    // One notice per writer, with the time of the newest message. back() needs a message there,
    // which holds because sendUnread removes a writer's queue once it is empty.
    for (const auto& [nFrom, tMessages] : tAccounts[id].tUnread)
        answer(IM_CLOUND, IM_CLOUDMSG_NOTIFY, CLOUDMSG_FRIEND, nFrom, 1, tMessages.size(), tMessages.back().nTime, tMessages.size());
    if (tFailing.erase(IM_CHANNEL_LOGIN_RESP)) return answer(IM_CHANNEL, IM_CHANNEL_LOGIN_RESP, 1, "the channels are closed", "");
    const auto [begin, end] = asked.tSlots.equal_range(x11002::wildCard);
    for (auto it = begin; it != end; ++it) current->tChannels.insert(it->second);
    answer(IM_CHANNEL, IM_CHANNEL_LOGIN_RESP, 0, "", begin == end ? "" : begin->second);
}

// ---- Channels

messagingService::message& messagingService::keep(const std::string& strServer, const std::string& strChannel, message said) {
    auto& [nLast, tMessages] = tChannels[{strServer, strChannel}];
    // Numbers go on rising when old messages are dropped: the 301st gets index 301 and pushes out
    // index 1.
    said.nIndex = ++nLast;
    if (tMessages.size() >= nHistory) tMessages.pop_front();
    return tMessages.emplace_back(std::move(said));
}

void messagingService::sendInChannel(const packet& asked) {
    const auto strChannel = asked[x16002::wildCard], strText = asked[x16002::textMsg], strExtension = asked[x16002::expand];
    const bool bFails = tFailing.erase(IM_CHANNEL_SENDMSG_RESP) || !current->tChannels.contains(strChannel);
    // The index 0 is a placeholder that keep overwrites.
    if (!bFails) keep(current->strServer, strChannel, {0, static_cast<std::int64_t>(host.clock.now()), current->nId, current->strName, strText, strExtension});
    const auto nUserId = tAccounts[current->nId].nUserId;
    answer(IM_CHANNEL, IM_CHANNEL_SENDMSG_RESP, int{bFails}, "", 0, strChannel, strText, strExtension, 0);
    if (!bFails && onSpoken) onSpoken({nUserId, strChannel});
}

void messagingService::sendHistory(const packet& asked) {
    const auto strChannel = asked[x16005::wildcard];
    if (!current->tChannels.contains(strChannel)) return;
    const auto& tMessages = tChannels[{current->strServer, strChannel}].tMessages;
    auto nFrom = toNumber<std::int64_t>(asked[x16005::index]).value_or(0);
    if (nFrom == 0 && !tMessages.empty()) nFrom = tMessages.back().nIndex;
    // The count is negative to go back in time: from index 300 with -20, nDown is 280 and 300 down
    // to 281 are sent, newest first. A count of zero or more sends nothing.
    const auto nDown = nFrom + toNumber<int>(asked[x16005::count]).value_or(0);
    for (auto it = tMessages.rbegin(); it != tMessages.rend(); ++it)
        if (it->nIndex <= nFrom && it->nIndex > nDown) answer(IM_CHANNEL, IM_CHANNEL_HISTORY_MSG_RESP, it->nIndex, it->nTime, it->nFrom, it->strText, it->strName, it->strExtension, 0, strChannel);
}

void messagingService::say(const person& from, const std::string& strChannel, const std::string& strText, double fAgo) {
    // Kept whether or not the player is there to hear it. fAgo changes the time alone; the message
    // still gets the newest index.
    const auto said = keep(from.strServer, strChannel, {0, static_cast<std::int64_t>(host.clock.now() - fAgo), idOf(from.nUserId), from.strName, strText, extensionOf(from)});
    if (isOnline() && current->strServer == from.strServer && current->tChannels.contains(strChannel))
        answer(IM_CHANNEL, IM_CHANNEL_MESSAGE_NOTIFY, said.nFrom, said.strText, said.strName, said.strExtension, 0, strChannel);
}

// ---- From one to another

void messagingService::sendPrivately(const packet& asked) {
    const auto nTo = toNumber<std::uint32_t>(asked[x14000::userid]).value_or(0);
    const auto strText = asked[x14000::data], strExtension = asked[x14000::ext];
    const bool bFails = tFailing.erase(IM_CHATT_FRIEND_RESP) || !tAccounts.contains(nTo);
    // A copy, so that what follows the answer doesn't depend on current.
    const auto from = *current;
    answer(IM_CHAT, IM_CHATT_FRIEND_RESP, int{bFails}, "", 0, nTo, "", 0, strText, strExtension);
    if (bFails) return;
    deliver(nTo, {0, static_cast<std::int64_t>(host.clock.now()), from.nId, from.strName, strText, strExtension});
    if (onSpoken) onSpoken({tAccounts[from.nId].nUserId, "", tAccounts[nTo].nUserId});
}

void messagingService::whisper(const person& from, std::int64_t nToUserId, const std::string& strText) {
    deliver(idOf(nToUserId), {0, static_cast<std::int64_t>(host.clock.now()), idOf(from.nUserId), from.strName, strText, extensionOf(from)});
}

void messagingService::deliver(std::uint32_t nTo, message said) {
    // Whoever is online gets the message at once and it isn't stored; for anybody else it waits
    // under its writer until sendUnread brings it.
    if (isOnline() && current->nId == nTo) answer(IM_CHAT, IM_CHAT_FRIEND_NOTIFY, said.nFrom, said.strName, said.nTime, 0, said.strText, "", said.strExtension);
    else tAccounts[nTo].tUnread[said.nFrom].push_back(std::move(said));
}

// The newest of one peer's, oldest first. Whatever is brought counts as read.
void messagingService::sendUnread(const packet& asked) {
    const auto nFrom = toNumber<std::uint32_t>(asked[x15003::id]).value_or(0);
    // The limit comes as a negative number: -5 asks for five, -50 is cut to twenty, and a positive
    // one brings none.
    const auto nWanted = std::clamp<std::int64_t>(-toNumber<std::int64_t>(asked[x15003::limit]).value_or(0), 0, nUnreadPull);
    answer(IM_CLOUND, IM_CLOUDMSG_LIMIT_RESP, 0, "", CLOUDMSG_FRIEND, nFrom, 0, -nWanted);
    auto& tUnread = tAccounts[current->nId].tUnread;
    const auto it = tUnread.find(nFrom);
    // After a logout the notices would be dropped, so the messages must stay unread.
    if (it == tUnread.end() || nAsked != nLogouts) return;
    const auto nBrought = std::min<std::ptrdiff_t>(nWanted, std::ssize(it->second));
    // Copied and erased before the first notice goes out. Of 25 stored with 20 wanted, the oldest
    // 5 remain.
    const std::vector<message> tBrought(it->second.end() - nBrought, it->second.end());
    it->second.erase(it->second.end() - nBrought, it->second.end());
    if (it->second.empty()) tUnread.erase(it);
    for (const auto& one : tBrought) answer(IM_CLOUND, IM_CLOUDMSG_LIMIT_NOTIFY, one.nFrom, one.strName, one.nTime, 0, one.strText, one.strExtension);
}

