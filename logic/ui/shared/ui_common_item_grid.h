#pragma once
#include "logic/ui/shared/ui_equip_slot.h"

// The game's one item cell: equipment, goods or money, and a tap that asks for its details.
class uiCommonItemGrid final : public uiPart {
public:
    uiCommonItemGrid(uiPart& owner, widget node);
    // Without an id, or without such an item, the cell is hidden. bClick stays as it was when it isn't given.
    void setItemData(EItemType eType, std::int64_t nId, std::int64_t nNum = 1, std::optional<bool> bClick = {});
    void setItemEmpty();   // an empty place, as visible as the cell was

private:
    struct look {
        std::optional<std::string> strName{}, strCount{};
        itemLook picture{};
    };
    std::optional<look> getLook() const;
    void show(const look& shown);
    void onTap();

    EItemType itemType = EIT_NULL;
    std::int64_t itemId = -1, itemNum = 1;
    bool bClickEnable = true;

    widget panel = child("Panel_1"), txtName = child("Text_1"), txtCount = child("Panel_1/Text_1");
    uiEquipSlot picture{*this, mainWindow, {.strIcon = "Panel_1/Image_1", .strFrame = "Panel_1/color_golden", .strStrength = "Panel_1/Text_2", .strSuit = "Panel_1/taozhuang",
                                            .strGodly = "Panel_1/node_shenqi", .strStones = "ProjectNode_1", .strHint = ""}};
};
