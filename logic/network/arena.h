#pragma once
#include "logic/network/network.h"
#include "logic/network/read_rank.h"
#include "logic/text/gains.h"

// The arena's ladder, the melee, and the shop where honour is spent. The fights themselves are in battle.h.

// Of each of these, one at a time.
enum class arenaDeed { challenge, melee };
enum class honourGoods {};                                       // and of each piece of the shop

struct competeData {
    rankPlayer self{};
    std::vector<rankPlayer> other{};                             // whom he may challenge
};
struct onGetCompeteData {
    static constexpr std::string_view service = "ZkMain.RaceInfo";
    competeData read(const replyView& reply) const;
};

struct onGetRankData {
    static constexpr std::string_view service = "ZkMain.RaceRank";
    std::optional<std::vector<rankPlayer>> read(const replyView& reply) const { return parseRankData(reply["RaceList"]); }
};

// One more challenge for today.
struct onBuyRankCompeteNumber {
    static constexpr std::string_view service = "ZkMain.RaceBuy";
    arenaDeed once() const { return arenaDeed::challenge; }
    void read(const replyView& reply) const;
};

struct onHonor {
    static constexpr std::string_view service = "ZkMain.Honor";
    int nGoodsId = 0;
    honourGoods once() const { return honourGoods{nGoodsId}; }
    void write(requestText& text) const { text.add("GoodsId", nGoodsId); }
    void read(const replyView& reply) const;
};

// ---- The melee: a list of opponents that holds for two hours, and rewards for some wins over them

struct meleePlayer : rankPlayer {
    int win = 0;                                                 // 1 won, 2 lost, 0 not fought yet
};
struct meleeData {
    std::int64_t curTime = 0;                                    // when the list began
    int winField = 0, rewardField = 0;                           // wins, and for how many the last reward was claimed
    int rank = 0;
    std::int64_t attackForce = 0;
    std::vector<meleePlayer> scuffleList{};
};
struct onScuffle {
    static constexpr std::string_view service = "ZkMain.Scuffle";
    meleeData read(const replyView& reply) const;
};

struct onScuffleRank {
    static constexpr std::string_view service = "ZkMain.ScuffleRank";
    std::optional<std::vector<rankPlayer>> read(const replyView& reply) const { return parseRankData(reply["ScuffleList"]); }
};

struct onScuffleReward {
    static constexpr std::string_view service = "ZkMain.ScuffleReward";
    int number = 0;                                              // nFewWins or nManyWins
    arenaDeed once() const { return arenaDeed::melee; }
    void write(requestText& text) const { text.add("Number", number); }
    rewardResult read(const replyView& reply) const;
};
