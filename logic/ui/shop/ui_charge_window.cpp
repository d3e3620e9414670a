/*
 * Lists the products for real money, requests an order for the one that is tapped, and shows the
 * player's VIP progress and the privileges of each level. onShow fills everything and starts on
 * the product list. Later changes of the player's data or of the orders go through updateView,
 * which renews the products and the header but leaves the chosen page alone.
 */
#include "logic/data/data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/charge_order_manager.h"
#include "logic/data/shop/vip.h"
#include "logic/enum.h"
#include "logic/network/charge.h"
#include "logic/text/text.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/shared/ui_vip_level_item.h"

#include <algorithm>

namespace {

// One product with its price. The first purchase of diamonds brings a bonus; it isn't promised again while that one is under way.
class uiChargeItem final : public uiPart {
public:
    uiChargeItem(uiPart& owner, widget node) : uiPart("ui_charge_item", owner, node) {
        // The product is looked up at the tap, so an item that was given another id orders what it
        // shows now. An unknown id sends nothing.
        onClick({"bt_buy"}, [this] { if (const auto* pProduct = data_manager->ChargeInfoData.getChargeData(chargeId)) send(onGetOrderId{*pProduct}); });
    }

    void setChargeData(int nChargeId) {
        chargeId = nChargeId;
        const auto* pProduct = data_manager->ChargeInfoData.getChargeData(chargeId);
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pProduct || !pPlayer) return setVisible(false);
        const auto mark = pPlayer->chargeData.find(chargeId);
        const bool bDiamonds = pProduct->gainMoney > 0;
        // The bonus needs an entry for this product in chargeData with the value 0. A missing
        // entry doesn't count as a first purchase.
        const bool bFirst = bDiamonds && mark != pPlayer->chargeData.end() && mark->second == 0 && !data_manager->ChargeOrderManager.isOrdered(chargeId);
        child("image_icon").setImage(pProduct->icon);
        child("image_money").setVisible(bDiamonds);
        child("image_first").setVisible(bFirst);
        child("text_gain").showText(bDiamonds ? std::optional(text("立即获得", pProduct->gainMoney, "钻")) : std::nullopt);
        // The bonus is twice the gain and comes on top of it: a product of 60 diamonds promises
        // 120 more.
        child("text_bonus").showText(bFirst ? std::optional(text("(额外再获得", pProduct->gainMoney * 2, "钻)")) : std::nullopt);
        child("text_detail").showText(bDiamonds ? std::nullopt : std::optional(pProduct->detail));
        child("bt_buy").setText(text("￥", pProduct->needMoney));
    }

private:
    int chargeId = 0;
};

// Where the player tops up. It also shows how far it is to the next VIP level, and on a page of its own what each of them allows.
class uiChargeWindow final : public uiWindow {
public:
    uiChargeWindow() : uiWindow("ui_charge_window", "ui_chongzhi.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"recharge"}); });
        onClick({"bt_privilege"}, [this] { showPrivileges(!bPrivilege); });
        // Neither button checks for the first or last level, since chooseLevel clamps what it
        // gets.
        onClick({"privilege/bt_last"}, [this] { chooseLevel(nLevel - 1); });
        onClick({"privilege/bt_next"}, [this] { chooseLevel(nLevel + 1); });
        onEvent<OpenChargeWindow>([this](const auto& event) {
            setVisible(true);
            // Has to follow setVisible, because onShow itself goes back to the product list.
            showPrivileges(event.bPrivilege.value_or(false));
        });
        onAny<UpdatePlayerAttrData, AddNewChargeOrder>(&uiChargeWindow::updateView);
    }

private:
    void onShow() override {
        showOwnLevel();
        products.show(getProducts(), &uiChargeItem::setChargeData);
        showHeader();
        showPrivileges(false);
    }
    void updateView() {
        products.update(getProducts(), &uiChargeItem::setChargeData);
        showHeader();
        // Only a rise of the VIP level moves the privileges to the player's own level. Without
        // this test each update would take a reader away from the level he has turned to.
        if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData(); pPlayer && pPlayer->vipLevel > nVipLevel) showOwnLevel();
    }

    // The dearest one is for those who have bought a lot already.
    static std::vector<int> getProducts() {
        auto tIds = idsOf(data_manager->ChargeInfoData.getChargeData(), [](const auto& product) { return product.first; });
        // What is held back is simply the last id, so this relies on the order in which idsOf
        // returns them. The test for an empty list matters, as pop_back on one is undefined.
        if (!isVipEnough(7) && !tIds.empty()) tIds.pop_back();
        return tIds;
    }

    void showHeader() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer) return;
        // Comes before the lookup of the VIP row, so the badge is right even when the table has no
        // row for the level.
        vipLevel.setLevel(pPlayer->vipLevel);
        const auto* pVip = data_manager->Vip.get_data(pPlayer->vipLevel);
        if (!pVip) return;
        const bool bHighest = pPlayer->vipLevel >= VIP_MAX_LEVEL;
        // The row of the current level holds the sum that leads to the next one. With 30 paid and
        // a payRmb of 100 the text is "30/100", the bar stands at 30 percent and the tip asks for
        // 70 more. At the highest level there is no next sum, so fixed words and a full bar take
        // their place.
        child("text_progress").setText(bHighest ? "MAX" : text(pPlayer->chargeMoney, "/", pVip->payRmb));
        child("bar_progress").setPercent(bHighest ? 100 : 100.0 * static_cast<double>(pPlayer->chargeMoney) / static_cast<double>(pVip->payRmb));
        child("text_tip").setText(bHighest ? "VIP已满级" : text("再充值", pVip->payRmb - pPlayer->chargeMoney, "元，可以提升为VIP", pPlayer->vipLevel + 1));
    }

    void showPrivileges(bool bShow) {
        bPrivilege = bShow;
        child("ScrollView_1").setVisible(!bShow);
        child("privilege").setVisible(bShow);
        chooseLevel(nLevel);
    }
    void showOwnLevel() {
        // Also notes the level in nVipLevel, the mark against which updateView recognises a rise.
        if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData()) chooseLevel(nVipLevel = pPlayer->vipLevel);
    }
    void chooseLevel(int nChosen) {
        // Keeps nLevel within 0 and VIP_MAX_LEVEL, so going back from level 0 stays at 0.
        nLevel = std::clamp(nChosen, 0, VIP_MAX_LEVEL);
        const auto* pVip = data_manager->Vip.get_data(nLevel);
        if (!pVip) return;
        child("privilege/text_title").setText(text("VIP", nLevel, "级特权"));
        child("privilege/text_privileges").setRichText(pVip->tip);
    }

    int nLevel = 0;                      // whose privileges are shown
    int nVipLevel = 0;                   // when they were last the player's own
    bool bPrivilege = false;
    uiVipLevelItem vipLevel{*this, "node_vip"};
    pooledList<uiChargeItem> products{*this, {.strScroll = "ScrollView_1", .strFirst = "ProjectNode_1", .nPool = 6, .nShown = 5}};
};

} // namespace

// The window class is local to its source file, so it can be registered only from here.
void addChargeWindow(classTable& tClasses) { tClasses.add<uiChargeWindow>(); }
