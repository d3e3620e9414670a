/*
 * Shows an animation when an experience event brings at least one level, and hides again at its
 * end.
 */
#include "logic/events/player.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// Plays over everything when the player has gained a level.
class uiLevelUpEffect final : public uiWindow {
public:
    uiLevelUpEffect() : uiWindow("uiLevelUpEffect", "ui_shengji.csd") {
        mainWindow.setPos(70, 230);
        onEvent<UpdatePlayerExpChange>([this](const auto& gained) {
            // A missing level count is taken as 0, so experience without a new level shows
            // nothing.
            if (gained.nLevels.value_or(0) > 0) setVisible(true);
        });
    }

private:
    void onShow() override { mainWindow.playAnimation({.bHideAtEnd = true, .bStopPrevious = true, .bChildren = true}); }
};

} // namespace

void addLevelUpEffect(classTable& tClasses) { tClasses.add<uiLevelUpEffect>(); }
