/*
 * Turns an actor's missile event into a timed flight and then into a hit. onActorMissile() stores
 * the hit, launch() builds the missiles for the enemies in the step, tick() moves them, and land()
 * reports the hit and the end of the flight. The stored hit marks a flight as pending, so it is
 * reported even when nothing could be launched.
 */
#include "logic/ui/battle/battle_missile_window.h"

#include "logic/data/battle/bullet_data.h"
#include "logic/data/data_manager.h"
#include "logic/text/text.h"
#include "logic/ui/battle/battle_logic.h"

battleMissileWindow::battleMissileWindow(battleLogic& manager) : eventOwner("battleMissileWindow", &manager), actorMgr(manager) { onEvent(&battleMissileWindow::onActorMissile); }

void battleMissileWindow::onActorMissile(const ActorEvent& event) {
    if (event.eType != AET_MISSILE) return;
    // Copied before land(), which sends events of its own while this hit is still needed.
    const auto next = *event.pHit;
    land();
    hit = next;
    launch();
    if (tMissiles.empty()) land();           // nobody to fly to, or nothing that flies
}

void battleMissileWindow::launch() {
    const auto* pAction = data_manager->ActionData.get_data(hit->nActionId);
    if (!pAction || !pAction->missile) return print(text("onActorMissile  error............... nActionId", hit->nActionId));
    const auto& info = *pAction->missile;
    const auto* pShooter = actorMgr.getActorWithOrder(hit->from);
    if (!pShooter || info.nStartTag == 0 || info.nEndTag == 0) return print("onActorMissile error!!");
    const auto* pBullet = data_manager->BulletData.get_data(info.nEftId);
    if (!pBullet) return;

    way = {scaled(info.nLastTime)};
    for (const auto& entry : *hit->step) {
        const auto* pTarget = actorMgr.getActorWithOrder(entry.order);
        if (!pTarget || entry.order.side() == hit->from.side()) continue;
        // Out of sight, a missile without a picture still joins the list, so the hit comes after
        // the usual flight time.
        const bool bShown = actorMgr.isVisible();                // he may have left the page while the bow was drawn
        auto object = bShown ? sceneObject(pBullet->sEft, {}, 0, 0.5) : sceneObject();
        if (bShown && !object) print(text("getMissileObj strEft:", pBullet->sEft, ",nObj:-1"));
        else tMissiles.push_back({std::move(object), pShooter->helper.getTagPos(info.nStartTag), pTarget->helper.getTagPos(info.nEndTag)});
    }
}

void battleMissileWindow::tick(tickTime dt) {
    if (!hit) return;
    way.advance(dt);
    for (const auto& one : tMissiles) one.object.setPos(one.from + (one.to - one.from) * way.share());
    if (way.isOver()) land();
}

void battleMissileWindow::hide() {
    for (auto& one : tMissiles) one.object = {};
}

void battleMissileWindow::land() {
    tMissiles.clear();
    // Emptied before the events go out, so a handler that leads back here finds no hit to send
    // twice. Both events point to the local copy, which ends with this block.
    if (const auto landed = std::exchange(hit, {})) {
        sendEvent(ActorEvent{AET_SKILL_HIT, landed->from, &*landed});
        sendEvent(ActorEvent{AET_MISSILE_END, landed->from, &*landed});
    }
}
