/*
 * Shows the melee as a list of opponents, each fought or, from VIP level 3, skipped, with a
 * progress bar and two rewards for wins. load() fetches the whole state into melee, and the rows,
 * the bar and the owner's loaded callback are all served from that copy. A skipped fight reports
 * back through the row's skipped callback, which loads again, as does a claimed reward. Both
 * callbacks are std::function members that are called without a check, so they must be set before
 * the first load or skip.
 */
#pragma once
#include "logic/data/arena/arena_rules.h"
#include "logic/data/player/checks.h"
#include "logic/events/battle.h"
#include "logic/network/arena.h"
#include "logic/network/battle.h"
#include "logic/ui/arena/ui_rank_hero_item.h"
#include "logic/ui/kit/pooled_list.h"

// An opponent of the melee, and how the fight against him went.
class uiMeleeHeroItem final : public uiPart {
public:
    uiMeleeHeroItem(uiPart& owner, widget node) : uiPart("uiMeleeHeroItem", owner, node) { onClick(btnFight, &uiMeleeHeroItem::onTiaoZhan); }
    void updateData(const meleePlayer& row) {
        id = row.userId;
        if (const auto* pActor = data_manager->ActorData.get_data(row.raceId); pActor && pActor->head_icon != "0") child("Image_4").setImage(pActor->head_icon);
        child("Panel_1/Text_2").setText(text("战力:", row.fightVal));
        child("Panel_1/Text_3").setText(row.userName);
        child("Panel_1/Text_4").setText(jobNames(row.jobDatas, ""));
        // win is 0 while the fight is still open, 1 after a victory, and another value counts as a
        // defeat. The button and the result text therefore exclude each other.
        btnFight.setVisible(row.win == 0);
        child("Panel_1/tiaozhan").showText(row.win == 0 ? std::nullopt : std::optional(row.win == 1 ? "成功" : "失败"));
    }
    std::function<void()> skipped;           // a fight that nobody watches is over

private:
    void onTiaoZhan() {
        // Further taps are ignored while a skip of this same opponent is still waiting for its
        // answer.
        if (gNetwork->isUnderWay(onScuffleSkip{{id}})) return;
        if (!isVipEnough(3)) return onFight(id);
        // While he thinks about it, a new answer may put somebody else into this row.
        ask("乱斗挑战", "你是vip高级用户可以跳过，是否跳过战斗？", [this, asked = id] {
            // The answer itself is not looked at: the list is loaded again after a failure too, so
            // the row shows what the server holds.
            send(onScuffleSkip{{asked}}, [this](const auto&) { skipped(); });
        }, [this, asked = id] { onFight(asked); });
    }
    void onFight(userId opponent) {
        setVisible(false);
        sendEvent(ChangeWindowEvent{WI_BATTLE});
        sendEvent(BattleNextData{{.nType = BattleType::MELEE, .nUserId = opponent, .bPlayOnce = true}});
    }

    userId id{};
    widget btnFight = child("Panel_1/Button_2");
};

// The melee: opponents whom the server deals for two hours, and what some wins over them bring.
class uiMeleeView final : public uiPart {
public:
    uiMeleeView(uiPart& owner, widget node) : uiPart("uiMeleeView", owner, node) {
        onClick(btnReward, &uiMeleeView::onMeleeReward);
        btnReward.setEnabled(false);
        for (auto& row : rows.tCells) row.skipped = [this] { load(); };
    }

    // At most one request runs at a time. A failed answer releases bAsked but keeps the former
    // list and does not call loaded().
    void load() {
        if (std::exchange(bAsked, true)) return;
        // This keeps getTimeLeft() from asking again at once. loaded() ends there again by way of
        // the window's updateView(), so an answer whose time is already over would otherwise set
        // off request after request.
        nNextAsk = now() + 10;
        send(onScuffle{}, [this](const auto& answer) {
            bAsked = false;
            if (!answer) return;
            melee = *answer;
            rows.show(melee->scuffleList, &uiMeleeHeroItem::updateData);
            updateLoadingBar();
            loaded();
        });
    }
    const meleeData* getData() const { return melee ? &*melee : nullptr; }
    // How long the list still holds. When its time is over, the server is asked for the next one.
    std::int64_t getTimeLeft() {
        const auto nLeft = melee ? melee->curTime + nMeleeSeconds - now() : 0;
        // Before the first answer this asks for nothing and the time left is 0. Later, an expired
        // list is requested again at intervals of 10 seconds or more, driven by whoever polls the
        // time.
        if (melee && nLeft <= 0 && now() >= nNextAsk) load();
        return std::max<std::int64_t>(nLeft, 0);
    }
    std::function<void()> loaded;

private:
    // Needs melee to be set. rewardField holds the number of wins whose reward was claimed last,
    // so it moves from below nFewWins to nFewWins and then to nManyWins.
    void updateLoadingBar() const {
        const int nWins = melee->winField, nClaimed = melee->rewardField;
        child("LoadingBar_1").setPercent(nWins * 100.0 / nManyWins);
        child("Image_5").setVisible(nWins >= nFewWins && nClaimed < nFewWins);
        child("Image_5_0").setVisible(nWins >= nManyWins && nClaimed < nManyWins);
        // With nManyWins reached the button stays enabled even after both claims, and a tap then
        // gets the notice that nothing is left.
        btnReward.setEnabled(nWins >= nManyWins || (nWins >= nFewWins && nClaimed < nFewWins));
        child("bt_rewardclaim/Image_7").setImage(nClaimed >= nFewWins ? "ui_jjc_036" : "ui_jjc_004");
    }

    // One reward a tap, the smaller one first.
    void onMeleeReward() {
        const int nWins = melee->rewardField < nFewWins ? nFewWins : nManyWins;
        if (melee->rewardField >= nManyWins) return showSimpleNotice("已没有可以领取的奖励了");
        if (melee->winField < nWins) return showSimpleNotice("胜利的场数不够!");
        // The captured nWins is the step that was asked for. Writing it into rewardField moves the
        // button on to the next reward at once, before the new load() answers.
        claim(btnReward, onScuffleReward{nWins}, [this, nWins] {
            melee->rewardField = nWins;
            updateLoadingBar();
            showSimpleNotice(text("领取", nWins, "胜奖励成功！"));
            load();
        });
    }

    std::optional<meleeData> melee;
    bool bAsked = false;
    std::int64_t nNextAsk = 0;
    widget btnReward = child("bt_rewardclaim");
    pooledList<uiMeleeHeroItem> rows{*this, {.strScroll = "ScrollView_2", .strFirst = "ProjectNode_1", .nPool = 9, .nShown = 7, .nGap = 10, .nLead = 10, .nNamed = 6, .strThen = "ProjectNode_6_0"}};
};
