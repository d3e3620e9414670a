#include "host/desktop/scripted_player.h"

#include <algorithm>

namespace {

// The first of them that a finger can reach.
constexpr std::string_view tWayIn[] = {
    "ui_tips_small",
    "ui_gonggao/Button_1",    // the notice board
    "ui_yingdao02/Panel_2",   // the guide of a new player, its tips
    "ui_yingdao01/Panel_2",   // and its hand
    "ui_xuanren/bt_create",   // a new player, with the race and the name that are offered
    "ui_denglu/Button_2",     // the login
};

} // namespace

void scriptedPlayer::step(double fSeconds) {
    fPause -= fSeconds;
    if (fPause > 0) return;
    fPause = 0.5;
    std::ranges::any_of(tWayIn, [this](auto strPath) { return widgets.tap(widgets.findPath(strPath)); });
}
