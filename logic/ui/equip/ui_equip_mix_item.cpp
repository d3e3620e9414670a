/*
 * Builds the tab that tries to wake or raise a piece's second godly attribute. updateView puts the
 * state before and after a success side by side, with the price and with the chance, which counts
 * the lucky stone. onMix sends the try, and its reply decides whether the picked stone is dropped.
 * pickGoodsId and bUsed carry the stone through this: pick() clears bUsed, onMix sets it, and the
 * reply reads it.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/costs.h"
#include "logic/data/player/checks.h"
#include "logic/network/equip.h"
#include "logic/text/text.h"
#include "logic/ui/equip/ui_equip_panels.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/equip_words.h"

namespace {

// Wakes the second godly attribute of a piece, and raises it. A try may fail and costs the same; a lucky stone helps.
class uiEquipMixItem final : public uiEquipPanel {
public:
    uiEquipMixItem(uiPart& owner, widget node) : uiEquipPanel("ui_equip_mix_item", owner, node) {
        onClick(base("Button_4"), &uiEquipMixItem::onMix);
        onClick(base("Button_3_1"), &uiEquipMixItem::onLuckyStone);
        onClick(base("Button_1"), [] { sendEvent(ShowHelpInfo{"enchant"}); });
        onEvent<FinishStoneChoose>([this](const auto& chosen) {
            if (chosen.eItemType == EIT_LUCKY_STONE_CHOOSE && chosen.nItemId > 0) pick(static_cast<int>(chosen.nItemId));
        });
    }

private:
    void updateView(const equipRecord& piece, const equipRow&) override {
        const auto& tGodly = piece.GodlyData;
        const godlyEntry main = tGodly.empty() ? godlyEntry() : tGodly[0];
        // A piece without a second attribute previews the one that the table gives for its
        // position and main attribute, so the two texts below differ by one level of that
        // attribute.
        const godlyEntry vice = tGodly.size() > 1 ? tGodly[1] : godlyEntry{data_manager->ItemData.getViceGodlyData(piece.Position, main.godlyId)};
        const auto strMain = godlyLine(main.godlyId, main.godlyLevel);
        base("Text_3_0").setText(text("融合前：", strLineBreak, strMain, godlyLine(vice.godlyId, vice.godlyLevel)));
        base("Text_3").setText(text("融合后：", strLineBreak, strMain, godlyLine(vice.godlyId, vice.godlyLevel + 1)));

        const auto* stone = data_manager->ItemData.getGoodsData(pickGoodsId);
        base("Button_3_1/Image_4").showImage(stone ? std::optional(stone->goodsIcon) : std::nullopt);
        base("zhiyename2_0_0_0").setText(stone ? stone->goodsTip : "成功率增加0%");
        // The rate is a fraction: 0.25 gives 25, for the text and the bar alike.
        const double fPercent = getMixRate(data_manager->ItemData, tGodly, pickGoodsId) * 100;
        base("Text_5").setText(text("成功率：", fPercent, "%"));
        base("LoadingBar_2").setPercent(fPercent);

        // At the top there is no next price, and the last one stays.
        if (const auto price = getMixCost(data_manager->ItemData, tGodly); price != cost()) needed = price;
        if (const auto* crystal = data_manager->ItemData.getGoodsData(nMixCrystalId)) {
            base("zhiyename2_0_0").setText(crystal->goodsName);
            base("Button_3/Image_5").setImage(crystal->goodsIcon);
        }
        showNeed(base("zhiyename2_0"), needed.nGoodsNum, getItemCount(nMixCrystalId));
        showNeed(base("zhiyename2"), needed.nGold, getGold());
    }
    // Just enough counts as enough: 5/5 is green, while 5/4, with 5 needed and 4 held, is red.
    static void showNeed(widget txtNeed, std::int64_t nNeed, std::int64_t nHeld) {
        txtNeed.setText(text(nNeed, "/", nHeld));
        txtNeed.setTextColour(nHeld >= nNeed ? textColour{0, 255, 0} : textColour{255, 0, 0});
    }

    void pick(int nGoodsId) {
        pickGoodsId = nGoodsId, bUsed = false;
        refresh();
    }
    // A tap takes a picked stone off again; without one it opens the chooser.
    void onLuckyStone() {
        if (pickGoodsId > 0) pick(0);
        else sendEvent(OpenStoneChooseWindow{EIT_LUCKY_STONE_CHOOSE});
    }

    void onMix() {
        if (!getPiece() || gNetwork->isUnderWay(onEquipMix{id})) return;
        // Set before sending, so that a choice made while the reply is awaited can clear it.
        bUsed = true;
        // won holds two answers: whether a result came at all, and inside it whether the try
        // succeeded. Without a result the stone stays picked.
        send(onEquipMix{id, pickGoodsId}, [this, asked = id](const auto& won) {
            if (!won) return;
            // If stone 7 is sent and the player picks 8 before the reply, pick(8) has cleared
            // bUsed and 8 stays. Otherwise the pick is emptied, after a failed try too.
            if (bUsed) pick(0);
            else refresh();
            // The tab may show another piece by now, and the notice would seem to be about that
            // one.
            if (asked == id) showSimpleNotice(*won ? "附魔成功！" : "附魔失败！");
        });
    }

    widget base(std::string_view strName) const { return child(text("ui_zbxq_ccbase/", strName)); }

    int pickGoodsId = 0;                                     // the lucky stone of the next try, whichever piece it is for
    bool bUsed = false;                                      // a try with it is under way, and no other was chosen since
    cost needed;
};

} // namespace

owned<uiEquipPanel> makeMixItem(uiPart& owner, widget node) { return makeOwned<uiEquipMixItem>(owner, node); }
