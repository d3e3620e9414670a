#pragma once
#include "logic/data/player/equip_data.h"
#include "logic/network/network.h"

// What is done with a piece of equipment. The piece, its price and the attributes change as soon as the reply is read, and
// "UpdateEquipItemInfo" and "UpdateBodyEquip" say so; a window that asked only redraws itself.
//
// One change of clothes a piece, and one of what is done to it; but each press on strengthening counts. Whether any piece is on
// its way to somebody or from him: gNetwork->isAnyUnderWay<wornPiece>()
enum class wornPiece : std::int64_t {};

struct onWearEquip {
    static constexpr std::string_view service = "ZkMain.Equip";
    equipId id{};
    int nActorId = 0;                        // 0 the hero, 1 to 5 a partner
    wornPiece once() const { return wornPiece{static_cast<std::int64_t>(id)}; }
    void write(requestText& text) const;
    void read(const replyView& reply) const;
};

struct onUnloadEquip {
    static constexpr std::string_view service = "ZkMain.UnEquip";
    equipId id{};
    int nActorId = 0;
    wornPiece once() const { return wornPiece{static_cast<std::int64_t>(id)}; }
    void write(requestText& text) const;
    void read(const replyView& reply) const;
};

struct onEquipChange {
    static constexpr std::string_view service = "ZkMain.EquipChange";
    equipId idOld{}, idNew{};
    int nActorId = 0;
    wornPiece once() const { return wornPiece{static_cast<std::int64_t>(idNew)}; }
    void write(requestText& text) const;
    void read(const replyView& reply) const;
    void always(int nCode, const replyView&) const;
};

struct onEquipStrengthen {
    static constexpr std::string_view service = "ZkMain.Strengthen";
    static constexpr bool bDeed = true;      // he presses as fast as he likes
    equipId id{};
    void write(requestText& text) const { text.add("EquipmentId", id); }
    void read(const replyView& reply) const;
};

// Opens the next gem hole.
struct onEquipPunching {
    static constexpr std::string_view service = "ZkMain.Drilling";
    equipId id{};
    equipId once() const { return id; }
    void write(requestText& text) const { text.add("EquipmentId", id); }
    void read(const replyView& reply) const;
};

struct onEquipStoneInsert {
    static constexpr std::string_view service = "ZkMain.Mount";
    static constexpr bool bDeed = true;                  // each gem is chosen by itself
    equipId id{};
    int nStoneId = 0;
    void write(requestText& text) const { text.add("EquipmentId", id), text.add("GoodsId", nStoneId); }
    void read(const replyView& reply) const;
};

struct onEquipStoneUnMount {
    static constexpr std::string_view service = "ZkMain.UnMount";
    equipId id{};
    int nStoneId = 0;
    equipId once() const { return id; }
    void write(requestText& text) const { text.add("EquipmentId", id), text.add("GoodsId", nStoneId); }
    void read(const replyView& reply) const;
};

// Takes all gems out.
struct onEquipUnMountAll {
    static constexpr std::string_view service = "ZkMain.UnMountAll";
    equipId id{};
    equipId once() const { return id; }
    void write(requestText& text) const { text.add("EquipmentId", id); }
    void read(const replyView& reply) const;
};

// Rolls the extra attributes anew.
struct onEquipResetAttr {
    static constexpr std::string_view service = "ZkMain.Refine";
    equipId id{};
    equipId once() const { return id; }
    void write(requestText& text) const { text.add("EquipmentId", id); }
    void read(const replyView& reply) const;
};

// Moves the godly attributes of one piece to another.
struct onEquipInherit {
    static constexpr std::string_view service = "ZkMain.Smriti";
    equipId idTarget{}, idSource{};
    equipId once() const { return idSource; }
    void write(requestText& text) const { text.add("EquipmentId", idTarget), text.add("FromId", idSource); }
    void read(const replyView& reply) const;
};

// Raises the second godly attribute, or wakes it. The answer: whether it succeeded. It costs the same if not.
struct onEquipMix {
    static constexpr std::string_view service = "ZkMain.Fusion";
    equipId id{};
    int nLuckyStoneId = 0;                   // 0 for none
    equipId once() const { return id; }
    void write(requestText& text) const;
    bool read(const replyView& reply) const;
};

// Feeds other godly pieces to the first godly attribute.
struct onEquipSwallow {
    static constexpr std::string_view service = "ZkMain.Devour";
    equipId id{};
    std::vector<equipId> tSwallowed{};
    equipId once() const { return id; }
    void write(requestText& text) const;
    void read(const replyView& reply) const;
};

// Makes so many gems of the next level out of these.
struct onStoneUplevel {
    static constexpr std::string_view service = "ZkMain.GemStoneUpgrade";
    static constexpr bool bDeed = true;      // he presses as fast as he likes
    int nGoodsId = 0, nNumber = 0;
    void write(requestText& text) const { text.add("GoodsId", nGoodsId), text.add("Number", nNumber); }
    void read(const replyView& reply) const;
};
