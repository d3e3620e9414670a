#pragma once
#include "logic/network/network.h"

// The way in: the version check, the login, and the first role of an account on a server.

// CODE_OLD_VERSION sends the player to the shop for a new version; whatever else comes lets him go on.
struct onCheckVersion {
    static constexpr std::string_view service = "ZkMain.Version";
    int nServerId = 0;                       // chooses the server; 0 keeps the one chosen before
    std::string sVersion = "1.0.0";
    void write(requestText& text) const;
    void read(const replyView&) const {}
};

// Fills the player's whole state. CODE_NO_ROLE: the account has no role there yet; onCreate goes on in the same session.
struct onLogin {
    static constexpr std::string_view service = "ZkMain.AutoLogin";
    static constexpr auto packed = packedReply::login;
    int nServerId = 0;
    int nChannelId = 0, nPlatfromId = 0;
    std::string strAccountId{}, strDeviceId{}, strDeviceOsVer{}, strDeviceType{}, strDeviceIFAID{};
    void write(requestText& text) const;
    void always(int nCode, const replyView& reply) const;
    std::optional<userId> read(const replyView& reply) const;    // a reply without a player is none
};

enum class accountDeed { create };           // one at a time

struct onCreate {
    static constexpr std::string_view service = "ZkMain.AddUser";
    static constexpr auto packed = packedReply::login;
    std::string strUserName{};
    int nRaceId = 0;
    accountDeed once() const { return accountDeed::create; }
    void write(requestText& text) const;
    std::optional<userId> read(const replyView& reply) const;
};
