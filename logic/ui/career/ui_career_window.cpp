/*
 * Draws the career wheel and spends the player's points on it. discList holds 22 careers, the
 * first one and then seven for each of three plates, and curJobData points to the selected one.
 * viewJob brings levels and open roads from the player's record into the entries, and setJobInfo
 * shows name, level and skills of the selection. Turning changes nFront, which tells a click what
 * plate it means. An upgrade or a wash goes to the server first, and the wheel is drawn again once
 * it has succeeded.
 */
#include "logic/data/battle/skill_data.h"
#include "logic/data/career/job_tree.h"
#include "logic/data/career/open_careers.h"
#include "logic/data/data_manager.h"
#include "logic/data/item/goods_ids.h"
#include "logic/data/item/item_data.h"
#include "logic/data/player/checks.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/network/career.h"
#include "logic/text/text.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/access.h"
#include "logic/ui/shared/bottom_menu_bar.h"
#include "logic/ui/shared/ui_swipe.h"

#include <deque>

namespace {

// Three plates lie on one another, each with a career of the first stage and the six behind it. In this order, turns to the
// right bring them to the front.
constexpr struct { std::string_view strCode; int tJobs[7]; } tPlates[] = {{"ll", {2, 5, 6, 11, 12, 13, 14}}, {"zl", {4, 9, 10, 19, 20, 21, 22}}, {"mj", {3, 7, 8, 15, 16, 17, 18}}};

// One career of the wheel.
struct discEntry {
    // Looks up the parts by name. The first career has position 0 and no road. Effects are named
    // by position alone, shengji02 to shengji08 on a plate, so the three plates use the same ones.
    discEntry(const uiPart& window, int jobId, int nPlate, int nPosition, const std::string& strStem, std::string_view strLevel)
        : jobId(jobId), nPlate(nPlate), button(window.child(text("bt_", strStem))), ring(window.child(strStem + "_gy_dm")), glow(window.child(strStem + "_gy_xz")),
          road(nPosition > 0 ? window.child(strStem + "_road") : widget()), effect(window.child(text("shengji0", nPosition + 1))) {
        for (int k = 0; k < 10; ++k) tLevels[k] = window.child(text(strStem, strLevel, k + 1));
    }
    // No level means that the career is closed, while 0 means that it's open but not begun. Both
    // show no level marks, but only a closed one is grey, and the first career never is.
    void show(std::optional<int> nLevel) {
        canUp = nLevel.has_value(), level = nLevel.value_or(0);
        for (int k = 0; k < 10; ++k) tLevels[k].setVisible(k < level);
        glow.setVisible(level > 0);
        road.setVisible(canUp);
        button.setGray(!canUp && jobId != nFirstJob);
    }

    const int jobId, nPlate;                 // the first career lies on none: -1
    int level = 0;
    bool canUp = false;                      // he has it, or may begin it
    const widget button, ring, glow, road, effect;
    std::array<widget, 10> tLevels;
};

// The careers as a wheel. Every level of the player brings a point to raise one of them; a wash gives all points back.
class uiCareerWindow final : public uiPage {
public:
    uiCareerWindow() : uiPage("uiCareerWindow", "ui_zhiye.csd") {
        // The order matters, because onJob works out an index from plate and position. Position 2
        // on plate 1 is entry 1 + 7 + 2 = 10, and a click on that entry gives (10 - 1) % 7 = 2
        // again.
        discList.emplace_back(*this, nFirstJob, -1, 0, "skill0", "_level");
        for (int nPlate = 0; nPlate < 3; ++nPlate)
            for (int i = 0; i < 7; ++i) discList.emplace_back(*this, tPlates[nPlate].tJobs[i], nPlate, i + 1, text(tPlates[nPlate].strCode, 0, i + 1), "_skill_level");
        onClick(discList[0].button, [this] { setJobInfo(discList[0]); });
        for (int i = 1; i < int(discList.size()); ++i) onClick(discList[i].button, [this, nPosition = (i - 1) % 7] { onJob(nPosition); });
        // Refers to the place instead of copying its id, as setJobInfo puts other skills there
        // with each selection.
        for (const auto& place : tSkills) onClick(place.zone, [this, &place] { onSkill(place.nSkillId); });
        onClick({"ui_zhiye_bt_xxxx"}, &uiCareerWindow::onJobInfo);
        onClick({"ui_zhiye_bt_right"}, &uiCareerWindow::onRight);
        onClick({"ui_zhiye_bt_left"}, &uiCareerWindow::onLeft);
        onClick({"ui_zhiye_bt_skillup"}, &uiCareerWindow::onUpgrade);
        onClick({"ui_zhiye_bt_xd"}, &uiCareerWindow::onWash);
        onClick({"ui_zhiye_bt_myskill"}, &uiCareerWindow::onMySkillBtn);
        onClick({"ui_bb_help"}, [] { sendEvent(ShowHelpInfo{"occupation"}); });
        dotNewSkill.setVisible(false);
        dotUpgrade.setVisible(false);
        viewJob();
        // Turns the selected career's plate to the front: plate 2 plays frames 0 to 30. Plate 0 is
        // there already, and the first career has no plate. It has to follow viewJob, which makes
        // the selection.
        if (curJobData && curJobData->nPlate > 0) animation(0, (nFront = curJobData->nPlate) * nStepFrames);
    }

