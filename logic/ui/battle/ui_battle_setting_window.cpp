/*
 * Edits the battle settings in a copy: clicks change only nData, bChat and the ticks until the
 * player confirms. The qualities then go to the server, and the chat tick is put into UserData
 * only once the server's answer is a success.
 */
#include "logic/ui/battle/ui_battle_setting_window.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/user/user_data.h"
#include "logic/network/battle.h"

uiBattleSettingWindow::uiBattleSettingWindow() : uiWindow("uiBattleSettingWindow", "ui_guajishezhi.csd"), bChat(data_manager->UserData.getBattleSettingData() == 1) {
    mainWindow.setModal(true);
    mainWindow.setVisible(false);
    for (std::size_t i = 0; i < checkRes.size(); ++i) onClick(checkRes[i], [this, i] { onQuality(i); });
    checkChat.setCheck(bChat);
    onClick(checkChat, &uiBattleSettingWindow::onChat);
    onClick(child("bt_confirm"), &uiBattleSettingWindow::onConfirm);
    for (const auto close : {child("bt_cancel"), mainWindow}) onClick(close, [this] { setVisible(false); });
}

void uiBattleSettingWindow::onShow() {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    // Reading the record at each showing drops quality ticks that weren't confirmed. Without a
    // player or a stored setting, all four start empty.
    nData = pPlayer ? pPlayer->hangUpSettingData.value_or(0) : 0;
    for (std::size_t i = 0; i < checkRes.size(); ++i) checkRes[i].setCheck(nData >> i & 1);
}

void uiBattleSettingWindow::onQuality(std::size_t nBit) {
    // Flips one bit: 5 has the first and third box ticked, and a click on the second makes it 7.
    nData ^= 1 << nBit;
    checkRes[nBit].setCheck(nData >> nBit & 1);
}

void uiBattleSettingWindow::onChat() {
    bChat = !bChat;
    checkChat.setCheck(bChat);
}

void uiBattleSettingWindow::onConfirm() {
    send(onBattleSetting{nData}, [bChat = bChat, close = closing()](const auto& stored) {
        if (!stored) return;
        data_manager->UserData.setBattleSettingData(bChat ? "1" : "0");
        close();
    });
}
