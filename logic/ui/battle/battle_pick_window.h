#pragma once
#include "logic/events/battle.h"
#include "logic/ui/kit/ui_window.h"

class battleLogic;

// The loot of a won battle: coins burst from the last enemy and fly to the purse, then each piece for the bag swells in the
// middle of the screen and shrinks into the bag's button. Only a show; the payout is the director's.
class battlePickWindow final : public uiPart {
public:
    explicit battlePickWindow(battleLogic& manager);
    void setVisible(bool bShow) override;                        // hidden, all flights end

private:
    void onPickStart(const BattlePickStart& won);
    void onTick(const Tick& tick);
    void flyCoins(tickTime dt);
    void flyItems(tickTime dt);

    struct place { double x = 0, y = 0; };
    struct coin { widget window; place from, speed; };
    struct item { widget window; place from; tickTime nDelay, nPassed{}; };
    widget takeWindow(std::vector<widget>& tWindows, std::size_t i, std::string_view strLayout);

    battleLogic& manager;
    std::vector<coin> tCoins;                                    // they start and land together
    timer coinTime;
    std::vector<item> tItems;                                    // one after the other, when the last coin has landed
    std::vector<widget> tCoinWindows, tItemWindows;              // kept for the next loot
};
