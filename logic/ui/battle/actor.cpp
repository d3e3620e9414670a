/*
 * Plays one fighter's share of each battle step. setActionData takes the step and the fighter's
 * own entry and starts the share; tick then runs it until it reports its end or the fighter is
 * dead. Hits and missiles arrive as events in between and turn into effects, changes of health and
 * log lines. The body on screen belongs to helper, and actorMgr finds the other fighters.
 */
#include "logic/ui/battle/actor.h"

#include "logic/data/battle/buff_data.h"
#include "logic/data/battle/skill_action.h"
#include "logic/data/data_manager.h"
#include "logic/enum.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"

actor::actor(battleLogic& manager, actorOrder order) : eventOwner("actor", &manager), order(order), helper(*this, order), actorMgr(manager) { onEvent(&actor::onActorEvent); }

void actor::setActorData(const battleActor& fighter) {
    share = {};
    bPause = false;
    helper.setActorData(fighter);
}

void actor::setActionData(const stepRecord& next, const stepEntry* pEntry) {
    step = next;
    // Null when the fighter has no part in this step. It then has no share to run, and hits do
    // nothing to it.
    pOwn = pEntry;
    share = {};
    bFinish = false;
    if (!pOwn) return;
    // Compares addresses, so pEntry must point into this very record and not at a copy. The first
    // entry is the attacker's.
    bAttacker = pOwn == &step->front();
    // Starts from the health before the step; onActionHitAttack reckons drains and reflections on
    // it.
    plan = helper.getHP();
    share = playStep();
}

void actor::tick(tickTime nPassed, bool bTexts) {
    dt = nPassed;
    // A pause holds both the body and the share, so they go on together afterwards.
    if (bPause) return;
    helper.tick(dt, bTexts);
    // A dead fighter ends its step without another call to share. Once bFinish is set, share is
    // not called again until the next step.
    if (share && !bFinish) bFinish = !helper.getAlive() || share(dt);
}

void actor::stop() {
    helper.stop();
    share = {};
    bPause = false;
}

void actor::onBattleFinish() {
    helper.onDelEft();
    share = {};
}

void actor::onActorEvent(const ActorEvent& event) {
    if (event.eType == AET_SKILL_HIT) onActionHit(*event.pHit);
    if (event.eType == AET_MISSILE_END) bMissleEnd = true;
    if (event.eType == AET_SKILL_SHOW) pause(event.bPause);
}

// A missile may land when its step is over.
void actor::onActionHit(const hitInfo& hit) {
    // Such a hit belongs to an earlier step, and pOwn already describes the current one, so it is
    // dropped.
    if (!pOwn || hit.step != step) return;
    const auto addBuff = [this](int nBuffId) {
        const auto* pBuff = data_manager->BuffData.get_data(nBuffId);
        if (pBuff && isEffect(pBuff->sEft)) helper.onAddEft(pBuff->sEft);
        // Tells whether the buff has a row, not whether an effect was shown; a buff without an
        // effect is no error.
        return pBuff != nullptr;
    };
    if (const auto* pSkill = hit.nSkillId > 0 && pOwn->bTarget ? data_manager->SkillAction.get_data(hit.nSkillId) : nullptr) {
        if (isEffect(pSkill->sEft)) helper.onAddEft(pSkill->sEft);
        if (pSkill->nBuffId != 0 && !addBuff(pSkill->nBuffId)) print("onActionHit error! ");
    }
    for (const int nBuffId : pOwn->buffers2) addBuff(nBuffId);

    // From here on, a hit by somebody else is only noted in bHitCame, and just for skills. What
    // follows the block is for the fighter's own hits.
    if (hit.from != order) {
        if (hit.eGroup != hitGroup::skills) return;
        if (!helper.getAlive() || !share) return print(" onActionHitDefend error!!! action:nil");
        bHitCame = true;
        return;
    }
    if (hit.nValue != 0) {
        if (hit.nAttriId == EPAI_HPMAX) {
            helper.setMaxHP(hit.nValue);
        } else if (hit.nAttriId == EPAI_HEALTH && hit.eGroup == hitGroup::windows2) {
            helper.onAddText(EAPTT_HP_CURE, hit.nValue);
            helper.setHP(hit.nValue);
        } else if (hit.nAttriId == EPAI_HEALTH) {
            helper.onAddHP(hit.nValue);
        }
    }
    if (hit.eGroup == hitGroup::skills) onActionHitAttack();
    if (hit.eGroup == hitGroup::windows2) onWindowHurt(hit);
}

