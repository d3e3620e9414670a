/*
 * Shows won loot as small windows flying over the screen. onPickStart() ends the flights still
 * running and sets up new ones from the last enemy's place on the screen; onTick() then moves the
 * coins and, once they are gone, the pieces. Windows are only hidden after a flight and taken
 * again by takeWindow(), until the battlefield is hidden and they are released.
 */
#include "logic/ui/battle/battle_pick_window.h"

#include "logic/game.h"
#include "logic/ui/battle/battle_logic.h"

#include <algorithm>

namespace {

// Each limit belongs to the smaller count: 100 gold gives 5 coins, 101 gives 10, and 3001 gives
// 80.
int coinCount(std::int64_t nGold) { return nGold <= 100 ? 5 : nGold <= 500 ? 10 : nGold <= 1000 ? 20 : nGold <= 3000 ? 40 : 80; }

// Where a piece passes on its way to the bag; the first place is the enemy's.
struct keyPoint { double x, y, fScale; tickTime nTime; };
constexpr keyPoint tKeyPoints[] = {{0, 0, 0.5, 0ms}, {320, 480, 2.0, 600ms}, {580, 920, 0.5, 900ms}};

} // namespace

battlePickWindow::battlePickWindow(battleLogic& manager) : uiPart("battlePickWindow", manager, {}), manager(manager) {
    onEvent(&battlePickWindow::onPickStart);
    onEvent(&battlePickWindow::onTick);
}

void battlePickWindow::setVisible(bool bShow) {
    if (bShow) return;
    gUiManager->releaseWindowFactory(*this);
    // The lists all hold handles of the windows just released, so they go together; otherwise
    // takeWindow() would hand out a released one.
    tCoins.clear(), tItems.clear(), tCoinWindows.clear(), tItemWindows.clear();
}

// i may be at most the number of windows kept, since the list grows by one. Callers pass the count
// of flights set up so far, which meets this.
widget battlePickWindow::takeWindow(std::vector<widget>& tWindows, std::size_t i, std::string_view strLayout) {
    if (i == tWindows.size()) tWindows.push_back(gUiManager->createWindowFactory(*this, strLayout));
    tWindows[i].setVisible(true);
    return tWindows[i];
}

void battlePickWindow::onPickStart(const BattlePickStart& won) {
    if (!manager.isUncovered()) return;
    const auto enemy = manager.getLastEnemyPos();
    const double x = g_uimgr->worldPointToPixelX(enemy.x, enemy.y, enemy.z), y = g_uimgr->worldPointToPixelY(enemy.x, enemy.y, enemy.z);
    const auto draw = [](int nFrom, int nTo) { return static_cast<double>(gGame->getRandom(nFrom, nTo)); };

    if (const auto nGold = won.nCoin.value_or(0); nGold > 0) {
        // The new loot may need fewer coins. With 20 in flight and 5 to come, 15 would stay on the
        // screen if they were not hidden first.
        for (const auto& one : tCoins) one.window.setVisible(false);
        tCoins.clear();
        coinTime = {scaled(1s)};
        while (static_cast<int>(tCoins.size()) < coinCount(nGold))
            tCoins.push_back({takeWindow(tCoinWindows, tCoins.size(), "wz_jb.csd"), {x, y}, {draw(-200, 1000), draw(-400, 400)}});
        flyCoins(0us);
    }
    for (const auto& one : tItems) one.window.setVisible(false);
    tItems.clear();
    if (!won.log || !won.log->equips) return;
    for (const auto& piece : *won.log->equips) {
        if (piece.SellGold > 0) continue;
        const auto window = takeWindow(tItemWindows, tItems.size(), "wz_wp.csd");
        // The delay grows with the pieces already listed: the third starts 300 ms after the first,
        // before scaling.
        tItems.push_back({window, {x + draw(-100, 100), y + draw(-100, 50)}, scaled(150ms * tItems.size())});
    }
    // A step of no time puts the pieces at their start, where they wait for the coins.
    flyItems(0us);
}

void battlePickWindow::onTick(const Tick& tick) {
    if (!tCoins.empty()) flyCoins(tick.nPassed);
    // Tested again after flyCoins(), so the pieces start in the tick in which the coins land.
    if (tCoins.empty() && !tItems.empty()) flyItems(tick.nPassed);
}

// Each coin leaves at its own speed, and is bent so that it lands in the purse.
void battlePickWindow::flyCoins(tickTime dt) {
    constexpr place purse{125, 314};
    const bool bLanded = coinTime.advance(dt);
    const double t = seconds(coinTime.nPassed), T = seconds(coinTime.nTotal), f = coinTime.share() * coinTime.share();
    for (const auto& [window, from, speed] : tCoins) {
        // The correction grows with the square of the time share: nothing at the start, the whole
        // miss at the end. From x 325 at speed 200 over one second, a coin is back at 325 halfway
        // and ends at 125.
        g_uimgr->set_window_center_pos_by2D(window.nIndex, from.x + speed.x * t + (purse.x - from.x - speed.x * T) * f, from.y + speed.y * t + (purse.y - from.y - speed.y * T) * f);
        if (bLanded) window.setVisible(false);
    }
    if (bLanded) tCoins.clear();
}

void battlePickWindow::flyItems(tickTime dt) {
    const auto nEnd = scaled(tKeyPoints[2].nTime);
    for (auto& one : tItems) {
        if (one.nDelay >= 0us) one.nDelay -= dt;
        // A delay below zero is no longer counted down, so the piece keeps flying. The cap at nEnd
        // keeps f from passing 1.
        if (one.nDelay < 0us) one.nPassed = std::min(one.nPassed + dt, nEnd);
        const bool bSecond = one.nPassed >= scaled(tKeyPoints[1].nTime);
        auto a = tKeyPoints[bSecond], b = tKeyPoints[bSecond + 1];
        if (!bSecond) a.x = one.from.x, a.y = one.from.y;
        // With unscaled times, 750 ms is halfway through the second leg: the piece is at (450,
        // 700) with scale 1.25.
        const double f = seconds(one.nPassed - scaled(a.nTime)) / seconds(scaled(b.nTime - a.nTime)), fScale = a.fScale + (b.fScale - a.fScale) * f;
        one.window.setScale(fScale, fScale);
        g_uimgr->set_window_center_pos_by2D(one.window.nIndex, a.x + (b.x - a.x) * f, a.y + (b.y - a.y) * f);
        if (one.nPassed >= nEnd) one.window.setVisible(false);
    }
    if (std::ranges::all_of(tItems, [&](const auto& one) { return one.nPassed >= nEnd; })) tItems.clear();
}
