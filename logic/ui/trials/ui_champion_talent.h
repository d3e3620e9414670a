#pragma once
#include "logic/network/trials.h"
#include "logic/ui/kit/ui_window.h"

#include <deque>

enum EOperationType { EOT_STRENGTHEN = 1, EOT_PICK };

// The talents. One of each type can be active; or one of all is strengthened.
class uiChampionTalent final : public uiWindow {
public:
    uiChampionTalent();
    void setTalentOperation(EOperationType eOperation);
    std::function<void(const std::vector<mirrorPlayer>&)> tried;   // others have come for the beaten mirrors

private:
    struct talentItem {
        talentItem(const uiPart& window, const std::string& strNode);
        void mark(bool bChecked, bool bGray) const;
        widget imgIcon, txtName, imgChecked, imgActive;
        int talentId = 0;
    };
    void choose(const talentItem& item);
    void onConfirm();

    EOperationType operationType = EOT_PICK;
    const talentItem* pickItem = nullptr;                          // the last one
    std::map<int, const talentItem*> pickActiveArr;                // the last one of each type
    std::deque<talentItem> tItems;                                 // the first shows talent 1, and so on
};
