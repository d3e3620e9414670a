/*
 * Runs the turntable: three draw buttons, two countdowns, a ranking of six rows and the animation
 * between a draw and its popup. A press passes its checks, draw() sends the request, and the
 * answer starts a coroutine, spin or spinTen, which is kept in spinning. Each Tick drives it on
 * until it reports its end, by when it has filled a popup and asked for the ranking again. The
 * prizes and the reward text are set once in the constructor, while money, free draw and ranking
 * are brought up to date on each show.
 */
#include "logic/data/activity/zp_rank_reward.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/play.h"
#include "logic/text/text.h"
#include "logic/ui/activity/ui_chou_jiang.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/shared/access.h"

namespace {

// Picks the picture of the last digit: 37 gives the one for 7. For the tens the caller divides by
// ten first.
std::string digitImage(std::int64_t n) { return text("ui_sc_wz", n % 10); }

// Its goods alone.
std::string getRankRewardText() {
    // A group of places is looked up by its first rank, so the row for 4 speaks for places 4 to
    // 10. A rank without a row is left out.
    constexpr struct { int nRank; std::string_view strPlaces; } tPlaces[] = {{1, "第1名"}, {2, "第2名"}, {3, "第3名"}, {4, "第4-10名"}, {11, "第11-20名"}};
    auto strAll = text("        积分排名奖励:");
    for (const auto& [nRank, strPlaces] : tPlaces) {
        const auto* pRow = data_manager->ZpRankReward.get_data(nRank);
        if (!pRow) continue;
        strAll += text(strLineBreak, strPlaces);
        for (const auto& reward : pRow->reward)
            if (reward.type == GOODS_TYPE) strAll += text(" ", getGoodName(reward.id), "×", reward.num);
    }
    return strAll;
}

// The turntable of the weekends: twelve prizes and a pointer that stops where the server has drawn.
class uiActivityZp final : public uiWindow {
public:
    uiActivityZp() : uiWindow("uiActivityZp", "ui_huodong_zhuanpan.csd") {
        own(drawnOne);
        own(drawnTen);
        onClick({"bt_close"}, [this] { setVisible(false); });
        // The checks run from left to right and stop at the first that fails, so a press brings
        // one notice at most. The free and the paid button send the same request and differ just
        // in what they check.
        onClick(btnFree, [this] { if (isOpen() && isIdle() && hasRoom(1)) drawOne(); });
        onClick({"bt_money"}, [this] { if (isOpen() && hasRoom(1) && isIdle() && hasMoney(zpData::diamFee)) drawOne(); });
        onClick({"bt_ten"}, [this] { if (isOpen() && isIdle() && hasRoom(10) && hasMoney(zpData::tenFee)) drawTen(); });
        // The coroutine gets the time that has passed and returns true once it is through.
        // Emptying spinning then lets isIdle() allow the next draw.
        onEvent<Tick>([this](const Tick& tick) { if (spinning && spinning(tick.nPassed)) spinning = {}; });
        freeLeft.ended = [this] { showFree(); };
        windowLeft.ended = [this] { showOpen(); };
        showOpen();
        for (int nSlot = 1; nSlot <= nSlots; ++nSlot) showSlot(nSlot);
        child("text_reward").setFontSize(18);
        child("text_reward").setText(getRankRewardText());
    }

private:
    void onShow() override {
        showMoney();
        showFree();
        showZpRank();
    }

    void showSlot(int nSlot) const {
        const auto* pPrize = data_manager->ActivityZp.get_data(nSlot);
        const auto shown = pPrize ? getPrizeLook(pPrize->reward) : std::nullopt;
        // Without a prize or a look for it the slot stays as the layout has it.
        if (!shown) return;
        const auto part = [&](std::string_view strName) { return child(text("slot_", nSlot, "/", strName)); };
        part("img_back").setImage(pPrize->isSuitEquip ? "ui_bb_024a" : "ui_bb_024");
        part("img_icon").setImage(shown->strIcon);
        const auto nCount = pPrize->reward.num;
        // A count of 37 puts 3 into img_tens and 7 into img_ones and clears img_single. A count of
        // 7 does the reverse and uses img_single alone.
        part("img_tens").showImage(nCount >= 10 ? std::optional(digitImage(nCount / 10)) : std::nullopt);
        part("img_ones").showImage(nCount >= 10 ? std::optional(digitImage(nCount)) : std::nullopt);
        part("img_single").showImage(nCount < 10 ? std::optional(digitImage(nCount)) : std::nullopt);
    }

    void showMoney() const {
        if (const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData()) child("text_money").setText(pPlayer->userMoney);
    }
    // The record knows the last free draw.
    void showFree() {
        const auto& tDraws = data_manager->PlayerAttrData.getClaims(EAF_ROTARY_PLATE);
        // Somebody who has never drawn counts as having drawn at time 0.
        const auto nLast = tDraws.empty() ? 0 : tDraws.front();
        const bool bDue = isFreeDrawDue(nLast, now());
        btnFree.setEnabled(bDue);
        child("tishi").setVisible(bDue);
        // The countdown runs to one day after the last free draw. While a draw is due, the short
        // circuit skips start() and the label is hidden.
        freeLeft.setVisible(!bDue && freeLeft.start(nLast + nDaySeconds));
    }
    void showOpen() {
        child("text_window").setText(isTurntableOpen(now()) ? "活动结束倒计时" : "活动开始倒计时");
        // The end of this countdown calls showOpen() again, which swaps the words and starts on
        // the next change. So the window keeps itself current over opening and closing.
        windowLeft.start(getTurntableChange(now()));
    }
    void showZpRank() {
        send(onTurntableRank{}, [this](const auto& ranks) {
            if (!ranks) return;
            // Rows past the end of the list get a null place and are hidden: with four players,
            // rows 5 and 6 vanish. If the answer has no list, the rows stay as they are.
            for (std::size_t k = 0; k < 6 && ranks->rankList; ++k) showPlace(k + 1, k < ranks->rankList->size() ? &(*ranks->rankList)[k] : nullptr);
            child("text_self").setText(text("我的排名:", ranks->self.Rank, " 积分:", ranks->self.Number));
        });
    }