    void setVisible(bool bShow) override {
        uiPage::setVisible(bShow);
        bottomBar.setVisible(bShow);
        if (!bShow) skillWindow.close();
    }

    // Fights bring levels, and levels bring points, whatever page is shown.
    void tick(tickTime) override {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        const int nPoints = pPlayer ? pPlayer->jobPoint : 0;
        // nShownPoints starts at -1, so the first tick writes even 0. Later ticks touch the
        // widgets only when the number has changed.
        if (std::exchange(nShownPoints, nPoints) == nPoints) return;
        child("Text_zyd").setText(nPoints);
        child("ProjectNode_1").showLoop(nPoints > 0);
    }

private:
    // The wheel as the player's record has it, with this career selected, or the last one that he took up.
    void viewJob(std::optional<int> nSelected = {}) {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer) return;
        const auto open = getOpenCareers(data_manager->ItemData, pPlayer->jobDatas);
        for (auto& job : discList) {
            const auto it = open.tLevels.find(job.jobId);
            job.show(it == open.tLevels.end() ? std::nullopt : std::optional(it->second));
            // Comes after job.show, because setJobInfo reads the level that show has just set.
            if (job.jobId == nSelected.value_or(open.nLast)) setJobInfo(job);
        }
        nFinished = open.nFinished;
        dotUpgrade.setVisible(curJobData && curJobData->canUp && !isFull(*curJobData) && pPlayer->jobPoint > 0);
    }

    void setJobInfo(const discEntry& job) {
        // The former ring goes off before the new one goes on, so that selecting the same career
        // again leaves it lit.
        if (curJobData) curJobData->ring.setVisible(false);
        curJobData = &job;
        job.ring.setVisible(true);
        const auto* pRow = data_manager->ItemData.getJobData(job.jobId);
        child("Text_zym").setText(pRow ? pRow->name : "");
        child("Text_zym_0").setText(job.level > 0 ? text("Lv.", job.level) : "");
        for (auto& place : tSkills) place.zone.setVisible(false);
        for (const auto& [nSkillId, skill] : data_manager->SkillData.get_list()) {
            // The order is a place from 1 to 8; anything else would reach outside tSkills.
            if (skill.jobId != job.jobId || skill.order < 1 || skill.order > int(tSkills.size())) continue;
            auto& place = tSkills[skill.order - 1];
            // At career level 3, a skill for level 5 has a grey icon and says at what level it
            // opens.
            const bool bLearned = job.level >= skill.jobLevel;
            place.nSkillId = nSkillId;
            place.zone.setVisible(true);
            place.imgIcon.setImage(skill.icon);
            place.imgIcon.setGray(!bLearned);
            place.txtUnlock.setText(bLearned ? "" : text(skill.jobLevel, "级解锁"));
        }
    }

    // While the wheel turns, a finger may meet a plate that leaves. It means the one that comes.
    void onJob(int nPosition) { setJobInfo(discList[1 + nFront * 7 + nPosition]); }

    void onSkill(int nSkillId) {
        const auto* pSkill = data_manager->SkillData.get_data(nSkillId);
        if (!pSkill) return;
        const auto blue = [](const auto&... parts) { return richColour("0 80 200", parts...); };
        const auto red = [](const auto&... parts) { return richColour("172 44 44", parts...); };
        showSimpleNotice(text(blue(pSkill->type == 1 ? "主动技能:" : "被动技能:"), " ", blue(pSkill->name), " ", strLineBreak,
                              red(pSkill->jobName), red(pSkill->jobLevel, "级解锁"), " ", strLineBreak, pSkill->detail));
    }

    void onJobInfo() {
        const auto* pRow = curJobData ? data_manager->ItemData.getJobData(curJobData->jobId) : nullptr;
        if (!pRow) return;
        const auto blue = [](const auto&... parts) { return richColour("0 80 200", parts..., strLineBreak); };
        showSimpleNotice(text(blue("属性成长:  "), blue("智力：", pRow->intellect), blue("敏捷：", pRow->agile), blue("体质：", pRow->physique), blue("力量：", pRow->strength), " ", strLineBreak,
                              richColour("0 118 17", pRow->name, ": ", strLineBreak), pRow->info));
    }

    // ---- Turning. The first half of the timeline goes to the right, the second one to the left.

