#pragma once
#include "logic/network/guild.h"
#include "logic/ui/kit/pooled_list.h"

// One hunter of the ranking: his damage, and what his place is worth.
class uiBossHurtItem final : public uiPart {
public:
    uiBossHurtItem(uiPart& owner, widget node) : uiPart("uiBossHurtItem", owner, node) {}
    void updateData(const bossHurtRow& row, const gangBossState& bossInfo) const;
};

// Who has hit the guild's boss how hard.
class uiBossHurt final : public uiWindow {
public:
    uiBossHurt();
    void recordBossHp(const gangBossState& state) { bossInfo = state; }

private:
    void onShow() override;
    void updateView(const std::vector<bossHurtRow>& rankData);

    gangBossState bossInfo;
    pooledList<uiBossHurtItem> ranks{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 10, .nShown = 9}};
};
