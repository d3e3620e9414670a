/*
 * Shows what the guild shop sells at its building's level and buys for contribution. The level
 * picks a list of item ids, inColumns puts them in the order of the grid, and each cell looks its
 * item up by id. A purchase is checked against the contribution held here and then sent. Changes
 * of guild or item data draw the goods again in place.
 */
#include "logic/data/data_manager.h"
#include "logic/data/guild/gang_attr_data.h"
#include "logic/data/guild/gonghui_shop_data.h"
#include "logic/data/guild/gonghui_shop_item_data.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/events/guild.h"
#include "logic/events/player.h"
#include "logic/network/guild.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/access.h"

namespace {

// One of the shop's goods, with its price in contribution.
class uiGonghuiShopItemWindow final : public uiPart {
public:
    uiGonghuiShopItemWindow(uiPart& owner, widget node) : uiPart("uiGonghuiShopItemWindow", owner, node) {
        onClick(btnBuy, &uiGonghuiShopItemWindow::onBuy);
        onClick({"Panel_1"}, [this] { if (const auto* pItem = getItem()) showItemInfo(EIT_GOODS, pItem->itemId); });
    }
    void updateData(int nItemId) {
        itemId = nItemId;
        const auto* pItem = getItem();
        const auto* pGoods = pItem ? data_manager->ItemData.getGoodsData(pItem->itemId) : nullptr;
        // The list makes a cell visible before it binds it, so an id that leads to no goods has to
        // hide it here. That keeps an empty place blank.
        setVisible(pGoods);
        if (!pGoods) return;
        child("Panel_1/Image_1").setImage(pGoods->goodsIcon);
        child("Panel_1/text_count").setText(pItem->count);
        child("text_name").setText(pGoods->goodsName);
        child("text_cost").setText(pItem->conversion);
    }

private:
    const gangShopItemRow* getItem() const { return data_manager->gonghuiShopItemData.get_data(itemId); }
    void onBuy() {
        const auto* pItem = getItem();
        const auto* pOwn = data_manager->GangAttrData.getExtraSelfData();
        if (!pItem || !pOwn) return;
        if (pOwn->donateVal < pItem->conversion) return showSimpleNotice("你的贡献值不够！");
        // The goods id is copied, because the cell may be bound to another item by the time the
        // answer comes; the message then still names what was bought.
        send(onStoreBuy{itemId}, [this, nGoodsId = pItem->itemId](const auto& bought) {
            if (bought) sendEvent(AddMaoziInfo{{maoziGroupKey::button, btnBuy.nIndex}, text("获得物品", getGoodName(nGoodsId)), 1});
        });
    }

    int itemId = 0;
    widget btnBuy = child("bt_buy");
};

// The first six goods lie in two rows of three, all others column by column. 0 is an empty place.
std::vector<int> inColumns(const std::vector<int>& tItems) {
    // At least six places, since the first goods are spread out: three of them go to 0, 2 and 4,
    // past the end of a list of three.
    std::vector<int> tPlaces(std::max<std::size_t>(tItems.size(), 6));
    // Cells run down each column of two, so 1 2 3 4 5 6 7 becomes 1 4 2 5 3 6 7: 1 2 3 make the
    // upper row, 4 5 6 the lower one, and 7 starts the fourth column.
    for (std::size_t k = 0; k < tItems.size(); ++k) tPlaces[k < 6 ? k % 3 * 2 + k / 3 : k] = tItems[k];
    return tPlaces;
}

// Where members spend their contribution. The level of the building decides what there is.
class uiGonghuiShopWindow final : public uiWindow {
public:
    uiGonghuiShopWindow() : uiWindow("uiGonghuiShopWindow", "ui_gonghui_shop.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdateGangAttrData, UpdatePropItemInfo>(&uiGonghuiShopWindow::updateView);
    }

private:
    void onShow() override {
        goods.show(std::vector<int>(), &uiGonghuiShopItemWindow::updateData);   // from the first column on
        updateView();
    }
    void updateView() {
        if (const auto* pOwn = data_manager->GangAttrData.getExtraSelfData()) child("text_conversion").setText(text("贡献值:", pOwn->donateVal));
        const auto* pGang = data_manager->GangAttrData.getGangData();
        if (!pGang) return;
        const int nLevel = pGang->getBuildLevel(ETF_SHOP);
        child("text_title").setText(text("公会商店 Lv.", nLevel));
        const auto* pShop = data_manager->gonghuiShopData.get_data(nLevel);
        // A level without a shop row gives six empty places, which clears the goods of before.
        goods.update(inColumns(pShop ? pShop->items : std::vector<int>()), &uiGonghuiShopItemWindow::updateData);
    }

    // A line is a column here, as the list scrolls sideways: 8 cells at 2 a line make 4 lines,
    // three seen whole and one more for scrolling.
    pooledList<uiGonghuiShopItemWindow> goods{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 8, .nShown = 3, .nColumns = 2, .layout = SLD_HORIZONTAL}};
};

} // namespace

void addGonghuiShopWindow(classTable& tClasses) { tClasses.add<uiGonghuiShopWindow>(); }
