/*
 * Two popups show the result of a turntable draw, one for a single prize and one for ten. Both
 * start hidden; the turntable window owns them and calls updateData() with the server's answer,
 * which opens the popup and fills its cells. The single popup reads the goods or equipment in the
 * answer, whereas the popup for ten looks up each drawn slot in the ActivityZp table.
 */
#pragma once
#include "logic/data/activity/zp_data.h"
#include "logic/data/data_manager.h"
#include "logic/enum.h"
#include "logic/network/activity.h"
#include "logic/ui/activity/prize_cell.h"

// What a draw of the turntable has brought. The player has it already; a touch anywhere puts the popup away.
class uiDrawPopup : public uiWindow {
protected:
    uiDrawPopup(std::string_view strClassName, std::string_view strLayout) : uiWindow(strClassName, strLayout) {
        setVisible(false);
        onClick(mainWindow, [this] { setVisible(false); });
    }
    void open() {
        setVisible(true);
        mainWindow.playAnimation({.bChildren = true});
    }
};

class uiChouJiang1 final : public uiDrawPopup {
public:
    uiChouJiang1() : uiDrawPopup("uiChouJiang1", "ui_choujiang1.csd") {}
    // How many of it the slot has promised; without one the count isn't shown.
    void updateData(const turntableResult& drawn, std::optional<std::int64_t> nCount) {
        // Goods come before equipment, and just the first entry counts. With neither, the cell is
        // given an empty look.
        auto shown = !drawn.prop.empty() ? getPrizeLook({GOODS_TYPE, drawn.prop.front().GoodsId}) : !drawn.equip.empty() ? getPrizeLook({EQUIP_TYPE, drawn.equip.front().GoodsId}) : std::nullopt;
        if (shown) shown->nCount = nCount;
        open();
        prize.show(shown);
    }

private:
    uiPrizeCell prize{*this, child("prize_1")};
};

class uiChouJiang10 final : public uiDrawPopup {
public:
    uiChouJiang10() : uiDrawPopup("uiChouJiang10", "ui_choujiang10.csd") {}
    void updateData(const turntableResult& drawn) {
        open();
        auto cell = prizes.tCells.begin();
        for (const int nSlot : drawn.stallList) {
            const auto* pPrize = data_manager->ActivityZp.get_data(nSlot);
            auto shown = pPrize ? getPrizeLook(pPrize->reward) : std::nullopt;
            // The cell moves on only after a prize is shown, so a skipped slot leaves no gap.
            // Eight prizes that can be shown fill cells 1 to 8, and the loop below hides 9 and 10.
            if (!shown || cell == prizes.tCells.end()) continue;
            if (pPrize->reward.type == EQUIP_TYPE) shown->nCount.reset();
            (cell++)->show(shown);
        }
        for (; cell != prizes.tCells.end(); ++cell) cell->setVisible(false);
    }

private:
    prizeCells prizes{*this, 10};
};
