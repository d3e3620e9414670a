#pragma once
#include "logic/ui/kit/ui_window.h"

// The tabs of a window: check boxes of which one is on, at first the first.
//     uiTabs tabs{*this, {"ui_youjian_zbpage", "ui_youjian_wppage"}, [this] { showMails(); }};
class uiTabs final : public uiPart {
public:
    uiTabs(uiPart& owner, std::initializer_list<std::string_view> tPaths, action onChosen) : uiPart("uiTabs", owner, owner.mainWindow), onChosen(std::move(onChosen)) {
        for (const auto strPath : tPaths) {
            tBoxes.push_back(child(strPath));
            onClick(tBoxes.back(), [this, n = int(tBoxes.size()) - 1] { choose(n); });
        }
        check();
    }
    void choose(int n) {
        nChosen = n;
        check();
        onChosen();
    }
    int getChosen() const { return nChosen; }

private:
    void check() const {
        for (int n = 0; n < int(tBoxes.size()); ++n) tBoxes[n].setCheck(n == nChosen);
    }
    int nChosen = 0;
    std::vector<tickBox> tBoxes;
    const action onChosen;
};
