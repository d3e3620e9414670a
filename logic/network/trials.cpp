/*
 * Takes the server's replies about the league, the training ground and the mirrors into the stores
 * of data_manager. Each read hands its reply to one of the shared parsers, which replace a stored
 * record as a whole. Where a deed had a price, read also calls pay, so the price is booked only
 * once a reply is being read. Mirrors are returned to the caller instead of being stored, but the
 * talents and the fight value that come with them are stored on the way.
 */
#include "logic/network/trials.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/pay.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/trials/baiyin_data.h"
#include "logic/data/trials/champion_data.h"
#include "logic/data/trials/trail_data.h"
#include "logic/network/read_league.h"
#include "logic/network/read_player.h"

namespace {

// [[most, now, expansions, time], then [level, experience] of each attribute]
void takeTraining(const replyView& reply) {
    // A reply without this list leaves the stored training as it is.
    const auto tLists = reply["TrainingData"].list();
    if (tLists.empty()) return;
    const auto tPool = tLists[0].list();
    trainingRecord training{numberAt(tPool, 0), numberAt(tPool, 1), numberAt<int>(tPool, 2), {}};
    // The row's place is the attribute's number, as row 0 is the pool. Attributes beyond the end
    // of a short list keep their zero values.
    for (std::size_t eType = ETT_STRENGTH; eType <= ETT_COUNT && eType < tLists.size(); ++eType) {
        const auto tFields = tLists[eType].list();
        training.trainings[eType] = {numberAt<int>(tFields, 0), numberAt(tFields, 1)};
    }
    data_manager->PlayerAttrData.setChampionTrainingData(training);
}

// [[talent, level, active]]
void takeTalents(const replyView& reply) {
    const auto list = reply["TalentData"];
    // Without a list the old talents stay; a list that is there but has no rows replaces them with
    // none.
    if (!list) return;
    std::vector<talentState> tTalents;
    for (const auto& row : list.list()) {
        const auto tFields = row.list();
        tTalents.push_back({numberAt<int>(tFields, 0), numberAt<int>(tFields, 1), numberAt(tFields, 2) == 1});
    }
    data_manager->ChampionData.setTalentDatas(tTalents);
}

// Also stores the talents, whether or not there are mirrors. Returns nullopt when the reply has no
// MirrorList, so that the caller can tell this from a list with no rows.
std::optional<std::vector<mirrorPlayer>> parseMirrorInfo(const replyView& reply) {
    const auto list = reply["MirrorList"];
    std::vector<mirrorPlayer> tMirrors;
    for (const auto& row : list.list()) {
        auto& mirror = tMirrors.emplace_back(row.id<userId>("UserId"), splitJobData(row.text("Occupation")));
        mirror.status = row.number("Status") == 1;
        for (const auto& piece : row["Equipment"].list()) {
            const auto tFields = piece.list();
            mirror.equipsInfo.push_back({numberAt<int>(tFields, 0), numberAt<int>(tFields, 1)});
        }
        // There is one fight value for all mirrors: each row overwrites it, and the last one's
        // stays.
        data_manager->ChampionData.setBaseFightVal(row.number("AttackForce"));
    }
    takeTalents(reply);
    return list ? std::optional(std::move(tMirrors)) : std::nullopt;
}

} // namespace

void onLeagueInfo::read(const replyView& reply) const { data_manager->TrailData.setLeagueData(parseLeagueInfo(reply)); }

void onLeagueFinsh::read(const replyView& reply) const {
    data_manager->TrailData.setLeagueData(parseLeagueInfo(reply));
    // The fee comes from the game's own data, not from the reply.
    pay({.nMoney = baiyinData::diamFee});
}

void onTraining::read(const replyView& reply) const { takeTraining(reply); }

// The price of an expansion is that of its number.
void onTrainingPromote::read(const replyView& reply) const {
    // This must come before the price is looked up, since the reply brings the new count: if it
    // says 3 expansions, the cost is that of row 3. Without a player, a training record or a row,
    // nothing is paid.
    takeTraining(reply);
    auto& player = data_manager->PlayerAttrData;
    const auto* pPlayer = player.getMainPlayerData();
    const auto* pRow = pPlayer && pPlayer->championTrainingData ? data_manager->ItemData.getVipBuyData(pPlayer->championTrainingData->nExpansions) : nullptr;
    if (pRow) pay({.nMoney = pRow->trainCost});
}

void onTrainingUpgrade::write(requestText& text) const {
    text.add("AttrbuteId", nTrainType);
    // "One" is sent only when it is wanted; otherwise the request doesn't have it at all.
    if (isOnekey) text.add("One", 1);
}
void onTrainingUpgrade::read(const replyView& reply) const {
    // Unlike an expansion, an upgrade has its price in the reply.
    pay({.nGold = reply.number("Coin")});
    takeTraining(reply);
    parseUserAttrbute(reply);
}

std::optional<std::vector<mirrorPlayer>> onGetMirrorInfo::read(const replyView& reply) const { return parseMirrorInfo(reply); }

void onMirrorActive::read(const replyView& reply) const {
    takeTalents(reply);
    parseUserAttrbute(reply);
}

strengthenedTalent onMirrorStrength::read(const replyView& reply) const {
    // This stores the new talents too. The mirrors are passed on even when Success isn't 1.
    auto tMirrors = parseMirrorInfo(reply);
    parseUserAttrbute(reply);
    return {reply.number("Success") == 1, std::move(tMirrors)};
}
