#pragma once
#include "logic/enum.h"
#include "logic/network/network.h"
#include "logic/text/gains.h"

// The bag, and what becomes of its pieces: using goods, forging, melting, selling.

// Of each of these, one at a time.
enum class bagDeed { newOffers, melting, size };
enum class usedGoods {};                                         // and of each kind of goods,
enum class soldQuality {};                                       // each quality,
enum class forgedOffer {};                                       // and each offer of the forge

// The answer tells what it brought.
struct onUseBagProp {
    static constexpr std::string_view service = "ZkMain.UsedProp";
    int nGoodsId = 0, nCount = 1;
    usedGoods once() const { return usedGoods{nGoodsId}; }
    void write(requestText& text) const { text.add("GoodsId", nGoodsId), text.add("Number", nCount); }
    rewardResult read(const replyView& reply) const;
};

// ---- Forging

using chipNumbers = std::array<std::int64_t, EXTREME_CHIP + 1>;   // by ChipType
// A piece that the forge can make.
struct forgingOffer {
    int GoodsId = 0;
    std::int64_t ForgingLogId = 0;
    std::vector<attrEntry> AttrbuteData{};
    std::vector<godlyEntry> GodlyData{};
    chipNumbers NeedChip{};
    dropEquip asPiece(equipId id = {}) const { return {.EquipmentId = id, .GoodsId = GoodsId, .AttrbuteData = AttrbuteData, .GodlyData = GodlyData}; }
    bool operator==(const forgingOffer&) const = default;
};
using forgingOffers = std::vector<forgingOffer>;

struct onGetForging {
    static constexpr std::string_view service = "ZkMain.GetForging";
    forgingOffers read(const replyView& reply) const;
};

// The answer: what the forge offers in its place, none when the list is empty. Without a new piece there is no answer.
// It is named by its kind alone, so the forge sends neither this while new offers are under way, nor the other way round.
struct onForging {
    static constexpr std::string_view service = "ZkMain.EquipForging";
    forgingOffer offer{};
    forgedOffer once() const { return forgedOffer{offer.GoodsId}; }
    void write(requestText& text) const { text.add("GoodsId", offer.GoodsId); }
    std::optional<forgingOffers> read(const replyView& reply) const;
};

// New offers: free some times a day, then for diamonds.
struct onForgingRefresh {
    static constexpr std::string_view service = "ZkMain.ForgingRefresh";
    bagDeed once() const { return bagDeed::newOffers; }
    forgingOffers read(const replyView& reply) const;
};

// New offers that may be suits.
struct onForgingForceRefresh {
    static constexpr std::string_view service = "ZkMain.ForgingStrengthenRefresh";
    bagDeed once() const { return bagDeed::newOffers; }
    forgingOffers read(const replyView& reply) const;
};

// ---- Melting and selling

struct meltingResult {
    std::vector<dropEquip> equip{};          // new pieces
    chipNumbers chips{};
    std::int64_t elites = 0;                 // strengthening essence
};
struct onMelting {
    static constexpr std::string_view service = "ZkMain.EquipMelting";
    std::vector<equipId> tMelted{};
    bagDeed once() const { return bagDeed::melting; }
    void write(requestText& text) const;
    meltingResult read(const replyView& reply) const;
};

struct saleResult {
    int nCount = 0;                          // pieces sold
    std::int64_t elites = 0, coin = 0;
};
// Every piece from white to violet.
struct onAllSell {
    static constexpr std::string_view service = "ZkMain.AllSell";
    soldQuality once() const { return {}; }
    saleResult read(const replyView& reply) const;
};
struct onBatchSell {
    static constexpr std::string_view service = "ZkMain.EquipBatchSell";
    int nQuality = WHITE;
    soldQuality once() const { return soldQuality{nQuality}; }
    void write(requestText& text) const { text.add("Quality", nQuality); }
    saleResult read(const replyView& reply) const;
};

struct onBagExpand {
    static constexpr std::string_view service = "ZkMain.EquipExpand";
    bagDeed once() const { return bagDeed::size; }
    void read(const replyView& reply) const;
};
