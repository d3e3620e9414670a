// How a fighter plays the groups of a step. What stands before "co_await begin" is planned when the step is handed over, for
// all groups in their order; the rest is played.
#include "logic/data/battle/buff_data.h"
#include "logic/data/battle/skill_action.h"
#include "logic/data/battle/skill_data.h"
#include "logic/data/data_manager.h"
#include "logic/enum.h"
#include "logic/text/text.h"
#include "logic/ui/battle/actor.h"
#include "logic/ui/battle/battle_logic.h"

#include <algorithm>

namespace {

// nElse counts only when there is no action; both are scaled.
tickTime lengthOf(const actionRow* pAction, tickTime nElse = {}) { return scaled(pAction ? pAction->nLastTime : nElse); }

} // namespace

play actor::playStep() {
    // Building the list already plans: each call runs up to its "co_await begin", and a braced
    // list is evaluated from left to right. So plan passes through buffs, first window, attack or
    // defence and second window in the order in which they are played. Needs pOwn, the fighter's
    // entry in this step.
    std::vector<play> tGroups{buffs(), windows(pOwn->windows1, hitGroup::windows1), bAttacker ? attack() : defence(), windows(pOwn->windows2, hitGroup::windows2)};
    if (bAttacker && pOwn->recover != 0) tGroups.push_back(recovery());
    co_await begin;
    for (auto& group : tGroups) co_await after{.with = &group};
}

play actor::buffs() {
    struct change { std::string strEft; bool bHpMax; std::int64_t nValue; };
    std::vector<change> tChanges;
    std::set<std::string> tKeep;
    for (const int nType : {0, 1}) {                             // first what helps, then what harms
        for (const auto& buff : pOwn->buffers1) {
            if (buff.nBufferType != nType) continue;
            const auto* pRow = data_manager->BuffData.get_data(buff.nBuffId);
            // A buff without a row stands under the name "0".
            change one{pRow ? pRow->sEft : "0", buff.nAttriId == EPAI_HPMAX, 0};
            if (one.bHpMax) plan.nMaxHP = one.nValue = buff.nValue;
            // The plan is changed here and the cut result kept, so the played change matches it: a
            // harmful buff of 50 on a fighter with 30 left becomes -30.
            if (buff.nAttriId == EPAI_HEALTH) one.nValue = plan.change(nType == 0 ? buff.nValue : -buff.nValue);
            tKeep.insert(one.strEft);
            tChanges.push_back(std::move(one));
        }
    }
    co_await begin;

    // Only the attacker loses the effects whose buffs are no longer listed; the others keep theirs
    // and may add to them.
    if (bAttacker) helper.onDelEft(tKeep);
    for (const auto& one : tChanges) {
        helper.onAddEft(one.strEft);
        if (one.bHpMax) helper.setMaxHP(one.nValue);
        else helper.onAddHP(one.nValue);
        co_await after{100ms};
    }
}

// Skills that the fighter's own ones or its wounds set off.
play actor::windows(const std::vector<windowEntry>& tEntries, hitGroup eGroup) {
    // Only a new maximum is planned here, as later groups are cut by it. Other values travel with
    // the hit.
    for (const auto& window : tEntries)
        if (window.nAttriId == EPAI_HPMAX) plan.nMaxHP = window.nValue;
    co_await begin;

    for (const auto& window : tEntries) {
        const auto* pSkill = data_manager->SkillAction.get_data(window.nSkillId);
        if (!pSkill) {
            print(text("error nSkillId:", window.nSkillId));
            continue;
        }
        auto hit = playSkill(*pSkill, {.from = order, .step = step, .eGroup = eGroup, .nAttriId = window.nAttriId, .nValue = window.nValue});
        // A skill without an action of its own counts with 300ms.
        co_await after{lengthOf(getSkillAction(*pSkill), 300ms), &hit};
    }
    // Death is settled here and not at the blow, so a fighter at zero still plays his second
    // window. The group exists even without entries, which makes this check come in each step he
    // takes part in.
    if (eGroup == hitGroup::windows2) helper.checkDead();
}