    void onRight() {
        // Takes the frames from the old front and then moves on: from plate 2 it plays 30 to 45
        // and comes round to plate 0.
        animation(nFront * nStepFrames, (nFront + 1) * nStepFrames);
        nFront = (nFront + 1) % 3;
    }
    void onLeft() {
        // Moves first and then plays: from plate 0 the front becomes 2, and the frames are (5 - 2)
        // * 15 = 45 to 60. Adding 2 instead of taking 1 away keeps the remainder from going
        // negative.
        nFront = (nFront + 2) % 3;
        animation((5 - nFront) * nStepFrames, (6 - nFront) * nStepFrames);
    }
    void animation(int nStart, int nEnd) {
        for (const auto& plate : tPlates) child(text("plate_", plate.strCode)).playAnimation({.bChildren = true}, frameRange{nStart, nEnd});
    }

    // ---- Points

    static bool isFull(const discEntry& job) {
        const auto* pRow = data_manager->ItemData.getJobData(job.jobId);
        // A career without a row counts as full, so no upgrade is sent for it and showUpgrade can
        // count on the row.
        return !pRow || job.level >= pRow->maxLevel;
    }

    void onUpgrade() {
        if (!curJobData || !curJobData->canUp) return dotUpgrade.setVisible(false);
        if (isFull(*curJobData)) return showSimpleNotice("该职业已满级，选择下一阶升级");
        if (!checkCareerHint()) return showSimpleNotice("职业点数不足");
        // Asks for the level after the one shown. The career is held by reference, as another may
        // be selected before the answer comes.
        send(onJobUpgrade{curJobData->jobId, curJobData->level + 1}, [this, &job = *curJobData](const auto& learned) {
            if (learned) showUpgrade(job, !learned->empty());
        });
    }
    void showUpgrade(const discEntry& job, bool bNewSkill) {
        // The plates share their effects, so one is played only if the career's plate is in front
        // by now. The first career lies on no plate and plays its own.
        if (job.nPlate < 0 || job.nPlate == nFront) job.effect.playAnimation({.bChildren = true});
        if (bNewSkill) dotNewSkill.setVisible(true);
        // Keeps whatever the player has selected by now. It also refreshes job.level and
        // nFinished, which the lines below compare, so it has to come before them.
        viewJob(curJobData->jobId);
        const bool bLineEnds = job.jobId >= nFirstLastStageJob && job.level == data_manager->ItemData.getJobData(job.jobId)->upgradeNextLevel;
        if (bLineEnds && nFinished == 1) showSimpleNotice("兼职已开启，可以选择第二个一阶职业。");
    }

    void onWash() {
        const auto* pPlayer = data_manager->PlayerAttrData.getMainPlayerData();
        if (!pPlayer || pPlayer->jobDatas.empty()) return;
        // A potion is used before diamonds, and the money matters only without one.
        const bool bPotion = getItemCount(washWaterId) >= washWaterNumber;
        if (!bPotion && !isMoneyEnough(washPointNeedMoney)) return confirm("钻石不足，是否充值", showChargeWindow);
        // The :: picks the request, as the method of the same name hides it here. With no career
        // given, viewJob then selects the last one in the new record.
        confirm(bPotion ? "您将消耗一个洗点药水，是否继续" : text("您当前没有洗点药水，将消耗", washPointNeedMoney, "钻石，是否继续"), ::onWash{}, [this](const auto& done) { if (done) viewJob(); });
    }

    void onMySkillBtn() {
        dotNewSkill.setVisible(false);
        skillWindow.open();
    }

    struct skillPlace {
        skillPlace(const uiPart& window, int nOrder) : zone(window.child(text("ui_jn_bt_s", nOrder))), imgIcon(window.child(text("ui_jn_bt_s", nOrder, "/Image"))), txtUnlock(window.child(text("ui_jn_bt_s", nOrder, "/jiesuotext"))) {}
        widget zone, imgIcon, txtUnlock;
        int nSkillId = 0;
    };

    // A third of a turn. Six of them, three each way, make up the 90 frames of the timeline.
    static constexpr int nStepFrames = 15;
    // A deque leaves its entries in place as it grows, so curJobData and the reference that
    // onUpgrade keeps stay valid.
    std::deque<discEntry> discList;
    const discEntry* curJobData = nullptr;
    int nFront = 0;                          // the plate that is in front
    int nFinished = 0;                       // lines of careers
    int nShownPoints = -1;
    std::array<skillPlace, 8> tSkills{{{*this, 1}, {*this, 2}, {*this, 3}, {*this, 4}, {*this, 5}, {*this, 6}, {*this, 7}, {*this, 8}}};
    widget dotNewSkill = child("tishi_0_0"), dotUpgrade = child("tishi_0_0_0");
    uiBottomMenuBar bottomBar{*this, "ui_zhiye_down"};
    uiSwipe swipe{*this, mainWindow, 500ms, &uiCareerWindow::onRight, &uiCareerWindow::onLeft};
    subWindow<> skillWindow{*this, "uiMySkillWindow"};
};

} // namespace

void addCareerWindow(classTable& tClasses) { tClasses.add<uiCareerWindow>(); }
