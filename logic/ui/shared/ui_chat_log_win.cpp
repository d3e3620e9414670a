/*
 * Shows the battle log or a chat as one block of rich text that moves behind a mask. Changed data
 * or another type leads to updateView, which rebuilds the whole text and lets align place it.
 * Touches move the block directly, and letting go beyond an edge starts a spring that onTick
 * carries out. Holding a chat pulled down asks ChatData for older lines, which onHistroyResp fits
 * in above. bMouseDown, spring and bDownAlign settle between them what may move the text.
 */
#include "logic/ui/shared/ui_chat_log_win.h"

#include "logic/data/data_manager.h"
#include "logic/game.h"
#include "logic/text/split_string.h"
#include "logic/text/text.h"

namespace {

constexpr double nChatHeight = 470, nBattleHeight = 150;
constexpr double nWaitPosY = 52;             // pulled down so far, the text asks for older lines
constexpr std::string_view strEndOfLine = "#{ \\n}#";

std::string nameRun(std::string_view strName) { return richColour("27 38 175", plainText(strName)); }

// How long ago, after a minute.
std::string toTimeString(std::string_view strTime) {
    // The time may be a number or a date text; the date counts only where no number could be read.
    // An unreadable time gives age 0 and one in the future a negative age, and both end as an
    // empty text.
    auto nTime = toNumber<std::int64_t>(strTime);
    if (const auto date = toDatetimeFromString(strTime); !nTime && date.nYear > 0) nTime = toInter(date);
    const auto nAge = nTime && *nTime > 0 ? now() - *nTime : 0;
    if (nAge <= 60) return "";
    const auto age = toDatetime(static_cast<double>(nAge));
    if (age.nDay >= 30) return "(30天前)";
    if (age.nDay > 0) return text("(", age.nDay, "天前)");
    if (age.nHour > 0) return text("(", age.nHour, "小时前)");
    return text("(", age.nMinute, "分钟前)");
}

std::string toString(const chatLogEntry& entry) {
    std::string strWho;
    // The command tells the direction: for a reply to one's own private message entry.name is the
    // receiver, for a notification it is the sender.
    switch (entry.cmdid) {
        case IM_CHATT_FRIEND_RESP: strWho = text(nameRun("我"), "对", nameRun(entry.name)); break;
        case IM_CHAT_FRIEND_NOTIFY:
        case IM_CLOUDMSG_LIMIT_NOTIFY: strWho = text(nameRun(entry.name), "对", nameRun("我")); break;
        case IM_CHANNEL_SENDMSG_RESP: strWho = nameRun(gGame->strUserName); break;
        default: strWho = nameRun(entry.name);
    }
    const auto strAge = toTimeString(entry.sendtime);
    return text(strWho, " : ", richColour("71 4 0", plainText(entry.text)), strAge.empty() ? "" : richColour("71 4 0", "   ", strAge), entry.bSend ? "" : richColour("255 0 0", "(发送失败)"));
}

} // namespace

// make may yield no list, so every use of playerList checks it first.
uiChatLogWin::uiChatLogWin(uiPart& owner, std::string_view strNode) : uiPart("uiChatLogWin", owner, owner.child(strNode)), playerList(gClasses->make<chatPlayerList>("uiChatPlayerList")) {
    if (playerList) {
        own(*playerList);
        playerList->setVisible(false);
    }
    loadingWin.setPos(loadingWin.x(), 26);
    loadingWin.setVisible(false);
    btnCheck.setVisible(false);
    onClick(textMask, &uiChatLogWin::onClickMask);
    onClick(btnCheck, &uiChatLogWin::onClickMask);
    onTouch(TouchBegin, textMask, &uiChatLogWin::onMouseDown);
    onTouch(TouchMove, textMask, &uiChatLogWin::onMouseMove);
    onTouch(TouchEnd, textMask, &uiChatLogWin::onMouseUp);
    onEvent(&uiChatLogWin::onTypeChange);
    onEvent(&uiChatLogWin::onUpdate);
    onEvent(&uiChatLogWin::onHistroyResp);
    onEvent(&uiChatLogWin::onTick);
    setStartPos(0);
}

void uiChatLogWin::setVisible(bool bShow) {
    // An update missed while hidden is made up for before the panel appears, so the old text isn't
    // seen.
    if (bShow && std::exchange(bNeedUpdate, false)) updateView();
    if (!bShow && playerList) playerList->setVisible(false);
    uiPart::setVisible(bShow);
}

// ---- What it shows

// Every input bar and every other panel goes to the world's chat, too.
void uiChatLogWin::openChatWindow() {
    sendEvent(ChatTypeChange{CDT_WORLD});
    // While the battle log shows, onTypeChange ignores the event, so the panel has to switch
    // itself.
    setChatType(CDT_WORLD);
}

void uiChatLogWin::closeChatWindow() { setChatType(CDT_BATTLE); }

void uiChatLogWin::onTypeChange(const ChatTypeChange& chosen) {
    if (!isShowBattle()) setChatType(chosen.eType);
}

// Drops what belonged to the former type: a request still waiting would block the next one, and a
// running spring would keep align from placing the new text. The height must be set before the
// update, because align measures against it.
void uiChatLogWin::setChatType(int eType) {
    eChatType = eType;
    bWaiting = false;
    showWaiting(false);
    btnCheck.setVisible(!isShowBattle());
    if (playerList) playerList->setVisible(false);
    nBackHeight = isShowBattle() ? nBattleHeight : nChatHeight;
    textMask.setSize(textMask.width(), nBackHeight);
    spring.reset();
    bDownAlign = true;
    setNeedUpdate();
}

void uiChatLogWin::onUpdate(const ChatDataUpdate& changed) {
    if (changed.eType == eChatType) setNeedUpdate();
}

