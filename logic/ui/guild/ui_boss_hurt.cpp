/*
 * Shows the damage ranking of the guild's boss. Showing the window asks the server for the
 * ranking; the answer fills the player's own two lines and then the pooled cells. The cells also
 * need the boss state that the owner hands over through recordBossHp, since boss, level and
 * inspirations come from there.
 */
#include "logic/ui/guild/ui_boss_hurt.h"

#include "logic/data/data_manager.h"
#include "logic/data/guild/boss_buil_addition.h"
#include "logic/data/guild/boss_hurt.h"
#include "logic/data/guild/gonghui_boss_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/text/text.h"

void uiBossHurtItem::updateData(const bossHurtRow& row, const gangBossState& bossInfo) const {
    const auto* pGang = data_manager->GangAttrData.getGangData();
    const auto* pBoss = data_manager->gonghuiBossData.getBoss(bossInfo.bossData.bossId);
    const auto* pBand = data_manager->BossHurt.getData(row.rank);
    const auto* pAddition = data_manager->BossBuilAddition.get_data(pGang ? pGang->getBuildLevel(ETF_HUNTER) : 0);
    if (!pBoss || !pBand) return;
    child("text_rank").setText(row.rank);
    child("text_name").setText(row.userName);
    // Measured against the full hp of the boss's table row and rounded up, so a small hit still
    // counts: 1 of 300 is 0.33 and shows as 1%.
    child("text_hurt").setText(text(row.hurt, "(", std::llround(std::ceil(100.0 * static_cast<double>(row.hurt) / static_cast<double>(pBoss->hp))), "%)"));
    child("text_luck").setText(pBand->fragment + pBoss->level);
    child("text_essence").setText(text(pBand->essence * pBoss->level));
    child("text_contribution").setText(pAddition ? text(getHuntContribution(*pBoss, pBand->contribution, pAddition->addition, bossInfo.inspire)) : "");
}

uiBossHurt::uiBossHurt() : uiWindow("uiBossHurt", "ui_gonghui_shanghailiebiao.csd") {
    onClick({"bt_close", ""}, [this] { setVisible(false); });
}

void uiBossHurt::onShow() {
    send(onBossHurtRank{}, [this](const auto& answer) { if (answer) updateView(*answer); });
}

void uiBossHurt::updateView(const std::vector<bossHurtRow>& rankData) {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    for (const auto& row : rankData) {
        // The player's own row is found by name; without player data no row matches.
        if (!pPlayer || row.userName != pPlayer->userName) continue;
        child("text_hurt_own").setText(text("我的伤害:", row.hurt));
        child("text_rank_own").setText(text("当前排名:", row.rank));
    }
    ranks.show(rankData, [this](const auto& cell, const bossHurtRow& row) { cell.updateData(row, bossInfo); });
}
