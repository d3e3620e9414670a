/*
 * Fills the sockets of a gem strip. The constructor looks up the widgets of each socket once, and
 * setStoneData then shows as many as the piece has, with a picture by the kind of gem.
 */
#include "logic/ui/shared/ui_stone_item.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/text/text.h"

namespace {

// Indexed by goodsChildType from 1 to 4, so entry 0 only fills the gap.
constexpr std::string_view stonIcon[] = {"", "ui_qianghua_032", "ui_qianghua_034", "ui_qianghua_035", "ui_qianghua_033"};   // by colour

} // namespace

uiStoneItem::uiStoneItem(uiPart& owner, widget node) : uiPart("ui_stone_item", owner, node) {
    for (int k = 0; k < nGemHoles; ++k) {
        const auto strHole = text("Panel_1/ui_qianghua_", k + 1);
        tHoles[k] = {child(strHole), child(strHole + "/Image_4_0")};
    }
}

void uiStoneItem::setStoneData(int nHoles, const std::vector<int>& tGems) {
    setVisible(nHoles > 0);
    for (int k = 0; k < nGemHoles; ++k) {
        const auto& [node, imgGem] = tHoles[k];
        node.setVisible(k < nHoles);
        // The list may be shorter than the sockets; a socket without a known gem stays visible but
        // empty.
        const auto* row = k < std::ssize(tGems) ? data_manager->ItemData.getGoodsData(tGems[k]) : nullptr;
        const bool bGem = row && row->goodsChildType >= 1 && row->goodsChildType <= 4;
        imgGem.setVisible(bGem);
        if (bGem) imgGem.setImage(stonIcon[row->goodsChildType]);
    }
}
