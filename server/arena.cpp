// The arena's ladder, the melee, and the honour shop.
#include "logic/data/arena/arena_rules.h"
#include "logic/data/arena/rank_award_data.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/text/text.h"
#include "server/battle.h"
#include "server/gains.h"
#include "server/mail.h"
#include "server/rivals.h"

#include <algorithm>

namespace {

constexpr std::int64_t nCoolDown = refreshInterval - 10;      // whose clock is ahead of the server's isn't refused
constexpr std::size_t nShownRanks = 20, nMeleeOpponents = 9;

// From 1 on; whoever comes for the first time starts below all others.
std::size_t placeOf(gameWorld& world, const playerRecord& player) {
    // Asking for a place can change the ladder: an id that isn't found goes to the end, and the
    // new size is its place. Callers ask first and read the ladder afterwards.
    auto& ladder = world.getLadder();
    const auto it = std::ranges::find(ladder, player.info.userId);
    if (it != ladder.end()) return static_cast<std::size_t>(it - ladder.begin()) + 1;
    ladder.push_back(player.info.userId);
    return ladder.size();
}

// The same fight as the other side lived it: he stands on the left.
fightResult fromTheOtherSide(fightResult result) {
    // The result comes by value, so the caller can still answer the attacker with his own view of
    // the fight.
    auto& log = result.log;
    std::swap(log.actors[0], log.actors[1]);
    std::swap(result.hp[0], result.hp[1]);
    log.result.Win = !log.result.Win;
    // An order is side times ten plus slot. Taking the side from 3 swaps sides 1 and 2 and keeps
    // the slot: 13 becomes 23, and 23 becomes 13.
    for (auto& step : log.detail)
        for (auto& entry : step) entry.order = {(3 - entry.order.side()) * 10 + entry.order.slot()};
    return result;
}

// Whoever has lost his place hears of it, and can watch how.
void tellDefeat(gameWorld& world, playerRecord& loser, const playerRecord& winner, std::size_t nPlace, const fightResult& result) {
    // nPlace is the loser's place after the swap, and the fight must already be told with him on
    // the left. racePk mirrors its result for that; fightForPlaces has him there from the start.
    sendMail(world, loser, MAIL_TYPE_RACEFAIL, text(winner.info.userName, "在竞技场击败了您，您的排名降到了第", nPlace, "。"), {}, fightJson(result, EBT_MAIL_RECORD));
}

json raceInfo(gameWorld& world, playerRecord& player, const serverCall&) {
    const auto nPlace = placeOf(world, player);
    const auto& ladder = world.getLadder();
    // Three to choose from, others each time: of the nine above him, and where there are fewer, of those below.
    std::vector<userId> tIds;
    // std::sample takes no more than the range holds, and what is asked for is what still lacks to
    // three, so the second call adds nothing once the first has found three.
    const auto choose = [&](auto nFirst, auto nEnd) { std::sample(ladder.begin() + nFirst, ladder.begin() + nEnd, std::back_inserter(tIds), 3 - std::ssize(tIds), world.random); };
    const auto nOwn = static_cast<std::ptrdiff_t>(nPlace) - 1;
    // nOwn counts from 0. On place 3, places 1 and 2 are both taken and one more comes from places
    // 4 to 12; on place 1 this range is empty and places 2 to 10 give all three.
    choose(std::max<std::ptrdiff_t>(nOwn - 9, 0), nOwn);
    choose(nOwn + 1, std::min(nOwn + 10, std::ssize(ladder)));
    auto other = json::array();
    for (const auto id : tIds)
        if (const auto* pRival = world.findPlayer(id)) other.push_back(rankRow(world, *pRival, placeOf(world, *pRival)));
    return {{"User", rankRow(world, player, nPlace)}, {"Other", other}};
}

json raceRank(gameWorld& world, playerRecord& player, const serverCall&) {
    // Called for its effect alone: a newcomer joins the ladder before it is listed.
    placeOf(world, player);
    const auto& ladder = world.getLadder();
    auto list = json::array();
    for (std::size_t i = 0; i < std::min(ladder.size(), nShownRanks); ++i)
        if (const auto* pRival = world.findPlayer(ladder[i])) list.push_back(rankRow(world, *pRival, i + 1));
    return {{"RaceList", list}};
}

json racePk(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& info = player.info;
    // A count from another day gives way to a full one before it is checked. raceBuy does the
    // same, so either may be the day's first call.
    if (info.raceData.dayTime != world.today()) info.raceData = {world.today(), rankCompeteDefaultNumber};
    if (info.raceData.number <= 0 || static_cast<double>(world.now()) < info.raceTimeData.time + nCoolDown) throw refusal{CODE_USED_UP};
    const auto nPlace = placeOf(world, player);
    auto& ladder = world.getLadder();
    const auto nRivalPlace = static_cast<std::size_t>(call.number("Rank"));
    const userId id{call.number("UserId")};
    auto* pRival = world.findPlayer(id);
    // The ladder may have moved since the client saw it, so the id must still stand on the place
    // named. A refusal here comes before the attempt is counted and the cool-down starts.
    if (!pRival || pRival == &player || nRivalPlace < 1 || nRivalPlace > ladder.size() || ladder[nRivalPlace - 1] != id) throw refusal{CODE_GONE};
    --info.raceData.number;
    info.raceTimeData = {static_cast<double>(world.now()), 0};
    const auto result = fight(world.tables, {playersSide(world, player, &skillEntry::Attack), playersSide(world, *pRival, &skillEntry::Defense)}, world.random);
    // Beating somebody lower down moves nobody. From place 8, a win over place 5 puts the player
    // on 5 and the rival on 8, which is the nPlace he is told.
    if (result.log.result.Win && nRivalPlace < nPlace) {
        std::swap(ladder[nRivalPlace - 1], ladder[nPlace - 1]);
        if (!pRival->isRival()) tellDefeat(world, *pRival, player, nPlace, fromTheOtherSide(result));
    }
    return fightJson(result, EBT_RACE_PK);
}

json raceBuy(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& left = player.info.raceData;
    if (left.dayTime != world.today()) left = {world.today(), rankCompeteDefaultNumber};
    player.payMoney(nRankCompeteMoney);
    ++left.number;
    return json::object();
}

// ---- Melee

json scuffle(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& melee = player.melee;
    // A new round drops the opponents and the claimed rewards but keeps nWins, from which the rank
    // is worked out.
    if (world.now() >= melee.nStart + nMeleeSeconds) {
        melee.nStart = world.now();
        melee.opponents.clear(), melee.claimed.clear();
        std::vector<const playerRecord*> tNear;
        for (const auto& rival : world.getRivals()) tNear.push_back(&rival);
        std::ranges::shuffle(tNear, world.random);
        // Whole division makes bands of eight levels, and the stable sort keeps the shuffled order
        // within each. For level 40, rivals from 33 to 47 come first, then those 8 to 15 levels
        // away.
        std::ranges::stable_sort(tNear, {}, [&](const auto* pRival) { return std::abs(pRival->info.userLevel - player.info.userLevel) / 8; });
        for (std::size_t i = 0; i < std::min(tNear.size(), nMeleeOpponents); ++i) melee.opponents.push_back({tNear[i]->info.userId});
    }
    auto list = json::array();
    for (const auto& one : melee.opponents)
        if (const auto* pRival = world.findPlayer(one.id)) {
            auto& row = list.emplace_back(rankRow(world, *pRival, list.size() + 1));
            // eWin is 0 before the fight, 1 after a win and 2 after a defeat; Pk tells whether it
            // was fought at all.
            row["Pk"] = int{one.eWin != 0}, row["Win"] = one.eWin;
        }
    const auto self = rankRow(world, player, 1);
    // The rank follows nWins across rounds: none gives 101, 30 give 71, and from 100 on it stays
    // at 1. The count beside nStart is of this round's wins.
    return {{"ScuffleData", {{melee.nStart, std::ranges::count(melee.opponents, 1, &meleeState::opponent::eWin)}, melee.claimed}}, {"ScuffleList", list},
            {"Rank", std::max(101 - player.melee.nWins, 1)}, {"AttackForce", self["AttackForce"]}};
}

json scufflePk(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto it = std::ranges::find(player.melee.opponents, userId{call.number("UserId")}, &meleeState::opponent::id);
    const auto* pRival = world.findPlayer(userId{call.number("UserId")});
    // An opponent can be fought once a round, won or lost, and scuffle must have filled the list
    // before.
    if (it == player.melee.opponents.end() || it->eWin != 0 || !pRival) throw refusal{CODE_GONE};
    const auto result = fight(world.tables, {playersSide(world, player, &skillEntry::Scuffle), playersSide(world, *pRival, &skillEntry::Scuffle)}, world.random);
    it->eWin = result.log.result.Win ? 1 : 2;
    player.melee.nWins += result.log.result.Win;
    return fightJson(result, EBT_RACE_PK);
}

json scuffleRank(gameWorld& world, playerRecord& player, const serverCall&) {
    auto list = json::array();
    const auto nPlace = static_cast<std::size_t>(std::max(101 - player.melee.nWins, 1));
    for (const auto& rival : world.getRivals()) {
        // The player goes in when his place comes up, and those after him move down by one. As
        // this stands before the break, place 21 still gets a row after the twenty; places further
        // down don't appear.
        if (list.size() + 1 == nPlace) list.push_back(rankRow(world, player, nPlace));
        if (list.size() >= nShownRanks) break;
        list.push_back(rankRow(world, rival, list.size() + 1));
    }
    return {{"ScuffleList", list}};
}

json scuffleReward(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nNumber = static_cast<int>(call.number("Number"));
    auto& melee = player.melee;
    // The number must be one of the two steps, not yet claimed this round, and reached with this
    // round's wins.
    if ((nNumber != nFewWins && nNumber != nManyWins) || std::ranges::count(melee.claimed, nNumber) > 0 || std::ranges::count(melee.opponents, 1, &meleeState::opponent::eWin) < nNumber) throw refusal{CODE_NOT_YET};
    melee.claimed.push_back(nNumber);
    gains won(world, player);
    won.addHonor(nNumber * 10);
    // At level 30 this is 3000 gold for each win of the step.
    won.addGold(nNumber * 100 * player.info.userLevel);
    won.addGoods(elitesId, nNumber);
    return won.rewardJson();
}

json honor(gameWorld& world, playerRecord& player, const serverCall& call) {
    // What is on sale follows the player's present level, so a piece shown to him at an earlier
    // level may be gone.
    const auto tSold = world.tables.items.getSuitEquipDataByLevel(player.info.userLevel);
    const auto it = std::ranges::find(tSold, static_cast<int>(call.number("GoodsId")), &equipRow::equipId);
    if (it == tSold.end()) throw refusal{CODE_GONE};
    if (player.isBagFull()) throw refusal{CODE_BAG_FULL};
    player.payHonor((*it)->honorValue);
    return {{"BagEquipment", json::array({equipJson(world.tables, player.equips.emplace_back(makeEquip(world, (*it)->equipId)))})}};
}

} // namespace

