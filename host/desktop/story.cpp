#include "host/desktop/story.h"

#include "host/desktop/text.h"
#include "logic/data/chat/chat_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/ui/battle/battle_logic.h"

#include <algorithm>
#include <cstdio>

// The log keeps its last lines only, and its very last may still be replaced; so that one is told when it has a successor.
void story::tell() {
    const auto& tLog = data_manager->ChatData.getBattleLog();
    if (tLog == tSeen) return;
    const auto nDone = static_cast<std::ptrdiff_t>(tSeen.size()) - (tSeen.empty() ? 0 : 1), nLines = static_cast<std::ptrdiff_t>(tLog.size());
    std::ptrdiff_t nGone = 0;
    while (nGone < nDone && (nDone - nGone > nLines || !std::equal(tSeen.begin() + nGone, tSeen.begin() + nDone, tLog.begin()))) ++nGone;
    std::for_each(tLog.begin() + (nDone - nGone), tLog.end() - (tLog.empty() ? 0 : 1), [this](const auto& strLine) { tellLine(strLine); });
    tSeen = tLog;
}

void story::tellLine(const std::string& strLine) {
    nWon += strLine.find("战斗胜利") != strLine.npos;
    nLost += strLine.find("战斗失败") != strLine.npos;
    std::string strWords;
    for (const auto& piece : layText(strLine, true, 20, {}, 0).pieces) strWords += piece.str;
    if (strWords.find_first_not_of(" \t") != strWords.npos) std::printf("%s\n", strWords.c_str());
}

void story::end() {
    if (!tSeen.empty()) tellLine(tSeen.back());
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    if (!pPlayer) return static_cast<void>(std::printf("Nobody has logged in.\n"));
    std::printf("%s: level %d, experience %lld, gold %lld, battles %d (%d won, %d lost)\n", pPlayer->userName.c_str(), pPlayer->userLevel, static_cast<long long>(pPlayer->userExp),
                static_cast<long long>(pPlayer->userGold), nWon + nLost, nWon, nLost);
}

bool story::isBattleUnderWay() {
    const auto* pBattle = getBattleLogic();
    return pBattle && pBattle->isBattleUnderWay();
}
