#pragma once
#include "logic/data/partner/buddy_data.h"
#include "logic/network/network.h"
#include "logic/text/gains.h"

// The tavern: partners, their training and closeness, and the tasks that bring hearts for them. Prices are paid and rewards
// held when the answer comes.

// Of each of these, one at a time. A partner's roll isn't kept while his next one is under way.
enum class partnerDeed { group };
enum class trainingOf {};
enum class heartsFor {};

// A task has no number of its own: its goods and their count name it.
enum class taskToSubmit : std::int64_t {};
enum class taskToHelp : std::int64_t {};
template <class Id> Id taskKey(const partnerSubTask& task) { return Id{std::int64_t{task.nGoodId} << 32 | task.nCount}; }

// ---- Partners. A record that was read is kept in BuddyData.

struct partnerList {
    std::vector<int> list;                                       // those who were hired
    std::optional<partnerInfo> show;                             // whom the server wants to be shown first
};
struct getPartnerList {
    static constexpr std::string_view service = "ZkMain.Partner";
    std::optional<partnerList> read(const replyView& reply) const;
};

struct getPartnerData {
    static constexpr std::string_view service = "ZkMain.PartnerShow";
    int nBuddyId = 0;
    void write(requestText& text) const { text.add("Partner", nBuddyId); }
    std::optional<partnerInfo> read(const replyView& reply) const;
};

struct getPartnerBattle {
    static constexpr std::string_view service = "ZkMain.PartnerBattle";
    int nBuddyId = 0;
    void write(requestText& text) const { text.add("Partner", nBuddyId); }
    void read(const replyView& reply) const;
};

struct getPartnerRest {
    static constexpr std::string_view service = "ZkMain.PartnerRest";
    int nBuddyId = 0;
    void write(requestText& text) const { text.add("Partner", nBuddyId); }
    void read(const replyView& reply) const;
};

// Rolls four changes. They count only once they are saved; the server keeps the last roll.
struct getPartnerFoster {
    static constexpr std::string_view service = "ZkMain.PartnerFoster";
    int nBuddyId = 0, nTier = 1;                                 // of fosterTiers
    trainingOf once() const { return trainingOf{nBuddyId}; }
    void write(requestText& text) const { text.add("Partner", nBuddyId), text.add("Type", nTier); }
    std::optional<partnerBonus> read(const replyView& reply) const;
};
struct getPartnerSave {
    static constexpr std::string_view service = "ZkMain.PartnerSave";
    int nBuddyId = 0;
    partnerBonus tRoll{};
    trainingOf once() const { return trainingOf{nBuddyId}; }
    void write(requestText& text) const { text.add("Partner", nBuddyId); }
    void read(const replyView& reply) const;
};

// Gives hearts. A closeness level that this reaches comes with the partner's next record.
struct getPartnerUpgrade {
    static constexpr std::string_view service = "ZkMain.PartnerUpgrade";
    int nBuddyId = 0;
    std::int64_t nCount = 0;
    heartsFor once() const { return heartsFor{nBuddyId}; }
    void write(requestText& text) const { text.add("Partner", nBuddyId), text.add("Number", nCount); }
    void read(const replyView& reply) const;
};

// ---- Tasks: goods to hand in, and a reward when all of a group are done

// Without a group when the day's are done.
struct getPartnerTask {
    static constexpr std::string_view service = "ZkMain.PartnerTask";
    void refused(int nCode) const;
    std::optional<partnerTask> read(const replyView& reply) const;
};

struct getPartnerSubmit {
    static constexpr std::string_view service = "ZkMain.PartnerSubmit";
    partnerSubTask task{};
    int nKuId = 0;                                               // of the task group: the hearts that it brings
    taskToSubmit once() const { return taskKey<taskToSubmit>(task); }
    void write(requestText& text) const;
    void read(const replyView& reply) const;
};

struct getPartnerComplete {
    static constexpr std::string_view service = "ZkMain.PartnerComplete";
    int nTaskId = 0;
    partnerDeed once() const { return partnerDeed::group; }
    void read(const replyView& reply) const;
};

// Asks the guild for the goods of a task, by mail.
struct onTaskHelp {
    static constexpr std::string_view service = "ZkMain.PartnerAsk";
    partnerSubTask task{};
    taskToHelp once() const { return taskKey<taskToHelp>(task); }
    void write(requestText& text) const;
    void read(const replyView&) const {}
};

// Helps a guild member who has asked. The answer: what his mail has promised. The mail goes, also when the help comes too late.
struct onMailHelp {
    static constexpr std::string_view service = "ZkMain.PartnerHelp";
    mailId id{};
    mailId once() const { return id; }
    void write(requestText& text) const { text.add("MailId", id); }
    rewardResult read(const replyView& reply) const;
    void refused(int nCode) const;
};
