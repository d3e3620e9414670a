/*
 * Splits the level into tens and ones, each naming an image: level 12 takes ui_sc_wz1 and
 * ui_sc_wz2, level 7 takes ui_sc_wz0 and ui_sc_wz7.
 */
#pragma once
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"

// A VIP level as two pictures of digits.
class uiVipLevelItem final : public uiPart {
public:
    uiVipLevelItem(uiPart& owner, std::string_view strNode) : uiPart("uiVipLevelItem", owner, owner.child(strNode)) {}
    void setLevel(int nLevel) const {
        child("Panel_3/Image_1").setImage(text("ui_sc_wz", nLevel / 10));
        child("Panel_3/Image_1_0").setImage(text("ui_sc_wz", nLevel % 10));
    }
};
