/*
 * Runs the mall: offers that the server sends, bought singly or all at once or exchanged for
 * others, and a second page that sells gold. Requests go through sendAndWait, which counts the
 * open ones in nAwaited, and the purchases refuse to start while that is above zero. Each answer
 * about offers replaces store and refills the slots, and later requests are built from store. The
 * renewal countdown starts in the constructor and again whenever it ends.
 */
#include "logic/data/data_manager.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/mall_rules.h"
#include "logic/data/shop/vip.h"
#include "logic/network/shop.h"
#include "logic/text/text.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/kit/ui_tabs.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/ui_equip_slot.h"
#include "logic/ui/shared/ui_vip_level_item.h"

#include <deque>

namespace {

// By the tenths of the price that are left.
constexpr std::array<std::string_view, 9> tDiscounts{"", "ui_sc_027", "", "ui_sc_028", "", "ui_sc_029", "", "", "ui_sc_030"};

// One offer of the mall. A tap on its picture tells what it is.
class uiShopItem final : public uiPart {
public:
    uiShopItem(uiPart& owner, widget node) : uiPart("uiShopItem", owner, node) {
        // Equipment on offer isn't owned yet, so its id is that of a table row, as EIT_UNGET_EQUIP
        // expects.
        onClick({"picture"}, [this] { showItemInfo(offer.itemType == EQUIP_TYPE ? EIT_UNGET_EQUIP : EIT_GOODS, offer.itemId); });
        // A slot stays hidden until an answer brings an offer for it.
        setVisible(false);
    }

    void setOffer(const marketOffer& shown) {
        offer = shown;
        const auto& tItems = data_manager->ItemData;
        // At most one of the two pointers is set, by the type of the offer. If neither is, the
        // slot shows no icon and an empty name.
        const auto* pEquip = offer.itemType == EQUIP_TYPE ? tItems.getEquipData(offer.itemId) : nullptr;
        const auto* pGoods = offer.itemType == GOODS_TYPE ? tItems.getGoodsData(offer.itemId) : nullptr;
        picture.show(pEquip ? lookOf(*pEquip) : itemLook{.strIcon = pGoods ? pGoods->goodsIcon : "", .nQuality = GREEN});
        child("text_name").setText(pEquip ? pEquip->name : pGoods ? pGoods->goodsName : "");
        child("text_level").showText(pEquip ? std::optional(text("Lv.", pEquip->level)) : std::nullopt);
        child("text_count").setText(pEquip ? "" : text(offer.itemNumber));
        // The discount is the index: 1 gives ui_sc_027 and 3 gives ui_sc_028, while an empty entry
        // such as 2 hides the badge.
        const auto strDiscount = nameAt(tDiscounts, offer.discount);
        child("image_discount").showImage(strDiscount.empty() ? std::nullopt : std::optional<std::string>(strDiscount));
        child("image_price").setImage(offer.priceType == 1 ? "ui_qianghua_030" : "ui_sc_022");
        child("text_price").setText(offer.price());
    }

private:
    marketOffer offer;
    uiEquipSlot picture{*this, child("picture"), {.strStrength = "", .strStones = "", .strHint = ""}};
};

// A list can cost gold and diamonds at once, so both sums have to be covered. If both fall short,
// the notice speaks of gold only.
bool isPayable(const std::vector<marketOffer>& tOffers) {
    const auto [nGold, nMoney] = getPrice(tOffers);
    const bool bGold = isGoldEnough(nGold), bMoney = isMoneyEnough(nMoney);
    if (!bGold || !bMoney) showSimpleNotice(bGold ? "钻石不足" : "金币不足");
    return bGold && bMoney;
}

std::string renewalWords(std::int64_t nSeconds) {
    const auto left = toDatetime(static_cast<double>(nSeconds));
    return text(left.nHour, "小时", left.nMinute, "分", static_cast<int>(left.nSecond), "秒");
}

// The mall: on one page what the server has chosen for the player, anew at noon and at midnight; on the other gold for diamonds.
//
// While an answer is awaited, nothing else is sold: nobody knows yet what there will be, and for which price.
class uiShopWindow final : public uiWindow {
public:
    uiShopWindow() : uiWindow("uiShopWindow", "ui_shop.csd") {
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"shop"}); });
        for (std::size_t k = 0; k < nSlots; ++k) {
            // The layout counts from 1, the slots from 0: slot 0 is offer_1. The handler takes k
            // by value, so each button keeps its own index.
            const auto strNode = text("page_goods/offer_", k + 1);
            tSlots.emplace_back(*this, child(strNode));
            onClick({strNode + "/bt_buy"}, [this, k] { buy(k); });
        }
        onClick({"page_goods/bt_buy_all"}, &uiShopWindow::buyAll);
        onClick({"page_goods/bt_refresh"}, &uiShopWindow::refresh);
        onClick(btnGold, &uiShopWindow::buyGold);
        onAny<UpdatePlayerAttrData>(&uiShopWindow::updateView);
        renewal.ended = [this] { onRenewal(); };
        startRenewal();
    }

