/*
 * Base of the windows that sell a card. Each time it is shown, it looks up when the player's card
 * ends and sets the countdown and the buy button to match; when the countdown ends, the remaining
 * time is hidden.
 */
#pragma once
#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"
#include "logic/ui/activity/time_words.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/shared/access.h"

// A card that is sold in the top-up window: whether the player holds it, and for how long.
class uiCardPage : public uiWindow {
protected:
    uiCardPage(std::string_view strClassName, std::string_view strLayout, int nChargeId, std::string_view strBuy) : uiWindow(strClassName, strLayout), nChargeId(nChargeId), strBuy(strBuy) {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onClick({"bt_charge", "bt_buy"}, showChargeWindow);
        left.ended = [this] { showLeft(false); };
    }

    void onShow() override {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // No player counts as no card, and start() is then not called.
        const bool bHeld = pPlayer && left.start(getCardEnd(*pPlayer, nChargeId));
        showLeft(bHeld);
        btnBuy.setEnabled(!bHeld);
        btnBuy.setText(bHeld ? "已购买" : strBuy);
    }

private:
    void showLeft(bool bShow) {
        child("text_left_title").setVisible(bShow);
        left.setVisible(bShow);
    }

    const int nChargeId;
    // Only a view: the text passed in must outlive the window, as a literal does.
    const std::string_view strBuy;
    widget btnBuy = child("bt_buy");
    countdown left{*this, child("text_left"), [](std::int64_t nSeconds) { return timeWords(nSeconds, "分钟"); }};
};
