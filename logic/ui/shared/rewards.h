#pragma once
#include "logic/text/reward_text.h"
#include "logic/ui/shared/ui_common_item_grid.h"

#include <deque>

std::string rewardName(const rewardEntry& reward);
std::string rewardWords(const std::vector<rewardEntry>& tRewards);   // "金币×500 强化精华×2 "; what has no name isn't told

// Item cells that only show what somebody gets: "ProjectNode_1", "ProjectNode_2", ... of a row.
class rewardCells {
public:
    rewardCells(uiPart& owner, std::string_view strFirst, int nCells);
    void show(const std::vector<rewardEntry>& tRewards);   // the cells past the end are hidden

private:
    std::deque<uiCommonItemGrid> tCells;
};

// The button of a reward that can be claimed once, with its red dot.
enum class claimState { unreached, open, claimed };
struct claimButton {
    widget button, txtCaption, imgHint;
    std::string_view strOpen = "领取", strClaimed = "已领取";
    void show(claimState eState) const {
        button.setEnabled(eState == claimState::open);
        txtCaption.setText(eState == claimState::open ? strOpen : eState == claimState::claimed ? strClaimed : "未达成");
        imgHint.setVisible(eState == claimState::open);
    }
};