private:
    void onShow() override {
        updateView();
        tabs.choose(0);
        // Asks anew at each showing. Until the answer comes, the slots keep the offers of the last
        // one.
        sendForOffers(onGetStore{});
    }

    void showPage() {
        const bool bGoods = tabs.getChosen() == 0;
        child("page_goods").setVisible(bGoods);
        child("page_gold").setVisible(!bGoods);
        // The coins are animated only while the gold page is chosen.
        for (const auto* strCoins : {"page_gold/coins_1", "page_gold/coins_2"}) child(strCoins).showLoop(!bGoods);
    }

    // ---- Goods

    template <class Request, class F> void sendAndWait(Request request, F onAnswer) {
        // A counter and not a flag, because onShow and onRenewal send without looking whether an
        // answer is due. With two requests open, the first answer lowers it to 1 and selling stays
        // locked until the second.
        ++nAwaited;
        send(std::move(request), [this, onAnswer](const auto& answer) {
            // Lowered before the answer is tested, so a failed request unlocks the mall as well.
            // onAnswer runs only for an answer that holds a value.
            --nAwaited;
            if (answer) onAnswer(*answer);
        });
    }
    template <class Request> void sendForOffers(Request request) {
        sendAndWait(std::move(request), [this](const storeData& answer) {
            store = answer;
            child("page_goods/text_luck").setText(text("幸运值：", store->consumeMoney, "%"));
            for (std::size_t k = 0; k < nSlots; ++k) {
                // With four offers the slots 0 to 3 are filled, and 4 and 5 are hidden.
                tSlots[k].setVisible(k < store->marketData.size());
                if (k < store->marketData.size()) tSlots[k].setOffer(store->marketData[k]);
            }
        });
    }
    // Whether there is something to sell now. Offers that never came are asked for again.
    bool isOpen() {
        // While a request is open this returns at once, so repeated taps don't ask for the offers
        // again.
        if (nAwaited > 0) return false;
        if (!store) sendForOffers(onGetStore{});
        return store.has_value();
    }

    void buy(std::size_t k) {
        // The order of the tests matters: store may be read only after isOpen has found it filled,
        // and k has to be within the offers before one is taken.
        if (isOpen() && k < store->marketData.size() && isPayable({store->marketData[k]})) sendForOffers(onMarketBuy{store->marketData[k]});
    }
    void buyAll() {
        if (isOpen() && isPayable(store->marketData)) sendForOffers(onMarketBuyAll{store->marketData});
    }
    void refresh() {
        if (!isOpen()) return;
        const auto nCost = getMarketRefreshCost(*store);
        // A renewal or another request can begin while the question is on the screen, so isOpen is
        // asked once more on confirmation. The request then carries store as it is at that moment.
        if (checkMoney(nCost)) confirm(text("刷新将花费", nCost, "钻石"), [this] { if (isOpen()) sendForOffers(onMarketRefresh{*store}); });
    }

    void startRenewal() { renewal.start(getMallRenewal(now())); }
    void onRenewal() {
        // Restarted first and regardless of visibility, so the next renewal is timed even when
        // nobody looks. A hidden window sends nothing, since onShow fetches the offers anyway.
        startRenewal();
        updateView();                        // with a new day the gold is cheap again
        if (isVisible()) sendForOffers(onMarketAutoRefresh{});
    }

    // ---- Gold, and the player's wealth above both pages

    // What is left for today, and what the next purchase costs and brings.
    int getGoldLeft() const {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        const auto* pVip = pPlayer ? data_manager->Vip.get_data(pPlayer->vipLevel) : nullptr;
        // With 5 purchases allowed and 3 made, 2 are left. The result never falls below 0, and
        // without a player or a VIP row it is 0, which hides the button.
        return pVip ? std::max(pVip->buySilverCount - data_manager->PlayerAttrData.getBuyCoinNumber(), 0) : 0;
    }
    // The table is read by the number of the purchase: after two of them the third row tells the
    // price. Without such a row the result is null, and callers test for that.
    const vipBuyRow* getNextGold() const { return data_manager->ItemData.getVipBuyData(data_manager->PlayerAttrData.getBuyCoinNumber() + 1); }

    void updateView() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer) return;
        vipLevel.setLevel(pPlayer->vipLevel);
        child("text_gold").setText(pPlayer->userGold);
        child("text_money").setText(pPlayer->userMoney);
        if (const auto* pVip = data_manager->Vip.get_data(pPlayer->vipLevel)) child("page_gold/text_allowed").setText(text("您是VIP", pPlayer->vipLevel, "可以购买金币", pVip->buySilverCount, "次"));
        const auto* pNext = getNextGold();
        // Without a next purchase in the table, gain and cost are hidden rather than left at old
        // values.
        child("page_gold/text_gain").showText(pNext ? std::optional(text(pNext->coinNumber)) : std::nullopt);
        child("page_gold/text_cost").showText(pNext ? std::optional(text("购买花费", pNext->needMoney, "钻石")) : std::nullopt);
        child("page_gold/text_left").setText(text("剩余购买次数：", getGoldLeft()));
        btnGold.setVisible(getGoldLeft() > 0);
    }

    void buyGold() {
        const auto* pNext = getNextGold();
        if (nAwaited > 0) return;
        // The button is hidden at 0 left, but purchases may remain without a row that prices the
        // next one; both cases end in the same notice.
        if (getGoldLeft() == 0 || !pNext) return showSimpleNotice("次数不足");
        if (checkMoney(pNext->needMoney)) confirm(text("购买花费", pNext->needMoney, "钻石"), [this] {
            // The answer is the amount of gold gained, which is announced over this window. The
            // totals are redrawn on UpdatePlayerAttrData.
            sendAndWait(onBuyGold{}, [this](std::int64_t nGold) { sendEvent(AddMaoziInfo{{maoziGroupKey::window, mainWindow.nIndex}, "获得金币", nGold}); });
        });
    }

    static constexpr std::size_t nSlots = 6;
    // A deque, because emplace_back leaves its earlier elements where they are, and the click
    // handler of each item holds a pointer to that item.
    std::deque<uiShopItem> tSlots;
    std::optional<storeData> store;          // as the last answer told it
    int nAwaited = 0;
    widget btnGold = child("page_gold/bt_buy");
    uiTabs tabs{*this, {"tab_goods", "tab_gold"}, [this] { showPage(); }};
    uiVipLevelItem vipLevel{*this, "node_vip"};
    countdown renewal{*this, child("page_goods/text_renewal"), renewalWords};
};

} // namespace

void addShopWindow(classTable& tClasses) { tClasses.add<uiShopWindow>(); }
