#pragma once
#include "logic/events/event_manager.h"

struct ChannelLoginSuccess {};
struct DownloadServerList {};
struct ShowDownloadWindow { bool bShow = false; };
struct ShowLoginWindow {};
struct ReturnToLogin {};                                                  // as another player or the same
struct ShowCreateWindow { bool bShow = false; };
struct ChooseServerUpdate { int nServersId = 0; };
struct SoundStateChange {};

// The camera: at one place, on a way, or flying into the city after a login.
struct CameraFixed { point3 eye{}, target{}; };
struct CameraMoving { CameraFixed from{}, to{}; };
struct StartLogin { action tAtEnd{}; };                                   // sent when the flight is over
struct LoginFinishEvent {};                                               // enters the main scene

// The 3D city.
enum ECityObjType { ECOT_NULL = -1, ECOT_DRUNKERY = 1, ECOT_GANG, ECOT_BATTLESCHOOL, ECOT_MALL, ECOT_WONDERLAND };
struct MainCityChoice { int eType = ECOT_NULL; };
struct ShowMainSceneEffect {};
struct HideMainSceneEffect {};

// The new-player guide, and what its hand presses.
struct GuideStepId { int nGuideId = 0; };
struct GuideClose {};
struct GuideHandMain { int eSuitPart = 0; };
struct GuideputOnButton {};
struct Guidestrengthen {};
struct GuideonMelting {};
struct GuideonForging {};
struct GuideonForg {};
struct GuideOpenMap {};
struct DekaronBossStart {};
