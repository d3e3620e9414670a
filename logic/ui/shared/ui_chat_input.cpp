/*
 * Lets the player choose a channel and send text to it. A click on a tab only sends
 * ChatTypeChange; the channel and the ticks change in onTypeChange, which hears that event from
 * any source. onSend then hands the text to ChatData with the channel last chosen.
 */
#include "logic/ui/shared/ui_chat_input.h"

#include "logic/data/chat/chat_data.h"
#include "logic/data/data_manager.h"
#include "logic/game.h"
#include "logic/ui/shared/access.h"

uiChatInput::uiChatInput(uiPart& owner, std::string_view strNode) : uiPart("uiChatInput", owner, owner.child(strNode)) {
    child("bt_voice").setVisible(false);
    onClick(tTabs[0].check, [] { sendEvent(ChatTypeChange{CDT_WORLD}); });
    onClick(tTabs[1].check, &uiChatInput::onTeam);
    onClick(tTabs[2].check, [] { sendEvent(ChatTypeChange{CDT_PRIVATE}); });
    onClick(child("bt_send"), &uiChatInput::onSend);
    onEvent(&uiChatInput::onTypeChange);
}

void uiChatInput::onTypeChange(const ChatTypeChange& chosen) {
    // Nobody writes to the battle log, so the last channel stays chosen.
    if (chosen.eType == CDT_BATTLE) return;
    eChatType = chosen.eType;
    for (const auto& [eType, check] : tTabs) check.setCheck(eType == eChatType);
}

void uiChatInput::onTeam() {
    if (gGame->nTeamId > 0) sendEvent(ChatTypeChange{CDT_TEAM});
    else showSimpleNotice("您还没有加入公会哦！");
}

// What was typed is gone, also when there was nobody to send it to.
void uiChatInput::onSend() {
    auto& ChatData = data_manager->ChatData;
    // These early returns keep what was typed, so the player can try again.
    if (!ChatData.isYayaAccountLogin()) return showSimpleNotice("聊天服务器登陆失败！");
    if (!ChatData.isYayaChannelLogin()) return showSimpleNotice("频道登陆失败！");
    if (input.text().empty()) return showSimpleNotice("输入不能为空！");
    // The guild is checked again here, since the player may have left it after choosing the tab.
    if (eChatType == CDT_PRIVATE && !ChatData.findTarget()) showSimpleNotice("对方不存在！");
    else if (eChatType == CDT_TEAM && gGame->nTeamId <= 0) showSimpleNotice("您还没有加入公会哦！");
    else ChatData.sendText(eChatType, input.text());
    input.setText("");
}
