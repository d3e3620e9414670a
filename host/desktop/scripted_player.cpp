#include "host/desktop/scripted_player.h"

#include <algorithm>

namespace {

// The first of them that a finger can reach.
constexpr struct { std::string_view strWindow, strButton; } tWayIn[] = {
    {"ui_tips_small", ""},
    {"ui_gonggao", "Button_1"},    // the notice board
    {"ui_yingdao02", "Panel_2"},   // the guide of a new player, its tips
    {"ui_yingdao01", "Panel_2"},   // and its hand
    {"ui_xuanren", "bt_create"},   // a new player, with the race and the name that are offered
    {"ui_denglu", "Button_2"},     // the login
};

} // namespace

void scriptedPlayer::step(double fSeconds) {
    fPause -= fSeconds;
    if (fPause > 0) return;
    fPause = 0.5;
    // Most of the time none of these windows is open, and a search through all widgets would take longer than the fights.
    const auto& tWindows = widgets.family(-1).children;
    std::ranges::any_of(tWayIn, [&](const auto& way) {
        const auto it = std::ranges::find_if(tWindows, [&](int w) { return widgets.at(w).strName == way.strWindow; });
        if (it == tWindows.end() || !widgets.at(*it).bVisible) return false;
        return widgets.tap(way.strButton.empty() ? *it : widgets.find(*it, way.strButton));
    });
}