// A hidden panel only notes that it is out of date, which saves building texts nobody sees.
void uiChatLogWin::setNeedUpdate() {
    bNeedUpdate = !isVisible();
    if (!bNeedUpdate) updateView();
}

void uiChatLogWin::updateView() {
    std::string strAll;
    if (isShowBattle()) for (const auto& strLine : data_manager->ChatData.getBattleLog()) strAll.append(strLine).append(strEndOfLine);
    else for (const auto& entry : data_manager->ChatData.getLogList(eChatType)) strAll.append(toString(entry)).append(strEndOfLine);
    textPanel.setRichText(strAll);
    // The height is known only once the text is set, and align needs it in turn.
    textPanel.setSize(nTextWidth, textPanel.textHeight());
    align();
}

// A short text lies at the top, and is followed as soon as it outgrows the panel. A finger or a spring moves it first.
void uiChatLogWin::align() {
    const double nHeight = textPanel.textHeight();
    if (bMouseDown || spring) return;
    if (nHeight < nBackHeight) setStartPos(0);
    else if (bDownAlign) setStartPos(nBackHeight - nHeight);
}

void uiChatLogWin::setStartPos(double y) {
    nPosY = y;
    textPanel.setPos(nPosX, nPosY);
}

// ---- Dragging

void uiChatLogWin::onMouseDown(const touch& at) {
    bMouseDown = true;
    downPos = at;
    spring.reset();
}

void uiChatLogWin::onMouseMove(const touch& moved) {
    // moved.y is the step since the last move, not a place. Nothing holds the text at the edges
    // here; onMouseUp brings it back.
    if (bMouseDown) setStartPos(nPosY + moved.y);
}

void uiChatLogWin::onMouseUp(const touch& at) {
    // An end without a beginning in this panel is ignored.
    if (!std::exchange(bMouseDown, false)) return;
    wait.reset();
    const double nHeight = textPanel.textHeight(), nBack = textMask.height();
    // A text that fits always returns to the top; a longer one does so only when a gap opened
    // above it. If the gap is below, it springs to the lower edge: 700 high in 470 and let go at
    // -300, it ends at 400 and moves to -230.
    if (nHeight <= nBack ? nPosY != 0 : nPosY > 0) spring = {nPosY, 0, false};
    else if (nHeight > nBack && nPosY + nHeight < nBack) spring = {nPosY, nBack - nHeight, true};
    // A mere tap leaves the following of new lines as it was. A drag ends it, unless its spring
    // leads to the lower edge, where bAutoAlign turns it on again.
    if (spring || at.x != downPos.x || at.y != downPos.y) bDownAlign = false;
}

void uiChatLogWin::onTick(const Tick& tick) {
    if (!isShowBattle()) pull(tick.nPassed);
    if (!spring) return;
    const bool bThere = spring->time.advance(tick.nPassed);
    setStartPos(spring->nSrcY + (spring->nDstY - spring->nSrcY) * spring->time.share());
    if (!bThere) return;
    bDownAlign = bDownAlign || spring->bAutoAlign;
    spring.reset();
    // align does nothing while a spring exists, so it comes after the reset and catches up with
    // text that arrived meanwhile.
    align();
}

// ---- Older lines

void uiChatLogWin::pull(tickTime dt) {
    // The text must be held at 52 or lower for 100 ms without a break; moving back up restarts the
    // count. bWaiting keeps one pull from asking repeatedly.
    if (bMouseDown && !bWaiting) {
        if (nPosY < nWaitPosY) wait.reset();
        else if (!wait) wait = timer{100ms};
        if (wait && wait->advance(dt)) {
            wait.reset();
            bWaiting = true;
            showWaiting(true);
            data_manager->ChatData.sendHistoryReq(eChatType);
        }
    }
    // Without an answer the loading sign goes after a second, and the player may ask again.
    if (show && show->advance(dt)) {
        showWaiting(false);
        bWaiting = false;
    }
    // After an answer bWaiting stays for another half second, so a finger still holding the text
    // down doesn't ask again at once.
    if (delayFinish && bWaiting && delayFinish->advance(dt)) {
        delayFinish.reset();
        bWaiting = false;
    }
}

void uiChatLogWin::showWaiting(bool bShow) {
    loadingWin.showLoop(bShow);
    show = bShow ? std::optional(timer{1s}) : std::nullopt;
}

// The lines in view stay where they are; the older one comes in above them.
void uiChatLogWin::onHistroyResp(const ChatDataHistroyResp& older) {
    if (!isVisible() || older.eType != eChatType) return;
    showWaiting(false);
    // The panel serves as a measure for a moment: it gets only the oldest entry, to learn its
    // height, and updateView puts the full text back. The entry must already be at the front of
    // the list.
    textPanel.setRichText(toString(data_manager->ChatData.getLogList(eChatType).front()).append(strEndOfLine));
    const double nAdded = textPanel.textHeight();
    // With the text at 60 and an entry 40 high, the new start is 20, and the lines below keep
    // their place.
    setStartPos(nPosY - nAdded);
    // A running spring would otherwise pull the text back to where it stood before the entry came.
    if (spring) spring->nSrcY -= nAdded, spring->nDstY -= nAdded;
    updateView();
    if (!delayFinish) delayFinish = timer{500ms};
}

// ---- Who wrote here

void uiChatLogWin::onClickMask() {
    // Only the world's and the guild's chat offer their senders; the battle log and private chats
    // don't.
    if (!playerList || (eChatType != CDT_TEAM && eChatType != CDT_WORLD)) return;
    auto tSenders = data_manager->ChatData.getSenders(eChatType);
    if (tSenders.empty()) return;
    playerList->setData(std::move(tSenders));
    playerList->setVisible(true);
}
