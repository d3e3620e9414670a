#pragma once
#include "logic/ui/kit/widget.h"
#include "logic/ui/shared/figures.h"
#include "logic/ui/shared/scene_object.h"

// One figure in a widget. The last one goes before the next comes.
//     uiFigure figure{child("Panel_2"), -1.5};
//     if (const auto* pRace = data_manager->CreateData.get_data(nRaceId)) figure.show(pRace->actor_file, pRace->cityScale).dress(nRaceId, tWorn);
class uiFigure {
public:
    uiFigure(widget panel, double y, double fDistance = 5) : panel(panel), y(y), fDistance(fDistance) {}

    const uiFigure& show(std::string_view strFile, double fScale) {
        clear();
        figure = sceneObject(g_uimgr->create_window_model(panel.nIndex, strFile, ""));
        g_uimgr->set_window_model_scale(panel.nIndex, fScale);
        g_uimgr->set_window_model_pos(panel.nIndex, 0, y, 0);
        g_uimgr->set_window_model_anim(panel.nIndex, "stand", true);
        g_uimgr->set_window_camera_orbit(panel.nIndex, 0, 0, -fDistance, 0, 0, 0);
        return *this;
    }
    // In what somebody wears, and in the stance of his weapon.
    void dress(int nRaceId, const std::vector<equipLook>& tWorn, outfit eOutfit = outfit::whole) const {
        if (!figure) return print("error! self.playerObj:-1");
        dressAvatar(figure.id(), nRaceId, tWorn, eOutfit);
        if (const auto strStand = getStandAnimation(getWeaponType(tWorn)); !strStand.empty()) g_objmgr->play_anim(figure.id(), strStand, true, 1);
    }
    void clear() { const auto last = std::move(figure); }

private:
    const widget panel;
    const double y;            // of its feet, from the middle of the view
    const double fDistance;    // of the camera
    sceneObject figure;
};
