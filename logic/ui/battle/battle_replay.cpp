// How the director lays a battle out and plays it, one step after the other.
#include "logic/data/battle/buff_data.h"
#include "logic/data/battle/bullet_data.h"
#include "logic/data/battle/skill_action.h"
#include "logic/data/data_manager.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"

#include <algorithm>

// The fighters of the last battle stay when the sides are as strong as before.
void battleLogic::onPlayBattle(const battleInfo& log, bool bMail) {
    // Only the head count of each side is compared. If either differs, both sides are built anew.
    const auto isAsBefore = [&](std::size_t i) { return actors[i].size() == log.actors[i].size(); };
    if (!isAsBefore(0) || !isAsBefore(1)) {
        for (std::size_t i = 0; i < actors.size(); ++i) {
            actors[i].clear();
            for (std::size_t j = 0; j < log.actors[i].size(); ++j) {
                // The tens give the side and the units the place, both from 1: the third fighter
                // of the second side is 23.
                actors[i].push_back(std::make_unique<actor>(*this, actorOrder{static_cast<int>((i + 1) * 10 + j + 1)}));
                actors[i].back()->helper.setVisible(bVisible);
            }
        }
    }
    // Kept fighters need the new data as much as new ones. The sizes agree with the log by now, so
    // one index fits both.
    for (std::size_t i = 0; i < actors.size(); ++i)
        for (std::size_t j = 0; j < actors[i].size(); ++j) actors[i][j]->setActorData(log.actors[i][j]);
    if (!bMail) createBuffEft(log);
}

// The log is taken by value because the coroutine outlives the call that made it, and its loops
// hold references into the log between ticks.
play battleLogic::replay(battleRecord log, bool bMail) {
    co_await begin;
    for (const auto& enemy : log->actors[1]) {
        addLog({text("您遇到了 ", richColour("27 38 175", "Lev.", enemy.Level, " ", plainText(enemy.Name), " HP:", enemy.HP))});
        co_await nextTick;
    }
    if (!bMail) co_await after{scaled(500ms)};
    for (const auto& step : log->detail) {
        onStepStart(stepRecord(log, &step));
        while (!isStepFinish(step)) co_await nextTick;
        // Even a step that is finished at once waits here, so the next one does not start in the
        // same tick.
        co_await nextTick;
    }
    addLog(getEndLines(*log, bMail));
    co_await nextTick;
}

void battleLogic::onStepStart(const stepRecord& step) {
    createActionEft(*step);
    // Everyone first gets the step without an entry, then those named in it get theirs. A fighter
    // who has no part in this step is thus told so and does not go on with his last entry.
    forEachActor([&](actor& one) { one.setActionData(step, nullptr); });
    for (const auto& entry : *step)
        if (auto* pActor = getActorWithOrder(entry.order)) pActor->setActionData(step, &entry);
}

// Only fighters named in the step are waited for. One who is not on the field counts as finished,
// or replay() would wait for him without end; an empty step is finished at once.
bool battleLogic::isStepFinish(const battleStep& step) const {
    return std::ranges::all_of(step, [this](const stepEntry& entry) {
        const auto* pActor = getActorWithOrder(entry.order);
        return !pActor || pActor->isActionFinish();
    });
}

// Gathers the buff effects of all steps before the first is played, from both buff lists of each
// entry. Ids without a row are left out.
void battleLogic::createBuffEft(const battleInfo& log) {
    buffEffects = {};
    const auto add = [this](int nBuffId) {
        if (const auto* pBuff = data_manager->BuffData.get_data(nBuffId)) buffEffects.add(pBuff->sEft);
    };
    for (const auto& step : log.detail)
        for (const auto& entry : step) {
            for (const auto& buff : entry.buffers1) add(buff.nBuffId);
            for (const int nBuffId : entry.buffers2) add(nBuffId);
        }
}

void battleLogic::createActionEft(const battleStep& step) {
    actionEffects = {};
    const auto add = [this](const std::string& strEft) {
        // An effect already held for the whole battle is not counted again for the step, so
        // createBuffEft() has to come before the first step.
        if (!buffEffects.has(strEft)) actionEffects.add(strEft);
    };
    const auto addAction = [&](const actionRow* pAction) {
        if (!pAction) return;
        add(pAction->sActionEft);
        if (const auto* pBullet = pAction->missile ? data_manager->BulletData.get_data(pAction->missile->nEftId) : nullptr) add(pBullet->sEft);
    };
    for (const auto& entry : step) {
        const auto* pActor = getActorWithOrder(entry.order);
        if (!pActor) continue;
        // One skill can bring up to four effects: those of its action, the bullet of that action,
        // the skill itself and its buff. Ids of 0 or less bring none.
        const auto addSkill = [&](int nSkillId) {
            const auto* pSkill = nSkillId > 0 ? data_manager->SkillAction.get_data(nSkillId) : nullptr;
            if (!pSkill) return;
            addAction(pActor->helper.getActionData(pSkill->nActionType, pSkill->nActionId));
            add(pSkill->sEft);
            if (const auto* pBuff = data_manager->BuffData.get_data(pSkill->nBuffId)) add(pBuff->sEft);
        };
        for (const auto& window : entry.windows1) addSkill(window.nSkillId);
        // Without a skill of its own, the entry counts the effects of the plain attack instead.
        if (entry.skills.nSkillId > 0) addSkill(entry.skills.nSkillId);
        else addAction(pActor->helper.getActionData(AAT_ATTACK));
        for (const auto& window : entry.windows2) addSkill(window.nSkillId);
    }
}
