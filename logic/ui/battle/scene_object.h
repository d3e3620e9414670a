#pragma once
#include "logic/config.h"
#include "logic/data/battle/action_data.h"
#include "logic/globals.h"
#include "logic/ui/battle/battle_helpers.h"

#include <set>
#include <utility>

inline point3 operator+(const point3& a, const point3& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
inline point3 operator-(const point3& a, const point3& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
inline point3 operator*(const point3& a, double f) { return {a.x * f, a.y * f, a.z * f}; }

// What a figure's animation reports while it is played.
enum EGameObjEventId { EGOEI_None, EGOEI_Action_Hit, EGOEI_Client };   // the hit frame, and the one that launches a missile

// An object of the 3D scene that goes with its owner. An empty one ignores every call.
class sceneObject {
public:
    sceneObject() = default;
    sceneObject(std::string_view strFile, const point3& at, double fYaw, double fScale) : nId(g_objmgr->create_obj(strFile, at.x, at.y, at.z, fYaw * nYawScale, fScale)) {}
    sceneObject(sceneObject&& other) noexcept : nId(std::exchange(other.nId, -1)) {}
    sceneObject& operator=(sceneObject&& other) noexcept {
        std::swap(nId, other.nId);
        return *this;
    }
    ~sceneObject() {
        if (nId != -1) g_objmgr->del_obj(nId);
    }

    int id() const { return nId; }
    explicit operator bool() const { return nId != -1; }
    void setPos(const point3& at) const { g_objmgr->set_pos(nId, at.x, at.y, at.z); }
    point3 getTagPos(std::string_view strTag) const { return {g_objmgr->get_tag_posx(nId, strTag), g_objmgr->get_tag_posy(nId, strTag), g_objmgr->get_tag_posz(nId, strTag)}; }

private:
    int nId = -1;
};

// Effects that the host makes ahead, each once, and gives up with their owner.
class effectBudget {
public:
    effectBudget() = default;
    effectBudget(effectBudget&& other) noexcept : tNames(std::exchange(other.tNames, {})) {}
    effectBudget& operator=(effectBudget&& other) noexcept {
        std::swap(tNames, other.tNames);
        return *this;
    }
    ~effectBudget() {
        for (const auto& strName : tNames) g_objmgr->remove_effect_budget(strName);
    }
    void add(const std::string& strEft) {
        if (isEffect(strEft) && tNames.insert(strEft).second) g_objmgr->create_effect_budget(strEft, g->PRE_CREATE_EFFECT_COUNT);
    }
    bool has(const std::string& strEft) const { return tNames.contains(strEft); }

private:
    std::set<std::string> tNames;
};
