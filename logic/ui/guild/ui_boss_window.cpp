/*
 * Runs the window of the guild's boss hunt around one copy of the server's last answer, bossInfo.
 * Reads go through readBoss, which replaces that copy, lets the caller act on it and then redraws.
 * A check once a second drops the state when the player has no guild, starts the evening's
 * look-up, ends a hunt whose time is up and reads again during a war. Opening and inspiring read
 * first, so their checks and prices rest on a fresh answer, while joining goes straight to the
 * server.
 */
#include "logic/data/data_manager.h"
#include "logic/data/guild/boss_buil_addition.h"
#include "logic/data/guild/boss_hurt.h"
#include "logic/data/guild/gang_data.h"
#include "logic/data/guild/gonghui_boss_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/shop/vip.h"
#include "logic/events/guild.h"
#include "logic/text/result_codes.h"
#include "logic/text/text.h"
#include "logic/ui/guild/ui_boss_hurt.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/access.h"

namespace {

// The boss that the guild hunts together for four hours. The server fights it; here the members open the hunt, join it, inspire
// themselves, and watch. Everything follows from the state that the server told last, and from the clock, also while nobody looks.
class uiBossWindow final : public uiWindow {
public:
    uiBossWindow() : uiWindow("uiBossWindow", "ui_gonghui_Boss.csd") {
        onClick(btnOpen, &uiBossWindow::onOpenBoss);
        onClick(btnInspire, &uiBossWindow::onInspire);
        // The ranking window works out its rows from the boss state, so it gets the current copy
        // at each opening.
        onClick(btnRank, [this] { if (auto* pHurt = bossHurt.open(); pHurt && bossInfo) pHurt->recordBossHp(*bossInfo); });
        onClick({"bt_close", ""}, [this] { setVisible(false); });
        // Tick may come many times within one value of now(); the exchange lets only the first of
        // them through to onSecond.
        onEvent<Tick>([this](const Tick&) { if (std::exchange(curTimes, now()) != now()) onSecond(); });
        onAny<UpdateGangAttrData>(&uiBossWindow::updateView);
    }

private:
    static constexpr std::int64_t refreshBossHpTime = 120;

    void onShow() override {
        updateView();
        updata();
    }
    // Reads the boss first and the ranking after it, so that meRank is looked up against a known
    // state. With bEvening set, a hunt that the server doesn't report yet is taken as begun and
    // joined.
    void updata(bool bEvening = false) {
        readBoss([this, bEvening] {
            // The server's clock may be a little behind. Everybody takes part in what begins by itself.
            if (bEvening && bossInfo->boss == 0 && bossInfo->bossData.openCount <= 0) bossInfo->boss = bossInfo->attend = 1, bossInfo->bossData.startTime = getStartTime();
            // Players with enough VIP join a running hunt without tapping; the others get the
            // button for it.
            if (isBossWar() && bossInfo->attend != 1 && isVipEnough(gonghuiBossData::vipLim)) attend();
            send(onBossHurtRank{}, [this](const auto& ranks) {
                const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
                if (!ranks || !pPlayer) return;
                const auto it = std::ranges::find(*ranks, pPlayer->userName, &bossHurtRow::userName);
                // A player who hasn't hit the boss isn't found and gets 0, which also clears a
                // rank from an earlier hunt.
                meRank = it == ranks->end() ? 0 : it->rank;
                updateView();
            });
        });
    }
    // Every answer is shown. Without one the window keeps what it has.
    template <class F> void readBoss(F onRead) {
        send(onBoss{}, [this, onRead](const auto& state) {
            if (!state) return;
            bossInfo = *state;
            // A dead boss ends the war here, whatever the server's flag says, so the rest of the
            // class needs to ask only isBossWar.
            if (bossInfo->bossData.hp <= 0) bossInfo->boss = 0;
            nNextRead = now() + refreshBossHpTime;
            // The caller goes before the redraw, so that what it changes in bossInfo is drawn at
            // once.
            onRead();
            updateView();
        });
    }

    // He is asked about what it costs by now, and once, however often he taps.
    template <class F> void lookFirst(F onRead) {
        bTapped = true;
        // Two taps send two reads: the first answer finds bTapped set and goes on, the second
        // finds it cleared and does nothing more. The exchange stands before isVisible, so a
        // window closed meanwhile uses the tap up.
        readBoss([this, onRead] { if (std::exchange(bTapped, false) && isVisible()) onRead(); });
    }

    static std::int64_t getStartTime() { return getTodayTimestamp() + gonghuiBossData::lastStartBossWarTime; }
    bool isBossWar() const { return bossInfo && bossInfo->boss == 1; }
    // Never more than a whole hunt, whatever the server's clock says.
    std::int64_t getTimeLeft() const { return gonghuiBossData::refreshTimes - std::max<std::int64_t>(now() + tryAgainTimes - std::max<std::int64_t>(bossInfo->bossData.startTime, 0), 0); }

