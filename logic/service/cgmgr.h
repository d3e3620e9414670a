#pragma once
#include "logic/globals.h"
#include "logic/time.h"

#include <map>
#include <string>

// Plays the host's cut-scenes, one at a time. No table names any in this version.
class cgmgr {
public:
    void tick(tickTime) {
        if (cur_cg > 0 && g_cgmgr->game_get_cgend() == 1) g_cgmgr->game_set_cgend(0);
    }
    bool play_cg(int nId, bool bLoop) {
        const auto it = cg_info.find(nId);
        if (it == cg_info.end()) return false;
        cur_cg = nId;
        g_cgmgr->clear_player();
        g_cgmgr->play(it->second, bLoop);
        return true;
    }
    void stop_cg() { g_cgmgr->stop(); }

    std::map<int, std::string> cg_info;

private:
    int cur_cg = -1;
};
