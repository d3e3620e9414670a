#pragma once
#include "logic/ui/kit/sub_window.h"

// The player at the top of a page: head, name, level, VIP level, experience, fight value, gold and diamonds. The page names
// the node of its layout that holds it.
class uiTopPlayerAttrWindow final : public uiPart {
public:
    uiTopPlayerAttrWindow(uiPart& owner, std::string_view strNode);
    void updateView();

private:
    void onShow() override { updateView(); }
    subWindow<> playerHeadDetailWindow{*this, "uiPlayerHeadDetailWindow"};
};
