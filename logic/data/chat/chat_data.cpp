/*
 * Keeps the chat logs and the battle log within their limits and sends an event on each addition,
 * so that windows read them anew. The battle log has its own list: tChats ends before CDT_BATTLE,
 * so eType must stay below that.
 */
#include "logic/data/chat/chat_data.h"

#include "logic/account.h"
#include "logic/text/split_string.h"

#include <algorithm>

void chatLogEntry::readSender(std::string_view strExtension) {
    const auto tParts = splitStringNested(strExtension, ',', ':');
    // Goes by position, not by key: the first pair gives the user and the second the team. With
    // another shape both fields stay as they were.
    if (tParts.size() != 2 || tParts[0].size() < 2 || tParts[1].size() < 2) return;
    userid = ::userId{toNumber<std::int64_t>(tParts[0][1]).value_or(0)};
    teamid = toNumber<std::int64_t>(tParts[1][1]).value_or(0);
}

std::vector<chatLogEntry> chat_data::getSenders(int eType) const {
    std::vector<chatLogEntry> tSenders;
    for (const auto& entry : tChats[eType]) {
        // The player's own lines carry no nYayaId when written here, but come back from the
        // history with his user id, so both are checked.
        const bool bOther = entry.userid != userId{} && entry.nYayaId && entry.userid != userId{gAccount->nUserId};
        if (bOther && std::ranges::find(tSenders, entry.userid, &chatLogEntry::userid) == tSenders.end()) tSenders.push_back(entry);
    }
    return tSenders;
}

void chat_data::addBattleLog(std::vector<std::string> tLines, bool bReplace) {
    constexpr std::size_t nAlike = 12;       // bytes: four characters
    const auto beginning = [](const std::string& str) { return std::string_view(str).substr(0, nAlike); };
    // Lines shorter than nAlike are compared whole. With either side empty there is nothing to
    // replace, and the lines are appended.
    bReplace = bReplace && !tLines.empty() && !tBattleLog.empty() && beginning(tLines.front()) == beginning(tBattleLog.back());
    // Has to go out before the lines are moved into the log below.
    sendEvent(BattleLogLines{tLines, bReplace});
    if (bReplace) tBattleLog.back() = std::move(tLines.front());
    else std::ranges::move(tLines, std::back_inserter(tBattleLog));
    // Drops from the front: of 12 lines with a limit of 10 the two oldest go.
    if (tBattleLog.size() > nMaxLogCount) tBattleLog.erase(tBattleLog.begin(), tBattleLog.end() - static_cast<std::ptrdiff_t>(nMaxLogCount));
    sendEvent(ChatDataUpdate{CDT_BATTLE});
}

// A full log takes no more of the past.
void chat_data::add(int eType, chatLogEntry entry, bool bPrev) {
    auto& tLog = tChats[eType];
    // Taken before the erase, which would make a full log look as if it had room. At the limit a
    // new line pushes out the oldest one, while an older line is dropped and only the update is
    // sent.
    const bool bFull = tLog.size() >= nMaxChatCount;
    if (bFull && !bPrev) tLog.erase(tLog.begin());
    if (!bFull || !bPrev) tLog.insert(bPrev ? tLog.begin() : tLog.end(), std::move(entry));
    sendEvent(ChatDataUpdate{eType});
    if (bPrev && !bFull && eType != CDT_PRIVATE) sendEvent(ChatDataHistroyResp{eType});
}
