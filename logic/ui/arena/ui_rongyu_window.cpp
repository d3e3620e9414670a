/*
 * Sells suit pieces for honour. On opening, the window takes the pieces for the account's level
 * and gives their ids to pooled cells, which look up the rest in ItemData. Each cell sends its own
 * purchase, and the honour shown is renewed at opening and by UpdateRongyuWindow.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/enum.h"
#include "logic/events/battle.h"
#include "logic/network/arena.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/ui_equip_slot.h"

namespace {

std::int64_t getHonor() {
    const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
    // Without player data the honour counts as 0, so a piece with a price cannot be bought.
    return pPlayer ? pPlayer->honorVal : 0;
}

// A suit piece, and its price in honour.
class uiRongyuItemWindow final : public uiPart {
public:
    uiRongyuItemWindow(uiPart& owner, widget node) : uiPart("uiRongyuItemWindow", owner, node) { onClick(btnConfirm, &uiRongyuItemWindow::onConfirm); }
    void updateData(int nGoodsId) {
        const auto* pRow = data_manager->ItemData.getEquipData(nGoodsId);
        // Leaves before id is changed, so the id that is bought still fits the piece on display.
        if (!pRow) return;
        id = nGoodsId;
        slot.show(lookOf(*pRow));
        child("Panel_1/text_level").setText(text("lv.", pRow->level, nameAt(EEquipTypeName, pRow->type)));
        child("Panel_1/text_name").setText(pRow->name);
        child("Panel_1/image_price").setImage("ui_sc_019");
        child("Panel_1/text_price").setText(pRow->honorValue);
    }

private:
    void onConfirm() {
        const auto* pRow = data_manager->ItemData.getEquipData(id);
        if (!pRow || getHonor() < pRow->honorValue) return showSimpleNotice("荣誉值不够不能兑换");
        // pRow is captured so that the message names the piece that was asked for, even if the
        // cell shows another by then. Its row in ItemData must therefore stay in place until the
        // answer.
        send(onHonor{id}, [this, pRow](const auto& done) {
            if (done) sendEvent(AddMaoziInfo{{maoziGroupKey::button, btnConfirm.nIndex}, text("获得装备", pRow->name), 1, std::array{67, 200, 140}});
        });
    }

    int id = 0;
    widget btnConfirm = child("Panel_1/Button_1");
    uiEquipSlot slot{*this, child("Panel_1/slot"), {.strStrength = ""}};
};

// The honour shop: suits of the levels that lie before the player.
class uiRongyuWindow final : public uiWindow {
public:
    uiRongyuWindow() : uiWindow("uiRongyuWindow", "ui_rongyushop.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdateRongyuWindow>(&uiRongyuWindow::updateRongyuValue);
    }

private:
    void onShow() override {
        auto tIds = idsOf(data_manager->ItemData.getSuitEquipDataByLevel(getAccountLevel()), &equipRow::equipId);
        // Caps the list at 24 and never lengthens it: 30 ids become 24, while 10 stay 10. The
        // level is read here, so a new level changes the goods at the next opening.
        tIds.resize(std::min<std::size_t>(tIds.size(), 24));
        goods.show(tIds, &uiRongyuItemWindow::updateData);
        updateRongyuValue();
    }
    void updateRongyuValue() { child("text_honor").setText(text("荣誉值:", getHonor())); }

    pooledList<uiRongyuItemWindow> goods{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 8, .nShown = 3, .nColumns = 2, .layout = SLD_HORIZONTAL}};
};

} // namespace

void addRongyuWindow(classTable& tClasses) { tClasses.add<uiRongyuWindow>(); }
