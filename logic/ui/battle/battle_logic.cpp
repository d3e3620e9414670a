/*
 * Runs battles in a circle, with the variant state telling where it stands. A search counts its
 * time in the tick, then onBattlePlayStart takes the chosen battle and asks the server. The answer
 * sets up the fighters and a replay, which the tick drives to its end. onBattlePlayFinish then
 * pays out, puts a repeating battle back into next and starts a new search. The data of each phase
 * lives inside its state, so a change of state ends it, and what is needed afterwards must be
 * copied first.
 */
#include "logic/ui/battle/battle_logic.h"

#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/login.h"
#include "logic/network/battle.h"
#include "logic/text/text.h"
#include "logic/ui/battle/boss_purchase.h"
#include "logic/ui/frame/frame_window.h"

#include <algorithm>

namespace {

// An empty text is an answer too: onNextData sends it on as nothing to announce.
constexpr std::string_view getAnnouncement(BattleType eType) {
    switch (eType) {
        case BattleType::HANGUP: return "";
        case BattleType::BOSS: return "下一场即将进行BOSS挑战";
        case BattleType::PVP: return "下一场即将进行PVP挑战";
        case BattleType::TEAM: return "下一场即将进行团战";
        case BattleType::JJC: return "下一场即将进行竞技场挑战";
        case BattleType::LEAGUE: return "下一场即将进行白银Boss挑战";
        case BattleType::MIRROR: return "下一场即将进行镜像挑战";
        case BattleType::MELEE: return "下一场即将进行大乱斗挑战";
    }
    return "";
}

constexpr std::string_view getTypeText(BattleType eType) {
    switch (eType) {
        case BattleType::HANGUP: return "挂机";
        case BattleType::BOSS:
        case BattleType::LEAGUE: return "BOSS";
        case BattleType::PVP: return "PVP";
        case BattleType::TEAM: return "团战";
        case BattleType::JJC: return "竞技场";
        case BattleType::MIRROR: return "镜像";
        case BattleType::MELEE: return "乱斗";
    }
    return "";
}

// What the player gains in an hour, at least.
std::string getMapInfo(const mapRow& map, double fSuccess) {
    // Only whole fights count: at 35 seconds each, an hour holds 102, and the gains are multiplied
    // by that. A map without a time gives 0 instead of a division by zero.
    const double fBattles = map.maxTime > 0 ? std::floor(3600 / map.maxTime) : 0;
    return text("战斗次数 : ", fBattles, "/小时", strLineBreak, "平均战斗时长 : ", map.maxTime, "秒/场", strLineBreak, "胜    率 : ", fSuccess * 100, "%", strLineBreak,
                "经验获得 : ", fBattles * static_cast<double>(map.expDrop), "/小时", strLineBreak, "金币获得 : ", fBattles * static_cast<double>(map.goldDrop), "/小时");
}

} // namespace

// Null while there is no frame window.
battleLogic* getBattleLogic() { return gFrameWindow ? static_cast<battleLogic*>(gFrameWindow->getBattleLogic()) : nullptr; }

battleLogic::battleLogic() : eventOwner("battleLogic"), nCurMapId(data_manager->PlayerAttrData.getHangMapId()), nNextMapId(nCurMapId) {
    own(textPop), own(nextWin);
    // A stored rate of zero doesn't replace the starting value.
    if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData(); pPlayer && pPlayer->hangUpData.Success > 0) nSuccess = pPlayer->hangUpData.Success;
    onEvent(&battleLogic::onTick);
    onEvent(&battleLogic::onNextData);
    onAny<BattleSearching>(&battleLogic::onSearching);
    onAny<BattlePlayFinish>(&battleLogic::onBattlePlayFinish);
    onAny<BattlePlaySkip>(&battleLogic::onBattlePlaySkip);
    onEvent(&battleLogic::onEquipSold);
}

void battleLogic::onRelease() {
    setVisible(false);
    buffEffects = {};
    actionEffects = {};
}

