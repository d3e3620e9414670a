/*
 * Shows the player's present floor in the league with its boss, skills and possible drops, and
 * lets him fight, sweep or finish a sweep. Floor data goes from the server into data_manager and
 * is drawn from there: load asks, showAnswer sets the countdown, and updata draws. A sweep
 * request, the end of the countdown and the change of day each lead back to load. The hero's
 * skills follow a path of their own, through updateSkills, on opening and on each SkillChange.
 */
#include "logic/data/battle/actor_data.h"
#include "logic/data/battle/skill_data.h"
#include "logic/data/data_manager.h"
#include "logic/data/player/player_attr_data.h"
#include "logic/data/trials/baiyin_data.h"
#include "logic/data/trials/trail_baiyin_boss_data.h"
#include "logic/data/trials/trail_data.h"
#include "logic/events/battle.h"
#include "logic/network/trials.h"
#include "logic/text/text.h"
#include "logic/ui/kit/countdown.h"
#include "logic/ui/kit/sub_window.h"
#include "logic/ui/shared/ui_equip_slot.h"

#include <algorithm>

namespace {

// A piece that the floor may drop.
class uiBaiyinRewardItem final : public uiPart {
public:
    uiBaiyinRewardItem(uiPart& owner, widget node) : uiPart("uiBaiyinRewardItem", owner, node) {}
    void updateData(const equipRow* pRow) {
        // A null row hides the piece, so that a floor with fewer drops leaves no old ones in view.
        setVisible(pRow);
        if (!pRow) return;
        slot.show(lookOf(*pRow));
        child("text_level").setText(text("Lv:", pRow->level));
    }

private:
    uiEquipSlot slot{*this, child("Panel_1"), {.strStrength = "", .strStones = "", .strHint = ""}};
};

// The silver league: a tower with a boss on each floor. The player fights himself upwards anew every day, or sweeps once through
// the floors that he knows.
class uiTrailBaiyinWindow final : public uiWindow {
public:
    uiTrailBaiyinWindow() : uiWindow("uiTrailBaiyinWindow", "ui_guanjun_baiyinliansai.csd") {
        onClick(btnFight, &uiTrailBaiyinWindow::onFight);
        // The answer is not looked at: whether the sweep began or not, the state is asked for
        // again.
        onClick(btnSweep, [this] { send(onLeagueSweep{}, [this](const auto&) { load(); }); });
        // Unlike the sweep, this asks nothing more of the server but draws at once from the held
        // league data.
        onClick(btnFinish, [this] { send(onLeagueFinsh{}, [this](const auto& done) { if (done) showAnswer(); }); });
        onClick({"Button_5"}, [this] { skillWindow.open(); });
        onClick({"bt_help"}, [] { sendEvent(ShowHelpInfo{"league"}); });
        onClick({"bt_close"}, [this] { setVisible(false); });
        onAny<SkillChange>(&uiTrailBaiyinWindow::updateSkills);
        // The boxes only show the difficulty of the floor, which updata sets; the player can't
        // change them.
        for (const auto& difficulty : tDifficulties) difficulty.check.setEnabled(false);
        // The end of the time does not change the held state, so the server is asked what has
        // become of the sweep.
        surpluesTimes.ended = [this] { load(); };
        onEvent<Tick>([this](const auto&) { if (isVisible() && nDay != getTodayTimestamp()) load(); });    // a new day begins on the first floor
    }

private:
    // The floor that is held, and soon that of the server.
    void onShow() override {
        updata();
        updateSkills();
        load();
    }
    void load() {
        // Set before the answer comes; otherwise each tick after midnight would send another
        // request while the first is under way.
        nDay = getTodayTimestamp();
        send(onLeagueInfo{}, [this](const auto& answer) { if (answer) showAnswer(); });
    }
    void showAnswer() {
        const auto* pLeague = data_manager->TrailData.getLeagueData();
        // The league holds the seconds left, and the countdown wants the moment of the end: 90
        // left at 1000 gives 1090. This fits only right after an answer, which is why onShow draws
        // by updata alone. With no sweep going on it starts with 0.
        surpluesTimes.start(pLeague && pLeague->state != 0 ? now() + pLeague->surpluesTimes : 0);
        updata();
    }

