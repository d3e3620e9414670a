#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/guild.h"
#include "logic/ui/kit/sub_window.h"

namespace {

// What the guild building opens: the player's guild, or the way into one.
class uiGangManager final : public uiWindow {
public:
    uiGangManager() : uiWindow("uiGangManager") {
        onAny<ClearGangData, FinishCreateGang>(&uiGangManager::onChange);
        onEvent<CheckGangRankInfo>([this](const auto&) { gangRankWindow.open(); });
    }

private:
    void onShow() override { choose(); }
    // Whoever has closed the window meanwhile sees the other one when he comes back.
    void onChange() {
        if (gangWindow.isOpen() || gangJoinWindow.isOpen()) choose();
    }
    void choose() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        const bool bGang = pPlayer && pPlayer->gangId > 0;
        (bGang ? gangJoinWindow : gangWindow).close();
        (bGang ? gangWindow : gangJoinWindow).open();
    }

    lastingWindow<> gangWindow{*this, "uiGangWindow"}, gangJoinWindow{*this, "uiGangJoinWindow"}, gangRankWindow{*this, "uiGangRankWindow"};
};

} // namespace

void addGangManager(classTable& tClasses) { tClasses.add<uiGangManager>(); }
