// What the app's native part offers the game logic, one small interface a service, and what the logic offers the app.
// The logic knows this file and nothing behind it.
//
// What the logic relies on everywhere:
// - One thread. The host never calls into the logic from inside a host call; every answer comes from a later host step.
// - Widget indexes and object ids are above 0, rise and are never used again. Widget index 1 stays free. What can't be made is -1.
// - A call for -1 or for something that is gone does nothing; a query then gives 0, false or "".
// - A setter acts at once, and its getter reads it back.
// - Texts are UTF-8. A text written for a label breaks its line at the two characters "\n".
// - Lengths on the screen, and touches, are in the pixels of the layouts, to the right and down.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

inline constexpr int GPLATFORM_WINDOW = 1;   // the desktop build; phones have other numbers

// Modules, timers and the console.
class hostEngine {
public:
    virtual ~hostEngine() = default;
    // "LAUNCH" with a module's name gives its index in decimal, or "-1"; its app_init_mod comes in a later step.
    // "TIMEOUT" with ":test_main_scene 1 1 " (each hundredth of a second, again and again) starts a timer that calls app_timeout.
    virtual std::string hostCommand(std::string_view strVerb, std::string_view strText) = 0;
    // From then on that kind of input reaches the module. "SMT_UI_TOUCH_BEGIN_LISTENER" stands for all six kinds of touches on
    // widgets; "SMT_TOUCH_BEGIN_LISTENER", "..._END_..." and "..._MOVING_..." are those that begin beside all widgets.
    virtual void hostSubscribe(std::string_view strModule, std::string_view strService, std::string_view strKind, std::string_view strFlag) = 0;
    virtual int get_platform_type() = 0;
    virtual void send_net_msg(std::string_view strMessage) = 0;   // over the socket, with its header; nothing without a connection
    virtual void set_restart() = 0;          // returns at once; the app starts anew when the running step is over
    virtual void print(std::string_view strLine) = 0;
    virtual std::uint32_t getRandomSeed() = 0;
};

// Wall time and running time. Server, tests and the game share one clock and one time zone.
class hostClock {
public:
    virtual ~hostClock() = default;
    virtual double now() = 0;                // seconds since 1970, with fractions
    virtual double processorSeconds() = 0;   // from any start on: how long a finger has been moving
};

struct point3 {
    double x = 0, y = 0, z = 0;
    bool operator==(const point3&) const = default;
};

struct frameRange { int nStart = 0, nEnd = 0; };
struct animationState { bool bLoop = false, bHideAtEnd = false, bStopPrevious = false, bChildren = false; };

// The widget layer. The layouts and their pictures are the app's; layouts/ shows which widgets the logic looks up in each.
// Visibility is a widget's own flag, whatever its parents show. Positions are those of the upper left corner in the parent; the
// parent -1 is the screen. A top-level layout that was hidden comes before the others of its layer when it is shown.
class hostWidgets {
public:
    virtual ~hostWidgets() = default;
    virtual int create_window(std::string_view strLayout, int nParent) = 0;       // "ui_youjian.csd"; the new root, hidden or not as the layout says
    virtual void del_window(int nIndex) = 0;
    virtual int get_child_window(int nParent, std::string_view strName) = 0;      // the nearest match below, or -1

    virtual void set_window_visible(int nIndex, bool bShow) = 0;
    virtual bool get_window_visible(int nIndex) = 0;
    // A disabled widget gets no touches, nor does what is in it. A button keeps them from what lies below it; a layout's root or a
    // check box lets them through.
    virtual void set_window_enabled(int nIndex, bool bEnable) = 0;
    virtual void set_window_gray(int nIndex, bool bGray) = 0;
    virtual void set_window_modal(int nIndex, bool bModal) = 0;                   // takes every touch while it is shown
    virtual void set_window_check_state(int nIndex, bool bCheck) = 0;             // a tap doesn't change it
    virtual void set_window_check_enabled(int nIndex, bool bEnable) = 0;

    // bParse reads "#{&C{red green blue}C&...}#" and "&S{size}S&".
    virtual void set_window_text(int nIndex, std::string_view strText, bool bParse) = 0;
    virtual std::string get_window_text(int nIndex) = 0;
    virtual void set_window_text_color(int nIndex, int nRed, int nGreen, int nBlue, int nAlpha) = 0;   // an alpha of 0 stays readable
    virtual void set_window_font_size(int nIndex, int nSize) = 0;
    virtual double get_text_render_width(int nIndex) = 0;                         // of the text, its lines broken at the widget's width
    virtual double get_text_render_height(int nIndex) = 0;

