#pragma once
#include "logic/events/chat.h"
#include "logic/events/event_owner.h"
#include "logic/text/yaya.h"

#include <array>
#include <map>

// One line of a chat.
struct chatLogEntry {
    int cmdid = 0;                           // what kind of line it is: the message under which it came; for the player's own ones, their answer
    std::string name;                        // who wrote it; for the player's own private lines, to whom
    std::string text;
    std::string sendtime;                    // seconds since 1970 or "2026-3-5 9:07:00"; empty when nobody said it
    bool bSend = true;                       // false: the service could not deliver it
    bool bAnswered = false;                  // the service has said what became of this own line
    std::int64_t index = 0;                  // its number in the channel's history
    std::optional<std::int64_t> nYayaId;     // the sender's id at the messaging service
    userId userid{};                         // the sender, none for the player's own lines
    std::int64_t teamid = 0;

    bool isNumbered() const { return index != 0; }
    void readSender(std::string_view strExtension);   // "userid:501,teamid:7", which every client sends along
};

// What the chat panels show: the story of the battles, and the private, guild and world chat. Windows read a log anew whenever
// it has changed. The chats come from the messaging service, at which the player logs in when he enters the city.
class chat_data final : public eventOwner {
public:
    chat_data();
    ~chat_data() override { release(); }
    void clear();                            // back to the login

    const std::vector<std::string>& getBattleLog() const { return tBattleLog; }
    const std::vector<chatLogEntry>& getLogList(int eType) const { return tChats[eType]; }
    std::vector<chatLogEntry> getSenders(int eType) const;   // the first line of each other player
    // With bReplace a line takes the place of the last one, if both begin alike.
    void addBattleLog(std::vector<std::string> tLines, bool bReplace = false);
    void addPrivateLog(chatLogEntry entry, bool bPrev = false) { add(CDT_PRIVATE, std::move(entry), bPrev); }
    void addTeamLog(chatLogEntry entry, bool bPrev = false) { add(CDT_TEAM, std::move(entry), bPrev); }
    void addWorldLog(chatLogEntry entry, bool bPrev = false) { add(CDT_WORLD, std::move(entry), bPrev); }

    // ---- The session at the messaging service, in chat_session.cpp

    void initYaya();                         // starts it, once a stay in the main scene
    bool isYayaAccountLogin() const { return session.bYayaLogin; }
    bool isYayaChannelLogin() const { return session.bChannelLogin; }
    void process_yaya(int nChannel, int nCommand, const std::vector<std::string>& tParams);
    void sendHistoryReq(int eType, bool bJoined = false);    // asks for older lines; bJoined: the channel is new
    void sendText(int eType, const std::string& strText);
    // To whom private lines go: whom the player has chosen, else who wrote to him last.
    struct privateTarget { std::int64_t nYayaId = 0; std::string name; } dstData;
    bool findTarget();

private:
    class answer;
    void add(int eType, chatLogEntry entry, bool bPrev);   // bPrev: an older line, in front

    bool login();
    void changeChannels();
    void process_yaya_login(int nCommand, const answer& from);
    void process_yaya_chat(int nCommand, const answer& from);
    void process_yaya_channel(int nCommand, const answer& from);
    void process_yaya_clound(int nCommand, const answer& from);
    void sendPrivateReq(std::int64_t nYayaId, std::int64_t nLimit) const;
    bool checkLogin() const;
    std::string channelOf(int eType) const;
    int typeOf(std::string_view strChannel) const;
    chatLogEntry heard(int nCommand, std::int64_t nYayaId, std::string strName, std::string strText, std::string_view strExtension);
    bool findInHistory(int eType, const chatLogEntry& entry);
    void settle(int eType, std::string_view strText, bool bSent);

    std::size_t nMaxChatCount = 100, nMaxLogCount = 10;
    std::vector<std::string> tBattleLog;
    std::array<std::vector<chatLogEntry>, CDT_BATTLE> tChats;

    struct unreadMessages { std::int64_t id = 0, unread = 0; };
    struct {
        bool bYayaInit = false, bNetConnect = false, bYayaLogin = false, bChannelLogin = false;
        std::string sChannelWorld = "1", sChannelTeam = "0";
        std::vector<unreadMessages> privateReqInfo;        // they wait for the channels
        std::map<std::int64_t, userId> tUsers;             // whom each id at the service has named first
    } session;
};
