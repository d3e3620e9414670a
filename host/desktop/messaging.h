#pragma once
#include "host/host.h"

#include <deque>
#include <functional>
#include <map>
#include <set>

class desktopHost;

// Stands in for the messaging service (its words are in logic/text/yaya.h): accounts, channels that remember what was said,
// and private messages that wait for whoever is away. The game has one account at a time; others speak through say and whisper.
class messagingService final : public hostMessaging {
public:
    explicit messagingService(desktopHost& host) : host(host) {}

    bool initYYIM(int) override { return bStarts; }
    int yvpacket_get_parser() override;
    void parser_set_string(int nPacket, int nSlot, std::string_view str) override;
    void parser_set_uint8(int nPacket, int nSlot, std::uint8_t n) override { parser_set_string(nPacket, nSlot, std::to_string(n)); }
    void parser_set_uint32(int nPacket, int nSlot, std::uint32_t n) override { parser_set_string(nPacket, nSlot, std::to_string(n)); }
    void parser_set_integer(int nPacket, int nSlot, int n) override { parser_set_string(nPacket, nSlot, std::to_string(n)); }
    int YVIM_SendCmd(int nChannel, int nCommand, int nPacket) override;

    void step();                             // carries out what was asked for long enough ago, one after the other
    double fAnswerTime = 0;                  // seconds that this takes, at least until the next step

    // A player of a game server, by the number that he has there.
    struct person {
        std::int64_t nUserId = 0;
        std::string strName;
        std::int64_t nTeamId = 0;
        std::string strServer = "1";
    };
    // He speaks in a channel, as if it were so many seconds ago; or to somebody alone.
    void say(const person& from, const std::string& strChannel, const std::string& strText, double fAgo = 0);
    void whisper(const person& from, std::int64_t nToUserId, const std::string& strText);
    // What the game's player says: in a channel, or to somebody alone.
    struct spoken {
        std::int64_t nUserId = 0;
        std::string strChannel;
        std::int64_t nToUserId = 0;
    };
    std::function<void(const spoken&)> onSpoken;

    // What tests do to it.
    bool bStarts = true, bSilent = false;    // it starts; it never answers
    std::set<int> tRefused;                  // commands that it doesn't take
    std::set<int> tFailing;                  // answers of which the next one is a failure

private:
    struct packet {
        std::multimap<int, std::string> tSlots;
        std::string operator[](int nSlot) const;
    };
    struct command {
        double fDue;
        int nCommand, nLogouts;              // logouts before it
        packet asked;
    };
    struct message {
        std::int64_t nIndex, nTime;
        std::uint32_t nFrom;
        std::string strName, strText, strExtension;
    };
    struct channel {
        std::int64_t nLast = 0;
        std::deque<message> tMessages;
    };
    struct account {
        std::int64_t nUserId = 0;
        std::map<std::uint32_t, std::deque<message>> tUnread;   // by who wrote
    };
    struct login {
        std::uint32_t nId = 0;
        std::string strName, strServer;
        std::set<std::string> tChannels;
        int nLogouts = 0;                    // when it began
    };

    void run(int nCommand, const packet& asked);
    void logIn(const packet& asked);
    void sendInChannel(const packet& asked);
    void sendHistory(const packet& asked);
    void sendPrivately(const packet& asked);
    void sendUnread(const packet& asked);
    std::uint32_t idOf(std::int64_t nUserId);
    message& keep(const std::string& strServer, const std::string& strChannel, message said);
    void deliver(std::uint32_t nTo, message said);
    bool isOnline() const { return current && current->nLogouts == nLogouts; }
    template <class... Param> void answer(int nChannel, int nCommand, const Param&... params);

    desktopHost& host;
    std::map<int, packet> tPackets;
    std::deque<command> tCommands;
    int nPackets = 0;
    std::map<std::uint32_t, account> tAccounts;
    std::map<std::pair<std::string, std::string>, channel> tChannels;   // by game server and channel text
    std::optional<login> current;
    int nLogouts = 0, nAsked = 0;            // logouts so far, and when the command that is being answered was given
};
