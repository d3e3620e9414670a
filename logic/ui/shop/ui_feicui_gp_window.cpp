/*
 * Shows the prizes that the table lists for the account's level, in a scrolled list of two
 * columns. onShow fetches the row and hands its entries to the pooled list, which fills each item
 * through setPrize. The list is read anew at each showing, so a changed level takes effect then.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/feicui_gp.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/ui_equip_slot.h"

namespace {

// One of the prizes. A tap tells more about it.
class uiFeicuiGpItemWindow final : public uiPart {
public:
    uiFeicuiGpItemWindow(uiPart& owner, widget node) : uiPart("uiFeicuiGpItemWindow", owner, node) {
        // strNotice is read at the tap, so the notice belongs to the prize that was set last.
        onClick({"picture"}, [this] { showSimpleNotice(strNotice); });
    }

    void setPrize(const rewardEntry& shown) {
        const auto& tItems = data_manager->ItemData;
        // Each line ends in its own break, so lines can be joined with a plain +.
        const auto line = [](const auto&... parts) { return text(parts..., " ", strLineBreak); };
        // The type decides which table the id belongs to. An entry of another type, or with an id
        // that its table lacks, ends in the last branch and hides the item.
        if (const auto* pEquip = shown.type == EQUIP_TYPE ? tItems.getEquipData(shown.id) : nullptr) {
            show(lookOf(*pEquip), pEquip->name, pEquip->level);
            strNotice = line("装备名:", pEquip->name) + line("装备等级:", pEquip->level) + line("装备品质:", nameAt(QualityText, pEquip->quality)) +
                        line("装备类型:", nameAt(EEquipTypeName, pEquip->type)) + line("装备出售价格:", pEquip->sellPrice);
        } else if (const auto* pGoods = shown.type == GOODS_TYPE ? tItems.getGoodsData(shown.id) : nullptr) {
            // Goods set only an icon, so the marks of a suit and of a godly piece stay off.
            show({.strIcon = pGoods->goodsIcon}, pGoods->goodsName, pGoods->levelLimit);
            strNotice = line("物品名:", pGoods->goodsName) + line("物品描述:", pGoods->goodsTip);
        } else {
            setVisible(false);
        }
    }

private:
    void show(const itemLook& look, std::string_view strName, int nLevel) {
        picture.show(look);
        child("text_name").setText(strName);
        child("text_level").setText(text("Lv:", nLevel));
    }

    std::string strNotice;
    // lookOf gives a table row the strength 0, which would appear as "+0"; the empty name leaves
    // that text out.
    uiEquipSlot picture{*this, child("picture"), {.strStrength = "", .strStones = "", .strHint = ""}};
};

// What a tribute of star tears can bring at the player's level.
class uiFeicuiGpWindow final : public uiWindow {
public:
    uiFeicuiGpWindow() : uiWindow("uiFeicuiGpWindow", "ui_feicui_gplist.csd") { onClick({"bt_close", ""}, [this] { setVisible(false); }); }

private:
    void onShow() override {
        // A level without a row gives an empty list, so no prizes of an earlier showing remain.
        const auto* pRow = data_manager->FeicuiGp.getData(getAccountLevel());
        prizes.show(pRow ? pRow->dropEquip : std::vector<rewardEntry>(), &uiFeicuiGpItemWindow::setPrize);
    }

    pooledList<uiFeicuiGpItemWindow> prizes{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 10, .nShown = 4, .nColumns = 2, .layout = SLD_HORIZONTAL}};
};

} // namespace

void addFeicuiGpWindow(classTable& tClasses) { tClasses.add<uiFeicuiGpWindow>(); }
