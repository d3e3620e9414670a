/*
 * Keeps the 3D scene in step with the open page. setSceneType compares the new page with the last
 * one, removes the city for battle and career, and loads it again when another page needs it.
 * bLoadOver tells whether the city stands; cityObjs and player hold its objects, and touches and
 * changes of equipment have an effect only while these are filled.
 */
#include "logic/data/city/create_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/equip.h"
#include "logic/events/login.h"
#include "logic/game.h"
#include "logic/ui/frame/frame_window.h"
#include "logic/ui/shared/figures.h"

#include <algorithm>

namespace {

// The order matters: the place of a building is added to ECOT_DRUNKERY to tell which one was
// touched. New models that only decorate belong after the first five.
constexpr std::string_view tCityModels[] = {"zhucheng002.sklxml", "zhucheng003.sklxml", "zhucheng004.sklxml", "zhucheng005.sklxml", "zhucheng006.sklxml", "zhucheng_qizi.sklxml", "zhucheng_yinying.sklxml"};
constexpr int nPickFlag = 1, nBuildings = 5;                                  // the first five answer to a finger
constexpr CameraFixed cityView{{0, 7.825, -5.472}, {0, -1.706, 8.698}}, equipView{{0, 5.116, -5.501}, {0, -2.113, 9.239}}, careerView{{0, 0, -5}, {0, 0, 0}};

// The 3D scene behind the pages. City, equipment and bag share the city, in which the hero stands in what he wears; the
// battle brings a field of its own.
class sceneManager final : public cityScene {
public:
    sceneManager() : cityScene("scene_manager") { onEvent(&sceneManager::onBodyEquip); }

    void setSceneType(int nWindowId) override {
        const int nLast = std::exchange(windowType, nWindowId);
        if (nWindowId == nLast) return;
        if (nWindowId == WI_BATTLE || nWindowId == WI_CAREER) delAllObj();
        if (nWindowId == WI_BATTLE) return;
        if (nWindowId == WI_CAREER) {
            // The city is gone by now, but a scene of the battle may still be loaded, and
            // delAllObj does not unload that one.
            g_scenemgr->unload_scene();
            g_scenemgr->load_scene("ui_zhiye");
            return sendEvent(careerView);
        }
        // Between city, equipment and bag the city stays loaded, so only the first of them after a
        // battle or the career page has to build it.
        if (!bLoadOver) loadMainScene();
        // The hero turns to the player who looks at his equipment, and the camera goes nearer.
        if (nWindowId == WI_CITY) stand(-5500, cityView, nLast == WI_EQUIP ? &equipView : nullptr);
        else if (nWindowId == WI_EQUIP) stand(-4000, equipView, nLast == WI_CITY ? &cityView : nullptr);
        else sendEvent(cityView);
    }

    // A finger on a building opens it, like its button.
    void on_touch_begin(double x, double y) override {
        const auto it = g_scenemgr->pick_scene_AABB(x, y) ? std::ranges::find(cityObjs, g_scenemgr->get_pr_pick_obj()) : cityObjs.end();
        const auto nPicked = static_cast<int>(it - cityObjs.begin());
        // A touch beside everything gives end(): with all seven models that is 7 and fails the
        // first test, but with no city loaded it is 0 and only the second test stops it. The third
        // model gives ECOT_DRUNKERY + 2.
        if (nPicked < nBuildings && it != cityObjs.end()) sendEvent(MainCityChoice{ECOT_DRUNKERY + nPicked});
    }

private:
    void onRelease() override {
        delAllObj();
        // Needed although delAllObj unloads too: that one returns early when the city is not
        // loaded, for instance on the career page.
        g_scenemgr->unload_scene();
    }

    void stand(double fPitch, const CameraFixed& view, const CameraFixed* pFrom) {
        g_objmgr->set_pos(player, 0, 0.7, 0);
        g_objmgr->set_pitch(player, fPitch);
        // The camera travels only between city and equipment; from any other page it takes its new
        // place at once.
        if (pFrom) sendEvent(CameraMoving{*pFrom, view});
        else sendEvent(view);
    }

    void loadMainScene() {
        g_scenemgr->unload_scene();
        g_scenemgr->load_scene("zhucheng");
        for (const auto strModel : tCityModels) {
            const int nObject = cityObjs.emplace_back(g_objmgr->create_obj(strModel, 0, 0, 0, 0, 1));
            // The size already includes the new object, so it runs from 1 to 7 and the flag is set
            // for 1 to 5.
            g_objmgr->set_flag(nObject, nPickFlag, cityObjs.size() <= nBuildings);
            g_objmgr->play_anim(nObject, "stand", true, 1);
        }
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // Without player data or a known race the city stands without a hero, and player stays -1.
        if (const auto* pRace = pPlayer ? data_manager->CreateData.get_data(pPlayer->raceId) : nullptr) {
            player = g_objmgr->create_obj(pRace->actor_file, 0, 0.5, 0, 0, pRace->cityScale);
            g_objmgr->set_flag(player, nPickFlag, false);
            dressPlayer(true);
        }
        bLoadOver = true;
    }

    void delAllObj() {
        // Makes a second call harmless, as when the career page follows a battle.
        if (!std::exchange(bLoadOver, false)) return;
        for (const int nObject : std::exchange(cityObjs, {})) g_objmgr->del_obj(nObject);
        // With -1 onBodyEquip leaves the hero alone; what changes meanwhile is put on when
        // loadMainScene dresses him anew.
        g_objmgr->del_obj(std::exchange(player, -1));
        g_scenemgr->unload_scene();
    }

    void dressPlayer(bool bWeapon) const {
        const auto tWorn = getWornLooks(nMainActorId);
        dressAvatar(player, gGame->nRaceId, tWorn);
        // A new figure needs its animation started. Later only another weapon can ask for a
        // different stance, so other pieces do not start it again from the beginning.
        if (const auto strStand = getStandAnimation(getWeaponType(tWorn)); bWeapon && !strStand.empty()) g_objmgr->play_anim(player, strStand, true, 1);
    }

    void onBodyEquip(const UpdateBodyEquip& changed) {
        const auto* pPiece = data_manager->EquipData.getDataWithId(changed.id);
        if (changed.nActorId == nMainActorId && player >= 0 && pPiece) dressPlayer(pPiece->Position == ESPT_HAND_MAIN);
    }

    int windowType = -1;
    bool bLoadOver = false;
    std::vector<int> cityObjs;
    int player = -1;
};

} // namespace

void addSceneManager(classTable& tClasses) { tClasses.add<sceneManager>(); }
