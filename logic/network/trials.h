#pragma once
#include "logic/data/player/user_info.h"
#include "logic/network/network.h"
#include "logic/text/equip_texts.h"

// The champion's trials: the silver league's tower, the training ground and the mirrors. Their fights are in battle.h.

// Of each of these, one at a time.
enum class trialDeed { sweep, expansion, talent };
enum class trainedAttribute {};                                  // and of each attribute
enum class talentChoice : std::size_t {};                        // and of each choice of active talents

// ---- The league. TrailData has its state.

struct onLeagueInfo {
    static constexpr std::string_view service = "ZkMain.LeagueInfo";
    void read(const replyView& reply) const;
};

// Starts the day's sweep. Whatever comes of it, onLeagueInfo tells.
struct onLeagueSweep {
    static constexpr std::string_view service = "ZkMain.LeagueSweep";
    trialDeed once() const { return trialDeed::sweep; }
    void read(const replyView&) const {}
};

// Ends a running sweep at once.
struct onLeagueFinsh {
    static constexpr std::string_view service = "ZkMain.LeagueFinsh";
    trialDeed once() const { return trialDeed::sweep; }
    void read(const replyView& reply) const;
};

// ---- The training ground. The player's championTrainingData has its state; "UpdateChampionTrainingInit" tells.

struct onTraining {
    static constexpr std::string_view service = "ZkMain.Training";
    void read(const replyView& reply) const;
};

// Makes room for more training value.
struct onTrainingPromote {
    static constexpr std::string_view service = "ZkMain.TrainingPromote";
    trialDeed once() const { return trialDeed::expansion; }
    void read(const replyView& reply) const;
};

struct onTrainingUpgrade {
    static constexpr std::string_view service = "ZkMain.TrainingUpgrade";
    int nTrainType = ETT_STRENGTH;                               // ETrainingType
    bool isOnekey = false;                                       // as far as it goes
    trainedAttribute once() const { return trainedAttribute{nTrainType}; }
    void write(requestText& text) const;
    void read(const replyView& reply) const;
};

// ---- The mirrors, and the talents that they bring. ChampionData has the talents; "UpdateChampionTalentInfo" tells.

struct mirrorPlayer {
    userId mirrorId{};
    std::vector<jobEntry> jobDatas;
    std::vector<equipLook> equipsInfo;
    bool status = false;                                         // beaten
};
struct onGetMirrorInfo {
    static constexpr std::string_view service = "ZkMain.Mirror";
    std::optional<std::vector<mirrorPlayer>> read(const replyView& reply) const;
};

// One talent of each type works.
struct onMirrorActive {
    static constexpr std::string_view service = "ZkMain.MirrorActive";
    std::vector<int> tTalentId{};
    talentChoice once() const { return talentChoice{std::hash<std::string>()(writeJoined(tTalentId, ","))}; }
    void write(requestText& text) const { text.add("TalentId", writeJoined(tTalentId, ",")); }
    void read(const replyView& reply) const;
};

struct strengthenedTalent {
    bool success = false;
    std::optional<std::vector<mirrorPlayer>> mirrorList;
};
struct onMirrorStrength {
    static constexpr std::string_view service = "ZkMain.MirrorStrengthen";
    int nTalentId = 0;
    trialDeed once() const { return trialDeed::talent; }
    void write(requestText& text) const { text.add("TalentId", nTalentId); }
    strengthenedTalent read(const replyView& reply) const;
};
