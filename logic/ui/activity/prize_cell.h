#pragma once
#include "logic/text/reward_text.h"
#include "logic/ui/kit/ui_window.h"

#include <deque>

// How a prize is shown: its picture, how many of it, its name or level, and the marks of suits and godly pieces.
struct prizeLook {
    std::string strIcon{}, strName{};
    std::optional<std::int64_t> nCount{};
    bool bSuit = false, bGodly = false;
};
// Money is only shown where it has a picture for diamonds.
std::optional<prizeLook> getPrizeLook(const rewardEntry& reward, std::string_view strMoneyIcon = {});

class uiPrizeCell final : public uiPart {
public:
    uiPrizeCell(uiPart& owner, widget node) : uiPart("uiPrizeCell", owner, node) {}
    void show(const std::optional<prizeLook>& shown);    // hidden without one
};

// A row of them: "prize_1", "prize_2", ...
class prizeCells {
public:
    prizeCells(uiPart& owner, int nCells, std::string_view strMoneyIcon = {});
    void show(const std::vector<rewardEntry>& tRewards);

    std::deque<uiPrizeCell> tCells;

private:
    const std::string_view strMoneyIcon;
};
