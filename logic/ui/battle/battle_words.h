#pragma once
#include "logic/ui/kit/ui_window.h"

// What floats up from a fighter: a change of its health, a word, or a text. Health comes in three kinds of digits.
enum EActorPopTextType { EAPTT_HP = 1, EAPTT_TEXT, EAPTT_BLOCK, EAPTT_MISS, EAPTT_COUNT = EAPTT_MISS, EAPTT_HP_NORMAL, EAPTT_HP_STRIKE, EAPTT_HP_CURE };
struct popText {
    int nType = EAPTT_HP, nFontType = EAPTT_HP_NORMAL;
    std::string text{};       // a whole number for EAPTT_HP; nothing for the words
    double nSpeed = 1;
};

// One of them. Its owner says when it shows and where the fighter is, and gives it later texts of the same type. The way up
// and the fading are drawn in its layout.
class uiBattleWord : public uiWindow {
public:
    using uiWindow::uiWindow;
    virtual void setData(const popText& shown) = 0;                        // starts the way up anew
    virtual void setPos(const point3& at) { g_uimgr->set_window_center_pos_by3D(mainWindow.nIndex, at.x, at.y, at.z); }
    void setPos(double x, double y) { mainWindow.setPos(x, y); }           // on the screen

protected:
    static void rise(widget animated, double nSpeed);
};

owned<uiBattleWord> makeBattleWord(int nType);
