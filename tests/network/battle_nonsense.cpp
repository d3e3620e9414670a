/*
 * Feeds damaged replies to the login and league readers and expects that no exception comes out.
 * withNonsense first lists the places in a good reply, then puts each wrong value into each place
 * of a new copy and hands it to the reader. What the reader stores is not checked.
 */
#include "logic/game.h"
#include "logic/network/battle.h"
#include "logic/network/login.h"
#include "tests/state/somebody.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

namespace {

// Puts nonsense in the place of each value of a good reply, one after the other.
template <class F> void withNonsense(const json& good, F read) {
    // The values cover wrong types, empty ones and numbers out of range: 1e300 and the text of
    // twenty digits exceed 64 bits, while the long number is the largest that a signed one holds.
    const json tNonsense[] = {nullptr, "", "x", "1:2:3", -1, 1e300, 9'223'372'036'854'775'807, "99999999999999999999", true, json::array(), json::object(), {{{}}, 7, "x"}};
    std::vector<json::json_pointer> tPlaces;
    // The lambda takes itself as an argument because it cannot name itself. It notes a node before
    // its children, beginning with the root, so {"a":[1]} gives three places, the whole reply, /a
    // and /a/0, and 36 reads.
    const auto collect = [&](const auto& self, const json& node, const json::json_pointer& place) -> void {
        tPlaces.push_back(place);
        if (node.is_object()) for (const auto& [strKey, value] : node.items()) self(self, value, place / strKey);
        if (node.is_array()) for (std::size_t i = 0; i < node.size(); ++i) self(self, node[i], place / i);
    };
    collect(collect, good, json::json_pointer());
    for (const auto& place : tPlaces) {
        for (const auto& nonsense : tNonsense) {
            SCOPED_TRACE(place.to_string() + " = " + nonsense.dump());
            // A new copy each time, so that just one place is wrong. In a shared one, places below
            // an overwritten node would be gone.
            auto reply = good;
            reply[place] = nonsense;
            EXPECT_NO_THROW(read(replyView(reply)));
        }
    }
}

} // namespace

// A server that lies costs the player nothing but what it says.
TEST(Replies, mayHoldAnything) {
    somebody he;
    withNonsense(json::parse(R"({"UserInfo":{"UserId":1,"UserName":"a","Level":3,"RaceId":2,"Occupation":"1:2:3","Skill":[{"Id":1,"Type":1}],"HangUpData":"1:0.5:3:4:5:6","TaskData":"1:0","PaymentCard":[[1,8]],
        "ActivityData":[[1],[2]],"StallList":[[1,1]],"PartnerCloseness":{"1":2},"FestivalData":[1],"HP":5},
        "BodyEquipment":[{"EquipmentId":1,"GoodsId":60503031,"Position":5,"AttrbuteData":"1:2"}],"BagEquipment":[{"EquipmentId":2,"GoodsId":60103050,"Quality":3,"GodlyData":"1:2:3"}],"Prop":[{"GoodsId":5001,"Number":3}],
        "Offline":{"BattleNumber":9,"Experience":5,"Coin":5,"Money":5,"Level":1,"UserAttrbute":{"HP":1},"EquipmentList":[{"EquipmentId":3,"Quality":4,"Sell":1}],"Box":[{"BoxId":4001}]}})"),
                 [](const replyView& reply) {
                     // Login writes into the shared game data, so what the previous damaged reply
                     // left is cleared first.
                     clearGameData();
                     onLogin().read(reply);
                 });
    withNonsense(json::parse(R"({"Win":1,"Type":1,"Coin":5,"Experience":5,"Level":1,"UserAttrbute":{"HP":1},"HangUpData":"1:0.5:3:4:5:6","Prop":[{"GoodsId":5001,"Number":3}],"EquipmentList":[{"EquipmentId":3}],"Box":[{"BoxId":4001}],
        "WarData":"0,0,1,Hero,3000,12,&2,501,9,Wolf,800,5,&1,11,,,0,0,,,0;21,,,,3,800,0,0,","LeagueData":"1:2:3"})"),
                 [](const replyView& reply) { onLeague().read(reply); });
}
