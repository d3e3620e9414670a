#pragma once
#include "logic/network/network.h"
#include "logic/network/read_rank.h"

// Team wars: five fighters a team, twice a day. The server makes the teams and fights the battles.

// Of each of these, one at a time.
enum class warDeed { registration, members };
enum class memberToReject : std::int64_t {};                     // and of each member

struct teamInfo {
    bool bWarRegistered = false, bCaptain = false, bTeam = false;
    std::int64_t time = 0;                                       // of the registration, in milliseconds
};
struct onWarInfo {
    static constexpr std::string_view service = "ZkOther.WarInfo";
    teamInfo read(const replyView& reply) const;
};

struct onWarRegistered {
    static constexpr std::string_view service = "ZkOther.WarRegistered";
    warDeed once() const { return warDeed::registration; }
    void read(const replyView&) const {}
};

// Takes the registration back, or leaves the team.
struct onWarLogout {
    static constexpr std::string_view service = "ZkOther.WarLogout";
    warDeed once() const { return warDeed::registration; }
    void read(const replyView&) const {}
};

// ---- The team

struct warTeam {
    std::vector<rankPlayer> memberData{};
    std::optional<rankPlayer> captainData{};
};
// Founds it, with the player as its captain.
struct onWarTeam {
    static constexpr std::string_view service = "ZkOther.WarTeam";
    warDeed once() const { return warDeed::registration; }
    warTeam read(const replyView& reply) const;
};

struct onWarTeamShow {
    static constexpr std::string_view service = "ZkOther.WarTeamShow";
    warTeam read(const replyView& reply) const;
};

// Fills its empty places.
struct onWarTeamAppend {
    static constexpr std::string_view service = "ZkOther.WarTeamAppend";
    warDeed once() const { return warDeed::members; }
    warTeam read(const replyView& reply) const;
};

struct onWarTeamReject {
    static constexpr std::string_view service = "ZkOther.WarTeamReject";
    userId id{};
    memberToReject once() const { return memberToReject{static_cast<std::int64_t>(id)}; }
    void write(requestText& text) const { text.add("WarUserId", id); }
    void read(const replyView& reply) const;
};
