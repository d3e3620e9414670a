#pragma once
#include "logic/data/guild/gang_attr_data.h"
#include "logic/network/network.h"
#include "logic/text/gains.h"

// The guild. GangAttrData and the player's record follow every answer, and the events of logic/events/guild.h say so; a
// window only redraws.
//
// A refusal of onGetSelfGangData, onGangDonate, onGangSign or onBoss means that the player is in no guild any more (unless
// the code is -1): his record forgets it, and "UpdateKikoutEvent" and "ClearGangData" follow.

// Of each of these, one at a time; and one for each of the shop's goods, and for each member.
enum class gangDeed { membership, sign, donation, building, boss };
enum class gangGoods {};
enum class memberDeed : std::int64_t {};

// ---- Looking for one

struct gangRow {
    std::int64_t gangId = 0;                                     // short id
    std::string gangName;
    int gangLevel = 0, memberNumber = 0;
};
struct onGetRecommendGangData {
    static constexpr std::string_view service = "ZkAlliance.Recommend";
    std::optional<std::vector<gangRow>> read(const replyView& reply) const;
};
struct onSearchGang {
    static constexpr std::string_view service = "ZkAlliance.Search";
    std::string strGangId{};                                     // as it was typed
    void write(requestText& text) const;
    std::optional<std::vector<gangRow>> read(const replyView& reply) const;
};

struct gangRankRow {
    int gangRank = 0;
    std::int64_t gangId = 0;
    std::string gangName;
    int gangLevel = 0;
    std::string bossName;                                        // its leader
};
struct gangRankList {
    std::string selfRank;                                        // empty without one
    std::optional<std::vector<gangRankRow>> rankList;
};
struct onGetGangRankData {
    static constexpr std::string_view service = "ZkAlliance.Rank";
    gangRankList read(const replyView& reply) const;
};

// ---- In and out. "FinishCreateGang" tells that the player has a guild now, also when he joined one.

struct onJoinGang {
    static constexpr std::string_view service = "ZkAlliance.Join";
    std::int64_t nGangId = 0;                                    // short id
    gangDeed once() const { return gangDeed::membership; }
    void write(requestText& text) const;
    void read(const replyView& reply) const;
};
struct onCreateGang {
    static constexpr std::string_view service = "ZkAlliance.Create";
    std::string strGangName{};
    gangDeed once() const { return gangDeed::membership; }
    void write(requestText& text) const { text.addTyped("Name", strGangName); }
    void read(const replyView& reply) const;
};
struct onQuitGang {
    static constexpr std::string_view service = "ZkAlliance.Quit";
    gangDeed once() const { return gangDeed::membership; }
    void read(const replyView& reply) const;
};

// ---- At home

struct onGetSelfGangData {
    static constexpr std::string_view service = "ZkAlliance.Info";
    void read(const replyView& reply) const;
    void refused(int nCode) const;
};
// Once a day. The answer: what it brought.
struct onGangSign {
    static constexpr std::string_view service = "ZkAlliance.Sign";
    gangDeed once() const { return gangDeed::sign; }
    rewardResult read(const replyView& reply) const;
    void refused(int nCode) const;
};
struct onGangDonate {
    static constexpr std::string_view service = "ZkAlliance.Donation";
    int nTypeId = 1;                                             // a row of donateData
    gangDeed once() const { return gangDeed::donation; }
    void write(requestText& text) const { text.add("TypeId", nTypeId); }
    void read(const replyView& reply) const;
    void refused(int nCode) const;
};
// Buys one of its goods for contribution.
struct onStoreBuy {
    static constexpr std::string_view service = "ZkAlliance.StoreBuy";
    int nItemId = 0;                                             // of gonghuiShopItemData
    gangGoods once() const { return gangGoods{nItemId}; }
    void write(requestText& text) const { text.add("Item", nItemId); }
    void read(const replyView& reply) const;
};

// ---- For its officers; the speed-up is for everybody

struct onUpgradeGangBuilding {
    static constexpr std::string_view service = "ZkAlliance.ArchitectureUp";
    int nTypeId = EBF_HALL;
    gangDeed once() const { return gangDeed::building; }
    void write(requestText& text) const { text.add("TypeId", nTypeId); }
    void read(const replyView& reply) const;
};
struct onBuildAddSpeedUplevel {
    static constexpr std::string_view service = "ZkAlliance.Fast";
    int nTypeId = 2;                                             // the upgrade that is running, whichever building it is
    gangDeed once() const { return gangDeed::building; }
    void write(requestText& text) const { text.add("TypeId", nTypeId); }
    void read(const replyView& reply) const;
};
struct onGonghuiNotice {
    static constexpr std::string_view service = "ZkAlliance.Notice";
    std::string sNotice{};
    void write(requestText& text) const { text.addTyped("Notice", sNotice); }
    void read(const replyView& reply) const;
};
struct setGangFightValLimit {
    static constexpr std::string_view service = "ZkAlliance.Force";
    std::int64_t fightVal = 0;
    void write(requestText& text) const { text.add("ForceLimit", fightVal); }
    void read(const replyView& reply) const;
};
struct onGonghuiReject {
    static constexpr std::string_view service = "ZkAlliance.Reject";
    userId memberId{};
    memberDeed once() const { return memberDeed{static_cast<std::int64_t>(memberId)}; }
    void write(requestText& text) const { text.add("MemberId", memberId); }
    void read(const replyView& reply) const;
};
struct onGonghuiTransfer {
    static constexpr std::string_view service = "ZkAlliance.Transfer";
    userId memberId{};
    memberDeed once() const { return memberDeed{static_cast<std::int64_t>(memberId)}; }
    void write(requestText& text) const { text.add("MemberId", memberId); }
    void read(const replyView& reply) const;
};
struct onSetManager {
    static constexpr std::string_view service = "ZkAlliance.Position";
    userId memberId{};
    bool bAppoint = true;                                        // makes him a vice leader, or a member again
    memberDeed once() const { return memberDeed{static_cast<std::int64_t>(memberId)}; }
    void write(requestText& text) const { text.add("MemberId", memberId), text.add("TypeId", bAppoint ? 1 : 2); }
    void read(const replyView& reply) const;
};

// ---- The boss that the guild hunts for four hours a day

struct gangBossState {
    int boss = 0, attend = 0;                                    // 1: the hunt is on, and the player takes part
    int inspire = 0;                                             // how often he has inspired himself today
    gangBossText bossData{};
};
struct onBoss {
    static constexpr std::string_view service = "ZkAlliance.Boss";
    gangBossState read(const replyView& reply) const;
    void refused(int nCode) const;
};
struct onOpenBoss {
    static constexpr std::string_view service = "ZkAlliance.Open";
    gangBossText boss{};                                         // as he knows it: the price goes by how often it was opened that day
    gangDeed once() const { return gangDeed::boss; }
    void read(const replyView& reply) const;
};
struct onAttend {
    static constexpr std::string_view service = "ZkAlliance.Attend";
    gangDeed once() const { return gangDeed::boss; }
    void read(const replyView&) const {}
};
struct onInspire {
    static constexpr std::string_view service = "ZkAlliance.Inspire";
    gangDeed once() const { return gangDeed::boss; }
    void read(const replyView& reply) const;
};
struct bossHurtRow {
    int rank = 0;
    std::string userName;
    std::int64_t hurt = 0;
};
struct onBossHurtRank {
    static constexpr std::string_view service = "ZkAlliance.Hurt";
    std::vector<bossHurtRow> read(const replyView& reply) const; // one empty row when nobody has hit it yet
};
