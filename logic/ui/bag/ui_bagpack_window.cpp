/*
 * Shows the bag page and leads between its tools. A wish for certain pieces is parked in nextView,
 * the first tab is chosen, and the tab callback runs updateView, which takes the wish out and
 * fills the grid. The batch sale, filter, melting and forging windows get this page as a uiBagPage
 * and come back through viewEquipment, sell, onMelting and onForging. One grid serves both tabs,
 * so the chosen tab decides what a refresh may draw.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/bag_rules.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/player/prop_data.h"
#include "logic/data/shop/vip.h"
#include "logic/events/player.h"
#include "logic/network/bag.h"
#include "logic/text/text.h"
#include "logic/ui/bag/bag_page.h"
#include "logic/ui/kit/pooled_list.h"
#include "logic/ui/kit/ui_tabs.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/bottom_menu_bar.h"
#include "logic/ui/shared/top_player_attr_window.h"
#include "logic/ui/shared/ui_common_item_grid.h"

namespace {

// The bag: on one tab the pieces that nobody wears, with the tools that keep them in order, on the other one all goods. Whatever
// changes the pieces brings the whole bag back.
class uiBagPackWindow final : public uiBagPage {
public:
    uiBagPackWindow() : uiBagPage("uiBagPackWindow", "ui_beibao.csd") {
        onClick({"ui_bb_kzbb"}, &uiBagPackWindow::onPadd);
        onClick({"ui_bb_plmc"}, [this] { uiBatchsell.open(); });
        onClick({"ui_bb_zbsx"}, [this] { uiFilter.open(); });
        onClick({"ui_bb_zbrl"}, [this] { onMelting(); });
        onClick({"ui_bb_zbdz"}, [this] { onForging(); });
        onClick({"ui_bb_help"}, [] { sendEvent(ShowHelpInfo{"backpack"}); });
        // This event turns to the pieces from either tab. The two below redraw just the tab they
        // concern, so a change in the goods does not pull the player away from the pieces, nor the
        // other way round.
        onEvent<UpdateBagShow>([this](const auto&) { viewEquipment(); });
        onEvent<UpdateEquipItemInfo>([this](const auto&) { if (isEquipTab()) viewEquipment(); });
        onEvent<UpdatePropItemInfo>([this](const auto&) { if (!isEquipTab()) updateView(); });
    }

    // The tools lie over the page, so they are closed when it hides; otherwise one could still be
    // open when the page comes back.
    void setVisible(bool bShow) override {
        uiPage::setVisible(bShow);
        bottomBar.setVisible(bShow);
        if (bShow) return;
        for (auto* tool : {&uiForging, &uiMelting, &uiFilter, &uiBatchsell}) tool->close();
    }

    // The mask is worked out anew on each tick from what is open, so no tool has to report that it
    // opened or closed.
    void tick(tickTime) override {
        dotMelting.setVisible(checkBagHint());
        mask.setVisible(uiBatchsell.isOpen() || uiFilter.isOpen() || uiMelting.isOpen() || uiForging.isOpen());
    }

    void viewEquipment(const bagView& wanted = {}) override {
        // Must be set before the tab is chosen, because the tab callback runs updateView, which
        // uses nextView up.
        nextView = wanted;
        tabs.choose(0);
    }

    void sell(std::optional<int> nQuality) override {
        const auto tellSale = [](const reply<saleResult>& sold) {
            if (sold) showSimpleNotice(text("共卖出", sold->nCount, "件，获得金币", sold->coin, sold->elites > 0 ? text("，强化精华", sold->elites) : ""));
        };
        // An empty optional asks for the sale of the lower four. It is tested for presence and not
        // for its value, so a quality numbered 0 would still count as a quality.
        if (nQuality) send(onBatchSell{*nQuality}, tellSale);
        else send(onAllSell{}, tellSale);
    }

    void onMelting() override {
        uiMelting.open();
        uiForging.close();
    }
    void onForging() override {
        uiForging.open();
        uiMelting.close();
    }

private:
    void onShow() override { viewEquipment(); }
    bool isEquipTab() const { return tabs.getChosen() == 0; }

    void updateView() {
        for (const auto part : tEquipParts) part.setVisible(isEquipTab());
        // The exchange leaves a default view behind. After a look at the blue pieces, a change to
        // the goods and back lists all pieces again.
        isEquipTab() ? showEquipment(std::exchange(nextView, {})) : showItems();
    }

    // The places of the whole bag, whatever is listed; more when it holds more than it should.
    void showEquipment(const bagView& shown) {
        auto tPieces = idsOf(data_manager->EquipData.getBagData(shown.eFilter, shown.nValue), &equipRecord::EquipmentId);
        const auto nBagSize = static_cast<std::size_t>(data_manager->PlayerAttrData.getBagSize());
        txtTitle.setText(shown.strTitle);
        // Written before the resize below, which adds empty places to tPieces and would spoil the
        // count.
        txtCount.setText(text(tPieces.size(), "/", nBagSize));
        // Rounds up to whole lines of five. With 23 pieces and 52 places, (52 + 4) / 5 * 5 gives
        // 55 cells; with 57 pieces in a bag of 50 it gives 60, so surplus pieces stay in sight.
        tPieces.resize((std::max(tPieces.size(), nBagSize) + nInLine - 1) / nInLine * nInLine);
        itemGrid.show(std::move(tPieces), [](uiCommonItemGrid& cell, equipId id) {
            if (id == equipId::none) cell.setItemEmpty();
            else cell.setItemData(EIT_BAG_EQUIP, static_cast<std::int64_t>(id));
        });
    }
    void showItems() {
        txtTitle.setText("所有物品");
        itemGrid.show(data_manager->PropData.getData(), [](uiCommonItemGrid& cell, const propStack& stack) { cell.setItemData(EIT_GOODS, stack.GoodsId, stack.Number); });
    }

    // The VIP level says how often the bag may grow.
    void onPadd() {
        const auto& player = data_manager->PlayerAttrData;
        const auto* pPlayer = player.getMainPlayerData();
        if (!pPlayer) return;
        constexpr int nPlaces = bagPaddDefaultNumber, nMoney = bagPaddNeedMoney;
        const int nVip = pPlayer->vipLevel, nLeft = player.getCanPaddNumber();
        // Tested before the money: with no purchase left the player is led to the charge window,
        // whatever he owns.
        if (nLeft == 0) return confirm(usedUpText(nVip), showChargeWindow);
        if (!checkMoney(nMoney)) return;
        confirm(text("购买一次可以增加", nPlaces, "个背包空间，需要花费", nMoney, "钻石，是否扩充背包？（您当前是VIP", nVip, "，还可以扩充", nLeft, "次）"), onBagExpand{});
    }
    static std::string usedUpText(int nVip) {
        const auto allowed = [](int nLevel) {
            // A level without a row in the VIP table reads as 0 purchases.
            const auto* pVip = data_manager->Vip.get_data(nLevel);
            return text("VIP", nLevel, ",可以购买", pVip ? pVip->backpackExpansion : 0, "次");
        };
        const auto strOwn = text("你是", allowed(nVip), "(已用完)");
        // At the highest level there is no next one to name, so the text ends after the player's
        // own allowance.
        return nVip >= VIP_MAX_LEVEL ? strOwn : text(strOwn, strLineBreak, "下一级", allowed(nVip + 1), strLineBreak, "你是否要充值提升VIP等级?");
    }

    // Used both for the columns of the grid and for the rounding in showEquipment; the two must
    // agree or the last line would not be full.
    static constexpr std::size_t nInLine = 5;
    // Shown on the tab of the pieces and hidden on that of the goods, by updateView.
    const widget tEquipParts[6]{child("ui_bb_kzbb"), child("ui_bb_rongliang"), child("ui_bb_plmc"), child("ui_bb_zbsx"), child("ui_bb_zbrl"), child("ui_bb_zbdz")};
    widget txtTitle = child("Text_1"), txtCount = child("ui_bb_rongliang/Text_7"), dotMelting = child("ui_bb_zbrl/node_hongdian"), mask = child("ui_bb_bmask");
    bagView nextView;                                            // for one look at the pieces only
    uiTabs tabs{*this, {"ui_bb_zbpage", "ui_bb_wppage"}, [this] { updateView(); }};
    pooledList<uiCommonItemGrid> itemGrid{*this, {.strScroll = "ui_bb_slotsbase", .strFirst = "ui_bb_slot1", .nPool = 25, .nShown = 4, .nColumns = nInLine, .nItemSize = 125}};
    uiTopPlayerAttrWindow topBar{*this, "ProjectNode_1"};
    uiBottomMenuBar bottomBar{*this, "ui_bb_di"};
    subWindow<> uiBatchsell{*this, [this] { return makeBatchsellWindow(*this); }}, uiFilter{*this, [this] { return makeFilterWindow(*this); }};
    subWindow<> uiMelting{*this, [this] { return makeMelting(*this); }}, uiForging{*this, [this] { return makeForging(*this); }};
};

} // namespace

void addBagPackWindow(classTable& tClasses) { tClasses.add<uiBagPackWindow>(); }
