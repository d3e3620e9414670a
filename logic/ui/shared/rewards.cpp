/*
 * Puts rewards into words and into a row of item cells. rewardWords joins what rewardName gives
 * for each entry, while rewardCells creates its cells once and refills them at each show.
 */
#include "logic/ui/shared/rewards.h"

#include "logic/data/player/checks.h"
#include "logic/enum.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"

// For USER_TYPE the id picks a currency instead of an item. An empty result makes rewardWords skip
// the entry.
std::string rewardName(const rewardEntry& reward) {
    if (reward.type == GOODS_TYPE) return getGoodName(reward.id);
    if (reward.type == EQUIP_TYPE) return getEquipName(reward.id);
    if (reward.type != USER_TYPE) return "";
    switch (reward.id) {
        case REWARD_MONEY: return "钻石";
        case REWARD_GOLD: return "金币";
        case REWARD_HONOR: return "荣誉";
        case REWARD_CONVERSION: return "公会贡献";
        default: return "";
    }
}

std::string rewardWords(const std::vector<rewardEntry>& tRewards) {
    std::string strAll;
    for (const auto& reward : tRewards)
        if (const auto strName = rewardName(reward); !strName.empty()) strAll += text(strName, "×", reward.num, " ");
    return strAll;
}

rewardCells::rewardCells(uiPart& owner, std::string_view strFirst, int nCells) {
    // The deque builds each cell in place and doesn't move it when more follow.
    for (int k = 0; k < nCells; ++k) tCells.emplace_back(owner, owner.child(numberedName(strFirst, k))).setVisible(false);
}

void rewardCells::show(const std::vector<rewardEntry>& tRewards) {
    const auto kindOf = [](const rewardEntry& reward) {
        // Of the currencies only these two have a cell kind. Honour and guild contribution have a
        // name above but get EIT_NULL here.
        if (reward.type == USER_TYPE) return reward.id == REWARD_MONEY ? EIT_MONEY : reward.id == REWARD_GOLD ? EIT_GOLD : EIT_NULL;
        return reward.type == GOODS_TYPE ? EIT_GOODS : reward.type == EQUIP_TYPE ? EIT_UNGET_EQUIP : EIT_NULL;
    };
    for (std::size_t k = 0; k < tCells.size(); ++k) {
        // With 4 cells, 6 rewards show the first 4 and 2 rewards leave two cells with a default
        // entry.
        const auto reward = k < tRewards.size() ? tRewards[k] : rewardEntry();
        tCells[k].setItemData(kindOf(reward), reward.id, reward.num, false);
    }
}
