/*
 * Shows the forge's offers in slots, the chosen one in detail on a card, and sends the requests to
 * forge or to refresh. Replies land in equipData, and from there setData or updateView redraws
 * slots and card. The selection is an index into the slots, which may point at an empty one;
 * getOffer then gives null and the card hides. Melting shares the place of this window, and the
 * bag page switches between the two.
 */
#include "logic/data/data_manager.h"
#include "logic/data/item/forging.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/events/login.h"
#include "logic/network/bag.h"
#include "logic/text/text.h"
#include "logic/ui/bag/bag_page.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/equip_words.h"
#include "logic/ui/shared/ui_equip_slot.h"

#include <algorithm>
#include <deque>

namespace {

// Null both for a missing offer and for goods without an equipment row, so the callers below test
// the row alone and may then use the offer.
const equipRow* rowOfOffer(const forgingOffer* pOffer) { return pOffer ? data_manager->ItemData.getEquipData(pOffer->GoodsId) : nullptr; }

// An offer of the forge, or what would open this place for one.
class uiForgingSlot final : public uiPart {
public:
    uiForgingSlot(uiPart& owner, widget node, int nVip) : uiPart("uiForgingSlot", owner, node), nVip(nVip) {}
    void show(const forgingOffer* pOffer, bool bSelected) {
        const auto* pRow = rowOfOffer(pOffer);
        slot.show(pRow ? lookOf(pOffer->asPiece()) : itemLook());
        txtLevel.showText(pRow ? std::optional(text("Lv: ", pRow->level)) : std::nullopt);
        // The lock text needs an empty slot, a VIP level other than 0 and a player below that
        // level. A slot that holds an offer never shows it.
        txtLocked.showText(pRow || nVip == 0 || isVipEnough(nVip) ? std::nullopt : std::optional(text("VIP", nVip, "解锁")));
        imgSelected.setVisible(pRow && bSelected);
    }

private:
    const int nVip;
    uiEquipSlot slot{*this, child("Panel_1"), {.strStrength = ""}};
    widget txtLevel = child("text_level"), txtLocked = child("text_locked"), imgSelected = child("image_selected");
};

// The piece that an offer would become, and the chips that it takes.
class uiForgingCard final : public uiPart {
public:
    uiForgingCard(uiPart& owner, widget node) : uiPart("uiForgingCard", owner, node) {
        // Reads nSuitId at the time of the click, so the button follows the offer that is shown by
        // then.
        onClick(btnSuit, [this] { showSuitInfo(nSuitId); });
    }
    void show(const forgingOffer* pOffer) {
        const auto* pRow = rowOfOffer(pOffer);
        setVisible(pRow);
        // Without a row the card is already hidden, and its old contents may stay until the next
        // offer overwrites them.
        if (!pRow) return;
        const auto piece = pOffer->asPiece();
        slot.show(lookOf(piece));
        words.show(*pRow, countEquipScore(piece), piece.GodlyData);
        extras.show(piece.AttrbuteData, {EPAI_STRENGTH, EPAI_INTELLIGENCE, EPAI_DEXTERITY, EPAI_VITALITY});
        nSuitId = pRow->isSuit;
        btnSuit.setVisible(nSuitId > 0);
        showChips(pOffer->NeedChip);
    }

private:
    void showChips(const chipNumbers& tNeeded) const {
        int nLine = 0;
        for (int eChip = COMMON_CHIP; eChip <= EXTREME_CHIP; ++eChip) {
            const auto* pChip = data_manager->ItemData.getGoodsData(ChipGoodsId[eChip]);
            // Skipped before nLine moves on, so a kind that is not needed or has no goods row uses
            // up no line.
            if (tNeeded[eChip] <= 0 || !pChip) continue;
            const auto& [node, imgChip, txtNumber] = tChips[nLine++];
            const auto nHeld = getItemCount(pChip->goodsId);
            node.setVisible(true);
            imgChip.setImage(pChip->goodsIcon);
            txtNumber.setText(text(nHeld, "/", tNeeded[eChip]));
            // Red when there are too few, green otherwise: 3 held of 5 needed reads 3/5 in red,
            // while 5 of 5 is green.
            txtNumber.setTextColour(nHeld < tNeeded[eChip] ? textColour{210, 15, 43} : textColour{13, 247, 69});
        }
        for (; nLine < int(tChips.size()); ++nLine) tChips[nLine].node.setVisible(false);
    }

    struct chipLine { widget node, imgChip, txtNumber; };
    chipLine chipAt(std::string_view strNode) const { return {child(strNode), child(text(strNode, "/image_chip")), child(text(strNode, "/text_number"))}; }

    int nSuitId = 0;
    uiEquipSlot slot{*this, child("slot"), {.strStrength = ""}};
    uiEquipWords words{*this, mainWindow};
    uiExtraAttrs extras{*this, mainWindow};
    widget btnSuit = child("bt_taozhuang");
    const std::array<chipLine, EXTREME_CHIP> tChips{chipAt("chip_1"), chipAt("chip_2"), chipAt("chip_3"), chipAt("chip_4")};
};

// Makes new pieces out of chips. The server keeps the offers; a few times a day new ones are free.
class uiForging final : public uiWindow {
public:
    explicit uiForging(uiBagPage& bag) : uiWindow("uiForging", bag.child("ui_bb_dz_main")) {
        for (std::size_t i = 0; i < std::size(tForgeVips); ++i) {
            // The nodes are numbered from 1, the slots from 0. A deque leaves the slots already
            // built where they are while it grows, so references to them hold.
            const auto& slot = tSlots.emplace_back(*this, child(text("dz_slot", i + 1)), tForgeVips[i]);
            onClick(slot.child("Panel_1"), [this, i] { onClickEquip(i); });
        }
        onClick({"dz_bt_main"}, &uiForging::onForge);
        onClick({"dz_bt_sxzb"}, &uiForging::onRefresh);
        onClick({"dz_bt_sxzb_0"}, &uiForging::onForceRefresh);
        onClick({"dz_bt_zbrl"}, [&bag] { bag.onMelting(); });
        onClick({"dz_bt_help"}, [] { sendEvent(ShowHelpInfo{"forge"}); });
        onClick({"dz_close"}, [this, &bag] {
            bag.viewEquipment();
            setVisible(false);
        });
        onAny<GuideonForg>(&uiForging::onForge);
    }

private:
    void onShow() override {
        mainWindow.playAnimation({}, frameRange{0, 15});
        child("node_fire").showLoop(true);
        aniHammer.setVisible(false);
        setData();
        // Offers that are already held are shown at once and not asked for again; the server is
        // asked only when there are none.
        if (equipData.empty()) fetch(onGetForging{});
    }

