#pragma once
#include "logic/text/joined_text.h"

// One thing that somebody gets: "kind_id_count".
struct rewardEntry {
    int type = 0;                                // RewardType: a value of the player, goods or equipment
    int id = 0;
    std::int64_t num = 0;
    static constexpr auto fields = std::tuple(&rewardEntry::type, &rewardEntry::id, &rewardEntry::num);
    bool operator==(const rewardEntry&) const = default;
};
inline rewardEntry splitReward(std::string_view strText) { return readJoined<rewardEntry>(strText, "_"); }
inline std::string joinReward(const rewardEntry& reward) { return writeJoined(reward, "_"); }

// A list of them, "kind_id_count|kind_id_count". Tables write an empty one as "0".
inline std::vector<rewardEntry> splitRewardList(std::string_view strText) {
    auto tRewards = readJoined<std::vector<rewardEntry>>(strText, "|_");
    std::erase_if(tRewards, [](const auto& reward) { return reward.type == 0; });
    return tRewards;
}
inline std::string joinRewardList(const std::vector<rewardEntry>& tRewards) { return writeJoined(tRewards, "|_"); }
