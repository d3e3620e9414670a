/*
 * Lists the bag pieces for a given place where nothing is worn, and closes once a piece has been
 * put on.
 */
#include "logic/data/data_manager.h"
#include "logic/events/login.h"
#include "logic/ui/equip/ui_equip_item.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/ui_equip_list.h"

namespace {

class uiReplaceNone final : public uiEquipList {
public:
    uiReplaceNone() : uiEquipList("uiReplaceNone", "ui_zhuangbei_zhuangbeixuanze2.csd") {
        onClick({"Button_1_0", ""}, [this] { setVisible(false); });
        onClick({"Button_1"}, [] { sendEvent(ShowHelpInfo{"equipWear"}); });
        onEvent<UpdateBodyEquip>([this](const auto& changed) {
            if (changed.eOperate == EEOT_PUTON) setVisible(false);
        });
        // The guide presses the first card's button for the player. With the window closed or the
        // list empty, that card isn't visible and nothing happens.
        onEvent<GuideputOnButton>([this](const auto&) {
            if (isVisible() && equipItems.tCells.front().isVisible()) equipItems.tCells.front().onPutOnEquip();
        });
    }

    void setEquipPos(int nPosition) override {
        // Nothing is worn here to compare with, so each card gets an empty id and a score of 0.
        equipItems.show(idsOf(data_manager->EquipData.getBagDatasWithPos(nPosition), &equipRecord::EquipmentId),
                        [](uiEquipItem& card, equipId id) { card.setEquipData(id, {}, 0); });
    }

private:
    pooledList<uiEquipItem> equipItems{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 4, .nShown = 3, .strNone = "text_none"}};
};

} // namespace

void addReplaceWindowNone(classTable& tClasses) { tClasses.add<uiReplaceNone>(); }
