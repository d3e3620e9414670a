#pragma once
#include "logic/network/network.h"
#include "logic/text/gains.h"
#include "logic/text/shop_texts.h"
#include "logic/time.h"

// The mall, gold for diamonds, and star tears. Prices are paid and goods held when the answer comes.

// Of each of these, one at a time.
enum class marketDeed { offers, gold, tear, tribute };

// ---- The mall: offers that the server has chosen for the player. The answers bring them as they are then.

struct onGetStore {
    static constexpr std::string_view service = "ZkMain.GetStore";
    storeData read(const replyView& reply) const;
};

// Twice a day, at the time when the offers renew themselves.
struct onMarketAutoRefresh {
    static constexpr std::string_view service = "ZkMain.MarketAutoRefresh";
    static constexpr bool bDeed = true;                          // without its answer he would buy what he has never seen
    storeData read(const replyView& reply) const;
};

struct onMarketBuy {
    static constexpr std::string_view service = "ZkMain.MarketBuy";
    marketOffer offer{};
    marketDeed once() const { return marketDeed::offers; }
    void write(requestText& text) const { text.add("Item", joinOffer(offer)); }
    storeData read(const replyView& reply) const;
};

struct onMarketBuyAll {
    static constexpr std::string_view service = "ZkMain.MarketBuyAll";
    std::vector<marketOffer> tOffers{};                          // all that there are
    marketDeed once() const { return marketDeed::offers; }
    storeData read(const replyView& reply) const;
};

// New offers at once. Each refresh of a day is dearer than the one before.
std::int64_t getMarketRefreshCost(const storeData& store);
struct onMarketRefresh {
    static constexpr std::string_view service = "ZkMain.MarketRefresh";
    storeData store{};                                           // as he knows it; the day on which it is asked decides the price
    marketDeed once() const { return marketDeed::offers; }
    storeData read(const replyView& reply) const;
};

// ---- Gold. The answer: how much it was.

struct onBuyGold {
    static constexpr std::string_view service = "ZkMain.MarketBuyCoin";
    marketDeed once() const { return marketDeed::gold; }
    std::int64_t read(const replyView& reply) const;
};

// ---- Star tears, and what a tribute of three of them brings

std::optional<std::int64_t> getFreeTearTime();                   // from when on there is one
int getStarTearsBought();                                        // today

struct onGetFreeLottery {
    static constexpr std::string_view service = "ZkMain.LotteryFree";
    marketDeed once() const { return marketDeed::tear; }
    void read(const replyView& reply) const;
};

struct onBuyLottery {
    static constexpr std::string_view service = "ZkMain.LotteryMoney";
    marketDeed once() const { return marketDeed::tear; }
    void read(const replyView& reply) const;
};

struct onExchangeTribute {
    static constexpr std::string_view service = "ZkMain.MarketDraw";
    marketDeed once() const { return marketDeed::tribute; }
    rewardResult read(const replyView& reply) const;
};
