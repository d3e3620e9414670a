#pragma once
#include "logic/data/player/equip_data.h"
#include "logic/ui/kit/ui_window.h"

// Which pieces the bag page lists, and what it calls them.
struct bagView {
    equip_data::bagFilter eFilter = equip_data::filterNone;
    int nValue = 0;
    std::string_view strTitle = "所有装备";
};

// The bag page as its tools know it. Each of them lies over the page while it is open.
class uiBagPage : public uiPage {
public:
    using uiPage::uiPage;
    virtual void viewEquipment(const bagView& wanted = {}) = 0;
    virtual void sell(std::optional<int> nQuality) = 0;          // or all from white to violet
    virtual void onForging() = 0;                                // in the place of the melting panel, as onMelting in that of the forge
};

// Each of these stands in the file of its window.
owned<uiWindow> makeBatchsellWindow(uiBagPage& bag);
owned<uiWindow> makeFilterWindow(uiBagPage& bag);
owned<uiWindow> makeMelting(uiBagPage& bag);
owned<uiWindow> makeForging(uiBagPage& bag);
