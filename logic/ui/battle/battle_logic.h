#pragma once
#include "logic/events/core.h"
#include "logic/events/equip.h"
#include "logic/ui/battle/battle_missile_window.h"
#include "logic/ui/battle/battle_next_window.h"
#include "logic/ui/battle/battle_pick_window.h"
#include "logic/ui/battle/battle_pop_text.h"
#include "logic/ui/battle/battle_skill_show.h"

#include <variant>

// What the battle page shows of the battle that is being replayed.
struct viewInfo {
    struct side { std::string strBarText, strNameText; int nPercent = 0; };
    std::string strTypeText;
    std::array<side, 2> sides;
    std::string strMapInfo;                                      // idle battles only
};

// The director of the fights. It searches, asks the server for one finished battle, replays it, pays it out and searches
// again, whatever page is shown. The server has worked everything out; nothing here decides anything.
class battleLogic final : public eventOwner {
public:
    battleLogic();
    ~battleLogic() override { release(); }

    void setVisible(bool bShow);                                 // the battle page shows the battlefield
    bool isVisible() const { return bVisible; }
    bool isUncovered() const;                                    // and nothing lies over it
    void setNextMapId(int nMapId);
    BattleType getBattleType() const { return eBattleType; }     // of the battle that is or was played last
    double getSuccess() const { return nSuccess; }               // share of idle battles won
    std::optional<viewInfo> getViewInfo() const;                 // of the battle that is or was played last
    bool isPlaying() const { return std::holds_alternative<playing>(state); }
    bool isBattleUnderWay() const { return std::holds_alternative<requesting>(state) || std::holds_alternative<playing>(state); }   // asked for, and not paid yet

    // For the fighters and what flies between them.
    actor* getActorWithOrder(actorOrder order) const;
    template <class F> void forEachActor(F f) const {
        for (const auto& tSide : actors)
            for (const auto& pActor : tSide) f(*pActor);
    }
    point3 getLastEnemyPos() const;
    void showSkill(std::string_view strName, actorOrder caster) {
        if (bVisible) skillShow.showSkill(strName, caster);
    }
    void popText(std::string_view strText, int nDirection) {     // announces something across the field
        if (bVisible) textPop.popText(strText, nDirection);
    }
    int getSceneObj() const { return scene.id(); }

private:
    void onTick(const Tick& tick);
    void onNextData(const BattleNextData& chosen);
    void onSearching();
    void onBattlePlaySkip();
    void onEquipSold(const EquipSold& sold);
    void onRelease() override;

    void onStartSearch() {
        state = searching{{scaled(g->time.search)}};
        sendEvent(BattleTypeChange{});
    }
    void onSearch(tickTime dt);
    void onBattlePlayStart();
    void onBattleReply(const nextBattle& battle, int nMapId, const battleRecord& log);
    void onBattlePlayFinish();

    void onPlayBattle(const battleInfo& log, bool bMail);
    play replay(battleRecord log, bool bMail);
    void onStepStart(const stepRecord& step);
    bool isStepFinish(const battleStep& step) const;
    void createBuffEft(const battleInfo& log);
    void createActionEft(const battleStep& step);
    void setCurMapId(int nMapId);
    void createObj();

    // Where the loop stands. A battle that was asked for keeps what belongs to it until it is paid.
    struct waiting {};
    struct searching { timer time; int nShown = -1; };
    struct requesting { bool bMapChosen = false; };              // meanwhile
    struct playing { nextBattle battle; battleRecord log; play replay; };
    std::variant<waiting, searching, requesting, playing> state;
    std::optional<nextBattle> next;                              // the player's choice, until it is asked for
    BattleType eBattleType = BattleType::HANGUP;
    battleRecord shownLog;                                       // its fighters stay in view while the next is searched
    int nCurMapId, nNextMapId;                                   // the battlefield, and the map of the next idle battle
    double nSuccess = 0.7;

    bool bVisible = false;
    std::array<std::vector<std::unique_ptr<actor>>, 2> actors;
    effectBudget buffEffects, actionEffects;                     // of the battle, and of its running step
    sceneObject scene;
    battleMissileWindow missile{*this};
    battlePopText textPop;
    battleSkillShow skillShow{*this};
    battlePickWindow pickWin{*this};
    battleNextWindow nextWin;
};

battleLogic* getBattleLogic();                                   // while the main scene is open
bool getBattleVisible();                                         // neither chat nor map lies over the battle page

// What a battle has won: the lines that tell it, and the payout.
std::vector<std::string> getEndLines(const battleInfo& log, bool bMail);
void payOut(const battleInfo& log);
std::int64_t getChestMoney(const battleInfo& log);               // the diamonds of its chests
