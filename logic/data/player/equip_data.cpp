/*
 * Keeps the player's equipment, scores it and picks lists from it. tAll owns the records, while
 * tBody and tBag hold only ids, so an id in either must also be in tAll; addData and removeData
 * keep the three in step. The choosing methods gather pointers into tAll, filter them with
 * piecesThat and mostly order them with bestFirst. The answer of hasBetter() is kept in better,
 * which has to be reset whenever a piece comes or goes.
 */
#include "logic/data/player/equip_data.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/item_data.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/quick_sort_range.h"

#include <algorithm>
#include <cmath>

namespace {

// The comparison runs opposite to that of std::sort: "less than the pivot" puts the highest score
// first. hasBetter relies on this when it looks only at the front.
equipList bestFirst(equipList tPieces) {
    quickSortRange(tPieces, [](const auto* pPiece, const auto* pPivot) { return pPiece->equipScore < pPivot->equipScore; });
    return tPieces;
}

template <class Suits> equipList piecesThat(const equipList& tPieces, Suits suits) {
    equipList tSuiting;
    std::ranges::copy_if(tPieces, std::back_inserter(tSuiting), [&](const auto* pPiece) { return suits(*pPiece); });
    return tSuiting;
}

// White first, lowest level first.
template <class Suits> equipList forMelting(const equipList& tBag, Suits suits) {
    equipList tAll;
    // Going quality by quality gives the outer order, and the sort inside a group the inner one:
    // white pieces of level 30 and 10 and a level 5 piece of the next quality come out as 10, 30,
    // 5.
    for (int nQuality = WHITE; nQuality <= ORANGE; ++nQuality) {
        auto tGroup = piecesThat(tBag, [&](const equipRecord& piece) {
            // Bound, godly and gem-set pieces are never offered for melting, whatever suits says.
            return piece.Quality == nQuality && piece.Bind == 0 && !piece.IsGodlyEquip() && piece.GemStoneData.empty() && suits(piece);
        });
        quickSortRange(tGroup, [](const auto* pPiece, const auto* pPivot) { return pPiece->Level > pPivot->Level; });
        tAll.insert(tAll.end(), tGroup.begin(), tGroup.end());
    }
    return tAll;
}

} // namespace

equipScores countEquipScore(const itemData& items, const dropEquip& piece) {
    const auto* pRow = items.getEquipData(piece.GoodsId);
    if (!pRow) return {};
    const auto* pRatio = items.getStrengthRatioData(piece.StrengthLevel);
    // Each product is rounded down by itself, so two attributes worth 1.9 each add 2 to the score,
    // not 3.
    const auto whole = [](double f) { return static_cast<std::int64_t>(std::floor(f)); };
    const auto score = [&](const attrEntry& attr) { return whole(items.getAttrScoreRatio(attr.extraAttrId) * static_cast<double>(attr.extraAttrVal)); };
    // With a totalAdd of 0.25 a value of 101 becomes 126.25 and then 126; without a ratio row the
    // value stays as it is.
    const auto strengthened = [&](const attrEntry& attr) { return whole(static_cast<double>(attr.extraAttrVal) * (1 + (pRatio ? pRatio->totalAdd : 0))); };

    equipScores scores{0, strengthened(pRow->minMainAttr), strengthened(pRow->maxMainAttr)};
    // A main-hand piece scores its strengthened minimum plus maximum, unweighted: 100 and 150 give
    // 250. Other pieces weight the strengthened minimum alone: 126 at a ratio of 0.5 gives 63.
    scores.equipScore = pRow->nPos == ESPT_HAND_MAIN ? scores.nRealMinValue + scores.nRealMaxValue : score({pRow->minMainAttr.extraAttrId, scores.nRealMinValue});
    // The further attributes count without strengthening.
    for (const auto& attr : piece.AttrbuteData) scores.equipScore += score(attr);
    return scores;
}
equipScores countEquipScore(const dropEquip& piece) { return countEquipScore(data_manager->ItemData, piece); }

equip_data::equip_data() : eventOwner("equip_data") {
    onEvent<SortEquipData>([this](const auto&) { sortBagEquipByScore(); });
}

void equip_data::clear() { tAll.clear(), tBody.clear(), tBag.clear(), better.reset(); }

void equip_data::addData(const dropEquip& found) { addData(equipRecord{found}); }

