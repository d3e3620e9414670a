#include "logic/ui/shared/rewards.h"

#include "logic/enum.h"
#include "logic/ui/kit/pooled_list.h"

rewardCells::rewardCells(uiPart& owner, std::string_view strFirst, int nCells) {
    for (int k = 0; k < nCells; ++k) tCells.emplace_back(owner, owner.child(numberedName(strFirst, k))).setVisible(false);
}

void rewardCells::show(const std::vector<rewardEntry>& tRewards) {
    const auto kindOf = [](const rewardEntry& reward) {
        if (reward.type == USER_TYPE) return reward.id == REWARD_MONEY ? EIT_MONEY : reward.id == REWARD_GOLD ? EIT_GOLD : EIT_NULL;
        return reward.type == GOODS_TYPE ? EIT_GOODS : reward.type == EQUIP_TYPE ? EIT_UNGET_EQUIP : EIT_NULL;
    };
    for (std::size_t k = 0; k < tCells.size(); ++k) {
        const auto reward = k < tRewards.size() ? tRewards[k] : rewardEntry();
        tCells[k].setItemData(kindOf(reward), reward.id, reward.num, false);
    }
}
