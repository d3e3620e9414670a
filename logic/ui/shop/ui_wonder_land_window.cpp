/*
 * Lets the player fetch star tears, free when the waiting time is over and otherwise for a price
 * within the limit of his VIP level, and trade them for a prize. The buttons only send requests;
 * the texts are drawn again by updateView, which reads data_manager when player or item events
 * come and when the countdown ends. The prize is the exception: showPrize fills its slot straight
 * from the answer. The scene lives as long as the window is shown.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/vip.h"
#include "logic/events/player.h"
#include "logic/network/shop.h"
#include "logic/text/text.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/scene_object.h"
#include "logic/ui/shared/ui_equip_slot.h"
#include "logic/ui/shared/ui_vip_level_item.h"

namespace {

std::string freeTearWords(std::int64_t nSeconds) { return "免费领取倒计时 " + toClock(nSeconds, " : "); }

// The dream land, which takes the place of the city. Here the player collects star tears, one of them free every now and then,
// and gives three of them for a prize.
class uiWonderLandWindow final : public uiWindow {
public:
    uiWonderLandWindow() : uiWindow("ui_wonder_land_window", "ui_feicui.csd") {
        onClick({"bt_close"}, [this] {
            setVisible(false);
            sendEvent(ChangeWindowEvent{WI_CITY});
        });
        onClick(btnTear, &uiWonderLandWindow::getTear);
        // An answer without a result leaves the prize slot as it is.
        onClick(btnDraw, [this] { send(onExchangeTribute{}, [this](const auto& won) { if (won) showPrize(*won); }); });
        onClick({"bt_preview"}, [this] { preview.open(); });
        onAny<UpdatePlayerAttrData, UpdatePropItemInfo>(&uiWonderLandWindow::updateView);
        // Time running out changes no player data, so without this the cost would go on showing a
        // price after the tear has become free.
        freeTear.ended = [this] { updateView(); };
    }

    void setVisible(bool bShow) override {
        // An empty object takes the place of the scene, and onShow builds a new one when it finds
        // none.
        if (!bShow) scene = {};
        uiWindow::setVisible(bShow);
    }

private:
    void onShow() override {
        if (!scene) {
            scene = sceneObject("changjing_mijing.sklxml", {}, 0, 1);
            g_objmgr->play_anim(scene.id(), "stand", true, 1);
        }
        // A prize won at an earlier opening must not show again; showPrize makes the slot visible.
        prize.setVisible(false);
        updateView();
    }

    void updateView() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer) return;
        vipLevel.setLevel(pPlayer->vipLevel);
        child("text_money").setText(pPlayer->userMoney);
        child("text_tears").setText(getItemCount(nStarTearId));
        const auto nFreeTime = getFreeTearTime();
        // Without a known time start is not called and the countdown is hidden; otherwise the
        // result of start decides.
        freeTear.mainWindow.setVisible(nFreeTime && freeTear.start(*nFreeTime));
        const int nBought = getStarTearsBought();
        // The price stands in the row of the next purchase: after 2 bought tears, row 3 is read.
        if (isTearFree()) child("text_cost").setText("免费");
        else if (const auto* pNext = data_manager->ItemData.getVipBuyData(nBought + 1)) child("text_cost").setText(text("X", pNext->buyCouponCost));
        if (const auto* pVip = data_manager->Vip.get_data(pPlayer->vipLevel)) child("text_bought").setText(text(nBought, "/", pVip->buyCouponCount));
    }

    // An unknown time counts as not free; a time equal to now() is already free.
    static bool isTearFree() {
        const auto nFreeTime = getFreeTearTime();
        return nFreeTime && *nFreeTime <= now();
    }

    // The free one, or one for diamonds.
    void getTear() {
        const auto onTear = [this](const auto& done) { if (done) sendEvent(AddMaoziInfo{{maoziGroupKey::button, btnTear.nIndex}, "获得星辰之泪", 1}); };
        // Tested before the VIP limit, so that a player who has used up his purchases can still
        // take the free tear.
        if (isTearFree()) return send(onGetFreeLottery{}, onTear);
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        const auto* pVip = pPlayer ? data_manager->Vip.get_data(pPlayer->vipLevel) : nullptr;
        if (!pVip) return;
        const int nBought = getStarTearsBought();
        // With a limit of 5, the fifth purchase passes as 4 < 5. At 5 bought nothing is sent, and
        // the notice tells that 0 are left.
        if (nBought < pVip->buyCouponCount) return send(onBuyLottery{}, onTear);
        showSimpleNotice(text("你当前Vip:", pPlayer->vipLevel, "级,可以兑换", pVip->buyCouponCount, "次,已兑换", nBought, "次,剩余", pVip->buyCouponCount - nBought, "次",
                              pPlayer->vipLevel < VIP_MAX_LEVEL ? ",升级Vip可以增加兑换次数哦!" : "."));
    }

    // Only the first piece of equipment and the first goods are looked at. If both are there, each
    // gets its notice and the slot ends with the goods, which are shown last.
    void showPrize(const rewardResult& won) {
        const auto show = [this](const itemLook& look, const std::string& strName, std::string_view strWhat, std::int64_t nCount, const std::string& strDetail) {
            sendEvent(AddMaoziInfo{{maoziGroupKey::button, btnDraw.nIndex}, text(strWhat, strName), nCount});
            prize.setVisible(true);
            prize.show(look);
            child("prize/text_name").setText(strName);
            child("prize/text_detail").setText(strDetail);
        };
        const auto& tItems = data_manager->ItemData;
        // The test for empty comes before the access to element 0; a missing list and an unknown
        // id both end as null and show nothing.
        if (const auto* pEquip = won.equip.empty() ? nullptr : tItems.getEquipData(won.equip[0].GoodsId)) show(lookOf(won.equip[0]), pEquip->name, "获得装备", 1, text("Lv.", pEquip->level));
        if (const auto* pGoods = won.prop.empty() ? nullptr : tItems.getGoodsData(won.prop[0].GoodsId))
            show({.strIcon = pGoods->goodsIcon}, pGoods->goodsName, "获得", won.prop[0].Number, text(won.prop[0].Number, "个"));
    }

    // These are initialised before the constructor's body runs, which already hangs the clicks on
    // them.
    widget btnTear = child("bt_tear"), btnDraw = child("bt_draw");
    uiVipLevelItem vipLevel{*this, "node_vip"};
    uiEquipSlot prize{*this, child("prize"), {.strStrength = "", .strStones = "", .strHint = ""}};
    countdown freeTear{*this, child("text_countdown"), freeTearWords};
    lastingWindow<> preview{*this, "uiFeicuiGpWindow"};
    sceneObject scene;
};

} // namespace

void addWonderLandWindow(classTable& tClasses) { tClasses.add<uiWonderLandWindow>(); }
