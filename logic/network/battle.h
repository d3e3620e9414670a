#pragma once
#include "logic/network/network.h"
#include "logic/text/battle_info.h"
#include "logic/time.h"

// Fights, which the server works out, and what belongs to the idle ones. A fight's gains are paid out when its replay is over;
// everything else is paid and credited when the answer comes.

struct onGetBattleInfo {
    int nMapId = 0;
    void write(requestText& text) const { text.add("MapId", nMapId); }
    battleRecord read(const replyView& reply) const;
};
struct onHangUp : onGetBattleInfo {
    static constexpr std::string_view service = "ZkMain.HangUp";
    static constexpr auto packed = packedReply::battle;
};
struct onHangUpBoss : onGetBattleInfo {
    static constexpr std::string_view service = "ZkMain.HangUpBoss";
};

// The fight that a mail holds.
struct onMailWarData {
    static constexpr std::string_view service = "ZkOther.MailWarData";
    mailId nMailId{};
    void write(requestText& text) const { text.add("MailId", nMailId); }
    battleRecord read(const replyView& reply) const;
};

// An arena challenge.
struct onGetPvpData {
    static constexpr std::string_view service = "ZkMain.RacePk";
    userId nUserId{};
    int nRank = 0;
    void write(requestText& text) const { text.add("UserId", nUserId), text.add("Rank", nRank); }
    battleRecord read(const replyView& reply) const;
};

struct onLeague {
    static constexpr std::string_view service = "ZkMain.League";
    battleRecord read(const replyView& reply) const;
};

struct onMirrorPk {
    static constexpr std::string_view service = "ZkMain.MirrorAttack";
    userId nMirrorId{};
    void write(requestText& text) const { text.add("OtherId", nMirrorId); }
    battleRecord read(const replyView& reply) const;
};

struct onScufflePk {
    static constexpr std::string_view service = "ZkMain.ScufflePk";
    userId nUserId{};
    void write(requestText& text) const { text.add("UserId", nUserId); }
    battleRecord read(const replyView& reply) const;
};
// The same when only the outcome counts.
struct onScuffleSkip : onScufflePk {
    userId once() const { return nUserId; }
    void write(requestText& text) const { onScufflePk::write(text), text.add("Skip", 1); }
};

// ---- Around the idle battles

enum class idleDeed { fast, buyBoss };           // one of each at a time
enum class sweptMap {};

// What the next one costs, if it is asked for at this time. The supreme card makes both free.
std::int64_t getFastBattleCost(std::int64_t nTime = now());
std::int64_t getBossCost(std::int64_t nTime = now());

// Two hours at once.
struct onHangUpFast {
    static constexpr std::string_view service = "ZkMain.HangUpFast";
    idleDeed once() const { return idleDeed::fast; }
    offlineRecord read(const replyView& reply) const;
};

// The gains of a boss that was beaten before, without a fight. It uses up a challenge.
struct onSweep {
    static constexpr std::string_view service = "ZkMain.Sweep";
    int nMapId = 0;
    sweptMap once() const { return sweptMap{nMapId}; }
    void write(requestText& text) const { text.add("MapId", nMapId); }
    rewardResult read(const replyView& reply) const;
};

// One more boss challenge for today.
struct onBuyBoss {
    static constexpr std::string_view service = "ZkMain.BuyBoss";
    idleDeed once() const { return idleDeed::buyBoss; }
    void read(const replyView& reply) const;
};

// Which finds are sold at once: one bit for each quality.
struct onBattleSetting {
    static constexpr std::string_view service = "ZkMain.UserConfig";
    int nData = 0;
    void write(requestText& text) const { text.add("ConfigData", "_" + std::to_string(nData)); }
    void read(const replyView& reply) const;
};
