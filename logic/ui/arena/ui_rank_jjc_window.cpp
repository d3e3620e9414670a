/*
 * Runs the arena window with its two tabs, the ladder and the melee, and a ranking view for
 * either. The tab is kept in eButtonType and the view in eRankType; together they decide which
 * request load() sends and which rows showRows() draws. Answers are stored per kind and drawn from
 * there, so a view first shows what is already held and is redrawn when news arrives. The
 * challenge cards share the window's nNextRace by reference, and a tick refreshes the clock.
 */
#include "logic/data/arena/arena_rules.h"
#include "logic/data/arena/rank_award_data.h"
#include "logic/ui/arena/ui_melee_view.h"
#include "logic/ui/kit/sub_window.h"

namespace {

// Somebody whom the player may challenge. The window says when.
class uiCompeteHeroItem final : public uiRankHeroItem {
public:
    // The card holds a reference to the window's nNextRace, not its value, so a countdown started
    // later applies to the cards without telling them.
    uiCompeteHeroItem(uiPart& owner, widget node, const std::int64_t& nNextRace) : uiRankHeroItem(owner, node), nNextRace(nNextRace) { onClick(btnChallenge, &uiCompeteHeroItem::onChallenge); }
    // This hides the base method rather than overriding it, so it must be called on the derived
    // type for the button to be updated. The player's own card gets no challenge button.
    void setPlayerData(const rankPlayer& row) {
        uiRankHeroItem::setPlayerData(row);
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        btnChallenge.setVisible(!pPlayer || row.userId != pPlayer->userId);
    }

private:
    // The wait is checked before the number of attempts, and each has its notice. A card without a
    // valid place does nothing.
    void onChallenge() {
        if (now() < nNextRace) return showSimpleNotice("冷却时间未到！");
        if (data_manager->PlayerAttrData.getRankCompeteNumber() <= 0) return showSimpleNotice("挑战次数已用尽！");
        if (playerData.rank <= 0) return;
        sendEvent(ChangeWindowEvent{WI_BATTLE});
        // The number of attempts is not touched here. The event for it travels with the battle
        // data as endEvent.
        sendEvent(BattleNextData{{.nType = BattleType::PVP, .nUserId = playerData.userId, .nRank = playerData.rank, .bPlayOnce = true, .endEvent = later(RemoveRankCompeteNumber{})}});
    }

    const std::int64_t& nNextRace;
    widget btnChallenge = child("bt_tiaozhan");
};

// EBT_RANK is a view and not a tab: it goes to setRankType() alone, so eButtonType is either
// EBT_COMPETE or EBT_MELEE.
enum arenaView { EBT_COMPETE = 1, EBT_RANK, EBT_MELEE };

// The arena: the ladder with three opponents to challenge, the melee, and the ranking of either. Each view keeps what the
// server has told it, and shows that until it tells more.
class uiRankJJCWindow final : public uiWindow {
public:
    uiRankJJCWindow() : uiWindow("ui_rank_jjc_window", "ui_jjc.csd") {
        onClick(btnCompete, [this] { setButtonType(EBT_COMPETE); });
        onClick(btnMelee, [this] { setButtonType(EBT_MELEE); });
        onClick({"bt_rank"}, [this] { setRankType(EBT_RANK); });
        onClick({"bt_refresh"}, &uiRankJJCWindow::load);
        onClick({"bt_buy"}, &uiRankJJCWindow::buyNumber);
        onClick({"bt_honor"}, [] { sendEvent(ShowRongyu{}); });
        onClick({"bt_skill"}, [this] { skillWindow.open(); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"jjc"}); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        onAny<UpdatePlayerAttrData>(&uiRankJJCWindow::updateView);
        onEvent<RackPkStart>([this](const auto&) {
            startCountdown();
            if (eRankType == EBT_COMPETE) load();
        });
        // Ticks may come faster than the clock moves, so the text is renewed only when now() has
        // changed. While the window is hidden nShownTime is not touched.
        onEvent<Tick>([this](const auto&) { if (isVisible() && std::exchange(nShownTime, now()) != now()) showTimeLeft(); });
        melee.loaded = [this] { updateView(); };
    }

private:
    void onShow() override {
        startCountdown();
        setButtonType(EBT_COMPETE);
    }
    void startCountdown() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // Without player data the full interval counts as passed, so there is no wait.
        const auto nPassed = pPlayer ? now() - static_cast<std::int64_t>(pPlayer->raceTimeData.time) : refreshInterval;
        // Ten seconds are added, but the wait never exceeds the interval. If the interval were
        // 600, then 200 seconds passed give 410 to wait, and 5 seconds passed give 600 instead of
        // 605. A value of 0 means that a challenge is possible now.
        nNextRace = nPassed < refreshInterval ? now() + std::min(refreshInterval - nPassed + 10, refreshInterval) : 0;
    }

    void setButtonType(arenaView eTab) {
        eButtonType = eTab;
        setRankType(eTab);
    }
    // Leaves the tab alone, so the ranking view still knows whose ranking it shows. In that view
    // both tab buttons are unticked, and a tap on either leads back.
    void setRankType(arenaView eView) {
        eRankType = eView;
        btnCompete.setCheck(eView == EBT_COMPETE);
        btnMelee.setCheck(eView == EBT_MELEE);
        melee.setVisible(eView == EBT_MELEE);
        child("node_jjc").setVisible(eView != EBT_MELEE);
        child("bt_refresh").setVisible(eView != EBT_MELEE);
        // Empties the ranking cards. showRows() fills them again in the ranking view alone, so
        // none are left over from another tab.
        rankCards.show(std::vector<rankPlayer>(), &uiRankHeroItem::setPlayerData);
        showRows();
        load();
    }

