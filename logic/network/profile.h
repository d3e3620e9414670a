#pragma once
#include "logic/network/network.h"
#include "logic/network/read_player.h"

// Other players.

// Who has written: the chat knows its own numbers of them, the game server knows the rest.
struct chatUser {
    userId UserId{};
    std::int64_t nYayaId = 0;
};
struct userBrief {
    userId UserId{};
    std::string UserName{};
    int Level = 0, RaceId = 0;
    std::optional<std::int64_t> nYayaId{};
};
struct onGetUserBrief {
    static constexpr std::string_view service = "ZkMain.ChatUser";
    std::vector<chatUser> tUsers{};
    void write(requestText& text) const;
    std::vector<userBrief> read(const replyView& reply) const;
};

struct onGetUserInfo {
    static constexpr std::string_view service = "ZkMain.UserInfo";
    userId id{};
    void write(requestText& text) const { text.add("UserId", id); }
    otherPlayer read(const replyView& reply) const { return parseUserInfo2(reply); }
};
