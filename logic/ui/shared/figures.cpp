/*
 * Translates worn equipment into the names of an avatar's units and into the actions that go with
 * a weapon. getWornLooks() collects an actor's pieces, avatarUnits() makes the ordered list of
 * names from them, and dressAvatar() applies that list to an object one by one. A weapon type,
 * such as getWeaponType() finds, picks the actions and through them the standing animation.
 */
#include "logic/ui/shared/figures.h"

#include "logic/data/battle/action_data.h"
#include "logic/data/battle/pairs_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/text/text.h"

namespace {

// The names of the host's art set. A unit is named after race, part and look.
constexpr std::array<std::string_view, 7> g_racePrefix{"", "js_ntw1_", "js_ntr1_", "js_nyx1_", "js_nzs1_", "js_nsg1_", "js_nmq1_"};
// Indexed by part; an empty word means that the part has no unit of its own when bare.
constexpr std::array<std::string_view, ESPT_COUNT + 1> tPartWords{"", "head", "", "shoulder", "chest", "sword", "shield", "leg", "foot", "arm", "", ""};
constexpr std::string_view strEmptyOffHand = "js_ntr1_hone_1_0_0", strBarePartOfRace1 = "js_ntr1_ntw1_1_0_0";

} // namespace

// Names the unit of a part that wears nothing: race 2 and part 1 give js_ntr1_head_1_0_0.
std::string getSuitPartName(int nRaceId, int nPart) {
    if (nRaceId < 1 || nRaceId > 6 || nPart < 1 || nPart > ESPT_COUNT || tPartWords[nPart].empty()) return "";
    if (nRaceId == 1 && (nPart == ESPT_HAT || nPart == ESPT_SHOULDER || nPart == ESPT_GLOVES || nPart == ESPT_SHOES)) return std::string(strBarePartOfRace1);
    const bool bQuiver = nPart == ESPT_HAND_VICE && (nRaceId == 3 || nRaceId == 6);
    return text(g_racePrefix[nRaceId], tPartWords[nPart], bQuiver ? "_3_0_0" : "_1_0_0");
}

// The test for an empty name matters since getSuitPartName() returns an empty string for parts
// without a unit. Four parts of race 1 share one name, and the lowest of them is returned.
int getSuitPartByName(std::string_view strUnit) {
    for (int nRace = 1; nRace <= 6; ++nRace)
        for (int nPart = 1; nPart <= ESPT_COUNT; ++nPart)
            if (!strUnit.empty() && getSuitPartName(nRace, nPart) == strUnit) return nPart;
    return 0;
}

std::vector<std::string> avatarUnits(int nRaceId, const std::vector<equipLook>& tWorn, outfit eOutfit) {
    struct { const equipRow* row = nullptr; int nStrength = 0; } tParts[ESPT_COUNT + 1];
    for (const auto& piece : tWorn) {
        const auto* row = data_manager->ItemData.getEquipData(piece.nGoodsId);
        // The first piece for a position wins; later ones for it are ignored.
        if (row && row->nPos >= 1 && row->nPos <= ESPT_COUNT && !tParts[row->nPos].row) tParts[row->nPos] = {row, piece.nStrengthLev};
    }
    std::vector<std::string> tUnits;
    const auto *main = tParts[ESPT_HAND_MAIN].row, *vice = tParts[ESPT_HAND_VICE].row;
    // Comes first, so that a fitting off-hand unit follows it in the list.
    if (main) tUnits.emplace_back(strEmptyOffHand);
    for (int nPart = 1; nPart <= ESPT_COUNT; ++nPart) {
        const auto& [row, nStrength] = tParts[nPart];
        // With a weapon in the main hand, the off-hand part appears only if a piece of the same
        // weapon type is worn there and the outfit isn't the listed one.
        if (nPart == ESPT_HAND_VICE && main && (eOutfit == outfit::listed || !vice || vice->nWeaponType != main->nWeaponType)) continue;
        // A worn piece with the key "0" gives no unit, not even the bare one. An empty position
        // gives the bare one unless the outfit is listed.
        if (row ? row->metarialKeyName == "0" : eOutfit == outfit::listed) continue;
        if (auto strUnit = row ? text(nameAt(g_racePrefix, nRaceId), row->metarialKeyName, "_", nStrength) : getSuitPartName(nRaceId, nPart); !strUnit.empty()) tUnits.push_back(std::move(strUnit));
    }
    return tUnits;
}

void dressAvatar(int nObject, int nRaceId, const std::vector<equipLook>& tWorn, outfit eOutfit) {
    for (const auto& strUnit : avatarUnits(nRaceId, tWorn, eOutfit)) g_objmgr->replaceAvatarUnit(nObject, strUnit);
}

std::vector<equipLook> getWornLooks(int nActorId) {
    std::vector<equipLook> tWorn;
    for (int nPart = 1; nPart <= ESPT_COUNT; ++nPart)
        if (const auto* piece = data_manager->EquipData.getWorn(nPart, nActorId)) tWorn.push_back({piece->GoodsId, piece->StrengthLevel});
    return tWorn;
}

int getWeaponType(const std::vector<equipLook>& tWorn) {
    for (const auto& piece : tWorn)
        if (const auto* row = data_manager->ItemData.getEquipData(piece.nGoodsId); row && row->nPos == ESPT_HAND_MAIN && row->nWeaponType > 0) return row->nWeaponType;
    return 0;
}

std::vector<int> getActionsWithType(int nWeaponType) {
    std::vector<int> tActions(data_manager->PairsData.getActionTypeCount() + 1);
    // Each action stands for itself until the weapon says otherwise: with three types, and 12,
    // nothing and 30 for the weapon, the result is 0, 12, 2, 30.
    for (std::size_t i = 0; i < tActions.size(); ++i) tActions[i] = static_cast<int>(i);
    const auto tOfWeapon = data_manager->PairsData.getActionsWithType(nWeaponType);
    for (std::size_t i = 0; i < tOfWeapon.size() && i + 1 < tActions.size(); ++i) tActions[i + 1] = tOfWeapon[i].value_or(tActions[i + 1]);
    return tActions;
}

std::string getStandAnimation(int nWeaponType) {
    const auto tActions = getActionsWithType(nWeaponType);
    const auto* action = tActions.size() > AAT_STAND ? data_manager->ActionData.get_data(tActions[AAT_STAND]) : nullptr;
    return action ? action->sActionName : "";
}
