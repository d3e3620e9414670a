/*
 * Shows one partner at a time and redraws the whole page whenever something about him may have
 * changed. Paging, swiping and the server's choice all end in showBuddy(), which sets nBuddyId,
 * the id that the requests, the dialogs and the equipment places then use. Apart from the partner
 * list, answers carry nothing to the widgets themselves: they trigger updateView(), which reads
 * data_manager again. The window itself keeps who has joined, in tActive, and which orders are
 * still unanswered, in tSent.
 */
#include "logic/data/battle/skill_action.h"
#include "logic/data/battle/skill_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/equip_data.h"
#include "logic/data/player/player_info_manager.h"
#include "logic/events/activity.h"
#include "logic/network/partner.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/partner/ui_buddy_dialog.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/ui_equip_list.h"
#include "logic/ui/shared/ui_equip_slot.h"
#include "logic/ui/shared/ui_figure.h"
#include "logic/ui/shared/ui_swipe.h"

#include <algorithm>
#include <cmath>
#include <deque>

namespace {

// A partner's attributes, as the notice tells them.
std::string buddyDetails(int nBuddyId) {
    const auto yellow = [](const auto&... parts) { return richColour("255 255 0", parts...); };
    // Each row gives the words before a value, the member to read and the words after it; the
    // order of the rows is the order on the notice. The doubled backslash puts a backslash and an
    // n into the text, not a newline character.
    constexpr struct { std::string_view strName; std::int64_t player_attribute::* pValue; std::string_view strAfter; } tLines[] = {
        {"基础属性：\\n智力：", &player_attribute::intelligence, "\\n"},
        {"敏捷：", &player_attribute::dexterity, "\\n"},
        {"体质：", &player_attribute::vitality, "\\n"},
        {"力量：", &player_attribute::strength, "\\n"},
        {"生命值：", &player_attribute::maxHP, "\\n\\n\\n"},
        {"战斗属性：\\n最小伤害：", &player_attribute::attackDown, "\\n"},
        {"最大伤害：", &player_attribute::attackUp, "\\n"},
        {"护甲：", &player_attribute::armorVal, "\\n"},
        {"暴击：", &player_attribute::critVal, "\\n"},
        {"命中：", &player_attribute::hitVal, "[提升攻击命中率]\\n"},
        {"闪避：", &player_attribute::dodgeVal, "[提升被普通攻击躲闪率]\\n"},
        {"韧性：", &player_attribute::toughVal, "[降低被暴击概率]\\n"},
        {"格挡：", &player_attribute::blockVal, "\\n"},
    };
    const auto* pInfo = data_manager->PlayerInfoManager.getPlayerInfoByRoleId(nBuddyId);
    if (!pInfo) return {};
    auto strAll = yellow("战力：", pInfo->fightVal, "\\n\\n\\n");
    for (const auto& line : tLines) strAll += text(line.strName, yellow(pInfo->*line.pValue), line.strAfter);
    return strAll;
}

// The tavern: five partners, one of them shown. The player looks at them, equips them, makes them stronger and closer to his
// hero, and sends up to four of them to fight. What he does with equipment meanwhile is done for the partner shown.
class uiBuddyWindow final : public uiWindow {
public:
    uiBuddyWindow() : uiWindow("uiBuddyWindow", "ui_jiuguan.csd") {
        own(*taskWindow);
        onClick({"Button_1"}, [this] { setVisible(false); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"tavern"}); });
        onClick({"Button_3_0"}, &uiBuddyWindow::onLeft);
        onClick({"Button_3"}, &uiBuddyWindow::onRight);
        onClick({"bt_xiangxi"}, &uiBuddyWindow::onClickDetail);
        onClick(skill.button, [this] { showSimpleNotice(skill.strTip); });
        onClick(relation.button, [this] { showSimpleNotice(relation.strTip); });
        onClick(boxFight, &uiBuddyWindow::onFight);
        for (const auto& place : tPlaces) onClick(place.slot.mainWindow, [this, nPos = place.nPos] { onClickBox(nPos); });
        onClick(btnHeart, [this] { openDialog(heartWindow); });
        onClick(btnTrain, [this] { openDialog(trainWindow); });
        onClick({"bt_rw"}, [this] { taskWindow->setVisible(true); });
        onAny<UpdateBodyEquip>(&uiBuddyWindow::sendUpdateReq);
    }

    // Hiding also has to undo what lies outside the page: the equipment list, the task window and
    // the current actor. If the actor stayed set, code that asks getActorId(), such as
    // showSuitInfo(), would go on answering for the partner.
    void setVisible(bool bShow) override {
        uiWindow::setVisible(bShow);
        if (bShow) return;
        equipSelectWindow.close();
        taskWindow->setVisible(false);
        setActorId(0);
    }

