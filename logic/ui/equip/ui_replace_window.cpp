/*
 * Lists the bag pieces for the same place as a worn one under that piece's card, and closes when
 * the worn piece is changed.
 */
#include "logic/ui/equip/ui_replace_window.h"

#include "logic/data/data_manager.h"

uiReplace::uiReplace() : uiWindow("uiReplace", "ui_zhuangbei_zhuangbeixuanze.csd") {
    onClick({"Button_1_0", ""}, [this] { setVisible(false); });
    onClick({"Button_1"}, [] { sendEvent(ShowHelpInfo{"equipWear"}); });
    onEvent<UpdateBodyEquip>([this](const auto& changed) {
        if (changed.eOperate == EEOT_CHANGE) setVisible(false);
    });
}

void uiReplace::setCurEquip(equipId worn) {
    const auto* piece = data_manager->EquipData.getDataWithId(worn);
    // An unknown id, or a piece not worn on the body, closes the window before any card is
    // touched.
    if (!piece || piece->nType != EEAT_BODY) return setVisible(false);
    curEquipItem.setEquipData(worn);
    equipItems.show(idsOf(data_manager->EquipData.getBagDatasWithPos(piece->Position), &equipRecord::EquipmentId),
                    [worn, nScore = piece->equipScore](uiEquipItem& card, equipId id) { card.setEquipData(id, worn, nScore); });
}
