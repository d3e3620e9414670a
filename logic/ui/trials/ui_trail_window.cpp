/*
 * Offers three trials as buttons, each with a label telling the level it needs, and opens the
 * window of the chosen one if the player's level is high enough.
 */
#include "logic/data/player/checks.h"
#include "logic/text/text.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/access.h"

namespace {

// The champion's trials. Each opens at a level of its own.
class uiTrailWindow final : public uiWindow {
public:
    uiTrailWindow() : uiWindow("uiTrailWindow", "ui_guanjun_base.csd") {
        addTrail("Button_baiyin", "Text_1_0_0", 30, baiyinWindow);
        addTrail("Button_zhanbei", "Text_1_0", 40, championTraining);
        addTrail("Button_jingxiang", "Text_1", 50, championMirror);
        onClick({"Button_1"}, [this] { setVisible(false); });
    }

private:
    // The handler keeps a reference to the window, so it must be a member that lives as long as
    // the button, not a local. The level is tested at each click, so a player who has just reached
    // 30 gets in without reopening.
    void addTrail(std::string_view strButton, std::string_view strLabel, int nLevel, lastingWindow<>& window) {
        child(strLabel).setText(text(nLevel, "级开启"));
        onClick({strButton}, [nLevel, &window] {
            if (isLevelOk(nLevel)) window.open();
            else showSimpleNotice(text("等级不够，", nLevel, "级以上开启!"));
        });
    }

    lastingWindow<> baiyinWindow{*this, "uiTrailBaiyinWindow"}, championTraining{*this, "uiChampionTraining"}, championMirror{*this, "uiChampionMirror"};
};

} // namespace

void addTrailWindow(classTable& tClasses) { tClasses.add<uiTrailWindow>(); }
