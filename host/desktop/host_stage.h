/*
 * Turns the logic's calls for objects, scene and camera into changes of one stage, which it refers
 * to but does not own, so the stage has to outlive it. Objects are found by the id that create_obj
 * returned, and picking leaves its result behind for a second call to read. Settings that make no
 * difference on this stage are accepted and dropped.
 */
#pragma once
#include "host/desktop/stage.h"

// The 3D layer over the desktop's stage: objects, scene and camera.
class desktopStage final : public hostObjects, public hostScenes, public hostCamera {
public:
    explicit desktopStage(stage& scene) : scene(scene) {}

    int create_obj(std::string_view strFile, double x, double y, double z, double fYaw, double fScale) override;
    void del_obj(int nId) override { scene.objects.erase(nId); }
    void set_pos(int nId, double x, double y, double z) override;
    double get_posx(int nId) override { return scene.at(nId).pos.x; }
    double get_posy(int nId) override { return scene.at(nId).pos.y; }
    double get_posz(int nId) override { return scene.at(nId).pos.z; }
    void set_yaw(int nId, double f) override { scene.at(nId).yaw = f; }
    void set_pitch(int nId, double f) override { scene.at(nId).pitch = f; }
    // Which flag is meant is ignored: any of them switches whether the object can be picked.
    void set_flag(int nId, int, bool bOn) override { scene.at(nId).bPick = bOn; }
    void play_anim(int nId, std::string_view strAnimation, bool bLoop, double fSpeed) override;
    int get_next_event(int nId) override;
    double get_tag_posx(int nId, std::string_view) override { return scene.at(nId).pos.x; }
    // A tag is only a height above the feet. For a figure 2 high that stands at y 1, "XueTiao" is
    // at 1 + 2 * 1.15 = 3.3 and any other tag at 2.1.
    double get_tag_posy(int nId, std::string_view strTag) override { return scene.at(nId).pos.y + scene.at(nId).height() * (strTag == "XueTiao" ? 1.15 : 0.55); }
    double get_tag_posz(int nId, std::string_view) override { return scene.at(nId).pos.z; }
    void replaceAvatarUnit(int nId, std::string_view strUnit) override;
    void attach_effect(int nId, std::string_view strEffect, std::string_view, double) override { scene.at(nId).effects.emplace(strEffect); }
    void try_detach_effect(int nId, std::string_view strEffect, std::string_view) override { scene.at(nId).effects.erase(std::string(strEffect)); }
    void set_materialstate(int nId, std::string_view strState, bool bOn) override;
    void clear_materialstate(int nId) override { scene.at(nId).materials.clear(); }
    void create_effect_budget(std::string_view strEffect, int) override { ++scene.budgets[std::string(strEffect)]; }
    void remove_effect_budget(std::string_view strEffect) override;

    // Only the name changes; objects stay until del_obj takes them away.
    void load_scene(std::string_view strName) override { scene.strScene = strName; }
    void unload_scene() override { scene.strScene.clear(); }
    // The pick is stored as well as tested, because get_pr_pick_obj reads it afterwards; a miss
    // stores -1 over the last hit.
    bool pick_scene_AABB(double x, double y) override { return (nPicked = pickObject(scene, x, y)) != -1; }
    int get_pr_pick_obj() override { return nPicked; }

    void set_view_fov(double) override {}
    void set_far_plane(double) override {}
    void set_orbit_mode(double x, double y, double z, double fTargetX, double fTargetY, double fTargetZ) override { scene.eye = {x, y, z}, scene.target = {fTargetX, fTargetY, fTargetZ}; }

private:
    stage& scene;
    int nPicked = -1;
};
