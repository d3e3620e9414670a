#pragma once
#include "host/host.h"

struct account;
class classTable;
class cgmgr;
class dataManager;
class delWindowQueue;
class eventManager;
class game;
class gameTime;
class hostCalls;
class moduleTable;
class network;
class networkProcess;
class resourceUpdate;
class sceneCamera;
class uiManager;
struct configuration;

// What lives as long as the game. The program sets these while it builds its members, in boot order.
inline hostServices* gHost = nullptr;
inline hostWidgets* g_uimgr = nullptr;
inline hostObjects* g_objmgr = nullptr;
inline hostScenes* g_scenemgr = nullptr;
inline hostCamera* g_camera = nullptr;
inline hostCutscenes* g_cgmgr = nullptr;
inline hostSound* g_soundmgr = nullptr;
inline hostShell* g_shell = nullptr;
inline hostMessaging* g_yayaIM = nullptr;

inline configuration* g = nullptr;
inline gameTime* gTime = nullptr;
inline hostCalls* gHostCalls = nullptr;
inline classTable* gClasses = nullptr;
inline moduleTable* t0 = nullptr;
inline networkProcess* network_process = nullptr;
inline game* gGame = nullptr;
inline account* gAccount = nullptr;
inline eventManager* gEventManager = nullptr;
inline uiManager* gUiManager = nullptr;
inline dataManager* data_manager = nullptr;
inline network* gNetwork = nullptr;
inline resourceUpdate* G_DOWNLOAD = nullptr;
inline cgmgr* gCgManager = nullptr;
inline sceneCamera* gSceneCamera = nullptr;

// A line on the console.
void print(std::string_view strLine);
// What a report of misuse ends in.
std::string stackTrace();