void equip_data::addData(equipRecord record) {
    const auto id = record.EquipmentId;
    // emplace below doesn't overwrite an existing key, so the old record has to go first, together
    // with its place in tBody or tBag.
    removeData(id);
    // removeData resets this only if it found the id, so a new piece needs its own reset.
    better.reset();
    if (const auto* pRow = data_manager->ItemData.getEquipData(record.GoodsId)) {
        record.Position = pRow->nPos, record.Level = pRow->level, record.Quality = pRow->quality;
        record.SuitId = pRow->isSuit, record.nWeaponType = pRow->nWeaponType, record.MetarialKeyName = pRow->metarialKeyName;
    }
    // Assigns only the score part of the record; the rest stays.
    static_cast<equipScores&>(record) = countEquipScore(record);
    if (record.nType == EEAT_BODY) {
        const std::pair place(record.nActorId, record.Position);
        // The displaced piece leaves the container altogether and doesn't fall back into the bag.
        // If the player still owns it, it has to be added again as a bag piece.
        if (const auto it = tBody.find(place); it != tBody.end()) removeData(equipId{it->second});
        tBody[place] = id;
    } else {
        record.nActorId = 0;
        tBag.push_back(id);
    }
    tAll.emplace(id, std::move(record));
}

// The id comes by value, so it stays good while the entries that held it are erased. An unknown id
// changes nothing, not even better.
void equip_data::removeData(equipId id) {
    if (tAll.erase(id) == 0) return;
    better.reset();
    std::erase_if(tBody, [&](const auto& worn) { return worn.second == id; });
    std::erase(tBag, id);
}

// Changes the lasting order of the bag, which getDataArray and, within a group, getBagData then
// follow.
void equip_data::sortBagEquipByScore() {
    quickSortRange(tBag, [this](equipId id, equipId pivot) { return tAll.at(id).equipScore < tAll.at(pivot).equipScore; });
}

const equipRecord* equip_data::getDataWithId(equipId id) const {
    const auto it = tAll.find(id);
    return it == tAll.end() ? nullptr : &it->second;
}

const equipRecord* equip_data::getWorn(int nPosition, int nActorId) const {
    const auto it = tBody.find({nActorId, nPosition});
    return it == tBody.end() ? nullptr : getDataWithId(it->second);
}

const equipRecord* equip_data::getBodySuitData(int nActorId, int nSuitId, int nSuitIndex) const {
    const auto tPieces = piecesThat(getDataArray(EEAT_BODY), [&](const equipRecord& piece) {
        const auto* pRow = data_manager->ItemData.getEquipData(piece.GoodsId);
        // SuitId is 0 by default, so without the test for nSuitId > 0 a search for suit 0 would
        // match pieces of no suit.
        return piece.nActorId == nActorId && nSuitId > 0 && piece.SuitId == nSuitId && pRow && pRow->suitIndex == nSuitIndex;
    });
    return tPieces.empty() ? nullptr : tPieces.front();
}

equipList equip_data::getDataArray(EEquipArrayType eType) const {
    equipList tPieces;
    if (eType == EEAT_BODY) for (const auto& [place, id] : tBody) tPieces.push_back(&tAll.at(id));
    else for (const auto id : tBag) tPieces.push_back(&tAll.at(id));
    return tPieces;
}

int equip_data::getEquipCount(int nGoodsId) const {
    return static_cast<int>(std::ranges::count_if(tBag, [&](equipId id) { return tAll.at(id).GoodsId == nGoodsId; }));
}

std::string equip_data::getBelongInfo(const equipRecord& piece) const {
    // The type is asked first, because a bag piece has actor 0 too and would otherwise pass for
    // the hero's.
    if (piece.nType == EEAT_BAG) return "背包装备";
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    if (piece.nActorId == 0) return pPlayer ? pPlayer->userName : "";
    const auto* pBuddy = data_manager->BuddyData.getBuddyData(piece.nActorId);
    return pBuddy ? pBuddy->sNameId : "";
}

equipList equip_data::getDatasWithPos(int nPosition, std::optional<EEquipArrayType> eType, int nActorId) const {
    equipList tPieces;
    const auto* pWorn = getWorn(nPosition, nActorId);
    // An empty eType differs from both values, so both this test and the next let their pieces
    // through.
    if (eType != EEAT_BAG && pWorn) tPieces.push_back(pWorn);
    if (eType != EEAT_BODY) std::ranges::copy(piecesThat(getDataArray(EEAT_BAG), [&](const auto& piece) { return piece.Position == nPosition; }), std::back_inserter(tPieces));
    return bestFirst(std::move(tPieces));
}

