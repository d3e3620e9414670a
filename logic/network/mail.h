#pragma once
#include "logic/ids.h"
#include "logic/network/network.h"
#include "logic/text/gains.h"

// The player's mails. The lists are in mailData; "SocietyMailRemove" says that one has left them.

void removeMail(mailId id);                                      // from the lists, once the server has taken it

struct onMailInfo {
    static constexpr std::string_view service = "ZkOther.MailInfo";
    void read(const replyView& reply) const;
};

// Claims what a mail brought.
struct onMailReward {
    static constexpr std::string_view service = "ZkOther.MailReward";
    mailId id{};
    mailId once() const { return id; }
    void write(requestText& text) const { text.add("MailId", id); }
    rewardResult read(const replyView& reply) const;
};

struct onMailRemove {
    static constexpr std::string_view service = "ZkOther.MailRemove";
    mailId id{};
    mailId once() const { return id; }
    void write(requestText& text) const { text.add("MailId", id); }
    void read(const replyView& reply) const;
};

// How many mails wait at the server.
struct onMailNumber {
    static constexpr std::string_view service = "ZkOther.MailNumber";
    int read(const replyView& reply) const { return reply.number<int>("Number"); }
};
