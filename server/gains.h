#pragma once
#include "logic/text/reward_text.h"
#include "server/game_world.h"

// What a fight, an idle hour or a claim brings. It belongs to the player as soon as it is added here.
class gains {
public:
    gains(gameWorld& world, playerRecord& player) : world(world), player(player) {}

    void addGold(std::int64_t n) { nGold += n, player.gainGold(n); }
    void addMoney(std::int64_t n) { nMoney += n, player.info.userMoney += n; }
    void addHonor(std::int64_t n) { nHonor += n, player.info.honorVal += n; }
    void addConversion(std::int64_t n);                      // the guild's contribution
    void addExperience(std::int64_t n);
    void addGoods(int nGoodsId, std::int64_t n) { goods[nGoodsId] += n, player.gainGoods(nGoodsId, n); }
    void addEquip(const ownedEquip& piece) { equips.push_back(piece), player.equips.push_back(piece); }
    void findEquip(ownedEquip piece);                        // a full bag, or the player's own rule, sells it at once
    void add(const rewardEntry& reward);                     // of a table

    json rewardJson() const;                                 // as claims tell it

    std::int64_t nGold = 0, nMoney = 0, nHonor = 0, nConversion = 0, nExp = 0;
    int nLevels = 0;
    std::map<int, std::int64_t> goods;
    std::vector<dropEquip> equips;
    std::vector<battleBox> boxes;

private:
    gameWorld& world;
    playerRecord& player;
};

// A new piece, with the extra attributes that its quality brings.
ownedEquip makeEquip(gameWorld& world, int nGoodsId);
std::vector<attrEntry> rollExtras(gameWorld& world, const equipRow& row);

// Some piece of the level's tier that the player's race finds; none where there is none of that quality.
const equipRow* chooseEquip(gameWorld& world, int nRaceId, int nLevel, int nQuality, int nPosition = 0);
const equipRow* chooseSuitPiece(gameWorld& world, int nRaceId, int nLevel);

// One of a list, each as likely as its weight says.
template <class List, class Weight> const auto& drawWeighted(gameWorld& world, const List& list, Weight weight) {
    int nAt = 0;
    for (const auto& entry : list) nAt += weight(entry);
    nAt = world.draw(1, nAt);
    auto it = std::begin(list);
    while ((nAt -= weight(*it)) > 0) ++it;
    return *it;
}
