#include "logic/data/data_manager.h"
#include "logic/data/user/user_data.h"
#include "logic/enum.h"
#include "logic/events/login.h"
#include "logic/network/equip.h"
#include "logic/ui/kit/ui_window.h"

namespace {

// One step: a tip that is read, or a hand over a button that isn't touched itself; the event makes its window do the same.
// A tip stays while an answer is awaited that the next hand needs.
struct guideStep {
    std::string_view context{};
    int handtype = 0;
    double posx = 0, posy = 0;
    action tEvent{};
    bool (*isAwaited)() = nullptr;
};
guideStep tip(std::string_view context, double posy = 580, bool (*isAwaited)() = nullptr) { return {.context = context, .posx = 130, .posy = posy, .isAwaited = isAwaited}; }
template <class Event> guideStep hand(int handtype, double posx, double posy, Event event) { return {.handtype = handtype, .posx = posx, .posy = posy, .tEvent = later(event)}; }

bool isDressing() { return gNetwork->isAnyUnderWay<wornPiece>(); }
bool isAsking() { return !gNetwork->isIdle(); }

// What a new player is shown at his first entry into the city, and at his first melting.
std::vector<guideStep> stepsOf(int nGuideId) {
    if (nGuideId == 1) return {
        tip("欢迎来到维拉！我是你的向导，先带你走走看看。"),
        tip("你的英雄不用操心，他自己会找到对手，现在就已经在战斗了。"),
        tip("就算关掉游戏，他也会继续战斗和升级，而且不费一点流量。"),
        tip("想打得更好，先得有一把趁手的武器。"),
        hand(2, 430, 800, ChangeWindowEvent{WI_EQUIP}),
        hand(3, 140, 660, GuideHandMain{ESPT_HAND_MAIN}),
        hand(4, 475, 265, GuideputOnButton{}),
        tip("这把武器用来热身刚刚好。再把它强化几次吧！", 580, isDressing),
        hand(3, 140, 660, GuideHandMain{ESPT_HAND_MAIN}),
        hand(4, 484, 478, Guidestrengthen{}),
        hand(4, 484, 478, Guidestrengthen{}),
        hand(4, 484, 478, Guidestrengthen{}),
        hand(4, 484, 478, Guidestrengthen{}),
        hand(4, 484, 478, Guidestrengthen{}),
        hand(1, 517, 22, GuideClose{}),
        tip("强化过的装备会发光，等级越高越亮，最后变成金色。"),
        tip("装备好了，接下来就该升级了。"),
        tip("选一张合适的地图让英雄去历练，隔一阵回来清清背包。"),
        tip("打败地图的BOSS，就能去下一张地图，那里升级更快。"),
        hand(2, 250, 800, ChangeWindowEvent{WI_BATTLE}),
        tip("这里是战斗页面。点开地图，就能看到所有关卡。"),
        hand(2, 250, 840, GuideOpenMap{}),
        tip("按下当前地图的挑战按钮，就会向BOSS宣战。"),
        hand(4, 460, 730, DekaronBossStart{}),
        tip("下一场就是BOSS战！最好的装备都在BOSS手里。"),
        tip("赢了会开启下一张地图，输了也不扣次数。别忘了领取BOSS礼包！"),
        tip("升级以后，记得到职业页面提升职业，再把装备强化一下。"),
        tip("到了12级就可以加入公会，和伙伴们一起冒险。祝你好运！"),
    };
    if (nGuideId == 2) return {
        tip("这里是熔炼炉，我来告诉你怎么用。", 300),
        tip("用不上的装备可以熔成碎片，一点都不浪费。", 300),
        tip("运气好的话，还会熔出更好的装备；橙色装备甚至可能变成神器！", 300),
        hand(2, 255, 800, GuideonMelting{}),
        tip("碎片攒够了就能锻造新装备，看看手指的地方。", 300),
        hand(2, 465, 845, GuideonForging{}),
        tip("锻造的格子越多，机会越好；30级以后还能锻造出套装。", 300, isAsking),
        hand(2, 255, 800, GuideonForg{}),
        tip("就是这样！多试几次，好装备自己会来找你。", 300),
    };
    return {};
}

// Leads a new player by the hand. While it does, nothing else can be touched. Each guide is shown once on a device; one that
// was cut off, by the end of its scene or of the program, begins again.
class uiGuideWindow final : public uiWindow {
public:
    uiGuideWindow() : uiWindow("ui_guide_window", "ui_yingdao02.csd"), handWindow(gUiManager->createWindowFactory(*this, "ui_yingdao01.csd")) {
        for (const auto window : {mainWindow, handWindow}) window.setModal(true);
        onClick({"", "Panel_2"}, &uiGuideWindow::onTipClick);
        onClick(handPanel, &uiGuideWindow::onHandClick);
        onEvent(&uiGuideWindow::onGuide);
        onEvent<SceneEnd>([this](const auto&) {
            steps.clear();
            setVisible(false);
        });
    }

    // Only ever hides: its own steps show it.
    void setVisible(bool bShow) override {
        if (bShow) return;
        mainWindow.setVisible(false);
        handWindow.setVisible(false);
    }

private:
    void onGuide(const GuideStepId& wanted) {
        if (!steps.empty() || wanted.nGuideId <= data_manager->UserData.getLastGuidesId().value_or(0)) return;
        steps = stepsOf(wanted.nGuideId);
        if (steps.empty()) return;
        guideId = wanted.nGuideId;
        curStep = 0;
        setstepnum();
    }

    void setstepnum() {
        setVisible(false);
        if (curStep == steps.size()) {
            steps.clear();
            return data_manager->UserData.setLastGuidesId(guideId);
        }
        const auto& step = steps[curStep++];
        step.tEvent ? showHand(step) : showTip(step);
    }
    void showTip(const guideStep& step) {
        mainWindow.setVisible(true);
        child("Panel_2/Image_2/Text_13").setText(step.context);
        child("Panel_2").setPos(step.posx, step.posy);
    }
    void showHand(const guideStep& step) {
        handWindow.setVisible(true);
        handWindow.playAnimation({.bLoop = true, .bChildren = true});
        for (int n = 1; n <= 4; ++n) widget{g_uimgr->get_child_window(handPanel.nIndex, "arrow_" + std::to_string(n))}.showLoop(n == step.handtype);
        handPanel.setPos(step.posx, step.posy);
    }

    void onTipClick() {
        const auto isAwaited = steps[curStep - 1].isAwaited;
        if (!isAwaited || !isAwaited()) setstepnum();
    }
    // The window has acted before the next step is shown.
    void onHandClick() {
        const auto tEvent = steps[curStep - 1].tEvent;
        tEvent();
        setstepnum();
    }

    const widget handWindow, handPanel{g_uimgr->get_child_window(handWindow.nIndex, "Panel_2")};
    int guideId = 0;                                                     // the one that was started last
    std::vector<guideStep> steps;                                        // of the running one
    std::size_t curStep = 0;
};

} // namespace

void addGuideWindow(classTable& tClasses) { tClasses.add<uiGuideWindow>(); }