// What the attacker drains and what comes back to it, and the line for the log.
void actor::onActionHitAttack() {
    const auto strRound = text("[", pOwn->round, "]"), strSkill = text(" 使用 ", getSkillName(pOwn->skills.nSkillId));
    // A step with a single entry has no opponent, so the log names just the fighter and the skill.
    if (step->size() < 2) return addLog({text(strRound, richColour("167 34 134", plainText(helper.getName())), strSkill)});

    std::int64_t nDrained = 0, nReflected = 0, nLoss = 0;
    const actor* pTarget = nullptr;
    bool bStrike = false;
    for (const auto& entry : *step) {
        if (entry.order.side() == order.side()) continue;
        pTarget = actorMgr.getActorWithOrder(entry.order);
        bStrike = entry.bStrike;
        // The loop below uses one index for three lists. Reflects must match bloods in number and
        // hutrs may not be longer, or the index would run past an end.
        if (!pTarget || entry.bloods.size() != entry.reflects.size() || entry.hutrs.size() > entry.bloods.size()) {
            print("error ....");
            continue;
        }
        for (std::size_t i = 0; i < entry.hutrs.size(); ++i) {
            // Each hit's drain goes into the plan before its reflection, and the following hits
            // build on the result.
            nDrained += plan.change(entry.bloods[i]);
            nReflected += plan.change(-entry.reflects[i]);
            // The log counts drained health as damage too: hurts of 100 and 50 with drains of 10
            // and 5 make 165.
            nLoss += entry.hutrs[i] + entry.bloods[i];
        }
    }
    helper.onAddText(EAPTT_HP_CURE, nDrained);
    helper.onAddText(EAPTT_HP_NORMAL, nReflected);
    helper.onAddHP(nDrained + nReflected, false);

    auto strLine = text(strRound, getNameRun(), strSkill);
    if (pTarget) strLine += text(" 对 ", pTarget->getNameRun(), " 造成 ", richColour(bStrike ? "126 0 255" : "207 0 0", nLoss), bStrike ? " 点伤害(暴击)" : " 点伤害");
    addLog({std::move(strLine)});
}

// A counter-attack, or extra damage. It reaches a single other fighter only.
void actor::onWindowHurt(const hitInfo& hit) {
    const bool bFightBack = hit.nAttriId == EPAI_FIGHT_BACK_VAL;
    if ((!bFightBack && hit.nAttriId != EPAI_ADD_HURT_VAL) || step->size() != 2) return;
    // With two entries, the other fighter is the last one if this is the attacker, and the first
    // one if not.
    auto* pTarget = actorMgr.getActorWithOrder((bAttacker ? step->back() : step->front()).order);
    if (!pTarget) return;
    auto& body = pTarget->helper;
    // A counter-attack also plays the target's hit animation, if it has one; extra damage changes
    // only text and health.
    if (const auto* pAction = bFightBack ? body.getActionData(AAT_HIT) : nullptr) body.onPlayAnimation(pAction->sActionName, false, pAction->nLastTime);
    body.onAddText(EAPTT_HP_NORMAL, -hit.nValue);
    body.onAddHP(-hit.nValue, false);
    addLog({text("     ", getNameRun(), "  触发 ", getSkillName(hit.nSkillId), " 对 ", pTarget->getNameRun(), " 造成 ", richColour("207 0 0", std::abs(hit.nValue)), " 点伤害")});
}