    void onSecond() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // Without a guild the state goes, also while requests are on their way. That is why the
        // answers to joining and inspiring test bossInfo before they write to it.
        if (!pPlayer || pPlayer->gangId <= 0) return bossInfo.reset();
        if (now() >= getStartTime() && !std::exchange(bAutoOpen, true)) updata(true);
        // The exchange stands first, so a hidden window notes the new day too; it reads anyway
        // when it is shown next.
        if (std::exchange(nDay, getTodayTimestamp()) != getTodayTimestamp() && isVisible()) updata();   // the price begins anew
        if (!isBossWar()) return;
        // Needs bossInfo, which isBossWar has just made sure of. At exactly 0 the clock still
        // shows its last second; below that the war is ended locally, without waiting for the
        // server.
        if (getTimeLeft() < 0) {
            bossInfo->boss = 0;
            return updateView();
        }
        setDaojishiTimes(getTimeLeft());
        // The next read is put off before this one is sent. Otherwise a slow answer would bring
        // another request every second.
        if (now() >= nNextRead) nNextRead = now() + refreshBossHpTime, readBoss([] {});
    }

    void setDaojishiTimes(std::int64_t nSeconds) const {
        const auto strDigits = toClock(nSeconds, "");
        // Each digit has its own picture, and the image nodes count from 1: a 3 in second place
        // puts ui_sc_wz3 into Image_2.
        for (std::size_t k = 0; k < strDigits.size(); ++k) child(text("panel_time/Image_", k + 1)).setImage(text("ui_sc_wz", strDigits.substr(k, 1)));
    }

    void updateView() {
        // Three states follow: no war shows the button to open, a war he hasn't joined shows the
        // same button to join, and a joined one shows inspire and rank instead. Before the first
        // answer all three buttons are hidden.
        const bool bWar = isBossWar(), bJoined = bWar && bossInfo->attend == 1;
        btnOpen.setVisible(bossInfo && !bJoined);
        btnOpen.setText(bWar ? "参加Boss" : "开启Boss");
        for (const auto button : {btnInspire, btnRank}) button.setVisible(bJoined);
        child("node_war").setVisible(bWar);
        // A redraw can come before onSecond has ended an overdue war, so the time is held at 0.
        if (bWar) setDaojishiTimes(std::max<std::int64_t>(getTimeLeft(), 0));
        const auto* pGang = data_manager->GangAttrData.getGangData();
        const auto* pBoss = bossInfo ? data_manager->gonghuiBossData.getBoss(bossInfo->bossData.bossId) : nullptr;
        const auto* pBand = data_manager->BossHurt.getData(meRank);
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        // Buttons and clock are already set by now, because they don't depend on these tables;
        // only the texts below wait until all the data is there.
        if (!pGang || !pBoss || !pBand || !pPlayer) return;
        const int nHunter = pGang->getBuildLevel(ETF_HUNTER), nInspire = bossInfo->inspire;
        const auto* pAddition = data_manager->BossBuilAddition.get_data(nHunter);
        // A fraction, shown further down as a percentage: 0.15 becomes 15%.
        const double fAddition = pAddition ? pAddition->addition : 0;
        const auto nHp = bWar ? bossInfo->bossData.hp : pBoss->hp;
        const auto green = [](const auto&... parts) { return richColour("0 255 0", parts...); };

        child("text_name").setText(text("Lv.", pBoss->level, " ", pBoss->name));
        child("text_exp").setText(text("BOSS经验（贡献）：", pBoss->contribution + getHuntContribution(*pBoss, 1, fAddition, 0)));
        child("text_hunter").setRichText(text("狩猎场Lv", nHunter, " ", strLineBreak, "收益加成:", std::lround(fAddition * 100), "%"));
        child("text_contribution").setRichText(text("贡献值：", green(getHuntContribution(*pBoss, pBand->contribution, fAddition, nInspire))));
        child("text_luck").setText(text("（当前幸运值:", pBoss->level + pBand->fragment, ")"));
        child("text_hp").setText(text("血量：", nHp, "/", pBoss->hp));
        // Rounded up, so that the bar isn't empty while the boss lives: 1 hp of 300 gives 1.
        child("bar_hp").setPercent(std::ceil(100.0 * static_cast<double>(nHp) / static_cast<double>(pBoss->hp)));
        // The first step counts without any inspiration: 0 shows +20%, and 2 show 20 * 3 = +60%.
        child("node_war/text_attack").setRichText(text("攻击力加成", green("+", 20 * (std::int64_t{nInspire} + 1), "%")));
        child("node_war/text_extra").setRichText(text("额外贡献", green("+", nInspire + 1, "%")));
        child("node_war/text_inspire").setRichText(text("当前VIP等级", pPlayer->vipLevel, "可鼓舞:", green(nInspire, "/", getInspireCount(pPlayer->vipLevel)), "次"));
    }

