#pragma once
#include "logic/events/activity.h"
#include "logic/events/ui.h"

// What any code may look up or open without knowing the windows. A window that asks a question uses its own ask() or
// confirm(): the answer then ends with the window.

inline void showSimpleNotice(std::string strText) { sendEvent(ShowSimpleNoticeWindow{std::move(strText)}); }
inline void showOkCancelWindow(std::string strTitle, std::string strContent, action onOk, action onCancel = {}) {
    sendEvent(ShowConfirmNoticeWindow{std::move(strTitle), std::move(strContent), std::move(onOk), std::move(onCancel)});
}
// One button; in the main scene only.
inline void showComfirmWindow(std::optional<int> eTitle, std::string strText, std::string strVipText, action onConfirm) {
    sendEvent(ShowConfirmationWindow{std::move(strText), std::move(strVipText), std::move(onConfirm), eTitle});
}
inline void showChargeWindow() { sendEvent(OpenChargeWindow{}); }
bool checkMoney(std::int64_t nPrice);       // whether he has the diamonds; who hasn't is asked whether he wants more

// A notice that describes goods, or equipment that the player doesn't own.
void showItemInfo(int eItemType, int nItemId);
