// Other players.
#include "server/game_world.h"

namespace {

json chatUser(gameWorld& world, playerRecord&, const serverCall& call) {
    auto list = json::array();
    // Ids that belong to no player are left out, so the list can be shorter than the request and
    // must be matched by UserId, not by position.
    for (const auto nUserId : call.numbers("UserId", '_'))
        if (const auto* pOne = world.findPlayer(userId{nUserId})) list.push_back({{"UserId", nUserId}, {"UserName", pOne->info.userName}, {"Level", pOne->info.userLevel}, {"RaceId", pOne->info.raceId}});
    return {{"UserList", list}};
}

// What everybody may see of him: not his account, nor what he owns.
json userInfo(gameWorld& world, playerRecord&, const serverCall& call) {
    const auto* pOne = world.findPlayer(userId{call.number("UserId")});
    if (!pOne) throw refusal{CODE_GONE};
    auto info = userJson(world.tables, *pOne);
    // The reply starts as the full userJson and loses these keys by name. Whatever is added to
    // userJson is therefore shown to everybody, unless its key is also listed here.
    for (const auto* strKey : {"AccountId", "Amount", "Coin", "Money", "StallList", "PaymentCard", "DayPayment", "DayConsume", "FestivalPayment"}) info.erase(strKey);
    // Only what the hero wears; the pieces of partners and those in the bag stay out.
    std::vector<ownedEquip> tWorn;
    for (const auto& piece : pOne->equips)
        if (piece.nActorId == 0) tWorn.push_back(piece);
    return {{"UserInfo", info}, {"Equipment", equipsJson(world.tables, tWorn)}};
}

} // namespace

operationTable profileOperations() {
    static constexpr operation all[] = {{"ZkMain.ChatUser", chatUser}, {"ZkMain.UserInfo", userInfo}};
    return all;
}