    // ---- The officers open the hunt, the others join it

    void onOpenBoss() {
        // The leading :: picks the network message; without it the name would mean this method.
        if (!bossInfo || gNetwork->isUnderWay(::onOpenBoss{})) return;
        if (isBossWar()) return attend([] { showSimpleNotice("参加Boss成功!"); });
        lookFirst([this] {
            if (isBossWar()) return showSimpleNotice("boss已经开启！");
            const auto* pGang = data_manager->GangAttrData.getGangData();
            if (!pGang || !data_manager->GangAttrData.isOfficer()) return showSimpleNotice("只有会长、副会长才能开启boss!");
            const auto needGold = getOpenBossCost(bossInfo->bossData.openCount);
            if (pGang->gangGold < needGold) return showSimpleNotice("公会金币不够，不能够开启Boss!");
            // The boss data is copied into the question, since bossInfo may be replaced or dropped
            // while it stands open. The server thus gets the very state from which the price was
            // worked out.
            ask("开启Boss", text("开启Boss需要花费公会金币", needGold, "你确定要开启吗？"), [this, boss = bossInfo->bossData] { onConfirmOpen(boss); });
        });
    }
    void onConfirmOpen(const gangBossText& boss) {
        // Somebody else may have opened the hunt while the question stood.
        if (isBossWar()) return showSimpleNotice("boss已经开启！");
        send(::onOpenBoss{boss}, [this](const auto& opened) {
            if (opened) showSimpleNotice("开启Boss成功!");
            else if (opened.nCode == CODE_FAILED) showSimpleNotice("开启Boss时请求服务器失败，请检查网络!");   // otherwise the server has said why
            // Read after a refusal as well, since the state may have changed. The result is copied
            // as a bool because this inner action runs later, when the answer itself may be gone.
            readBoss([this, bOpened = bool(opened)] {
                if (!bOpened) return;
                // Takes the hunt as beginning right now: a start of 1005 at a local 1000 gives 5,
                // so getTimeLeft counts 1000 + 5 - 1005 = 0 seconds as gone and begins with the
                // whole time.
                tryAgainTimes = bossInfo->bossData.startTime - now();
                if (isBossWar() && isVipEnough(gonghuiBossData::vipLim)) bossInfo->attend = 1;   // the server knows it, too
            });
        });
    }
    template <class F> void attend(F onJoined) {
        send(onAttend{}, [this, onJoined](const auto& joined) {
            if (!joined || !bossInfo) return;
            bossInfo->attend = 1;
            updateView();
            onJoined();
        });
    }
    void attend() { attend([] {}); }

    // ---- Who takes part may inspire himself

    static int getInspireCount(int nVipLevel) {
        const auto* pVip = data_manager->Vip.get_data(nVipLevel);
        return pVip ? pVip->encouraged : 0;
    }
    void onInspire() {
        lookFirst([this] {
            if (!isBossWar()) return;
            const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
            const int nVip = pPlayer->vipLevel, nMost = getInspireCount(nVip), nDone = bossInfo->inspire;
            // The highest level is the one with no table row after it; the texts then leave out
            // the hint to raise it.
            const bool bHighest = !data_manager->Vip.get_data(nVip + 1);
            if (nDone >= nMost) return showSimpleNotice(bHighest ? "鼓舞次数不足!" : "鼓舞次数不足，升级vip可增加鼓舞次数哦");
            confirm(text("鼓舞需要钻石", nInspireMoney, ",可提高20%攻击力,是否确定鼓舞? ", strLineBreak, "你是Vip", nVip, "级可鼓舞", nMost, "次，已鼓舞", nDone, "次，还可鼓舞", nMost - nDone, "次。", bHighest ? "" : "升级vip可增加鼓舞次数哦!"),
                    ::onInspire{}, [this](const auto& inspired) {
                        if (!inspired || !bossInfo) return;
                        // Counted here without another read; the next answer from readBoss
                        // replaces the number.
                        ++bossInfo->inspire;
                        updateView();
                        showSimpleNotice("鼓舞成功!");
                    });
        });
    }

    std::optional<gangBossState> bossInfo;                               // none before the first answer, nor without a guild
    int meRank = 0;                                                      // 0: not in the ranking
    std::int64_t tryAgainTimes = 2;                                      // how far the server's clock is ahead
    // nDay starts with today, so the first second isn't taken for a change of day.
    std::int64_t curTimes = 0, nNextRead = 0, nDay = getTodayTimestamp();
    bool bAutoOpen = false;                                              // this evening's beginning was looked up
    bool bTapped = false;                                                // once or more, and he wasn't asked yet
    widget btnOpen = child("bt_open"), btnInspire = child("bt_inspire"), btnRank = child("bt_rank");
    lastingWindow<uiBossHurt> bossHurt{*this};
};

} // namespace

void addBossWindow(classTable& tClasses) { tClasses.add<uiBossWindow>(); }
