#pragma once
#include "logic/ui/battle/actor.h"

// The missiles of one action, one for each enemy. They fly and land together and bring one hit. The next launch takes their
// place; their hit then comes at once.
class battleMissileWindow final : public eventOwner {
public:
    explicit battleMissileWindow(battleLogic& manager);
    void tick(tickTime dt);
    void hide();                             // with the battlefield; the hit still comes

private:
    void onActorMissile(const ActorEvent& event);
    void launch();
    void land();

    struct missile { sceneObject object; point3 from, to; };
    battleLogic& actorMgr;
    std::vector<missile> tMissiles;
    timer way;
    std::optional<hitInfo> hit;              // until it has come
};
