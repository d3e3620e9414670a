#pragma once
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/network/network.h"
#include "tests/kit/canned_server.h"
#include "tests/kit/player.h"

// Hears events for a test: ears.onEvent<Tick>([&](const Tick&) { ... })
class listener final : public eventOwner {
public:
    listener() : eventOwner("listener") {}
    using eventOwner::onEvent;
};

// The names of these events in the order in which they came.
template <class... Events> class eventLog final : public eventOwner {
public:
    eventLog() : eventOwner("eventLog") { (onEvent<Events>([this](const Events&) { strNames += (strNames.empty() ? "" : " ") + std::string(nameOf<Events>()); }), ...); }
    std::string take() { return std::exchange(strNames, {}); }

private:
    std::string strNames;
};

// A player who has just logged in, and a server that answers what the test says.
class somebody {
public:
    explicit somebody(UserInfo record = {.userName = "云中鹤", .userLevel = 10, .raceId = 1, .userGold = 1'000'000, .userMoney = 1000, .bagSize = 50}) {
        server.serve();
        data_manager->PlayerAttrData.addPlayerData(std::move(record));
    }
    const UserInfo& record() const { return *data_manager->PlayerAttrData.getMainPlayerData(); }
    std::int64_t held(int nGoodsId) const {
        const auto prop = data_manager->PropData.getProp(nGoodsId);
        return prop ? prop->Number : 0;
    }
    // The answer of the server to this request is strReply.
    template <class Request> auto call(const Request& request, std::string strReply = R"({"Code":0})") {
        server.setAnswer([=](const std::string&) { return strReply; });
        return gNetwork->call(request);
    }

    cannedServer server;
    player one;
};

// One piece of each kind that tests want: all of tier 30.
enum testPieces { nSwordId = 60'503'031, nHelmetId = 60'103'050, nRingId = 60'203'010 };
inline dropEquip pieceOf(int nId, int nGoodsId) { return {.EquipmentId = equipId{nId}, .GoodsId = nGoodsId}; }