// The order of these steps is part of the game: a fighter plays a step in the tick in which it gets it, and a missile flies
// in the tick in which it is launched.
void battleLogic::onTick(const Tick& tick) {
    const auto dt = tick.nPassed;
    if (std::holds_alternative<searching>(state)) onSearch(dt);
    else if (auto* pPlaying = std::get_if<playing>(&state); pPlaying && pPlaying->replay(dt)) sendEvent(BattlePlayFinish{});
    const bool bTexts = isUncovered();
    forEachActor([&](actor& one) { one.tick(dt, bTexts); });
    missile.tick(dt);
    textPop.tick(dt);
    skillShow.tick(dt);
}

void battleLogic::onNextData(const BattleNextData& chosen) {
    // Only remembered here, and a later choice replaces an earlier one. It is taken when the
    // running search ends.
    next = chosen.battle;
    const auto strText = getAnnouncement(next->nType);
    sendEvent(BattleShowNext{!strText.empty(), std::string(strText)});
}

void battleLogic::onSearching() {
    if (std::holds_alternative<requesting>(state)) return;       // the answer will go on
    // An explicit search drops the chosen battle; in the case above it is kept.
    next.reset();
    onStartSearch();
}

void battleLogic::onSearch(tickTime dt) {
    // Throws in any other state; onTick calls this only while searching.
    auto& search = std::get<searching>(state);
    search.time.nPassed += dt;
    if (search.time.nPassed > search.time.nTotal) {
        sendEvent(BattleShowNext{});
        // Must return: the call replaces state, and search would refer to something that is gone.
        return onBattlePlayStart();
    }
    // nShown below zero marks the first tick of a search, so these lines are added once; the count
    // then replaces instead of adding.
    if (search.nShown < 0) addLog({"   ", "   "});
    const int nSeconds = static_cast<int>(seconds(search.time.nPassed));
    // Written only when the whole second changes: ticks at 1.2 and 1.8 seconds give one line with
    // 1.
    if (std::exchange(search.nShown, nSeconds) != nSeconds) addLog({text("正在为您搜索...(", nSeconds, ")")}, true);
}

// The battle and its map go with the request and come back with its answer; a newer choice waits for its own turn.
void battleLogic::onBattlePlayStart() {
    // Taking the choice empties next, so whatever is chosen from here on belongs to the battle
    // after this one.
    const auto battle = std::exchange(next, {}).value_or(nextBattle{});
    const auto onReply = whileAlive([this, battle, nMapId = nNextMapId](const reply<battleRecord>& answer) { onBattleReply(battle, nMapId, answer.value.value_or(nullptr)); });
    // Set before sending, so setNextMapId can note a map that is chosen while the answer is
    // awaited.
    state = requesting{};
    switch (battle.nType) {
        case BattleType::HANGUP: return gNetwork->send(onHangUp{{nNextMapId}}, onReply);
        case BattleType::BOSS: return gNetwork->send(onHangUpBoss{{battle.nMapId}}, onReply);
        case BattleType::PVP: return gNetwork->send(onGetPvpData{battle.nUserId, battle.nRank}, onReply);
        case BattleType::TEAM:
        case BattleType::JJC: return gNetwork->send(onMailWarData{battle.nMailId}, onReply);
        case BattleType::LEAGUE: return gNetwork->send(onLeague{}, onReply);
        case BattleType::MIRROR: return gNetwork->send(onMirrorPk{battle.nUserId}, onReply);
        case BattleType::MELEE: return gNetwork->send(onScufflePk{battle.nUserId}, onReply);
    }
}

void battleLogic::onBattleReply(const nextBattle& battle, int nMapId, const battleRecord& log) {
    setCurMapId(nMapId);
    if (log && (log->actors[0].empty() || log->actors[1].empty())) print("error! not two teams!");
    // No answer, or a side without fighters, leads to a new search. Code that reads shownLog can
    // therefore count on at least one fighter on each side.
    if (!log || log->actors[0].empty() || log->actors[1].empty()) return onStartSearch();
    const bool bMail = battle.nType == BattleType::TEAM || battle.nType == BattleType::JJC;
    onPlayBattle(*log, bMail);
    const auto nOpened = battle.nType == BattleType::BOSS ? onClickBossEnd(log->result, battle.nMapId) : std::nullopt;
    // Still needs the requesting state, so this has to stay before the change to playing. A map
    // opened by the boss fight becomes the next one unless the player chose another meanwhile.
    if (nOpened && !std::get<requesting>(state).bMapChosen) nNextMapId = *nOpened;
    else if (nOpened) data_manager->PlayerAttrData.setHangMapId(nNextMapId);   // a map that was chosen meanwhile stays
    eBattleType = battle.nType;
    shownLog = log;
    data_manager->PlayerAttrData.expectMoney(bMail ? 0 : getChestMoney(*log));
    // The state is complete before BattlePlayStart goes out, so listeners find the new battle.
    state = playing{battle, log, replay(log, bMail)};
    sendEvent(BattlePlayStart{});
}

