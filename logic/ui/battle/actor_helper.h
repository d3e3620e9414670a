#pragma once
#include "logic/ui/battle/actor_pop_text.h"
#include "logic/ui/battle/battle_helpers.h"
#include "logic/ui/battle/effect_budget.h"
#include "logic/ui/shared/figures.h"
#include "logic/ui/shared/scene_object.h"

// Hit points and their maximum. A change is cut to what they can take.
struct hitPoints {
    std::int64_t nHp = g->full_hp, nMaxHP = g->full_hp;
    std::int64_t change(std::int64_t n);         // what has really changed
};

// A fighter's body: its hit points, its life, the texts above it, and, while the battle page is shown, its figure. What the
// figure should look like is kept here and put on every new one.
class actorHelper {
public:
    actorHelper(eventOwner& fighter, actorOrder order) : order(order), popTextWin(fighter) {}

    // The next fighter in this place, alive and unhurt.
    void setActorData(const battleActor& fighter);
    void setActorId(int nActorId);               // takes another model
    int getActorId() const { return actorData.nActorId; }
    void setVisible(bool bShow);
    void stop();
    void tick(tickTime dt, bool bTexts);

    const std::string& getName() const { return actorData.Name; }
    bool getAlive() const { return bAlive; }
    void checkDead();
    bool isFadeout() const { return fadeout && fadeout->isOver(); }   // dead, and gone from view

    // The action of a kind for this fighter's weapon, or one by its id.
    const actionRow* getActionData(int nType, int nActionId = 0) const;
    // Plays an animation, and stands again after nRestore when that is given.
    void onPlayAnimation(std::string_view strAnimation, bool bLoop, std::optional<tickTime> nRestore = {});
    void onPlayAnimation(int nType, bool bLoop, std::optional<tickTime> nRestore = {});

    const hitPoints& getHP() const { return hp; }
    void setHP(std::int64_t n);
    void setMaxHP(std::int64_t n) { hp.nMaxHP = n; }
    void onAddHP(std::int64_t nChange, bool bText = true);

    void onAddEft(const std::string& strEft);
    void onDelEft(const std::set<std::string>& tKeep = {});
    void onAddText(int nFontType, std::int64_t nNumber);
    void onAddWord(int nType) { popTextWin.addText({.nType = nType}, getTagPos(EATT_XueTiao)); }

    void replaceAvatarUnit(std::string_view strUnit) const { g_objmgr->replaceAvatarUnit(object.id(), strUnit); }   // until it is dressed anew
    void setPos(const point3& to);
    point3 getTagPos(int eTag) const;
    const sceneObject& getObject() const { return object; }

    // Moments of the running animation. The hit frame counts only while a blow waits for it.
    bool bActionHit = false, bActionClient = false, bSkillListen = false;

private:
    void createObj();

    const actorOrder order;
    battleActor actorData;
    std::vector<int> actionIdList = getActionsWithType(0);
    hitPoints hp;
    bool bAlive = true, bVisible = false;
    std::optional<timer> restoreToStand, fadeout;
    std::vector<std::string> effects;
    actorPopText popTextWin;

    struct model {
        std::string strFile;
        double fScale = 1;
        bool operator==(const model&) const = default;
    } actorInfo;
    point3 pos;
    double yaw = 0;                              // of a whole turn
    sceneObject object;
};
