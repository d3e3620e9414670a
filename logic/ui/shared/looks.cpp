#include "logic/ui/shared/looks.h"

#include "logic/data/battle/action_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/city/name_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/game.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_helpers.h"

#include <algorithm>

namespace {

constexpr struct { std::string_view strBack, strIcon; textColour colour; } tQualities[] = {
    {"", "", {}},
    {"ui_tp_007", "ui_bb_020", {255, 255, 255}},
    {"ui_tp_008", "ui_bb_021", {0, 255, 19}},
    {"ui_tp_009", "ui_bb_022", {0, 116, 255}},
    {"ui_tp_010", "ui_bb_023", {194, 46, 200}},
    {"ui_tp_011", "ui_bb_024", {226, 167, 31}},
    {"ui_tp_011", "", {217, 47, 51}},
};
const auto& qualityOf(int nQuality) { return tQualities[nQuality >= WHITE && nQuality <= GODLY ? nQuality : 0]; }

} // namespace

std::string_view getQualityBackRes(int nQuality) { return qualityOf(nQuality).strBack; }
std::string_view getQualityIconRes(int nQuality) { return qualityOf(nQuality).strIcon; }
textColour getQualityNameColor(int nQuality) { return qualityOf(nQuality).colour; }
std::string getItemColorStrWithQuality(int nQuality) {
    const auto& [red, green, blue, alpha] = qualityOf(nQuality).colour;
    return text(red, " ", green, " ", blue);
}

std::string costText(std::int64_t nHeld, std::int64_t nNeed) { return text(nHeld, "/", richColour(nNeed > nHeld ? "255 0 0" : "0 255 0", nNeed)); }

std::string getBoxString(const battleBox& box) {
    constexpr struct { int nBoxId; std::string_view strColour, strMetal; } tBoxes[] = {{4001, "193 124 67", "铜"}, {4002, "187 182 175", "银"}, {4003, "228 151 50", "金"}};
    const auto kind = std::ranges::find(tBoxes, box.BoxId, [](const auto& row) { return row.nBoxId; });
    if (kind == std::end(tBoxes)) return "";
    const auto strBox = richColour(kind->strColour, kind->strMetal, "宝箱"), strKey = richColour(kind->strColour, kind->strMetal, "钥匙");
    const auto strFound = text("发现：", strBox, "*1");
    if (box.Flag == BOX_FLAG_DELETE) return text(strFound, " 没有：", strKey, " , ", strBox, " 未开启");
    if (box.Flag != BOX_FLAG_ADD) return strFound;
    const auto strOpened = text(strFound, " 用：", strKey, " 打开获得了 ");
    switch (box.Type) {
    case BOX_OPEN_GOODS_TYPE_COIN: return text(strOpened, "金币*", box.Number);
    case BOX_OPEN_GOODS_TYPE_MONEY: return text(strOpened, "钻石*", box.Number);
    case BOX_OPEN_GOODS_TYPE_PROP: return text(strOpened, getGoodName(box.GoodsId), "*", box.Number);
    case BOX_OPEN_GOODS_TYPE_EQUIP: return text(strOpened, getEquipName(box.GoodsId), "*", box.Number);
    default: return text(strOpened, "box.Type:", box.Type);
    }
}

int getRaceIdWithCreateIndex(int nSlot) {
    constexpr int g_CreateRacePair[] = {1, 1, 3, 5, 6, 4, 2};
    return nSlot >= 1 && nSlot <= 6 ? g_CreateRacePair[nSlot] : 1;
}
std::string getRaceIcon(int nRaceId) {
    const auto* row = data_manager->CreateData.get_data(nRaceId);
    return row ? row->icon : "ui_zb_048";
}
std::string getRandomName() {
    const auto& tNames = data_manager->NameData.all();
    if (tNames.empty()) return "随机名字失败";
    return std::next(tNames.begin(), gGame->getRandom(0, static_cast<int>(tNames.size()) - 1))->second.sName;
}

// ---- Figures

namespace {

// The names of the host's art set. A unit is named after race, part and look.
constexpr std::array<std::string_view, 7> g_racePrefix{"", "js_ntw1_", "js_ntr1_", "js_nyx1_", "js_nzs1_", "js_nsg1_", "js_nmq1_"};
constexpr std::array<std::string_view, ESPT_COUNT + 1> tPartWords{"", "head", "", "shoulder", "chest", "sword", "shield", "leg", "foot", "arm", "", ""};
constexpr std::string_view strEmptyOffHand = "js_ntr1_hone_1_0_0", strBarePartOfRace1 = "js_ntr1_ntw1_1_0_0";

} // namespace

std::string getSuitPartName(int nRaceId, int nPart) {
    if (nRaceId < 1 || nRaceId > 6 || nPart < 1 || nPart > ESPT_COUNT || tPartWords[nPart].empty()) return "";
    if (nRaceId == 1 && (nPart == ESPT_HAT || nPart == ESPT_SHOULDER || nPart == ESPT_GLOVES || nPart == ESPT_SHOES)) return std::string(strBarePartOfRace1);
    const bool bQuiver = nPart == ESPT_HAND_VICE && (nRaceId == 3 || nRaceId == 6);
    return text(g_racePrefix[nRaceId], tPartWords[nPart], bQuiver ? "_3_0_0" : "_1_0_0");
}

int getSuitPartByName(std::string_view strUnit) {
    for (int nRace = 1; nRace <= 6; ++nRace)
        for (int nPart = 1; nPart <= ESPT_COUNT; ++nPart)
            if (!strUnit.empty() && getSuitPartName(nRace, nPart) == strUnit) return nPart;
    return 0;
}

std::vector<std::string> avatarUnits(int nRaceId, const std::vector<equipLook>& tWorn, offHand eOffHand) {
    struct { const equipRow* row = nullptr; int nStrength = 0; } tParts[ESPT_COUNT + 1];
    for (const auto& piece : tWorn) {
        const auto* row = data_manager->ItemData.getEquipData(piece.nGoodsId);
        if (row && row->nPos >= 1 && row->nPos <= ESPT_COUNT && !tParts[row->nPos].row) tParts[row->nPos] = {row, piece.nStrengthLev};
    }
    std::vector<std::string> tUnits;
    const auto *main = tParts[ESPT_HAND_MAIN].row, *vice = tParts[ESPT_HAND_VICE].row;
    if (main) tUnits.emplace_back(strEmptyOffHand);
    for (int nPart = 1; nPart <= ESPT_COUNT; ++nPart) {
        const auto& [row, nStrength] = tParts[nPart];
        if (nPart == ESPT_HAND_VICE && main && (eOffHand == offHand::empty || !vice || vice->nWeaponType != main->nWeaponType)) continue;
        if (row && row->metarialKeyName == "0") continue;
        if (auto strUnit = row ? text(nameAt(g_racePrefix, nRaceId), row->metarialKeyName, "_", nStrength) : getSuitPartName(nRaceId, nPart); !strUnit.empty()) tUnits.push_back(std::move(strUnit));
    }
    return tUnits;
}

void dressAvatar(int nObject, int nRaceId, const std::vector<equipLook>& tWorn, offHand eOffHand) {
    for (const auto& strUnit : avatarUnits(nRaceId, tWorn, eOffHand)) g_objmgr->replaceAvatarUnit(nObject, strUnit);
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

std::string getStandAnimation(int nWeaponType) {
    const auto tActions = getActionsWithType(nWeaponType);
    const auto* action = tActions.size() > AAT_STAND ? data_manager->ActionData.get_data(tActions[AAT_STAND]) : nullptr;
    return action ? action->sActionName : "";
}
