/*
 * Reads and writes the mall's state as four groups parted by commas, and adds up the prices of
 * offers. The groups are taken one after the other, so reader and writer must keep the same order.
 */
#include "logic/text/shop_texts.h"

#include "logic/text/text.h"

// Each offer is rounded up before it is added: two at 15 with discount 9 cost 14 each, so 28 and
// not 27. A priceType other than 1 counts as diamonds.
marketPrice getPrice(const std::vector<marketOffer>& tOffers) {
    marketPrice sum;
    for (const auto& offer : tOffers) (offer.priceType == 1 ? sum.nGold : sum.nMoney) += offer.price();
    return sum;
}

// "day:maxLevel:total,offer:offer,refreshDay:refreshes,autoTime"
storeData praseStoreData(std::string_view strText) {
    storeData store;
    textPieces groups(strText, ',');
    readJoined(groups.next(), ":", std::tie(store.consumeDay, store.maxLevel, store.consumeMoney));
    for (const auto strOffer : splitString(groups.next(), ':')) {
        const auto tFields = splitString(strOffer, '_');
        // An offer without a readable price and discount is left out, as a missing field would
        // keep its default: price 0 or no discount. This also drops the empty piece of an empty
        // group.
        const bool bPriced = tFields.size() >= 6 && readNumber<std::int64_t>(tFields[4]) && readNumber<int>(tFields[5]);
        if (bPriced) store.marketData.push_back(readJoined<marketOffer>(strOffer, "_"));
    }
    readJoined(groups.next(), ":", std::tie(store.refreshTime, store.refreshNumber));
    readJoined(groups.next(), "", store.autoRefreshTime);
    return store;
}

std::string joinStoreData(const storeData& store) {
    return text(writeJoined(std::tie(store.consumeDay, store.maxLevel, store.consumeMoney), ":"), ",", writeJoined(store.marketData, ":_"), ",",
                writeJoined(std::tie(store.refreshTime, store.refreshNumber), ":"), ",", store.autoRefreshTime);
}
