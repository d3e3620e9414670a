#pragma once
#include "logic/ui/shared/ui_stone_item.h"

// The game's one item cell: equipment, goods or money, and a tap that asks for its details.
class uiCommonItemGrid final : public uiPart {
public:
    uiCommonItemGrid(uiPart& owner, widget node);
    // Without an id, or without such an item, the cell is hidden. bClick stays as it was when it isn't given.
    void setItemData(EItemType eType, std::int64_t nId, std::int64_t nNum = 1, std::optional<bool> bClick = {});
    void setItemEmpty();   // an empty place, as visible as the cell was

private:
    // A part that is not set is hidden.
    struct look {
        std::optional<std::string> strName{}, strIcon{}, strStrength{}, strCount{};
        int nQuality = 0;
        bool bSuit = false, bGodly = false;
        int nHoles = 0;
        std::vector<int> tGems{};
    };
    std::optional<look> lookOf() const;
    void show(const look& shown);
    void onTap();

    EItemType itemType = EIT_NULL;
    std::int64_t itemId = -1, itemNum = 1;
    bool bClickEnable = true;

    widget panel = child("Panel_1");
    widget txtName = child("Text_1");
    widget imgQuality = child("Panel_1/color_golden");
    widget aniSuit = child("Panel_1/taozhuang");
    widget aniGodly = child("Panel_1/node_shenqi");
    widget imgIcon = child("Panel_1/Image_1");
    widget txtStrength = child("Panel_1/Text_2");
    widget txtCount = child("Panel_1/Text_1");
    uiStoneItem stones{*this, child("ProjectNode_1")};
};
