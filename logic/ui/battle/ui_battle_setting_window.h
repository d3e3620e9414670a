#pragma once
#include "logic/ui/kit/ui_window.h"

// What the game server sells at once of the equipment that idle battles bring, by quality.
class uiBattleSettingWindow final : public uiWindow {
public:
    uiBattleSettingWindow();

private:
    void onShow() override;
    void onQuality(std::size_t nBit);
    void onChat();
    void onConfirm();

    int nData = 0;                           // a bit for each quality from white on; others stay as they are
    bool bChat = false;
    const std::array<tickBox, 4> checkRes{child("check_white/CheckBox_1"), child("check_green/CheckBox_1"), child("check_blue/CheckBox_1"), child("check_purple/CheckBox_1")};
    tickBox checkChat = child("check_purple_0/CheckBox_1");
};