void battleLogic::onBattlePlayFinish() {
    const auto* pPlaying = std::get_if<playing>(&state);
    // A finish that comes when nothing is playing is ignored, so no battle is paid out twice.
    if (!pPlaying) return;
    // Copies, because setting state to waiting destroys the originals.
    const auto battle = pPlaying->battle;
    const auto log = pPlaying->log;
    // True when some side has nobody left alive. Loot needs this as well as a win in the record.
    const bool bFieldWon = std::ranges::any_of(actors, [](const auto& tSide) { return std::ranges::none_of(tSide, [](const auto& pActor) { return pActor->helper.getAlive(); }); });
    if (log->result.Win == 1 && bFieldWon) sendEvent(BattlePickStart{log->result.Coin, log});
    payOut(*log);
    if (log->hangup) {
        nSuccess = log->hangup->Success;
        sendEvent(UpdateSuccessRate{});
        // The highest map only grows; an equal or lower one changes nothing.
        if (log->hangup->Max_Map > data_manager->PlayerAttrData.getMaxMapId()) {
            data_manager->PlayerAttrData.setMaxMapId(log->hangup->Max_Map);
            sendEvent(UpdateTaskState{});
        }
    }
    state = waiting{};
    forEachActor([](actor& one) { one.onBattleFinish(); });
    battle.endEvent();
    // A repeating battle comes back only if nothing else was chosen, so a choice made during the
    // fight goes first.
    if (!battle.bPlayOnce && !next) next = battle;
    onStartSearch();
}

// The server's bag has held the finds since it worked the fight out: some are sold before the player sees them.
void battleLogic::onEquipSold(const EquipSold& sold) {
    auto* pPlaying = std::get_if<playing>(&state);
    if (!pPlaying || !pPlaying->log->equips) return;
    // The record is shared and const, so a changed copy takes its place. The finish reads this
    // one, while shownLog keeps the earlier record.
    auto log = *pPlaying->log;
    // Both ends of the range count: from 2 to 3, a piece of quality 3 goes and one of 4 stays.
    // Pieces that already have a SellGold are kept.
    std::erase_if(*log.equips, [&](const dropEquip& piece) { return piece.SellGold <= 0 && piece.Quality >= sold.nFirst && piece.Quality <= sold.nLast; });
    pPlaying->log = std::make_shared<const battleInfo>(std::move(log));
}

void battleLogic::onBattlePlaySkip() {
    // Only a running replay can be skipped. The search starts directly, without the steps of
    // onBattlePlayFinish.
    if (!std::holds_alternative<playing>(state)) return;
    textPop.stop();
    forEachActor([](actor& one) { one.stop(); });
    onStartSearch();
}

bool battleLogic::isUncovered() const { return bVisible && getBattleVisible(); }

void battleLogic::setVisible(bool bShow) {
    // Set first, since createObj reads it to decide between building the battlefield and only
    // clearing it.
    bVisible = bShow;
    createObj();
    forEachActor([&](actor& one) { one.helper.setVisible(bShow); });
    if (!bShow) missile.hide();
    pickWin.setVisible(bShow);
    if (!bShow) textPop.stop(), skillShow.setVisible(false);
    nextWin.setVisible(bShow);
}

void battleLogic::setNextMapId(int nMapId) {
    nNextMapId = nMapId;
    // Tells onBattleReply not to put a newly opened map over this choice.
    if (auto* pRequesting = std::get_if<requesting>(&state)) pRequesting->bMapChosen = true;
}

