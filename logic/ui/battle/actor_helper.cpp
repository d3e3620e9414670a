/*
 * Keeps what is known of a fighter apart from the figure that shows it, so a battle runs the same
 * with or without one. Model, place, turn and effects are stored first, and createObj puts them on
 * the figure when there is one. Hit points are cut by hitPoints::change, and their changes are
 * announced with BattleDataHpChg. Death takes two steps: at zero the death animation plays, but
 * only checkDead ends the life. The tick runs the timers and texts and turns animation events into
 * the flags that the fighter's plays wait for.
 */
#include "logic/ui/battle/actor_helper.h"

#include "logic/data/battle/actor_data.h"
#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/enum.h"
#include "logic/events/battle.h"
#include "logic/text/text.h"
#include "logic/ui/shared/looks.h"

#include <algorithm>

namespace {

constexpr int nMonster = 2;
constexpr std::string_view strBuffTag = "buff";

} // namespace

// Gives back only the part of n that took effect: with 30 of 100 left, -50 returns -30, and a +90
// from 30 returns 70.
std::int64_t hitPoints::change(std::int64_t n) {
    const auto nBefore = std::exchange(nHp, std::clamp<std::int64_t>(nHp + n, 0, nMaxHP));
    return nHp - nBefore;
}

// The order counts: old effects go while the old figure is still there, and life and place are set
// before setActorId, whose createObj puts the figure at pos and can't play the stand animation for
// a dead fighter. The fighter's HP serves as both the current value and the maximum.
void actorHelper::setActorData(const battleActor& fighter) {
    popTextWin.clearText();
    onDelEft();
    restoreToStand.reset();
    fadeout.reset();
    actorData = fighter;
    actionIdList = getActionsWithType(getWeaponType(fighter.Equips));
    bAlive = true;
    hp = {fighter.HP, fighter.HP};
    pos = getActorPos(order).value_or(point3{});
    setActorId(fighter.nActorId);
    sendEvent(BattleDataHpChg{order.nOrder});
}

// A hero looks like his race; all others have a model of their own.
void actorHelper::setActorId(int nActorId) {
    actorData.nActorId = nActorId;
    model next;
    if (const auto* pRace = nActorId == nMainActorId ? data_manager->CreateData.get_data(actorData.nRaceId) : nullptr) next = model{pRace->actor_file, pRace->battleScale};
    else if (const auto* pRow = data_manager->ActorData.get_data(nActorId)) next = model{pRow->actor_file, pRow->scale};
    // The figure is dropped only for another model; with the same one createObj just dresses it
    // again. An id without a row leaves an empty model, and then no figure is made.
    if (std::exchange(actorInfo, next) != next) object = {};
    yaw = order.side() == 1 || actorInfo.strFile.starts_with("gw") ? 0 : 0.5;   // monsters are made to look at the player
    if (bVisible) createObj();
}

void actorHelper::setVisible(bool bShow) {
    bVisible = bShow;
    if (!bShow) object = {};
    else if (bAlive) createObj();
    else print("setVisible:true dead...................");
}

// Makes the figure, or gives the one that is there a new look.
void actorHelper::createObj() {
    if (actorInfo.strFile.empty()) return;
    if (!object) object = sceneObject(actorInfo.strFile, pos, yaw, actorInfo.fScale);
    // A figure that is used again may still carry the fade that checkDead put on it.
    g_objmgr->clear_materialstate(object.id());
    g_objmgr->set_yaw(object.id(), yaw * nYawScale);
    object.setPos(pos);
    if (actorData.nType != nMonster) dressAvatar(object.id(), actorData.nRaceId, actorData.Equips);
    for (const auto& strEft : effects) g_objmgr->attach_effect(object.id(), strEft, strBuffTag, -1);
    onPlayAnimation(AAT_STAND, true);
}

void actorHelper::stop() {
    object = {};
    restoreToStand.reset();
    popTextWin.clearText();
}

const actionRow* actorHelper::getActionData(int nType, int nActionId) const {
    // An id wins over the kind. Without one the kind picks from the weapon's list, and kind 0 or
    // one beyond the list finds nothing.
    if (nActionId == 0 && nType > 0 && nType < static_cast<int>(actionIdList.size())) nActionId = actionIdList[nType];
    return nActionId ? data_manager->ActionData.get_data(nActionId) : nullptr;
}

