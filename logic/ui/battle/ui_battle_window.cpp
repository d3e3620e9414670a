/*
 * Runs the main battle page: it leads clicks to the other pages, the map, the boss and the quick
 * battle, and draws itself from the battle logic. Battle events end in updateView, which reads the
 * current battle anew and does nothing while the page is hidden. Two flags remember what is
 * already moving, so that animations start when the win rate passes a limit and not at each
 * update. A quick battle is checked, priced and confirmed before its request is sent.
 */
#include "logic/ui/battle/ui_battle_window.h"

#include "logic/data/activity/activity_data_manager.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/vip.h"
#include "logic/enum.h"
#include "logic/events/login.h"
#include "logic/network/battle.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"
#include "logic/ui/battle/boss_purchase.h"
#include "logic/ui/frame/frame_window.h"
#include "logic/ui/shared/access.h"

// Without a frame window or a battle page the answer is true, as no page covers the battle then.
// The cast relies on WI_BATTLE standing for a uiBattleWindow.
bool getBattleVisible() {
    const auto* pPage = gFrameWindow ? static_cast<const uiBattleWindow*>(gFrameWindow->getPage(WI_BATTLE)) : nullptr;
    return !pPage || !pPage->isCovered();
}

uiBattleWindow::uiBattleWindow() : uiPage("uiBattleWindow", "mainscene.csd") {
    constexpr std::pair<std::string_view, int> btnMenus[] = {{"ui_zc_Button_2", WI_CITY}, {"ui_zc_Button_3", WI_CAREER}, {"ui_zc_Button_4", WI_EQUIP}, {"ui_zc_Button_5", WI_BAG}};
    for (const auto& [strButton, nPage] : btnMenus) onClick(child(strButton), [nPage] { sendEvent(ChangeWindowEvent{nPage}); });
    child("Button_1/Text_2_2").setText("退出录像");
    dotWindow.setPos(30, -10);
    own(dotWindow);

    onClick(btnChat, &uiBattleWindow::onChat);
    onClick(child("Button_5"), &uiBattleWindow::onMapInfo);
    onClick(child("ui_zc_Button_6"), &uiBattleWindow::onFastBattle);
    onClick(child("ui_zc_Button_7"), [this] { map.open(); });
    onClick(btnBoss, [] { onClickBoss(data_manager->PlayerAttrData.getHangMapId()); });
    onClick(btnSkip, [this] {
        btnSkip.setVisible(false);
        sendEvent(BattlePlaySkip{});
    });
    onEvent<GuideOpenMap>([this](const auto&) { map.open(); });
    onEvent<ChatDataUpdate>([this](const auto& update) {
        // The dot marks chat that the player doesn't see: battle lines don't count, nor does what
        // comes while the chat is open.
        if (update.eType != CDT_BATTLE && logWin.isShowBattle()) dotWindow.setVisible(true);
    });
    onAny<BattleDataHpChg, BattlePlayStart, UpdateSuccessRate, BattleTypeChange>(&uiBattleWindow::updateView);
}

void uiBattleWindow::setVisible(bool bShow) {
    logWin.setVisible(bShow);
    if (auto* pBattle = getBattleLogic()) pBattle->setVisible(bShow);
    // The window has to be visible before updateView, which would otherwise return at once and
    // leave old values on the page.
    mainWindow.setVisible(bShow);
    updateView();
}

void uiBattleWindow::updateView() {
    const auto* pBattle = getBattleLogic();
    if (!isVisible() || !pBattle) return;
    const auto eType = pBattle->getBattleType();
    // Skipping is offered in team and JJC battles, and only while one is playing.
    btnSkip.setVisible(pBattle->isPlaying() && (eType == BattleType::TEAM || eType == BattleType::JJC));
    for (const auto plate : tPlates) plate.setVisible(eType == BattleType::HANGUP);
    if (eType == BattleType::HANGUP) showSuccess(pBattle->getSuccess());
    else btnBoss.setVisible(false), bossHint.setVisible(false);
    if (const auto info = pBattle->getViewInfo()) showFighters(*info);
    equipDot.setVisible(checkEquipHint());
    bagDot.setVisible(checkBagHint());
    careerDot.setVisible(checkCareerHint());
}

