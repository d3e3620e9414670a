#pragma once
#include "logic/data/item/bag_rules.h"
#include "logic/ui/kit/ui_window.h"

// The gem strip over a picture of equipment: the sockets of the piece, and what kind of gem each of them holds.
class uiStoneItem final : public uiPart {
public:
    uiStoneItem(uiPart& owner, widget node);
    void setStoneData(int nHoles, const std::vector<int>& tGems);   // the gems by socket; without a socket the strip is hidden

private:
    struct hole { widget node, imgGem; };
    std::array<hole, nGemHoles> tHoles;
};
