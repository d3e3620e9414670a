/*
 * Offers a list of pieces to tick and reports the choice by event. OpenEquipCheckBoxChoose opens
 * the list for a purpose and a piece, while AutoChooseEquipCheckData ticks the first candidates
 * and answers at once, even if the window is hidden. Purpose, piece and ticks are shared by both
 * ways, and getCandidates and getLimit derive from them what may be shown and how much may be
 * ticked. Each answer passes through forgetTheGone, so ticks that have become invalid are dropped
 * before FinishEquipCheckBoxChoose is sent.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/equip_data.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/equip_words.h"
#include "logic/ui/shared/looks.h"
#include "logic/ui/shared/ui_equip_slot.h"

#include <algorithm>

namespace {

// One piece that may be ticked, as it was found: without its strengthening.
class uiCheckEquipItem final : public uiPart {
public:
    // The box only displays the tick; the click on the whole row changes it.
    uiCheckEquipItem(uiPart& owner, widget node) : uiPart("uiCheckEquipItem", owner, node) { checkBox.setEnabled(false); }

    void setEquipData(equipId shown, bool bChecked, bool bOwner) {
        const auto& tEquips = data_manager->EquipData;
        const auto* piece = tEquips.getDataWithId(shown);
        const auto* row = piece ? data_manager->ItemData.getEquipData(piece->GoodsId) : nullptr;
        // A row whose piece or table entry is missing is hidden and keeps its former id.
        setVisible(row);
        if (!row) return;
        id = shown;
        imgBack.setImage(getQualityBackRes(row->quality));
        slot.show(lookOf(*piece));
        words.show(*row, {piece->equipScore, row->minMainAttr.extraAttrVal, row->maxMainAttr.extraAttrVal}, piece->GodlyData);
        extras.show(piece->AttrbuteData, {EPAI_STRENGTH, EPAI_DEXTERITY, EPAI_INTELLIGENCE, EPAI_VITALITY});
        txtOwner.showText(bOwner ? std::optional(tEquips.getBelongInfo(*piece)) : std::nullopt);
        checkBox.setCheck(bChecked);
    }

    equipId id{};

private:
    widget imgBack = child("image_back"), txtOwner = child("text_place"), checkBox = child("CheckBox_1");
    uiEquipSlot slot{*this, child("slot")};
    uiEquipWords words{*this, mainWindow};
    uiExtraAttrs extras{*this, mainWindow};
};

// Where the player ticks pieces for whoever asks by event: to melt, to be swallowed, to inherit. While it is open, it follows the
// bag. The ticks outlive the list; the answer tells of those that are still there.
class uiCheckboxEquipment final : public uiWindow {
public:
    uiCheckboxEquipment() : uiWindow("uiCheckboxEquipment", "ui_zhuangbei_zhuangbeixuanze3.csd") {
        // The cells are reused for different pieces, so the id is read at the click and not bound
        // here.
        for (auto& row : rows.tCells) onClick(row.mainWindow, [this, &row] { onCheked(row.id); });
        onClick({"Button_2", ""}, &uiCheckboxEquipment::onClose);
        onEvent(&uiCheckboxEquipment::setChooseType);
        onEvent(&uiCheckboxEquipment::padding);
        onEvent<RemoveEquipCheckData>([this](const auto& removed) { removeData(removed.id); });
        onAny<UpdateBagShow, EquipDataChg, UpdateEquipItemInfo, UpdateBodyEquip>(&uiCheckboxEquipment::updateView);
    }

private:
    void setChooseType(const OpenEquipCheckBoxChoose& wanted) {
        // Compared before the old values are overwritten. Asking again for the same purpose and
        // piece keeps the ticks, whereas swallowing for piece 9 after piece 7 clears them. An id
        // of none doesn't count as another piece.
        if (wanted.eChoose != equipChooseType || (wanted.id != equipId::none && wanted.id != equipmentId)) checkedData.clear();
        equipChooseType = wanted.eChoose, equipmentId = wanted.id;
        setVisible(true);
        rows.show(getCandidates(false), showRow);
    }
    void updateView() {
        if (isVisible()) rows.update(getCandidates(false), showRow);
    }

    // Ticks the first ones for the asker, who then decides what to do with them.
    void padding(const AutoChooseEquipCheckData& wanted) {
        equipChooseType = wanted.eChoose;
        // Here none keeps the former piece, while setChooseType stores the id as it comes.
        if (wanted.id != equipId::none) equipmentId = wanted.id;
        checkedData = getCandidates(true);
        // The min keeps resize from growing the list with blank ids: under a limit of 5, eight
        // candidates become five, but three stay three.
        checkedData.resize(std::min(checkedData.size(), getLimit()));
        updateView();
        answer();
    }

    // bAuto matters for melting alone; the other two purposes give the same list either way. They
    // depend on the piece, and without it nothing is offered.
    std::vector<equipId> getCandidates(bool bAuto) const {
        const auto& tEquips = data_manager->EquipData;
        const auto ids = [](const equipList& tPieces) { return idsOf(tPieces, &equipRecord::EquipmentId); };
        if (equipChooseType == EECT_MELTING) return ids(bAuto ? tEquips.getAutoMeltingData() : tEquips.getAllMeltingData());
        const auto* piece = tEquips.getDataWithId(equipmentId);
        if (piece && equipChooseType == EECT_INHERIT) return ids(tEquips.getInheritEquipDataWithPosAndType(equipmentId, piece->Position, !piece->IsGodlyEquip(), ORANGE));
        if (piece && equipChooseType == EECT_SWALLOW) return ids(tEquips.getSwallowEquipDataWithPosAndType(equipmentId, piece->IsGodlyEquip(), ORANGE));
        return {};
    }
    std::size_t getLimit() const { return equipChooseType == EECT_INHERIT ? 1 : equipChooseType == EECT_MELTING ? nMostMelted : nMostFed; }
    bool isChecked(equipId id) const { return std::ranges::find(checkedData, id) != checkedData.end(); }

    void onCheked(equipId id) {
        // Goes first, so that pieces no longer available don't take up places under the limit.
        forgetTheGone();
        if (isChecked(id)) {
            removeData(id);
        } else {
            // With a single place the new tick replaces the old one. With more, a tick beyond the
            // limit is ignored until another is removed.
            if (getLimit() == 1) checkedData.clear();
            if (checkedData.size() < getLimit()) checkedData.push_back(id);
        }
        rows.refresh();
    }
    void removeData(equipId id) {
        std::erase(checkedData, id);
        // Removing a tick is reported at once, even when none is left; a tick added by hand is
        // reported with the next answer, at the latest on closing.
        answer();
    }
    void onClose() {
        setVisible(false);
        forgetTheGone();
        if (!checkedData.empty()) answer();
    }

    // Also what can no longer be chosen, since he wears it now or has set a gem into it.
    void forgetTheGone() {
        // The candidates are fetched once, in the capture, and not again for each id.
        std::erase_if(checkedData, [t = getCandidates(true)](equipId id) { return std::ranges::find(t, id) == t.end(); });
    }
    // White first.
    void answer() {
        forgetTheGone();
        // The copy is sorted, so checkedData keeps the order of ticking. The sort reads Quality
        // without a null test and relies on forgetTheGone having just removed ids without a piece.
        auto tChosen = checkedData;
        std::ranges::stable_sort(tChosen, {}, [](equipId id) { return data_manager->EquipData.getDataWithId(id)->Quality; });
        sendEvent(FinishEquipCheckBoxChoose{equipChooseType, std::move(tChosen)});
    }

    const std::function<void(uiCheckEquipItem&, equipId)> showRow = [this](uiCheckEquipItem& row, equipId id) { row.setEquipData(id, isChecked(id), equipChooseType == EECT_INHERIT); };
    int equipChooseType = EECT_NULL;
    equipId equipmentId{};                                   // the piece that swallows or leaves something
    std::vector<equipId> checkedData;
    pooledList<uiCheckEquipItem> rows{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 4, .nShown = 3, .strNone = "text_none"}};
};

} // namespace

void addCheckboxEquipment(classTable& tClasses) { tClasses.add<uiCheckboxEquipment>(); }