    virtual void set_window_bk_image(int nIndex, std::string_view strImage) = 0;
    virtual void set_but_image(int nIndex, std::string_view strNormal, std::string_view strPressed, std::string_view strDisabled) = 0;   // "" keeps that one
    virtual void set_window_color(int nIndex, int nRed, int nGreen, int nBlue, int nAlpha) = 0;
    virtual void set_window_alpha(int nIndex, int nAlpha) = 0;
    virtual void set_window_percent(int nIndex, double fPercent) = 0;

    virtual void set_window_pos(int nIndex, double x, double y) = 0;
    virtual double get_window_posx(int nIndex) = 0;
    virtual double get_window_posy(int nIndex) = 0;
    virtual void set_window_size(int nIndex, double w, double h) = 0;
    virtual double get_window_width(int nIndex) = 0;
    virtual double get_window_height(int nIndex) = 0;
    virtual double get_window_original_width(int nIndex) = 0;                     // before any scale
    virtual double get_window_original_height(int nIndex) = 0;
    virtual void set_window_scale(int nIndex, double fScaleX, double fScaleY) = 0;
    virtual void set_window_parent(int nParent, int nIndex) = 0;
    virtual void set_window_center_pos_by2D(int nIndex, double x, double y) = 0;  // a point of the screen; by3D, one of the 3D world
    virtual void set_window_center_pos_by3D(int nIndex, double x, double y, double z) = 0;
    virtual void set_window_pos_follow_scale(int nIndex, double x, double y) = 0;
    virtual void set_window_edit_pos(int nIndex, double x, double y) = 0;         // design coordinates: the widget's upper left, counted up from the parent's lower edge
    virtual void set_window_depth_type(int nIndex, int nType) = 0;

    // The whole timeline when no frames are given, at 60 frames a second until another speed is set. set_animatioin_state always
    // follows: with bLoop the loop's frames go on, or all; with bHideAtEnd the widget itself, not its children, is hidden at the end.
    virtual void play_animation(int nIndex, bool bChildren, std::optional<frameRange> frames, std::optional<frameRange> loop) = 0;
    virtual void set_animatioin_state(int nIndex, const animationState& state) = 0;
    virtual void pause_animation(int nIndex, bool bChildren) = 0;
    virtual void show_window_animation_frame(int nIndex, int nFrame, bool bChildren) = 0;
    virtual void set_window_animation_speed(int nIndex, double fFramesPerSecond, bool bChildren) = 0;

    virtual int create_window_model(int nIndex, std::string_view strModel, std::string_view strAnimation) = 0;   // an id of the 3D layer
    virtual void set_window_model_anim(int nIndex, std::string_view strAnimation, bool bLoop) = 0;
    virtual void set_window_model_pos(int nIndex, double x, double y, double z) = 0;
    virtual void set_window_model_scale(int nIndex, double fScale) = 0;
    virtual void set_window_camera_orbit(int nIndex, double fEyeX, double fEyeY, double fEyeZ, double fTargetX, double fTargetY, double fTargetZ) = 0;

    virtual double worldPointToPixelX(double x, double y, double z) = 0;
    virtual double worldPointToPixelY(double x, double y, double z) = 0;

    // The device's one text input, for so many characters. It is at its end from the player's last key until the next opening.
    virtual void showInputField(std::string_view strText, int nMaxLength, bool bPassword, bool bLetters, bool bDigits) = 0;
    virtual bool isInputFieldVisible() = 0;
    virtual bool isEndInput() = 0;
    virtual std::string getEditBoxString() = 0;
};

