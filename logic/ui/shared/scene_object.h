/*
 * Gives points their arithmetic and ties an object of the scene to a C++ owner. The id is the
 * whole state: whoever holds one other than -1 deletes that object in its destructor, and moving
 * hands the id on.
 */
#pragma once
#include "logic/globals.h"

#include <utility>

inline point3 operator+(const point3& a, const point3& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
inline point3 operator-(const point3& a, const point3& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
inline point3 operator*(const point3& a, double f) { return {a.x * f, a.y * f, a.z * f}; }

inline constexpr int nYawScale = 65535;                          // a full turn

// An object of the 3D scene, or the figure in a widget, that goes with its owner. An empty one ignores every call.
class sceneObject {
public:
    sceneObject() = default;
    explicit sceneObject(int nId) : nId(nId) {}
    // fYaw counts in turns: 0.25 is passed on as 16383.75.
    sceneObject(std::string_view strFile, const point3& at, double fYaw, double fScale) : sceneObject(g_objmgr->create_obj(strFile, at.x, at.y, at.z, fYaw * nYawScale, fScale)) {}
    // The source is left with -1, so its destructor deletes nothing. Declaring the moves also
    // rules out copies, which would delete one id twice.
    sceneObject(sceneObject&& other) noexcept : nId(std::exchange(other.nId, -1)) {}
    // The former object isn't deleted here but goes to the other side and lives until that is
    // destroyed, which for a temporary is the end of the statement.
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