equipList equip_data::getBagDatasWithPos(int nPosition) const {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    // Without a player's record the limit is 200 instead of his level plus nLevelsAhead.
    const int nMaxLevel = pPlayer ? pPlayer->userLevel + nLevelsAhead : 200;
    return bestFirst(piecesThat(getDataArray(EEAT_BAG), [&](const auto& piece) { return piece.Position == nPosition && piece.Level <= nMaxLevel; }));
}

bool equip_data::hasBetter(int nPosition, int nActorId) const {
    const auto tPieces = getBagDatasWithPos(nPosition);
    const auto* pWorn = getWorn(nPosition, nActorId);
    // Only a strictly higher score counts: 120 against a worn 120 is no better. An empty place
    // counts as 0.
    return !tPieces.empty() && tPieces.front()->equipScore > (pWorn ? pWorn->equipScore : 0);
}

bool equip_data::hasBetter() const {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    const int nLevel = pPlayer ? pPlayer->userLevel : 0;
    // The level belongs to the key because it decides which bag pieces getBagDatasWithPos lets
    // through. The loop stops at the first place with something better.
    if (!better || better->first != nLevel) {
        better = {nLevel, false};
        for (int nPosition = ESPT_HAT; nPosition <= ESPT_NECKLACE && !better->second; ++nPosition) better->second = hasBetter(nPosition);
    }
    return better->second;
}

equipList equip_data::getBagEquipDataWithPosAndType(equipId without, int nPosition, bool bGodly, int nMinQuality) const {
    return bestFirst(piecesThat(getDataArray(EEAT_BAG), [&](const equipRecord& piece) {
        return piece.EquipmentId != without && piece.Position == nPosition && piece.IsGodlyEquip() == bGodly && piece.Quality >= nMinQuality;
    }));
}

equipList equip_data::getInheritEquipDataWithPosAndType(equipId without, int nPosition, bool bGodly, int nMinQuality) const {
    auto tPieces = getDataArray(EEAT_BAG);
    // Unlike the bag-only choice above, this one also offers what any actor wears.
    std::ranges::copy(getDataArray(EEAT_BODY), std::back_inserter(tPieces));
    return bestFirst(piecesThat(tPieces, [&](const equipRecord& piece) {
        return piece.EquipmentId != without && piece.Position == nPosition && piece.IsGodlyEquip() == bGodly && piece.Quality >= nMinQuality;
    }));
}

equipList equip_data::getSwallowEquipDataWithPosAndType(equipId without, bool bGodly, int nMinQuality) const {
    return bestFirst(piecesThat(getDataArray(EEAT_BAG), [&](const equipRecord& piece) {
        return piece.EquipmentId != without && piece.IsGodlyEquip() == bGodly && piece.Quality >= nMinQuality && piece.GemStoneData.empty();
    }));
}

equipList equip_data::getBagData(bagFilter eFilter, int nValue) const {
    const auto group = [](const equipRecord* pPiece) { return pPiece->IsGodlyEquip() ? int{GODLY} : pPiece->Quality; };
    auto tPieces = piecesThat(getDataArray(EEAT_BAG), [&](const equipRecord& piece) {
        if (eFilter == filterPosition) return piece.Position == nValue;
        // A godly orange piece is found under GODLY and under ORANGE, though the sort below lists
        // it only among the godly ones.
        if (eFilter == filterQuality) return nValue == GODLY ? piece.IsGodlyEquip() : piece.Quality == nValue;
        return true;
    });
    // The sort is stable, so within a group the pieces keep the order of the bag, by score after
    // sortBagEquipByScore.
    std::ranges::stable_sort(tPieces, std::ranges::greater(), group);
    return tPieces;
}

equipList equip_data::getAllMeltingData() const {
    return forMelting(getDataArray(EEAT_BAG), [](const auto& piece) { return piece.SuitId <= 0; });
}
equipList equip_data::getAutoMeltingData() const {
    return forMelting(getDataArray(EEAT_BAG), [](const auto&) { return true; });
}
