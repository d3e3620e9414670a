/*
 * Puts one item cell into a bare window, gives it items of many kinds and checks what it shows and
 * what it asks for when tapped. The window turns the visible parts of the cell into one line of
 * text, so a whole look is compared at once. It also records the two events that a tap can send.
 * One cell is used throughout a test, which brings out anything left over from the item before.
 */
#include "logic/data/data_manager.h"
#include "logic/data/player/equip_data.h"
#include "logic/events/equip.h"
#include "logic/ui/shared/ui_common_item_grid.h"
#include "tests/kit/player.h"

namespace {

// One cell, and what it asks for when it is tapped.
struct cellWindow final : uiWindow {
    cellWindow() : uiWindow("cellWindow", "parts/item.csd") {
        // Copies are kept, so the tests can read the events after the sender is done with them.
        onEvent<ShowItemInfo>([this](const auto& item) { tAsked.push_back(item); });
        onEvent<FinishStoneChoose>([this](const auto& chosen) { tChosen.push_back(chosen); });
    }
    uiCommonItemGrid cell{*this, mainWindow};
    std::vector<ShowItemInfo> tAsked;
    std::vector<FinishStoneChoose> tChosen;

    // "name|strength|count suit godly sockets", a hidden text as "-"
    std::string seen() const {
        // A hidden text counts as "-". A label that keeps an old text but is hidden therefore
        // passes.
        const auto label = [this](std::string_view strPath) { return child(strPath).isVisible() ? child(strPath).getText() : "-"; };
        auto str = label("Text_1") + "|" + label("Panel_1/Text_2") + "|" + label("Panel_1/Text_1");
        if (child("Panel_1/taozhuang").isVisible()) str += " suit";
        if (child("Panel_1/node_shenqi").isVisible()) str += " godly";
        // With the whole socket row hidden its children are not asked, as their own flags may
        // still be set.
        if (!child("ProjectNode_1").isVisible()) return str;
        for (int k = 1; k <= 4; ++k) {
            const auto strHole = "ProjectNode_1/ui_qianghua_" + std::to_string(k);
            // A visible socket is a gem if its gem image is visible too, and an open hole if not.
            if (child(strHole).isVisible()) str += child(strHole + "/Image_4_0").isVisible() ? " gem" : " hole";
        }
        return str;
    }
};

} // namespace

TEST(ItemGrid, showsEachKindOfItem) {
    player one;
    // Three sockets with two gems give "gem gem hole" below, strength 3 gives "+3", and the one
    // entry of godly data gives " godly".
    data_manager->EquipData.addData(equipRecord{{.EquipmentId = equipId{7}, .GoodsId = 60501021, .StrengthLevel = 3, .GodlyData = {{1, 2}}, .StoneHoleNum = 3, .GemStoneData = {1101, 1203}}});
    cellWindow window;
    // The amounts are 64 bits wide: the gold in the last row, 4000000000, does not fit into a
    // signed 32-bit number.
    const struct { EItemType eType; std::int64_t nId, nNum; std::string strSeen; } tCases[] = {
        {EIT_BAG_EQUIP, 7, 1, "Lv: 10|+3|- godly gem gem hole"},
        {EIT_GOODS, 1301, 25, "一级翠玉|-|25"},               // what the equipment has shown is gone
        {EIT_UNGET_EQUIP, 61501101, 1, "Lv: 10|+0|- suit"},   // no godly attribute: the table says "none"
        {EIT_MONEY, 1, 100, "钻石|-|100"},
        {EIT_GOLD, 1, 4'000'000'000, "金币|-|4000000000"},
    };
    for (const auto& [eType, nId, nNum, strSeen] : tCases) {
        // The rows share one cell, so each has to hide what the row before has shown.
        window.cell.setItemData(eType, nId, nNum);
        EXPECT_TRUE(window.cell.isVisible());
        EXPECT_EQ(window.seen(), strSeen);
    }
    // An id that finds nothing hides the cell: equipment 8 was not added above, and EIT_NULL is no
    // kind at all. The first pair is spelled out because the braced ones after it take its type.
    for (const auto& [eType, nId] : {std::pair{EIT_BAG_EQUIP, -1}, {EIT_BAG_EQUIP, 8}, {EIT_GOODS, 999'999}, {EIT_UNGET_EQUIP, 1}, {EIT_MONEY, -1}, {EIT_NULL, 5}}) {
        window.cell.setItemData(eType, nId);
        EXPECT_FALSE(window.cell.isVisible()) << eType << " " << nId;
    }
}

TEST(ItemGrid, asksForWhatItShowsWhenItIsTapped) {
    player one;
    cellWindow window;
    const auto tap = [&] { one.tap("Panel_1"); };
    window.cell.setItemData(EIT_GOODS, 1301, 25);
    tap();
    ASSERT_EQ(window.tAsked.size(), 1u);
    EXPECT_EQ(window.tAsked[0].eItemType, EIT_GOODS);
    EXPECT_EQ(window.tAsked[0].nItemId, 1301);
    EXPECT_EQ(window.tAsked[0].nItemNum, 25);

    window.cell.setItemData(EIT_GOODS, 1301, 25, false);
    // Leaves out the last argument, and details stay off as the call before has set them.
    window.cell.setItemData(EIT_GOODS, 1302);
    tap();                                                    // stays without details until it is told otherwise
    // An emptied cell must not ask for the item it held. The single event recorded so far covers
    // this tap and the one before.
    window.cell.setItemEmpty();
    tap();
    EXPECT_EQ(window.tAsked.size(), 1u);

    window.cell.setItemData(EIT_STONE_CHOOSE, 1303);
    tap();                                                    // a choice is always answered
    ASSERT_EQ(window.tChosen.size(), 1u);
    EXPECT_EQ(window.tChosen[0].nItemId, 1303);
}