play actor::attack() {
    const int nSkillId = pOwn->skills.nSkillId;
    const auto* pSkill = nSkillId > 0 ? data_manager->SkillAction.get_data(nSkillId) : nullptr;
    const auto* pSkillAction = pSkill ? getSkillAction(*pSkill) : nullptr;
    const auto* pStrike = helper.getActionData(AAT_ATTACK);      // also what a skill without an action looks like
    // Only a skill with an action changes the attacker's own hit points; a plain attack carries 0.
    const hitInfo hit{.from = order, .step = step, .nAttriId = EPAI_HEALTH, .nValue = pSkillAction ? plan.change(pOwn->skills.nValue) : 0};
    co_await begin;

    // A dizzy fighter loses his turn but still takes the time of a strike.
    if (std::ranges::find(pOwn->buffers1, BUFF_DIZZY_ID, &buffEntry::nBuffId) != pOwn->buffers1.end()) {
        if (helper.getHP().nHp > 0) addLog({text("[", pOwn->round, "]", getNameRun(), "处于眩晕状态，跳过战斗")});
        co_await after{lengthOf(pStrike)};
        co_return;
    }
    const auto* pChosen = getMostHurt();
    const auto* pAction = nSkillId > 0 ? pSkillAction : pStrike;
    // A skill without an action has no row to say whether to move, so he moves. Without an enemy
    // in the step he stays.
    const bool bMove = pChosen && helper.getHP().nHp > 0 && (!pAction || pAction->nNeedMove != 0);
    const auto home = getActorPos(order).value_or(point3{});
    // He stops 1.5 before the target, on the side of the middle: a target at x 2.35 on side 2 is
    // met at 0.85, one at -2.35 on side 1 at -0.85.
    const auto there = pChosen ? getActorPos(pChosen->order).value_or(point3{}) + point3{pChosen->order.side() == 1 ? 1.5 : -1.5} : home;

    if (pSkill && pSkill->nShowSkill == 1) {
        if (const auto* pRow = data_manager->SkillData.get_data(nSkillId)) actorMgr.showSkill(pRow->name, order);
        co_await nextTick;
    }
    if (bMove) {
        auto go = move(AAT_JUMP_A, home, there);
        co_await after{.with = &go};
    }
    if (!pSkillAction && !pStrike) print("error nActionId:0");
    // A skill with an action is played even at zero hit points; a plain blow needs some left.
    if (pSkillAction || helper.getHP().nHp > 0) {
        auto blow = pSkillAction ? playSkill(*pSkill, hit) : pStrike ? playAction(*pStrike, true, hit) : playHit(hit);
        co_await after{lengthOf(pSkillAction ? pSkillAction : pStrike), &blow};
    }
    if (!bMove) co_return;
    // A target that fights back does so in its second window, so the attacker stays a moment
    // longer instead of leaving at once.
    if (std::ranges::find(pChosen->windows2, EPAI_FIGHT_BACK_VAL, &windowEntry::nAttriId) != pChosen->windows2.end()) co_await after{scaled(1s)};
    auto back = move(AAT_JUMP_B, there, home);
    co_await after{.with = &back};
}

// The enemy that loses most in this step.
const stepEntry* actor::getMostHurt() const {
    const stepEntry* pChosen = nullptr;
    // Starts below zero so that an enemy who loses nothing can still be chosen. Equal losses go to
    // the first: of 0, 40 and 40 the second entry wins. Without an enemy in the step the result is
    // null.
    std::int64_t nMost = -1;
    for (const auto& entry : *step) {
        std::int64_t nLoss = 0;
        for (const auto* pHits : {&entry.hutrs, &entry.bloods})
            for (const auto n : *pHits) nLoss += n;
        if (entry.order.side() != order.side() && nLoss > nMost) pChosen = &entry, nMost = nLoss;
    }
    return pChosen;
}

play actor::move(int nType, point3 from, point3 to) {
    co_await begin;
    if (helper.getHP().nHp <= 0) co_return;                      // he lies where he fell
    timer way{lengthOf(helper.getActionData(nType))};
    helper.onPlayAnimation(nType, false, way.nTotal);
    // Asked anew in each tick, so who falls on the way stops there.
    while (helper.getHP().nHp > 0) {
        const bool bThere = way.advance(dt);
        // The place is set before the end is checked, so the last stretch is drawn too and no
        // extra tick is spent at the goal.
        helper.setPos(from + (to - from) * way.share());
        if (bThere) break;
        co_await nextTick;
    }
}

// Not a coroutine itself: it hands on the play of the action, or of a bare hit when the skill has
// none.
play actor::playSkill(const skillActionRow& skill, hitInfo hit) {
    hit.nSkillId = skill.nSkillId;
    const auto* pAction = getSkillAction(skill);
    return pAction ? playAction(*pAction, skill.nNeedHit != 0, std::move(hit)) : playHit(std::move(hit));
}

