#pragma once
#include "logic/events/battle.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/dot_window.h"
#include "logic/ui/shared/ui_chat_input.h"
#include "logic/ui/shared/ui_chat_log_win.h"

struct viewInfo;

// The page from which the player watches the endless fight: names, hit points and log, and the ways to the map, to its boss, to
// a quick battle and to the other pages. It steers no battle; the director's goes on whatever is shown.
class uiBattleWindow final : public uiPage {
public:
    uiBattleWindow();
    void setVisible(bool bShow) override;
    bool isCovered() const { return !logWin.isShowBattle() || logWin.isListVisible() || (map && map->isVisible()); }

private:
    void updateView();
    void showSuccess(double fSuccess);
    void showFighters(const viewInfo& info);
    void onChat();
    void onMapInfo();
    void onFastBattle();
    void askForFastBattle(std::int64_t nCost, int nLeft);

    uiChatLogWin logWin{*this, "liaotianbase"};
    uiChatInput chatInput{*this, "input_base"};
    uiDotWindow dotWindow{child("ui_zc_Button_1")};              // unread chat
    subWindow<> map{*this, "uiMap"};
    bool bBlinked = false, bExpanded = false;                    // what the win rate has set moving

    const std::array<widget, 2> tNames{child("gkname"), child("gkname_0")}, tPlates{child("ui_zc_an022_6"), child("ui_zc_an022_6_0")};
    const std::array<widget, 2> tHpTexts{logWin.child("Text_2"), logWin.child("Text_2_0")}, tHpBars{logWin.child("xuetiao1"), logWin.child("xuetiao2")};
    widget strType = logWin.child("Text_2_1");
    widget btnChat = child("ui_zc_Button_1"), btnBoss = child("Button_2"), bossHint = child("ui_tishi"), btnSkip = child("Button_1");
    widget equipDot = child("ui_zc_Button_4/node_hongdian"), bagDot = child("ui_zc_Button_5/node_full"), careerDot = child("ui_zc_Button_3/node_hongdian");
};
