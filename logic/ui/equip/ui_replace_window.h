#pragma once
#include "logic/ui/equip/ui_equip_item.h"
#include "logic/ui/kit/pooled_list.h"

// What the bag holds for a place where something is worn, below that piece. The button of a card swaps the two.
class uiReplace final : public uiWindow {
public:
    uiReplace();
    void setCurEquip(equipId worn);

private:
    uiEquipItem curEquipItem{*this, child("ProjectNode_1"), true};
    pooledList<uiEquipItem> equipItems{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_2", .nPool = 3, .nShown = 2}};
};
