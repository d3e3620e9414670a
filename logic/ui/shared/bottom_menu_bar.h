#pragma once
#include "logic/ui/kit/ui_window.h"

// The five buttons at the foot of a page, which lead to the other pages. The page names the node of its layout that holds
// them, and passes its own visibility on.
class uiBottomMenuBar final : public uiPart {
public:
    uiBottomMenuBar(uiPart& owner, std::string_view strNode);

private:
    void onShow() override { updateView(); }
    void updateView();

    struct hint { widget dot; bool (*isDue)(); };
    std::vector<hint> tHints;
};