// 3D objects. A turn has 65535 units of yaw and pitch; object ids of model widgets are valid here, too.
class hostObjects {
public:
    virtual ~hostObjects() = default;
    virtual int create_obj(std::string_view strFile, double x, double y, double z, double fYaw, double fScale) = 0;
    virtual void del_obj(int nId) = 0;
    virtual void set_pos(int nId, double x, double y, double z) = 0;
    virtual double get_posx(int nId) = 0;
    virtual double get_posy(int nId) = 0;
    virtual double get_posz(int nId) = 0;
    virtual void set_yaw(int nId, double fYaw) = 0;
    virtual void set_pitch(int nId, double fPitch) = 0;
    virtual void set_flag(int nId, int nFlag, bool bOn) = 0;                      // 1: a finger can pick it
    virtual void play_anim(int nId, std::string_view strAnimation, bool bLoop, double fSpeed) = 0;
    virtual int get_next_event(int nId) = 0;                                      // one a call: 0 none, 1 hit frame, 2 launch frame
    virtual double get_tag_posx(int nId, std::string_view strTag) = 0;            // a named point of the figure, in the world
    virtual double get_tag_posy(int nId, std::string_view strTag) = 0;
    virtual double get_tag_posz(int nId, std::string_view strTag) = 0;
    virtual void replaceAvatarUnit(int nId, std::string_view strUnit) = 0;        // the name tells the part of the body
    virtual void attach_effect(int nId, std::string_view strEffect, std::string_view strTag, double fSeconds) = 0;   // -1: until it is detached
    virtual void try_detach_effect(int nId, std::string_view strEffect, std::string_view strTag) = 0;
    virtual void set_materialstate(int nId, std::string_view strState, bool bOn) = 0;
    virtual void clear_materialstate(int nId) = 0;
    virtual void create_effect_budget(std::string_view strEffect, int nCount) = 0;  // one remove for each create
    virtual void remove_effect_budget(std::string_view strEffect) = 0;
};

class hostScenes {
public:
    virtual ~hostScenes() = default;
    virtual void load_scene(std::string_view strName) = 0;
    virtual void unload_scene() = 0;
    virtual bool pick_scene_AABB(double x, double y) = 0;                         // whether an object with a pick flag lies under this point of the screen
    virtual int get_pr_pick_obj() = 0;                                            // the one that was picked last
};

class hostCamera {
public:
    virtual ~hostCamera() = default;
    virtual void set_view_fov(double fRadians) = 0;
    virtual void set_far_plane(double fDistance) = 0;
    virtual void set_orbit_mode(double fEyeX, double fEyeY, double fEyeZ, double fTargetX, double fTargetY, double fTargetZ) = 0;
};

// No cut-scene is named in this version.
class hostCutscenes {
public:
    virtual ~hostCutscenes() = default;
    virtual void clear_player() = 0;
    virtual void play(std::string_view strName, bool bLoop) = 0;
    virtual void stop() = 0;
    virtual int game_get_cgend() = 0;        // 1 when it has ended
    virtual void game_set_cgend(int nEnd) = 0;
};

class hostSound {
public:
    virtual ~hostSound() = default;
    virtual void createSoundBudget(std::string_view strSound) = 0;
    virtual void play_bgm(std::string_view strSound) = 0;
    virtual void mute_music(bool bMute) = 0;
    virtual void mute_sound(bool bMute) = 0;
};

// The device and the platform's login, payment, reports and push notifications.
class hostShell {
public:
    virtual ~hostShell() = default;
    virtual void set_push_onoff(std::string_view strKey, int nOn, std::string_view strTime) = 0;   // "28800": seconds after the game was left; "19:00:00": daily
    virtual void init_onoff_end() = 0;                                            // those were all
    virtual void setOnoff(bool bOn) = 0;                                          // whether the player wants any
    virtual void setPlatformInfo(int nMode) = 0;                                  // 1 login (answer app_Login), 10 logout (answer app_Relogin)
    // The price is in yuan. Answer app_ChargeFinish, paid or not; the game server hears from the platform whether it was.
    virtual void startPayment(std::string_view strProductId, int nPrice, int nGroupId, std::string_view strName, std::string_view strOrderId) = 0;
    virtual int get_pid() = 0;                                                    // the channel that the app is sold through
    virtual void setSubmitTime(std::string_view strTimes) = 0;                    // before a payment, on channel 14 only
    virtual void setAccount(std::string_view strUserId) = 0;
    virtual void setRoleName(std::string_view strName) = 0;
    virtual void setRoleLevel(int nLevel) = 0;
    virtual void saveUid(std::string_view strAccountId) = 0;
    virtual void setNewRoleFlag(int nFlag) = 0;
    virtual void setEnterGameFlag(int nFlag) = 0;
    virtual void setZoneID(int nServerId) = 0;
    virtual void setZoneName(std::string_view strName) = 0;
    virtual std::string getDeviceID() = 0;                                        // the same for good: the server knows the player by it
    virtual std::string getIOSVersion() = 0;
    virtual std::string getIOSDeviceType() = 0;
    virtual std::string getIOSIDFAID() = 0;
    virtual std::string device_local_path() = 0;                                  // the writable folder, without a "/" at its end
};