private:
    // The partner of the last time, until the server names one to begin with.
    void onShow() override {
        showBuddy(nBuddyId);
        // A failed request leaves tActive empty, so every partner counts as not joined and his
        // places and buttons are grey; the choice then falls back to getHighestBuddy().
        send(getPartnerList{}, [this](const auto& answer) {
            tActive = answer ? answer->list : std::vector<int>();
            onSelBuddy(answer && answer->show ? answer->show->PartnerId : getHighestBuddy());
        });
    }
    static int getHighestBuddy() { return std::max(data_manager->BuddyData.getActiveMaxBuddyId(), 1); }

    void onSelBuddy(int nId) {
        showBuddy(nId);
        sendUpdateReq();
    }
    // What an open list offers was meant for the one before.
    void showBuddy(int nId) {
        // exchange() stores the new id and hands back the old one, so showing the same partner
        // again leaves the list open.
        if (std::exchange(nBuddyId, nId) != nId) equipSelectWindow.close();
        // The answer awaited in onShow() may come after the window was closed; without this check
        // it would set the actor again that setVisible() has reset to 0.
        if (isVisible()) setActorId(nId);
        for (int n = 1; n <= nLastBuddy; ++n) child(text("dot", n)).setImage(n == nId ? "ui_jiuguan_007" : "ui_jiuguan_006");
        updateView();
    }
    void sendUpdateReq() {
        // Redraws even if the request failed. Open dialogs get updateView() and not setData(),
        // because setData() of the heart window would put its hint back into the input.
        send(getPartnerData{nBuddyId}, [this](const auto&) {
            updateView();
            for (auto* pDialog : {heartWindow.get(), trainWindow.get()})
                if (pDialog && pDialog->isVisible()) pDialog->updateView();
        });
    }

    // ---- The partner shown, as far as he is known

    bool isActive() const { return std::ranges::count(tActive, nBuddyId) > 0; }
    // As the player asked last, also before the server has answered.
    bool isFighting() const {
        // Searched from the back, since the last order counts. After partner 3 was told to fight
        // and then to rest, tSent holds (3, true) and (3, false), and this gives false; it still
        // does once the first answer has removed (3, true). With no entry left, Battle decides.
        const auto it = std::ranges::find(tSent.rbegin(), tSent.rend(), nBuddyId, &std::pair<int, bool>::first);
        const auto* pBuddy = data_manager->BuddyData.getData(nBuddyId);
        return it != tSent.rend() ? it->second : pBuddy && pBuddy->Battle == 1;
    }

    // Only the table row is indispensable: without it the old view stays. Missing server data
    // shows as zeros and cleared places, so this may run before any answer has come.
    void updateView() {
        const auto* pRow = data_manager->BuddyData.getBuddyData(nBuddyId);
        const auto* pBuddy = data_manager->BuddyData.getData(nBuddyId);
        const auto* pInfo = data_manager->PlayerInfoManager.getPlayerInfoByRoleId(nBuddyId);
        if (!pRow) return;
        child("Image_head").showImage(pRow->sHeadIcon.empty() ? std::nullopt : std::optional(pRow->sHeadIcon));
        child("text_name").setText(buddyNameLevel(nBuddyId));
        child("text_hp").setText(text("血量:", pInfo ? pInfo->maxHP : 0));
        child("text_fight").setText(pInfo ? pInfo->fightVal : 0);

        const auto* pSkill = data_manager->SkillAction.get_data(pRow->nSkillId) ? data_manager->SkillData.get_data(pRow->nSkillId) : nullptr;
        if (pSkill) skill.show(pSkill->icon, pSkill->name, pSkill->detail);
        else skill.show({}, {}, {});
        const auto* pClose = pBuddy ? data_manager->BuddyData.getCloseDataWithActorId(nBuddyId, pBuddy->nRelationLev) : nullptr;
        if (pClose) relation.show(pClose->sSkillIcon, pClose->sSkillName, pClose->sSkillTip);
        else relation.show({}, {}, {});
        // Rounding down keeps the bar from looking full too early: 199 of 200 is 99.5 and shows
        // 99. A need of 0, also when the closeness row is missing, gives 0 and avoids the
        // division.
        const auto nHas = pBuddy ? pBuddy->nPeach : 0, nNeed = pClose ? pClose->nHeartNeed : 0;
        child("text_qinmi").setText(text("亲密度Lv", pBuddy ? pBuddy->nRelationLev : 0));
        child("bar_qinmi").setPercent(nNeed > 0 ? std::floor(double(nHas) / double(nNeed) * 100) : 0);
        child("text_heart").setText(text(nHas, "/", nNeed));

        // The figure is loaded only for another partner than the last time, and nFigureId starts
        // at 0 so that the first call loads it. The clothes are put on at each call, as they can
        // change for the same partner.
        if (std::exchange(nFigureId, nBuddyId) != nBuddyId) figure.show(pRow->sSklFile, 1);
        figure.dress(pRow->nRaceId, getWornLooks(nBuddyId));
        for (auto& [nPos, slot] : tPlaces) showPlace(nPos, slot);
        boxFight.setCheck(isFighting());
        for (const widget button : std::initializer_list<widget>{boxFight, btnHeart, btnTrain}) setUsable(button);
    }

    void showPlace(int nPos, uiEquipSlot& slot) const {
        setUsable(slot.mainWindow);
        const auto* pWorn = isActive() ? data_manager->EquipData.getWorn(nPos, nBuddyId) : nullptr;
        if (pWorn) slot.show(lookOf(*pWorn));
        else slot.clear();
        slot.setHint(isActive() && data_manager->EquipData.hasBetter(nPos, nBuddyId));
    }
    void setUsable(widget part) const {
        part.setEnabled(isActive());
        part.setGray(!isActive());
    }

    void onClickDetail() {
        const auto* pBuddy = data_manager->BuddyData.getData(nBuddyId);
        showSimpleNotice(pBuddy ? text("LV.", pBuddy->userLevel, " ", pBuddy->userName, strLineBreak, isActive() ? buddyDetails(nBuddyId) : "") : "详细属性");
    }

    // ---- What the player does with him

    void onLeft() {
        if (nBuddyId > 1) onSelBuddy(nBuddyId - 1);
    }
    void onRight() {
        // At the last partner nNext stays 5 and equals nBuddyId, so nothing is requested. A
        // partner whose level limit isn't reached yet is announced in a notice but not shown.
        const int nNext = std::min(nBuddyId + 1, nLastBuddy);
        const auto* pNext = data_manager->BuddyData.getBuddyData(nNext);
        if (pNext && !isLevelOk(pNext->nLevLimit)) return showSimpleNotice(text(pNext->nLevLimit, "级开放佣兵", pNext->sNameId));
        if (nNext != nBuddyId) onSelBuddy(nNext);
    }

    void onFight() {
        if (!data_manager->BuddyData.getData(nBuddyId)) return;
        const bool bFight = !isFighting();
        // Answers are matched to tSent by order alone: each one, failed or not, takes the oldest
        // entry away, which relies on answers coming in the order of the requests.
        const auto answer = [this](const auto&) { tSent.pop_front(), updateView(); };
        if (bFight) send(getPartnerBattle{nBuddyId}, answer);
        else send(getPartnerRest{nBuddyId}, answer);
        // One entry for each request, or pop_front() would remove the wrong one.
        tSent.emplace_back(nBuddyId, bFight);
        boxFight.setCheck(bFight);
    }

    void onClickBox(int nPos) {
        if (const auto* pWorn = data_manager->EquipData.getWorn(nPos, nBuddyId)) return sendEvent(ShowItemInfo{EIT_BODY_EQUIP, static_cast<std::int64_t>(pWorn->EquipmentId), 1});
        if (auto* pList = equipSelectWindow.open()) pList->setEquipPos(nPos);
    }

    void openDialog(lastingWindow<uiBuddyDialog>& slot) {
        auto* pDialog = slot.open();
        if (!pDialog) return;
        // Set before setData() and on every opening, because the dialogs call changed without
        // testing it.
        pDialog->changed = [this] { sendUpdateReq(); };
        pDialog->setData(nBuddyId);
    }

    // Without an icon the button is hidden. strTip is kept here because the click handlers read it
    // at the time of the click, when it may belong to another partner than at the start.
    struct skillPlace {
        widget button, txtName;
        std::string strTip{};
        void show(const std::string& strIcon, std::string_view strName, std::string strDetail) {
            button.setVisible(!strIcon.empty());
            button.setButtonImage(strIcon, strIcon, strIcon);
            txtName.setText(strName);
            strTip = std::move(strDetail);
        }
    };
    struct equipPlace { ESuitPartType nPos; uiEquipSlot slot; };

    static constexpr int nLastBuddy = 5;
    static constexpr slotParts tParts{.strLevel = "text_dj"};
    int nBuddyId = getHighestBuddy(), nFigureId = 0;
    std::vector<int> tActive;                // the partners who have joined him
    std::deque<std::pair<int, bool>> tSent;  // to fight or to rest, until the server has answered
    skillPlace skill{child("bt_skill_up"), child("text_skill_up")}, relation{child("bt_skill_down"), child("text_skill_down")};
    tickBox boxFight = child("checkbox_chuzhan");
    widget btnHeart = child("bt_songheart"), btnTrain = child("bt_py");
    uiFigure figure{child("Panel_2"), -1};
    equipPlace tPlaces[4]{{ESPT_CLOTHES, {*this, child("zb01"), tParts}}, {ESPT_HAND_MAIN, {*this, child("zb02"), tParts}}, {ESPT_HAND_VICE, {*this, child("zb03"), tParts}}, {ESPT_PANTS, {*this, child("zb04"), tParts}}};
    // Swiping takes the same way as the arrow buttons, so the level limit holds for both.
    uiSwipe swipe{*this, child("jiuguan_main"), 1s, &uiBuddyWindow::onLeft, &uiBuddyWindow::onRight};
    owned<uiWindow> taskWindow = makeBuddyTask(child("renwu_main"));
    lastingWindow<uiBuddyDialog> heartWindow{*this, "uiHeartGiveWindow"}, trainWindow{*this, "uiTrainWindow"};
    subWindow<uiEquipList> equipSelectWindow{*this, "uiReplaceNone"};
};

} // namespace

void addBuddyWindow(classTable& tClasses) { tClasses.add<uiBuddyWindow>(); }
