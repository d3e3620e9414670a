#pragma once
#include "logic/data/battle/skill_action.h"
#include "logic/events/battle.h"
#include "logic/play.h"
#include "logic/text/text.h"
#include "logic/ui/battle/actor_helper.h"

class battleLogic;

enum class hitGroup { skills, windows1, windows2 };              // the action itself, or a skill that it sets off

// An action that reaches the others of its step, at once or by a missile.
struct hitInfo {
    actorOrder from;
    stepRecord step;
    hitGroup eGroup = hitGroup::skills;
    int nSkillId = 0;                                            // 0 a plain attack
    int nActionId = 0;
    int nAttriId = 0;
    std::int64_t nValue = 0;                                     // what it does to the fighter who acts
};

// One fighter of the replay. It plays its share of a step as groups, one after the other: buffs, first window, attack or
// defence, second window, recovery. What a group will do to the hit points is planned when the step begins.
class actor final : public eventOwner {
public:
    actor(battleLogic& manager, actorOrder order);
    ~actor() override { release(); }

    void setActorData(const battleActor& fighter);
    void setActionData(const stepRecord& step, const stepEntry* pEntry);   // no entry: not in this step
    bool isActionFinish() const { return bFinish; }
    void tick(tickTime dt, bool bTexts);
    void pause(bool b) { bPause = b; }
    void stop();
    void onBattleFinish();

    const actorOrder order;
    actorHelper helper;

private:
    void onActorEvent(const ActorEvent& event);
    void onActionHit(const hitInfo& hit);
    void onActionHitAttack();
    void onWindowHurt(const hitInfo& hit);

    play playStep();
    play buffs();
    play windows(const std::vector<windowEntry>& tEntries, hitGroup eGroup);
    play attack();
    play move(int nType, point3 from, point3 to);
    play defence();
    play recovery();
    play playSkill(const skillActionRow& skill, hitInfo hit);
    play playAction(const actionRow& action, bool bNeedHit, hitInfo hit);
    play playHit(hitInfo hit);
    void sendHit(const hitInfo& hit) const { sendEvent(ActorEvent{AET_SKILL_HIT, order, &hit}); }
    const actionRow* getSkillAction(const skillActionRow& skill) const { return helper.getActionData(skill.nActionType, skill.nActionId); }
    const stepEntry* getMostHurt() const;
    std::string getNameRun() const { return richColour(getNameColor(order.side()), plainText(helper.getName())); }

    battleLogic& actorMgr;
    stepRecord step;                                             // keeps the entry alive
    const stepEntry* pOwn = nullptr;
    bool bAttacker = false;
    hitPoints plan;                                              // what the groups played so far will leave
    play share;                                                  // of this step
    tickTime dt{};                                               // of this tick
    bool bFinish = false, bPause = false, bHitCame = false, bMissleEnd = false;
};
