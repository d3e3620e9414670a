#pragma once
#include "logic/data/item/item_data.h"
#include "logic/text/gains.h"
#include "logic/ui/shared/ui_stone_item.h"

// What the picture of an item shows. What isn't set is hidden.
struct itemLook {
    std::string strIcon{};
    std::optional<int> nStrength{}, nLevel{};
    int nQuality = 0;
    bool bSuit = false, bGodly = false;
    int nHoles = 0;
    std::vector<int> tGems{};
};
itemLook lookOf(const equipRow& kind);       // a piece that nobody owns yet
itemLook lookOf(const dropEquip& piece);     // of a kind that the tables don't know, only its gems and godly mark

// The widgets of a slot, below its node. A layout that lacks one names it "".
struct slotParts {
    std::string_view strIcon = "Image_1", strFrame = "color_golden", strStrength = "text_qhdj", strLevel = "";
    std::string_view strSuit = "taozhuang", strGodly = "node_shenqi", strStones = "nodebaoshi", strHint = "node_hongdian";
};

// A place for one piece of equipment, worn or chosen: its icon in the frame of its quality, "+3", the marks of a suit and of a
// godly piece, its gems, and a red dot.
//     uiEquipSlot slot{*this, child("Image_3"), {.strIcon = "inv_icon_fushou_1_01_3"}};
//     if (const auto* pPiece = data_manager->EquipData.getWorn(ESPT_HAND_MAIN)) slot.show(lookOf(*pPiece));
//     else slot.clear();
class uiEquipSlot final : public uiPart {
public:
    uiEquipSlot(uiPart& owner, widget node, const slotParts& parts = {});
    void show(const itemLook& shown);
    void clear() { show({}); }
    void setHint(bool bShow) const { imgHint.setVisible(bShow); }

private:
    widget part(std::string_view strName) const { return strName.empty() ? widget() : child(strName); }

    const widget imgIcon, imgFrame, txtStrength, txtLevel, aniSuit, aniGodly, imgHint;
    std::optional<uiStoneItem> stones;
};