// One action, from its animation to its hit. The hit comes with the start, with the hit frame or at the end of the animation;
// while the battle is shown, a missile may carry it.
play actor::playAction(const actionRow& action, bool bNeedHit, hitInfo hit) {
    hit.nActionId = action.nId;
    co_await begin;

    const auto nTime = scaled(action.nLastTime);
    // Cleared and armed before the animation starts: an old hit frame would end the wait at once,
    // and the helper's tick drops hit frames while nobody listens.
    helper.bActionHit = false;
    helper.bSkillListen = true;
    helper.onPlayAnimation(action.sActionName, false, nTime);
    if (actorMgr.isVisible() && action.missile && step->size() > 1) {
        co_await nextTick;
        // The client event launches the missile; if it doesn't come, the end of the animation
        // does.
        if (!helper.bActionClient) co_await after{nTime, nullptr, &helper.bActionClient};
        // bMissleEnd must be cleared before the missile is sent, or an end reported early would be
        // wiped and the loop below would wait on.
        helper.bActionClient = bMissleEnd = false;
        // The event points to the hit inside this play, which lasts until the missile has ended.
        // In this branch no sendHit follows.
        sendEvent(ActorEvent{AET_MISSILE, order, &hit});
        co_await after{scaled(action.missile->nLastTime)};
        while (!bMissleEnd) co_await nextTick;
    } else {
        // nTime is the limit: without a figure no hit frame is seen, and the blow falls at the end
        // of the animation's time.
        if (bNeedHit) co_await after{nTime, nullptr, &helper.bActionHit};
        helper.bActionHit = false;
        sendHit(hit);
    }
    co_await nextTick;
}

play actor::playHit(hitInfo hit) {
    co_await begin;
    sendHit(hit);
    co_await after{scaled(500ms)};
}

play actor::defence() {
    // Who stands on the side of the step's first entry is healed by the same numbers that hurt an
    // enemy.
    const bool bHealed = !pOwn->hutrs.empty() && order.side() == step->front().order.side();
    struct hurt { std::int64_t nValue, nChange; };
    std::vector<hurt> tHurts;
    // At least one round, so a miss without any number still shows its word.
    for (std::size_t i = 0; i < std::max<std::size_t>(pOwn->hutrs.size(), 1); ++i) {
        const auto nBlood = i < pOwn->bloods.size() ? pOwn->bloods[i] : 0;
        const auto nValue = pOwn->hutrs.empty() ? 0 : bHealed ? pOwn->hutrs[i] : -pOwn->hutrs[i] - nBlood;
        // Both values are needed: a wound of 30 with 5 of blood shows -35, but with 20 left only
        // -20 is taken.
        tHurts.push_back({nValue, plan.change(nValue)});
    }
    // Set while planning, not after begin: the hit may come while an earlier group is still
    // playing and must not be forgotten.
    bHitCame = !pOwn->bTarget;                                   // who is no target of the action doesn't wait for it
    co_await begin;

    // If no hit comes, he takes his wounds after three seconds all the same, so the step can end.
    if (!bHitCame) co_await after{3s, nullptr, &bHitCame};
    if (!bHitCame) print("i have wait for 3sec. must do it!!!");
    const auto* pAction = helper.getActionData(AAT_HIT);
    const auto nTime = pAction ? pAction->nLastTime : tickTime{};
    for (const auto& hurt : tHurts) {
        if (pOwn->bTarget && !bHealed) {
            if (pOwn->bHit && helper.getHP().nHp > 0) helper.onPlayAnimation(AAT_HIT, false, nTime);
            if (!pOwn->bHit) helper.onAddWord(EAPTT_MISS);
            else if (pOwn->bBlock) helper.onAddWord(EAPTT_BLOCK);
        }
        helper.onAddText(pOwn->bHit && pOwn->bStrike ? EAPTT_HP_STRIKE : EAPTT_HP_NORMAL, hurt.nValue);
        // Without a text, as the full value was shown just before.
        helper.onAddHP(hurt.nChange, false);
        co_await after{nTime};
    }
}

play actor::recovery() {
    // Planned after the other groups, so the cut to the maximum takes their changes into account.
    const auto nChange = plan.change(pOwn->recover);
    co_await begin;
    helper.onAddText(EAPTT_HP_NORMAL, pOwn->recover);
    helper.onAddHP(nChange);
    co_await after{scaled(100ms)};
}
