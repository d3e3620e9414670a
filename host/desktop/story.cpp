/*
 * Holds back one line of the battle log at a time, prints it once the next one can't replace it,
 * and counts wins and losses as lines are printed. The end releases the last line before it sums
 * up.
 */
#include "host/desktop/story.h"

#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"

#include <cstdio>

story::story() : eventOwner("story") { onEvent(&story::onLines); }

void story::onLines(const BattleLogLines& told) {
    for (const auto& strLine : told.tLines) {
        if (!told.bReplace) tellLast();
        strLast = withoutMarkup(strLine);
    }
}

void story::tellLast() {
    // Counted here and not on arrival, so that a line which was replaced doesn't count.
    nWon += strLast.starts_with("战斗胜利");
    nLost += strLast.starts_with("战斗失败");
    if (strLast.find_first_not_of(' ') != strLast.npos) std::printf("%s\n", strLast.c_str());
}

void story::end() {
    tellLast();
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    // Without a player only the last line is told.
    if (!pPlayer) return;
    std::printf("%s: level %d, experience %lld, gold %lld, battles %d (%d won, %d lost)\n", pPlayer->userName.c_str(), pPlayer->userLevel, static_cast<long long>(pPlayer->userExp),
                static_cast<long long>(pPlayer->userGold), nWon + nLost, nWon, nLost);
}

bool story::isBattleUnderWay() {
    const auto* pBattle = getBattleLogic();
    return pBattle && pBattle->isBattleUnderWay();
}