    void updata() {
        const auto* pLeague = data_manager->TrailData.getLeagueData();
        const auto* pFloor = pLeague ? data_manager->BaiyinData.get_data(pLeague->id) : nullptr;
        const auto* pBoss = pFloor ? data_manager->TrailBaiyinBossData.get_data(pFloor->bossId) : nullptr;
        // League leads to floor and floor to boss. If one of them is missing, everything stays as
        // it was drawn before, buttons included.
        if (!pBoss) return;
        for (const auto& [strName, check] : tDifficulties) check.setCheck(strName == pFloor->difficulty);
        child("text_difficulty").setText(text(pFloor->difficulty, "难度"));
        child("text_floor").setText(text("第", pFloor->level, "层"));
        child("text_boss").setText(text(pFloor->level, "层BOSS"));
        child("text_bossname").setText(pBoss->bossName);
        child("text_specialty").setText(pFloor->levelSpecialty);
        // The bossId of the boss row is a key into ActorData, whereas that of the floor is a key
        // into the boss table.
        if (const auto* pActor = data_manager->ActorData.get_data(pBoss->bossId)) child("image_boss").setImage(pActor->head_icon);
        std::string strSkills;               // the last one first
        // An id of 0 is passed over. Each name goes in front of the earlier ones, so A, B, C end
        // as "C B A ".
        for (const int nSkillId : pBoss->bossSkill)
            if (const auto* pSkill = nSkillId ? data_manager->SkillData.get_data(nSkillId) : nullptr) strSkills = text(pSkill->name, " ", strSkills);
        child("text_skill").setText(strSkills);
        child("text_first").setText(pLeague->firstUser);
        // Three places: with two drops the third gets null and hides, and drops beyond the third
        // are not shown.
        for (std::size_t k = 0; k < std::size(nodeWindow); ++k) nodeWindow[k].updateData(k < pFloor->dropEquips.size() ? data_manager->ItemData.getEquipData(pFloor->dropEquips[k].id) : nullptr);

        // During a sweep only the finish button shows. Otherwise the fight button shows, and the
        // sweep button with it unless the stamp of the last sweep falls on today.
        const bool bSweep = pLeague->state != 0, bSweptToday = dayStampOf(pLeague->sweepTime) == getTodayTimestamp();
        btnFight.setVisible(!bSweep);
        btnSweep.setVisible(!bSweep && !bSweptToday);
        btnFinish.setVisible(bSweep);
        child("text_saodang").setText(bSweep ? "扫荡中" : "");
        surpluesTimes.setVisible(bSweep);
    }

    // What the hero takes along, in the order in which he uses it.
    void updateSkills() {
        // A copy, so that the filtering and sorting below leave the player's own list alone.
        auto tSkills = data_manager->PlayerAttrData.getSkill();
        std::erase_if(tSkills, [](const skillEntry& skill) { return skill.Type != 1 || skill.League != 1; });
        // Stable, so that skills with the same Sort keep the order in which they are held.
        std::ranges::stable_sort(tSkills, {}, &skillEntry::Sort);
        for (std::size_t i = 0; i < std::size(tSkillIcons); ++i) {
            // Places beyond the last skill get null and lose their icon, so a skill taken out does
            // not stay in view.
            const auto* pRow = i < tSkills.size() ? data_manager->SkillData.get_data(tSkills[i].SkillId) : nullptr;
            tSkillIcons[i].showImage(pRow ? std::optional(pRow->icon) : std::nullopt);
        }
    }

    void onFight() {
        sendEvent(ChangeWindowEvent{WI_BATTLE});
        sendEvent(BattleNextData{{.nType = BattleType::LEAGUE, .bPlayOnce = true}});
    }

    std::int64_t nDay = 0;                   // when the server was last asked
    // updata compares these names with the difficulty text of the floor, so they must match the
    // data letter for letter.
    struct { std::string_view strName; widget check; } const tDifficulties[4]{
        {"普通", child("putong_checkbox")}, {"困难", child("kunnan_checkbox")}, {"噩梦", child("emeng_checkbox")}, {"地狱", child("diyu_checkbox")}};
    widget btnFight = child("Button_zhandou"), btnSweep = child("Button_5_0"), btnFinish = child("Button_wancheng");
    const widget tSkillIcons[5]{child("ui_zhiye_020_4/zhiyetubiao"), child("ui_zhiye_020_4_0/zhiyetubiao"), child("ui_zhiye_020_4_1/zhiyetubiao"), child("ui_zhiye_020_4_2/zhiyetubiao"), child("ui_zhiye_020_4_3/zhiyetubiao")};
    uiBaiyinRewardItem nodeWindow[3]{{*this, child("ProjectNode_2")}, {*this, child("ProjectNode_2_0")}, {*this, child("ProjectNode_2_1")}};
    countdown surpluesTimes{*this, child("text_saodangtime"), [](std::int64_t nSeconds) { return toDatetimeInter2String2(static_cast<double>(nSeconds)); }};
    lastingWindow<> skillWindow{*this, "uiMySkillWindow"};
};

} // namespace

void addTrailBaiyinWindow(classTable& tClasses) { tClasses.add<uiTrailBaiyinWindow>(); }
