#pragma once
#include "logic/text/joined_text.h"

// One offer of the mall. A purchase names it by this text.
struct marketOffer {
    int itemType = 0;                            // RewardType: goods or equipment
    int itemId = 0, itemNumber = 0;
    int priceType = 0;                           // 1 gold, 2 diamonds
    std::int64_t priceNumber = 0;                // the list price
    int discount = 10;                           // in tenths of it
    std::int64_t price() const { return static_cast<std::int64_t>(std::ceil(static_cast<double>(priceNumber) * (discount / 10.0))); }
    static constexpr auto fields = std::tuple(&marketOffer::itemType, &marketOffer::itemId, &marketOffer::itemNumber, &marketOffer::priceType,
                                              &marketOffer::priceNumber, &marketOffer::discount);
    bool operator==(const marketOffer&) const = default;
};
struct marketPrice { std::int64_t nGold = 0, nMoney = 0; };
marketPrice getPrice(const std::vector<marketOffer>& tOffers);   // of all together
inline std::string joinOffer(const marketOffer& offer) { return writeJoined(offer, "_"); }

// The mall as it stands for one player.
struct storeData {
    std::int64_t consumeDay = 0;                 // the day whose purchases are counted
    int maxLevel = 0;
    std::int64_t consumeMoney = 0;
    std::vector<marketOffer> marketData;
    std::int64_t refreshTime = 0;                // the day whose paid refreshes are counted
    int refreshNumber = 0;
    std::int64_t autoRefreshTime = 0;
    bool operator==(const storeData&) const = default;
};
storeData praseStoreData(std::string_view strText);
std::string joinStoreData(const storeData& store);