    template <class Request> void fetch(Request request) {
        send(std::move(request), [this](const auto& offers) {
            // A failed request leaves the offers and the selection as they were.
            if (!offers) return;
            equipData = *offers;
            setData();
        });
    }

    void setData() {
        // Read anew with each setData, since a refresh may have used up a free one.
        txtRefresh.setText(text("免费刷新次数：", data_manager->PlayerAttrData.getRefreshNumber(), "次"));
        // Selects the first slot with an offer. If slots 0 and 1 are empty and 2 is filled, it is
        // 2; if none is filled, the search stops at the last slot and the card is hidden.
        std::size_t nFirst = 0;
        while (nFirst + 1 < tSlots.size() && !getOffer(nFirst)) ++nFirst;
        choose(nFirst);
    }
    void choose(std::size_t nSlot) {
        curSelIndex = nSlot;
        updateView();
        // Plays only when the selection is set; updateView alone redraws without it.
        card.mainWindow.playAnimation({});
    }
    void updateView() {
        for (std::size_t i = 0; i < tSlots.size(); ++i) tSlots[i].show(getOffer(i), i == curSelIndex);
        card.show(getOffer(curSelIndex));
    }
    // The pointer leads into equipData, so it must not be kept beyond the next reply, which may
    // replace the whole list. Entries with a GoodsId of 0 or less count as empty.
    const forgingOffer* getOffer(std::size_t nSlot) const { return nSlot < equipData.size() && equipData[nSlot].GoodsId > 0 ? &equipData[nSlot] : nullptr; }

    void onClickEquip(std::size_t nSlot) {
        if (getOffer(nSlot)) choose(nSlot);
    }

    // The next offer takes the place of the one that was used. What he has chosen meanwhile stays chosen.
    void onForge() {
        const auto* pOffer = getOffer(curSelIndex);
        // A plain refresh on its way is about to replace the offers, so nothing is forged from the
        // old ones.
        if (!pOffer || gNetwork->isUnderWay(onForgingRefresh{})) return;
        for (int eChip = COMMON_CHIP; eChip <= EXTREME_CHIP; ++eChip)
            if (pOffer->NeedChip[eChip] > getItemCount(ChipGoodsId[eChip])) return showSimpleNotice("装备碎片不足！");
        // The offer's log id and slot are captured by value, because pOffer may point to something
        // else once the reply is there.
        send(onForging{*pOffer}, [this, nLogId = pOffer->ForgingLogId, nSlot = curSelIndex](const auto& next) {
            if (!next) return;
            aniHammer.setVisible(true);
            aniHammer.playAnimation({.bHideAtEnd = true, .bChildren = true});
            // Finds the offer by its log id. If the list was replaced meanwhile, the id is no
            // longer found and nothing is overwritten. An empty reply puts a blank offer in, which
            // leaves the slot empty.
            if (const auto it = std::ranges::find(equipData, nLogId, &forgingOffer::ForgingLogId); it != equipData.end()) *it = next->empty() ? forgingOffer() : next->front();
            // With the selection still on the used slot, setData picks the first filled one anew;
            // otherwise a redraw is enough and the choice is kept.
            curSelIndex == nSlot ? setData() : updateView();
        });
    }

    bool isBusy() const { return gNetwork->isAnyUnderWay<forgedOffer>() || gNetwork->isUnderWay(onForgingRefresh{}); }
    void onRefresh() {
        if (isBusy()) return;
        // Free refreshes go first and without a question. After them comes the money check, then
        // the confirmation, and only a yes sends the request.
        if (data_manager->PlayerAttrData.getRefreshNumber() > 0) return fetch(onForgingRefresh{});
        if (!checkMoney(refreshMoney)) return;
        confirm(text("刷新将花费", refreshMoney, "钻石"), [this] { fetch(onForgingRefresh{}); });
    }
    void onForceRefresh() {
        if (isBusy()) return;
        if (!isLevelOk(forceRefreshLevel)) return showSimpleNotice(text(forceRefreshLevel, "级开启，可直接刷出套装图纸！"));
        confirm(text("将花费", forceRefreshMoney, "钻石，可直接刷出套装图纸，是否刷新？"), [this] { fetch(onForgingForceRefresh{}); });
    }

    forgingOffers equipData;                 // by slot; one without goods is a place that became empty
    std::size_t curSelIndex = 0;
    std::deque<uiForgingSlot> tSlots;
    uiForgingCard card{*this, child("ui_bb_dz_info")};
    widget txtRefresh = child("Text_2"), aniHammer = child("node_hammer");
};

} // namespace

owned<uiWindow> makeForging(uiBagPage& bag) { return makeOwned<uiForging>(bag); }
