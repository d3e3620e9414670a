#pragma once
#include "logic/data/career/loadouts.h"
#include "logic/data/player/user_info.h"
#include "logic/network/network.h"

// Careers, and the skills that the hero takes into each kind of fight. The player's record has changed when the answer comes.

// Points go one way at a time.
enum class careerDeed { points };

// Gives all career points back, for a potion if the player has one, else for diamonds.
struct onWash {
    static constexpr std::string_view service = "ZkMain.OccupationWash";
    careerDeed once() const { return careerDeed::points; }
    void read(const replyView& reply) const;
};

// Spends a career point. The answer: the skills that it taught.
struct onJobUpgrade {
    static constexpr std::string_view service = "ZkMain.OccupationUpgrade";
    int nJobId = 0, nLevel = 0;                                  // the level to reach
    careerDeed once() const { return careerDeed::points; }
    void write(requestText& text) const { text.add("OccupationId", nJobId), text.add("Level", nLevel); }
    std::vector<skillEntry> read(const replyView& reply) const;
};

// ---- Loadouts

// A skill for a kind of fight: in or out, one after the other.
enum class skillPlace : std::int64_t {};

struct onLoadSkill {
    static constexpr std::string_view service = "ZkMain.LoadSkill";
    int nSkillId = 0, eUse = ESU_HANGUP;
    skillPlace once() const { return skillPlace{std::int64_t{10} * nSkillId + eUse}; }
    void write(requestText& text) const { text.add("SkillId", nSkillId), text.add("Type", eUse); }
    void read(const replyView& reply) const;
};

struct onUnLoadSkill {
    static constexpr std::string_view service = "ZkMain.UnloadSkill";
    int nSkillId = 0, eUse = ESU_HANGUP;
    skillPlace once() const { return onLoadSkill{nSkillId, eUse}.once(); }
    void write(requestText& text) const { text.add("SkillId", nSkillId), text.add("Type", eUse); }
    void read(const replyView& reply) const;
};

struct onSetMainSkill {
    static constexpr std::string_view service = "ZkMain.OccupationSetMain";
    int nSkillId = 0, eUse = ESU_HANGUP;
    void write(requestText& text) const { text.add("SkillId", nSkillId), text.add("Type", eUse); }
    void read(const replyView& reply) const;
};