void actorHelper::onPlayAnimation(std::string_view strAnimation, bool bLoop, std::optional<tickTime> nRestore) {
    if (!bAlive) return;
    if (strAnimation.empty()) return print("onPlayAnimation sAction:");
    // Speed is the inverse of the time scale: at 0.5, scaled() halves the waits and the animation
    // runs twice as fast, so both end together.
    g_objmgr->play_anim(object.id(), strAnimation, bLoop, 1 / getTimeScale());
    if (nRestore) restoreToStand = timer{*nRestore};
}

void actorHelper::onPlayAnimation(int nType, bool bLoop, std::optional<tickTime> nRestore) {
    if (const auto* pAction = getActionData(nType)) onPlayAnimation(pAction->sActionName, bLoop, nRestore);
}

// Takes the value as it is, without the cut, the text or the animations of onAddHP.
void actorHelper::setHP(std::int64_t n) {
    hp.nHp = n;
    sendEvent(BattleDataHpChg{order.nOrder});
}

void actorHelper::onAddHP(std::int64_t nChange, bool bText) {
    if (nChange == 0) return;
    const auto nBefore = hp.nHp;
    hp.change(nChange);
    // The text shows the change that was asked for, not the part that fitted: with 20 left, -50
    // shows -50 and ends at 0.
    if (bText) onAddText(nChange > 0 ? EAPTT_HP_CURE : EAPTT_HP_NORMAL, nChange);
    // The animation depends on crossing zero. Until checkDead runs, a fighter at zero is still
    // alive and a cure makes him stand up again.
    if (nBefore <= 0 && hp.nHp > 0) onPlayAnimation(AAT_STAND, true);
    if (nBefore > 0 && hp.nHp <= 0) onPlayAnimation(AAT_DEAD, false);
    sendEvent(BattleDataHpChg{order.nOrder});
}

void actorHelper::checkDead() {
    // The exchange ends the life once, so a second call can't send AET_DEAD or start the fade
    // again; with hit points left it isn't reached.
    if (hp.nHp > 0 || !std::exchange(bAlive, false)) return;
    print(text("checkDead ............... order:", order.nOrder));
    sendEvent(ActorEvent{AET_DEAD, order});
    onDelEft();
    g_objmgr->set_materialstate(object.id(), "Dead_FadeOut", true);
    fadeout = timer{scaled(500ms)};
}

void actorHelper::onAddEft(const std::string& strEft) {
    if (!isEffect(strEft)) return print(text(" error! onAddEft strEft:", strEft));
    // Each name is kept once, so a buff that comes again in the next step doesn't attach its
    // effect twice.
    if (std::ranges::find(effects, strEft) != effects.end()) return;
    g_objmgr->attach_effect(object.id(), strEft, strBuffTag, -1);
    effects.push_back(strEft);
}

// Takes off what is not in tKeep; the empty default takes off everything.
void actorHelper::onDelEft(const std::set<std::string>& tKeep) {
    std::erase_if(effects, [&](const std::string& strEft) {
        if (tKeep.contains(strEft)) return false;
        g_objmgr->try_detach_effect(object.id(), strEft, strBuffTag);
        return true;
    });
}

void actorHelper::onAddText(int nFontType, std::int64_t nNumber) {
    if (nNumber != 0) popTextWin.addText({.nFontType = nFontType, .text = std::to_string(nNumber)}, getTagPos(EATT_XueTiao));
}

void actorHelper::setPos(const point3& to) {
    pos = to;
    object.setPos(to);
}

point3 actorHelper::getTagPos(int eTag) const {
    const auto strTag = getActorTagName(eTag);
    if (strTag.empty()) print(text("getTagPos error! nTag:", eTag, ",strTagName:", strTag));
    // Without a figure or a known tag the fighter's own place has to do.
    return object && !strTag.empty() ? object.getTagPos(strTag) : pos;
}

void actorHelper::tick(tickTime dt, bool bTexts) {
    if (restoreToStand && restoreToStand->advance(dt)) {
        restoreToStand.reset();
        // Who fell while the timer ran must not get up from his death animation.
        if (hp.nHp > 0) onPlayAnimation(AAT_STAND, true);
    }
    if (fadeout) fadeout->advance(dt);
    popTextWin.tick(dt, pos.x, bTexts);
    // Timers and texts go on without a figure, but no animation events come then; plays that wait
    // for one need a time limit.
    if (!object) return;
    const int eEvent = g_objmgr->get_next_event(object.id());
    // The listening ends with the first hit frame, so one action can't report two.
    if (eEvent == EGOEI_Action_Hit && std::exchange(bSkillListen, false)) bActionHit = true;
    if (eEvent == EGOEI_Client) bActionClient = true;
}
