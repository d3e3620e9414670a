#pragma once
#include "logic/ui/activity/tier_page.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/ui_vip_level_item.h"

// A page about what each VIP level brings, and the ways to a higher one.
template <class Item> class uiVipPage : public uiTierPage<Item> {
protected:
    uiVipPage(std::string_view strClassName, std::string_view strLayout, int eMode) : uiTierPage<Item>(strClassName, strLayout, eMode, 3, 2) {
        this->onClick({"bt_privilege"}, [] { sendEvent(OpenChargeWindow{true}); });
        this->onClick({"bt_charge"}, showChargeWindow);
    }
    void updateView() override { this->showVipLevel(); }
};