    void showPlace(std::size_t nRow, const turntablePlace* pPlace) const {
        const auto strRow = text("rank_", nRow);
        child(strRow).setVisible(pPlace);
        if (!pPlace) return;
        child(strRow + "/text_rank").setText(pPlace->Rank);
        child(strRow + "/text_name").setText(pPlace->UserName);
        child(strRow + "/text_number").setText(pPlace->Number);
    }

    // ---- A draw. From the press to the popup no other one begins.

    static bool check(bool bOk, std::string strNotice) {
        if (!bOk) showSimpleNotice(std::move(strNotice));
        return bOk;
    }
    static bool isOpen() { return check(isTurntableOpen(now()), "活动已经结束,周末将会再次开启哦!"); }
    // Two conditions cover one draw: the request under way lasts until the answer, and spinning
    // from there until the popup. Testing just one would let a second draw begin in the other
    // stretch.
    bool isIdle() const { return check(!spinning && !gNetwork->isUnderWay(onTurntable{}), "正在抽奖中..."); }
    static bool hasRoom(int nPlaces) { return check(checkBagFreeSpace() >= nPlaces, text("背包空间不足 ", nPlaces, " 个，请清理背包后再抽奖！")); }
    static bool hasMoney(std::int64_t nPrice) { return check(isMoneyEnough(nPrice), "钻石不够"); }

    void drawOne() { draw({}, &uiActivityZp::spin); }
    void drawTen() { draw({10}, &uiActivityZp::spinTen); }
    // The member pointer chooses the animation to run once the answer is in. Money and free draw
    // are shown at once, the prize after the animation. A failed request changes nothing here.
    void draw(onTurntable request, play (uiActivityZp::*show)(turntableResult)) {
        send(request, [this, show](const auto& drawn) {
            if (!drawn) return;
            showMoney();
            showFree();
            spinning = (this->*show)(*drawn);
        });
    }

    // Two turns at a frame a tick, then a frame every tenth of a second until the pointer stands on the slot.
    play spin(turntableResult drawn) {
        // The result is taken by value because the coroutine outlives the answer's handler. If the
        // slot has no prize row, the pointer doesn't turn and the popup opens without a count.
        const int nSlot = drawn.stallList.empty() ? 0 : drawn.stallList.front();
        const auto* pPrize = data_manager->ActivityZp.get_data(nSlot);
        int nFrame = 0;
        if (pPrize) {
            co_await begin;
            // With nTurn at 60 the frames run from 0 to 60, which makes 61. The 121 steps are one
            // short of two rounds and end on frame 60.
            for (int nStep = 0; nStep < 2 * nTurn + 1; ++nStep) {
                pointer.showFrame(nFrame = (nFrame + 1) % (nTurn + 1));
                co_await nextTick;
            }
            // Five frames make a slot: 0 to 4 are slot 1, 5 to 9 slot 2, and frame 60 wraps round
            // to slot 1. For slot 3 the pointer goes from 60 over 0 to 10, which is 11 slow steps
            // or 1.1 seconds. The loop ends only for slots 1 to 12.
            while (nFrame / nFramesPerSlot % nSlots + 1 != nSlot) {
                co_await after{100ms};
                pointer.showFrame(nFrame = (nFrame + 1) % (nTurn + 1));
            }
        }
        drawnOne.updateData(drawn, pPrize ? std::optional(pPrize->reward.num) : std::nullopt);
        showZpRank();
    }
    // Ten prizes have no single slot to stop at, so the pointer loops for two seconds and is then
    // halted.
    play spinTen(turntableResult drawn) {
        pointer.showFrame(0, true);
        pointer.playAnimation({.bLoop = true, .bChildren = true});
        co_await after{2s};
        pointer.pauseAnimation(true);
        drawnTen.updateData(drawn);
        showZpRank();
    }

    static constexpr int nSlots = 12, nFramesPerSlot = 5, nTurn = nSlots * nFramesPerSlot;
    widget btnFree = child("bt_free"), pointer = child("ani_pointer");
    countdown freeLeft{*this, child("text_free"), [](std::int64_t nSeconds) { return toDatetimeInter2String2(static_cast<double>(nSeconds)); }};
    countdown windowLeft{*this, child("text_left"), [](std::int64_t nSeconds) { return toClock(nSeconds); }};
    uiChouJiang1 drawnOne;
    uiChouJiang10 drawnTen;
    play spinning;
};

} // namespace

void addActivityZp(classTable& tClasses) { tClasses.add<uiActivityZp>(); }
