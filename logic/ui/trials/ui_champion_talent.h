#pragma once
#include "logic/network/trials.h"
#include "logic/ui/kit/ui_window.h"

#include <vector>

enum EOperationType { EOT_STRENGTHEN = 1, EOT_PICK };

// The talents. One of each type can be active; or one of all is strengthened.
class uiChampionTalent final : public uiWindow {
public:
    uiChampionTalent();
    void setTalentOperation(EOperationType eOperation);            // at each opening: nothing is chosen yet
    std::function<void(const std::vector<mirrorPlayer>&)> tried;   // others have come for the beaten mirrors

private:
    struct talentItem { widget imgIcon, txtName, imgChecked, imgActive; };
    void choose(int nTalentId);
    std::map<int, int> getPicks() const;
    int getChosen() const { return pickTalentId ? pickTalentId : getPicks().at(1); }
    void updateView();
    void onConfirm();

    EOperationType operationType = EOT_PICK;
    int pickTalentId = 0;                                          // the last one that he has chosen; 0 none yet
    std::map<int, int> pickActiveArr;                              // the last one of each type
    std::vector<talentItem> tItems;                                // the first shows talent 1, and so on
};
