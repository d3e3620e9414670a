#pragma once
#include "logic/ui/shared/equip_words.h"
#include "logic/ui/shared/ui_equip_slot.h"

// The card of one of the player's own pieces. In a list it says whether the piece is better than what is worn, and puts it on.
class uiEquipItem final : public uiPart {
public:
    explicit uiEquipItem(uiPart& owner, widget node, bool bPutonHide = false);
    void setEquipData(equipId shown, equipId idOld = {}, std::optional<std::int64_t> nOldScore = {});   // hidden without such a piece
    void onPutOnEquip();                                     // in the place of idOld, if there is one; for the current actor

private:
    void updateView();

    equipId id{}, oldEquipmentId{};
    std::optional<std::int64_t> oldEquipScore;               // of what is worn there
    const bool bPutonHide;
    uiEquipSlot slot{*this, child("slot")};
    uiEquipWords words{*this, mainWindow};
    widget imgBack = child("image_back"), txtPlace = child("text_place"), imgBetter = child("image_better"), btnPuton = child("bt_puton"), btnSuit = child("bt_taozhuang");
    struct attrLine { widget txtValue, txtGems; };
    std::array<attrLine, 4> tAttrs;                          // from EPAI_STRENGTH on
};
