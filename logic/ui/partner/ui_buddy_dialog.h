#pragma once
#include "logic/data/data_manager.h"
#include "logic/data/partner/buddy_data.h"
#include "logic/text/text.h"
#include "logic/ui/kit/ui_window.h"

// What the tavern opens over itself for the partner that it shows.
class uiBuddyDialog : public uiWindow {
public:
    using uiWindow::uiWindow;
    virtual void setData(int nBuddyId) = 0;
    virtual void updateView() = 0;           // his record has come
    std::function<void()> changed;           // the server has made something else of the partner
};

// The tavern's tasks, on a panel of its layout.
owned<uiWindow> makeBuddyTask(widget panel);

// One who was never read is told by the tables.
inline std::string buddyNameLevel(int nBuddyId) {
    if (const auto* pBuddy = data_manager->BuddyData.getData(nBuddyId)) return text(pBuddy->userName, " Lv:", pBuddy->userLevel);
    const auto* pRow = data_manager->BuddyData.getBuddyData(nBuddyId);
    return text(pRow ? pRow->sNameId : "", " Lv:1");
}