void fightForPlaces(gameWorld& world, playerRecord& player, bool bNewDay) {
    auto& ladder = world.getLadder();
    const auto it = std::ranges::find(ladder, player.info.userId);
    // Unlike placeOf, this puts nobody on the ladder: without a place there is neither an award
    // nor a challenge.
    if (it == ladder.end()) return;
    const auto nPlace = static_cast<std::size_t>(it - ladder.begin()) + 1;
    // Looked up before the fight below, so a place lost in this same call still brings its award.
    const auto* pAward = bNewDay ? world.tables.places.getAwardDataByRank(static_cast<int>(nPlace)) : nullptr;
    if (pAward) sendMail(world, player, MAIL_TYPE_RACERANK, text("您在竞技场排名第", nPlace, "，这是今天的奖励。"), pAward->awardArr);
    auto* pRival = it + 1 != ladder.end() ? world.findPlayer(it[1]) : nullptr;
    // The challenger is the next one down, if isRival holds for him, and half the time he doesn't
    // try.
    if (!pRival || !pRival->isRival() || world.draw() < 0.5) return;
    // The player stands on the left with his Defense skills, so Win means that he has held his
    // place.
    const auto result = fight(world.tables, {playersSide(world, player, &skillEntry::Defense), playersSide(world, *pRival, &skillEntry::Attack)}, world.random);
    if (result.log.result.Win) return;
    std::swap(it[0], it[1]);
    tellDefeat(world, player, *pRival, nPlace + 1, result);
}

operationTable arenaOperations() {
    static constexpr operation all[] = {{"ZkMain.RaceInfo", raceInfo}, {"ZkMain.RaceRank", raceRank}, {"ZkMain.RacePk", racePk}, {"ZkMain.RaceBuy", raceBuy}, {"ZkMain.Scuffle", scuffle},
                                        {"ZkMain.ScufflePk", scufflePk}, {"ZkMain.ScuffleRank", scuffleRank}, {"ZkMain.ScuffleReward", scuffleReward}, {"ZkMain.Honor", honor}};
    return all;
}
