/*
 * One dialog with several panels, of which one at most is shown. setItem picks the panel by the
 * type of the goods, and showConfirmationWindow puts a question in it. Upgrades and openings are
 * sent to the server, and the reply tells the gain in floating lines and refreshes the dialog.
 * Replies may come when something else is shown, so they carry their own copy of the id and check
 * what is on view. The panel must be set before the window is shown.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/item_data.h"
#include "logic/data/item/stone_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/bag.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "logic/ui/frame/frame_window.h"
#include "logic/ui/shared/access.h"

namespace {

// The main scene's dialog: goods, which may be upgraded or used in it, and questions with one button.
class uiCommonNoticeWindow final : public uiItemDisplay {
public:
    uiCommonNoticeWindow() : uiItemDisplay("ui_common_notice_window", "ui_ty_tishikuang.csd") {
        for (const auto& panel : {simple, plain.node, stone.node, treasure.node, confirmation}) panel.setVisible(false);
        onClick({"", "bt_all_close", "ptts/bt_queding", "wpxq/bt_queding"}, [this] { setVisible(false); });
        onClick({"bssj/Button_1"}, [this] { chooseMore(false); });
        onClick({"bssj/Button_2"}, [this] { chooseCount(std::max<std::int64_t>(selCount - 1, 0)); });
        onClick({"bssj/Button_3"}, [this] { chooseMore(true); });
        onClick({"bssj/bt_sjbs"}, &uiCommonNoticeWindow::onUpgradeStone);
        onClick({"wpsy/bt_dkyg", "wpsy/bt_dkyg_0"}, [this] { openTreasure(1); });
        onClick({"wpsy/bt_dkqb"}, [this] { openTreasure(itemNum); });
        onClick({"kszd/bt_confirm"}, &uiCommonNoticeWindow::onConfirm);
        onEvent(&uiCommonNoticeWindow::showConfirmationWindow);
        // The text of the gem panel quotes the gold and gems held, so it is written anew when the
        // player's data change; the chosen count stays.
        onEvent<UpdatePlayerAttrData>([this](const auto&) { if (shownPanel == stone.node) chooseCount(selCount); });
    }

    // Without a panel there is nothing to see.
    void setVisible(bool bShow) override {
        // Forgetting the panel also makes isShowing false for replies that come after closing.
        if (!bShow) setNoticeMode({});
        uiItemDisplay::setVisible(bShow && shownPanel);
    }

    // Prepares the panel but doesn't open the window; that is left to setVisible. For goods
    // without a row no panel is set, so the window can't be opened for them.
    void setItem(const ShowItemInfo& item) override {
        itemId = static_cast<int>(item.nItemId.value_or(0));
        // A missing number counts as one piece.
        itemNum = item.nItemNum.value_or(1);
        setNoticeMode({});
        const auto* row = data_manager->ItemData.getGoodsData(itemId);
        if (!row) return;
        const bool bUsable = row->goodsType >= EGT_BOSS_TICKET && row->goodsType <= 6;
        // Gems are tested first, then the range of usable types; all else gets the plain panel. Of
        // the three, the usable goods alone show their number beside the name.
        const auto& panel = row->goodsType == EGT_STONE ? stone : bUsable ? treasure : plain;
        panel.txtName.setText(bUsable ? text(row->goodsName, " ", itemNum, "个") : row->goodsName);
        panel.imgIcon.setImage(row->goodsIcon);
        panel.txtTip.setText(row->goodsTip);
        setNoticeMode(panel.node);
        // A new gem starts with nothing chosen, which also writes its cost text.
        if (row->goodsType == EGT_STONE) chooseCount(0);
        // Type 3 has a single button that opens one; other goods offer one or all. The buttons
        // belong to the panel for usable goods, so setting them has no visible effect on the
        // others.
        const bool bOneOnly = row->goodsType == 3;
        child("wpsy/bt_dkyg_0").setVisible(bOneOnly);
        child("wpsy/bt_dkyg").setVisible(!bOneOnly);
        child("wpsy/bt_dkqb").setVisible(!bOneOnly);
    }

private:
    struct goodsPanel { widget node, txtName, imgIcon, txtTip; };
    goodsPanel panelOf(const std::string& strPanel, std::string_view strName, std::string_view strIcon, std::string_view strTip) const {
        return {child(strPanel), child(text(strPanel, "/", strName)), child(text(strPanel, "/", strIcon)), child(text(strPanel, "/", strTip))};
    }

    // The old panel is hidden before the new one is shown, so passing the same panel again leaves
    // it visible. An empty widget means no panel.
    void setNoticeMode(widget panel) {
        shownPanel.setVisible(false);
        shownPanel = panel;
        shownPanel.setVisible(true);
    }
    // Both must match: the panel alone may by now show other goods, and the id alone may be left
    // from a dialog since closed.
    bool isShowing(const goodsPanel& panel, int nGoodsId) const { return shownPanel == panel.node && itemId == nGoodsId; }
    // Each call gives a fresh key, so the lines of a new gain replace those still waiting from the
    // last.
    maoziGroupKey nextGroup() { return {maoziGroupKey::goods, ++maoziCorde}; }

    // ---- Gems: some of one kind, and gold, become one of the next.

    // How many the held gems and the gold pay for. What costs nothing sets no limit, but nothing is free.
    struct upgradeLimits { std::int64_t stoneMax = 0, goldMax = 0; };
    // Counts upgrades, not gems: 7 gems at 3 each pay for 2, and 5000 gold at 1000 for 5, so the
    // caller settles on 2. A missing recipe or player, or a recipe with no cost at all, gives 0
    // for both.
    upgradeLimits getLimits() const {
        const auto* recipe = data_manager->StoneData.getStoneDataById(itemId);
        const auto* player = data_manager->PlayerAttrData.getMainPlayerData();
        if (!recipe || !player || (recipe->uplevelCostCount <= 0 && recipe->uplevelCostGold <= 0)) return {};
        const auto paid = [](std::int64_t nHeld, std::int64_t nCost) { return nCost > 0 ? nHeld / nCost : std::numeric_limits<std::int64_t>::max(); };
        return {paid(getItemCount(recipe->uplevelCostStoneId), recipe->uplevelCostCount), paid(player->userGold, recipe->uplevelCostGold)};
    }

    // Says why nothing can be chosen, the highest level first, then what is lacking. Otherwise it
    // adds one or takes the maximum; with 2 chosen and 2 affordable, one more stays at 2.
    void chooseMore(bool bAll) {
        const auto* row = data_manager->ItemData.getGoodsData(itemId);
        if (!row || row->nextLevelId == 0) return showSimpleNotice("宝石已最高级");
        const auto [stoneMax, goldMax] = getLimits();
        if (stoneMax == 0 && goldMax == 0) return showSimpleNotice("金币和宝石不足");
        if (stoneMax == 0) return showSimpleNotice("宝石数量不足");
        if (goldMax == 0) return showSimpleNotice("金币不足");
        const auto maxCount = std::min(stoneMax, goldMax);
        chooseCount(bAll ? maxCount : std::min(selCount + 1, maxCount));
    }

    // Stores the number of upgrades and writes their full price: 2 upgrades at 3 gems and 1000
    // gold show 6 gems and 2000 gold next to what is held. It sets no limit itself, so callers
    // must pass a count within range.
    void chooseCount(std::int64_t nCount) {
        selCount = nCount;
        child("bssj/text_sjxh_0").setText(selCount);
        const auto* recipe = data_manager->StoneData.getStoneDataById(itemId);
        const auto* player = data_manager->PlayerAttrData.getMainPlayerData();
        const auto* stoneRow = recipe ? data_manager->ItemData.getGoodsData(recipe->uplevelCostStoneId) : nullptr;   // none for the highest
        // Without a recipe or player data the old price must not stay on view.
        if (!stoneRow || !player) return child("bssj/text_sjxhsm").setText("");
        child("bssj/text_sjxhsm").setText(text(stoneRow->goodsName, " x ", selCount * recipe->uplevelCostCount, " (当前拥有 ", getItemCount(recipe->uplevelCostStoneId), ") ", strLineBreak,
                                               "金币 ", selCount * recipe->uplevelCostGold, " (当前拥有 ", player->userGold, ")"));
    }

    void onUpgradeStone() {
        if (selCount == 0) return showSimpleNotice("未选择要升级的宝石!");
        // The gem and the count are copied, because the player may pick another before the reply
        // arrives.
        send(onStoneUplevel{itemId, static_cast<int>(selCount)}, [this, nStone = itemId, nCount = selCount](const auto& done) {
            if (!done.bSaid) return;                                 // nobody knows: he is asked for a new login
            if (!done) return showSimpleNotice("宝石合成失败！");
            const auto* row = data_manager->ItemData.getGoodsData(nStone);
            const auto* next = row ? data_manager->ItemData.getGoodsData(row->nextLevelId) : nullptr;
            if (!next) return;
            sendEvent(AddMaoziInfo{nextGroup(), next->goodsName, nCount});
            // The dialog moves on to the gem just made, with its new total, if it still shows the
            // old gem or already shows the new one. Any other content is left alone.
            if (isShowing(stone, nStone) || isShowing(stone, next->goodsId)) setItem({EIT_GOODS, next->goodsId, getItemCount(next->goodsId)});
        });
    }

    // ---- Goods to be used

    // He has opened them once more meanwhile.
    void showRest() {
        if (const auto nLeft = getItemCount(itemId); nLeft > 0) setItem({EIT_GOODS, itemId, nLeft});
        else setVisible(false);
    }

    void openTreasure(std::int64_t nCount) {
        if (itemId <= 0) return;
        // The closing action is taken at the click, not at the reply, so that it applies to the
        // dialog as it was then.
        send(onUseBagProp{itemId, static_cast<int>(nCount)}, [this, nGoodsId = itemId, close = closing()](const auto& won) {
            if (!won) return;
            sendEvent(AddMaoziInfoOfReward{nextGroup(), *won});
            // Must come before the check: if it closes the dialog, no panel is left and showRest
            // is skipped. A dialog opened again for the same goods stays and gets the number still
            // held.
            close();
            if (isShowing(treasure, nGoodsId)) showRest();
        });
    }

    // ---- Questions

    void showConfirmationWindow(const ShowConfirmationWindow& asked) {
        // Indexed by the kind of title; the size follows the last kind, so a kind added after it
        // needs a larger array. A blank entry hides the title image, and a question without a kind
        // is treated as ECTT_NORMAL.
        constexpr std::array<std::string_view, ECTT_BOSS_INSPIRE + 1> tTitles{"", "", "ui_ty_012", "ui_ty_008", "ui_ty_007", "ui_ty_009", "ui_ty_010", "ui_ty_011", "ui_ty_013", ""};
        child("kszd/Text_3").setText(asked.strText);
        child("kszd/Text_6").setText(asked.strVipText);
        const auto strTitle = nameAt(tTitles, asked.eTitle.value_or(ECTT_NORMAL));
        child("kszd/ui_ty_010_1").showImage(strTitle.empty() ? std::nullopt : std::optional<std::string>(strTitle));
        // Replaces the function of an earlier question, so a new one drops the old unanswered.
        confirmFunc = asked.onConfirm;
        setNoticeMode(confirmation);
        setVisible(true);
    }

    // The function may ask the next question, which then stays.
    void onConfirm() {
        if (!confirmFunc) return;
        // The function is copied before the call, since a next question asked from within it
        // overwrites confirmFunc while it still runs.
        const auto close = closing(), confirmed = confirmFunc;
        confirmed();
        close();
    }

    goodsPanel plain = panelOf("wpxq", "text_bsdj_0", "ui_bb_010_3/Image_4", "text_sjxhsm_0");
    goodsPanel stone = panelOf("bssj", "text_bsdj", "ui_bb_010_3/Image_4", "text_sjxhsm_0");
    goodsPanel treasure = panelOf("wpsy", "Text_1", "ui_bb_010_9/Image_6", "Text_2");
    widget confirmation = child("kszd"), simple = child("ptts");       // nothing shows the simple one, a text and a button

    widget shownPanel;
    int itemId = 0;
    // selCount is the number of upgrades chosen, not the number of gems they use up.
    std::int64_t itemNum = 0, selCount = 0;
    action confirmFunc;
    std::int64_t maoziCorde = 0;         // counts the bursts of floating texts
};

} // namespace

void addCommonNoticeWindow(classTable& tClasses) { tClasses.add<uiCommonNoticeWindow>(); }