void battleLogic::setCurMapId(int nMapId) {
    // A hidden battle only notes the map; setVisible builds the scene later.
    if (std::exchange(nCurMapId, nMapId) != nMapId && bVisible) createObj();
}

// The battlefield is there while it is shown.
void battleLogic::createObj() {
    // The old scene goes first, so hiding, a map without a row or one without a file leaves none.
    scene = {};
    const auto* pMap = bVisible ? data_manager->ItemData.getMapData(nCurMapId) : nullptr;
    if (!pMap || pMap->sSklXml.empty()) return;
    sendEvent(CameraFixed{{0, -0.746, -9.507}, {0, -3.19, 5.085}});
    scene = sceneObject(pMap->sSklXml, {}, 0, 1);
    g_objmgr->play_anim(scene.id(), "stand", true, 1);
}

actor* battleLogic::getActorWithOrder(actorOrder order) const {
    if (order.side() < 1 || order.side() > 2 || order.slot() < 1) return nullptr;
    const auto& tSide = actors[order.side() - 1];
    // Slots count from 1, and a side may hold fewer fighters than there are places; beyond its end
    // the answer is null.
    return static_cast<std::size_t>(order.slot()) <= tSide.size() ? tSide[order.slot() - 1].get() : nullptr;
}

std::optional<viewInfo> battleLogic::getViewInfo() const {
    // Nothing to show before the first battle has come. Afterwards the last one stays in view
    // during the next search.
    if (!shownLog) return {};
    viewInfo info{.strTypeText = std::string(getTypeText(eBattleType))};
    for (std::size_t i = 0; i < actors.size(); ++i) {
        std::int64_t nHp = 0, nStart = 0;
        for (const auto& pActor : actors[i]) nHp += pActor->helper.getHP().nHp;
        for (const auto& fighter : shownLog->actors[i]) nStart += fighter.HP;
        // What is left now against what the record started with, in whole percent: 50 of 150 gives
        // 33. A start of zero gives 0 instead of a division.
        info.sides[i] = {.strBarText = text(nHp, "/", nStart), .nPercent = nStart > 0 ? static_cast<int>(nHp * 100 / nStart) : 0};
    }
    auto& strLeft = info.sides[0].strNameText;
    auto& strRight = info.sides[1].strNameText;              // rich text
    if (eBattleType == BattleType::HANGUP) {
        if (const auto* pMap = data_manager->ItemData.getMapData(nCurMapId)) strLeft = pMap->name, info.strMapInfo = getMapInfo(*pMap, nSuccess);
        strRight = text(richColour("255 207 84", "胜率:"), richColour("253 229 147", static_cast<int>(nSuccess * 100 + 1e-9), "%"));   // 0.57 * 100 is a little less than 57
    } else if (eBattleType == BattleType::TEAM || eBattleType == BattleType::JJC) {
        strLeft = "己方", strRight = "对方";
    } else {
        if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData()) strLeft = text(pPlayer->userName, "Lv", pPlayer->userLevel);
        // front() relies on onBattleReply, which lets no record with an empty side through.
        const auto& enemy = shownLog->actors[1].front();
        strRight = text(plainText(enemy.Name), "Lv", enemy.Level);
    }
    return info;
}

// Where the last enemy of the story stands: there the loot lies.
point3 battleLogic::getLastEnemyPos() const {
    // The place used when nothing is playing or no enemy appears in the story.
    actorOrder enemy{21};
    if (const auto* pPlaying = std::get_if<playing>(&state)) {
        const auto isEnemy = [](const stepEntry& entry) { return entry.order.side() == 2; };
        const auto& tSteps = pPlaying->log->detail;
        // Searches the steps from the end. In the step found, the first enemy entry is taken,
        // which must exist as any_of has just seen one.
        const auto it = std::find_if(tSteps.rbegin(), tSteps.rend(), [&](const battleStep& step) { return std::ranges::any_of(step, isEnemy); });
        if (it != tSteps.rend()) enemy = std::ranges::find_if(*it, isEnemy)->order;
    }
    return getActorPos(enemy).value_or(point3{});
}
