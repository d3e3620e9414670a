#include "logic/data/player/checks.h"
#include "logic/events/battle.h"
#include "logic/text/text.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/access.h"

namespace {

// The glory hall: the ways to the team wars and to the arena, and the honour shop that both of them lead to.
class uiGloryHallWindow final : public uiWindow {
public:
    uiGloryHallWindow() : uiWindow("uiGloryHallWindow", "ui_zzxy.csd") {
        onClick({"tz/Panel_1/Button_1"}, [this] { enter(teamBattleWindow, 1500); });
        onClick({"jjc/Panel_1/Button_1"}, [this] { enter(competeBattleWindow, 1000); });
        onClick({""}, [this] { setVisible(false); });
        onAny<ShowRongyu>(&uiGloryHallWindow::onRongyu);
    }

    void setVisible(bool bShow) override {
        bOpen = bShow;
        uiWindow::setVisible(bShow);
        mainWindow.playAnimation({.bChildren = true}, bShow ? frameRange{0, 35} : frameRange{35, 70});
    }
    bool isVisible() const override { return bOpen; }

private:
    // The hall makes room for the window, but stays open behind it: whoever closes that is back in the city.
    void enter(lastingWindow<>& window, int nFight) {
        if (getAccountFight() < nFight) return showSimpleNotice(text("战力", nFight, "开放，敬请期待!"));
        if (window.open()) mainWindow.setVisible(false);
    }
    void onRongyu() {
        if (!isLevelOk(30)) return showSimpleNotice("等级低于30级不能兑换装备！");
        rongyuWindow.open();
    }

    bool bOpen = false;
    lastingWindow<> teamBattleWindow{*this, "uiTeamBattleWindow"}, competeBattleWindow{*this, "uiRankJJCWindow"}, rongyuWindow{*this, "uiRongyuWindow"};
};

} // namespace

void addGloryHallWindow(classTable& tClasses) { tClasses.add<uiGloryHallWindow>(); }