// Who wins nearly always may try the boss.
void uiBattleWindow::showSuccess(double fSuccess) {
    // At 0.92 the boss button shows but the plates stand still; from 0.95 on they blink too.
    const bool bBlink = fSuccess >= 0.95, bBoss = fSuccess >= 0.9;
    for (const auto plate : tPlates) {
        if (!bBlink) plate.showFrame(0);
        else if (!bBlinked) plate.playAnimation({.bLoop = true}, frameRange{0, 100});
    }
    bBlinked = bBlink;
    btnBoss.setVisible(bBoss);
    bossHint.setVisible(bBoss);
    // Back to the first frame, so that the button unfolds from its start when the rate is high
    // enough again.
    if (!bBoss) btnBoss.showFrame(0);
    if (bBoss && !bExpanded) {
        btnBoss.playAnimation({}, frameRange{0, 15});
        bossHint.playAnimation({.bLoop = true});
    }
    bExpanded = bBoss;
}

void uiBattleWindow::showFighters(const viewInfo& info) {
    strType.setText(info.strTypeText);
    tNames[0].setText(info.sides[0].strNameText);
    tNames[1].setRichText(info.sides[1].strNameText);
    for (std::size_t i = 0; i < info.sides.size(); ++i) {
        tHpTexts[i].setText(info.sides[i].strBarText);
        tHpBars[i].setPercent(info.sides[i].nPercent);
    }
}

void uiBattleWindow::onMapInfo() {
    const auto info = getBattleLogic()->getViewInfo();
    if (info && !info->strMapInfo.empty()) showSimpleNotice(info->strMapInfo);
}

// The panel grows for the chat, and the chat's input comes with it.
void uiBattleWindow::onChat() {
    // Read before the switch: a battle log on show means that this click opens the chat.
    const bool bChat = logWin.isShowBattle();
    if (bChat) logWin.openChatWindow();
    else logWin.closeChatWindow();
    if (bChat) btnChat.setButtonImage("ui_liaotian001", "ui_liaotian002", "ui_liaotian002");
    else btnChat.setButtonImage("ui_zc_an013", "ui_zc_an014", "ui_zc_an014");
    for (const auto moved : {logWin.mainWindow, chatInput.mainWindow}) moved.playAnimation({}, bChat ? frameRange{0, 15} : frameRange{15, 30});
    dotWindow.setVisible(false);
}

// ---- Two hours of battles at once

void uiBattleWindow::onFastBattle() {
    if (gNetwork->isUnderWay(onHangUpFast{})) return;            // the next one has another price
    const auto& PlayerAttrData = data_manager->PlayerAttrData;
    const auto* pPlayer = PlayerAttrData.getMainPlayerData();
    const auto* pVip = pPlayer ? data_manager->Vip.get_data(pPlayer->vipLevel) : nullptr;
    if (!pVip) return;
    // With 5 battles allowed and 2 used, 3 are left and the price stands in row 3. Without a row
    // the cost is 0.
    const int nUsed = PlayerAttrData.getHangUpFastNumber(), nLeft = pVip->fastBattleCount - nUsed;
    const auto* pPrice = data_manager->ItemData.getVipBuyData(nUsed + 1);
    const auto nCost = pPrice ? pPrice->fastBattleCost : 0;
    // The card makes the battle free, so this has to come before the check of the player's money.
    if (nLeft > 0 && data_manager->ActivityDataManager.checkExtremeCardStateing()) return askForFastBattle(0, nLeft);
    if (!checkMoney(nCost)) return;
    if (nLeft > 0) return askForFastBattle(nCost, nLeft);

    auto strText = text("快速战斗次数不足", strLineBreak, "你是VIP", pVip->vipLevel, ",可以快速战斗", pVip->fastBattleCount, "次(已用完)");
    // At the highest level there's no next one to tell of, and the text ends with the used-up
    // count.
    if (const auto* pNext = pVip->vipLevel < VIP_MAX_LEVEL ? data_manager->Vip.get_data(pVip->vipLevel + 1) : nullptr)
        strText += text(strLineBreak, "下一级VIP", pNext->vipLevel, ",可快速战斗", pNext->fastBattleCount, "次", strLineBreak, "你是否要充值?");
    confirm(strText, showChargeWindow);
}

// Needs a player record, which onFastBattle has checked. The price that the player sees is kept
// with the question: if it was 0 and is above that when he agrees, he's asked again at the new
// price.
void uiBattleWindow::askForFastBattle(std::int64_t nCost, int nLeft) {
    const auto onConfirm = [this, nCost] {
        if (getFastBattleCost() > nCost) return onFastBattle();      // the supreme card has run out meanwhile
        send(onHangUpFast{}, [](const auto& won) {
            if (won) sendEvent(ShowReportWindow{true, std::make_shared<const offlineRecord>(*won)});
        });
    };
    const int nVip = data_manager->PlayerAttrData.getMainPlayerData()->vipLevel;
    confirm(text("进行快速战斗2小时,将消耗", nCost, "钻石,确定继续?"), onConfirm, text("                你是VIP", nVip, ",今天剩余", nLeft, "次"));
}
