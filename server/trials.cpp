// The champion's trials.
#include "logic/data/item/item_data.h"
#include "logic/data/shop/vip.h"
#include "logic/data/trials/baiyin_data.h"
#include "logic/data/trials/champion_data.h"
#include "logic/data/trials/champion_training.h"
#include "logic/text/text.h"
#include "server/attributes.h"
#include "server/battle.h"
#include "server/gains.h"
#include "server/mail.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::int64_t nFloorSeconds = 60;               // a sweep takes so long for each floor

std::int64_t sweepSecondsLeft(const gameWorld& world, const leagueText& league) {
    // league.id stays where it is while a sweep runs, so the time left follows from the start
    // alone: five floors begun 100 seconds ago leave 5 * 60 - 100 = 200. Without a sweep, or once
    // it is due, it is 0.
    return league.state == 0 ? 0 : std::max<std::int64_t>(league.startTime + (league.maxId - league.id) * nFloorSeconds - world.now(), 0);
}

// So many floors up.
void endSweep(gameWorld& world, playerRecord& player, std::int64_t nFloors) {
    auto& league = player.trials.league;
    // The sweep is over even if no floor was passed; then there is no mail either.
    league.state = 0;
    if (nFloors <= 0) return;
    std::int64_t nGold = 0;
    std::map<int, std::int64_t> tGoods;
    // Follows nextId from floor to floor and adds up the loot. Callers get nFloors from maxId -
    // id, so ids have to be consecutive, and each floor on the way needs its row. league.id ends
    // on the first floor that was not swept.
    for (std::int64_t i = 0; i < nFloors; ++i) {
        const auto& floor = *world.tables.floors.get_data(league.id);
        nGold += floor.dropCoins;
        // Summed by id, so that goods dropped on several floors make one entry in the mail.
        for (const auto& drop : floor.dropItems) tGoods[drop.id] += drop.num;
        league.id = floor.nextId;
    }
    std::vector<rewardEntry> tReward{{USER_TYPE, REWARD_GOLD, nGold}};
    for (const auto& [nGoodsId, nNumber] : tGoods) tReward.push_back({GOODS_TYPE, nGoodsId, nNumber});
    sendMail(world, player, MAIL_TYPE_ORTHER_REWARD1, text("白银联赛扫荡结束，共通过", nFloors, "层。"), std::move(tReward));
}

} // namespace

void renewLeague(gameWorld& world, playerRecord& player) {
    auto& league = player.trials.league;
    const bool bNewDay = league.time != world.today();
    if (league.state != 0) {
        // A sweep earns nothing past the end of the day it belongs to. Begun at 23:50 with 20
        // floors ahead and looked at the next morning, it counts the 600 seconds to midnight,
        // which is 10 floors.
        const auto nEnd = std::min(world.now(), nextDayOf(league.time));
        const auto nFloors = std::min<std::int64_t>((nEnd - league.startTime) / nFloorSeconds, league.maxId - league.id);
        // On the same day a sweep is left running until all its floors are through; a new day ends
        // it with what it has. This must come before the reset below, which would wipe the floor
        // and the start that the loot is reckoned from.
        if (bNewDay || nFloors == league.maxId - league.id) endSweep(world, player, nFloors);
    }
    // The highest floor and the day of the last sweep are carried over; a record that has no
    // highest floor yet is raised to the first.
    if (bNewDay) league = {world.today(), std::max(league.maxId, nFirstFloor), nFirstFloor, 0, 0, league.sweepTime};   // everybody begins anew
}

