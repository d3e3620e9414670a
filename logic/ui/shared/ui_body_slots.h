/*
 * Builds the equipment slots around a figure from a table that ties each body part to a box of the
 * layout and an icon. The caller gets them in the order of the table and tells them apart by nPos.
 */
#pragma once
#include "logic/enum.h"
#include "logic/text/text.h"
#include "logic/ui/shared/ui_equip_slot.h"

#include <deque>

// The ten places around a figure for what it wears, in three groups of the layout: above it, to the right and below.
struct uiBodySlot {
    // nPos is const: a slot stays with its body part for life, and so a uiBodySlot can't be
    // assigned.
    uiBodySlot(ESuitPartType nPos, uiPart& owner, widget box, std::string_view strIcon) : nPos(nPos), slot(owner, box, {.strIcon = strIcon}) {}
    const ESuitPartType nPos;
    uiEquipSlot slot;
};
inline std::deque<uiBodySlot> makeBodySlots(uiPart& owner) {
    constexpr std::string_view strTop = "ui_zhuangbei001_001/ui_zhuangbei0001/", strRight = "ui_zhuangbei001_004/ui_zhuangbei0004_001/", strBottom = "ui_zhuangbei001_006/ui_zhuangbei0001_001/";
    // Box names repeat between the groups: Image_1 is the ring below, the shoulders above and the
    // shoes on the right. Only group and box together name a widget.
    constexpr struct { ESuitPartType nPos; std::string_view strGroup, strBox, strIcon; } tPlaces[] = {
        {ESPT_HAND_MAIN, strBottom, "Image_3", "inv_icon_fushou_1_01_3"},
        {ESPT_RING, strBottom, "Image_1", "inv_icon_fushou_1_01_1"},
        {ESPT_HAND_VICE, strBottom, "Image_2", "inv_icon_fushou_1_01_2"},
        {ESPT_SHOULDER, strTop, "Image_1", "inv_icon_fushou_1_01_1"},
        {ESPT_HAT, strTop, "Image_2", "inv_icon_fushou_1_01_1_0"},
        {ESPT_NECKLACE, strTop, "Image_3", "inv_icon_fushou_1_01_1_0_0"},
        {ESPT_CLOTHES, strRight, "Image_4", "inv_icon_fushou_1_01_1_0_0_0"},
        {ESPT_PANTS, strRight, "Image_2", "inv_icon_fushou_1_01_1_0"},
        {ESPT_GLOVES, strRight, "Image_3", "inv_icon_fushou_1_01_1_0_0"},
        {ESPT_SHOES, strRight, "Image_1", "inv_icon_fushou_1_01_1"},
    };
    // A deque builds the slots in place and never moves them as it grows, and returning it leaves
    // them where they are.
    std::deque<uiBodySlot> tSlots;
    for (const auto& [nPos, strGroup, strBox, strIcon] : tPlaces) tSlots.emplace_back(nPos, owner, owner.child(text(strGroup, strBox)), strIcon);
    return tSlots;
}
