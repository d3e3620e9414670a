/*
 * Turns item qualities, costs, treasure chests and races into the image names, colours and texts
 * that pages show. The quality functions all read one table through qualityOf, so background,
 * frame and name colour of a quality come from the same row. The cost, chest and race functions
 * work apart from it and from each other.
 */
#include "logic/ui/shared/looks.h"

#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/text/text.h"

#include <algorithm>

namespace {

// The quality is the index, so the rows must keep the numeric order of the qualities and reach as
// far as GODLY.
constexpr struct { std::string_view strBack, strIcon; textColour colour; } tQualities[] = {
    {"", "", {}},
    {"ui_tp_007", "ui_bb_020", {255, 255, 255}},
    {"ui_tp_008", "ui_bb_021", {0, 255, 19}},
    {"ui_tp_009", "ui_bb_022", {0, 116, 255}},
    {"ui_tp_010", "ui_bb_023", {194, 46, 200}},
    {"ui_tp_011", "ui_bb_024", {226, 167, 31}},
    {"ui_tp_011", "", {217, 47, 51}},
};
// Whatever lies outside WHITE to GODLY gets row 0, with empty names and the default colour, so
// callers may pass an unknown quality.
const auto& qualityOf(int nQuality) { return tQualities[nQuality >= WHITE && nQuality <= GODLY ? nQuality : 0]; }

} // namespace

std::string_view getQualityBackRes(int nQuality) { return qualityOf(nQuality).strBack; }
std::string_view getQualityIconRes(int nQuality) { return qualityOf(nQuality).strIcon; }
textColour getQualityNameColor(int nQuality) { return qualityOf(nQuality).colour; }
std::string getItemColorStrWithQuality(int nQuality) {
    // A structured binding has to name every member, hence alpha, which the text leaves out.
    // Quality 2 gives "0 255 19".
    const auto& [red, green, blue, alpha] = qualityOf(nQuality).colour;
    return text(red, " ", green, " ", blue);
}

// Having exactly enough counts as enough: 5 of 5 is green, 4 of 5 is red.
std::string costText(std::int64_t nHeld, std::int64_t nNeed) { return text(nHeld, "/", richColour(nNeed > nHeld ? "255 0 0" : "0 255 0", nNeed)); }

std::string getBoxString(const battleBox& box) {
    constexpr struct { int nBoxId; std::string_view strColour, strMetal; } tBoxes[] = {{nFirstBoxId, "193 124 67", "铜"}, {nFirstBoxId + 1, "187 182 175", "银"}, {nFirstBoxId + 2, "228 151 50", "金"}};
    const auto kind = std::ranges::find(tBoxes, box.BoxId, [](const auto& row) { return row.nBoxId; });
    // A box id without a row gives an empty text, whatever its flag says.
    if (kind == std::end(tBoxes)) return "";
    const auto strBox = richColour(kind->strColour, kind->strMetal, "宝箱"), strKey = richColour(kind->strColour, kind->strMetal, "钥匙");
    const auto strFound = text("发现：", strBox, "*1");
    if (box.Flag == BOX_FLAG_DELETE) return text(strFound, " 没有：", strKey, " , ", strBox, " 未开启");
    // Only an added box goes on to its contents. With neither flag the text ends after the find.
    if (box.Flag != BOX_FLAG_ADD) return strFound;
    const auto strOpened = text(strFound, " 用：", strKey, " 打开获得了 ");
    switch (box.Type) {
    case BOX_OPEN_GOODS_TYPE_COIN: return text(strOpened, "金币*", box.Number);
    case BOX_OPEN_GOODS_TYPE_MONEY: return text(strOpened, "钻石*", box.Number);
    case BOX_OPEN_GOODS_TYPE_PROP: return text(strOpened, getGoodName(box.GoodsId), "*", box.Number);
    case BOX_OPEN_GOODS_TYPE_EQUIP: return text(strOpened, getEquipName(box.GoodsId), "*", box.Number);
    // An unknown type is told by its number, so the line still says that the box was opened.
    default: return text(strOpened, "box.Type:", box.Type);
    }
}

std::string getRaceIcon(int nRaceId) {
    const auto* row = data_manager->CreateData.get_data(nRaceId);
    return row ? row->icon : "ui_zb_048";
}
