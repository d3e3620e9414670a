/*
 * Opens on a request event, fills a grid with the stacks of the wanted kind, and closes when a
 * choice is reported or the player dismisses it.
 */
#include "logic/data/data_manager.h"
#include "logic/data/player/prop_data.h"
#include "logic/events/equip.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/ui_common_item_grid.h"

namespace {

// Where the player picks a gem, or a lucky stone, for whoever asks by event. A cell answers by event, too.
class uiStoneChooseWindow final : public uiWindow {
public:
    uiStoneChooseWindow() : uiWindow("ui_stone_choose_window", "ui_xuanzebaoshi.csd") {
        mainWindow.setVisible(false);
        // Set before the first request fills the grid, so that cells without a stack are emptied.
        commonItemGrid.pastEnd = &uiCommonItemGrid::setItemEmpty;
        onClick({"rl_close", "Image_9"}, [this] { setVisible(false); });
        onEvent(&uiStoneChooseWindow::openStoneWindow);
        onEvent<FinishStoneChoose>([this](const auto&) { setVisible(false); });
    }

private:
    void openStoneWindow(const OpenStoneChooseWindow& wanted) {
        setVisible(true);
        const auto eType = static_cast<EItemType>(wanted.eItemType);
        // Every requested type other than EIT_STONE_CHOOSE lists lucky stones. The cell is given
        // the requested type, not the kind of goods, along with the id and the number held.
        commonItemGrid.show(data_manager->PropData.getDataWithType(eType == EIT_STONE_CHOOSE ? EGT_STONE : EGT_LUCKY_STONE),
                            [eType](uiCommonItemGrid& cell, const propStack& stack) { cell.setItemData(eType, stack.GoodsId, stack.Number); });
    }

    pooledList<uiCommonItemGrid> commonItemGrid{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 25, .nShown = 4, .nColumns = 5, .nGap = 20}};
};

} // namespace

void addStoneChooseWindow(classTable& tClasses) { tClasses.add<uiStoneChooseWindow>(); }
