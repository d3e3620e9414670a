#pragma once
#include "logic/data/chat/chat_data.h"
#include "logic/ui/kit/ui_window.h"

// The players who wrote in a chat, over the page. It comes with the chat as "uiChatPlayerList".
class chatPlayerList : public uiWindow {
public:
    using uiWindow::uiWindow;
    virtual void setData(std::vector<chatLogEntry> tSenders) = 0;
};

// A panel of text that the player drags up and down: the story of the battles, or one of the chats. It follows the newest
// line until he drags it away, and brings older lines of a chat when he pulls it down.
class uiChatLogWin final : public uiPart {
public:
    uiChatLogWin(uiPart& owner, std::string_view strNode);
    void setVisible(bool bShow) override;
    bool isShowBattle() const { return eChatType == CDT_BATTLE; }
    bool isListVisible() const { return playerList && playerList->isVisible(); }
    void openChatWindow();                   // from the battles to the world's chat, which needs more room
    void closeChatWindow();

private:
    void onTypeChange(const ChatTypeChange& chosen);
    void onUpdate(const ChatDataUpdate& changed);
    void onHistroyResp(const ChatDataHistroyResp& older);
    void onMouseDown(const touch& at);
    void onMouseMove(const touch& moved);
    void onMouseUp(const touch& at);
    void onClickMask();
    void onTick(const Tick& tick);

    void setChatType(int eType);
    void setNeedUpdate();
    void updateView();
    void align();
    void setStartPos(double y);
    void showWaiting(bool bShow);
    void pull(tickTime dt);

    int eChatType = CDT_BATTLE;
    bool bNeedUpdate = true;                 // as soon as it is shown
    double nPosY = 0;                        // of the text's upper edge, from that of the panel
    bool bDownAlign = true;                  // keeps the newest line in view

    bool bMouseDown = false;
    touch downPos;
    struct springMove { double nSrcY, nDstY; bool bAutoAlign; timer time{150ms}; };
    std::optional<springMove> spring;        // back into the panel
    bool bWaiting = false;                   // older lines were asked for
    std::optional<timer> wait, show, delayFinish;

    widget textMask = child("gundong"), textPanel = child("gundong/Text_4"), loadingWin = child("gundong/loading"), btnCheck = child("checkother");
    const double nPosX = textPanel.x(), nTextWidth = textPanel.width();
    double nBackHeight = textMask.height();
    owned<chatPlayerList> playerList;
};
