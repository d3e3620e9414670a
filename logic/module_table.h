#pragma once
#include "logic/globals.h"

#include <map>
#include <span>

// The handlers of one host module; it ignores the calls that it has no handler for.
struct hostModule {
    std::string_view strName;
    void (*init)() = nullptr;
    void (*shutdown)() = nullptr;
    void (*timeout)(double fSeconds) = nullptr;
    void (*close_connect)() = nullptr;
    void (*recover_connect)() = nullptr;
    void (*touch_begin)(int key, double x, double y) = nullptr;
    void (*touch_end)(int key, double x, double y) = nullptr;
    void (*touch_move)(int key, double x, double y, double dx, double dy) = nullptr;
    void (*process_net_msg)(std::string_view data) = nullptr;
    using uiTouch = void (*)(int nObjIndex, std::string_view strEditName, double x, double y, int key);
    uiTouch ui_touch_begin = nullptr, ui_touch_end = nullptr, ui_touch_move = nullptr, ui_touch_enter = nullptr, ui_touch_leave = nullptr, ui_touch_click = nullptr;
};

extern const hostModule net_msg_routing, ui_manager_mod, test_main_scene;

// Where the app looks for a module's code: file-name patterns, "?" for the name. The code itself is compiled in.
inline constexpr std::string_view strSearchPath = "logic/service/?;logic/ui/?";

// A module's place in the program.
struct moduleCode {
    std::string_view strFile;
    const hostModule* pModule;
};

// Finds a module's code by name, pattern by pattern. Nothing is loaded from disk.
const hostModule* service_loader(std::string_view strArguments, std::span<const moduleCode> tCode, std::string_view strPath = strSearchPath);

// The host modules that were started, by the index that the host gave them.
class moduleTable {
public:
    void start_module(std::string_view strName);
    void shut_module(const hostModule& module);
    const hostModule* get_module(int nIndex) const;
    void timeout(std::string_view strAddress, double fSeconds, bool bLoop, std::string_view strFunction);

private:
    std::map<int, const hostModule*> module_list;
};