namespace {

json leagueInfo(gameWorld& world, playerRecord& player, const serverCall&) {
    const auto& league = player.trials.league;
    // There is no row if the floor id leads past the table; the level is then sent as 0. Floors
    // shown to the player count from 1, so a highest id two above nFirstFloor is the third.
    const auto* pFloor = world.tables.floors.get_data(league.id);
    return {{"LeagueData", joinLeagueData(league)}, {"Type", 0}, {"Level", 0}, {"CurField", pFloor ? pFloor->level : 0}, {"SurpluesTimes", sweepSecondsLeft(world, league)},
            {"FirstUser", league.maxId > nFirstFloor ? text("首个到达第", league.maxId - nFirstFloor + 1, "层：", player.info.userName) : std::string("虚位以待")}};
}

// Once a day, up to the highest floor that he has reached.
json leagueSweep(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& league = player.trials.league;
    if (league.state != 0 || league.sweepTime == world.today()) throw refusal{CODE_USED_UP};
    if (league.id >= league.maxId) throw refusal{CODE_LEAGUE_HIGHEST};
    // Only starts the clock. The loot is worked out when renewLeague finds the sweep over or
    // leagueFinish cuts it short. sweepTime is set now, so ending early doesn't free a second
    // sweep today.
    league.state = 1, league.startTime = world.now(), league.sweepTime = world.today();
    return json::object();
}

json leagueFinish(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& league = player.trials.league;
    if (league.state == 0) throw refusal{CODE_GONE};
    player.payMoney(baiyinData::diamFee);
    // The fee buys all the floors still ahead, however little time has passed. The loot goes out
    // by mail, and the reply shows the league as it stands afterwards.
    endSweep(world, player, league.maxId - league.id);
    return leagueInfo(world, player, call);
}

// The boss of his floor and two of its guards. Whoever beats them is on the next floor.
json leagueFight(gameWorld& world, playerRecord& player, const serverCall& call) {
    auto& league = player.trials.league;
    const auto* pFloor = world.tables.floors.get_data(league.id);
    // No fight while a sweep runs, since both move league.id.
    if (!pFloor || league.state != 0) throw refusal{CODE_NOT_YET};
    const auto ours = playersSide(world, player, &skillEntry::League);
    // The enemies' factors grow with the root of the side's size, more slowly than the size
    // itself. Four fighters give 2, so the boss gets 2.4 and 2.2 and each guard 0.6 for both.
    const double fPlayers = std::sqrt(static_cast<double>(ours.size()));
    std::vector theirs{monster(world, pFloor->bossId, pFloor->openLevel, 1.2 * fPlayers, 1.1 * fPlayers)};
    // at() throws if a floor's row names fewer than two guards.
    for (int i = 0; i < 2; ++i) theirs.push_back(monster(world, pFloor->monsterIds.at(i).id, pFloor->openLevel, 0.3 * fPlayers, 0.3 * fPlayers));
    const auto result = fight(world.tables, {ours, theirs}, world.random);

    gains won(world, player);
    // A defeat adds no gains and leaves him on the same floor, free to try again.
    if (result.log.result.Win) {
        won.addGold(pFloor->dropCoins);
        won.addExperience(pFloor->dropExp);
        for (const auto& drop : pFloor->dropItems) won.addGoods(drop.id, drop.num);
        // In three of ten wins one of the floor's pieces comes too, each equally likely; the list
        // must not be empty, or the index has nothing to point to.
        if (world.draw() < 0.3) won.findEquip(makeEquip(world, pFloor->dropEquips.at(world.draw(0, static_cast<int>(pFloor->dropEquips.size()) - 1)).id));
        league.id = pFloor->nextId;
        // maxId rises only when he gets beyond his record; climbing again through floors he knew
        // before leaves it alone.
        league.maxId = std::max(league.maxId, league.id);
    }
    // Built after the floor has changed, so it already shows the next one; the fight and the gains
    // are merged into the same object.
    auto reply = leagueInfo(world, player, call);
    reply.update(fightJson(result, EBT_HANGUP));
    reply.update(gainsJson(world, player, won));
    return reply;
}

// ---- The training ground

constexpr std::int64_t nFirstPool = 2000, nPoolStep = 1000;

// Brings the pool up to the present before anyone reads or spends it, so each handler starts here.
// The first call creates the record with a full pool. What it returns is a reference into the
// player's record, and changes to it last.
trainingRecord& trainingOf(const gameWorld& world, playerRecord& player) {
    auto& training = player.info.championTrainingData;
    auto& nTime = player.trials.nTrainTime;
    if (!training) training = {.nMax = nFirstPool, .nCurrent = nFirstPool}, nTime = world.now();
    const auto* pVip = world.tables.vips.get_data(player.info.vipLevel);
    const double fRate = pVip ? pVip->trainRatio : 0;
    const auto nFilled = static_cast<std::int64_t>(static_cast<double>(world.now() - nTime) * fRate);
    // A full pool moves its clock to now, so time spent full isn't saved up for later. The clock
    // otherwise advances only by the time that made whole points: at rate 0.5, 5 seconds give 2
    // points and move it by 4, leaving one second for the next call. At rate 0 nothing is filled,
    // which also keeps the division from being reached.
    if (training->nCurrent + nFilled >= training->nMax) training->nCurrent = std::max(training->nCurrent, training->nMax), nTime = world.now();
    else if (nFilled > 0) training->nCurrent += nFilled, nTime += static_cast<std::int64_t>(static_cast<double>(nFilled) / fRate);
    return *training;
}

json trainingJson(const playerRecord& player) {
    // Expects the record to exist, so trainingOf has to run first.
    const auto& training = *player.info.championTrainingData;
    auto tLists = json::array();
    tLists.push_back({training.nMax, training.nCurrent, training.nExpansions, player.trials.nTrainTime});
    // ETT_COUNT is itself the last attribute, not one past it, so the loop includes it. The first
    // row is the pool's, and the attributes follow in the order of their numbers.
    for (int eType = ETT_STRENGTH; eType <= ETT_COUNT; ++eType) tLists.push_back({training.trainings[eType].nLevel, training.trainings[eType].nExp});
    return {{"TrainingData", tLists}};
}

json trainingState(gameWorld& world, playerRecord& player, const serverCall&) {
    trainingOf(world, player);
    return trainingJson(player);
}

json trainingPromote(gameWorld& world, playerRecord& player, const serverCall&) {
    auto& training = trainingOf(world, player);
    // The next expansion's price is in the row numbered from 1, and the lack of a row is the
    // limit. Each adds 1000 to the limit but no points: after two it is 4000.
    const auto* pRow = world.tables.items.getVipBuyData(training.nExpansions + 1);
    if (!pRow) throw refusal{CODE_USED_UP};
    player.payMoney(pRow->trainCost);
    ++training.nExpansions;
    training.nMax += nPoolStep;
    return trainingJson(player);
}

// Puts what the pool holds into one attribute, up to its next level, or as far as pool and gold go. Half the way costs half
// the level's gold.
json trainingUpgrade(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto eType = call.number("AttrbuteId");
    // Checked before it is used as an index; both ends are valid attributes.
    if (eType < ETT_STRENGTH || eType > ETT_COUNT) throw refusal{};
    auto& pool = trainingOf(world, player);
    auto& trained = pool.trainings[eType];
    std::int64_t nSpent = 0;
    do {
        // Gold is charged by share and rounded up, so that small steps can't be had for nothing:
        // if a level needs 300 points and 1000 gold, 100 points cost (100000 + 299) / 300 = 334.
        const auto nNeed = getTrainNeed(trained.nLevel), nUsed = std::min(pool.nCurrent, nNeed - trained.nExp), nGold = (getTrainGold(trained.nLevel) * nUsed + nNeed - 1) / nNeed;
        // A step is made whole or not at all: if the gold doesn't cover it, no smaller one is
        // tried. This is also where repeating ends, with the pool empty, the top level reached or
        // too little gold.
        if (nUsed == 0 || trained.nLevel >= CHAMPION_TRAIN_MAX_LEVEL || player.info.userGold < nGold) break;
        player.payGold(nGold);
        nSpent += nGold;
        pool.nCurrent -= nUsed;
        trained.nExp += nUsed;
        // nUsed never exceeds what the level lacks, so the points meet nNeed exactly and nothing
        // is left to carry over. With One set to 1 the loop then goes on to the next level.
        if (trained.nExp == nNeed) ++trained.nLevel, trained.nExp = 0;
    } while (call.number("One") == 1);
    if (nSpent == 0) throw refusal{pool.nCurrent > 0 ? CODE_NO_GOLD : CODE_TRAINING_EMPTY};
    auto reply = trainingJson(player);
    reply["Coin"] = nSpent;
    return withAttributes(world.tables, player, 0, std::move(reply));
}

// ---- Mirrors and talents

talentState talentOf(const playerRecord& player, int nTalentId) {
    // Gives a copy, and a fresh state for a talent he has never changed, without adding it to the
    // map. Whoever changes it has to store it back.
    const auto it = player.trials.talents.find(nTalentId);
    return it == player.trials.talents.end() ? talentState{nTalentId} : it->second;
}

json talentsJson(const gameWorld& world, const playerRecord& player) {
    auto tRows = json::array();
    // Goes through the table and not the player's map, so talents he has never touched are listed
    // as well.
    for (const auto& [nId, row] : world.tables.talents.getTalentDatas()) {
        const auto talent = talentOf(player, nId);
        tRows.push_back({nId, talent.level, int{talent.active}});
    }
    return tRows;
}

// Three likenesses of the player himself.
json mirrorState(gameWorld& world, playerRecord& player, const serverCall&) {
    auto tWorn = json::array(), tMirrors = json::array();
    // Only what the player himself wears, marked by actor 0. All three mirrors share this
    // equipment and fighting force and differ in number and status alone.
    for (const auto& piece : player.equips)
        if (piece.nActorId == 0) tWorn.push_back({piece.GoodsId, piece.StrengthLevel});
    const auto nForce = heroAttributes(world.tables, player).fightVal;
    for (std::size_t i = 0; i < player.trials.mirrors.size(); ++i)
        tMirrors.push_back({{"UserId", i + 1}, {"Occupation", joinJobData(player.info.jobDatas)}, {"Equipment", tWorn}, {"Status", int{player.trials.mirrors[i]}}, {"AttackForce", nForce}});
    return {{"MirrorList", tMirrors}, {"TalentData", talentsJson(world, player)}};
}

json mirrorFight(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nId = call.number("OtherId");
    auto& tMirrors = player.trials.mirrors;
    // Mirrors are numbered from 1, as mirrorState sends them. The range is tested before the array
    // is read, and one already beaten can't be fought again.
    if (nId < 1 || nId > static_cast<std::int64_t>(tMirrors.size()) || tMirrors[nId - 1]) throw refusal{CODE_GONE};
    const auto ours = playersSide(world, player, &skillEntry::Attack);
    // A copy of the first of his own fighters, renamed in the copy only, stands alone against his
    // whole side.
    auto mirror = ours.front();
    mirror.look.Name = text("镜像·", player.info.userName);
    const auto result = fight(world.tables, {ours, {mirror}}, world.random);
    tMirrors[nId - 1] = result.log.result.Win != 0;
    return fightJson(result, EBT_RACE_PK);
}

json mirrorActive(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto tIds = call.numbers("TalentId", ',');
    // One talent for each type: emplace fails on a second of the same type. The whole list is
    // checked before anything changes, so a refusal leaves the old choice in place.
    std::map<int, int> tByType;
    for (const auto nId : tIds) {
        const auto* pRow = world.tables.talents.getTalentInfo(static_cast<int>(nId));
        if (!pRow || !tByType.emplace(pRow->talentType, pRow->talentId).second) throw refusal{};
    }
    // The list sent is the complete new choice; whatever it doesn't name is switched off.
    for (auto& [nId, talent] : player.trials.talents) talent.active = false;
    for (const auto& [nType, nId] : tByType) {
        auto talent = talentOf(player, nId);
        talent.active = true;
        // Stored back because talentOf gave a copy; this also makes the entry for a talent used
        // for the first time.
        player.trials.talents[nId] = talent;
    }
    return withAttributes(world.tables, player, 0, {{"TalentData", talentsJson(world, player)}});
}

// A try takes all three mirrors, beaten; then others come.
json mirrorStrengthen(gameWorld& world, playerRecord& player, const serverCall& call) {
    const auto nId = static_cast<int>(call.number("TalentId"));
    const auto& talents = world.tables.talents;
    if (!talents.getTalentInfo(nId)) throw refusal{};
    if (std::ranges::count(player.trials.mirrors, false) > 0) throw refusal{CODE_MIRRORS_LEFT};
    auto talent = talentOf(player, nId);
    // The chance depends on the talent's present level and the player's fighting force, so it has
    // to be taken before the level rises.
    const bool bSuccess = world.draw() < talents.getSuccessRate(talent.level, heroAttributes(world.tables, player).fightVal);
    if (bSuccess) ++talent.level;
    player.trials.talents[nId] = talent;
    // The mirrors are used up whether the try succeeds or not, and a failure costs no level.
    // Cleared before mirrorState runs, so the reply shows three to beat again.
    player.trials.mirrors.fill(false);
    auto reply = mirrorState(world, player, call);
    reply["Success"] = int{bSuccess};
    return withAttributes(world.tables, player, 0, std::move(reply));
}

} // namespace

operationTable trialsOperations() {
    static constexpr operation all[] = {{"ZkMain.LeagueInfo", leagueInfo}, {"ZkMain.LeagueSweep", leagueSweep}, {"ZkMain.LeagueFinsh", leagueFinish}, {"ZkMain.League", leagueFight},
                                        {"ZkMain.Training", trainingState}, {"ZkMain.TrainingPromote", trainingPromote}, {"ZkMain.TrainingUpgrade", trainingUpgrade},
                                        {"ZkMain.Mirror", mirrorState}, {"ZkMain.MirrorAttack", mirrorFight}, {"ZkMain.MirrorActive", mirrorActive}, {"ZkMain.MirrorStrengthen", mirrorStrengthen}};
    return all;
}