    // The choice follows the view first and the tab second, as the ranking is the one view that
    // depends on both. An answer that arrives after a switch still lands in its own store.
    void load() {
        if (eRankType == EBT_MELEE) return melee.load();
        if (eRankType == EBT_COMPETE) return send(onGetCompeteData{}, [this](const auto& answer) { keep(competeRows, answer); });
        if (eButtonType == EBT_MELEE) return send(onScuffleRank{}, [this](const auto& answer) { keep(tMeleeRanks, answer); });
        send(onGetRankData{}, [this](const auto& answer) { keep(tRanks, answer); });
    }
    // A failed answer leaves the held rows and the display as they were.
    template <class Rows> void keep(Rows& held, const reply<Rows>& answer) {
        if (!answer) return;
        held = *answer;
        showRows();
    }

    void showRows() {
        // The first of all stands between those below him.
        auto tOpponents = eRankType == EBT_COMPETE ? competeRows.other : std::vector<rankPlayer>();
        // The own row replaces the second entry and does not push it on: [a, b, c] becomes [a,
        // self, c]. A single opponent [a] grows to [a, self].
        if (competeRows.self.rank == 1 && !tOpponents.empty()) {
            tOpponents.resize(std::max<std::size_t>(tOpponents.size(), 2));
            tOpponents[1] = competeRows.self;
        }
        // There are three cards. Those without an opponent are hidden, which hides all of them
        // outside the ladder view, and opponents beyond the third are not shown.
        for (std::size_t i = 0; i < std::size(competeCards); ++i) {
            if (i < tOpponents.size()) competeCards[i].setPlayerData(tOpponents[i]);
            else competeCards[i].setVisible(false);
        }
        if (eRankType == EBT_RANK) rankCards.update(eButtonType == EBT_MELEE ? tMeleeRanks : tRanks, &uiRankHeroItem::setPlayerData);
        updateView();
    }

    void updateView() {
        const auto* pMelee = melee.getData();
        const bool bMelee = eButtonType == EBT_MELEE;
        // The place belongs to the tab, also in the ranking view. It is 0 until an answer has
        // come, and 0 is printed as an empty place.
        const int nRank = !bMelee ? competeRows.self.rank : pMelee ? pMelee->rank : 0;
        txtRank.setText(text("排名：", nRank > 0 ? std::to_string(nRank) : ""));
        txtFight.setText(text("战力：", getAccountFight()));
        // The melee view shows neither label until its data is there.
        for (const auto label : {txtRank, txtFight}) label.setVisible(eRankType != EBT_MELEE || pMelee);
        const auto* pAward = bMelee ? nullptr : data_manager->RankAwardData.getAwardDataByRank(nRank);
        child("text_award").showText(pAward ? std::optional(pAward->awardTip) : std::nullopt);
        for (const auto* strPart : {"Panel_first_1", "Panel_first_2", "text_first"}) child(strPart).setVisible(eRankType == EBT_COMPETE && nRank == 1);
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (const auto* pRace = pPlayer ? data_manager->CreateData.get_data(pPlayer->raceId) : nullptr) child("image_head").setImage(pRace->icon);
        showTimeLeft();
    }

    void showTimeLeft() {
        // Reading the melee's time may also send a request once the list has run out, so this poll
        // is what keeps the melee up to date.
        if (eButtonType == EBT_MELEE) return txtTime.setText(toClock(melee.getTimeLeft()));
        const auto nLeft = nNextRace - now();
        const auto strNumber = text("今日剩余挑战次数：", data_manager->PlayerAttrData.getRankCompeteNumber());
        txtTime.setFontSize(nLeft > 0 ? 21 : 24);
        // substr(5) cuts off the hours with their separator: 330 seconds read "00 : 05 : 30" and
        // become "05 : 30". This relies on two-digit hours and on a wait of less than one hour.
        txtTime.setText(nLeft > 0 ? text(strNumber, strLineBreak, "下次挑战: ", toClock(nLeft, " : ").substr(5)) : strNumber);
    }

    void buyNumber() {
        if (checkMoney(nRankCompeteMoney)) confirm(text("购买一次需花费", nRankCompeteMoney, "钻，是否购买？"), onBuyRankCompeteNumber{});
    }

    arenaView eButtonType = EBT_COMPETE, eRankType = EBT_COMPETE;   // the tab, and the view: its own or its ranking
    competeData competeRows;
    std::vector<rankPlayer> tRanks, tMeleeRanks;
    std::int64_t nNextRace = 0, nShownTime = 0;
    tickBox btnCompete = child("bt_jjc"), btnMelee = child("bt_luandou");
    widget txtRank = child("text_rank"), txtFight = child("text_zhanli"), txtTime = child("text_time");
    uiCompeteHeroItem competeCards[3]{{*this, child("jjnode1"), nNextRace}, {*this, child("jjnode2"), nNextRace}, {*this, child("jjnode3"), nNextRace}};
    pooledList<uiRankHeroItem> rankCards{*this, {.strScroll = "ScrollView_1", .strFirst = "phnode1", .nPool = 4, .nShown = 3, .nGap = 10, .nLead = 10, .layout = SLD_HORIZONTAL}};
    uiMeleeView melee{*this, child("node_luandou")};
    lastingWindow<> skillWindow{*this, "uiMySkillWindow"};
};

} // namespace

// The glory hall opens the window by this name, which differs from the one given to the
// constructor, so it has to be passed here.
void addRankJJCWindow(classTable& tClasses) { tClasses.add<uiRankJJCWindow>("uiRankJJCWindow"); }
