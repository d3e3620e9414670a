#pragma once
#include "logic/events/chat.h"

#include <array>

// What kind of line it is: the command of the messaging service under which it came. The player's own lines carry the one that
// answers them.
enum chatLineKind {
    IM_CHATT_FRIEND_RESP = 0x14003, IM_CHAT_FRIEND_NOTIFY, IM_CLOUDMSG_LIMIT_NOTIFY = 0x15005,
    IM_CHANNEL_SENDMSG_RESP = 0x16003, IM_CHANNEL_MESSAGE_NOTIFY, IM_CHANNEL_HISTORY_MSG_RESP = 0x16006
};

// One line of a chat.
struct chatLogEntry {
    int cmdid = 0;
    std::string name;                        // who wrote it; for the player's own private lines, to whom
    std::string text;
    std::string sendtime;                    // seconds since 1970 or "2026-3-5 9:07:00"; empty when nobody said it
    bool bSend = true;                       // false: the service could not deliver it
    std::int64_t index = 0;                  // its number in the channel's history
    std::optional<std::int64_t> nYayaId;     // the sender's id at the messaging service
    userId userid{};                         // the sender, none for the player's own lines
    std::int64_t teamid = 0;

    void readSender(std::string_view strExtension);   // "userid:501,teamid:7", which every client sends along
};

// What the chat panels show: the story of the battles, and the private, guild and world chat. Windows read a log anew whenever
// it has changed.
class chat_data {
public:
    void clear();                            // back to the login

    const std::vector<std::string>& getBattleLog() const { return tBattleLog; }
    const std::vector<chatLogEntry>& getLogList(int eType) const { return tChats[eType]; }
    // With bReplace a line takes the place of the last one, if both begin alike.
    void addBattleLog(std::vector<std::string> tLines, bool bReplace = false);
    void addPrivateLog(chatLogEntry entry, bool bPrev = false) { add(CDT_PRIVATE, std::move(entry), bPrev); }
    void addTeamLog(chatLogEntry entry, bool bPrev = false) { add(CDT_TEAM, std::move(entry), bPrev); }
    void addWorldLog(chatLogEntry entry, bool bPrev = false) { add(CDT_WORLD, std::move(entry), bPrev); }
    // The player's first own line with that text.
    chatLogEntry* getPrivateLog(std::string_view strText) { return find(CDT_PRIVATE, IM_CHATT_FRIEND_RESP, strText); }
    chatLogEntry* getTeamLog(std::string_view strText) { return find(CDT_TEAM, IM_CHANNEL_SENDMSG_RESP, strText); }
    chatLogEntry* getWorldLog(std::string_view strText) { return find(CDT_WORLD, IM_CHANNEL_SENDMSG_RESP, strText); }

    struct { std::int64_t nYayaId = 0; std::string name; } dstData;   // to whom private lines go

    void process_yaya(int, int, const std::vector<std::string>&) {}
    void sendHistoryReq(int) {}              // asks the messaging service for older lines

private:
    void add(int eType, chatLogEntry entry, bool bPrev);   // bPrev: an older line, in front
    chatLogEntry* find(int eType, int nKind, std::string_view strText);

    std::size_t nMaxChatCount = 100, nMaxLogCount = 10;
    std::vector<std::string> tBattleLog;
    std::array<std::vector<chatLogEntry>, CDT_BATTLE> tChats;
};
