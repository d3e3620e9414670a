#pragma once
#include "logic/data/player/equip_data.h"
#include "logic/ui/kit/ui_window.h"

struct equipRow;

// A tab of the detail window: one thing that can be done with the piece that it shows.
class uiEquipPanel : public uiPart {
public:
    using uiPart::uiPart;
    virtual void setEquipData(equipId shown) {
        id = shown;
        refresh();
    }

protected:
    virtual void updateView(const equipRecord& piece, const equipRow& row) = 0;
    void refresh();                                          // without a piece it keeps what it shows
    const equipRecord* getPiece() const;
    template <class Request> void work(Request request) {
        send(std::move(request), [this](const auto& done) { if (done) refresh(); });
    }
    static std::int64_t getGold();

    equipId id{};
};

owned<uiEquipPanel> makeStrengthenItem(uiPart& owner, widget node);
owned<uiEquipPanel> makeResetAttrItem(uiPart& owner, widget node);
owned<uiEquipPanel> makeStoneInsertItem(uiPart& owner, widget node);
owned<uiEquipPanel> makeSwallowItem(uiPart& owner, widget node);
owned<uiEquipPanel> makeInheritItem(uiPart& owner, widget node);
owned<uiEquipPanel> makeMixItem(uiPart& owner, widget node);