// Data tables, one open at a time; rows and columns count from 0, and row 0 is the header. "data/x" is looked up in the writable
// folder first, then in the package, each time anew. The list of servers that an update has fetched comes before both: for
// "data/servers_list.txt" that is "servers_list.txt" in the writable folder itself.
class hostTables {
public:
    virtual ~hostTables() = default;
    virtual int load_xls_file(std::string_view strPath) = 0;                      // its rows; 0 for a missing file
    virtual int get_row_count(int nRow) = 0;                                      // the cells of one row
    virtual std::string get_string_xls(int nRow, int nColumn) = 0;
    virtual void close_xls_file() = 0;
};

// Files in the writable folder, by their whole path, and the settings, by their name there.
class hostFiles {
public:
    virtual ~hostFiles() = default;
    virtual std::optional<std::string> read_file(const std::string& strPath) = 0;
    virtual bool write_file(const std::string& strPath, std::string_view strContent) = 0;              // anew
    virtual bool append_file(const std::string& strPath, std::string_view strContent) = 0;
    virtual void remove_file(const std::string& strPath) = 0;                     // or an empty folder
    virtual bool rename_file(const std::string& strFrom, const std::string& strTo) = 0;                // over a file that is there
    virtual bool make_folder(const std::string& strPath) = 0;                     // with those around it; true also when it is there
    virtual std::vector<std::string> list_files(const std::string& strFolder) = 0;   // with those of its sub-folders, relative

    virtual bool load_ini_file(std::string_view strName) = 0;                     // a missing file opens as an empty one
    virtual std::optional<std::string> get_string_ini(std::string_view strSection, std::string_view strKey) = 0;
    virtual void set_value_ini(std::string_view strSection, std::string_view strKey, std::string_view strText) = 0;
    virtual void save_ini_file(std::string_view strName) = 0;
    virtual void close_ini_file() = 0;
};

// The voice and instant-messaging service; logic/text/yaya.h has its words. Commands are only queued; answers come through
// app_YVMsgProcess, and after a logout none that was meant for the player before it.
class hostMessaging {
public:
    virtual ~hostMessaging() = default;
    virtual bool initYYIM(int nApplication) = 0;                                  // at each login; whether the service runs
    virtual int yvpacket_get_parser() = 0;                                        // an empty packet; a slot that is set again becomes a list
    virtual void parser_set_string(int nPacket, int nSlot, std::string_view strText) = 0;
    virtual void parser_set_uint8(int nPacket, int nSlot, std::uint8_t n) = 0;
    virtual void parser_set_uint32(int nPacket, int nSlot, std::uint32_t n) = 0;
    virtual void parser_set_integer(int nPacket, int nSlot, int n) = 0;
    virtual int YVIM_SendCmd(int nChannel, int nCommand, int nPacket) = 0;        // 0 when accepted; the packet is used up
};

// All of them, as the app hands them to the logic.
struct hostServices {
    hostEngine& engine;
    hostClock& clock;
    hostWidgets& uimgr;
    hostObjects& objmgr;
    hostScenes& scenemgr;
    hostCamera& camera;
    hostCutscenes& cgmgr;
    hostSound& soundmgr;
    hostShell& shell;
    hostTables& tables;
    hostFiles& files;
    hostMessaging& messaging;
};

// ---- What the app calls. Without a program these do nothing.

// Calls for a module, by the index that "LAUNCH" gave it.
void app_init_mod(int mod_idx);
void app_shut_mod(int mod_idx);
void app_timeout(int mod_idx, double delta_time);   // seconds since the last time, without those that the app slept
void app_close_connect(int mod_idx);
void app_recover_connect(int mod_idx);
void app_net_msg(int mod_idx, std::string_view data);
void app_touch_begin(int mod_idx, int key, double x, double y);
void app_touch_end(int mod_idx, int key, double x, double y);
void app_touch_move(int mod_idx, int key, double x, double y, double dx, double dy);

// A finger on a widget: its index, and its name in the layout. Begin, moves and end go to the widget where it came down, and to the
// scroll view around that one, so that a list moves under a finger on its row. A click follows, unless the finger has moved.
void app_utouch_begin(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key);
void app_utouch_end(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key);
void app_utouch_move(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key);   // x, y: the way since the last report
void app_utouch_enter(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key);
void app_utouch_leave(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key);
void app_utouch_click(int mod_idx, int nObjIndex, std::string_view editName, double x, double y, int key);

// Answers of the platform's services. A login without an account is that of the device.
void app_Login(int nChannelId, int nPlatformId, const std::optional<std::string>& strAccountId, const std::string& strToken);
void app_Relogin(bool bFlag);
void app_ChargeFinish(std::string_view strOrderId, int nAmount);
void app_YVMsgProcess(int nChannel, int nCommand, const std::vector<std::string>& tParams);   // an absent parameter is ""
